using Velmora.Content.Songs;
using Velmora.Data;

namespace Velmora.Content.Sound;

/// <summary>Renders the music of one screen, which the game plays in a loop.</summary>
/// <param name="path">Path of the score below the folder of the screens' music.</param>
sealed class LoopMaker(string path) : IMaker
{
    const string Folder = "sounds/music";

    /// <summary>Returns a maker for each screen's music.</summary>
    /// <param name="source">Root folder of the editable content.</param>
    public static IEnumerable<IMaker> All(string source)
    {
        var root = Path.Combine(source, Folder);
        return Directory
            .GetFiles(root, "*.txt", SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal)
            .Select(file => new LoopMaker(Path.GetRelativePath(root, file).Replace('\\', '/')));
    }

    public string Name => $"Music {Path.GetFileNameWithoutExtension(path)}";
    public IEnumerable<string> Code => [IMaker.GetCodePath(), IMaker.GetCodePath("../Songs")];
    public IEnumerable<string> Inputs => [$"{Folder}/{path}"];

    public void Make(IOutput output)
    {
        var score = Score.Read(Path.Combine(output.Source, Folder, path));
        var mixer = new Mixer(score, Arranger.Arrange(score)) { IsScreenMusic = true };
        var sound = mixer.Render(Master.ScreenLoudness, loop: true);
        output.AddBuiltIn($"BGM/{Path.ChangeExtension(path, ".opus")}", OpusWriter.ToArray(sound.ToSamples(), 2));
    }
}
