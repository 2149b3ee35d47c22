using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Shows the player's rank in the duels, on the card that leads to them.</summary>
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

/// <summary>The common layout of the summaries of both contests.</summary>
static class ContestSummary
{
    const float PlateHeight = 84;

    /// <summary>Adds the player's rank with its icon and label to a row, and gives the row a dark background.</summary>
    public static void SetContent(Row row, RankLabel rankLabel)
    {
        row.Gap = Theme.ListGap;
        row.Height = PlateHeight;
        row.Padded(Theme.Gap, 0)
            .WithBackground(new(0, 0, Theme.BadgeStyles.ToastColor, Shape.Round))
            .With(
                new Icon("crown", Theme.FontSizes.Title, Theme.Gold),
                Text("CONTESTS_PLACE".UiLocalize(), Theme.FontSizes.Tab, Theme.White(0xd8)),
                rankLabel
            );
    }
}
