using Orrik.Host;
using SkiaSharp;

namespace Velmora;

public enum LineState { Plain, Selected, Locked }

/// <summary>A row of a list: a picture, a title with a few words below, and an arrow or a lock at its end.</summary>
public sealed class ListLine : Row
{
    readonly Widget picture;
    readonly Label title, words;
    readonly Icon end = new("next", Theme.Lists.LineIcon);
    readonly Shape plate = new() { Radius = Theme.Lists.LineRadius };

    public ListLine(float width, Widget picture, string title, string words)
    {
        this.picture = picture;
        float room = width - picture.Width - end.Width - Theme.Lists.LinePaddingLeft - Theme.Lists.LinePaddingRight - 2 * Theme.Lists.LineGap;
        this.title = new(title) { Size = Theme.Text.Input, MaxWidth = room };
        this.words = new(words) { Size = Theme.Text.Chip, MaxWidth = room };
        this.Sized(width, Theme.Lists.LineHeight).Spread(width).Padded(Theme.Lists.LinePaddingLeft, 0, Theme.Lists.LinePaddingRight, 0).On(plate)
            .With(Row(Theme.Lists.LineGap, picture, Column(2, this.title, this.words).AlignStart()), end);
        State = LineState.Plain;
    }

    public string Title { get => title.Text; set => title.Text = value; }
    public string Words { get => words.Text; set => words.Text = value; }

    public LineState State
    {
        get;
        set
        {
            field = value;
            bool locked = value == LineState.Locked;
            plate.Wear(value switch
            {
                LineState.Selected => Theme.Lists.SelectedLine,
                LineState.Locked => Theme.Lists.LockedLine,
                _ => Theme.Lists.Line,
            });
            (title.Color, words.Color) = locked ? (Theme.Lists.LockedLine.Ink, Theme.Lists.LockedWords) : (Theme.Ink, Theme.SoftInk);
            picture.Alpha = locked ? Theme.Lists.LockedPicture : 1;
            (end.Name, end.Color) = (locked ? "lock" : "next", value switch
            {
                LineState.Selected => Theme.Pink,
                LineState.Locked => Theme.Lists.LockedLine.Ink,
                _ => Theme.Lists.Arrow,
            });
        }
    }
}
