using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>
/// All that answers to a finger: a button, tabs, switches, a slider, an open list, a picture to drag and zoom, and
/// every touch under its finger.
/// </summary>
sealed class ControlsPage : Page
{
    const float Length = 640;
    const float Value = 0.6f;

    readonly Shape[] dots =
    [
        .. Enumerable
            .Range(0, 10)
            .Select(static _ => new Shape(96, 96, null, Shape.Round)
            {
                Stroke = new(6, Theme.Gold),
                Touchable = false,
            }),
    ];
    readonly DropDown order = new Shape(480, Theme.Controls.InputHeight, SKColors.White, Shape.Round)
    {
        Stroke = new(3, Theme.Line),
    }.Object.Add<DropDown>();
    Label told = null!;

    protected override void Build()
    {
        Card(-480, 270);
        Add(told = new Label("Touch something") { Color = Theme.SoftInk, Size = Theme.Text.Small }, -480, 470);
        var button = new VL2ButtonDirection("Press me", Theme.Buttons.Go, 360);
        int clicks = 0;
        button.Clicked.Add(() => Tell($"Clicked {++clicks} times"));
        Add(button, -480, 360);
        Tabs("Stars", "Staff", "Items");
        for (int i = 0; i < 3; i++)
            Switch(-620 + 140 * i, on: i == 1);

        Card(-480, -270);
        Slider();

        Card(480, 270);
        DropDown();

        Card(480, -270);
        Map();
        foreach (var dot in dots)
            Add(dot, 0, 0);
    }

    protected override void Started() => order.Open();

    protected override void Frame()
    {
        for (int i = 0; i < dots.Length; i++)
        {
            dots[i].Object.Active = i < Touches.All.Count;
            if (i < Touches.All.Count)
                dots[i]
                    .At(Touches.All[i].Position.X - Screen.Width / 2f, Touches.All[i].Position.Y - Screen.Height / 2f);
        }
    }

    /// <summary>
    /// The knob stands at the slider's value, the bar ends at the rest, the open list lies over its card, and switches
    /// show their state.
    /// </summary>
    protected internal override void Check(Pixels pixels)
    {
        const float start = -480 - Length / 2;
        const float rest = start + Length * (1 - Value);
        Assert.Equal(SKColors.White, pixels[start + Length * Value, -200]);
        Assert.Equal(Theme.Good, pixels[rest - 12, -340]);
        Assert.Equal(Theme.Marks.Track, pixels[rest + 12, -340]);
        Assert.Equal(SKColors.White, pixels[300, 110]);
        Assert.Equal(Theme.Controls.SwitchOn, pixels[-500, 110]);
        Assert.Equal(Theme.Controls.SwitchOff, pixels[-600, 110]);
    }

    void Tabs(params string[] names)
    {
        var group = new ToggleGroup();
        var back = new Shape(
            600,
            Theme.Controls.TabHeight + 2 * Theme.Controls.TabsPadding,
            Theme.Controls.Tabs,
            Shape.Round
        );
        Add(back, -480, 230);
        for (int i = 0; i < names.Length; i++)
        {
            var tab = new Widget { Width = 196, Height = Theme.Controls.TabHeight }.At(196 * (i - 1), 0);
            var chosen = new Shape(tab.Width, tab.Height, Theme.Cool, Shape.Round).With(
                new Label(names[i]) { Size = Theme.Text.Tab }
            );
            var other = new Label(names[i]) { Size = Theme.Text.Tab, Color = Theme.Controls.TabInk };
            Toggle(tab, chosen, other, names[i], on: i == 0).Group = group;
            back.With(tab.With(chosen, other));
        }
    }

    void Switch(float x, bool on)
    {
        var place = new Widget { Width = Theme.Controls.SwitchWidth, Height = Theme.Controls.SwitchHeight };
        Shape green = Look(Theme.Controls.SwitchOn, 1);
        Shape grey = Look(Theme.Controls.SwitchOff, -1);
        Toggle(place, green, grey, "Switch", on);
        Add(place.With(green, grey), x, 110);

        static Shape Look(SKColor color, int side) =>
            new Shape(Theme.Controls.SwitchWidth, Theme.Controls.SwitchHeight, color, Shape.Round).With(
                new Shape(Theme.Controls.SwitchKnob, Theme.Controls.SwitchKnob, SKColors.White, Shape.Round)
                {
                    Shadows = [Theme.Controls.SwitchShadow],
                }.At(20 * side, 0)
            );
    }

