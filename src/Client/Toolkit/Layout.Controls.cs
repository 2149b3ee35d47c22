using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// Buttons, switches, text fields and other controls.
partial class Layout
{
    /// <summary>Creates a button with a text and, optionally, an icon.</summary>
    /// <param name="style">White by default. Use <c>ButtonStyles.Primary</c> for the main action of a screen.</param>
    /// <param name="width">Width of the button, or 0 to fit the text.</param>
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

    /// <summary>Creates a button that has only an icon. It is round and white by default.</summary>
    public static VL2ButtonDirection RoundButton(string icon, ButtonStyle? style = null) =>
        new VL2ButtonDirection(
            "",
            style ?? ButtonStyles.Round,
            Theme.Buttons.RoundSize,
            Theme.Buttons.RoundSize,
            icon,
            Theme.Buttons.RoundIconSize
        ).WithSound(icon is "back" or "close" ? eSoundList.SFX_Com_Btn_Back : eSoundList.SFX_Com_Btn);

    /// <summary>Creates a small icon button for a secondary action on the card of a popup.</summary>
    public static VL2ButtonDirection SubtleButton(string icon) =>
        new(
            "",
            ButtonStyles.Subtle,
            Theme.Popups.CloseButtonSize,
            Theme.Popups.CloseButtonSize,
            icon,
            Theme.Popups.CloseIconSize
        );

    /// <summary>Adds a close button to the upper right corner of a card, and returns the button.</summary>
    public static VL2ButtonDirection CloseButton(Widget card)
    {
        var button = SubtleButton("close")
            .AnchoredInParent(top: Theme.Popups.CloseMargin, right: Theme.Popups.CloseMargin);
        card.With(button);
        return button;
    }

    /// <summary>Creates a white button with an icon above its text.</summary>
    /// <param name="color">Color of a plate behind the icon. Without it, there is no plate.</param>
    public static VL2ButtonDirection TileButton(
        string text,
        string icon,
        float width,
        float height,
        Gradient? color = null
    )
    {
        bool hasPlate = color != null;
        var button = new VL2ButtonDirection(
            text,
            ButtonStyles.Plain,
            width,
            height,
            icon,
            hasPlate ? Theme.Buttons.TileIconSize : Theme.Buttons.RoundIconSize,
            isVertical: true
        )
        {
            Radius = Theme.Buttons.LargeRadius,
            Label = { Size = hasPlate ? Theme.FontSizes.Input : Theme.FontSizes.Chip },
        };
        if (hasPlate)
            button.IconBackground = color;
        return button.WithSound(eSoundList.SFX_Com_Btn);
    }

    /// <summary>Sets the sound of a click.</summary>
    public static VL2ButtonDirection WithSound(this VL2ButtonDirection button, eSoundList sound)
    {
        button.Object.GetOrAdd<VLButtonSoundEffect>().OnClickSoundType = sound;
        return button;
    }

    /// <summary>Adds a handler for clicks.</summary>
    public static VL2ButtonDirection OnClick(this VL2ButtonDirection button, Action clicked)
    {
        button.Clicked.Add(clicked);
        return button;
    }

    /// <summary>
    /// Makes any widget clickable, such as a row, a card or an image. The widget is darkened while it is pressed.
    /// </summary>
    public static T OnClick<T>(this T widget, Action clicked, eSoundList sound = eSoundList.SFX_Com_Btn)
        where T : Widget
    {
        widget.Object.GetOrAdd<Trigger>().Clicked.Add(clicked);
        widget.Object.GetOrAdd<VLButtonSoundEffect>().OnClickSoundType = sound;
        widget.Object.GetOrAdd<PressedEffect>();
        return widget;
    }

    /// <summary>
    /// Activates a hidden object, which then quickly grows to its size. Has no effect on one that is already active.
    /// </summary>
    public static void PopIn(this Component component)
    {
        if (component.Object.Active)
            return;
        component.Object.Active = true;
        if (component.Object.ActiveInHierarchy)
            component.Object.GetOrAdd<ScaleTween>().Play(new(0.7f), new(1), 0.25, curve: Ease.OutBack);
    }

    /// <summary>Creates a checkbox.</summary>
    /// <param name="key">Key under which the value is saved. Without a key, it is not saved.</param>
    /// <param name="on">Value as long as none has been saved.</param>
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

