using Velmora.Data;

namespace Velmora;

/// <summary>A finished play, with all values that are needed to update records and missions.</summary>
public interface IPlayedStage : IFinishedPlay
{
    StageModeType StageMode { get; }
    ICommonStageBase CurrentStage { get; }

    /// <summary>The four slots of the deck. Empty slots are null.</summary>
    IReadOnlyList<DeckListItem?> Deck { get; }

    bool IsGameOver { get; }
    bool IsPvpRevenge { get; }
    bool IsAutoPlay { get; }

    /// <summary>Whether the player continued after their HP had run out.</summary>
    bool IsContinuePlay { get; }

    /// <summary>Whether the play has beaten the best score. Set when the record of the stage is updated.</summary>
    bool IsHighScore { get; set; }
}
