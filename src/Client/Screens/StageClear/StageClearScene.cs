using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>The result of a play: its pages one after another, what it brought, and the ways on.</summary>
[Scene(GameDefine.ENUM_SCENE_QUICK_STAGE_CLEAR), LoadingBlockDefinition(typeof(StageClearSceneLoadingBlock))]
public sealed class StageClearScene : SceneVL2<StageClearSceneConfig>;

public sealed class StageClearSceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        var play = (StageClearSceneParam)param[0]!;
        var player = userDataManager;
        return new StageClearSceneInitData
        {
            Play = play,
            UserStageMapper = play.StageKey.StageMode switch
            {
                StageModeType.Quick => player.QuickPlayManager,
                StageModeType.Rank => player.RankPlayManager,
                StageModeType.GhostPvp => player.GhostPVPManager,
                StageModeType.MainQuest => player.MainQuestManager,
                StageModeType.Adventure => player.AdventureManager,
                var mode => throw new NotSupportedException($"A play of mode {mode} has no result."),
            },
        };
    }
}
