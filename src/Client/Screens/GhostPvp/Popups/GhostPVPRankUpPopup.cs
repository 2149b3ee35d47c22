using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Celebrates a promotion to a higher tier. The badge of the old tier flips over to that of the new one.
/// </summary>
[LoadingBlockDefinition(typeof(ContestPopupLoadingBlock))]
public sealed class GhostPVPRankUpPopup : CelebrationPopup
{
    const float TierSize = 380;
    const float HeadlineOffsetY = 330;
    const float BadgeOffsetY = 20;
    const float DescriptionOffsetY = 290;
    const float TextSize = 48;
    const double DelaySeconds = 0.6;
    const double HalfFlipSeconds = 0.25;
    const double TotalSeconds = DelaySeconds + 2 * HalfFlipSeconds + 0.3;

    readonly Image PreviousTierIconSprite = Sprite("", TierSize, TierSize);
    readonly Image CurrentTierIconSprite = Sprite("", TierSize, TierSize);
    readonly Label TierDescriptionLabel = Text("", TextSize, SKColors.White);

    public override void OnInitialize()
    {
        var param = (GhostPVPRankUpPopupParam)((ContestPopupInitData)InitData!).Param!;
        PreviousTierIconSprite.SetPvpTierSprite(param.PreviousRankingGrade);
        CurrentTierIconSprite.SetPvpTierSprite(param.NewRankingGrade);
        TierDescriptionLabel.Text = "GP_GHOSTPVP_TIER_UP_TXT".UiLocalize(
            InitData.Tables.GhostPVPManager.GetTierName(param.NewRankingGrade)
        );
    }

    protected override void Build()
    {
        var badges = new Widget().With(PreviousTierIconSprite, CurrentTierIconSprite);
        var animation = badges.Object.Add<AnimationPlayer>();
        animation.Add(
            new Clip("Turn", TotalSeconds, Repeat.Hold)
                .Animate(
                    progress => PreviousTierIconSprite.Object.Scale = new(progress, 1, 1),
                    1,
                    0,
                    Ease.InQuad,
                    (DelaySeconds, DelaySeconds + HalfFlipSeconds)
                )
                .Hide(PreviousTierIconSprite, DelaySeconds + HalfFlipSeconds)
                .Show(CurrentTierIconSprite, DelaySeconds + HalfFlipSeconds)
                .Animate(
                    progress => CurrentTierIconSprite.Object.Scale = new(progress, 1, 1),
                    0,
                    1,
                    Ease.OutBack,
                    (DelaySeconds + HalfFlipSeconds, DelaySeconds + 2 * HalfFlipSeconds)
                )
                .Fade(TierDescriptionLabel, 0, 1, Ease.OutQuad, (DelaySeconds + 2 * HalfFlipSeconds, TotalSeconds))
        );
        animation.DefaultClip = "Turn";
        SetCelebrationContent(
            CreateHeadline("GHOSTPVP_TIER_UP").At(0, HeadlineOffsetY),
            badges.At(0, BadgeOffsetY),
            TierDescriptionLabel.At(0, -DescriptionOffsetY)
        );
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Story_Unlock);
        Run(CloseAfterDelay(TotalSeconds));
    }
}

/// <summary>Tiers before and after a promotion in ghost PVP.</summary>
public sealed class GhostPVPRankUpPopupParam : PopupParam
{
    public int PreviousRankingGrade { get; init; }
    public int NewRankingGrade { get; init; }
}
