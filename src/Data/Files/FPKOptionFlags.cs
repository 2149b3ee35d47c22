namespace Velmora.Data;

/// <summary>
/// How the entries of a pack are stored. Compression and encryption apply only to packs in the masked layout.
/// </summary>
[Flags]
public enum FPKOptionFlags
{
    NONE = 0,
    SORTED = 0x1,
    UNIQUE = 0x2,
    COMPRESS_LZ4 = 0x100,
    ENCRYPTED = 0x1000,
    ENCRYPT_METHOD_XS = 0x2000,
    ENCRYPTED_XS = ENCRYPTED | ENCRYPT_METHOD_XS,
}
