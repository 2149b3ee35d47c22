using Velmora.Content.Songs;
using Velmora.Data;

namespace Velmora.Content.Sound;

/// <summary>Makes the music of one screen, which is played round and round.</summary>
sealed class LoopMaker(string path) : IMaker
{
    const string Folder = "sounds/music";

    /// <summary>One maker for each score below the folder that people edit.</summary>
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
        var sound = new Mixer(score, Arranger.Arrange(score)).Play(Master.ScreenLoudness, loop: true);
        output.AddBuiltIn($"BGM/{Path.ChangeExtension(path, ".opus")}", OpusWriter.ToArray(sound.ToSamples(), 2));
    }
}
