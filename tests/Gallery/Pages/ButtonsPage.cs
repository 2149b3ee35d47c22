using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>
/// Buttons to press: in the four looks, held to count, disabled and locked by others, and boxes that remember.
/// </summary>
sealed class ButtonsPage : Page
{
    readonly Label count = Title("0");
    readonly Label told = Small("Press something");
    int counted;

    protected override void Build() =>
        Object.With(
            TopBar(
                RoundButton("back").Then(() => Tell("Back")),
                "Buttons",
                Pill("bolt", Theme.Good, "96 / 120"),
                Pill("G", Theme.Gold, "1,284,500"),
                Pill("gem", Theme.Gem, "2,360"),
                RoundButton("mail", Look.Dark).Then(() => Tell("Mail"))
            ),
            Column(
                    Theme.Gap,
                    Row(
                        Theme.Gap,
                        Card(
                            900,
                            384,
                            told,
                            Column(
                                    28,
                                    Row(
                                        24,
                                        Push("Start", Look.Go),
                                        Push("Casting", Look.Cool),
                                        Push("Cancel", Look.Plain)
                                    ),
                                    Row(
                                        24,
                                        Push("A long text makes a wide button", Look.Cool),
                                        Push("Retry", Look.Plain, "retry")
                                    )
                                )
                                .AlignStart()
                        ),
                        Card(
                            900,
                            384,
                            Small("Hold to count: ever faster"),
                            Row(24, Counter("minus", -1), Stack(count).Sized(200, 80), Counter("plus", 1)),
                            Row(
                                24,
                                TileButton("Story", "book", 238, 144, Theme.Good),
                                TileButton("Shop", "bag", 238, 144, Theme.Difficulties.Normal),
                                TileButton("Record", "chart", 128, 116)
                            )
                        )
                    ),
                    Row(
                        Theme.Gap,
                        Card(900, 384, Small("One button disables and locks the other"), Others()),
                        Card(
                            900,
                            384,
                            Small("The first box remembers for good, the second until the game starts afresh"),
                            Row(16, Kept("gallery for good", forGood: true), Text("For good")),
                            Row(16, Kept("gallery", forGood: false), Text("For now"))
                        )
                    )
                )
                .At(0, -48)
        );

    VL2ButtonDirection Push(string text, ButtonLook look, string icon = "") =>
        Button(text, look, icon: icon).Then(() => Tell(text));

    VL2ButtonDirection Counter(string icon, int step)
    {
        var button = RoundButton(icon).Then(() => count.Text = $"{counted += step}");
        button.useRepeat = true;
        return button;
    }

    Row Others()
    {
        var other = Push("The other", Look.Go);
        return Row(
            24,
            Button("Enable").Then(() => other.SetEnabled(true)),
            Button("Disable").Then(() => other.SetEnabled(false)),
            Button("Lock").Then(other.SetLock),
            other
        );
    }

    static VL2Checkbox Kept(string key, bool forGood)
    {
        var box = Checkbox(key);
        box.UseUserPrefs = forGood;
        return box;
    }

    void Tell(string text) => told.Text = $"Pressed: {text}";
}
