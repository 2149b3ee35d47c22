using Velmora.Data;

namespace Velmora;

/// <summary>Parameters of the popup in which the player selects the difficulty of a song.</summary>
public sealed class PatternSelectPopupParam : PopupParam
{
    public required QuickPlaySongData StageData { get; init; }

    /// <summary>Provides the progress of the song's missions.</summary>
    public required IUserQuickPlayMapper UserQuickPlayMapper { get; init; }

    /// <summary>The difficulty to select first. If it is locked, an easier one is selected.</summary>
    public StageDifficulty InitialDifficulty { get; init; }
    public Action<StageDifficulty>? DifficultyChangeEvent { get; init; }

    /// <summary>Called with the ID of the stage when the player starts the song.</summary>
    public Action<int>? StartEvent { get; init; }
    public Action? CloseEvent { get; init; }

    /// <summary>Whether a hint about the hidden chart appears after many clicks on the cover.</summary>
    public bool ShowHiddenCommandHint { get; init; }
}

public sealed class PatternSelectPopupInitData : PopupInitData<PatternSelectPopupParam>;

public sealed class PatternSelectPopupLoadingBlock
    : PopupLoadingBlock<PatternSelectPopupParam, PatternSelectPopupInitData>;
