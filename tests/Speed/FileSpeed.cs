using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Configs;
using K4os.Compression.LZ4;
using Velmora.Data;

namespace Velmora.Speed;

/// <summary>
/// Measures encryption, packs and chunk streams in comparison with the plain operation that each is based on. Target:
/// at most 8, 1.5 and 1.3 times as long.
/// </summary>
[MemoryDiagnoser, GroupBenchmarksBy(BenchmarkLogicalGroupRule.ByCategory), CategoriesColumn]
public class FileSpeed
{
    const int Chunk = 256 << 10;

    readonly byte[] content = new byte[64 << 20];
    readonly byte[] copy = new byte[64 << 20];
    readonly byte[] chunk = new byte[Chunk];
    readonly string folder = Directory.CreateTempSubdirectory("velmora-").FullName;
    readonly FPKFile pack = new();
    byte[][] files = [];
    byte[][] blocks = [];
    byte[] chunks = [];

    string PlainFile => Path.Combine(folder, "plain");

    [GlobalSetup]
    public void SetUp()
    {
        // Mixes noise with repetitions, so that the content can be compressed about as well as the game's files.
        var random = new Random(1);
        for (int i = 0; i < content.Length; i++)
            content[i] = random.Next(8) == 0 || i < 40 ? (byte)random.Next(64) : content[i - 40];

        files = [.. Enumerable.Range(0, 400).Select(i => content.AsSpan(i * 100_000, 20_000 + i * 200).ToArray())];
        var writer = new PackWriter();
        for (int i = 0; i < files.Length; i++)
            writer.Add($"{i}", files[i]);
        File.WriteAllBytes(PlainFile, [.. files.SelectMany(static file => file)]);
        File.WriteAllBytes(Path.Combine(folder, "pack"), writer.ToArray());
        pack.Open(Open(Path.Combine(folder, "pack")));

        chunks = ChunkStream.Encode(content);
        blocks = [.. content.Chunk(Chunk).Select(Compress)];
    }

    [GlobalCleanup]
    public void CleanUp()
    {
        pack.Close();
        Directory.Delete(folder, recursive: true);
    }

    [Benchmark(Baseline = true), BenchmarkCategory("Encryption")]
    public void Copy() => content.CopyTo(copy, 0);

    [Benchmark, BenchmarkCategory("Encryption")]
    public void SimpleMask() => FPKUtil.EncDec(copy, "a");

    [Benchmark, BenchmarkCategory("Encryption")]
    public void Keystream() => FPKUtil.EncDec2(copy, "a");

    [Benchmark(Baseline = true), BenchmarkCategory("Packs")]
    public void PlainRead()
    {
        using var plain = Open(PlainFile);
        foreach (var file in files)
            plain.ReadExactly(GC.AllocateUninitializedArray<byte>(file.Length));
    }

    [Benchmark, BenchmarkCategory("Packs")]
    public void PackEntries()
    {
        for (int i = 0; i < pack.FileCount; i++)
            pack.GetFileData(i);
    }

    [Benchmark(Baseline = true), BenchmarkCategory("Chunks")]
    public void BareBlocks()
    {
        foreach (var block in blocks)
            LZ4Codec.Decode(block, chunk);
    }

    [Benchmark, BenchmarkCategory("Chunks")]
    public void ChunkStreams() => ChunkStream.Decode(chunks, Stream.Null, content.Length);

    static byte[] Compress(byte[] part)
    {
        var block = new byte[LZ4Codec.MaximumOutputSize(part.Length)];
        return block[..LZ4Codec.Encode(part, block, LZ4Level.L09_HC)];
    }

    static FileStream Open(string file) => new(file, FileMode.Open, FileAccess.Read, FileShare.Read, bufferSize: 0);
}
