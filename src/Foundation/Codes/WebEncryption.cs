using System.Buffers.Binary;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Orrik.Foundation;

/// <summary>
/// Encrypts the messages between game and server: gzip, then AES-128 in counter mode, then Base64. The initial value of
/// the counter is random and follows the encrypted data.
/// </summary>
public sealed class WebEncryption
{
    public const int KeySize = 16;

    const int BlockSize = 16;
    const int MaxCompressedSize = 2 << 20;
    const int MaxDecompressedSize = 64 << 20;

    readonly byte[] key;

    public WebEncryption(ReadOnlySpan<byte> key)
    {
        if (key.Length != KeySize)
            throw new ArgumentException($"The key needs {KeySize} bytes and has {key.Length}.");
        this.key = key.ToArray();
    }

    /// <exception cref="InvalidDataException">The text is still too long after compression.</exception>
    public string EncryptString(string text)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        var compressed = CompressGZ(plain);
        try
        {
            if (compressed.Length > MaxCompressedSize)
                throw new InvalidDataException(
                    $"The text has {compressed.Length} bytes after compression, but at most {MaxCompressedSize} can be sent."
                );
            return Convert.ToBase64String(EncryptBytes(compressed));
        }
        finally
        {
            CryptographicOperations.ZeroMemory(plain);
            CryptographicOperations.ZeroMemory(compressed);
        }
    }

    /// <exception cref="InvalidDataException">
    /// The text was not encrypted in this way, or is longer than 64 MB after decompression.
    /// </exception>
    public string DecryptString(string text)
    {
        try
        {
            var compressed = DecryptBytes(Convert.FromBase64String(text));
            var plain = DecompressGZ(compressed);
            try
            {
                return Encoding.UTF8.GetString(plain);
            }
            finally
            {
                CryptographicOperations.ZeroMemory(plain);
                CryptographicOperations.ZeroMemory(compressed);
            }
        }
        catch (Exception error) when (error is FormatException or CryptographicException)
        {
            throw new InvalidDataException("The text can't be decrypted.", error);
        }
    }

    /// <summary>Encrypts data that is not empty, and appends the initial value of the counter.</summary>
    public byte[] EncryptBytes(ReadOnlySpan<byte> plain)
    {
        if (plain.IsEmpty)
            throw new CryptographicException("Bad array");
        var output = new byte[plain.Length + BlockSize];
        var counter = output.AsSpan(plain.Length);
        FillNonZero(counter); // The message format doesn't allow zeros in the initial value.
        ApplyKeystream(counter, plain, output);
        return output;
    }

    /// <summary>Decrypts data from <see cref="EncryptBytes"/>.</summary>
    public byte[] DecryptBytes(ReadOnlySpan<byte> cipher)
    {
        if (cipher.Length <= BlockSize)
            throw new CryptographicException("Bad array");
        var output = new byte[cipher.Length - BlockSize];
        ApplyKeystream(cipher[^BlockSize..], cipher[..^BlockSize], output);
        return output;
    }

    static byte[] CompressGZ(byte[] plain)
    {
        var compressed = new MemoryStream();
        using (var gzip = new GZipStream(compressed, CompressionLevel.Fastest))
            gzip.Write(plain);
        return compressed.ToArray();
    }

    static byte[] DecompressGZ(byte[] compressed)
    {
        using var gzip = new GZipStream(new MemoryStream(compressed), CompressionMode.Decompress);
        var plain = new MemoryStream();
        var buffer = new byte[64 << 10];
        while (gzip.Read(buffer) is > 0 and var count)
        {
            if (plain.Length + count > MaxDecompressedSize)
                throw new InvalidDataException(
                    $"The text has more than {MaxDecompressedSize} bytes after decompression."
                );
            plain.Write(buffer, 0, count);
        }
        return plain.ToArray();
    }

    static void FillNonZero(Span<byte> bytes)
    {
        for (var i = 0; i < bytes.Length; i++)
            bytes[i] = (byte)RandomNumberGenerator.GetInt32(1, 256);
    }

    /// <summary>
    /// Encrypts or decrypts data in counter mode, by an XOR with the encrypted counter. The counter is a number of 16
    /// bytes that increases by one for each block.
    /// </summary>
    void ApplyKeystream(ReadOnlySpan<byte> initialCounter, ReadOnlySpan<byte> input, Span<byte> output)
    {
        var blockCount = (input.Length + BlockSize - 1) / BlockSize;
        var keystream = new byte[blockCount * BlockSize];
        var counter = BinaryPrimitives.ReadUInt128BigEndian(initialCounter);
        for (var offset = 0; offset < keystream.Length; offset += BlockSize)
            BinaryPrimitives.WriteUInt128BigEndian(keystream.AsSpan(offset), counter++);
        using var aes = Aes.Create();
        aes.Key = key;
        aes.EncryptEcb(keystream, keystream, PaddingMode.None);
        for (var i = 0; i < input.Length; i++)
            output[i] = (byte)(input[i] ^ keystream[i]);
        CryptographicOperations.ZeroMemory(keystream);
    }
}
