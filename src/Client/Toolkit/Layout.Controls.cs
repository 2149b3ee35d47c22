using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// What players press and set.
partial class Layout
{
    /// <summary>Without a width it is as wide as its text needs; white unless it is the way on.</summary>
    public static VL2ButtonDirection Button(
        string text,
        ButtonStyle? style = null,
        float width = 0,
        float height = Theme.Buttons.Height,
        string icon = ""
    ) =>
        new VL2ButtonDirection(text, style ?? ButtonStyles.Plain, width, height, icon).WithSound(
            style == ButtonStyles.Primary ? eSoundList.SFX_Com_Ok : eSoundList.SFX_Com_Btn
        );

    /// <summary>An icon alone; white unless the look is another one.</summary>
    public static VL2ButtonDirection RoundButton(string icon, ButtonStyle? style = null) =>
        new VL2ButtonDirection(
            "",
            style ?? ButtonStyles.Round,
            Theme.Buttons.RoundSize,
            Theme.Buttons.RoundSize,
            icon,
            Theme.Buttons.RoundIconSize
        ).WithSound(icon is "back" or "close" ? eSoundList.SFX_Com_Btn_Back : eSoundList.SFX_Com_Btn);

    /// <summary>A small one on the card of a popup.</summary>
    public static VL2ButtonDirection SubtleButton(string icon) =>
        new(
            "",
            ButtonStyles.Subtle,
            Theme.Popups.CloseButtonSize,
            Theme.Popups.CloseButtonSize,
            icon,
            Theme.Popups.CloseIconSize
        );

    /// <summary>Puts a button to close it into the upper right corner of a card.</summary>
    public static VL2ButtonDirection CloseButton(Widget card)
    {
        var button = SubtleButton("close")
            .AnchoredInParent(top: Theme.Popups.CloseMargin, right: Theme.Popups.CloseMargin);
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
            ButtonStyles.Plain,
            width,
            height,
            icon,
            color == null ? Theme.Buttons.RoundIconSize : Theme.Buttons.TileIconSize,
            isVertical: true
        )
        {
            Radius = Theme.Buttons.LargeRadius,
            Label = { Size = color == null ? Theme.FontSizes.Chip : Theme.FontSizes.Input },
        };
        if (color != null)
            button.IconBackground = color;
        return button.WithSound(eSoundList.SFX_Com_Btn);
    }

    /// <summary>What a click sounds like.</summary>
    public static VL2ButtonDirection WithSound(this VL2ButtonDirection button, eSoundList sound)
    {
        button.Object.GetOrAdd<VLButtonSoundEffect>().OnClickSoundType = sound;
        return button;
    }

    /// <summary>Calls back at every click.</summary>
    public static VL2ButtonDirection OnClick(this VL2ButtonDirection button, Action clicked)
    {
        button.Clicked.Add(clicked);
        return button;
    }

    /// <summary>Makes a row, a card or a picture something to press: it goes darker while it is held.</summary>
    public static T OnClick<T>(this T widget, Action clicked, eSoundList sound = eSoundList.SFX_Com_Btn)
        where T : Widget
    {
        widget.Object.GetOrAdd<Trigger>().Clicked.Add(clicked);
        widget.Object.GetOrAdd<VLButtonSoundEffect>().OnClickSoundType = sound;
        widget.Object.GetOrAdd<PressedEffect>();
        return widget;
    }

    /// <summary>A box to tick. It remembers its value under the key, if it has one.</summary>
    public static VL2Checkbox Checkbox(string key = "", bool on = false)
    {
        const float size = Theme.Controls.CheckboxSize;
        const float radius = Theme.Controls.CheckboxRadius;
        const float borderWidth = Theme.Controls.CheckboxBorderWidth;
        const float iconSize = Theme.Controls.CheckIconSize;
        return Checkbox(
            key,
            on,
            new Widget().Sized(size, size),
            new Shape(size, size, Theme.Controls.CheckedColor, radius).With(new Icon("check", iconSize)),
            new Shape(size, size, SKColors.White, radius).WithBorder(
                new(borderWidth, Theme.Controls.CheckboxBorderColor)
            ),
            new Shape(size, size, Theme.Controls.DisabledColor, radius)
                .WithBorder(new(borderWidth, Theme.Controls.DisabledBorderColor))
                .With(new Icon("check", iconSize, Theme.Controls.CheckboxBorderColor))
        );
    }

    /// <summary>The same as a knob that lies left or right.</summary>
    public static VL2Checkbox Switch(string key = "", bool on = false)
    {
        return Checkbox(
            key,
            on,
            new Widget().Sized(Theme.Controls.SwitchWidth, Theme.Controls.SwitchHeight),
            Knob(Theme.Controls.SwitchOnColor, 1),
            Knob(Theme.Controls.SwitchOffColor, -1),
            Knob(Theme.Controls.DisabledColor, -1)
        );

        static Shape Knob(SKColor color, int side)
        {
            const float maxOffset =
                (Theme.Controls.SwitchWidth - Theme.Controls.SwitchKnob) / 2 - Theme.Controls.SwitchPadding;
            return new Shape(Theme.Controls.SwitchWidth, Theme.Controls.SwitchHeight, color, Shape.Round).With(
                new Shape(Theme.Controls.SwitchKnob, Theme.Controls.SwitchKnob, SKColors.White, Shape.Round)
                {
                    Shadows = [Theme.Controls.SwitchShadow],
                }.At(side * maxOffset, 0)
            );
        }
    }

    static VL2Checkbox Checkbox(string key, bool on, Widget container, Shape whenOn, Shape whenOff, Shape whenDisabled)
    {
        var checkbox = container.With(whenOn, whenOff, whenDisabled).Object.Add<VL2Checkbox>();
        (checkbox.Key, checkbox.defaultValue) = (key, on);
        checkbox.Checked.HostObjectList.Add(whenOn.Object);
        checkbox.Unchecked.HostObjectList.Add(whenOff.Object);
        checkbox.Disabled.HostObjectList.Add(whenDisabled.Object);
        return checkbox;
    }

    public static TabBar Tabs(params string[] names) => new(names);

    /// <summary>The same on the sky.</summary>
    public static TabBar DarkTabs(params string[] names) => new(onDarkBackground: true, names);

    public static Slider Slider(float width, float value = 0) =>
        new()
        {
            Width = width,
            Height = Theme.Controls.SliderKnob,
            Value = value,
            Track = new Shape(0, Theme.Controls.SliderHeight, Theme.BadgeStyles.TrackColor, Shape.Round),
            Fill = new Shape(0, Theme.Controls.SliderHeight, Theme.ProgressGradient, Shape.Round),
            Thumb = new Shape(Theme.Controls.SliderKnob, Theme.Controls.SliderKnob, SKColors.White, Shape.Round)
            {
                Stroke = new(Theme.Controls.SliderKnobBorderWidth, Theme.Pink),
                Shadows = [Theme.Controls.SliderShadow],
            },
        };

    /// <summary>A field to type in, with a word about what belongs there.</summary>
    public static InputField Input(float width, string hint, int limit = 0) => new(width, hint, limit);

    /// <summary>One of several texts, from a list that opens at a click.</summary>
    public static DropDown DropDownList(float width, params string[] items) => DropDownFactory.Create(width, items);
}
