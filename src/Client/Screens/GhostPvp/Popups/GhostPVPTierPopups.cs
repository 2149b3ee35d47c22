using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A sheet about the tiers of the duels, with the player's own place at its side.</summary>
public abstract class GhostPVPTierPopup : ContestPopup
{
    const string Guide = "00135_rue_a";
    const float BadgeSize = 150;
    const float BadgeTop = 130;
    const float PlateWidth = 300;
    const float PlateHeight = 84;
    const float PlateUp = 74;

    static readonly Gradient color = new(
        180,
        (0, Theme.Rgb(0x5f45d8)),
        (0.5f, Theme.Rgb(0xa98bff)),
        (1, Theme.Rgb(0x5f45d8))
    );

    protected abstract string Words { get; }
    protected FigureSheet Sheet { get; private set; } = null!;
    FigurePlate side = null!;

    /// <summary>The player's tier, and her place where that is what the popup is about.</summary>
    protected void ShowOwn(int tier, int? place = null)
    {
        var own = new Row { Gap = Theme.ListGap }
            .Sized(PlateWidth, PlateHeight)
            .On(new(0, 0, SKColors.White, Shape.Round))
            .With(Text(tier == 0 ? "-" : Tables.GhostPVPManager.GetTierName(tier), Theme.Text.Body));
        if (place is { } at)
        {
            var label = new PlaceLabel(Theme.Text.Body, Theme.Violet);
            label.Show(at);
            own.With(label);
        }
        side.Before(
            own.At(0, PlateUp - FigureSheet.SheetHeight / 2),
            TierRow.Badge(tier, BadgeSize).At(0, FigureSheet.SheetHeight / 2 - BadgeTop - BadgeSize / 2)
        );
    }

    protected override void Build()
    {
        Sheet = new(side = FigureSheet.Figure(Guide, color, "SCENE_PVP".UiLocalize(), top: 300));
        Sheet.Head.With(Title(Words.UiLocalize()));
        CloseButton(Sheet).Then(Close);
        Dress(Sheet);
    }
}

/// <summary>Explains the tiers: the rating that each needs, and how many reach it.</summary>
public sealed class GhostPVPRankDetailPopup : GhostPVPTierPopup
{
    const int Tiers = 7;

    protected override string Words => "CONTESTS_TIERS";

    public override void OnInitialize()
    {
        int own = Told<GhostPVPRankDetailPopupParam>().MyRankingGrade;
        var tables = Tables.GhostPVPManager;
        ShowOwn(own);
        TierRow.List(
            Sheet,
            Enumerable
                .Range(1, Tiers)
                .Select(tier => new TierRow(
                    TierRow.Badge(tier),
                    tables.GetTierName(tier),
                    tables.GetTierEloDesc(tier),
                    [],
                    tier == own,
                    tables.GetTierRangeDesc(tier)
                ))
        );
    }
}

/// <summary>What each tier brings at the end of the week, the highest first.</summary>
public sealed class GhostPVPRewardListPopup : GhostPVPTierPopup
{
    protected override string Words => "CONTESTS_REWARDS";

    public override void OnInitialize()
    {
        var own = Player.GhostPVPManager.GetMyRankingInfo();
        ShowOwn(own?.RankingGrade ?? 0, own?.Ranking ?? 0);
        TierRow.List(
            Sheet,
            Tables
                .GhostPVPManager.GetRewardList()
                .Values.OrderByDescending(static row => row.Tier)
                .Select(row => new TierRow(
                    TierRow.Badge(row.Tier),
                    row.TierName,
                    $"{row.TierRangeDesc}  {row.TierSubDesc}".Trim(),
                    row.RewardList,
                    row.Tier == own?.RankingGrade
                ))
        );
    }
}
