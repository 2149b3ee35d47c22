using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Shows a value that was just gained. Each new value is emphasized by a short animation.</summary>
public sealed class GainedValueLabel : Label
{
    const string JumpClip = "Now_Number";

    readonly AnimationPlayer animation;

    public GainedValueLabel(float size = Theme.FontSizes.Input)
    {
        Size = size;
        Color = SKColors.White;
        IsTouchable = false;
        animation = Object.Add<AnimationPlayer>();
        animation.Add(new Clip(JumpClip, 0.3).Scale(this, 1.5f, 1, Ease.OutBack));
        Object.Active = false;
    }

    /// <summary>Format string for the value.</summary>
    public string Format { get; init; } = "+0";

    /// <summary>Highlights the value while a skill increases it.</summary>
    public bool IsIncreased
    {
        set => Color = value ? Theme.Gold : SKColors.White;
    }

    /// <summary>Shows a value, or hides the label if it is 0.</summary>
    public void Show(int gain)
    {
        Object.Active = gain != 0;
        if (gain == 0)
            return;
        Text = gain.ToString(Format);
        animation.Play(JumpClip);
    }
}
