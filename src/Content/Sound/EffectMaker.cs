using Velmora.Data;

namespace Velmora.Content.Sound;

/// <summary>Renders all sound effects as WAV files.</summary>
sealed class EffectMaker : IMaker
{
    const string Source = "sounds/effects.txt";

    public string Name => "Effects";
    public IEnumerable<string> Code => [IMaker.GetCodePath()];
    public IEnumerable<string> Inputs => [Source];

    public void Make(IOutput output)
    {
        var effects = SoundEffects.Read(Path.Combine(output.Source, Source));
        Parallel.ForEach(
            effects.Names,
            name => output.AddBuiltIn($"SFX/{name}.wav", WavWriter.ToArray(effects.Render(name).ToSamples(), 2))
        );
    }
}
