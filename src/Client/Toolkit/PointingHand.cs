using Orrik.Host;

namespace Velmora;

/// <summary>A golden hand that shows what to touch. Its fingertip is at the position of the widget.</summary>
public sealed class PointingHand : Widget
{
    public PointingHand(float size)
    {
        IsTouchable = false;
        // In the icon, the fingertip is 1.5 units to the left of the center and 10.5 units above it.
        this.With(
            new Icon("hand", size, Theme.Gold) { Stroke = new(1.3f, Theme.Rgb(0x5b2c00)), IsTouchable = false }.At(
                size * 1.5f / Icons.Size,
                -size * 10.5f / Icons.Size
            )
        );
    }
}
