using Velmora.Data;

namespace Velmora;

/// <summary>Parameters of the popup with which the player sets up, changes or stops an auto-play loop.</summary>
public sealed class AutoLoopPopupParam : PopupParam
{
    /// <summary>The stage to repeat, which must be a quick play or a rank play.</summary>
    public required StageKey StageKey { get; init; }

    /// <summary>The running loop, or null to set up a new one.</summary>
    public AutoPlayOption? AutoPlayOption { get; init; }

    /// <summary>Whether the loop is over, so that only its rewards are shown.</summary>
    public bool ShowResult { get; init; }

    /// <summary>Whether the popup opens while the result of a play is shown, not during a play.</summary>
    public bool StageClearScene { get; init; }

    /// <summary>Called when the player has confirmed the settings or stopped the loop.</summary>
    public Action<AutoPlayOption>? AutoLoopOptionEvent { get; init; }
}

/// <summary>Parameters of the popup with the missions of a song.</summary>
public sealed class NewMissionStatusPopupParam : PopupParam
{
    public int SongId { get; init; }

    /// <summary>The progress made by the last play, or null if the popup is not shown after a play.</summary>
    public QuickMissionResult? MissionResult { get; init; }

    /// <summary>The fraction of completed missions, from 0 to 1.</summary>
    public float MissionCompleteRate { get; init; }

    /// <summary>Whether a click anywhere on the screen closes the popup.</summary>
    public bool ShowFullCloseButton { get; init; }
    public Action? CloseAction { get; init; }
}

/// <summary>Parameters of the popup with a reward for beating an opponent's record.</summary>
public sealed class ChallengeRewardPopupParam : PopupParam
{
    public int MissionId { get; init; }
    public required Reward Reward { get; init; }
}
