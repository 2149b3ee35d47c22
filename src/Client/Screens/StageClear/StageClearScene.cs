using Orrik.Foundation;

namespace Velmora;

/// <summary>The result of a play: its pages one after another, what it brought, and the ways on.</summary>
[Scene(GameDefine.ENUM_SCENE_QUICK_STAGE_CLEAR), LoadingBlockDefinition(typeof(StageClearSceneLoadingBlock))]
public sealed class StageClearScene : SceneVL2<StageClearSceneConfig>;

public sealed class StageClearSceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param) =>
        new StageClearSceneInitData(
            param is [StageClearSceneParam play, ..]
                ? play
                : throw new ArgumentException("A result opens with its play.")
        );
}
