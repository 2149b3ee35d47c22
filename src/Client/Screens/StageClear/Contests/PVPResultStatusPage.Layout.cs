using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class PVPResultStatusPage
{
    const float CardWidth = 720;
    const float CardPadding = 28;

    /// <summary>Color of the player's figure and its light after a defeat.</summary>
    static readonly SKColor defeatColor = Theme.Rgb(0xb9c8ee);

    readonly Label myScore = new()
    {
        Size = 64,
        Color = Theme.Pink,
        Width = 300,
    };
    readonly Label opponentScore = new()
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
    readonly DuelSide playerSide;
    readonly DuelSide opponentSide;
    Widget resultCard = null!;

    public PVPResultStatusPage()
    {
        playerSide = new(-1, Theme.Pink, myScore);
        opponentSide = new(1, Theme.Elements.Dance, opponentScore);
    }

    protected override void Build()
    {
        this.FillVirtualScreen();
        resultCard = new Shape(CardWidth, 640, SKColors.White, 40) { Shadows = [Theme.Cards.Shadow] }.With(
            Row(20, myScore, opponentScore).At(0, 238),
            Column(10, MakeRows(CardWidth - 2 * CardPadding, 76)).At(0, -60)
        );
        colorChanger.sets.Add(new() { color = defeatColor });
        Object.With(playerSide, opponentSide, resultCard.At(0, 40), outcome.At(0, 430), colorChanger, NextButton);
        Clips.RequireEvent(EndEvent);
    }

    private protected override void CreateAnimation() =>
        Clips.Add(
            new Clip(ShowClip, 4.2, Repeat.Hold)
                .Slide(playerSide, new(-900, 0), default, Ease.OutCubic, (0, 0.4))
                .Slide(opponentSide, new(900, 0), default, Ease.OutCubic, (0, 0.4))
                .Scale(resultCard, 0.7f, 1, Ease.OutBack, (0.3, 0.6))
                .Fade(resultCard, 0, 1, during: (0.3, 0.45))
                .At(0.7, "ShowPVPJudgement")
                .At(1, "CanSkipNow")
                .At(1.4, "ShowPVPScore")
                .Scale(outcome, 2.4f, 1, Ease.OutBounce, (1.9, 2.35))
                .Fade(outcome, 0, 1, during: (1.9, 2))
                .At(2, "PlayNarrStageClear")
                .At(2.6, "ShowPVPElo")
                .AtEnd(EndEvent)
        );
}
