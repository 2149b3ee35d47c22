using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestCollectionOrderer("Velmora.Tests.ShuffledTests", "Client.Tests")]
[assembly: TestCaseOrderer("Velmora.Tests.ShuffledTests", "Client.Tests")]

namespace Velmora.Tests;

/// <summary>
/// Runs the tests in another order if the environment variable TEST_ORDER contains a number. The same number leads to
/// the same order. This finds tests that depend on what others have left behind.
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

    static IEnumerable<T> Shuffle<T>(IEnumerable<T> tests, Func<T, string> getKey)
    {
        if (seed is not { } number)
            return tests;
        var shuffled = tests.OrderBy(getKey, StringComparer.Ordinal).ToArray();
        new Random(number).Shuffle(shuffled);
        return shuffled;
    }
}
