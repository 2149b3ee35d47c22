using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>Makes a widget that was drawn for the field cover all that the window shows.</summary>
public class VL2WidgetFitOutsideAnchor : Component
{
    const int Bleed = 2;

    public Widget? widget { get; set; }

    /// <summary>How many times larger the source must be to cover the target.</summary>
    public static float ScaleZoomToFit_Outside(
        float targetWidth,
        float targetHeight,
        float sourceWidth,
        float sourceHeight
    )
    {
        float target = targetHeight / targetWidth;
        float source = sourceHeight / sourceWidth;
        return Math.Max(target / source, source / target);
    }

    protected override void Started() => Fit();

    protected override void Frame() => Fit();

    void Fit()
    {
        float zoom = ScaleZoomToFit_Outside(
            WidgetScreen.LogicalWidth,
            WidgetScreen.LogicalHeight,
            Screen.Width,
            Screen.Height
        );
        widget?.SetSize(MathF.Round(zoom * Screen.Width) + Bleed, MathF.Round(zoom * Screen.Height) + Bleed);
    }
}

/// <summary>Stands between two poses: the first for 16:9 and wider, the second for 4:3.</summary>
public class AspectRatioMatcher : Component
{
    const float Wide = 16 / 9f;
    const float Narrow = 4 / 3f;

    float prevRatio = float.NaN;

    public readonly record struct Set(Vector3 Position, Vector3 Rotation);

    public Set[] Sets { get; set; } = [];

    protected override void Frame()
    {
        float ratio = Math.Max(0, (Wide - (float)Screen.DrawWidth / Screen.DrawHeight) / (Wide - Narrow));
        if (ratio == prevRatio || Sets is not [var wide, var narrow, ..])
            return;
        prevRatio = ratio;
        Object.WorldPosition = Vector3.Lerp(wide.Position, narrow.Position, Math.Min(ratio, 1));
        float tilt = wide.Rotation.X + ratio * (narrow.Rotation.X - wide.Rotation.X); // goes on beyond 4:3
        Object.WorldRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, tilt * (MathF.PI / 180));
    }
}

/// <summary>Lets the camera on its object show its picture only where the object lies on the screen.</summary>
public class AspectRatioMatchedRenderer : Component
{
    protected override void Enabled()
    {
        if (
            Object.Parent is not { } parent
            || Camera.Of(parent) is not { } seenBy
            || Object.Get<Camera>() is not { } own
        )
            return;
        var corner = Object.WorldPosition;
        var (from, to) = (seenBy.ToScreen(corner), seenBy.ToScreen(corner + Object.WorldScale));
        own.Area = new(
            from.X / Screen.Width,
            1 - to.Y / Screen.Height,
            to.X / Screen.Width,
            1 - from.Y / Screen.Height
        );
    }
}
