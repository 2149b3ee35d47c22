using Orrik.Foundation;

namespace Velmora;

/// <summary>Scene with the map of the story, on which each planet is an episode.</summary>
[
    Scene(GameDefine.ENUM_SCENE_MAIN_QUEST),
    LoadingBlockDefinition(typeof(MainQuestSceneLoadingBlock)),
    TransitionOverride("TYPE_B")
]
public sealed class MainQuestScene : SceneVL2<MainQuestSceneConfig>;

public sealed class MainQuestSceneInitData : SceneInitData
{
    public required int SelectedChapter { get; init; }

    /// <summary>ID of the quest to select at first, or 0 to select the one that the player has to play next.</summary>
    public required int InitialQuestCursor { get; set; }

    /// <summary>
    /// Whether the player has just finished a story that opened the next quest. Reset after the next quest was offered.
    /// </summary>
    public bool UnlockScenario { get; set; }
}

public sealed class MainQuestSceneLoadingBlock : VL2SceneLoadingBlock
{
    const int FirstChapter = 1;

    /// <summary>If a quest is given, its chapter takes precedence over the given one.</summary>
    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        var sceneParam = param is [MainQuestSceneParam given, ..] ? given : new();
        var quest = tableDataManager.MainQuestManager.GetMainQuest(sceneParam.InitialQuestCursor);
        int defaultChapter = sceneParam.SelectedChapter == 0 ? FirstChapter : sceneParam.SelectedChapter;
        return new MainQuestSceneInitData
        {
            SelectedChapter = quest?.Chapter ?? defaultChapter,
            InitialQuestCursor = quest?.MainQuestID ?? 0,
            UnlockScenario = sceneParam.UnlockScenario,
        };
    }
}
