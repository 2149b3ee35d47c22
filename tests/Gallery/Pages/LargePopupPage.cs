using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>
/// A large popup with rows to press, which end in an arrow, a value or a switch. The second row is being pressed.
/// </summary>
sealed class LargePopupPage : Page
{
    const float RowWidth = 624;

    readonly Label pressed = SmallText("Press a row");

    protected override void Build()
    {
        var left = Column(
            16,
            Option("sound", Theme.Rgb(0xff5fa8), "Sound"),
            Option(
                "tune",
                Theme.Gem,
                "Timing",
                Row(14, Text("+24 ms", Theme.FontSizes.Input, Theme.Rgb(0x6246ea)), Arrow())
            ),
            Option("ticket", Theme.Elements.Session, "Coupon"),
            Option("key", Theme.Elements.Dance, "Migration code"),
            Option("talk", Theme.SuccessColor, "Help desk")
        );
        var right = Column(
            16,
            Option("bell", Theme.Notes.Flick, "Vibrate when a song ends", Switch()),
            Option("buzz", Theme.Notes.Tap, "Vibration", Switch(on: true)),
            Option("lanes", Theme.Rgb(0x7a5cff), "Lines between idle lanes", Switch(on: true)),
            Option("screen", Theme.Rgb(0x5a78e8), "Low resolution", Switch()),
            Option("news", Theme.Rgb(0xe8569a), "A name that is much too long for its row", Switch(on: true))
        );
        var sheet = PopupSheet(1364, 874, Title("Settings"), Row(20, left, right), pressed.AnchoredInParent(bottom: 36))
            .WithPopupIcon(PopupIcon("gear", Theme.PrimaryGradient));
        CloseButton(sheet);
        Object.With(sheet);
        left.Object.Children[1].Get<Trigger>()!.Pressed.Run(this);
    }

    /// <summary>The pressed row is darker than the one above it.</summary>
    protected internal override void Check(Pixels pixels) =>
        Assert.True(pixels[-300, 110].Red < pixels[-300, 235].Red - 15);

    ListRow Option(string icon, Gradient color, string title, Component? end = null) =>
        OptionRow(RowWidth, icon, color, title, end).OnClick(() => pressed.Text = title);
}
