using Orrik.Host;

namespace Velmora;

/// <summary>Plays a sound effect each time its object is shown.</summary>
public sealed class VL2SFXPlayer : Component
{
    public eSoundList SoundName { get; set; } = eSoundList.SFX_Com_Ok;

    protected override void Enabled() => VL2AudioPlayer.Play(SoundName);
}
