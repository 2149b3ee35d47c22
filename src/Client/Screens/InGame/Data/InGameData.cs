using Velmora.Data;

namespace Velmora;

/// <summary>What one play is about, and what became of it. It is made while the play loads.</summary>
public sealed class InGameData
{
    public required StageKey StageKey { get; init; }
    public StageModeType StageMode => StageKey.StageMode;
    public StageSubModeType StageSubMode => StageKey.StageSubMode;
    public eInGameMode inGameMode { get; set; }

    /// <summary>A quest with which the story begins: its notes and its lines play themselves.</summary>
    public bool IsIntroductorySong => inGameMode == eInGameMode.MainQuest && StageKey.StageId is (1 or 3 or 5);

    /// <summary>In ten thousandths.</summary>
    public int NoteScoreRate { get; set; } = 10_000;

    // The chart: its place among the built-in ones, or its bytes when it was downloaded.
    public string folderName { get; set; } = "";
    public StageDifficulty difficulty { get; set; }
    public string PTFileName { get; set; } = "";
    public byte[]? PTData { get; set; }

    /// <summary>The game plays, and judges as often as the player did: these are her counts.</summary>
    public bool isAutoPlay { get; set; }
    public int playData_AwesomePerfect { get; set; }
    public int playData_Awesome { get; set; }
    public int playData_Good { get; set; }
    public int playData_Break { get; set; }

    /// <summary>Shared with the stage and with all plays of the loop.</summary>
    public AutoPlayOption? autoPlayOptionData { get; set; }

    /// <summary>
    /// How the score of a rival grew: the ticks and the points of each step. Null where it isn't known.
    /// </summary>
    public List<int>? OpponentTickList { get; set; }
    public List<int>? OpponentScoreList { get; set; }

    // What became of it.
    public bool IsGameOver { get; set; }
    public bool IsContinuePlay { get; set; }
    public bool IsHighScore { get; set; }
    public bool IsPvpRevenge { get; set; }
}
