using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>What was just earned. It jumps with each new number.</summary>
public sealed class GainLabel : Label
{
    const string Jump = "Now_Number";

    readonly ClipPlayer clips;

    public GainLabel(float size = Theme.Text.Input)
    {
        (Size, Color, Touchable) = (size, SKColors.White, false);
        clips = Object.Add<ClipPlayer>();
        clips.Add(new Clip(Jump, 0.3).Scale(this, 1.5f, 1, Ease.OutBack));
        Object.Active = false;
    }

    /// <summary>How the number is written.</summary>
    public string Format { get; init; } = "+0";

    /// <summary>A skill makes the star earn more.</summary>
    public bool IsRaised
    {
        set => Color = value ? Theme.Gold : SKColors.White;
    }

    /// <summary>Nothing earned is not shown.</summary>
    public void Show(int gain)
    {
        Object.Active = gain != 0;
        if (gain == 0)
            return;
        Text = gain.ToString(Format);
        clips.Play(Jump);
    }
}