    /// <summary>Creates a checkbox that looks like a sliding switch.</summary>
    /// <param name="key">Key under which the value is saved. Without a key, it is not saved.</param>
    /// <param name="on">Value as long as none has been saved.</param>
    public static VL2Checkbox Switch(string key = "", bool on = false)
    {
        const float knobOffset =
            (Theme.Controls.SwitchWidth - Theme.Controls.SwitchKnob) / 2 - Theme.Controls.SwitchPadding;

        // Each state has its own knob.
        var knobWhenOn = CreateKnob();
        var knobWhenOff = CreateKnob();
        var checkbox = Checkbox(
            key,
            on,
            new Widget().Sized(Theme.Controls.SwitchWidth, Theme.Controls.SwitchHeight),
            CreateTrack(Theme.Controls.SwitchOnColor).With(knobWhenOn.At(knobOffset, 0)),
            CreateTrack(Theme.Controls.SwitchOffColor).With(knobWhenOff.At(-knobOffset, 0)),
            CreateTrack(Theme.Controls.DisabledColor).With(CreateKnob().At(-knobOffset, 0))
        );
        checkbox.Changed.Add(() =>
        {
            if (checkbox.CheckValue)
                Slide(knobWhenOn, -knobOffset, knobOffset);
            else
                Slide(knobWhenOff, knobOffset, -knobOffset);
        });
        return checkbox;

        static Shape CreateTrack(SKColor color) =>
            new(Theme.Controls.SwitchWidth, Theme.Controls.SwitchHeight, color, Shape.Round);

        static Shape CreateKnob() =>
            new(Theme.Controls.SwitchKnob, Theme.Controls.SwitchKnob, SKColors.White, Shape.Round)
            {
                Shadows = [Theme.Controls.SwitchShadow],
            };

        static void Slide(Shape knob, float from, float to)
        {
            knob.At(from, 0);
            knob.MoveTo(new(to, 0, 0), Theme.Controls.SwitchSeconds);
        }
    }

    /// <summary>
    /// Creates a checkbox that reverses the order of a list. Its arrow points up while it is checked. The value is
    /// saved once <see cref="VL2Checkbox.Init"/> has set the key.
    /// </summary>
    public static VL2Checkbox OrderCheckbox()
    {
        float size = Theme.BadgeStyles.PillSize.Height;
        var whenDisabled = CreateArrow("down");
        whenDisabled.Alpha = 0.4f;
        var checkbox = Checkbox(
            key: "",
            on: false,
            new Widget().Sized(size, size),
            CreateArrow("up"),
            CreateArrow("down"),
            whenDisabled
        );
        checkbox.UseUserPrefs = true;
        return checkbox;

        Shape CreateArrow(string icon) =>
            new Shape(size, size, SKColors.White, Shape.Round).With(
                new Icon(icon, Theme.Controls.MenuArrowSize, Theme.TextColor)
            );
    }

    static VL2Checkbox Checkbox(string key, bool on, Widget container, Shape whenOn, Shape whenOff, Shape whenDisabled)
    {
        var checkbox = container.With(whenOn, whenOff, whenDisabled).Object.Add<VL2Checkbox>();
        checkbox.Key = key;
        checkbox.defaultValue = on;
        checkbox.Checked.HostObjectList.Add(whenOn.Object);
        checkbox.Unchecked.HostObjectList.Add(whenOff.Object);
        checkbox.Disabled.HostObjectList.Add(whenDisabled.Object);
        return checkbox;
    }

    /// <summary>Creates a bar with one tab for each name.</summary>
    public static TabBar Tabs(params string[] names) => new(names);

    /// <summary>Creates a bar with one tab for each name, for use on a dark background.</summary>
    public static TabBar DarkTabs(params string[] names) => new(onDarkBackground: true, names);

    /// <summary>Creates a slider for values from 0 to 1.</summary>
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

    /// <summary>Creates a text field.</summary>
    /// <param name="hint">Text that is shown while the field is empty.</param>
    /// <param name="limit">Maximum number of characters, or 0 for no limit.</param>
    public static InputField Input(float width, string hint, int limit = 0) => new(width, hint, limit);

    /// <summary>Creates a drop-down list. The first item is selected.</summary>
    public static DropDown DropDownList(float width, params string[] items) => DropDownFactory.Create(width, items);
}
