/*
 * Builds the widgets of a star card and colours them for the card's state. The constants measure
 * from the centre of the card, with y growing upwards, and the field initializers and the
 * constructor place each part by them. The constructor runs once and leaves the veil and the marks
 * hidden. Dress then derives the shadows and the round mark afresh from State, IsCurrent and the
 * fill of the frame, so it has to run after a change to one of these.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StarCard
{
    const float CardWidth = Theme.Lists.StarWidth;
    const float CardHeight = Theme.Lists.StarHeight;
    const float Edge = Theme.Lists.StarFrame;
    const float InnerWidth = CardWidth - 2 * Edge;
    const float InnerHeight = CardHeight - 2 * Edge;
    const float Left = -InnerWidth / 2;
    const float Top = InnerHeight / 2;
    /// <summary>
    /// Measured up from the lower inner edge, which lies at -Top: with a Top of 100 and a LineUp of
    /// 20, the line sits at -80.
    /// </summary>
    const float LineDown = Theme.Stars.LineUp - Top;

    readonly Shape frame = new(CardWidth, CardHeight, Theme.Stars.Plain, Theme.Lists.StarRadius)
    {
        Shadows = Theme.Stars.Standing,
    };
    readonly Widget contents = new();
    readonly Shape plate = new(InnerWidth, Theme.Stars.FaceHeight, SKColors.White, Theme.Stars.InnerRadius)
    {
        Rounded = Corners.Top,
    };
    /// <summary>
    /// Part is in fractions of the picture. It takes the full height and a middle strip as wide as
    /// the face is in proportion: if InnerWidth is 0.8 of FaceHeight, the strip starts at 0.1 and
    /// is 0.8 wide, so a square picture isn't distorted. InnerWidth must not exceed FaceHeight, or
    /// the start becomes negative.
    /// </summary>
    readonly StarPicture face = new(InnerWidth, Theme.Stars.FaceHeight)
    {
        Radius = Theme.Stars.InnerRadius,
        Rounded = Corners.Top,
        Part = SKRect.Create((1 - InnerWidth / Theme.Stars.FaceHeight) / 2, 0, InnerWidth / Theme.Stars.FaceHeight, 1),
    };
    readonly ElementCorner corner = new();
    readonly Icon notes = new("", Theme.Stars.NoteIcon);
    /// <summary>
    /// MaxWidth ends the text 6 units before the left edge of the notes icon, which stands
    /// LineRight away from the right inner edge.
    /// </summary>
    readonly Label line = new()
    {
        Size = Theme.Text.Tab,
        Color = Theme.Ink,
        Pivot = Pivot.Left,
        MaxWidth = InnerWidth - Theme.Stars.LineLeft - Theme.Stars.LineRight - Theme.Stars.NoteIcon - 6,
    };
    readonly GradeMark grade = new();
    readonly Shape veil = new(InnerWidth, InnerHeight, Theme.Stars.Away, Theme.Stars.InnerRadius);
    readonly Label away = new() { Size = Theme.Text.Tab, Color = SKColors.White };
    readonly Icon clock = new("clock", Theme.Stars.ClockIcon);
    readonly Bar wait = Progress(InnerWidth - 2 * Theme.Stars.LineLeft, 0);
    readonly Icon markIcon = new("", Theme.Stars.MarkIcon);
    readonly Shape mark = new(Theme.Stars.Mark, Theme.Stars.Mark, SKColors.White, Shape.Round)
    {
        Shadows = [Theme.Stars.MarkShadow],
    };
    readonly Mark newMark = Count("CARD_NEW".UiLocalize());

    public StarCard()
    {
        SetSize(CardWidth, CardHeight);
        // The position given below is thus that of the upper right corner, and a longer
        // translation grows to the left, not off the card.
        newMark.Pivot = Pivot.TopRight;
        veil.Object.Active = wait.Object.Active = mark.Object.Active = newMark.Object.Active = false;
        this.With(
            frame,
            new Shape(InnerWidth, InnerHeight, SKColors.White, Theme.Stars.InnerRadius),
            contents.With(
                plate.At(0, Top - Theme.Stars.FaceHeight / 2),
                face.At(0, Top - Theme.Stars.FaceHeight / 2),
                corner.At(Left + Theme.Stars.CornerSize / 2, Top - Theme.Stars.CornerSize / 2),
                line.At(Left + Theme.Stars.LineLeft, LineDown),
                notes.At(-Left - Theme.Stars.LineRight - Theme.Stars.NoteIcon / 2, LineDown)
            ),
            grade.At(0, Top - Theme.Stars.FaceHeight),
            veil.With(clock.At(0, 24), away.At(0, -28), wait.At(0, -62)),
            mark.With(markIcon),
            newMark.At(CardWidth / 2 + Theme.Stars.PickedOutwards, CardHeight / 2 + Theme.Stars.PickedOutwards)
        );
    }

    void Dress()
    {
        bool isPicked = State == StarState.Picked;
        // The first match wins: picked hides current, and both hide the shadows that depend on the
        // grade of the frame.
        frame.Shadows =
            isPicked ? Theme.Stars.Picked
            : IsCurrent ? Theme.Stars.Current
            : frame.Fill == Theme.Stars.Plain ? Theme.Stars.Standing
            : Theme.Stars.Shining;
        mark.Object.Active = State != StarState.Plain;
        (markIcon.Name, markIcon.Color, mark.Fill) = State switch
        {
            StarState.Picked => ("check", SKColors.White, Theme.Pink),
            StarState.Leaving => ("close", SKColors.White, Theme.Alert),
            StarState.Main => ("crown", SKColors.White, Theme.Stars.Crown),
            StarState.Locked => ("lock", Theme.Stars.Lock, (Gradient)SKColors.White),
            _ => ("deck", SKColors.White, Theme.Stars.Lock),
        };
        // The distance of the mark's centre from the card's right and upper edges. With a mark of
        // 40 and PickedOutwards of 6, a picked card gets 20 - 6 = 14, so the mark juts out by 6;
        // otherwise it lies MarkInwards inside.
        float inwards = Theme.Stars.Mark / 2 + (isPicked ? -Theme.Stars.PickedOutwards : Theme.Stars.MarkInwards);
        mark.At(CardWidth / 2 - inwards, CardHeight / 2 - inwards);
    }
}
