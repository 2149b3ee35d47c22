using Velmora.Data;

namespace Velmora;

/// <summary>Opens the list of songs.</summary>
public sealed class QuickPlaySceneParam : SceneParam
{
    /// <summary>The event's dungeon; 0 for all songs.</summary>
    public int StageCategoryId { get; init; }

    /// <summary>The chosen song; 0 for the one of last time.</summary>
    public int SelectedSongId { get; init; }

    /// <summary>Its charts are offered at once.</summary>
    public bool OpenPatternSelectPopup { get; init; }
}

/// <summary>Sets up a loop of plays, changes it, or tells what it brought.</summary>
public sealed class AutoLoopPopupParam : PopupParam
{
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

/// <summary>How far a play has brought the missions of its song.</summary>
public sealed class NewMissionStatusPopupParam : PopupParam
{
    public int SongId { get; init; }
    public required QuickMissionResult MissionResult { get; init; }

    /// <summary>A touch anywhere closes it.</summary>
    public bool ShowFullCloseButton { get; init; }
    public Action? CloseAction { get; init; }
}

/// <summary>One of the rewards for a rival who was beaten in a song.</summary>
public sealed class ChallengeRewardPopupParam : PopupParam
{
    public int MissionId { get; init; }
    public required Reward Reward { get; init; }
}
