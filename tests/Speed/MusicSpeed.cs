using BenchmarkDotNet.Attributes;
using Velmora.Content.Songs;
using Velmora.Content.Sound;

namespace Velmora.Speed;

/// <summary>
/// Measures creating the chorus of a song, which is 15 s long. Target: at most 0.75 s on one core, a twentieth of its
/// length.
/// </summary>
public class MusicSpeed
{
    readonly Score chorus = Score
        .Parse("chorus", File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "saturn_sugar.txt")))
        .CreatePreview();

    [Benchmark]
    public object Chorus() => new Mixer(chorus, Arranger.Arrange(chorus)).Render(-14, loop: true);
}
