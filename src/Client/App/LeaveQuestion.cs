using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Asks over the first picture whether the player really wants to go. Escape stays.</summary>
public sealed class LeaveQuestion : Component
{
    const float inner = Theme.Popups.Disc - 2 * Theme.Popups.DiscRing;

    Shape veil = null!;
    VL2ButtonDirection stayButton = null!, leaveButton = null!;

    protected override void Build() => Object.With(
        veil = new Shape(0, 0, Theme.Popups.Veil),
        new Shape(Theme.Popups.Width, Theme.Popups.Height, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] }.With(
            new Shape(Theme.Popups.Disc, Theme.Popups.Disc, SKColors.White, Shape.Round).At(0, Theme.Popups.Height / 2).With(
                new Shape(inner, inner, Theme.Cool, Shape.Round).With(
                    new Icon("home", Theme.Popups.DiscIcon))),
            new Label("Leave the game?") { Size = Theme.Text.Title, Color = Theme.Ink }.At(0, 80),
            new Label("The stage waits for you.") { Size = Theme.Text.Message, Color = Theme.Ink, Bold = false }.At(0, 10),
            stayButton = new VL2ButtonDirection("Stay", Theme.Buttons.Plain, 374).At(-203, -125),
            leaveButton = new VL2ButtonDirection("Leave", Theme.Buttons.Go, 374).At(203, -125)));

    protected override void Created()
    {
        veil.Object.Add<Trigger>(); // what lies below gets no touch
        stayButton.Clicked.Add(Object.Destroy);
        leaveButton.Clicked.Add(GameHost.Current!.Quit);
    }

    protected override void Frame()
    {
        if (Keys.Back) Object.Destroy();
    }

    protected override void LateFrame() => veil.SetSize(Screen.VisibleWidth, Screen.VisibleHeight);
}