    Toggle Toggle(Widget place, Widget whenOn, Widget whenOff, string name, bool on)
    {
        var toggle = place.Object.Add<Toggle>();
        toggle.ShownOn.Add(whenOn.Object);
        toggle.ShownOff.Add(whenOff.Object);
        toggle.Value = on;
        toggle.Changed.Add(() => Tell($"{name} {(toggle.Value ? "on" : "off")}"));
        return toggle;
    }

    void Slider()
    {
        var track = new Shape(Length, Theme.Controls.SliderHeight, Theme.Marks.Track, Shape.Round);
        var slider = new Slider
        {
            Width = Length,
            Height = 60,
            Fill = new Shape(0, Theme.Controls.SliderHeight, Theme.Progress, Shape.Round),
            Thumb = new Shape(Theme.Controls.SliderKnob, Theme.Controls.SliderKnob, SKColors.White, Shape.Round)
            {
                Stroke = new(Theme.Controls.SliderKnobRing, Theme.Pink),
                Shadows = [Theme.Controls.SliderShadow],
            },
        };
        var bar = new Bar
        {
            Width = Length,
            Height = Theme.Marks.BarHeight,
            Fill = new Shape(0, Theme.Marks.BarHeight, Theme.Good, Shape.Round),
        };
        slider.Changed.Add(() => bar.Value = 1 - slider.Value);
        slider.Released.Add(() => Tell($"Let go at {slider.Value:P0}"));
        slider.Value = Value;
        Add(track, -480, -200);
        Add(slider, -480, -200);
        Add(new Shape(Length, Theme.Marks.BarHeight, Theme.Marks.Track, Shape.Round), -480, -340);
        Add(bar, -480, -340);
    }

    void DropDown()
    {
        var box = (Shape)order.Object.Get<Widget>()!;
        var chosen = new Label("Song order") { Size = Theme.Text.Tab, Color = Theme.Ink };
        order.Items.AddRange(["Song order", "Missions", "Name", "Recent", "Colour"]);
        order.Value = chosen.Text;
        order.Padding = Theme.Controls.MenuPadding;
        order.CardLook = () =>
            new Shape(0, 0, SKColors.White, Theme.Controls.MenuRadius) { Shadows = [Theme.Controls.MenuShadow] };
        order.ItemLook = (text, isChosen) =>
            new Shape(
                460,
                Theme.Controls.MenuLine,
                isChosen ? Theme.Controls.MenuChosen : SKColors.White,
                Theme.Controls.MenuLineRadius
            ).With(
                new Label(text) { Size = Theme.Text.Tab, Color = isChosen ? Theme.Controls.MenuChosenInk : Theme.Ink }
            );
        order.Changed.Add(() => Tell($"Ordered by {chosen.Text = order.Value!}"));
        Add(box.With(chosen), 480, 430);
    }

    /// <summary>Two fingers or the wheel zoom it, one finger drags it; a long press puts it back.</summary>
    void Map()
    {
        var panel = new Panel
        {
            Clipping = Clipping.Hard,
            RegionSize = new(800, 380),
            Depth = 1,
        }.At(480, -270);
        var area = new Widget { Width = 800, Height = 380 };
        var map = new Icon("star", 260, Theme.Gold);
        float scale = 1;
        var zoom = area.Object.Add<Zoom>();
        zoom.Changed.Add(() => map.Object.Scale = new(Math.Clamp(scale + zoom.Spread / 400, 0.5f, 3)));
        zoom.Ended.Add(() => scale = map.Object.Scale.X);
        var trigger = area.Object.Need<Trigger>();
        trigger.Dragged.Add(() => map.Object.Position += new Vector3(trigger.DragDelta, 0));
        trigger.LongPressed.Add(() => map.Object.Position = default);
        Object.With(panel.With(area.With(map)));
    }

    void Tell(string text) => told.Text = text + (Touches.Current == null ? " by code" : "");

    void Card(float x, float y) => Add(new Shape(912, 492, Theme.Card, Theme.Cards.Radius), x, y);

    void Add(Widget widget, float x, float y) => Object.With(widget.At(x, y));
}
