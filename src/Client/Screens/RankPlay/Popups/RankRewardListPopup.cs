using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>What each place of the week earns, the best first.</summary>
public sealed class RankRewardListPopup : ContestPopup
{
    const float BadgeSize = 72;
    const float PlaceSize = 64;
    const float PlateWidth = 300;
    const float PlateHeight = 100;
    const float PlateUp = 82;

    readonly PlaceLabel RankComp = new(PlaceSize, Theme.Pink);
    FigureSheet sheet = null!;

    public override void OnInitialize()
    {
        var ranks = Player.RankPlayManager;
        var (today, place) = (ranks.GetTodayString(), ranks.GetCurrentRank());
        RankComp.Show(place);
        int own =
            place > 0 && today.TryParseDay() is { } day
                ? Tables.RankManager.GetTier(place, ranks.GetTotalCount(), day)
                : 0;
        TierRow.List(
            sheet,
            Tables
                .RankManager.GetRewardList(today)
                .Values.OrderByDescending(static tier => tier.Tier)
                .Select(
                    (tier, i) =>
                        new TierRow(
                            Dot("crown", i < PlaceRow.Medals.Count ? PlaceRow.Medals[i] : Theme.Cool, BadgeSize),
                            tier.TierRangeDesc,
                            "",
                            tier.RewardList,
                            tier.Tier == own
                        )
                )
        );
    }

    protected override void Build()
    {
        sheet = new(
            RankBoardPopup.Side(
                "CONTESTS_REWARDS".UiLocalize(),
                new Row()
                    .Sized(PlateWidth, PlateHeight)
                    .On(new(0, 0, SkiaSharp.SKColors.White, Shape.Round))
                    .With(RankComp)
                    .At(0, PlateUp - FigureSheet.SheetHeight / 2)
            )
        );
        sheet.Head.With(Title("SCENE_RANKPLAY".UiLocalize()));
        CloseButton(sheet).Then(Close);
        Dress(sheet);
    }
}
