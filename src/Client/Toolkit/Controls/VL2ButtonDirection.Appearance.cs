using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// The look that the theme gives it: a plate with an icon and a text, which stands on its edge and sinks while it is
// pressed.
partial class VL2ButtonDirection
{
    readonly Shape plate = new() { Radius = Shape.Round };
    readonly Shape iconTile = new() { Fill = null, Radius = Theme.Buttons.TileRadius };
    readonly Icon iconWidget = new();
    readonly bool fitsContents;

    /// <summary>For layouts that bring an object for each state.</summary>
    public VL2ButtonDirection() { }

    /// <param name="width">0 for as wide as its text needs.</param>
    /// <param name="isVertical">The icon stands above the text, in place of before it.</param>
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
        (Text, IconName) = (text, icon);
        SetSize(width, height);
        this.With(plate.With(Contents));
        UpdateState();
    }

    /// <summary>The faces of its states; null for a layout that brings an object for each.</summary>
    public ButtonStyle? Style
    {
        get;
        set
        {
            field = value;
            UpdateState();
        }
    }

    /// <summary>What stands on the plate; null without a look of the theme.</summary>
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

    /// <summary>What a locked one shows in its place: for a button that is done with, a tick.</summary>
    public string LockedIcon { get; set; } = "lock";

    /// <summary>Puts a tile of this colour behind the icon, while the button can be pressed.</summary>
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

    /// <summary>While the button can be pressed; without one it is that of the look.</summary>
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
            Label.MaxWidth =
                Width
                - 2 * Theme.Buttons.MinPadding
                - (iconWidget.Name == "" ? 0 : iconWidget.Width + Theme.Buttons.IconGap);
        else
            Label.MaxWidth = Width - 2 * Theme.Buttons.TilePadding;
        plate.SetSize(Width, Height);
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
        iconWidget.Color =
            iconTile.Fill != null ? SKColors.White
            : isUsable && IconColor is { } own ? own
            : stateStyle.IconColor ?? stateStyle.TextColor;
        iconWidget.Name = state == State.Locked ? LockedIcon : IconName;
        iconTile.Object.Active = iconWidget.Name != "";
    }
}
