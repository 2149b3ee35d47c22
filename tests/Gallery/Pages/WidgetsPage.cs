/*
 * Lays out seven cards with samples of buttons, inputs, rewards and other widgets. Build composes
 * them at fixed positions from small factory methods. Started then adds what is left: a badge, the
 * focus, two disabled widgets and the open list. The widgets that Started and OpenList touch are
 * kept in fields, while the others are created where they are placed.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>All basic widgets of the game in all their states.</summary>
sealed class WidgetsPage : Page
{
    readonly TabBar tabs = Tabs("Stars", "Staff", "Items");
    readonly DropDown order = DropDownList(300, "Song order", "Missions", "Name", "Recent", "Color");
    readonly InputField name = Input(300, "", limit: 12);
    /// <summary>
    /// Starts on while the switch below starts off, so that the line of disabled widgets shows both
    /// positions.
    /// </summary>
    readonly VL2Checkbox disabledCheckbox = Checkbox(on: true);
    readonly VL2Checkbox disabledSwitch = Switch();

    /// <summary>
    /// The cards stand 24 apart: 48 + 990 + 24 = 1062, and 1062 + 356 + 24 = 1442. In the lower
    /// row, two cards of 483 with their gap take the same 990 as the card above them. If one width
    /// changes, the left edges to its right must follow.
    /// </summary>
    protected override void Build() =>
        Object.With(
            CardAt(48, 48, 990, 520, Buttons()),
            CardAt(1062, 48, 356, 520, Group("Drop-down, open", order)),
            CardAt(
                1442,
                48,
                430,
                520,
                Group("Checkbox, switch", Checks()),
                Group("Badge", Row(20, Badge(), CountBadge("3"), CountBadge("99+"), CountBadge("NEW"))),
                Group(
                    "Price tag",
                    Row(
                        8,
                        PriceTag("gem", Theme.Gem, "50"),
                        PriceTag("G", Theme.Gold, "450", formerPrice: "900"),
                        FreeTag("Free")
                    )
                )
            ),
            CardAt(
                48,
                592,
                483,
                440,
                Group("Tabs", tabs),
                Group(
                    "Slider",
                    Row(
                        26,
                        new Icon("minus", 28, Theme.SecondaryTextColor),
                        Slider(319, 0.64f),
                        new Icon("plus", 28, Theme.SecondaryTextColor)
                    )
                ),
                Group(
                    "Progress, circle gauge",
                    Row(
                        22,
                        Column(22, ProgressBar(175, 0.4f), ProgressBar(175, 1, Theme.CompletedGradient)),
                        ProgressRing(0.72f),
                        ProgressRing(0.35f, Theme.Controls.InputCaretColor)
                    )
                )
            ),
            CardAt(555, 592, 483, 440, Group("List row: plain, selected, locked", Rows())),
            CardAt(1062, 592, 356, 440, Group("Text input", Inputs())),
            CardAt(
                1442,
                592,
                430,
                440,
                Group("Reward slot: plain, received, empty", Gifts()),
                Group(
                    "Element",
                    Row(
                        12,
                        Element("vocal", Theme.Elements.Vocal),
                        Element("dance", Theme.Elements.Dance),
                        Element("session", Theme.Elements.Session),
                        Element("support", Theme.Elements.Support),
                        Chip("vocal", "Vocal", Theme.Elements.Vocal)
                    )
                )
            )
        );

    protected override void Started()
    {
        tabs[2].WithBadge(Badge(28), inwards: 8);
        name.Input.Focus();
        disabledCheckbox.SetEnabled(false);
        disabledSwitch.SetEnabled(false);
        Run(OpenList());
    }

    /// <summary>Opens the drop-down list in the second frame, when its position is known.</summary>
    IEnumerator<object?> OpenList()
    {
        yield return null;
        order.Open();
    }

    /// <summary>
    /// The padding of 28 on both sides leaves 427 in a card of 483. That is the width of the list
    /// rows, and of the slider with its icons and gaps: 28 + 26 + 319 + 26 + 28. A card of 356
    /// leaves 300 for the inputs and the drop-down.
    /// </summary>
    static Column CardAt(float left, float top, float width, float height, params ReadOnlySpan<Component> parts) =>
        Card(width, height, Column(22, parts).AlignStart()).Padded(28, 22).AtTopLeft(left, top);

    static Column Group(string title, Component part) => Column(14, Caption(title), part).AlignStart();

    static Label Caption(string text) => Text(text, Theme.FontSizes.Chip, Theme.SecondaryTextColor);

    static Column Buttons()
    {
        // The captions are 215 wide with gaps of 24, like the cells from InAllStates, so they
        // stand above their columns. Their order must match the order in which InAllStates lists
        // its buttons.
        var table = Column(
            26,
            Row(
                24,
                [
                    .. ((string[])["Enabled", "Pressed", "Disabled", "Locked"]).Select(static text =>
                        Stack(Caption(text)).Sized(215, 27)
                    ),
                ]
            )
        );
        foreach (
            var (text, style) in ((string, ButtonStyle)[])
                [("Start", ButtonStyles.Primary), ("Casting", ButtonStyles.Secondary), ("Cancel", ButtonStyles.Plain)]
        )
            table.With(InAllStates(() => Button(text, style, 215)));
        return table.With(InAllStates(static () => RoundButton("home")));
    }

    /// <summary>
    /// Builds one table row by calling create four times. It must return a new button each time,
    /// because a shared one would take on several states at once. The pressed look comes from
    /// calling the press handler without a release after it.
    /// </summary>
    static Row InAllStates(Func<VL2ButtonDirection> create)
    {
        VL2ButtonDirection pressed = create();
        VL2ButtonDirection disabled = create();
        VL2ButtonDirection locked = create();
        pressed.OnPressTrigger();
        disabled.SetEnabled(false);
        locked.SetLock();
        return Row(24, Cell(create()), Cell(pressed), Cell(disabled), Cell(locked));

        // The fixed width keeps the columns in line even for a button that is narrower, such as
        // the round one, while the height follows the button.
        static Stack Cell(VL2ButtonDirection button) => Stack(button).Sized(215, button.Height);
    }

    Column Checks()
    {
        return Column(
            12,
            Line(Checkbox(), "Off", Switch()),
            Line(Checkbox(on: true), "On", Switch(on: true)),
            Line(disabledCheckbox, "Disabled", disabledSwitch)
        );

        // The label gets a fixed width of 144, so that the switches stand below one another
        // however long the text is.
        static Row Line(VL2Checkbox box, string text, VL2Checkbox toggle) =>
            Row(16, box, Stack(Text(text, Theme.FontSizes.Tab)).AlignStart().Sized(144, 30), toggle);
    }

    static Column Rows()
    {
        var selected = Song("Tide of Gold", "Suni", "session", Theme.Elements.Session);
        var locked = Song("Glass Weather", "Level 15", "support", Theme.Elements.Support);
        // Song returns a plain row, and the other states are set afterwards. The rows are then
        // listed in the order that the title of the card names.
        selected.State = ListRowState.Selected;
        locked.State = ListRowState.Locked;
        return Column(20, Song("Petal Parade", "Fern", "vocal", Theme.Elements.Vocal), selected, locked);

        static ListRow Song(string title, string subtitle, string icon, SKColor color) =>
            ListRow(
                427,
                new Shape(
                    Theme.Lists.ListRowImageSize,
                    Theme.Lists.ListRowImageSize,
                    color,
                    Theme.Lists.ListRowImageRadius
                ).With(new Icon(icon, 44)),
                title,
                subtitle
            );
    }

    Column Inputs()
    {
        var locked = Input(300, "");
        var invalid = Input(300, "");
        locked.Text = "Guest 4821";
        locked.IsLocked = true;
        // The error state is set by hand and doesn't come from a check of the text. The single
        // letter fits the hint below, which asks for at least 2.
        invalid.Text = "L";
        invalid.IsInvalid = true;
        // Started focuses this input, so it shows the focused state together with a text.
        name.Text = "Lumi";
        return Column(
                12,
                locked,
                Input(300, "Your name"),
                name,
                invalid,
                Text("At least 2 letters", Theme.FontSizes.Chip, Theme.ErrorColor)
            )
            .AlignStart();
    }

    /// <summary>
    /// Five gifts in three columns fill the first row and two places of the second. The star and
    /// the crown show that the amount may be left out, and the last gift is marked as received.
    /// </summary>
    static Grid Gifts() =>
        Grid(
            3,
            16,
            RewardIcon(RoundIcon("G", Theme.Gold, 54), "3,200"),
            RewardIcon(new Icon("gem", 50, Theme.Gem), "20"),
            RewardIcon(new Icon("star", 70, Theme.Pink)),
            RewardIcon(new Icon("crown", 70, Theme.Gold)),
            RewardIcon(new Icon("gift", 50, Theme.Elements.Dance), "1", isReceived: true)
        );

    static Shape Element(string icon, SKColor color) => RoundIcon(icon, color, 52);
}
