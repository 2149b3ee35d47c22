/*
 * Handles the clicks that lead away from the ghost PVP pages, to popups, to the deck or to the
 * rehearsal. Popups go through ShowPopup, which drops them if the screen or ghost PVP has closed,
 * so the callbacks here don't check that themselves. Duel data is read from Duels at the time of
 * the click, not kept in fields.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Screens and popups that the ghost PVP screen opens.
partial class GhostPVPSceneConfig
{
    /// <summary>
    /// Asks the player whether to get new opponents at the current price. If that is not possible, tells the player so.
    /// </summary>
    public void OnRefreshBattleListButtonClick()
    {
        // The checks depend on their order: the cost supplies the currency and the price that the
        // next two need. A balance equal to the price is enough, so with a price of 300 a player
        // with 300 can pay and one with 299 can't.
        if (
            !Duels.GetRefreshCost(out var currency, out int price)
            || GetCurrencyName(currency) is not { } name
            || Player.User.GetAssetCount(currency) < price
        )
        {
            ShowPopup(static () => NewCommonPopup.CreateOneEx("GHOSTPVP_POPUP_CANNOT_REFRESH"));
            return;
        }
        var text = StringAccessor.Popup.GetPopupString("QUALIFYING_CONFIIRM_REFRESH");
        // A price below 1 means that the refresh is free, so this text names only the difficulty.
        // Otherwise the price is written with group separators, for example 1500 as 1,500 in an
        // English culture.
        string question =
            price < 1
                ? "GHOSTPVP_REFRESH_DESC".UiLocalize(PreferredDifficulty)
                : text.Text.Fill($"{price:N0}", name, PreferredDifficulty);
        ShowPopup(() =>
            NewCommonPopup.CreateTwoEx(
                text.Title,
                question,
                text.PositiveButtonText,
                text.NegativeButtonText,
                enableCloseButton: false,
                answer =>
                {
                    // Any other answer leaves the list as it is. The cast relies on the page with
                    // the opponents being first in pages.
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                        ((GhostPVPBattleListPage)pages[0]).RefreshPvpMatchList();
                }
            )
        );
    }

    /// <summary>Opens the deck screen for a duel with an opponent.</summary>
    public void MoveToStarDeckSetting(bool isRevenge, int stageId, IPvpMatchListItem rival)
    {
        // Must come before the deck opens, because OpenDeck receives only the modes and the stage,
        // not the opponent.
        Duels.SelectMatchItem(rival);
        this.OpenDeck(
            new()
            {
                StageMode = StageModeType.GhostPvp,
                StageSubMode = isRevenge ? StageSubModeType.GhostPvp_Revenge : StageSubModeType.GhostPvp_Normal,
                StageId = stageId,
            },
            timeout
        );
    }

    /// <summary>Display name of the difficulty that the player has selected for duels.</summary>
    public string PreferredDifficulty => new StageDifficultyConverter().DoConvertTo(Duels.GetPreferDifficulty());

    void OnClickOpenPreferDifficultyPopup() =>
        ShowPopup<GhostPVPSongDifficultySelectPopup>(
            new GhostPVPSongDifficultySelectPopupParam
            {
                ChangeAction = _ =>
                {
                    // The argument of the action is ignored. The toast and the bar both read the
                    // difficulty from Duels, so the new choice must be stored there before this
                    // action runs.
                    Toast.Instance.ShowMiddleToast(
                        "GHOSTPVP_SELECT_DIFFICULTY_COMPLETE".UiLocalize(PreferredDifficulty)
                    );
                    view.ApplyPreferDifficulty(Duels);
                },
            }
        );

    /// <summary>
    /// Passes grade 0 if there is no ranking info of the player yet.
    /// </summary>
    void OnRankDetailPopupButtonClick() =>
        ShowPopup<GhostPVPRankDetailPopup>(
            new GhostPVPRankDetailPopupParam { MyRankingGrade = Duels.GetMyRankingInfo()?.RankingGrade ?? 0 }
        );

    void OnRankingRewardPopupButtonClick() => ShowPopup<GhostPVPRewardListPopup>();

    void OnSongRecordButtonClick() =>
        new WebRequest2()
            .getPvpPlayList()
            .SendWithReply<GetPvpPlayListResponse>(
                this,
                plays =>
                {
                    // A null reply opens nothing, and no message is shown here.
                    if (plays != null)
                        ShowPopup<GhostPVPSongRecordPopup>(
                            new GhostPVPSongRecordPopupParam { RecordList = plays.PlayList }
                        );
                }
            );

    void OnRehearsalButtonClick() =>
        m_Scene!.OpenScene(GameDefine.ENUM_SCENE_PVP_REHEARSAL, [new GhostPVPRehearsalSceneParam()]);

    /// <summary>Returns the name of a currency, or null if new opponents can't be paid with it.</summary>
    static string? GetCurrencyName(AssetType currency) =>
        currency switch
        {
            AssetType.Gold => "STR_GOLD".UiLocalize(),
            AssetType.Cash => "STR_PRISMPOINT".UiLocalize(),
            _ => null,
        };
}
