using Orrik.Foundation;

namespace Velmora;

/// <summary>The scene with the lucky boxes, of which the player can open a few per day.</summary>
[Scene(GameDefine.ENUM_SCENE_LUCKYBOX), LoadingBlockDefinition(typeof(LuckyBoxSceneLoadingBlock))]
public sealed class LuckyBoxScene : SceneVL2<LuckyBoxSceneConfig>;

public sealed class LuckyBoxSceneParam : SceneParam;

public sealed class LuckyBoxSceneInitData : SceneInitData
{
    /// <summary>
    /// The source of the draws. During a quest of the story, they belong to the quest and cost none of the player's
    /// draws.
    /// </summary>
    public required IUserRouletteMapper UserRouletteMapper { get; init; }
}

public sealed class LuckyBoxSceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param) =>
        new LuckyBoxSceneInitData
        {
            UserRouletteMapper = ScenarioPlayer.Inst?.MainQuestData is { } quest
                ? new MainQuestRouletteWrapper(quest, userDataManager)
                : userDataManager.RouletteManager,
        };
}
