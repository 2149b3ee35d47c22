using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Celebrates a higher tier: the old one turns over into the new one.</summary>
[LoadingBlockDefinition(typeof(ContestPopupLoadingBlock))]
public sealed class GhostPVPRankUpPopup : CelebrationPopup
{
    const float TierSize = 380;
    const float WordsUp = 330;
    const float TierUp = 20;
    const float WordsDown = 290;
    const float TextSize = 48;
    const double Rest = 0.6;
    const double Half = 0.25;
    const double Whole = Rest + 2 * Half + 0.3;

    readonly Image PreviousTierIconSprite = Sprite("", TierSize, TierSize);
    readonly Image CurrentTierIconSprite = Sprite("", TierSize, TierSize);
    readonly Label TierDescriptionLabel = Text("", TextSize, SKColors.White);

    public override void OnInitialize()
    {
        var told = (GhostPVPRankUpPopupParam)((ContestPopupInitData)InitData!).Param!;
        PreviousTierIconSprite.SetPvpTierSprite(told.PreviousRankingGrade);
        CurrentTierIconSprite.SetPvpTierSprite(told.NewRankingGrade);
        TierDescriptionLabel.Text = "GP_GHOSTPVP_TIER_UP_TXT".UiLocalize(
            InitData.Tables.GhostPVPManager.GetTierName(told.NewRankingGrade)
        );
    }

    protected override void Build()
    {
        var turning = new Widget().With(PreviousTierIconSprite, CurrentTierIconSprite);
        turning
            .Object.Add<ClipPlayer>()
            .Add(
                new Clip("Turn", Whole, Repeat.Hold)
                    .Number(
                        share => PreviousTierIconSprite.Object.Scale = new(share, 1, 1),
                        1,
                        0,
                        Ease.InQuad,
                        (Rest, Rest + Half)
                    )
                    .Hide(PreviousTierIconSprite, Rest + Half)
                    .Show(CurrentTierIconSprite, Rest + Half)
                    .Number(
                        share => CurrentTierIconSprite.Object.Scale = new(share, 1, 1),
                        0,
                        1,
                        Ease.OutBack,
                        (Rest + Half, Rest + 2 * Half)
                    )
                    .Fade(TierDescriptionLabel, 0, 1, Ease.OutQuad, (Rest + 2 * Half, Whole))
            );
        turning.Object.Get<ClipPlayer>()!.DefaultClip = "Turn";
        Celebrate(
            Headline("GHOSTPVP_TIER_UP").At(0, WordsUp),
            turning.At(0, TierUp),
            TierDescriptionLabel.At(0, -WordsDown)
        );
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Story_Unlock);
        Run(CloseLater(Whole));
    }
}
