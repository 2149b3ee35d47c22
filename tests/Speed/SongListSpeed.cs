using BenchmarkDotNet.Attributes;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Speed;

/// <summary>Measures opening the song list with 1,000 songs, sorted by name. Target: at most 5 ms.</summary>
[MemoryDiagnoser]
public class SongListSpeed
{
    // Multiplying by the prime 7919 mixes the order.
    readonly QuickPlaySongData[] songs =
    [
        .. Enumerable
            .Range(1, 1000)
            .Select(static i => new QuickPlaySongData(
                new QuickPlaySongBase(
                    new SongBase
                    {
                        SongId = i,
                        Sequence = i * 7919 % 1000,
                        Name = $"Song {i * 7919 % 500}",
                    }
                ),
                new(i) { State = i % 4 == 0 ? StageState.ST_LOCKED : StageState.ST_UNLOCKED },
                0
            )),
    ];
    readonly int[] history = [.. Enumerable.Range(1, 300)];

    [Benchmark]
    public SongList Open()
    {
        var list = new SongList(songs, history);
        list.Sort(SongList.SortCriterion.Name, SortOrder.OrderType.DESC);
        return list;
    }
}
