using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Scales a background so that it covers the window, and keeps its aspect ratio. The background can also follow the
/// movement of another object more slowly, as if it were farther away.
/// </summary>
public sealed class WindowBackground : Component
{
    Vector2 initialScrollOffset;
    float aspectRatio;

    /// <summary>The object that the background follows, such as the contents of a list.</summary>
    public SceneObject? ScrollSource { get; set; }

    /// <summary>Distance that the background moves for each unit that the other object moves.</summary>
    public float ParallaxFactor { get; set; }

    /// <summary>Maximum distance of the background from the center.</summary>
    public float MaxOffset { get; set; }

    /// <summary>
    /// Whether the background is aligned to the lower edge of the window, so that only its upper part is cropped.
    /// </summary>
    public bool IsBottomAligned { get; set; }

    protected override void Started()
    {
        initialScrollOffset = ScrollOffset;
        FitToWindow();
    }

    protected override void LateFrame() => FitToWindow();

    Vector2 ScrollOffset => ScrollSource is { IsAlive: true } other ? new(other.X, other.Y) : initialScrollOffset;

    void FitToWindow()
    {
        if (Object.Get<Widget>() is not { } background)
            return;
        UpdateRatio(background);
        float height = Math.Max(
            Screen.VisibleHeight + 2 * MaxOffset,
            (Screen.VisibleWidth + 2 * MaxOffset) / aspectRatio
        );
        background.SetSize(height * aspectRatio, height);
        var offset = Vector2.Clamp(
            (ScrollOffset - initialScrollOffset) * ParallaxFactor,
            new(-MaxOffset),
            new(MaxOffset)
        );
        if (IsBottomAligned)
            offset.Y += (height - Screen.VisibleHeight) / 2;
        Object.Position = new(offset, Object.Position.Z);
    }

    void UpdateRatio(Widget background)
    {
        // An image that is loaded later has its own aspect ratio.
        if (background is Image { Sprite.Area: { Width: > 0, Height: > 0 } area })
            aspectRatio = (float)area.Width / area.Height;
        else if (aspectRatio == 0)
            aspectRatio = background is { Width: > 0, Height: > 0 }
                ? background.Width / background.Height
                : (float)Screen.Width / Screen.Height;
    }
}
