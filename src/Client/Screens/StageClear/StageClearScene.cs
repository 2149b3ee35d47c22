using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Shows the results of a play on one or more pages, with popups about the rewards, and then what to do next.
/// </summary>
[Scene(GameDefine.ENUM_SCENE_QUICK_STAGE_CLEAR), LoadingBlockDefinition(typeof(StageClearSceneLoadingBlock))]
public sealed class StageClearScene : SceneVL2<StageClearSceneConfig>;

public sealed class StageClearSceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param) =>
        param is [StageClearSceneParam play, ..]
            ? new StageClearSceneInitData(play)
            : throw new ArgumentException(
                $"The scene with the results of a play needs a {nameof(StageClearSceneParam)} as its first parameter.",
                nameof(param)
            );
}
