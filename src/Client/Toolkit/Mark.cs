using Orrik.Host;

namespace Velmora;

/// <summary>A picture and a text side by side on a small round plate, which grows with them.</summary>
public sealed class Mark : Row
{
    readonly Label label;

    public Mark(Widget? picture, Label text, Shape plate, float height, float left, float right, float gap)
    {
        (Height, Gap, Padding, Back, label) = (height, gap, new(left, 0, right, 0), plate, text);
        if (picture != null) this.With(picture);
        this.With(text);
    }

    public string Text { get => label.Text; set => label.Text = value; }
}
