namespace Velmora;

/// <summary>The outcome of a finished play, as it is sent to the server.</summary>
public interface IFinishedPlay
{
    // Number of judgements, from the best one to missed notes.
    uint AwesomePerfectCount { get; }
    uint AwesomeCount { get; }
    uint GoodCount { get; }
    uint BreakCount { get; }
    uint MaxCombo { get; }

    // Number of notes that were hit, by their kind.
    uint NormalNoteCount { get; }
    uint LongNoteCount { get; }
    uint VibratoNoteCount { get; }
    uint FlickNoteCount { get; }
    uint SlideNoteCount { get; }

    int Score { get; }
    int HP { get; }
    int HPMax { get; }

    /// <summary>Slot of the leader in the deck, from 0.</summary>
    int LeaderIndex { get; }

    // Counters for skills. No skill changes them, so they are always 0.
    int LeaderSkillCount { get; }
    int GoldStrike { get; }

    /// <summary>Every change of the score, encoded by <see cref="ScoreLogger"/>.</summary>
    string ScoreLog { get; }
}
