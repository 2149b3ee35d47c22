using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A bubble that tells for a moment what was touched.</summary>
public sealed class BoostNameComponent : Widget
{
    const float Down = 66;
    const double Stay = 1;
    const double Fade = 1;

    readonly Label BoostNameLabel = Text("", Theme.Text.Small);
    readonly Mark bubble;

    public BoostNameComponent()
    {
        Object.Add<Anchors>(); // no part of the row that it stands in
        this.With(bubble = new(Theme.Marks.PillSize, SKColors.White, null, BoostNameLabel));
        Object.Active = false;
    }

    public void ActiveUI(string name, Widget target)
    {
        Object.Active = true;
        BoostNameLabel.Text = name;
        bubble.Arrange();
        var place = Object.Parent!.ToLocal(target.Object.ToWorld(new(target.Area.Middle, 0)));
        Object.Position = new Vector3(place.X, place.Y - Down, 0);
        KeepInside();
        Alpha = 1;
        this.FadeTo(0, Fade, Stay).Ended += play => Object.Active = !play.Completed;
    }

    /// <summary>At the side of the window it moves inwards.</summary>
    void KeepInside()
    {
        float half = bubble.Width / 2 + Theme.Gap;
        float side = Screen.VisibleWidth / 2f;
        float x = Object.WorldPosition.X;
        Object.X += Math.Clamp(x, half - side, side - half) - x;
    }
}
