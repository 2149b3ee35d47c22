using System.Text;
using K4os.Compression.LZ4;

namespace Velmora.Data;

/// <summary>
/// Creates the file of a pack, which <see cref="FPKFile"/> reads. The result does not depend on the order in which the
/// entries are added.
/// </summary>
public sealed class PackWriter(int version = PackWriter.PlainVersion, FPKOptionFlags options = FPKOptionFlags.NONE)
{
    /// <summary>Version of the plain layout, which stores entries unchanged.</summary>
    public const int PlainVersion = 4096;

    /// <summary>Version of the masked layout, which compresses and encrypts entries according to the options.</summary>
    public const int MaskedVersion = 4097;

    readonly SortedDictionary<string, (string Path, byte[] Content)> entries = new(StringComparer.Ordinal);

    /// <summary>Adds an entry.</summary>
    /// <exception cref="ArgumentException">The path is too long, or the pack already contains it.</exception>
    public void Add(string path, byte[] content)
    {
        if (Encoding.UTF8.GetByteCount(path) > FPKIndexHeader.MaxPathLength)
            throw new ArgumentException($"The path '{path}' is longer than {FPKIndexHeader.MaxPathLength} bytes.");
        if (!entries.TryAdd(FPKFile.NormalizePath(path), (path, content)))
            throw new ArgumentException($"The pack already contains '{path}'.");
    }

    public byte[] ToArray()
    {
        var pack = new MemoryStream();
        var writer = new BinaryWriter(pack);
        pack.Position = FPKHeader.Size;
        var indices = new List<FPKIndexHeader>();
        foreach (var (path, content) in entries.Values)
        {
            var stored = Encode(path, content);
            indices.Add(new(checked((int)pack.Position), content.Length, stored.Length, path));
            writer.Write(stored);
        }
        var header = new FPKHeader(
            version,
            options | FPKOptionFlags.SORTED | FPKOptionFlags.UNIQUE,
            indices.Sum(static entry => entry.RawSize),
            indices.Sum(static entry => entry.Bytes),
            checked((int)pack.Position),
            indices.Count,
            ImplType: 0
        );
        foreach (var entry in indices)
            entry.Write(writer, header);
        pack.Position = 0;
        header.Write(writer);
        return pack.ToArray();
    }

    byte[] Encode(string path, byte[] content)
    {
        if (version <= PlainVersion)
            return content;
        var stored = options.HasFlag(FPKOptionFlags.COMPRESS_LZ4) ? Compress(content) : [.. content];
        if (options.HasFlag(FPKOptionFlags.ENCRYPTED_XS))
            FPKUtil.EncDec2(stored, path);
        else if (options.HasFlag(FPKOptionFlags.ENCRYPTED))
            FPKUtil.EncDec(stored, path);
        return stored;
    }

    static byte[] Compress(byte[] content)
    {
        if (content.Length == 0)
            return [0]; // The compressor would produce no data, which readers reject.
        var block = new byte[LZ4Codec.MaximumOutputSize(content.Length)];
        return block[..LZ4Codec.Encode(content, block, LZ4Level.L09_HC)];
    }
}
