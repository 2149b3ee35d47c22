/*
 * Draws a button as a plate with a label and lets a trigger change their face: a press wears the
 * look's Down face, a release its Up face, while callers listen to Clicked.
 */
using Orrik.Host;

namespace Velmora;

/// <summary>A button in one of the theme's looks: it stands on its edge and sinks while it is pressed.</summary>
public class Button : Widget
{
    readonly Shape plate = new() { Radius = Shape.Round };
    readonly Label label = new();
    readonly Trigger trigger;

    public Button() : this("", Theme.Buttons.Cool) { }

    public Button(string text, ButtonLook look, float width = 360, float height = Theme.Buttons.Height)
    {
        SetSize(width, height);
        Look = look;
        label.Text = text;
        trigger = Object.Add<Trigger>();
        trigger.Pressed.Add(() => Wear(Look.Down));
        trigger.Released.Add(() => Wear(Look.Up));
        this.With(plate.With(label));
        Wear(look.Up);
    }

    public ButtonLook Look { get; }

    public HandlerList Clicked => trigger.Clicked;

    /// <summary>
    /// Reads the button's size anew at each call, so plate and label take on a changed size at the
    /// next press or release.
    /// </summary>
    void Wear(Face face)
    {
        plate.SetSize(Width, Height);
        plate.Wear(face);
        label.SetSize(Width - 2 * Theme.Buttons.Padding, Height);
        label.Color = face.Ink;
    }
}
