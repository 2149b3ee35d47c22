using Orrik.Foundation;

namespace Velmora;

/// <summary>Songs to warm up for the duels of a week.</summary>
[Scene(GameDefine.ENUM_SCENE_PVP_REHEARSAL), LoadingBlockDefinition(typeof(GhostPVPRehearsalSceneLoadingBlock))]
public sealed class GhostPVPRehearsalScene : SceneVL2<GhostPVPRehearsalSceneConfig>;

public sealed class GhostPVPRehearsalSceneInitData : SceneInitData
{
    /// <summary>Then this screen leads on to the duels.</summary>
    public bool FromMainLobby { get; init; }

    /// <summary>What the last rehearsal earned, until it was told.</summary>
    public bool RewardExists { get; set; }
    public int RewardPeakPoint { get; init; }
}

public sealed class GhostPVPRehearsalSceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        var states = GameStateManager.Instance;
        var reward = states.GetState<RehearsalRewardState>();
        states.ClearState<RehearsalRewardState>();
        return new GhostPVPRehearsalSceneInitData
        {
            FromMainLobby = states.GetState<RehearsalFromMainLobbyState>().FromMainLobby,
            RewardExists = reward.RewardExists,
            RewardPeakPoint = reward.PeakPoint,
        };
    }
}
