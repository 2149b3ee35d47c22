using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class PVPResultStatusPage
{
    const float MiddleWidth = 720;
    const float MiddlePadding = 28;

    /// <summary>Whoever has lost stands in the cold.</summary>
    static readonly SKColor defeat = Theme.Rgb(0xb9c8ee);

    readonly Label myScore = new()
    {
        Size = 64,
        Color = Theme.Pink,
        Width = 300,
    };
    readonly Label rivalScore = new()
    {
        Size = 64,
        Color = Theme.Elements.Dance,
        Width = 300,
    };
    readonly Label outcome = new()
    {
        Size = 150,
        Italic = true,
        Gradient = (SKColors.White, Theme.Rgb(0xffd75e)),
        Outline = (Theme.Rgb(0x5a23c4), 18),
        Shadow = (Theme.Rgb(0x1a0a45), 0, 12, 0),
    };
    readonly ColorChanger colorChanger = new();
    readonly DuelSide mine;
    readonly DuelSide opponents;
    Widget middle = null!;

    public PVPResultStatusPage() =>
        (mine, opponents) = (new(-1, Theme.Pink, myScore), new(1, Theme.Elements.Dance, rivalScore));

    protected override void Build()
    {
        this.Field();
        middle = new Shape(MiddleWidth, 640, SKColors.White, 40) { Shadows = [Theme.Cards.Shadow] }.With(
            Row(20, myScore, rivalScore).At(0, 238),
            Column(10, MakeRows(MiddleWidth - 2 * MiddlePadding, 76)).At(0, -60)
        );
        colorChanger.sets.Add(new() { color = defeat });
        Object.With(mine, opponents, middle.At(0, 40), outcome.At(0, 430), colorChanger, NextButton);
        clips.Needs(End);
    }

    private protected override void Dress() =>
        clips.Add(
            new Clip(ShowClip, 4.2, Repeat.Hold)
                .Slide(mine, new(-900, 0), default, Ease.OutCubic, (0, 0.4))
                .Slide(opponents, new(900, 0), default, Ease.OutCubic, (0, 0.4))
                .Scale(middle, 0.7f, 1, Ease.OutBack, (0.3, 0.6))
                .Fade(middle, 0, 1, during: (0.3, 0.45))
                .At(0.7, "ShowPVPJudgement")
                .At(1, "CanSkipNow")
                .At(1.4, "ShowPVPScore")
                .Scale(outcome, 2.4f, 1, Ease.OutBounce, (1.9, 2.35))
                .Fade(outcome, 0, 1, during: (1.9, 2))
                .At(2, "PlayNarrStageClear")
                .At(2.6, "ShowPVPElo")
                .AtEnd(End)
        );
}
