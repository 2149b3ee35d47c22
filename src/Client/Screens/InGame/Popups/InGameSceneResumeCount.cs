using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>3, 2, 1: each falls into its place with a tick, and fades.</summary>
public sealed class InGameSceneResumeCount : Component
{
    const string Count = "Count";
    const int From = 3;
    const float OverCombo = 130;

    readonly ClipPlayer clips = new();
    readonly Label digit = new()
    {
        Size = 240,
        Gradient = (SKColors.White, Theme.Rgb(0xb9a2ff)),
        Outline = (Theme.Rgb(0x2a1270), 26),
        Touchable = false,
    };
    Action? ended;

    public void Play(Action ended)
    {
        this.ended = ended;
        digit.Object.Active = true;
        clips.Play(Count);
    }

    protected override void Build()
    {
        Object.With(clips, digit.At(0, OverCombo));
        digit.Object.Active = false;
        var count = new Clip(Count, From);
        for (int i = 0; i < From; i++)
        {
            string text = $"{From - i}";
            count
                .At(i, () => EventPlayCountSound(text))
                .Fade(digit, 0, 1, during: (i, i + 0.1))
                .Scale(digit, 2.2f, 1, Ease.OutBounce, (i, i + 0.4))
                .Fade(digit, 1, 0, Ease.InQuad, (i + 0.7, i + 1));
        }
        clips.Add(count.AtEnd(() => ended?.Invoke()));
    }

    void EventPlayCountSound(string text)
    {
        digit.Text = text;
        VL2AudioPlayer.Play(eSoundList.SFX_Game_Count);
    }
}
