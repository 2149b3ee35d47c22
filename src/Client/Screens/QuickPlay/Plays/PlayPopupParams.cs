using Velmora.Data;

namespace Velmora;

/// <summary>Sets up a loop of plays, changes it, or tells what it brought.</summary>
public sealed class AutoLoopPopupParam : PopupParam
{
    /// <summary>A quick or a rank play.</summary>
    public required StageKey StageKey { get; init; }

    /// <summary>The loop that runs; null to set up a new one.</summary>
    public AutoPlayOption? AutoPlayOption { get; init; }

    /// <summary>It is over.</summary>
    public bool ShowResult { get; init; }

    /// <summary>It opens on the result of a play.</summary>
    public bool StageClearScene { get; init; }

    /// <summary>Hears what the player has set or stopped.</summary>
    public Action<AutoPlayOption>? AutoLoopOptionEvent { get; init; }
}

/// <summary>Shows the missions of a song, and what a play has done for them.</summary>
public sealed class NewMissionStatusPopupParam : PopupParam
{
    public int SongId { get; init; }

    /// <summary>Null without a play.</summary>
    public QuickMissionResult? MissionResult { get; init; }

    /// <summary>How much of them is done, 0 to 1.</summary>
    public float MissionCompleteRate { get; init; }

    /// <summary>A touch anywhere closes it.</summary>
    public bool ShowFullCloseButton { get; init; }
    public Action? CloseAction { get; init; }
}

/// <summary>One of the rewards for a rival who was beaten.</summary>
public sealed class ChallengeRewardPopupParam : PopupParam
{
    public int MissionId { get; init; }
    public required Reward Reward { get; init; }
}
