namespace Velmora.Data;

/// <summary>
/// Constants for the encryption of stored files. It only prevents casual reading: the constants are part of the
/// program, so it is no protection against attacks.
/// </summary>
static class EncryptionConstants
{
    /// <summary>Mask of the numbers in the header and the index of a masked pack.</summary>
    public const int PackFieldMask = 0x5A3C96E1;

    /// <summary>
    /// Mask of the paths in the index of a masked pack: the factor that gives its first byte, and the increment from
    /// byte to byte.
    /// </summary>
    public const byte PathMaskFactor = 0x6D;
    public const byte PathMaskStep = 0x35;

    /// <summary>Increment of the simple mask of a pack's entries.</summary>
    public const byte EntryMaskStep = 0x4B;

    /// <summary>Added before and after the source of a patch file's key.</summary>
    public const string KeyPrefix = "v3Lm0r4-P";
    public const string KeySuffix = "k.7";

    /// <summary>Mask of the lengths in a stored table.</summary>
    public const uint TableLengthMask = 0x91D4E27B;

    /// <summary>
    /// Key of the text form of a stored table, and mask of the seed that its writer derives from the records.
    /// </summary>
    public const ulong TableTextKey = 0xB7E3A94C51F60D28;

    public const uint TableSeedMask = 0x3F8C6A15;

    /// <summary>Parts of the key of a stored table's records, which also depends on the number of records.</summary>
    public const int TableKeyCountMask = 0x2C71E9D3;

    public const uint TableKeyLow = 0xA5184F6E;
    public const ulong TableKeyHigh = 0x6D2FB08E93C41A57;
}
