using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Enlarges a widget that was designed for the virtual screen, so that it covers the whole visible area.
/// </summary>
public class VL2WidgetFitOutsideAnchor : Component
{
    const int Bleed = 2;

    public Widget? widget { get; set; }

    /// <summary>
    /// Returns the factor by which a source that just fits into the target must be enlarged to cover it.
    /// </summary>
    public static float ScaleZoomToFit_Outside(
        float targetWidth,
        float targetHeight,
        float sourceWidth,
        float sourceHeight
    )
    {
        float targetRatio = targetHeight / targetWidth;
        float sourceRatio = sourceHeight / sourceWidth;
        return Math.Max(targetRatio / sourceRatio, sourceRatio / targetRatio);
    }

    protected override void Started() => FitToWindow();

    protected override void Frame() => FitToWindow();

    void FitToWindow()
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

/// <summary>
/// Moves its object between two poses, depending on the aspect ratio. The first pose is for 16:9 and wider, the second
/// for 4:3.
/// </summary>
public class AspectRatioMatcher : Component
{
    const float WideRatio = 16 / 9f;
    const float NarrowRatio = 4 / 3f;

    float prevRatio = float.NaN;

    public readonly record struct Set(Vector3 Position, Vector3 Rotation);

    public Set[] Sets { get; set; } = [];

    protected override void Frame()
    {
        // 0 for 16:9 and wider, 1 for 4:3.
        float ratio = Math.Max(
            0,
            (WideRatio - (float)Screen.RenderWidth / Screen.RenderHeight) / (WideRatio - NarrowRatio)
        );
        if (ratio == prevRatio || Sets is not [var wide, var narrow, ..])
            return;
        prevRatio = ratio;
        Object.WorldPosition = Vector3.Lerp(wide.Position, narrow.Position, Math.Min(ratio, 1));

        // Unlike the position, the rotation changes further beyond 4:3.
        float tilt = wide.Rotation.X + ratio * (narrow.Rotation.X - wide.Rotation.X);
        Object.WorldRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, tilt * (MathF.PI / 180));
    }
}

/// <summary>Restricts the image of the camera on its object to the part of the screen that the object covers.</summary>
public class AspectRatioMatchedRenderer : Component
{
    protected override void Enabled()
    {
        if (
            Object.Parent is not { } parent
            || Camera.FindFor(parent) is not { } parentCamera
            || Object.Get<Camera>() is not { } camera
        )
            return;
        var corner = Object.WorldPosition;
        var bottomLeft = parentCamera.ToScreen(corner);
        var topRight = parentCamera.ToScreen(corner + Object.WorldScale);
        camera.Viewport = new(
            bottomLeft.X / Screen.Width,
            1 - topRight.Y / Screen.Height,
            topRight.X / Screen.Width,
            1 - bottomLeft.Y / Screen.Height
        );
    }
}
