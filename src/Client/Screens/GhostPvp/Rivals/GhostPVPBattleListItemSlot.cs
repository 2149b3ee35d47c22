/*
 * Fills the cell with the data of a row, either the price of new opponents or the state of one
 * duel. OnSetData picks the card and passes the row to ShowPrice or ShowOpponent, which in turn
 * uses ShowFigure for the portrait. Because the cell is reused for different rows, each of these
 * methods has to set both outcomes of every condition, or traces of the previous row would remain.
 */
using Orrik.Foundation;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Card of an opponent whom the player can challenge, or of the button for new opponents.</summary>
public sealed partial class GhostPVPBattleListItemSlot
    : SceneHostReuseSlot<GhostPvpMatchListData, GhostPVPBattleListItemSlot>
{
    public override void OnSetData(GhostPvpMatchListData? row)
    {
        // A null row matches neither pattern, so both cards are hidden.
        opponentCard.Object.Active = row is { RefreshCell: false };
        refreshCard.Object.Active = row is { RefreshCell: true };
        if (row is { RefreshCell: true })
            ShowPrice(row);
        else if (row?.PvpMatchListItem is { } rival)
            ShowOpponent(row, rival);
    }

    void ShowPrice(GhostPvpMatchListData row)
    {
        // A cost of 0 alone does not mean free. If EnoughAsset is false as well, the tag shows "-"
        // in the alert colour instead.
        bool isFree = row.RefreshCost == 0 && row.EnoughAsset;
        free.Object.Active = isFree;
        price.Object.Active = !isFree;
        bool isGold = row.RefreshAssetType == AssetType.Gold;
        priceIcon.Text = isGold ? "G" : "";
        priceDot.Fill = isGold ? Theme.Gold : Theme.Gem;
        gem.Object.Active = !isGold;
        price.Text = row.RefreshCost == 0 ? "-" : $"{row.RefreshCost:N0}";
        price.TextColor = row.EnoughAsset ? SKColors.White : Theme.AlertColor;
    }

    void ShowOpponent(GhostPvpMatchListData row, IPvpMatchListItem rival)
    {
        // An opponent who has not been played yet is neither beaten nor lost, and gets the normal
        // shadow without a word.
        bool isBeaten = rival is { PlayStatus: true, WinStatus: true };
        bool isLost = rival is { PlayStatus: true, WinStatus: false };
        frame.Shadows = isLost ? lostShadows : normalShadows;
        overlay.Object.Active = won.Object.Active = isBeaten;
        lost.Object.Active = isLost;
        ShowFigure(row.LeaderCharacter, isBeaten ? 0.35f : 1);

        tier.SetPvpTierSprite(rival.OpponentRankingGrade);
        // With a limit of 3, two plays leave 1 attempt. The lower bound keeps the display at 0 if
        // there are more plays than the limit.
        int attemptsLeft = Math.Max(0, row.TryMaxValuePerOneOpposite - rival.PlayCount);
        attempts.Text = $"{attemptsLeft} / {row.TryMaxValuePerOneOpposite}";
        attempts.TextColor = attemptsLeft == 0 ? Theme.Rgb(0xff7a92) : SKColors.White;
        name.Text = rival.Nickname;
        level.Text = LevelText.Format(rival.Level);
        rating.Text = $"{rival.OpponentElo}P";
        power.Text = $"{row.DeckPower:N0}";
        songRow.Show(row.SongBase, row.Chart, rival.Difficulty);

        button.Text = GetButtonTextKey(rival).UiLocalize();
        button.SetEnabled(!isBeaten && attemptsLeft > 0 && row.Chart != null);
    }

    /// <summary>
    /// Checks PlayStatus first, because WinStatus only counts after a play.
    /// </summary>
    static string GetButtonTextKey(IPvpMatchListItem rival)
    {
        if (!rival.PlayStatus)
            return "GHOSTPVP_DUEL";
        return rival.WinStatus ? "GHOSTPVP_BEATEN" : "GHOSTPVP_AGAIN";
    }

    /// <summary>Shows the leader of the opponent, or none if the tables do not contain her.</summary>
    void ShowFigure(CharacterData? star, float saturation)
    {
        // The grey light goes with a missing leader and with the faded portrait of a beaten one,
        // whose saturation is 0.35.
        light.Fill = star == null || saturation < 1 ? Theme.SecondaryTextColor : star.GetElement().GetColor();
        foreach (var figure in figures)
        {
            figure.Object.Active = star != null;
            figure.Saturation = saturation;
            if (star != null)
                CharacterDataExtension.ApplyFullImage(figure, star);
        }
    }
}
