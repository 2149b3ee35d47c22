using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Where the buttons of the duels lead.
partial class GhostPVPSceneConfig
{
    /// <summary>Asks whether she wants new rivals for their price.</summary>
    public void OnRefreshBattleListButtonClick()
    {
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
        var question =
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
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                        ((GhostPVPBattleListPage)pages[0]).RefreshPvpMatchList();
                }
            )
        );
    }

    /// <summary>To the deck with which she meets this rival.</summary>
    public void MoveToStarDeckSetting(bool isRevenge, int stageId, IPvpMatchListItem rival)
    {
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

    /// <summary>As texts name it.</summary>
    public string PreferredDifficulty => new StageDifficultyConverter().DoConvertTo(Duels.GetPreferDifficulty());

    void OnClickOpenPreferDifficultyPopup() =>
        ShowPopup<GhostPVPSongDifficultySelectPopup>(
            new GhostPVPSongDifficultySelectPopupParam
            {
                ChangeAction = _ =>
                {
                    Toast.Instance.ShowMiddleToast(
                        "GHOSTPVP_SELECT_DIFFICULTY_COMPLETE".UiLocalize(PreferredDifficulty)
                    );
                    view.ApplyPreferDifficulty(Duels);
                },
            }
        );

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
                    if (plays != null)
                        ShowPopup<GhostPVPSongRecordPopup>(
                            new GhostPVPSongRecordPopupParam { RecordList = plays.PlayList ?? [] }
                        );
                }
            );

    void OnRehearsalButtonClick() =>
        m_Scene!.OpenScene(GameDefine.ENUM_SCENE_PVP_REHEARSAL, [new GhostPVPRehearsalSceneParam()]);

    /// <summary>Null for what can't pay for rivals.</summary>
    static string? GetCurrencyName(AssetType currency) =>
        currency switch
        {
            AssetType.Gold => "STR_GOLD".UiLocalize(),
            AssetType.Cash => "STR_PRISMPOINT".UiLocalize(),
            _ => null,
        };
}
