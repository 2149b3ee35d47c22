using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// Appearance of buttons that have a style of the theme: a plate with an icon and a text.
partial class VL2ButtonDirection
{
    readonly Shape plate = new() { Radius = Shape.Round };
    readonly Shape iconTile = new() { Fill = null, Radius = Theme.Buttons.TileRadius };
    readonly Icon iconWidget = new();
    readonly bool fitsContents;

    /// <summary>Creates a button without a style, for layouts that provide an object for each state.</summary>
    public VL2ButtonDirection() { }

    /// <summary>Creates a button with a style of the theme.</summary>
    /// <param name="width">Width of the button, or 0 to fit its contents.</param>
    /// <param name="isVertical">Whether the icon is above the text instead of before it.</param>
    public VL2ButtonDirection(
        string text,
        ButtonStyle style,
        float width = 0,
        float height = Theme.Buttons.Height,
        string icon = "",
        float iconSize = Theme.Buttons.IconSize,
        bool isVertical = false
    )
    {
        Style = style;
        fitsContents = width <= 0;
        Contents = isVertical ? new Column { Gap = Theme.Buttons.TileGap } : new Row { Gap = Theme.Buttons.IconGap };
        Contents.With(iconTile.With(iconWidget), Label);
        Contents.Resized += UpdateLayout;
        Resized += UpdateLayout;
        iconWidget.SetSize(iconSize, iconSize);
        iconTile.SetSize(iconSize, iconSize);
        Text = text;
        IconName = icon;
        SetSize(width, height);
        this.With(plate.With(Contents));
        plate.Object.Add<ScaleTween>().UsesUnscaledTime = true; // Buttons also react while the game is paused.
        UpdateState();
    }

    /// <summary>Appearance of each state, or null if the layout provides an object for each state.</summary>
    public ButtonStyle? Style
    {
        get;
        set
        {
            field = value;
            UpdateState();
        }
    }

    /// <summary>Container of the icon and the text, or null if the button was created without a style.</summary>
    public LinearContainer? Contents { get; }
    public Label Label { get; } = new();
    public float Radius
    {
        get => plate.Radius;
        set => plate.Radius = value;
    }

    public string Text
    {
        get => Label.Text;
        set
        {
            Label.Text = value;
            Label.Object.Active = value != "";
        }
    }

    public string IconName
    {
        get;
        set
        {
            field = value;
            UpdateState();
        }
    } = "";

    /// <summary>
    /// Icon that replaces the usual one while the button is locked, such as a check mark for a completed mission.
    /// </summary>
    public string LockedIcon { get; set; } = "lock";

    /// <summary>
    /// Fill of an optional tile behind the icon. It is hidden while the button is disabled or locked.
    /// </summary>
    public Gradient? IconBackground
    {
        get;
        set
        {
            field = value;
            iconTile.SetSize(Theme.Buttons.TileSize, Theme.Buttons.TileSize);
            UpdateState();
        }
    }

    /// <summary>
    /// Color of the icon while the button is enabled. By default, and in all other states, the style decides. On an
    /// <see cref="IconBackground"/>, the icon is white instead.
    /// </summary>
    public SKColor? IconColor
    {
        get;
        set
        {
            field = value;
            UpdateState();
        }
    }

    void UpdateLayout()
    {
        if (fitsContents)
            Width = Contents!.Width + 2 * Theme.Buttons.Padding;
        else if (Contents is Row)
        {
            float iconSpace = iconWidget.Name == "" ? 0 : iconWidget.Width + Theme.Buttons.IconGap;
            Label.MaxWidth = Width - 2 * Theme.Buttons.MinPadding - iconSpace;
        }
        else
            Label.MaxWidth = Width - 2 * Theme.Buttons.TilePadding;
        plate.SetSize(Width, Height);
    }

    /// <summary>Makes a held button a little smaller. It springs back when it is released.</summary>
    void ScalePlate(bool isHeld)
    {
        if (Style == null)
            return;
        if (!plate.Object.ActiveInHierarchy)
            plate.Object.Scale = Vector3.One;
        else if (isHeld)
            plate.ScaleTo(0.95f, 0.06, curve: Ease.OutQuad);
        else
            plate.ScaleTo(1, 0.22, curve: Ease.OutBack);
    }

    void ApplyStyle(State state)
    {
        if (Style is not { } style)
            return;
        var stateStyle = state switch
        {
            State.Pressed => style.Pressed,
            State.Disabled => style.Disabled,
            State.Locked => style.Locked,
            _ => style.Normal,
        };
        plate.ApplyStyle(stateStyle);
        bool isUsable = state is State.Enabled or State.Pressed;
        iconTile.Fill = isUsable ? IconBackground : null;
        Label.Color = stateStyle.TextColor;
        var iconColor = (isUsable ? IconColor : null) ?? stateStyle.IconColor ?? stateStyle.TextColor;
        iconWidget.Color = iconTile.Fill != null ? SKColors.White : iconColor;
        iconWidget.Name = state == State.Locked ? LockedIcon : IconName;
        iconTile.Object.Active = iconWidget.Name != "";
    }
}
