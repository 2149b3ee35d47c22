using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Shows a name for a moment below the widget that the player has clicked.</summary>
public sealed class BoostNameComponent : Widget
{
    const float DistanceBelow = 66;
    const double VisibleSeconds = 1;
    const double FadeSeconds = 1;

    readonly Label BoostNameLabel = Text("", Theme.FontSizes.Small);
    readonly IconLabel bubble;

    public BoostNameComponent()
    {
        // Excludes the bubble from the layout of its row.
        Object.Add<Anchors>();
        bubble = new(Theme.BadgeStyles.TextPillSize, SKColors.White, null, BoostNameLabel);
        this.With(bubble);
        Object.Active = false;
    }

    public void ActiveUI(string name, Widget target)
    {
        Object.Active = true;
        BoostNameLabel.Text = name;
        bubble.Arrange();
        var position = Object.Parent!.ToLocal(target.Object.ToWorld(new(target.Area.Center, 0)));
        Object.Position = new Vector3(position.X, position.Y - DistanceBelow, 0);
        MoveInsideWindow();
        Alpha = 1;
        // If another click restarts the animation, the bubble stays active.
        this.FadeTo(0, FadeSeconds, VisibleSeconds).Ended += play => Object.Active = !play.Completed;
    }

    /// <summary>Moves the bubble inwards if a part of it would be outside the window.</summary>
    void MoveInsideWindow()
    {
        float halfWidth = bubble.Width / 2 + Theme.Gap;
        float halfScreenWidth = Screen.VisibleWidth / 2f;
        float x = Object.WorldPosition.X;
        Object.X += Math.Clamp(x, halfWidth - halfScreenWidth, halfScreenWidth - halfWidth) - x;
    }
}
