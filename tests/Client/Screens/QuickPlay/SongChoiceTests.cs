using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests the order of the song list and the difficulties that are offered for a song.</summary>
public class SongChoiceTests
{
    static readonly SortOrder.OrderType descending = SortOrder.OrderType.DESC;
    static readonly SortOrder.OrderType ascending = SortOrder.OrderType.ASC;

    /// <summary>
    /// The arguments are the ID, sequence, name, element, fraction of completed missions and state. The songs are
    /// deliberately unordered.
    /// </summary>
    static readonly QuickPlaySongData[] songs =
    [
        CreateSong(3, 4, "Bells", ElementType.EL_DANCE, 0.5f),
        CreateSong(6, 2, "Zoo", ElementType.EL_VOCAL, 1, StageState.ST_LOCKED),
        CreateSong(1, 1, "Cliff", ElementType.EL_SESSION, 0),
        CreateSong(5, 3, "Attic", ElementType.EL_VOCAL, 0.5f),
        CreateSong(4, 6, "Dunes", ElementType.EL_DANCE, 1),
        CreateSong(2, 5, "Aster", ElementType.EL_VOCAL, 0, StageState.ST_LOCKED),
    ];

    /// <summary>
    /// The expected IDs for each order. In descending order, the list begins with the first song of the tables. Songs
    /// that were played recently come first in both orders.
    /// </summary>
    public static TheoryData<SongList.SortCriterion, SortOrder.OrderType, int[]> Orders =>
        new()
        {
            { SongList.SortCriterion.Sequence, descending, [1, 5, 3, 4] },
            { SongList.SortCriterion.Sequence, ascending, [4, 3, 5, 1] },
            { SongList.SortCriterion.Missions, descending, [4, 5, 3, 1] },
            { SongList.SortCriterion.Missions, ascending, [1, 3, 5, 4] },
            { SongList.SortCriterion.Name, descending, [4, 1, 3, 5] },
            { SongList.SortCriterion.Name, ascending, [5, 3, 1, 4] },
            { SongList.SortCriterion.Recent, descending, [4, 1, 5, 3] },
            { SongList.SortCriterion.Recent, ascending, [4, 1, 3, 5] },
            { SongList.SortCriterion.Element, descending, [1, 3, 4, 5] },
            { SongList.SortCriterion.Element, ascending, [5, 4, 3, 1] },
        };

    [Theory]
    [MemberData(nameof(Orders))]
    public void Only_unlocked_songs_are_sorted_by_the_selected_criterion(
        SongList.SortCriterion choice,
        SortOrder.OrderType order,
        int[] expected
    )
    {
        var list = new SongList(songs, history: [4, 1, 6]);
        list.Sort(choice, order);
        Assert.Equal(expected, list.Unlocked.Select(static item => item.SongId));
        Assert.Equal([6, 2], list.Locked.Select(static item => item.SongId));
    }

    [Theory]
    [InlineData(9, SongList.SortCriterion.Sequence)]
    [InlineData(-1, SongList.SortCriterion.Sequence)]
    [InlineData(4, SongList.SortCriterion.Element)]
    public void An_invalid_stored_criterion_becomes_the_first_one(int stored, SongList.SortCriterion expected) =>
        Assert.Equal(expected, SongList.ToSortCriterion(stored));

    [Theory]
    // "Expert" is locked because the song was never played on "hard".
    [InlineData("Easy, Normal, Hard, Expert", "", true, StageDifficulty.SD_EXPERT, false, StageDifficulty.SD_HARD)]
    [InlineData(
        "Easy, Normal, Hard, Expert",
        "Hard",
        true,
        StageDifficulty.SD_EXPERT,
        false,
        StageDifficulty.SD_EXPERT
    )]
    [InlineData("Easy, Normal, Hard, Expert", "Hard", true, StageDifficulty.SD_SC, false, StageDifficulty.SD_EXPERT)]
    // The player has not unlocked "hard" yet.
    [InlineData("Easy, Normal, Hard, Expert", "", false, StageDifficulty.SD_HARD, false, StageDifficulty.SD_NORMAL)]
    // The song has no chart for the requested difficulty.
    [InlineData("Easy, Hard", "", true, StageDifficulty.SD_NORMAL, false, StageDifficulty.SD_EASY)]
    [InlineData("Normal, Hard", "", true, StageDifficulty.SD_EASY, false, StageDifficulty.SD_NORMAL)]
    // The story always starts with the lowest difficulty.
    [InlineData("Easy, Normal, Hard, Expert", "Hard", true, StageDifficulty.SD_HARD, true, StageDifficulty.SD_EASY)]
    public void The_initial_difficulty_can_be_played(
        string charts,
        string played,
        bool isHardOpen,
        StageDifficulty requested,
        bool inStory,
        StageDifficulty expected
    ) =>
        Assert.Equal(
            expected,
            new SongCharts(CreateSongWithCharts(charts, played), isHardOpen).GetInitialDifficulty(requested, inStory)
        );

    [Theory]
    [InlineData(StageDifficulty.SD_EASY)]
    [InlineData(StageDifficulty.SD_NORMAL)]
    public void Only_the_difficulty_of_a_quest_can_be_played_during_the_quest(StageDifficulty questDifficulty)
    {
        var charts = new SongCharts(
            CreateSongWithCharts("Easy, Normal, Hard, Expert", "Hard"),
            isHardUnlocked: true,
            questDifficulty
        );
        Assert.Equal(
            [questDifficulty],
            SongCharts.RegularDifficulties.Where(difficulty => !charts.IsLocked(difficulty))
        );
        Assert.Equal(questDifficulty, charts.GetInitialDifficulty(StageDifficulty.SD_HARD, inStory: true));
    }

    [Theory]
    [InlineData("Easy, Normal, Hard, Expert", true)]
    [InlineData("Easy, Normal, Hard", false)]
    public void The_hidden_chart_can_be_found_after_all_four_difficulties_are_mastered(
        string mastered,
        bool expected
    ) =>
        Assert.Equal(
            expected,
            new SongCharts(
                CreateSongWithCharts("Easy, Normal, Hard, Expert", mastered),
                isHardUnlocked: true
            ).CanOpenHiddenPattern()
        );

    static QuickPlaySongData CreateSong(
        int id,
        int sequence,
        string name,
        ElementType element,
        float missions,
        StageState state = StageState.ST_UNLOCKED
    ) =>
        new(
            new QuickPlaySongBase(
                new SongBase
                {
                    SongId = id,
                    Sequence = sequence,
                    Name = name,
                    Element = element,
                }
            ),
            new(id) { State = state },
            missions
        );

    static QuickPlaySongData CreateSongWithCharts(string charts, string played)
    {
        var song = new QuickPlaySongBase(new SongBase { SongId = 1 });
        var progress = new UserQuickPlaySong(1);
        foreach (var difficulty in ParseDifficulties(charts))
            song.StageBases.Add(difficulty, new StageBase { Difficulty = difficulty });
        foreach (var difficulty in ParseDifficulties(played))
            progress.UserStages.Add(
                difficulty,
                new(null!, 1, 0, 0)
                {
                    Record = new QuickStageRecord { Class = ClassType.ClassSS, ClearType = 1 },
                }
            );
        return new(song, progress, 0);
    }

    static IEnumerable<StageDifficulty> ParseDifficulties(string names) =>
        names
            .Split(", ", StringSplitOptions.RemoveEmptyEntries)
            .Select(static name => Enum.Parse<StageDifficulty>($"SD_{name.ToUpperInvariant()}"));
}
