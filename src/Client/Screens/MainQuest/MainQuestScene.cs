using Orrik.Foundation;

namespace Velmora;

/// <summary>The map of the story, planet by planet.</summary>
[
    Scene(GameDefine.ENUM_SCENE_MAIN_QUEST),
    LoadingBlockDefinition(typeof(MainQuestSceneLoadingBlock)),
    TransitionOverride("TYPE_B")
]
public sealed class MainQuestScene : SceneVL2<MainQuestSceneConfig>;

public sealed class MainQuestSceneInitData : SceneInitData
{
    public required int SelectedChapter { get; init; }

    /// <summary>The quest that it opens with; 0 for the one that comes next.</summary>
    public required int InitialQuestCursor { get; init; }

    /// <summary>A story has just opened the next quest. Until the player was asked about it.</summary>
    public bool UnlockScenario { get; set; }
}

public sealed class MainQuestSceneLoadingBlock : VL2SceneLoadingBlock
{
    const int FirstChapter = 1;

    /// <summary>A quest also tells the chapter.</summary>
    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        var sceneParam = param is [MainQuestSceneParam given, ..] ? given : new();
        var quest = tableDataManager.MainQuestManager.GetMainQuest(sceneParam.InitialQuestCursor);
        return new MainQuestSceneInitData
        {
            SelectedChapter =
                quest?.Chapter ?? (sceneParam.SelectedChapter == 0 ? FirstChapter : sceneParam.SelectedChapter),
            InitialQuestCursor = quest?.MainQuestID ?? 0,
            UnlockScenario = sceneParam.UnlockScenario,
        };
    }
}
