/*
 * Requests the attacks when the screen starts, lists them, and answers a click on a row with a
 * message or a revenge duel. The reply may arrive while another page is visible or after the
 * screen has closed. Leaving the page marks the attacks as seen.
 */
using Orrik.Host;

namespace Velmora;

/// <summary>Lists the attacks on the player's records. If the player has lost, they can take revenge once.</summary>
public sealed class GhostPVPBattleResultPage : GhostPVPPage
{
    const float ListTop = GhostPVPSceneConfig.PageTop - 12;

    VirtualList list = null!;
    /// <summary>
    /// Stays false if ghost PVP was already over when the screen opened, because Load isn't called
    /// then.
    /// </summary>
    bool isLoaded;

    protected override string EmptyText => "GHOSTPVP_NO_ATTACKS";

    public override void Load()
    {
        isLoaded = true;
        Duels.RequestGetPvpDefenseList(() =>
        {
            if (!IsAlive)
                return;
            var attacks = Duels.GetPvpDefenseList();
            UpdateEmptyText(attacks.Count > 0);
            list.Show(attacks);
        });
    }

    public void OnClickListSlot(GhostPvpDefenseListData? row)
    {
        // Without a chart there is no song to play, so the click is ignored.
        if (row is not { PvpDefenseListItem: { } attack, Chart: not null })
            return;
        // Checked first, so an attack with both flags set gets the message about the revenge
        // already played.
        if (attack.PlayStatus)
            ShowMessage("GHOSTPVP_POPUP_RESULT_CHALLENGE");
        else if (attack.WinStatus)
            ShowMessage("GHOST_ALREADY_WON");
        else
        {
            VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
            ParentScreen.MoveToStarDeckSetting(isRevenge: true, row.StageId, attack);
        }
    }

    protected override void Build()
    {
        base.Build();
        list = new(
            GhostPVPSceneConfig.Width + Theme.Margin,
            Screen.Height - ListTop,
            GhostPVPBattleResultItemSlot.Height,
            () =>
            {
                var slot = new GhostPVPBattleResultItemSlot();
                slot.SetClickAction((_, row) => OnClickListSlot(row));
                return slot;
            }
        );
        Object.With(list.Anchored(top: ListTop, bottom: 0));
    }

    /// <summary>Marks the attacks as seen, which removes the badge of the page.</summary>
    protected override void Disabled()
    {
        // The screen hides its pages before it loads them. This check keeps such an early hide
        // from marking attacks as seen.
        if (!isLoaded)
            return;
        Duels.ApplyGhostPvpDefenceTickerHolder();
        Duels.EvaluateGhostPvpDefenceTicker();
    }
}
