namespace Velmora.Tests;

/// <summary>
/// Asserts that the content has no faults. A failure lists all of them, so that its authors can fix them.
/// </summary>
static class Faults
{
    public static void AssertNone(IEnumerable<string> faults)
    {
        if (string.Join('\n', faults) is { Length: > 0 } list)
            Assert.Fail(list);
    }
}
