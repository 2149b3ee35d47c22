/*
 * Lays out four cards below a top bar, each trying another behavior of buttons or checkboxes.
 * Small factory methods create the widgets and attach their handlers. Named buttons and the two
 * round buttons in the top bar report to the shared message label through ShowMessage, while the
 * plus and minus buttons share count and countLabel. The linked buttons act on a neighbor, and the
 * checkboxes differ only in their key and in how long they keep their value.
 */
using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>
/// Buttons in all styles: one that repeats while it is held, some that disable or lock another one, and checkboxes that
/// remember their value.
/// </summary>
sealed class ButtonsPage : Page
{
    /// <summary>
    /// Starts with the text "0" to match the initial count, because the label is written again only
    /// when a count button fires.
    /// </summary>
    readonly Label countLabel = Title("0");
    readonly Label message = SmallText("Press something");
    int count;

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
                            SmallText("Hold a button to count faster and faster"),
                            Row(24, CountButton("minus", -1), Stack(countLabel).Sized(200, 80), CountButton("plus", 1)),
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
                            SmallText("The first box keeps its value permanently, the second until the game restarts"),
                            Row(16, StoredCheckbox("gallery permanent", isPermanent: true), Text("Permanently")),
                            Row(16, StoredCheckbox("gallery", isPermanent: false), Text("Until the restart"))
                        )
                    )
                )
                .At(0, -48)
        );

    /// <summary>
    /// The text is both the caption and what gets reported, so a press of "Retry" shows "Pressed:
    /// Retry".
    /// </summary>
    VL2ButtonDirection NamedButton(string text, ButtonStyle style, string icon = "") =>
        Button(text, style, icon: icon).OnClick(() => ShowMessage(text));

    /// <summary>
    /// The step is added to the shared count without a limit: one press of minus at the start shows
    /// -1.
    /// </summary>
    VL2ButtonDirection CountButton(string icon, int step)
    {
        var button = RoundButton(icon)
            .OnClick(() =>
            {
                count += step;
                countLabel.Text = $"{count}";
            });
        // With repetition the handler can run many times during one press, so it adds a step on
        // each call and keeps no state of its own about the press.
        button.useRepeat = true;
        return button;
    }

    Row LinkedButtons()
    {
        // Created before the row because the handlers of the three buttons to its left need it. It
        // is a named button itself, so a press that gets through shows up in the message label of
        // the first card.
        var other = NamedButton("The other", ButtonStyles.Primary);
        return Row(
            24,
            Button("Enable").OnClick(() => other.SetEnabled(true)),
            Button("Disable").OnClick(() => other.SetEnabled(false)),
            Button("Lock").OnClick(other.SetLock),
            other
        );
    }

    /// <summary>
    /// The key identifies the stored value, so the two boxes need different keys to stay
    /// independent. The kind of storage is chosen here, before the box is added to the page.
    /// </summary>
    static VL2Checkbox StoredCheckbox(string key, bool isPermanent)
    {
        var box = Checkbox(key);
        box.UseUserPrefs = isPermanent;
        return box;
    }

    /// <summary>
    /// Replaces the previous text, so only the latest press can be seen.
    /// </summary>
    void ShowMessage(string text) => message.Text = $"Pressed: {text}";
}
