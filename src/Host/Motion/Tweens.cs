using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>Animates the position of its object, relative to the parent.</summary>
public class PositionTween : Tween<Vector3>
{
    public override Vector3 Value
    {
        get => Object.Position;
        set => Object.Position = value;
    }

    protected override Vector3 Lerp(Vector3 from, Vector3 to, float fraction) => Blend.Lerp(from, to, fraction);
}

/// <summary>Animates the scale of its object.</summary>
public class ScaleTween : Tween<Vector3>
{
    public override Vector3 Value
    {
        get => Object.Scale;
        set => Object.Scale = value;
    }

    protected override Vector3 Lerp(Vector3 from, Vector3 to, float fraction) => Blend.Lerp(from, to, fraction);
}

/// <summary>Animates the opacity of the panel on its object or, if there is none, of the widget.</summary>
public class AlphaTween : Tween<float>
{
    Panel? Panel => field ??= Object.Get<Panel>();
    Widget? Widget => field ??= Object.Get<Widget>();

    public override float Value
    {
        get => Panel?.Alpha ?? Widget?.Alpha ?? 1;
        set
        {
            if (Panel is { } panel)
                panel.Alpha = value;
            else if (Widget is { } widget)
                widget.Alpha = value;
        }
    }

    protected override float Lerp(float from, float to, float fraction) => Blend.Lerp(from, to, fraction);
}

/// <summary>Animates the color of the widget on its object.</summary>
public class ColorTween : Tween<SKColor>
{
    Widget? Widget => field ??= Object.Get<Widget>();

    public override SKColor Value
    {
        get => Widget?.Color ?? SKColors.White;
        set
        {
            if (Widget is { } widget)
                widget.Color = value;
        }
    }

    protected override SKColor Lerp(SKColor from, SKColor to, float fraction) => Blend.Lerp(from, to, fraction);
}

/// <summary>Animates a number and passes it to <see cref="Changed"/>.</summary>
public class FloatTween : Tween<float>
{
    public Action<float>? Changed { get; set; }

    public override float Value
    {
        get;
        set
        {
            field = value;
            Changed?.Invoke(value);
        }
    }

    protected override float Lerp(float from, float to, float fraction) => Blend.Lerp(from, to, fraction);
}

/// <summary>
/// Animates a component from its current value. The necessary tween is added to its object on first use.
/// </summary>
public static class TweenExtensions
{
    public static Playback FadeTo(
        this Component target,
        float alpha,
        double seconds,
        double delay = 0,
        Curve? curve = null
    ) => target.Object.GetOrAdd<AlphaTween>().PlayTo(alpha, seconds, delay, curve);

    public static Playback TintTo(
        this Widget target,
        SKColor color,
        double seconds,
        double delay = 0,
        Curve? curve = null
    ) => target.Object.GetOrAdd<ColorTween>().PlayTo(color, seconds, delay, curve);

    public static Playback MoveTo(
        this Component target,
        Vector3 position,
        double seconds,
        double delay = 0,
        Curve? curve = null
    ) => target.Object.GetOrAdd<PositionTween>().PlayTo(position, seconds, delay, curve ?? Ease.OutCubic);

    public static Playback ScaleTo(
        this Component target,
        float scale,
        double seconds,
        double delay = 0,
        Curve? curve = null
    ) => target.Object.GetOrAdd<ScaleTween>().PlayTo(new(scale, scale, 1), seconds, delay, curve ?? Ease.OutCubic);
}
