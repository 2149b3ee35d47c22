using Orrik.Host;

namespace Velmora;

// The look that the theme gives it: a plate with an icon and a text, which stands on its edge and sinks while it is pressed.
partial class VL2ButtonDirection
{
    readonly ButtonLook? look;
    readonly Shape plate = new() { Radius = Shape.Round };
    readonly Icon mark = new();
    readonly Label label = new();
    readonly bool followsText;

    /// <summary>For layouts that bring an object for each state.</summary>
    public VL2ButtonDirection() { }

    /// <summary>Without a width it is as wide as its text needs.</summary>
    public VL2ButtonDirection(string text, ButtonLook look, float width = 0, float height = Theme.Buttons.Height, string icon = "", float iconSize = Theme.Buttons.Icon)
    {
        this.look = look;
        followsText = width <= 0;
        Contents = new Row { Gap = Theme.Buttons.IconGap }.With(mark, label);
        Contents.Resized += Fit;
        Resized += Fit;
        mark.SetSize(iconSize, iconSize);
        (Text, IconName) = (text, icon);
        SetSize(width, height);
        this.With(plate.With(Contents));
        Show();
    }

    /// <summary>What stands on the plate; null without a look of the theme.</summary>
    public Row? Contents { get; }

    public string Text
    {
        get => label.Text;
        set
        {
            label.Text = value;
            label.Object.Active = value != "";
        }
    }

    /// <summary>A locked button shows a lock in its place.</summary>
    public string IconName { get; set { field = value; Show(); } } = "";

    void Fit()
    {
        if (followsText) Width = Contents!.Width + 2 * Theme.Buttons.Padding;
        plate.SetSize(Width, Height);
    }

    void Wear(State state)
    {
        if (look == null) return;
        var face = state switch
        {
            State.Pressed => look.Down,
            State.Disabled => look.Off,
            State.Locked => look.Locked,
            _ => look.Up,
        };
        plate.Wear(face);
        label.Color = mark.Color = face.Ink;
        mark.Name = state == State.Locked ? "lock" : IconName;
        mark.Object.Active = mark.Name != "";
    }
}
