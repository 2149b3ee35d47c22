using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>A window of the tour bus. Shows a participant, or a button to select one.</summary>
public sealed class TourSeat : Widget
{
    public const float SeatWidth = 182;
    public const float SeatHeight = 206;
    const float Radius = 40;
    const float FrameWidth = 9;
    const float TextDistance = 166;
    const float RemoveButtonSize = 42;
    const float MatchIconSize = 48;

    static readonly SKColor emptyColor = Theme.Rgb(0xd9d0f4);

    readonly Shape background = new(SeatWidth, SeatHeight, emptyColor, Radius)
    {
        Shadows = [new(0, 0, SKColors.White) { Spread = FrameWidth }],
    };
    readonly StarFaceImage face = new(SeatWidth, SeatHeight)
    {
        Radius = Radius,
        SourceRect = SKRect.Create((1 - SeatWidth / SeatHeight) / 2, 0, SeatWidth / SeatHeight, 1),
    };
    readonly GradeStars grade = new(30);
    readonly Label name = Text("", Theme.FontSizes.Body);
    readonly Label level = Text("", Theme.FontSizes.Small, Theme.SecondaryTextColor);
    readonly Label performance = Text("", Theme.FontSizes.Small, Theme.Stars.NewValueColor);
    readonly Shape plus = RoundIcon("plus", Theme.SecondaryGradient, 88);
    readonly Shape remove = new(RemoveButtonSize, RemoveButtonSize, SKColors.White, Shape.Round)
    {
        Shadows = [Theme.Stars.MarkShadow],
    };
    readonly Icon emptyIcon = new("people", 88, Theme.Stars.OldValueColor);
    readonly Shape matchIcon = RoundIcon("heart", Theme.Pink, MatchIconSize);
    readonly Shape mismatchIcon = RoundIcon("bolt", Theme.Elements.None, MatchIconSize);

    /// <param name="title">Text below the window while it is empty.</param>
    /// <param name="touched">Called when the player touches the window.</param>
    /// <param name="removed">Called when the player removes the participant.</param>
    public TourSeat(string title, Action touched, Action removed)
    {
        Title = title;
        SetSize(SeatWidth, SeatHeight);
        name.MaxWidth = SeatWidth + 10;
        this.With(
            background.With(face, emptyIcon, plus),
            grade.At(0, -SeatHeight / 2),
            remove.With(new Icon("close", 22, Theme.SecondaryTextColor)).At(SeatWidth / 2 - 9, SeatHeight / 2),
            Row(4, matchIcon, mismatchIcon).At(-SeatWidth / 2 + 10, SeatHeight / 2),
            Column(0, name, Row(10, level, performance)).At(0, -TextDistance)
        );
        background.OnClick(touched);
        remove.OnClick(removed);
        ShowEmpty(isFixed: false);
    }

    string Title { get; }

    /// <summary>Shows an empty window.</summary>
    /// <param name="isFixed">Whether the line-up can't be changed, because the tour is running.</param>
    public void ShowEmpty(bool isFixed)
    {
        background.Fill = emptyColor;
        plus.Object.Active = !isFixed;
        emptyIcon.Object.Active = isFixed;
        face.Object.Active = remove.Object.Active = false;
        grade.Set(0, awakened: false);
        ShowMatch(isGood: false, isBad: false);
        name.Text = Title;
        level.Text = " "; // A space keeps the height of the line.
        performance.Text = "";
    }

    /// <summary>Shows a participant.</summary>
    /// <param name="star">The star, or null if no table contains her. Then only the texts are shown.</param>
    public void Show(
        NewCharacterBase? star,
        CostumeBase? costume,
        int starGrade,
        bool isAwakened,
        string starName,
        string starLevel,
        bool isFixed
    )
    {
        background.Fill = (star?.Element ?? ElementType.EL_NONE).GetColor();
        plus.Object.Active = emptyIcon.Object.Active = false;
        face.Object.Active = star != null;
        remove.Object.Active = !isFixed;
        if (star != null)
            face.Show(star, costume);
        grade.Set(starGrade, isAwakened);
        name.Text = starName;
        level.Text = starLevel;
        performance.Text = $"{star?.TourPerformance ?? 0}%";
    }

    /// <summary>Shows whether the star belongs to groups that increase or decrease the performance.</summary>
    public void ShowMatch(bool isGood, bool isBad)
    {
        matchIcon.Object.Active = isGood;
        mismatchIcon.Object.Active = isBad;
    }
}
