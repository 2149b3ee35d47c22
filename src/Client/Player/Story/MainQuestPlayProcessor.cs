using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Starts a quest of the story: its talk first, then the story itself, or the map again for who leaves.
/// </summary>
public sealed class MainQuestPlayProcessor(VLUMainQuestManager quests)
{
    /// <summary>
    /// Plays the talk that opens a quest and tells whether it came to its end (true) or was left. The player of stories
    /// sets it; without one each talk ends at once.
    /// </summary>
    public static Action<MainQuestData, Action<bool>> PlayTalk { get; set; } = static (_, closed) => closed(true);

    public void StartMainQuest(int questId) => Start(quests.GetMainQuestData(questId));

    /// <summary>From the map, where the quest is no news any more.</summary>
    public void StartMainQuest(MainQuestData quest)
    {
        Start(quest);
        NewMaker.mainStory.SetIsNew(quest.MainQuestBase.Chapter, quest.MainQuestBase.MainQuestID, false);
    }

    /// <summary>
    /// From here no way leads back to the screens before. Who leaves a lesson after its deed has done it: she is told
    /// what it brought.
    /// </summary>
    void Start(MainQuestData quest) =>
        PlayTalk(
            quest,
            isFinished =>
            {
                int questId = quest.MainQuestBase.MainQuestID;
                if (isFinished || quests.HasUnseenResults(quest))
                    WebRequest2.UI.OpenScene(
                        GameDefine.ENUM_SCENE_STORY_PLAYER,
                        removedSceneCount: int.MaxValue,
                        new StoryPlayerSceneParam { MainQuestEpisodeId = questId, ForEndProcess = true }
                    );
                else
                    WebRequest2.UI.OpenScene(
                        GameDefine.ENUM_SCENE_MAIN_QUEST,
                        removedSceneCount: int.MaxValue,
                        new MainQuestSceneParam { InitialQuestCursor = questId }
                    );
            }
        );
}
