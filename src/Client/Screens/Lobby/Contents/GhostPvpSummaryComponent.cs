using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The player's place in the duels, on their card in the lobby.</summary>
public sealed class GhostPvpSummaryComponent : Row
{
    readonly RankLabel ordinalNumberComp = new(Theme.FontSizes.Title, SKColors.White);
    IUserGhostPVPMapper? userGhostPvpMapper;

    public GhostPvpSummaryComponent() => ContestSummary.SetContent(this, ordinalNumberComp);

    public void Init(IUserGhostPVPMapper duels)
    {
        userGhostPvpMapper = duels;
        UpdateUI();
    }

    public void UpdateUI() => ordinalNumberComp.Show(userGhostPvpMapper?.GetMyRankingInfo()?.Ranking ?? 0);
}

/// <summary>What the cards of both contests have in common.</summary>
static class ContestSummary
{
    const float PlateHeight = 84;

    /// <summary>The player's place on a dark plate.</summary>
    public static void SetContent(Row row, RankLabel rankLabel)
    {
        (row.Gap, row.Height) = (Theme.ListGap, PlateHeight);
        row.Padded(Theme.Gap, 0)
            .WithBackground(new(0, 0, Theme.BadgeStyles.ToastColor, Shape.Round))
            .With(
                new Icon("crown", Theme.FontSizes.Title, Theme.Gold),
                Text("CONTESTS_PLACE".UiLocalize(), Theme.FontSizes.Tab, Theme.White(0xd8)),
                rankLabel
            );
    }
}
