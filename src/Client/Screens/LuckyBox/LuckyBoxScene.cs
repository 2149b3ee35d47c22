using Orrik.Foundation;

namespace Velmora;

/// <summary>Boxes of which the player may open a few a day.</summary>
[Scene(GameDefine.ENUM_SCENE_LUCKYBOX), LoadingBlockDefinition(typeof(LuckyBoxSceneLoadingBlock))]
public sealed class LuckyBoxScene : SceneVL2<LuckyBoxSceneConfig>;

public sealed class LuckyBoxSceneParam : SceneParam;

public sealed class LuckyBoxSceneInitData : SceneInitData
{
    /// <summary>A story has boxes of its own.</summary>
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
