using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestCollectionOrderer("Velmora.Tests.ShuffledTests", "Client.Tests")]
[assembly: TestCaseOrderer("Velmora.Tests.ShuffledTests", "Client.Tests")]

namespace Velmora.Tests;

/// <summary>
/// With a number in TEST_ORDER the tests run in another order, the same one for the same number. None may lean on what
/// another has left behind.
/// </summary>
public sealed class ShuffledTests : ITestCollectionOrderer, ITestCaseOrderer
{
    static readonly int? seed = int.TryParse(Environment.GetEnvironmentVariable("TEST_ORDER"), out int number)
        ? number
        : null;

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> collections) =>
        Shuffle(collections, static collection => collection.DisplayName);

    public IEnumerable<TTestCase> OrderTestCases<TTestCase>(IEnumerable<TTestCase> cases)
        where TTestCase : ITestCase => Shuffle(cases, static test => test.UniqueID);

    static IEnumerable<T> Shuffle<T>(IEnumerable<T> tests, Func<T, string> name)
    {
        if (seed is not { } number)
            return tests;
        var shuffled = tests.OrderBy(name, StringComparer.Ordinal).ToArray();
        new Random(number).Shuffle(shuffled);
        return shuffled;
    }
}
