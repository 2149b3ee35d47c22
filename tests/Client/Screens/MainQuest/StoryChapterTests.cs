using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Checks what the map shows of a chapter. In the test data, each letter is a quest: cleared (C), unlocked (U) or
/// locked (L). Lower-case letters are side quests, and bars separate the episodes.
/// </summary>
public class StoryChapterTests
{
    /// <param name="states">The expected state of each episode.</param>
    /// <param name="shown">Expected number of visible episodes.</param>
    /// <param name="next">Expected ID of the quest that is shown first. Quests are numbered from 1, in hexadecimal.</param>
    /// <param name="listed">The expected IDs of the quests in each episode.</param>
    [Theory]
    [InlineData("CC|UL|LL", "CUL", 3, "3", "12|34|56")]
    [InlineData("UL|LL|LL|LL|LL", "ULLLL", 2, "1", "12|34|56|78|9A")]
    [InlineData("CCu|UL", "CU", 2, "3", "123|45")] // The episode is complete, but its side quest comes next.
    [InlineData("ClCu|LL", "CL", 2, "4", "134|56")] // Locked side quests are not listed.
    [InlineData("CC|Cc", "CC", 2, "4", "12|34")]
    [InlineData("LL|LL", "UL", 2, "1", "12|34")]
    [InlineData("UL|l", "UL", 2, "1", "12|")]
    [InlineData("", "", 0, null, "")]
    public void Episodes_open_one_after_another(string story, string states, int shown, string? next, string listed)
    {
        var chapter = CreateChapter(story);
        Assert.Equal(states, string.Concat(chapter.Episodes.Select(static episode => GetLetter(episode.State))));
        Assert.Equal(
            (shown, next),
            (chapter.VisibleEpisodes.Count, chapter.Focus == null ? null : $"{chapter.Focus.Row.MainQuestID:X}")
        );
        Assert.Equal(
            listed,
            string.Join(
                '|',
                chapter.Episodes.Select(static episode =>
                    string.Concat(episode.MainQuestDataList.Select(static quest => $"{quest.Row.MainQuestID:X}"))
                )
            )
        );
    }

    static char GetLetter(StageState state) =>
        state switch
        {
            StageState.ST_COMPLETED => 'C',
            StageState.ST_UNLOCKED => 'U',
            _ => 'L',
        };

    static StoryChapter CreateChapter(string story)
    {
        string[] episodes = story == "" ? [] : story.Split('|');
        List<MainQuestData> quests = [];
        foreach (var (index, letters) in episodes.Index())
        foreach (char letter in letters)
        {
            int id = quests.Count + 1;
            MainQuestBase row = new()
            {
                MainQuestID = id,
                EpisodeID = index + 1,
                MainQuestSequence = id,
                UniqueSequence = id,
                PositionInfo = new() { QuestType = char.IsLower(letter) ? "sub" : "main" },
            };
            quests.Insert(
                0,
                new(
                    row,
                    new(row)
                    {
                        State = char.ToUpperInvariant(letter) switch
                        {
                            'C' => StageState.ST_COMPLETED,
                            'U' => StageState.ST_UNLOCKED,
                            _ => StageState.ST_LOCKED,
                        },
                    },
                    null
                )
            );
        }
        return new(
            quests,
            [.. episodes.Select(static (_, index) => new MainQuestEpisodeBase { EpisodeID = index + 1, Chapter = 1 })]
        );
    }
}
