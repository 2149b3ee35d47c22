/*
 * Builds four cards of controls and reports what the user does with them in one message label.
 * Build places the widgets relative to the centre of the screen, and the Add methods connect each
 * control to ShowMessage or to another widget. Started opens the drop-down list once it has been
 * filled. Frame moves the rings to the touches, and Check compares pixels at positions worked out
 * from the same constants and offsets as the layout.
 */
using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>
/// Controls that respond to touches: a button, tabs, switches, a slider, an open drop-down list, and a map to drag and
/// zoom. A ring follows each finger.
/// </summary>
sealed class ControlsPage : Page
{
    const float SliderLength = 640;
    const float SliderValue = 0.6f;

    /// <summary>
    /// One ring for each of up to ten touches. They aren't touchable, or they would lie between the
    /// finger and the control below it.
    /// </summary>
    readonly Shape[] dots =
    [
        .. Enumerable
            .Range(0, 10)
            .Select(static _ => new Shape(96, 96, null, Shape.Round)
            {
                Stroke = new(6, Theme.Gold),
                IsTouchable = false,
            }),
    ];
    /// <summary>
    /// Keeps the drop-down component, not the shape it sits on. AddDropDown gets the shape back
    /// from its object.
    /// </summary>
    readonly DropDown order = new Shape(480, Theme.Controls.InputHeight, SKColors.White, Shape.Round)
    {
        Stroke = new(3, Theme.LineColor),
    }.Object.Add<DropDown>();
    readonly Label message = new("Touch something") { Color = Theme.SecondaryTextColor, Size = Theme.FontSizes.Small };

    protected override void Build()
    {
        AddCard(-480, 270);
        Add(message, -480, 470);
        var button = new VL2ButtonDirection("Press me", Theme.Buttons.Primary, 360);
        int clicks = 0;
        button.Clicked.Add(() => ShowMessage($"Clicked {++clicks} times"));
        Add(button, -480, 360);
        AddTabs("Stars", "Staff", "Items");
        // Places switches at -620, -480 and -340, with only the middle one on. Check depends on
        // these positions.
        for (int i = 0; i < 3; i++)
            AddSwitch(-620 + 140 * i, on: i == 1);

        AddCard(-480, -270);
        AddSlider();

        AddCard(480, 270);
        AddDropDown();

        AddCard(480, -270);
        AddMap();
        // Added last, after the cards and controls they have to appear over.
        foreach (var dot in dots)
            Add(dot, 0, 0);
    }

    protected override void Started() => order.Open();

    protected override void Frame()
    {
        for (int i = 0; i < dots.Length; i++)
        {
            bool hasTouch = i < Touches.All.Count;
            // Rings without a touch are hidden: with two touches, rings 0 and 1 show and the other
            // eight don't.
            dots[i].Object.Active = hasTouch;
            if (!hasTouch)
                continue;
            var position = Touches.All[i].Position;
            // Touches are measured from a corner, widgets from the centre. On a screen of 1920 x
            // 1080, a touch at (1440, 540) gives (480, 0).
            dots[i].At(position.X - Screen.Width / 2f, position.Y - Screen.Height / 2f);
        }
    }

    /// <summary>
    /// The knob stands at the value of the slider, the bar shows the remaining part, the open list covers its card, and
    /// the switches show their state.
    /// </summary>
    protected internal override void Check(Pixels pixels)
    {
        // The slider runs from -800 to -160. At 0.6 the knob is at -800 + 384 = -416. The bar
        // shows the other 0.4 and ends at -544, so 12 units to either side lie the fill and the
        // bare track.
        const float start = -480 - SliderLength / 2;
        const float barEnd = start + SliderLength * (1 - SliderValue);
        Assert.Equal(SKColors.White, pixels[start + SliderLength * SliderValue, -200]);
        Assert.Equal(Theme.SuccessColor, pixels[barEnd - 12, -340]);
        Assert.Equal(Theme.BadgeStyles.TrackColor, pixels[barEnd + 12, -340]);
        Assert.Equal(SKColors.White, pixels[300, 110]);
        // Both points are on the side of the switch away from the knob: the middle switch is at
        // -480 with its knob at -460, the left one at -620 with its knob at -640.
        Assert.Equal(Theme.Controls.SwitchOnColor, pixels[-500, 110]);
        Assert.Equal(Theme.Controls.SwitchOffColor, pixels[-600, 110]);
    }

