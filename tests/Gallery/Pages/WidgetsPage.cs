using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>Every small part of the game's screens, in all its states.</summary>
sealed class WidgetsPage : Page
{
    TabBar tabs = null!;
    DropDown order = null!;
    InputField name = null!;
    VL2Checkbox offBox = null!;
    VL2Checkbox offSwitch = null!;

    protected override void Build() =>
        Object.With(
            Sheet(48, 48, 990, 520, Buttons()),
            Sheet(
                1062,
                48,
                356,
                520,
                Group("Drop-down, open", order = Choice(300, "Song order", "Missions", "Name", "Recent", "Colour"))
            ),
            Sheet(
                1442,
                48,
                430,
                520,
                Group("Checkbox, switch", Checks()),
                Group("Badge", Row(20, Badge(), Count("3"), Count("99+"), Count("NEW"))),
                Group(
                    "Price tag",
                    Row(
                        8,
                        PriceTag("gem", Theme.Gem, "50"),
                        PriceTag("G", Theme.Gold, "450", before: "900"),
                        FreeTag("Free")
                    )
                )
            ),
            Sheet(
                48,
                592,
                483,
                440,
                Group("Tabs", tabs = Tabs("Stars", "Staff", "Items")),
                Group(
                    "Slider",
                    Row(
                        26,
                        new Icon("minus", 28, Theme.SoftInk),
                        Slider(319, 0.64f),
                        new Icon("plus", 28, Theme.SoftInk)
                    )
                ),
                Group(
                    "Progress, circle gauge",
                    Row(
                        22,
                        Column(22, Progress(175, 0.4f), Progress(175, 1, Theme.Finished)),
                        Gauge(0.72f),
                        Gauge(0.35f, Theme.Controls.InputCaret)
                    )
                )
            ),
            Sheet(555, 592, 483, 440, Group("List row: plain, selected, locked", Rows())),
            Sheet(1062, 592, 356, 440, Group("Text input", Inputs())),
            Sheet(
                1442,
                592,
                430,
                440,
                Group("Reward slot: plain, received, empty", Gifts()),
                Group(
                    "Colour",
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
        tabs[2].Badged(Badge(28), inwards: 8);
        name.Input.Focus();
        offBox.SetEnabled(false);
        offSwitch.SetEnabled(false);
        Run(OpenList());
    }

    /// <summary>Once it knows its place.</summary>
    IEnumerator<object?> OpenList()
    {
        yield return null;
        order.Open();
    }

    static Column Sheet(float left, float top, float width, float height, params ReadOnlySpan<Component> parts) =>
        Card(width, height, Column(22, parts).AlignStart()).Padded(28, 22).From(left, top);

    static Column Group(string name, Component part) => Column(14, Caption(name), part).AlignStart();

    static Label Caption(string text) => Text(text, Theme.Text.Chip, Theme.SoftInk);

    static Column Buttons()
    {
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
            var (text, look) in ((string, ButtonLook)[])
                [("Start", Look.Go), ("Casting", Look.Cool), ("Cancel", Look.Plain)]
        )
            table.With(InAllStates(() => Button(text, look, 215)));
        return table.With(InAllStates(static () => RoundButton("home")));
    }

    static Row InAllStates(Func<VL2ButtonDirection> make)
    {
        VL2ButtonDirection pressed = make();
        VL2ButtonDirection disabled = make();
        VL2ButtonDirection locked = make();
        pressed.OnPressTrigger();
        disabled.SetEnabled(false);
        locked.SetLock();
        return Row(24, Cell(make()), Cell(pressed), Cell(disabled), Cell(locked));

        static Stack Cell(VL2ButtonDirection button) => Stack(button).Sized(215, button.Height);
    }

    Column Checks()
    {
        (offBox, offSwitch) = (Checkbox(on: true), Switch());
        return Column(
            12,
            Line(Checkbox(), "Off", Switch()),
            Line(Checkbox(on: true), "On", Switch(on: true)),
            Line(offBox, "Disabled", offSwitch)
        );

        static Row Line(VL2Checkbox box, string text, VL2Checkbox knob) =>
            Row(16, box, Stack(Text(text, Theme.Text.Tab)).AlignStart().Sized(144, 30), knob);
    }

    static Column Rows()
    {
        var (selected, locked) = (
            Song("Tide of Gold", "Suni", "session", Theme.Elements.Session),
            Song("Glass Weather", "Level 15", "support", Theme.Elements.Support)
        );
        (selected.State, locked.State) = (LineState.Selected, LineState.Locked);
        return Column(20, Song("Petal Parade", "Fern", "vocal", Theme.Elements.Vocal), selected, locked);

        static ListLine Song(string name, string idol, string icon, SKColor color) =>
            ListRow(
                427,
                new Shape(Theme.Lists.LinePicture, Theme.Lists.LinePicture, color, Theme.Lists.LinePictureRadius).With(
                    new Icon(icon, 44)
                ),
                name,
                idol
            );
    }

    Column Inputs()
    {
        var (locked, bad) = (Input(300, ""), Input(300, ""));
        (locked.Text, locked.IsLocked) = ("Guest 4821", true);
        (bad.Text, bad.IsBad) = ("L", true);
        name = Input(300, "", limit: 12);
        name.Text = "Lumi";
        return Column(
                12,
                locked,
                Input(300, "Your name"),
                name,
                bad,
                Text("At least 2 letters", Theme.Text.Chip, Theme.Bad)
            )
            .AlignStart();
    }

    static Grid Gifts() =>
        Grid(
            3,
            16,
            Gift(Dot("G", Theme.Gold, 54), "3,200"),
            Gift(new Icon("gem", 50, Theme.Gem), "20"),
            Gift(new Icon("star", 70, Theme.Pink)),
            Gift(new Icon("crown", 70, Theme.Gold)),
            Gift(new Icon("gift", 50, Theme.Elements.Dance), "1", taken: true)
        );

    static Shape Element(string icon, SKColor color) => Dot(icon, color, 52);
}
