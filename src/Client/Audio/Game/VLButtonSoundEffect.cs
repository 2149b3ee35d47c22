using Orrik.Host;

namespace Velmora;

/// <summary>Gives the button on its object a sound for clicks.</summary>
public sealed class VLButtonSoundEffect : Component
{
    public eSoundList OnClickSoundType { get; set; } = eSoundList.SFX_Com_Ok;

    public void OnClickButton()
    {
        if (OnClickSoundType != eSoundList.None)
            VL2AudioPlayer.Play(OnClickSoundType);
    }

    protected override void Created() =>
        (Object.Get<VL2ButtonDirection>()?.Clicked ?? Object.Get<Trigger>()?.Clicked)?.Add(OnClickButton);
}
