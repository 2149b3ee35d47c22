using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Lists the rewards for the ranks of the week, with the best ranks first.</summary>
public sealed class RankRewardListPopup : ContestPopup
{
    const float BadgeSize = 72;
    const float RankSize = 64;
    const float PlateWidth = 300;
    const float PlateHeight = 100;
    const float PlateOffsetY = 82;

    readonly RankLabel RankComp = new(RankSize, Theme.Pink);
    SplitSheet sheet = null!;

    public override void OnInitialize()
    {
        var ranks = Player.RankPlayManager;
        string today = ranks.GetTodayString();
        int rank = ranks.GetCurrentRank();
        RankComp.Show(rank);
        int ownTier = 0;
        if (rank > 0 && today.TryParseDate() is { } day)
            ownTier = Tables.RankManager.GetTier(rank, ranks.GetTotalCount(), day);
        TierRow.AddToSheet(
            sheet,
            Tables
                .RankManager.GetRewardList(today)
                .Values.OrderByDescending(static tier => tier.Tier)
                .Select(
                    (tier, index) =>
                        new TierRow(
                            RoundIcon(
                                "crown",
                                index < RankingRow.Medals.Count ? RankingRow.Medals[index] : Theme.SecondaryGradient,
                                BadgeSize
                            ),
                            tier.TierRangeDesc,
                            "",
                            tier.RewardList,
                            tier.Tier == ownTier
                        )
                )
        );
    }

    protected override void Build()
    {
        sheet = new(
            RankBoardPopup.CreateSide(
                "CONTESTS_REWARDS".UiLocalize(),
                new Row()
                    .Sized(PlateWidth, PlateHeight)
                    .WithBackground(new(0, 0, SkiaSharp.SKColors.White, Shape.Round))
                    .With(RankComp)
                    .At(0, PlateOffsetY - SplitSheet.SheetHeight / 2)
            )
        );
        sheet.Header.With(Title("SCENE_RANKPLAY".UiLocalize()));
        CloseButton(sheet).OnClick(Close);
        SetContent(sheet);
    }
}
