using Velmora.Data;

namespace Velmora;

/// <summary>
/// A play that is over, with all that records and missions ask of it. The play's own data answers it.
/// </summary>
public interface IPlayedStage : IFinishedPlay
{
    StageModeType StageMode { get; }
    ICommonStageBase CurrentStage { get; }

    /// <summary>Its four slots; an empty one is null.</summary>
    IReadOnlyList<DeckListItem?> Deck { get; }

    bool IsGameOver { get; }
    bool IsPvpRevenge { get; }
    bool IsAutoPlay { get; }

    /// <summary>The player went on after the HP had run out.</summary>
    bool IsContinuePlay { get; }

    /// <summary>Set once the result was compared with the best one.</summary>
    bool IsHighScore { get; set; }
}