    void AddTabs(params string[] names)
    {
        var group = new ToggleGroup();
        var background = new Shape(
            600,
            Theme.Controls.TabHeight + 2 * Theme.Controls.TabBarPadding,
            Theme.Controls.TabBarColor,
            Shape.Round
        );
        Add(background, -480, 230);
        for (int i = 0; i < names.Length; i++)
        {
            // Centres exactly three tabs, at -196, 0 and 196. Another number of names would need a
            // different offset. Together they take 588 of the bar's 600 units.
            var tab = new Widget { Width = 196, Height = Theme.Controls.TabHeight }.At(196 * (i - 1), 0);
            var selected = new Shape(tab.Width, tab.Height, Theme.SecondaryGradient, Shape.Round).With(
                new Label(names[i]) { Size = Theme.FontSizes.Tab }
            );
            var unselected = new Label(names[i]) { Size = Theme.FontSizes.Tab, Color = Theme.Controls.TabTextColor };
            // The shared group ties the tabs together, whereas the switches have no group and
            // change independently.
            AddToggle(tab, selected, unselected, names[i], on: i == 0).Group = group;
            background.With(tab.With(selected, unselected));
        }
    }

    void AddSwitch(float x, bool on)
    {
        var widget = new Widget { Width = Theme.Controls.SwitchWidth, Height = Theme.Controls.SwitchHeight };
        Shape onFace = CreateFace(Theme.Controls.SwitchOnColor, 1);
        Shape offFace = CreateFace(Theme.Controls.SwitchOffColor, -1);
        AddToggle(widget, onFace, offFace, "Switch", on);
        Add(widget.With(onFace, offFace), x, 110);

        // Draws a whole switch with the knob 20 units to the right for side 1 and to the left for
        // -1. Two such faces take turns.
        static Shape CreateFace(SKColor color, int side) =>
            new Shape(Theme.Controls.SwitchWidth, Theme.Controls.SwitchHeight, color, Shape.Round).With(
                new Shape(Theme.Controls.SwitchKnob, Theme.Controls.SwitchKnob, SKColors.White, Shape.Round)
                {
                    Shadows = [Theme.Controls.SwitchShadow],
                }.At(20 * side, 0)
            );
    }

    /// <summary>
    /// Makes a widget a toggle that shows one of two faces. The caller must still add the faces to
    /// the widget.
    /// </summary>
    Toggle AddToggle(Widget widget, Widget whenOn, Widget whenOff, string name, bool on)
    {
        var toggle = widget.Object.Add<Toggle>();
        toggle.ActiveWhenOn.Add(whenOn.Object);
        toggle.ActiveWhenOff.Add(whenOff.Object);
        // Set before the handler is added, so the initial value doesn't show a message.
        toggle.Value = on;
        toggle.Changed.Add(() => ShowMessage($"{name} {(toggle.Value ? "on" : "off")}"));
        return toggle;
    }

    void AddSlider()
    {
        var track = new Shape(SliderLength, Theme.Controls.SliderHeight, Theme.BadgeStyles.TrackColor, Shape.Round);
        var slider = new Slider
        {
            Width = SliderLength,
            Height = 60,
            Fill = new Shape(0, Theme.Controls.SliderHeight, Theme.ProgressGradient, Shape.Round),
            Thumb = new Shape(Theme.Controls.SliderKnob, Theme.Controls.SliderKnob, SKColors.White, Shape.Round)
            {
                Stroke = new(Theme.Controls.SliderKnobBorderWidth, Theme.Pink),
                Shadows = [Theme.Controls.SliderShadow],
            },
        };
        var bar = new Bar
        {
            Width = SliderLength,
            Height = Theme.BadgeStyles.BarHeight,
            Fill = new Shape(0, Theme.BadgeStyles.BarHeight, Theme.SuccessColor, Shape.Round),
        };
        // Must be added before the value is set below, as that change is what gives the bar its
        // first value, 0.4.
        slider.Changed.Add(() => bar.Value = 1 - slider.Value);
        slider.Released.Add(() => ShowMessage($"Released at {slider.Value:P0}"));
        slider.Value = SliderValue;
        // The track goes in before the slider, and the bar's track before the bar, so that fill
        // and knob lie on top.
        Add(track, -480, -200);
        Add(slider, -480, -200);
        Add(
            new Shape(SliderLength, Theme.BadgeStyles.BarHeight, Theme.BadgeStyles.TrackColor, Shape.Round),
            -480,
            -340
        );
        Add(bar, -480, -340);
    }

