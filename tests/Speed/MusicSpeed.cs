using BenchmarkDotNet.Attributes;
using Velmora.Content.Songs;
using Velmora.Content.Sound;

namespace Velmora.Speed;

/// <summary>The chorus of a song, 15 s long: on one core it may take a twentieth of that, 0.75 s.</summary>
public class MusicSpeed
{
    readonly Score chorus = Score
        .Parse("chorus", File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "saturn_sugar.txt")))
        .Preview();

    [Benchmark]
    public object Chorus() => new Mixer(chorus, Arranger.Arrange(chorus)).Play(-14, loop: true);
}
