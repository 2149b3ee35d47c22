using System.Security.Cryptography;

namespace Velmora.Data;

/// <summary>An MD5 hash. Instances with equal bytes are equal, and the text form is lower-case hexadecimal.</summary>
public sealed record Hash
{
    const int Size = 16;

    public Hash(ReadOnlySpan<byte> bytes) =>
        Hex = bytes.Length == Size ? bytes.ToArray() : throw new FormatException("Invalid hash");

    public Hash(string text)
        : this(text.Length == 2 * Size ? StringToByteArray(text) : []) { }

    /// <summary>The 16 bytes of the hash.</summary>
    public byte[] Hex { get; }

    public static Hash Compute(ReadOnlySpan<byte> content) => new(MD5.HashData(content));

    public static byte[] StringToByteArray(string text)
    {
        try
        {
            return Convert.FromHexString(text);
        }
        catch (FormatException)
        {
            throw new FormatException("Invalid hash");
        }
    }

    public bool Equals(Hash? other) => other != null && Hex.AsSpan().SequenceEqual(other.Hex);

    public override int GetHashCode() => Hex[2] ^ Hex[5] ^ Hex[9] ^ Hex[12];

    public override string ToString() => Convert.ToHexStringLower(Hex);
}
