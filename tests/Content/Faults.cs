namespace Velmora.Tests;

/// <summary>Fails with every fault in its own words: whoever made the content reads what to mend.</summary>
static class Faults
{
    public static void AssertNone(IEnumerable<string> faults)
    {
        if (string.Join('\n', faults) is { Length: > 0 } list)
            Assert.Fail(list);
    }
}
