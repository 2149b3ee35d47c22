using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The player's place in the duels, on their card in the lobby.</summary>
public sealed class GhostPvpSummaryComponent : Row
{
    readonly PlaceLabel ordinalNumberComp = new(Theme.Text.Title, SKColors.White);
    IUserGhostPVPMapper? userGhostPvpMapper;

    public GhostPvpSummaryComponent() => ContestSummary.Dress(this, ordinalNumberComp);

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
    public static void Dress(Row plate, PlaceLabel place)
    {
        (plate.Gap, plate.Height) = (Theme.ListGap, PlateHeight);
        plate
            .Padded(Theme.Gap, 0)
            .On(new(0, 0, Theme.Marks.Toast, Shape.Round))
            .With(
                new Icon("crown", Theme.Text.Title, Theme.Gold),
                Text("CONTESTS_PLACE".UiLocalize(), Theme.Text.Tab, Theme.White(0xd8)),
                place
            );
    }
}
