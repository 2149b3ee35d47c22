using Orrik.Host;

namespace Velmora;

/// <summary>Plays an effect each time its object appears.</summary>
public sealed class VL2SFXPlayer : Component
{
    public eSoundList SoundName { get; set; } = eSoundList.SFX_Com_Ok;

    protected override void Enabled() => VL2AudioPlayer.Play(SoundName);
}
