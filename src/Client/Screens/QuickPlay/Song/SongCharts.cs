using Velmora.Data;

namespace Velmora;

/// <summary>Which charts of a song the player can play.</summary>
/// <param name="isHardUnlocked">Whether she has come far enough for hard charts.</param>
/// <param name="questDifficulty">The only one that the story plays, while one runs.</param>
public sealed class SongCharts(QuickPlaySongData song, bool isHardUnlocked, StageDifficulty? questDifficulty = null)
{
    public static StageDifficulty[] RegularDifficulties { get; } =
    [StageDifficulty.SD_EASY, StageDifficulty.SD_NORMAL, StageDifficulty.SD_HARD, StageDifficulty.SD_EXPERT];

    public IGameRecord? GetRecord(StageDifficulty difficulty) =>
        song.UserSong.UserStages.GetValueOrDefault(difficulty)?.Record;

    public bool HasChart(StageDifficulty difficulty) => song.SongBase.StageBases.ContainsKey(difficulty);

    /// <summary>Expert opens with the first play on hard.</summary>
    public bool IsLocked(StageDifficulty difficulty) =>
        questDifficulty != null
            ? difficulty != questDifficulty
            : difficulty switch
            {
                StageDifficulty.SD_HARD => !isHardUnlocked,
                StageDifficulty.SD_EXPERT => GetRecord(StageDifficulty.SD_HARD) == null,
                _ => false,
            };

    /// <summary>
    /// The highest open one that isn't above the wish, else the lowest that there is. A story begins with the first.
    /// </summary>
    public StageDifficulty GetInitialDifficulty(StageDifficulty requested, bool inStory)
    {
        if (inStory)
            requested = StageDifficulty.SD_EASY;
        StageDifficulty[] unlocked =
        [
            .. RegularDifficulties.Where(difficulty => HasChart(difficulty) && !IsLocked(difficulty)),
        ];
        return unlocked.LastOrDefault(
            difficulty => difficulty <= requested,
            unlocked.FirstOrDefault(RegularDifficulties.FirstOrDefault(HasChart))
        );
    }

    /// <summary>With the best grade, and without a break.</summary>
    public bool IsMastered(StageDifficulty difficulty) =>
        GetRecord(difficulty) is { Class: ClassType.ClassSS, ClearType: >= PlayRecordRules.FullCombo };

    /// <summary>Who has mastered them all may find the hidden one.</summary>
    public bool CanOpenHiddenPattern() => RegularDifficulties.All(IsMastered);
}
