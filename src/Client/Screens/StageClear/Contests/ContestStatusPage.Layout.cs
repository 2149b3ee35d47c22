using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class ContestStatusPage
{
    protected const string UsualClip = "ani_ingame_rank_result_expup_defult";
    protected const string LevelUpClip = "ani_ingame_rank_result_expup_levelup";
    protected const string RankUpClip = "ani_ingame_rank_result_expup_rankup";

    protected readonly AnimationPlayer clips = new() { DefaultClip = UsualClip };

    /// <summary>
    /// Creates the page: the player's rank or tier in a ring, their score, and the experience of the account.
    /// </summary>
    protected void Build(
        string title,
        Widget achievement,
        string scoreName,
        Label score,
        VL2ButtonDirection continueButton
    )
    {
        this.FillVirtualScreen();
        ContinueButton = continueButton;
        var ring = new Shape(420, 420, Theme.Stars.GoldFrame, Shape.Round) { Shadows = Theme.Stars.RaisedShiny }.With(
            new Shape(384, 384, SKColors.White, Shape.Round).With(achievement)
        );
        var rays = new Spotlight(400, Theme.Gold);
        clips.Add(
            new Clip(UsualClip, 0.4, Repeat.Hold)
                .Scale(ring, 0.8f, 1, Ease.OutBack)
                .Fade(ring, 0, 1, during: (0, 0.2))
                .Fade(rays, 0, 0)
        );
        clips.Add(new Clip(LevelUpClip, 0.8, Repeat.Hold).Scale(Exp, 1, 1.06f, Ease.ThereAndBack));
        clips.Add(
            new Clip(RankUpClip, 0.9, Repeat.Hold)
                .Scale(achievement, 0.4f, 1, Ease.OutElastic)
                .Slide(ring, default, new(0, 46), Ease.OutQuad, (0, 0.18))
                .Slide(ring, new(0, 46), default, Ease.OutBounce, (0.18, 0.8))
                .Fade(rays, 0, 1, during: (0, 0.4))
        );
        Object.With(
            ResultLayout.PageCard(
                Title(title).At(0, 364),
                rays.At(0, 84),
                ring.At(0, 84),
                Row(16, SmallText(scoreName), score).At(0, -206),
                Exp.At(0, -316)
            ),
            ContinueButton,
            clips
        );
    }
}

partial class RankStatusPage
{
    readonly OrdinalNumberComponent RankNumberComp = new()
    {
        Number = new Label
        {
            Size = 150,
            Color = Theme.Pink,
            Width = 310,
            Height = 170,
        },
        OrdinalText = new Label { Size = 56, Color = Theme.Pink },
    };
    readonly Label TotalScoreLabel = Text("", 56);

    protected override void Build() =>
        Build(
            "STAGECLEAR_PLACE".UiLocalize(),
            Column(-16, RankNumberComp.Number!, RankNumberComp.OrdinalText!),
            "STAGECLEAR_WEEK_SCORE".UiLocalize(),
            TotalScoreLabel,
            ResultLayout.CreateNextButton("STAGECLEAR_NEXT", OnClickRightArrow)
        );
}

partial class PVPStatusPage
{
    readonly Image tier = Sprite("", 280, 280);
    readonly Label rating = Text("", 56);

    protected override void Build() =>
        Build(
            "STAGECLEAR_TIER".UiLocalize(),
            tier,
            "STAGECLEAR_RATING".UiLocalize(),
            rating,
            ResultLayout.CreateNextButton("STAGECLEAR_OK", () => Data.Parent.OnClickOKButton())
        );
}
