using Orrik.Foundation;

namespace Velmora;

/// <summary>Screen with the songs that the player can rehearse before the duels of the week.</summary>
[Scene(GameDefine.ENUM_SCENE_PVP_REHEARSAL), LoadingBlockDefinition(typeof(GhostPVPRehearsalSceneLoadingBlock))]
public sealed class GhostPVPRehearsalScene : SceneVL2<GhostPVPRehearsalSceneConfig>;

public sealed class GhostPVPRehearsalSceneInitData : SceneInitData
{
    /// <summary>
    /// Whether the player came from the lobby and wants to go on to the duels. The screen then has a button for it.
    /// </summary>
    public bool FromMainLobby { get; init; }

    /// <summary>Whether the last rehearsal has earned a reward that was not shown yet.</summary>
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
