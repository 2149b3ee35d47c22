namespace Velmora.Data;

/// <summary>The fixed numbers and texts with which stored files are scrambled. They keep files from being read in passing, and protect nothing.</summary>
static class Scrambling
{
    /// <summary>Over the numbers of a masked pack's header and index.</summary>
    public const int PackNumbers = 0x5A3C96E1;

    /// <summary>Over the paths in a masked pack's index: where the mask begins, and how it goes on.</summary>
    public const byte PathStart = 0x6D, PathStep = 0x35;

    /// <summary>How the simple mask over a pack's entries goes on.</summary>
    public const byte EntryStep = 0x4B;

    /// <summary>Around the source of a patched file's key.</summary>
    public const string KeyPrefix = "v3Lm0r4-P", KeySuffix = "k.7";
}
