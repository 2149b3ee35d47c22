namespace Velmora;

/// <summary>What is told to the server of a play that is over. The play's own data answers it.</summary>
public interface IFinishedPlay
{
    // Notes by judgement, from the best to the missed ones.
    uint AwesomePerfectCount { get; }
    uint AwesomeCount { get; }
    uint GoodCount { get; }
    uint BreakCount { get; }
    uint MaxCombo { get; }

    // Notes that were hit, by their kind.
    uint NormalNoteCount { get; }
    uint LongNoteCount { get; }
    uint VibratoNoteCount { get; }
    uint FlickNoteCount { get; }
    uint SlideNoteCount { get; }

    int Score { get; }
    int HP { get; }
    int HPMax { get; }

    /// <summary>The slot that leads, from 0.</summary>
    int LeaderIndex { get; }
    int LeaderSkillCount { get; }
    int GoldStrike { get; }

    /// <summary>Every change of the score, in the play log's code.</summary>
    string ScoreLog { get; }
}
