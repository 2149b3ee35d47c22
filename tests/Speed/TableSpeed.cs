using System.Text;
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Velmora.Data;
using Velmora.Tests;

namespace Velmora.Speed;

/// <summary>
/// Both forms of a table of 100,000 rows with three numbers. The binary one is at least 5 times as fast, and makes
/// nothing but the rows and their list.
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

    // Reading unmasks in place, so each run needs the masked bytes anew. Nor shall a run pay for the rows of the last
    // one.
    [IterationSetup]
    public void Restore() => binary.CopyTo(copy, 0);

    [Benchmark(Baseline = true)]
    public List<CharacterTypeExp> Text() => new CsvSerializer<CharacterTypeExp>().Deserialize(text);

    [Benchmark]
    public List<CharacterTypeExp>? Binary() =>
        BinSerializer.DeserializeList<CharacterTypeExp>(new(copy, 0, copy.Length));
}

/// <summary>
/// All tables of the made content, each time in a program that has just started: at most half a second.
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
