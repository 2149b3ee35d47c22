using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// What players press and set.
partial class Layout
{
    /// <summary>Without a width it is as wide as its text needs; white unless it is the way on.</summary>
    public static VL2ButtonDirection Button(
        string text,
        ButtonLook? look = null,
        float width = 0,
        float height = Theme.Buttons.Height,
        string icon = ""
    ) =>
        new VL2ButtonDirection(text, look ?? Look.Plain, width, height, icon).Sounding(
            look == Look.Go ? eSoundList.SFX_Com_Ok : eSoundList.SFX_Com_Btn
        );

    /// <summary>An icon alone; white unless the look is another one.</summary>
    public static VL2ButtonDirection RoundButton(string icon, ButtonLook? look = null) =>
        new VL2ButtonDirection(
            "",
            look ?? Look.Round,
            Theme.Buttons.RoundSize,
            Theme.Buttons.RoundSize,
            icon,
            Theme.Buttons.RoundIcon
        ).Sounding(icon is "back" or "close" ? eSoundList.SFX_Com_Btn_Back : eSoundList.SFX_Com_Btn);

    /// <summary>A small one on the card of a popup.</summary>
    public static VL2ButtonDirection QuietButton(string icon) =>
        new("", Look.Quiet, Theme.Popups.Close, Theme.Popups.Close, icon, Theme.Popups.CloseIcon);

    /// <summary>Puts a button to close it into the upper right corner of a card.</summary>
    public static VL2ButtonDirection CloseButton(Widget card)
    {
        var button = QuietButton("close").Inside(top: Theme.Popups.CloseMargin, right: Theme.Popups.CloseMargin);
        card.With(button);
        return button;
    }

    /// <summary>A white tile with an icon above its name; with a colour the icon stands on a tile of its own.</summary>
    public static VL2ButtonDirection TileButton(
        string text,
        string icon,
        float width,
        float height,
        Gradient? color = null
    )
    {
        var button = new VL2ButtonDirection(
            text,
            Look.Plain,
            width,
            height,
            icon,
            color == null ? Theme.Buttons.RoundIcon : Theme.Buttons.TileIcon,
            upright: true
        )
        {
            Radius = Theme.Buttons.LargeRadius,
            Label = { Size = color == null ? Theme.Text.Chip : Theme.Text.Input },
        };
        if (color != null)
            button.IconTile = color;
        return button.Sounding(eSoundList.SFX_Com_Btn);
    }

    /// <summary>What a click sounds like.</summary>
    public static VL2ButtonDirection Sounding(this VL2ButtonDirection button, eSoundList sound)
    {
        button.Object.Need<VLButtonSoundEffect>().OnClickSoundType = sound;
        return button;
    }

    /// <summary>Calls back at every click.</summary>
    public static VL2ButtonDirection Then(this VL2ButtonDirection button, Action clicked)
    {
        button.Clicked.Add(clicked);
        return button;
    }

    /// <summary>Makes a row, a card or a picture something to press: it goes darker while it is held.</summary>
    public static T Then<T>(this T widget, Action clicked, eSoundList sound = eSoundList.SFX_Com_Btn)
        where T : Widget
    {
        widget.Object.Need<Trigger>().Clicked.Add(clicked);
        widget.Object.Need<VLButtonSoundEffect>().OnClickSoundType = sound;
        widget.Object.Need<HeldLook>();
        return widget;
    }

    /// <summary>A box to tick. It remembers its value under the key, if it has one.</summary>
    public static VL2Checkbox Checkbox(string key = "", bool on = false)
    {
        const float size = Theme.Controls.Check;
        const float radius = Theme.Controls.CheckRadius;
        const float line = Theme.Controls.CheckRing;
        const float icon = Theme.Controls.CheckIcon;
        return Checkbox(
            key,
            on,
            new Widget().Sized(size, size),
            new Shape(size, size, Theme.Controls.CheckOn, radius).With(new Icon("check", icon)),
            new Shape(size, size, SKColors.White, radius).Ringed(new(line, Theme.Controls.CheckLine)),
            new Shape(size, size, Theme.Controls.Disabled, radius)
                .Ringed(new(line, Theme.Controls.DisabledLine))
                .With(new Icon("check", icon, Theme.Controls.CheckLine))
        );
    }

    /// <summary>The same as a knob that lies left or right.</summary>
    public static VL2Checkbox Switch(string key = "", bool on = false)
    {
        return Checkbox(
            key,
            on,
            new Widget().Sized(Theme.Controls.SwitchWidth, Theme.Controls.SwitchHeight),
            Knob(Theme.Controls.SwitchOn, 1),
            Knob(Theme.Controls.SwitchOff, -1),
            Knob(Theme.Controls.Disabled, -1)
        );

        static Shape Knob(SKColor color, int side)
        {
            const float way =
                (Theme.Controls.SwitchWidth - Theme.Controls.SwitchKnob) / 2 - Theme.Controls.SwitchPadding;
            return new Shape(Theme.Controls.SwitchWidth, Theme.Controls.SwitchHeight, color, Shape.Round).With(
                new Shape(Theme.Controls.SwitchKnob, Theme.Controls.SwitchKnob, SKColors.White, Shape.Round)
                {
                    Shadows = [Theme.Controls.SwitchShadow],
                }.At(side * way, 0)
            );
        }
    }

    static VL2Checkbox Checkbox(string key, bool on, Widget place, Shape whenOn, Shape whenOff, Shape whenDisabled)
    {
        var box = place.With(whenOn, whenOff, whenDisabled).Object.Add<VL2Checkbox>();
        (box.Key, box.defaultValue) = (key, on);
        box.Checked.HostObjectList.Add(whenOn.Object);
        box.Unchecked.HostObjectList.Add(whenOff.Object);
        box.Disabled.HostObjectList.Add(whenDisabled.Object);
        return box;
    }

    public static TabBar Tabs(params string[] names) => new(names);

    /// <summary>The same on the sky.</summary>
    public static TabBar SkyTabs(params string[] names) => new(isOnSky: true, names);

    public static Slider Slider(float width, float value = 0) =>
        new()
        {
            Width = width,
            Height = Theme.Controls.SliderKnob,
            Value = value,
            Track = new Shape(0, Theme.Controls.SliderHeight, Theme.Marks.Track, Shape.Round),
            Fill = new Shape(0, Theme.Controls.SliderHeight, Theme.Progress, Shape.Round),
            Thumb = new Shape(Theme.Controls.SliderKnob, Theme.Controls.SliderKnob, SKColors.White, Shape.Round)
            {
                Stroke = new(Theme.Controls.SliderKnobRing, Theme.Pink),
                Shadows = [Theme.Controls.SliderShadow],
            },
        };

    /// <summary>A field to type in, with a word about what belongs there.</summary>
    public static InputField Input(float width, string hint, int limit = 0) => new(width, hint, limit);

    /// <summary>One of several texts, from a list that opens at a click.</summary>
    public static DropDown Choice(float width, params string[] items) => ChoiceLook.Make(width, items);
}
