using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Base class of the popups about the tiers of ghost PVP. The player's own tier is on the left.</summary>
public abstract class GhostPVPTierPopup : ContestPopup
{
    const string GuideImage = "00135_rue_a";
    const float BadgeSize = 150;
    const float BadgeTop = 130;
    const float PlateWidth = 300;
    const float PlateHeight = 84;
    const float PlateOffsetY = 74;

    static readonly Gradient sideColor = new(
        180,
        (0, Theme.Rgb(0x5f45d8)),
        (0.5f, Theme.Rgb(0xa98bff)),
        (1, Theme.Rgb(0x5f45d8))
    );

    protected abstract string TitleKey { get; }
    protected SplitSheet Sheet { get; private set; } = null!;
    StarPortrait portrait = null!;

    /// <summary>Shows the player's tier, and their rank if it is given.</summary>
    protected void ShowOwnTier(int tier, int? rank = null)
    {
        var plate = new Row { Gap = Theme.ListGap }
            .Sized(PlateWidth, PlateHeight)
            .WithBackground(new(0, 0, SKColors.White, Shape.Round))
            .With(Text(tier == 0 ? "-" : Tables.GhostPVPManager.GetTierName(tier), Theme.FontSizes.Body));
        if (rank != null)
        {
            var label = new RankLabel(Theme.FontSizes.Body, Theme.Violet);
            label.Show(rank.Value);
            plate.With(label);
        }
        portrait.WithForeground(
            plate.At(0, PlateOffsetY - SplitSheet.SheetHeight / 2),
            TierRow.CreateBadge(tier, BadgeSize).At(0, SplitSheet.SheetHeight / 2 - BadgeTop - BadgeSize / 2)
        );
    }

    protected override void Build()
    {
        portrait = SplitSheet.CreatePortrait(GuideImage, sideColor, "SCENE_PVP".UiLocalize(), top: 300);
        Sheet = new(portrait);
        Sheet.Header.With(Title(TitleKey.UiLocalize()));
        CloseButton(Sheet).OnClick(Close);
        SetContent(Sheet);
    }
}

/// <summary>Lists the tiers with the rating that each requires and the share of players who reach it.</summary>
public sealed class GhostPVPRankDetailPopup : GhostPVPTierPopup
{
    const int TierCount = 7;

    protected override string TitleKey => "CONTESTS_TIERS";

    public override void OnInitialize()
    {
        int ownTier = GetParam<GhostPVPRankDetailPopupParam>().MyRankingGrade;
        var tables = Tables.GhostPVPManager;
        ShowOwnTier(ownTier);
        TierRow.AddToSheet(
            Sheet,
            Enumerable
                .Range(1, TierCount)
                .Select(tier => new TierRow(
                    TierRow.CreateBadge(tier),
                    tables.GetTierName(tier),
                    tables.GetTierEloDesc(tier),
                    [],
                    tier == ownTier,
                    tables.GetTierRangeDesc(tier)
                ))
        );
    }
}

/// <summary>Lists the rewards for each tier at the end of the week, with the highest tier first.</summary>
public sealed class GhostPVPRewardListPopup : GhostPVPTierPopup
{
    protected override string TitleKey => "CONTESTS_REWARDS";

    public override void OnInitialize()
    {
        var own = Player.GhostPVPManager.GetMyRankingInfo();
        ShowOwnTier(own?.RankingGrade ?? 0, own?.Ranking ?? 0);
        TierRow.AddToSheet(
            Sheet,
            Tables
                .GhostPVPManager.GetRewardList()
                .Values.OrderByDescending(static row => row.Tier)
                .Select(row => new TierRow(
                    TierRow.CreateBadge(row.Tier),
                    row.TierName,
                    $"{row.TierRangeDesc}  {row.TierSubDesc}".Trim(),
                    row.RewardList,
                    row.Tier == own?.RankingGrade
                ))
        );
    }
}
