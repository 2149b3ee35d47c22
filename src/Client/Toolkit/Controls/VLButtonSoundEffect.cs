using Orrik.Host;

namespace Velmora;

/// <summary>Plays a sound when the button on the same object is clicked.</summary>
public sealed class VLButtonSoundEffect : Component
{
    public eSoundList OnClickSoundType { get; set; } = eSoundList.SFX_Com_Ok;

    public void OnClickButton()
    {
        if (OnClickSoundType != eSoundList.None)
            VL2AudioPlayer.Play(OnClickSoundType);
    }

    protected override void Created()
    {
        var clicked = Object.Get<VL2ButtonDirection>()?.Clicked ?? Object.Get<Trigger>()?.Clicked;
        clicked?.Add(OnClickButton);
    }
}
