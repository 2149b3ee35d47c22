/*
 * Supplies tests with a finished play as plain data, without running a stage. Properties with an
 * initializer can be changed by an object initializer or a with expression, and Judgments then
 * evaluates the counts of that very instance.
 */
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The result of a play with 500 notes. Tests can change its values.</summary>
sealed record PlayedStage : IPlayedStage
{
    /// <summary>
    /// The four judgment counts add up to the 500 notes: 300 + 150 + 40 + 10. A test that changes
    /// one has to change another to keep the total.
    /// </summary>
    public uint AwesomePerfectCount { get; init; } = 300;
    public uint AwesomeCount { get; init; } = 150;
    public uint GoodCount { get; init; } = 40;
    public uint BreakCount { get; init; } = 10;
    public uint MaxCombo { get; init; } = 250;
    public uint NormalNoteCount { get; init; } = 7;
    public uint LongNoteCount { get; init; } = 5;
    public uint VibratoNoteCount { get; init; } = 1;
    public uint FlickNoteCount { get; init; } = 4;
    public uint SlideNoteCount { get; init; } = 3;
    public int Score { get; init; } = 500_000;
    public int HP { get; init; } = 1000;
    public int HPMax { get; init; } = 2000;
    public int LeaderIndex => 0;
    public int LeaderSkillCount { get; init; } = 2;
    public int GoldStrike => 0;
    public string ScoreLog => "";

    public StageModeType StageMode { get; init; } = StageModeType.Quick;
    public ICommonStageBase CurrentStage { get; init; } = new StageBase();
    /// <summary>
    /// Four slots, all null.
    /// </summary>
    public IReadOnlyList<DeckListItem?> Deck { get; init; } = new DeckListItem?[4];
    public bool IsGameOver { get; init; }
    public bool IsPvpRevenge { get; init; }
    public bool IsAutoPlay { get; init; }
    public bool IsContinuePlay { get; init; }
    public bool IsHighScore { get; set; }

    public JudgmentResultProcessor Judgments => new(this);
}
