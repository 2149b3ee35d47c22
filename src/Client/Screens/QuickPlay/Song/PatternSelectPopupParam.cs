using Velmora.Data;

namespace Velmora;

/// <summary>A song to play, and who hears what the player does with it.</summary>
public sealed class PatternSelectPopupParam : PopupParam
{
    public required QuickPlaySongData StageData { get; init; }

    /// <summary>A story has its own songs.</summary>
    public required IUserQuickPlayMapper UserQuickPlayMapper { get; init; }

    /// <summary>Offered first, if she can play it.</summary>
    public StageDifficulty InitialDifficulty { get; init; }
    public Action<StageDifficulty>? DifficultyChangeEvent { get; init; }

    /// <summary>Gets the stage to play.</summary>
    public Action<int>? StartEvent { get; init; }
    public Action? CloseEvent { get; init; }

    /// <summary>Whoever taps the jacket long enough learns that there is something to find.</summary>
    public bool ShowHiddenCommandHint { get; init; }
}

public sealed class PatternSelectPopupInitData : PopupInitData<PatternSelectPopupParam>;

public sealed class PatternSelectPopupLoadingBlock
    : PopupLoadingBlock<PatternSelectPopupParam, PatternSelectPopupInitData>;
