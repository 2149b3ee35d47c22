using Velmora.Content.Sound;
using Velmora.Data;

namespace Velmora.Content.Songs;

/// <summary>
/// Renders one song and its preview. Each score has its own maker, so that a change renders only one song again.
/// </summary>
/// <param name="file">File name of the score.</param>
sealed class SongMaker(string file) : IMaker
{
    const string Folder = "songs";

    /// <summary>Returns a maker for each song.</summary>
    /// <param name="source">Root folder of the editable content.</param>
    public static IEnumerable<IMaker> All(string source) =>
        Directory
            .GetFiles(Path.Combine(source, Folder), "*.txt")
            .Order(StringComparer.Ordinal)
            .Select(path => new SongMaker(Path.GetFileName(path)));

    public string Name => $"Song {Path.GetFileNameWithoutExtension(file)}";
    public IEnumerable<string> Code => [IMaker.GetCodePath(), IMaker.GetCodePath("../Sound")];
    public IEnumerable<string> Inputs => [$"{Folder}/{file}"];

    public void Make(IOutput output)
    {
        var score = Score.Read(Path.Combine(output.Source, Folder, file));
        var song = Arranger.Arrange(score);
        var sound = new Mixer(score, song).Render(Master.SongLoudness);
        var name = Path.GetFileNameWithoutExtension(file);
        output.AddPatchFile($"Music/CN/{name}.opus", OpusWriter.ToArray(sound.ToSamples(), 2), onDemand: true);

        var preview = score.CreatePreview();
        var loop = new Mixer(preview, Arranger.Arrange(preview)).Render(Master.SongLoudness, loop: true);
        output.AddPatchFile($"Preview/CN/{name}.opus", OpusWriter.ToArray(loop.ToSamples(), 2), onDemand: true);
        output.AddOverview($"songs/{name}.png", SongImage.Draw(song, sound));
        Console.WriteLine(
            $"{song.Title}: {song.Seconds:0.0} s, {new Loudness(sound).Overall:0.0} LUFS, peak {sound.PeakLevel:0.0} dB"
        );
    }
}
