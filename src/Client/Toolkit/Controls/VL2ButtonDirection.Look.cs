using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// The look that the theme gives it: a plate with an icon and a text, which stands on its edge and sinks while it is
// pressed.
partial class VL2ButtonDirection
{
    readonly Shape plate = new() { Radius = Shape.Round };
    readonly Shape tile = new() { Fill = null, Radius = Theme.Buttons.TileRadius };
    readonly Icon mark = new();
    readonly bool followsText;

    /// <summary>For layouts that bring an object for each state.</summary>
    public VL2ButtonDirection() { }

    /// <param name="width">0 for as wide as its text needs.</param>
    /// <param name="upright">The icon stands above the text, in place of before it.</param>
    public VL2ButtonDirection(
        string text,
        ButtonLook look,
        float width = 0,
        float height = Theme.Buttons.Height,
        string icon = "",
        float iconSize = Theme.Buttons.Icon,
        bool upright = false
    )
    {
        Look = look;
        followsText = width <= 0;
        Contents = upright ? new Column { Gap = Theme.Buttons.TileGap } : new Row { Gap = Theme.Buttons.IconGap };
        Contents.With(tile.With(mark), Label);
        Contents.Resized += Fit;
        Resized += Fit;
        mark.SetSize(iconSize, iconSize);
        tile.SetSize(iconSize, iconSize);
        (Text, IconName) = (text, icon);
        SetSize(width, height);
        this.With(plate.With(Contents));
        Show();
    }

    /// <summary>The faces of its states; null for a layout that brings an object for each.</summary>
    public ButtonLook? Look
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>What stands on the plate; null without a look of the theme.</summary>
    public Series? Contents { get; }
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
            Show();
        }
    } = "";

    /// <summary>What a locked one shows in its place: for a button that is done with, a tick.</summary>
    public string LockedIcon { get; set; } = "lock";

    /// <summary>Puts a tile of this colour behind the icon, while the button can be pressed.</summary>
    public Gradient? IconTile
    {
        get;
        set
        {
            field = value;
            tile.SetSize(Theme.Buttons.Tile, Theme.Buttons.Tile);
            Show();
        }
    }

    /// <summary>While the button can be pressed; without one it is that of the look.</summary>
    public SKColor? IconColor
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    void Fit()
    {
        if (followsText)
            Width = Contents!.Width + 2 * Theme.Buttons.Padding;
        else if (Contents is Row)
            Label.MaxWidth =
                Width - 2 * Theme.Buttons.LeastPadding - (mark.Name == "" ? 0 : mark.Width + Theme.Buttons.IconGap);
        else
            Label.MaxWidth = Width - 2 * Theme.Buttons.TilePadding;
        plate.SetSize(Width, Height);
    }

    void Wear(State state)
    {
        if (Look is not { } look)
            return;
        var face = state switch
        {
            State.Pressed => look.Down,
            State.Disabled => look.Off,
            State.Locked => look.Locked,
            _ => look.Up,
        };
        plate.Wear(face);
        bool isAwake = state is State.Enabled or State.Pressed;
        tile.Fill = isAwake ? IconTile : null;
        Label.Color = face.Ink;
        mark.Color =
            tile.Fill != null ? SKColors.White
            : isAwake && IconColor is { } own ? own
            : face.Mark ?? face.Ink;
        mark.Name = state == State.Locked ? LockedIcon : IconName;
        tile.Object.Active = mark.Name != "";
    }
}
