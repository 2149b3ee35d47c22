using Velmora.Data;

namespace Velmora;

/// <summary>The settings and the outcome of one play of a song. Created by the loading screen.</summary>
public sealed class InGameData
{
    public required StageKey StageKey { get; init; }
    public StageModeType StageMode => StageKey.StageMode;
    public StageSubModeType StageSubMode => StageKey.StageSubMode;
    public eInGameMode inGameMode { get; set; }

    /// <summary>
    /// Whether this is one of the first songs of the story. The game hits their notes and changes their lanes by
    /// itself.
    /// </summary>
    public bool IsIntroductorySong => inGameMode == eInGameMode.MainQuest && StageKey.StageId is (1 or 3 or 5);

    /// <summary>Factor for the score of each note, in ten-thousandths.</summary>
    public int NoteScoreRate { get; set; } = 10_000;

    // A built-in chart is found by its folder and file name. A downloaded one is in PTData.
    public string folderName { get; set; } = "";
    public StageDifficulty difficulty { get; set; }
    public string PTFileName { get; set; } = "";
    public byte[]? PTData { get; set; }

    /// <summary>Whether the game plays instead of the player.</summary>
    public bool isAutoPlay { get; set; }

    // How often the player got each judgement on this chart before. Automatic plays get them equally often.
    public int playData_AwesomePerfect { get; set; }
    public int playData_Awesome { get; set; }
    public int playData_Good { get; set; }
    public int playData_Break { get; set; }

    /// <summary>
    /// Settings and progress of a series of automatic plays, which all of them share. Null outside of a series.
    /// </summary>
    public AutoPlayOption? autoPlayOptionData { get; set; }

    /// <summary>
    /// Ticks between the steps in which the opponent's score grew. Null if its history is unknown.
    /// </summary>
    public List<int>? OpponentTickList { get; set; }

    /// <summary>Points that the opponent gained in each step. Null if the history is unknown.</summary>
    public List<int>? OpponentScoreList { get; set; }

    /// <summary>Whether the play has failed, because no HP were left or the player gave up.</summary>
    public bool IsGameOver { get; set; }

    /// <summary>Whether the player has paid to continue without HP.</summary>
    public bool IsContinuePlay { get; set; }
    public bool IsHighScore { get; set; }

    /// <summary>Whether the play was the player's revenge for an attack.</summary>
    public bool IsPvpRevenge { get; set; }
}
