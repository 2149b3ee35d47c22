using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StarCard
{
    const float CardWidth = Theme.Lists.StarWidth;
    const float CardHeight = Theme.Lists.StarHeight;
    const float FrameWidth = Theme.Lists.StarFrameWidth;
    const float InnerWidth = CardWidth - 2 * FrameWidth;
    const float InnerHeight = CardHeight - 2 * FrameWidth;
    const float Left = -InnerWidth / 2;
    const float Top = InnerHeight / 2;
    const float CaptionY = Theme.Stars.TextBottom - Top;

    readonly Shape frame = new(CardWidth, CardHeight, Theme.Stars.PlainFrame, Theme.Lists.StarRadius)
    {
        Shadows = Theme.Stars.Raised,
    };
    readonly Widget contents = new();
    readonly Shape plate = new(InnerWidth, Theme.Stars.FaceHeight, SKColors.White, Theme.Stars.InnerRadius)
    {
        RoundedCorners = Corners.Top,
    };
    readonly StarFaceImage face = new(InnerWidth, Theme.Stars.FaceHeight)
    {
        Radius = Theme.Stars.InnerRadius,
        RoundedCorners = Corners.Top,
        // The image is square, and a little wider than the card.
        SourceRect = SKRect.Create(
            (1 - InnerWidth / Theme.Stars.FaceHeight) / 2,
            0,
            InnerWidth / Theme.Stars.FaceHeight,
            1
        ),
    };
    readonly ElementCorner corner = new();
    readonly Icon notes = new("", Theme.Stars.NoteIconSize);
    readonly Label caption = new()
    {
        Size = Theme.FontSizes.Tab,
        Color = Theme.TextColor,
        Pivot = Pivot.Left,
        MaxWidth = InnerWidth - Theme.Stars.TextLeft - Theme.Stars.TextRight - Theme.Stars.NoteIconSize - 6,
    };
    readonly GradeStars grade = new();
    readonly Shape overlay = new(InnerWidth, InnerHeight, Theme.Stars.AwayOverlay, Theme.Stars.InnerRadius);
    readonly Label remainingTime = new() { Size = Theme.FontSizes.Tab, Color = SKColors.White };
    readonly Icon clock = new("clock", Theme.Stars.ClockIconSize);
    readonly Bar remainingTimeBar = ProgressBar(InnerWidth - 2 * Theme.Stars.TextLeft, 0);
    readonly Icon markIcon = new("", Theme.Stars.MarkIconSize);
    readonly Shape mark = new(Theme.Stars.MarkSize, Theme.Stars.MarkSize, SKColors.White, Shape.Round)
    {
        Shadows = [Theme.Stars.MarkShadow],
    };
    readonly IconLabel newMark = CountBadge("CARD_NEW".UiLocalize());
    readonly IconLabel readyMark = new(
        Theme.Stars.ReadySize,
        Theme.Stars.ReadyColor,
        image: null,
        Text("CARD_READY".UiLocalize(), Theme.FontSizes.Chip, SKColors.White)
    );

    public StarCard()
    {
        SetSize(CardWidth, CardHeight);
        newMark.Pivot = Pivot.TopRight;
        overlay.Object.Active = remainingTimeBar.Object.Active = mark.Object.Active = false;
        newMark.Object.Active = readyMark.Object.Active = false;
        this.With(
            frame,
            new Shape(InnerWidth, InnerHeight, SKColors.White, Theme.Stars.InnerRadius),
            contents.With(
                plate.At(0, Top - Theme.Stars.FaceHeight / 2),
                face.At(0, Top - Theme.Stars.FaceHeight / 2),
                corner.At(Left + Theme.Stars.CornerSize / 2, Top - Theme.Stars.CornerSize / 2),
                caption.At(Left + Theme.Stars.TextLeft, CaptionY),
                notes.At(-Left - Theme.Stars.TextRight - Theme.Stars.NoteIconSize / 2, CaptionY)
            ),
            grade.At(0, Top - Theme.Stars.FaceHeight),
            overlay.With(clock.At(0, 24), remainingTime.At(0, -28), remainingTimeBar.At(0, -62)),
            mark.With(markIcon),
            newMark.At(CardWidth / 2 + Theme.Stars.SelectedOffset, CardHeight / 2 + Theme.Stars.SelectedOffset),
            readyMark.At(0, Theme.Stars.ReadyOffsetY - CardHeight / 2)
        );
    }

    void ApplyStyle()
    {
        frame.Shadows = GetFrameShadows();
        mark.Object.Active = State != StarState.Normal;
        var (icon, iconColor, fill) = State switch
        {
            StarState.Selected => ("check", SKColors.White, Theme.Pink),
            StarState.Leaving => ("close", SKColors.White, Theme.AlertColor),
            StarState.Main => ("crown", SKColors.White, Theme.Stars.CrownColor),
            StarState.Locked => ("lock", Theme.Stars.LockColor, SKColors.White),
            _ => ("deck", SKColors.White, Theme.Stars.LockColor), // In the normal state, the mark is hidden.
        };
        markIcon.Name = icon;
        markIcon.Color = iconColor;
        mark.Fill = fill;
        float inset = State == StarState.Selected ? -Theme.Stars.SelectedOffset : Theme.Stars.MarkInset;
        float distance = Theme.Stars.MarkSize / 2 + inset;
        mark.At(CardWidth / 2 - distance, CardHeight / 2 - distance);
    }

    Shadow[] GetFrameShadows()
    {
        if (State == StarState.Selected)
            return Theme.Stars.Selected;
        if (IsCurrent)
            return Theme.Stars.Current;
        return frame.Fill == Theme.Stars.PlainFrame ? Theme.Stars.Raised : Theme.Stars.RaisedShiny;
    }
}
