using System.Text;
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Velmora.Data;
using Velmora.Tests;

namespace Velmora.Speed;

/// <summary>
/// Compares both formats of a table with 100,000 rows of three numbers. Target: the binary format is at least 5 times
/// as fast, and allocates only the rows and their list.
/// </summary>
[MemoryDiagnoser, GcConcurrent(false)]
public class TableSpeed
{
    const int Rows = 100_000;

    byte[] text = [];
    byte[] binary = [];
    byte[] copy = [];

    [GlobalSetup]
    public void SetUp()
    {
        var rows = Enumerable
            .Range(1, Rows)
            .Select(i => new CharacterTypeExp
            {
                Level = i,
                Exp = i * 37,
                TypeStat = i % 1000,
            })
            .ToList();
        text = Encoding.UTF8.GetBytes(new CsvSerializer<CharacterTypeExp>().Serialize(rows));
        var stream = new BufferStream();
        BinSerializer.SerializeList(stream, rows);
        binary = stream.Bytes[..stream.Length];
        copy = new byte[binary.Length];
    }

    // Reading decrypts in place, so each run needs a new copy of the encrypted bytes.
    [IterationSetup]
    public void Restore() => binary.CopyTo(copy, 0);

    [Benchmark(Baseline = true)]
    public List<CharacterTypeExp> Text() => new CsvSerializer<CharacterTypeExp>().Deserialize(text);

    [Benchmark]
    public List<CharacterTypeExp>? Binary() =>
        BinSerializer.DeserializeList<CharacterTypeExp>(new(copy, 0, copy.Length));
}

/// <summary>
/// Measures loading all tables of the game, each time in a new process. Target: at most half a second.
/// </summary>
[SimpleJob(RunStrategy.ColdStart, launchCount: 5, iterationCount: 1)]
public class TableStartSpeed
{
    readonly TableSource source = new(
        TableFormat.Packs,
        $"{Repository.GeneratedContent}/{ContentFolders.BuiltInName}/{ContentFolders.InstallPackName}/{TableSource.FolderName}"
    );

    [Benchmark]
    public void All() => new VL2DataManager().Load(source);
}
