using Velmora.Data;

namespace Velmora;

/// <summary>Determines which charts of a song the player can play.</summary>
/// <param name="isHardUnlocked">Whether the player has unlocked the difficulty "hard".</param>
/// <param name="questDifficulty">
/// During a quest of the story, the only difficulty that can be played, otherwise null.
/// </param>
public sealed class SongCharts(QuickPlaySongData song, bool isHardUnlocked, StageDifficulty? questDifficulty = null)
{
    public static StageDifficulty[] RegularDifficulties { get; } =
    [StageDifficulty.SD_EASY, StageDifficulty.SD_NORMAL, StageDifficulty.SD_HARD, StageDifficulty.SD_EXPERT];

    public IGameRecord? GetRecord(StageDifficulty difficulty) =>
        song.UserSong.UserStages.GetValueOrDefault(difficulty)?.Record;

    public bool HasChart(StageDifficulty difficulty) => song.SongBase.StageBases.ContainsKey(difficulty);

    /// <summary>Returns whether a difficulty is locked. "Expert" is unlocked by playing the song on "hard".</summary>
    public bool IsLocked(StageDifficulty difficulty)
    {
        if (questDifficulty != null)
            return difficulty != questDifficulty;
        return difficulty switch
        {
            StageDifficulty.SD_HARD => !isHardUnlocked,
            StageDifficulty.SD_EXPERT => GetRecord(StageDifficulty.SD_HARD) == null,
            _ => false,
        };
    }

    /// <summary>
    /// Returns the difficulty to select first: the highest unlocked one that does not exceed the requested difficulty,
    /// otherwise the lowest available one. The story always uses the lowest difficulty.
    /// </summary>
    public StageDifficulty GetInitialDifficulty(StageDifficulty requested, bool inStory)
    {
        var highest = inStory ? StageDifficulty.SD_EASY : requested;
        StageDifficulty[] unlocked =
        [
            .. RegularDifficulties.Where(difficulty => HasChart(difficulty) && !IsLocked(difficulty)),
        ];
        var lowest = unlocked.Length > 0 ? unlocked[0] : RegularDifficulties.FirstOrDefault(HasChart);
        return unlocked.LastOrDefault(difficulty => difficulty <= highest, lowest);
    }

    /// <summary>Returns whether the player has achieved the best grade and a full combo.</summary>
    public bool IsMastered(StageDifficulty difficulty) =>
        GetRecord(difficulty) is { Class: ClassType.ClassSS, ClearType: >= PlayRecordRules.FullCombo };

    /// <summary>
    /// Returns whether the player has mastered all four difficulties and can therefore find the hidden chart.
    /// </summary>
    public bool CanOpenHiddenPattern() => RegularDifficulties.All(IsMastered);
}