    void AddDropDown()
    {
        // The cast holds because the field creates the drop-down on a Shape.
        var box = (Shape)order.Object.Get<Widget>()!;
        var label = new Label("Song order") { Size = Theme.FontSizes.Tab, Color = Theme.TextColor };
        order.Items.AddRange(["Song order", "Missions", "Name", "Recent", "Color"]);
        // Starts with the text of the label, which is also the first item, so box and list agree.
        order.Value = label.Text;
        order.Padding = Theme.Controls.MenuPadding;
        order.BackgroundFactory = () =>
            new Shape(0, 0, SKColors.White, Theme.Controls.MenuRadius) { Shadows = [Theme.Controls.MenuShadow] };
        order.ItemFactory = (text, isSelected) =>
            new Shape(
                460,
                Theme.Controls.MenuRowHeight,
                isSelected ? Theme.Controls.MenuSelectedColor : SKColors.White,
                Theme.Controls.MenuRowRadius
            ).With(
                new Label(text)
                {
                    Size = Theme.FontSizes.Tab,
                    Color = isSelected ? Theme.Controls.MenuSelectedTextColor : Theme.TextColor,
                }
            );
        // The box doesn't follow the selection by itself, so the handler copies the new value into
        // its label.
        order.Changed.Add(() =>
        {
            label.Text = order.Value!;
            ShowMessage($"Ordered by {order.Value}");
        });
        Add(box.With(label), 480, 430);
    }

    /// <summary>
    /// Adds an image that two fingers or the mouse wheel zoom, and one finger drags. A long press moves it back.
    /// </summary>
    void AddMap()
    {
        // The clipped region leaves 56 units of the card free on each side: (912 - 800) / 2 and
        // (492 - 380) / 2.
        var panel = new Panel
        {
            Clipping = Clipping.Hard,
            RegionSize = new(800, 380),
            Depth = 1,
        }.At(480, -270);
        var area = new Widget { Width = 800, Height = 380 };
        var map = new Icon("star", 260, Theme.Gold);
        // The scale at the end of the last gesture, to which the spread of the current one is
        // added. From 1, a spread of 200 gives 1.5, and a next one of -100 gives 1.25. Storing the
        // clamped scale makes a new gesture start from what is visible.
        float scale = 1;
        var zoom = area.Object.Add<Zoom>();
        zoom.Changed.Add(() => map.Object.Scale = new(Math.Clamp(scale + zoom.Spread / 400, 0.5f, 3)));
        zoom.Ended.Add(() => scale = map.Object.Scale.X);
        var trigger = area.Object.GetOrAdd<Trigger>();
        trigger.Dragged.Add(() => map.Object.Position += new Vector3(trigger.DragDelta, 0));
        // Resets the position only. The zoom stays as it is.
        trigger.LongPressed.Add(() => map.Object.Position = default);
        Object.With(panel.With(area.With(map)));
    }

    /// <summary>
    /// Without a current touch the text gets " by code", which tells changes made by the program
    /// from those made by a finger.
    /// </summary>
    void ShowMessage(string text) => message.Text = text + (Touches.Current == null ? " by code" : "");

    void AddCard(float x, float y) => Add(new Shape(912, 492, Theme.CardColor, Theme.Cards.Radius), x, y);

    void Add(Widget widget, float x, float y) => Object.With(widget.At(x, y));
}
