using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StaffScheduleComponent
{
    public const float DayWidth = 370;
    public const float DayHeight = 278;
    const float Radius = 34;
    const float HeadHeight = 52;
    const float Side = 22;
    const float Face = 130;
    const float CloseSize = 38;
    const float PlusSize = 96;
    const float FootHeight = 48;
    const float Inner = DayWidth - 2 * Side;

    readonly Shape head = new(DayWidth, HeadHeight, SKColors.White, Radius) { Rounded = Corners.Top };
    readonly Shape card = new(DayWidth, DayHeight, SKColors.White, Radius)
    {
        Shadows = [new(6, 0, Theme.Rgb(0xe0d9f2))],
    };
    readonly Shape free = new Shape(DayWidth, DayHeight, Theme.Rgb(0xece7f9), Radius).Ringed(
        new(4, Theme.Rgb(0xd5cbee))
    );
    readonly Shape close = new(CloseSize, CloseSize, Theme.White(0x50), Shape.Round);
    readonly StarFace face = new(Face, Radius);
    readonly Label name = Text("", 32);
    readonly Label subject = Text("", Theme.Text.Tab, Theme.SoftInk);
    readonly Label exp = Text("", 34);
    readonly Label time = Text("", Theme.Text.Tab);
    readonly Label cost = Text("", Theme.Text.Tab);
    readonly Label remainTimer = Text("", Theme.Text.Tab);
    readonly Bar bar = Progress(Inner, 0, Theme.Finished);
    readonly Label dayName;
    readonly Row price;
    readonly Column progress;

    public StaffScheduleComponent(string day)
    {
        dayName = Text(day, Theme.Text.Tab, SKColors.White);
        SetSize(DayWidth, DayHeight);
        name.MaxWidth = DayWidth - Face - 2 * Side - 20;
        price = Row(0, Row(8, new Icon("clock", 28, Theme.Stars.Was), time), Row(8, Dot("G", Theme.Gold, 32), cost))
            .Spread(Inner)
            .Sized(Inner, FootHeight);
        progress = Column(4, remainTimer, bar).Sized(Inner, FootHeight);
        this.With(
            free.With(
                Text(day, Theme.Text.Tab, Theme.SoftInk).Inside(left: Side, top: 10),
                Dot("plus", Theme.Cool, PlusSize).At(0, -12)
            ),
            card.With(
                head.With(dayName.Inside(left: Side), close.With(new Icon("close", 22)).Inside(right: 12))
                    .Inside(top: 0),
                face.Inside(left: 20, top: 70),
                Column(2, name, subject, exp).AlignStart().Inside(left: Face + 40, top: 76),
                price.Inside(left: Side, bottom: 18),
                progress.Inside(left: Side, bottom: 18)
            )
        );
        free.Then(() => AddTouched.Run(this));
        close.Then(() => RemoveTouched.Run(this));
        ApplyDailyInfo(null, isTraining: false);
    }
}
