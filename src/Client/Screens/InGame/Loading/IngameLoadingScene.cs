using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Loads the playfield, the music and the chart of a play, and shows a tip meanwhile.</summary>
[Scene(GameDefine.ENUM_SCENE_INGAME_LOADING), LoadingBlockDefinition(typeof(IngameLoadingSceneLoadingBlock))]
public sealed class IngameLoadingScene : SceneVL2<IngameLoadingSceneConfig>;

public sealed class IngameLoadingSceneInitData : SceneInitData
{
    public required IngameLoadingSceneParam Play { get; init; }

    /// <summary>Score history of the opponent in a duel. Empty in all other modes.</summary>
    public string PlayData => Play.StageKey.StageMode == StageModeType.GhostPvp ? Play.PlayData : "";
}

public sealed class IngameLoadingSceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param) =>
        new IngameLoadingSceneInitData { Play = (IngameLoadingSceneParam)param[0]! };
}
