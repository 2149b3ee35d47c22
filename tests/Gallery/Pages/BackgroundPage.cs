/*
 * Shows a page of songs and puts a popup about missing stamina over a blurred picture of it. Build
 * creates both at once but leaves the popup inactive. Started opens it through
 * BlurredScreen.Prepare, whose callback activates it; later the Start button opens it again, and
 * both buttons of the popup close it. Check tests one pixel on the popup and one beside it.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>A message in front of a blurred image of its own page.</summary>
sealed class BackgroundPage : Page
{
    readonly Widget message = new();

    protected override void Build()
    {
        _ = WidgetScreen.Inst; // Creates the camera of the UI, whose picture is blurred.
        Object.With(
            TopBar(
                RoundButton("back"),
                "Quick play",
                Pill("bolt", Theme.SuccessColor, "4 / 120"),
                Pill("gem", Theme.Gem, "2,360")
            ),
            Row(
                    60,
                    Column(
                        14,
                        [
                            .. Enumerable
                                .Range(0, 6)
                                .Select(static i =>
                                    ListRow(900, new Shape(76, 76, Theme.Elements.Dance, 18), $"Song {i + 1}", "Noa")
                                ),
                        ]
                    ),
                    Card(
                        800,
                        680,
                        Title("Higher Than Night"),
                        ProgressBar(740, 0.6f),
                        Button("Start", ButtonStyles.Primary, 740, Theme.Buttons.MaxHeight).OnClick(Open)
                    )
                )
                .At(0, -40),
            message
        );
        message.Object.Active = false;
        message.With(
            BlurredBackground(),
            PopupCard(
                PopupIcon("bolt", Theme.SuccessColor),
                Title("Out of stamina"),
                Message("This song needs 10 stamina and you have 4.\nRefill it for 50 gems?", 780),
                Row(
                        Theme.Popups.ButtonGap,
                        Button("Not now", width: Theme.Popups.ButtonWidth).OnClick(Close),
                        Button("Refill", ButtonStyles.Primary, Theme.Popups.ButtonWidth).OnClick(Close)
                    )
                    .Padded(0, 26, 0, 0)
            )
        );
    }

    protected override void Started() => Open();

    /// <summary>
    /// Activation waits for the callback, so the message does not appear before its background has
    /// been prepared.
    /// </summary>
    void Open() => BlurredScreen.Prepare(message.Object, () => message.Object.Active = true);

    /// <summary>
    /// Hides the message without destroying it, so Open can show the same widgets again after
    /// another Prepare.
    /// </summary>
    void Close() => message.Object.Active = false;

    /// <summary>The message is sharp and white, and the page behind it is dark.</summary>
    protected internal override void Check(Pixels pixels)
    {
        Assert.Equal(SKColors.White, pixels[-420, 0]);
        // Only the green channel is compared, and each value from 60 to 170 passes, both ends
        // included, so the test does not depend on the exact shade of the blur.
        Assert.InRange(pixels[-700, 200].Green, 60, 170);
    }
}
