/*
 * Connects the buttons of the ghost PVP screen with their popups, the deck and the rehearsal. Each
 * handler takes the current state from Duels when it is clicked. The paid refresh first checks
 * cost, currency and balance, then asks, and only a confirmed answer reaches the page with the
 * opponents. A duel passes its opponent through Duels and its stage through the parameters of the
 * deck.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Where the buttons of the duels lead.
partial class GhostPVPSceneConfig
{
    /// <summary>Asks whether she wants new rivals for their price.</summary>
    public void OnRefreshBattleListButtonClick()
    {
        // Evaluated from left to right: without a cost there is no currency to look up, and
        // without a name the balance isn't compared. Because the comparison is strict, a player
        // who owns exactly the price can refresh.
        if (
            !Duels.GetRefreshCost(out var currency, out int price)
            || CurrencyOf(currency) is not { } name
            || Player.User.GetAssetCount(currency) < price
        )
        {
            Show(static () => NewCommonPopup.CreateOneEx("GHOSTPVP_POPUP_CANNOT_REFRESH"));
            return;
        }
        var words = StringAccessor.Popup.GetPopupString("QUALIFYING_CONFIIRM_REFRESH");
        // Composed before the popup is created, so the question keeps the price and difficulty of
        // the click. A price of 0 takes the first text, which has no price or currency, and a
        // price of 1 already takes the second.
        var text =
            price < 1
                ? "GHOSTPVP_REFRESH_DESC".UiLocalize(PreferredDifficulty)
                : words.Text.Fill($"{price:N0}", name, PreferredDifficulty);
        Show(() =>
            NewCommonPopup.CreateTwoEx(
                words.Title,
                text,
                words.PositiveButtonText,
                words.NegativeButtonText,
                enableCloseButton: false,
                answer =>
                {
                    // The request is sent only after this answer. The index 0 stands for the page
                    // with the opponents.
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                        ((GhostPVPBattleListPage)pages[0]).RefreshPvpMatchList();
                }
            )
        );
    }

    /// <summary>To the deck with which she meets this rival.</summary>
    public void MoveToStarDeckSetting(bool isRevenge, int stageId, IPvpMatchListItem rival)
    {
        // Stores the opponent before the deck opens, since the parameters below only say whether
        // it is a revenge and which stage is played.
        Duels.SelectMatchItem(rival);
        this.OpenDeck(
            new()
            {
                StageMode = StageModeType.GhostPvp,
                StageSubMode = isRevenge ? StageSubModeType.GhostPvp_Revenge : StageSubModeType.GhostPvp_Normal,
                StageId = stageId,
            },
            end
        );
    }

    /// <summary>As texts name it.</summary>
    public string PreferredDifficulty => new StageDifficultyConverter().DoConvertTo(Duels.GetPreferDifficulty());

    void OnClickOpenPreferDifficultyPopup() =>
        Show<GhostPVPSongDifficultySelectPopup>(
            new GhostPVPSongDifficultySelectPopupParam
            {
                ChangeAction = _ =>
                {
                    // PreferredDifficulty is computed on each read, so this names whatever Duels
                    // holds now. The choice must be stored before the action is called.
                    Toast.Instance.ShowMiddleToast(
                        "GHOSTPVP_SELECT_DIFFICULTY_COMPLETE".UiLocalize(PreferredDifficulty)
                    );
                    view.ApplyPreferDifficulty(Duels);
                },
            }
        );

    /// <summary>
    /// Without ranking info the popup gets grade 0.
    /// </summary>
    void OnRankDetailPopupButtonClick() =>
        Show<GhostPVPRankDetailPopup>(
            new GhostPVPRankDetailPopupParam { MyRankingGrade = Duels.GetMyRankingInfo()?.RankingGrade ?? 0 }
        );

    void OnRankingRewardPopupButtonClick() => Show<GhostPVPRewardListPopup>();

    void OnSongRecordButtonClick() =>
        new WebRequest2()
            .getPvpPlayList()
            .Ask<GetPvpPlayListResponse>(
                this,
                plays =>
                {
                    // Without a reply nothing opens. A reply without a list still opens the popup,
                    // with an empty list.
                    if (plays != null)
                        Show<GhostPVPSongRecordPopup>(
                            new GhostPVPSongRecordPopupParam { RecordList = plays.PlayList ?? [] }
                        );
                }
            );

    void OnRehearsalButtonClick() =>
        m_Scene!.OpenScene(GameDefine.ENUM_SCENE_PVP_REHEARSAL, [new GhostPVPRehearsalSceneParam()]);

    /// <summary>Null for what can't pay for rivals.</summary>
    static string? CurrencyOf(AssetType currency) =>
        currency switch
        {
            AssetType.Gold => "STR_GOLD".UiLocalize(),
            AssetType.Cash => "STR_PRISMPOINT".UiLocalize(),
            _ => null,
        };
}
