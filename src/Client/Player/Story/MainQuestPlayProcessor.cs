using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Starts a quest of the story: plays its opening dialogue and then opens the story. If the player leaves the dialogue,
/// opens the map instead.
/// </summary>
public sealed class MainQuestPlayProcessor(VLUMainQuestManager quests)
{
    /// <summary>
    /// Plays the opening dialogue of a quest. The callback gets true at the end of the dialogue, or false if the player
    /// has left it. The screen that plays dialogues sets this delegate. By default, there is no dialogue.
    /// </summary>
    public static Action<MainQuestData, Action<bool>> PlayTalk { get; set; } = static (_, closed) => closed(true);

    public void StartMainQuest(int questId) => Start(quests.GetMainQuestData(questId));

    /// <summary>Starts a quest from the map, and removes its badge.</summary>
    public void StartMainQuest(MainQuestData quest)
    {
        Start(quest);
        NewMaker.mainStory.SetIsNew(quest.MainQuestBase.Chapter, quest.MainQuestBase.MainQuestID, false);
    }

    /// <summary>
    /// Plays the dialogue and opens the next scene. The player can't go back to earlier scenes. If they leave a lesson
    /// after completing its task, the quest is completed: the story then shows its results.
    /// </summary>
    void Start(MainQuestData quest) => PlayTalk(quest, isFinished => OpenNextScene(quest, isFinished));

    void OpenNextScene(MainQuestData quest, bool isTalkFinished)
    {
        int questId = quest.MainQuestBase.MainQuestID;
        if (isTalkFinished || quests.HasUnseenResults(quest))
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
}
