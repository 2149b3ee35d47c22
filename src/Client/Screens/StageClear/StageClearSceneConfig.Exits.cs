using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// The scenes that follow the last page.
partial class StageClearSceneConfig
{
    SceneHost CurrentScene => m_Scene!;

    /// <summary>
    /// Leaves the pages. A running story continues; otherwise, the manager's page or the scene of the mode opens.
    /// </summary>
    public void OpenManagerPage()
    {
        if (ScenarioPlayer.Inst?.MainQuestData is MainQuestData quest)
            CurrentScene.OpenScene(
                GameDefine.ENUM_SCENE_STORY_PLAYER,
                [new StoryPlayerSceneParam { MainQuestEpisodeId = quest.MainQuestBase.MainQuestID }]
            );
        else if (managerPagePopup != null)
            ShowManagerPage(managerPagePopup);
        else if (InitData.StageKey.StageMode == StageModeType.Adventure)
            ReturnToAdventure(InitData.Player.AdventureManager);
        else if (InitData.StageKey.StageMode == StageModeType.GhostPvp)
            ReturnToDuels();
        else
            CurrentScene.OpenScene(
                GameDefine.ENUM_SCENE_MAIN_QUEST,
                [new MainQuestSceneParam { InitialQuestCursor = InitData.CurrentStageBase.StageId }]
            );
    }

    /// <summary>
    /// Returns to the map of the adventure, and first requests its state, because the play may have changed it.
    /// </summary>
    void ReturnToAdventure(VLUAdventureManager adventures)
    {
        SceneStack.Instance.RemoveLast(2); // The map, which opens again, and the deck screen.
        if (adventures.GetCurrentSeasonInfo() is not { IsOpen: true } season)
        {
            WebRequest2.UI.QueueMessage(
                "ADVENTURE_SEASON_JUST_CLOSE_NOTICE",
                () =>
                {
                    LegendKillState.Clear();
                    // Removes the rest of the history, so that the next scene leads back to the lobby.
                    SceneStack.Instance.RemoveLast(3);
                    CurrentScene.OpenScene(GameDefine.ENUM_SCENE_ADVENTURE_SELECT);
                }
            );
            return;
        }
        var play = InitData.Play;
        var record = (play.StageData.UserStage as AdventureUserStage)?.AdventureRecord ?? new();
        // The reply may replace the record, so copy its values before the request.
        int positionId = record.PosStageId;
        int stageId = record.StageId;
        int previousHp = record.PrevHp;
        int remainingHp = record.RemainHp;
        int maxHp = (play.StageData.StageBase as AdventureStageBase)?.MaxHp ?? 0;
        new WebRequest2()
            .getStaminaInfo()
            .getAdventureInfo()
            .getAdventureRecordList(season.SeasonID)
            .LoadingRequest(
                _ =>
                    CurrentScene.OpenScene(
                        GameDefine.ENUM_SCENE_ADVENTURE_MAIN,
                        [
                            new AdventureSceneParam
                            {
                                PrvStageInfo = new(
                                    positionId,
                                    stageId,
                                    previousHp,
                                    remainingHp,
                                    adventures.GetCurrentSeasonAsset()?.LegendStageId ?? 0,
                                    maxHp,
                                    play.ClearLegend
                                ),
                                StageData = play.StageData,
                                IsClearedCurGame = play.Win,
                                FirstClear = play.FirstClear,
                            },
                        ]
                    ),
                failed: OpenLobby
            );
    }

    void ReturnToDuels()
    {
        var entry = new GhostPVPEnterProcessor(InitData.Player.GhostPVPManager);
        if (!entry.IsClosedTime())
        {
            SceneStack.Instance.RemoveLast(2); // The list of rivals, which opens again, and the deck screen.
            entry.Enter(fromMainLobby: false);
            return;
        }
        ScenePopupTrack.CloseAll();
        WebRequest2.UI.QueueMessage(
            "GRANPRIX_GHOSTPVP_END",
            () =>
            {
                SceneStack.Instance.Clear();
                OpenLobby();
            }
        );
    }

    void OpenLobby() => CurrentScene.OpenScene(GameDefine.ENUM_SCENE_MAIN);
}
