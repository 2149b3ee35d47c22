/*
 * Builds a white card over a backdrop, with a title, a message, two buttons and a round badge on
 * the card's edge. Build fills the button fields and Created then connects them. Stay and the back
 * key destroy this object, while Leave quits the host at once.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Asks over the first picture whether the player really wants to go. Escape stays.</summary>
public sealed class LeaveQuestion : Component
{
    /// <summary>
    /// The ring is taken off on both sides: a disc of 100 with a ring of 8 would leave 84 for the
    /// coloured dot, and the white shape behind it shows as the rim.
    /// </summary>
    const float ButtonWidth = 374, DiscInside = Theme.Popups.Disc - 2 * Theme.Popups.DiscRing;

    VL2ButtonDirection stayButton = null!, leaveButton = null!;

    protected override void Build() => Object.With(
        Backdrop(),
        Column(64,
            Column(14, Title("Leave the game?"), Message("The stage waits for you.", Theme.Popups.Width - 2 * Theme.Popups.PaddingSide)),
            Row(Theme.Popups.ButtonGap,
                stayButton = Button("Stay", Look.Plain, ButtonWidth),
                leaveButton = Button("Leave", Look.Go, ButtonWidth)))
            .Padded(Theme.Popups.PaddingSide, Theme.Popups.PaddingTop, Theme.Popups.PaddingSide, Theme.Popups.PaddingBottom)
            .Sized(Theme.Popups.Width, Theme.Popups.Height)
            .On(new(0, 0, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] }),
        new Shape(Theme.Popups.Disc, Theme.Popups.Disc, SKColors.White, Shape.Round).With(Dot("home", Theme.Cool, DiscInside)).At(0, Theme.Popups.Height / 2));

    protected override void Created()
    {
        stayButton.Clicked.Add(Object.Destroy);
        leaveButton.Clicked.Add(GameHost.Current!.Quit);
    }

    /// <summary>
    /// The key is polled here each frame, so it closes the question without a button having the
    /// focus.
    /// </summary>
    protected override void Frame()
    {
        if (Keys.Back) Object.Destroy();
    }
}
