using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Loads a play: field, song and chart. Meanwhile the player reads a tip.</summary>
[Scene(GameDefine.ENUM_SCENE_INGAME_LOADING), LoadingBlockDefinition(typeof(IngameLoadingSceneLoadingBlock))]
public sealed class IngameLoadingScene : SceneVL2<IngameLoadingSceneConfig>;

public sealed class IngameLoadingSceneInitData : SceneInitData
{
    public required IngameLoadingSceneParam Play { get; init; }

    /// <summary>The log of the opponent in a duel; empty in all other plays.</summary>
    public string PlayData => Play.StageKey.StageMode == StageModeType.GhostPvp ? Play.PlayData : "";
}

public sealed class IngameLoadingSceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param) =>
        new IngameLoadingSceneInitData { Play = (IngameLoadingSceneParam)param[0]! };
}
