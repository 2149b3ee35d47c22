using Orrik.Host;
using static Velmora.Layout;

namespace Velmora.Tests;

/// <summary>
/// A scene with an example of everything that the game draws: gradients, shapes with shadows, text and icons. Writes to
/// the output how many milliseconds ago the key A was pressed.
/// </summary>
sealed class StillPicture : Component
{
    public static void Show() => Template.Create<StillPicture>(GameHost.Current!.UiRoot);

    protected override void Build() =>
        Object.With(
            new NightSky(),
            new Mountains(),
            new Logo().At(0, 190),
            Column(
                    Theme.Gap,
                    Pill("gem", Theme.Gem, "2,360"),
                    Row(Theme.Gap, Button("Leave", icon: "close"), Button("Start", Theme.Buttons.Primary))
                )
                .At(0, -250)
        );

    protected override void Frame()
    {
        if (Keys.IsPressed(Key.A))
            Console.WriteLine((int)(1000 * (Clock.FrameStartTime - Keys.PressedAt(Key.A))));
    }
}
