using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>
/// Buttons in all styles: one that repeats while it is held, some that disable or lock another one, and checkboxes that
/// remember their value.
/// </summary>
sealed class ButtonsPage : Page
{
    readonly Label count = Title("0");
    readonly Label message = SmallText("Press something");
    int counter;

    protected override void Build() =>
        Object.With(
            TopBar(
                RoundButton("back").OnClick(() => ShowMessage("Back")),
                "Buttons",
                Pill("bolt", Theme.SuccessColor, "96 / 120"),
                Pill("G", Theme.Gold, "1,284,500"),
                Pill("gem", Theme.Gem, "2,360"),
                RoundButton("mail", ButtonStyles.Dark).OnClick(() => ShowMessage("Mail"))
            ),
            Column(
                    Theme.Gap,
                    Row(
                        Theme.Gap,
                        Card(
                            900,
                            384,
                            message,
                            Column(
                                    28,
                                    Row(
                                        24,
                                        NamedButton("Start", ButtonStyles.Primary),
                                        NamedButton("Casting", ButtonStyles.Secondary),
                                        NamedButton("Cancel", ButtonStyles.Plain)
                                    ),
                                    Row(
                                        24,
                                        NamedButton("A long text makes a wide button", ButtonStyles.Secondary),
                                        NamedButton("Retry", ButtonStyles.Plain, "retry")
                                    )
                                )
                                .AlignStart()
                        ),
                        Card(
                            900,
                            384,
                            SmallText("Hold to count: ever faster"),
                            Row(24, Counter("minus", -1), Stack(count).Sized(200, 80), Counter("plus", 1)),
                            Row(
                                24,
                                TileButton("Story", "book", 238, 144, Theme.SuccessColor),
                                TileButton("Shop", "bag", 238, 144, Theme.Difficulties.Normal),
                                TileButton("Record", "chart", 128, 116)
                            )
                        )
                    ),
                    Row(
                        Theme.Gap,
                        Card(900, 384, SmallText("One button disables and locks the other"), LinkedButtons()),
                        Card(
                            900,
                            384,
                            SmallText("The first box remembers for good, the second until the game starts afresh"),
                            Row(16, StoredCheckbox("gallery for good", forGood: true), Text("For good")),
                            Row(16, StoredCheckbox("gallery", forGood: false), Text("For now"))
                        )
                    )
                )
                .At(0, -48)
        );

    VL2ButtonDirection NamedButton(string text, ButtonStyle style, string icon = "") =>
        Button(text, style, icon: icon).OnClick(() => ShowMessage(text));

    VL2ButtonDirection Counter(string icon, int step)
    {
        var button = RoundButton(icon).OnClick(() => count.Text = $"{counter += step}");
        button.useRepeat = true;
        return button;
    }

    Row LinkedButtons()
    {
        var other = NamedButton("The other", ButtonStyles.Primary);
        return Row(
            24,
            Button("Enable").OnClick(() => other.SetEnabled(true)),
            Button("Disable").OnClick(() => other.SetEnabled(false)),
            Button("Lock").OnClick(other.SetLock),
            other
        );
    }

    static VL2Checkbox StoredCheckbox(string key, bool forGood)
    {
        var box = Checkbox(key);
        box.UseUserPrefs = forGood;
        return box;
    }

    void ShowMessage(string text) => message.Text = $"Pressed: {text}";
}
