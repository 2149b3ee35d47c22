using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Ends a quest: shows its results and what they have unlocked, and returns to the map.
partial class StoryPlayerSceneConfig
{
    static IWebUI UI => WebRequest2.UI;

    MainQuestResultPopupSequenceProcessor ResultPopups => new(InitData.Tables.MenuContentsLoader);

    void ProcessEnd()
    {
        if (InitData.MainQuestData is not { } quest)
        {
            InitData.ScenarioPlayEndEvent?.Invoke();
            return;
        }
        BackBtnEnabled = false;
        switch (quest.MainQuestBase.MainQuestType)
        {
            case MainQuestType.OUTGAME_CONTENT_GUIDE:
                RequestMainQuestResult(quest.MainQuestBase.MainQuestID);
                return;
            // The lesson has already requested the results.
            case MainQuestType.OUTGAME_CONTENT_COMPLETE:
                while (InitData.Player.MainQuestManager.DequeueResultPopupSequenceData() is { } result)
                    ResultPopups.ShowRewardPopup(result);
                break;
        }
        ShowMainQuestUnlockPopup();
    }

    void RequestMainQuestResult(int questId) =>
        new WebRequest2()
            .mainQuestResult(questId)
            .SendWithReply<MainQuestResultResponse>(result =>
            {
                if (result == null)
                {
                    Exit(unlockScenario: false);
                    return;
                }
                var exp = new MainQuestResultProcessor(
                    result,
                    InitData.Player.User,
                    InitData.Player.UnlockManager
                ).Process();
                ResultPopups.ShowRewardPopup(new(exp, result.RewardList));
                ShowMainQuestUnlockPopup();
            });

    /// <summary>
    /// Announces a new episode and leaves the scene. After a song, its results have already announced the episode.
    /// </summary>
    void ShowMainQuestUnlockPopup()
    {
        var unlockedQuests = new UnlockStoryQuestIndicesFlag();
        bool hasUnlockedQuests = unlockedQuests.Get().Length > 0;
        unlockedQuests.Reset();
        var newEpisode = UnlockStoryEpisodeIndicesState.Instance.TakeNewEpisode(InitData.Player.MainQuestManager);
        bool hadSong = InitData.MainQuestData!.MainQuestBase.MainQuestType == MainQuestType.INGAME;
        if (newEpisode != null && !hadSong)
            UI.QueuePopup(
                nameof(MainQuestEpisodeUnlockPopup),
                new MainQuestEpisodeUnlockPopupParam { UnlockedData = newEpisode }
            );
        Run(CR_ExitScenarioPlayerScene(hasUnlockedQuests));
    }

    IEnumerator<object?> CR_ExitScenarioPlayerScene(bool unlockScenario)
    {
        yield return null;
        while (ScenePopupTrack.Running)
            yield return null;
        Exit(unlockScenario);
    }

    void Exit(bool unlockScenario)
    {
        ScenarioPlayer.DestroyInstance();
        UI.OpenScene(
            GameDefine.ENUM_SCENE_MAIN_QUEST,
            removedSceneCount: 1,
            new MainQuestSceneParam
            {
                InitialQuestCursor = InitData.MainQuestData!.MainQuestBase.MainQuestID,
                UnlockScenario = unlockScenario,
            }
        );
    }
}
