using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>What was just earned. It jumps with each new number.</summary>
public sealed class GainedValueLabel : Label
{
    const string JumpClip = "Now_Number";

    readonly AnimationPlayer animation;

    public GainedValueLabel(float size = Theme.FontSizes.Input)
    {
        (Size, Color, IsTouchable) = (size, SKColors.White, false);
        animation = Object.Add<AnimationPlayer>();
        animation.Add(new Clip(JumpClip, 0.3).Scale(this, 1.5f, 1, Ease.OutBack));
        Object.Active = false;
    }

    /// <summary>How the number is written.</summary>
    public string Format { get; init; } = "+0";

    /// <summary>A skill makes the star earn more.</summary>
    public bool IsIncreased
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
        animation.Play(JumpClip);
    }
}
