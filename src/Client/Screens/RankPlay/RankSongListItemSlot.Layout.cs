using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class RankSongListItemSlot
{
    public const float Width = 700;
    public const float Height = 104;
    public const float Gap = 14;

    /// <summary>How much higher and wider the one in the middle is.</summary>
    const float Extra = 52;
    const float Wider = 48;

    const float Radius = 32;
    const float Left = 14;
    const float PartGap = 20;
    const float NumberSize = 76;
    const float LargeNumber = 100;
    const float JacketSize = 76;
    const float LargeJacket = 116;
    const float JacketRadius = 22;
    const float NameSize = 28;
    const float LargeName = 34;
    const float NameWidth = 270;
    const float NameUp = 24;
    const float ChipsDown = 26;
    const float EndRight = 26;

    static readonly Gradient done = Theme.Good;
    static readonly Face open = new(SKColors.White, Theme.Ink, new Shadow(10, 24, Theme.Rgb(0x0b0624, 0x40)));
    static readonly Face shut = new(Theme.Rgb(0x2a1466, 0xc8), SKColors.White) { Ring = new(2, Theme.White(0x30)) };

    readonly Widget body = new();
    readonly Shape plate = new() { Radius = Radius };
    readonly Shape shine = new() { Radius = Radius };
    readonly Shape number = new(NumberSize, NumberSize, done, Shape.Round);
    readonly Label day = Text("", 38, SKColors.White);
    readonly Label name = new()
    {
        Size = NameSize,
        Pivot = Pivot.Left,
        MaxWidth = NameWidth,
    };
    readonly Image jacket = new()
    {
        Width = JacketSize,
        Height = JacketSize,
        Radius = JacketRadius,
    };
    readonly Label cost = Text("", Theme.Text.Chip, Theme.Rgb(0xe63487));
    readonly Row StaminaNowSale = Row(10);
    readonly Row result = Row(10);
    Mark costMark = null!;
    readonly Label ClearScoreRecord = Text("", Theme.Text.Body);
    readonly Icon Cleared = new("check", 32, Theme.Good);
    readonly Icon NotOpen = new("lock", 36, Theme.Rgb(0xcfc6ee));
    readonly Icon arrow = new("next", 40, Theme.Pink);

    protected override void Build()
    {
        Object.Add<Widget>().Sized(Width, Height);
        body.Object.Add<Trigger>().Clicked.Add(Tap);
        StaminaNowSale.Pivot = Pivot.Left;
        result.Pivot = Pivot.Right;
        StaminaNowSale.With(
            new Mark(
                Theme.Marks.ChipSize with
                {
                    Left = 16,
                },
                Theme.Difficulties.Expert,
                null,
                Text("GP_RANK_TODAY".UiLocalize(), Theme.Text.Chip, SKColors.White)
            ),
            costMark = new(
                Theme.Marks.ChipSize,
                Theme.Box,
                new Icon("ticket", Theme.Text.Tab, Theme.Rgb(0xe63487)),
                cost
            )
        );
        Object.With(
            body.With(
                plate,
                shine,
                number.With(day),
                jacket,
                name,
                StaminaNowSale,
                result.With(ClearScoreRecord, Cleared, NotOpen),
                arrow
            )
        );
    }

    void Dress(RankPlayStageDataListItem row, bool isCleared)
    {
        var face = row.IsOpen ? open : shut;
        plate.Wear(face);
        name.Color = face.Ink;
        number.Fill =
            row.IsToday ? Theme.Go
            : !row.IsOpen ? Theme.White(0x38)
            : isCleared ? done
            : Theme.Cool;
        day.Text = $"{row.Day}";
        jacket.Alpha = row.IsOpen ? 1 : 0.45f;
        (Cleared.Object.Active, NotOpen.Object.Active, arrow.Object.Active) = (isCleared, !row.IsOpen, row.IsOpen);
        (shine.Fill, shine.Shadows) = row.IsOpen
            ? (
                new Gradient(90, (0, SKColors.White), (1, Theme.Rgb(0xffe0ee))),
                [new(0, 0, Theme.Rgb(0xff5fa8)) { Spread = 6 }, new(18, 40, Theme.Rgb(0xff2f8a, 0x70))]
            )
            : ((Gradient?)Theme.Rgb(0x3b2380), (Shadow[])[new(0, 0, Theme.White(0x90)) { Spread = 4 }]);
    }

    /// <param name="share">0 for its usual size, 1 for the one in the middle.</param>
    void Grow(float share)
    {
        float height = Height + share * Extra;
        float width = Width + share * Wider;
        float left = -Width / 2 + Left;
        foreach (var shape in (ReadOnlySpan<Shape>)[plate, shine])
        {
            shape.SetSize(width, height);
            shape.Object.X = share * Wider / 2;
        }
        body.SetSize(Width + 2 * share * Wider, height); // all that is seen of it can be touched
        shine.Alpha = share;

        float disc = Blend.Mix(NumberSize, LargeNumber, share);
        float cover = Blend.Mix(JacketSize, LargeJacket, share);
        Put(number, left + disc / 2, 0, disc / NumberSize);
        Put(jacket, left + disc + PartGap + cover / 2, 0, cover / JacketSize);

        float words = left + disc + cover + 2 * PartGap;
        Put(
            name,
            words,
            StaminaNowSale.Object.Active ? share * NameUp : 0,
            Blend.Mix(NameSize, LargeName, share) / NameSize
        );
        Put(StaminaNowSale, words, -ChipsDown, 1);
        StaminaNowSale.Alpha = share;

        float right = Width / 2 + share * Wider - EndRight;
        Put(result, right, 0, 1);
        result.Alpha = arrow.Object.Active ? 1 - share : 1;
        Put(arrow, right - 20, 0, 1);
        arrow.Alpha = share;
    }

    static void Put(Widget part, float x, float y, float scale)
    {
        part.Object.Position = new(x, y, 0);
        part.Object.Scale = new(scale, scale, 1);
    }
}
