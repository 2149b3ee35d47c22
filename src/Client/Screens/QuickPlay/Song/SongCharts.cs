using Velmora.Data;

namespace Velmora;

/// <summary>Which charts of a song the player can play.</summary>
/// <param name="isHardOpen">Whether she has come far enough for hard charts.</param>
/// <param name="ofStory">The only one that the story plays, while one runs.</param>
public sealed class SongCharts(QuickPlaySongData song, bool isHardOpen, StageDifficulty? ofStory = null)
{
    public static StageDifficulty[] Ordinary { get; } =
    [StageDifficulty.SD_EASY, StageDifficulty.SD_NORMAL, StageDifficulty.SD_HARD, StageDifficulty.SD_EXPERT];

    public IGameRecord? RecordOf(StageDifficulty difficulty) =>
        song.UserSong.UserStages.GetValueOrDefault(difficulty)?.Record;

    public bool Has(StageDifficulty difficulty) => song.SongBase.StageBases.ContainsKey(difficulty);

    /// <summary>Expert opens with the first play on hard.</summary>
    public bool IsLocked(StageDifficulty difficulty) =>
        ofStory != null
            ? difficulty != ofStory
            : difficulty switch
            {
                StageDifficulty.SD_HARD => !isHardOpen,
                StageDifficulty.SD_EXPERT => RecordOf(StageDifficulty.SD_HARD) == null,
                _ => false,
            };

    /// <summary>
    /// The highest open one that isn't above the wish, else the lowest that there is. A story begins with the first.
    /// </summary>
    public StageDifficulty Offer(StageDifficulty wish, bool inStory)
    {
        if (inStory)
            wish = StageDifficulty.SD_EASY;
        StageDifficulty[] open = [.. Ordinary.Where(difficulty => Has(difficulty) && !IsLocked(difficulty))];
        return open.LastOrDefault(difficulty => difficulty <= wish, open.FirstOrDefault(Ordinary.FirstOrDefault(Has)));
    }

    /// <summary>With the best grade, and without a break.</summary>
    public bool IsMastered(StageDifficulty difficulty) =>
        RecordOf(difficulty) is { Class: ClassType.ClassSS, ClearType: >= Records.AllCombo };

    /// <summary>Who has mastered them all may find the hidden one.</summary>
    public bool CanOpenHiddenPattern() => Ordinary.All(IsMastered);
}
