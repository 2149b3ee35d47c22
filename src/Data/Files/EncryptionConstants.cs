namespace Velmora.Data;

/// <summary>
/// The fixed numbers and texts with which stored files are scrambled. They keep files from being read in passing, and
/// protect nothing.
/// </summary>
static class EncryptionConstants
{
    /// <summary>Over the numbers of a masked pack's header and index.</summary>
    public const int PackFieldMask = 0x5A3C96E1;

    /// <summary>Over the paths in a masked pack's index: where the mask begins, and how it goes on.</summary>
    public const byte PathMaskFactor = 0x6D;
    public const byte PathMaskStep = 0x35;

    /// <summary>How the simple mask over a pack's entries goes on.</summary>
    public const byte EntryMaskStep = 0x4B;

    /// <summary>Around the source of a patched file's key.</summary>
    public const string KeyPrefix = "v3Lm0r4-P";
    public const string KeySuffix = "k.7";

    /// <summary>Over the lengths in a stored table.</summary>
    public const uint TableLengthMask = 0x91D4E27B;

    /// <summary>
    /// Over the text form of a stored table, and over the seed that its writer takes from the records.
    /// </summary>
    public const ulong TableTextKey = 0xB7E3A94C51F60D28;

    public const uint TableSeedMask = 0x3F8C6A15;

    /// <summary>Over the records of a stored table: the parts of the key that their number is mixed into.</summary>
    public const int TableKeyCountMask = 0x2C71E9D3;

    public const uint TableKeyLow = 0xA5184F6E;
    public const ulong TableKeyHigh = 0x6D2FB08E93C41A57;
}
