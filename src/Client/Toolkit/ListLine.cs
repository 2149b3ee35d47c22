using Orrik.Host;

namespace Velmora;

public enum LineState
{
    Plain,
    Selected,
    Locked,
}

/// <summary>
/// A row of a list: a picture, a title with a few words below, and an end. While it is locked, a lock stands there.
/// </summary>
public sealed class ListLine : Row
{
    readonly Widget picture;
    readonly Component? ownEnd;
    readonly Label title;
    readonly Label words;
    readonly Icon sign = Arrow();
    readonly Row end = Row(0);
    readonly Shape plate = new() { Radius = Theme.Lists.LineRadius };

    /// <param name="end">In place of the arrow.</param>
    public ListLine(float width, Widget picture, string title, string words, Component? end = null)
    {
        (this.picture, ownEnd) = (picture, end);
        this.title = new() { Size = Theme.Text.Input };
        this.words = new() { Size = Theme.Text.Chip };
        if (end != null)
            this.end.With(end);
        this.Sized(width, Theme.Lists.LineHeight)
            .Spread(width)
            .Padded(Theme.Lists.LinePaddingLeft, 0, Theme.Lists.LinePaddingRight, 0)
            .On(plate)
            .With(
                Row(Theme.Lists.LineGap, picture, Column(2, this.title, this.words).AlignStart()),
                this.end.With(sign)
            );
        Resized += Fit;
        this.end.Resized += Fit;
        (Title, Words, State) = (title, words, LineState.Plain);
        Fit();
    }

    public string Title
    {
        get => title.Text;
        set => title.Text = value;
    }

    public string Words
    {
        get => words.Text;
        set
        {
            words.Text = value;
            words.Object.Active = value != "";
        }
    }

    public float Radius
    {
        get => plate.Radius;
        set => plate.Radius = value;
    }

    public LineState State
    {
        get;
        set
        {
            field = value;
            bool locked = value == LineState.Locked;
            plate.Wear(
                value switch
                {
                    LineState.Selected => Theme.Lists.SelectedLine,
                    LineState.Locked => Theme.Lists.LockedLine,
                    _ => Theme.Lists.Line,
                }
            );
            (title.Color, words.Color) = locked
                ? (Theme.Lists.LockedLine.Ink, Theme.Lists.LockedWords)
                : (Theme.Ink, Theme.SoftInk);
            picture.Alpha = locked ? Theme.Lists.LockedPicture : 1;
            ownEnd?.Object.Active = !locked;
            sign.Object.Active = locked || ownEnd == null;
            (sign.Name, sign.Color) = (
                locked ? "lock" : "next",
                value switch
                {
                    LineState.Selected => Theme.Pink,
                    LineState.Locked => Theme.Lists.LockedLine.Ink,
                    _ => Theme.Lists.Arrow,
                }
            );
        }
    }

    /// <summary>Picture and end keep their room; the words take what is left.</summary>
    void Fit() =>
        title.MaxWidth = words.MaxWidth = Math.Max(
            1,
            Width
                - picture.Width
                - Math.Max(end.Width, Theme.Lists.LineIcon)
                - Padding.Left
                - Padding.Right
                - 2 * Theme.Lists.LineGap
        );
}
