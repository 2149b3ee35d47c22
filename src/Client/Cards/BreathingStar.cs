using Orrik.Host;

namespace Velmora;

/// <summary>Full-body image of a star with a breathing animation. The pivot is at her feet.</summary>
public sealed class BreathingStar : Image
{
    const string ClipName = "Breathe";
    const double ClipSeconds = 3;

    /// <summary>How much the figure grows when the star breathes in, as a fraction of its height.</summary>
    const float Growth = 0.01f;

    public BreathingStar(float width)
    {
        Width = width;
        Height = width * StarPortrait.HeightToWidth;
        Pivot = Pivot.Bottom;
        var animation = Object.Add<AnimationPlayer>();
        animation.DefaultClip = ClipName;
        animation.Add(
            new Clip(ClipName, ClipSeconds, Repeat.Loop).Animate(
                progress => Object.Scale = new(1, 1 + Growth * (0.5f - MathF.Cos(progress * MathF.Tau) / 2), 1),
                0,
                1
            )
        );
    }
}
