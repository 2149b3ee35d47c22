/*
 * Plays a single clip of three seconds, one for each digit, and then calls the callback given to
 * Play. Build creates the clip once, so its end event reads the onEnd field, which Play sets
 * before it starts the clip.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Counts down from 3 to 1 before the song continues.</summary>
public sealed class InGameSceneResumeCount : Component
{
    const string CountClip = "Count";
    const int StartNumber = 3;
    const float DigitY = 130;

    readonly AnimationPlayer clips = new();
    readonly Label digit = new()
    {
        Size = 240,
        Gradient = (SKColors.White, Theme.Rgb(0xb9a2ff)),
        Outline = (Theme.Rgb(0x2a1270), 26),
        IsTouchable = false,
    };
    Action? onEnd;

    public void Play(Action onEnd)
    {
        this.onEnd = onEnd;
        digit.Object.Active = true;
        clips.Play(CountClip);
    }

    protected override void Build()
    {
        Object.With(clips, digit.At(0, DigitY));
        digit.Object.Active = false;
        var count = new Clip(CountClip, StartNumber);
        for (int i = 0; i < StartNumber; i++)
        {
            // Each pass has its own text for the event to capture, whereas i is shared by all
            // passes. For i = 1 the text is "2", shown from second 1 to 2 and fading out from 1.7.
            string text = $"{StartNumber - i}";
            count
                .At(i, () => EventPlayCountSound(text))
                .Fade(digit, 0, 1, during: (i, i + 0.1))
                .Scale(digit, 2.2f, 1, Ease.OutBounce, (i, i + 0.4))
                .Fade(digit, 1, 0, Ease.InQuad, (i + 0.7, i + 1));
        }
        clips.Add(count.AtEnd(() => onEnd?.Invoke()));
    }

    void EventPlayCountSound(string text)
    {
        digit.Text = text;
        VL2AudioPlayer.Play(eSoundList.SFX_Game_Count);
    }
}
