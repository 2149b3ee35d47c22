using Velmora.Content.Songs;
using Velmora.Data;

namespace Velmora.Content.Sound;

/// <summary>Makes all effects.</summary>
sealed class EffectMaker : IMaker
{
    const string file = "sounds/effects.txt";

    public string Name => "Effects";
    public int Version => 1;
    public IEnumerable<string> Inputs => [file];

    public void Make(IOutput output)
    {
        var effects = Effects.Read(Path.Combine(output.Source, file));
        Parallel.ForEach(effects.Names, name => output.AddBuiltIn($"SFX/{name}.wav", WavWriter.ToArray(effects.Play(name).ToSamples(), 2)));
    }
}

/// <summary>Makes the music of one screen, which is played round and round.</summary>
sealed class LoopMaker(string path) : IMaker
{
    const string folder = "sounds/music";
    const double loudness = -18; // quieter than songs, which are what players came for

    /// <summary>One maker for each score below the folder that people edit.</summary>
    public static IEnumerable<IMaker> All(string source)
    {
        var root = Path.Combine(source, folder);
        return Directory.GetFiles(root, "*.txt", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            .Select(file => new LoopMaker(Path.GetRelativePath(root, file).Replace('\\', '/')));
    }

    public string Name => $"Music {Path.GetFileNameWithoutExtension(path)}";
    public int Version => 1;
    public IEnumerable<string> Inputs => [$"{folder}/{path}"];

    public void Make(IOutput output) => output.AddBuiltIn($"BGM/{Path.ChangeExtension(path, ".opus")}", OpusWriter.ToArray(Play(output.Source).ToSamples(), 2));

    public Stereo Play(string source)
    {
        var score = Score.Read(Path.Combine(source, folder, path));
        return new Mixer(score, Arranger.Arrange(score)).Play(loudness, loop: true);
    }
}
