using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>A window of the bus: who looks out of it, or the way to choose somebody.</summary>
public sealed class TourSeat : Widget
{
    public const float SeatWidth = 182;
    public const float SeatHeight = 206;
    const float Radius = 40;
    const float FrameWidth = 9;
    const float SignDown = 166;
    const float CloseSize = 42;
    const float MarkSize = 48;

    static readonly SKColor free = Theme.Rgb(0xd9d0f4);

    readonly Shape plate = new(SeatWidth, SeatHeight, free, Radius)
    {
        Shadows = [new(0, 0, SKColors.White) { Spread = FrameWidth }],
    };
    readonly StarPicture face = new(SeatWidth, SeatHeight)
    {
        Radius = Radius,
        Part = SKRect.Create((1 - SeatWidth / SeatHeight) / 2, 0, SeatWidth / SeatHeight, 1),
    };
    readonly GradeMark grade = new(30);
    readonly Label name = Text("", Theme.Text.Body);
    readonly Label level = Text("", Theme.Text.Small, Theme.SoftInk);
    readonly Label performance = Text("", Theme.Text.Small, Theme.Stars.Becomes);
    readonly Shape plus = Dot("plus", Theme.Cool, 88);
    readonly Shape remove = new(CloseSize, CloseSize, SKColors.White, Shape.Round)
    {
        Shadows = [Theme.Stars.MarkShadow],
    };
    readonly Icon nobody = new("people", 88, Theme.Stars.Was);
    readonly Shape match = Dot("heart", Theme.Pink, MarkSize);
    readonly Shape mismatch = Dot("bolt", Theme.Elements.None, MarkSize);

    /// <param name="title">Stands below it as long as it is free.</param>
    public TourSeat(string title, Action touched, Action removed)
    {
        Title = title;
        SetSize(SeatWidth, SeatHeight);
        name.MaxWidth = SeatWidth + 10;
        this.With(
            plate.With(face, nobody, plus),
            grade.At(0, -SeatHeight / 2),
            remove.With(new Icon("close", 22, Theme.SoftInk)).At(SeatWidth / 2 - 9, SeatHeight / 2),
            Row(4, match, mismatch).At(-SeatWidth / 2 + 10, SeatHeight / 2),
            Column(0, name, Row(10, level, performance)).At(0, -SignDown)
        );
        plate.Then(touched);
        remove.Then(removed);
        ShowNobody(isFixed: false);
    }

    string Title { get; }

    /// <param name="isFixed">The bus is on its way.</param>
    public void ShowNobody(bool isFixed)
    {
        plate.Fill = free;
        (plus.Object.Active, nobody.Object.Active) = (!isFixed, isFixed);
        face.Object.Active = remove.Object.Active = false;
        grade.Set(0, false);
        ShowMatch(false, false);
        (name.Text, level.Text, performance.Text) = (Title, " ", "");
    }

    /// <param name="star">Null for one that no table has: her place is taken, but nobody sees her.</param>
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
        plate.Fill = (star?.Element ?? ElementType.EL_NONE).Color();
        plus.Object.Active = nobody.Object.Active = false;
        face.Object.Active = star != null;
        remove.Object.Active = !isFixed;
        if (star != null)
            face.Show(star, costume);
        grade.Set(starGrade, isAwakened);
        (name.Text, level.Text, performance.Text) = (starName, starLevel, $"{star?.TourPerformance ?? 0}%");
    }

    /// <summary>She likes somebody on the bus, or doesn't.</summary>
    public void ShowMatch(bool isGood, bool isBad) => (match.Object.Active, mismatch.Object.Active) = (isGood, isBad);
}
