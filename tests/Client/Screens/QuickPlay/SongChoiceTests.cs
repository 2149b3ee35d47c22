using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>In which order songs are listed, and which of their charts are offered.</summary>
public class SongChoiceTests
{
    static readonly SortOrder.OrderType down = SortOrder.OrderType.DESC;
    static readonly SortOrder.OrderType up = SortOrder.OrderType.ASC;

    /// <summary>Number, sequence, name, element, missions done, and whether it is open. In no order at all.</summary>
    static readonly QuickPlaySongData[] songs =
    [
        Song(3, 4, "Bells", ElementType.EL_DANCE, 0.5f),
        Song(6, 2, "Zoo", ElementType.EL_VOCAL, 1, StageState.ST_LOCKED),
        Song(1, 1, "Cliff", ElementType.EL_SESSION, 0),
        Song(5, 3, "Attic", ElementType.EL_VOCAL, 0.5f),
        Song(4, 6, "Dunes", ElementType.EL_DANCE, 1),
        Song(2, 5, "Aster", ElementType.EL_VOCAL, 0, StageState.ST_LOCKED),
    ];

    public static TheoryData<SongList.Choice, SortOrder.OrderType, int[]> Orders =>
        new()
        {
            { SongList.Choice.Sequence, down, [1, 5, 3, 4] },
            { SongList.Choice.Sequence, up, [4, 3, 5, 1] },
            { SongList.Choice.Missions, down, [4, 5, 3, 1] },
            { SongList.Choice.Missions, up, [1, 3, 5, 4] },
            { SongList.Choice.Name, down, [4, 1, 3, 5] },
            { SongList.Choice.Name, up, [5, 3, 1, 4] },
            { SongList.Choice.Recent, down, [4, 1, 5, 3] },
            { SongList.Choice.Recent, up, [4, 1, 3, 5] },
            { SongList.Choice.Element, down, [1, 3, 4, 5] },
            { SongList.Choice.Element, up, [5, 4, 3, 1] },
        };

    [Theory]
    [MemberData(nameof(Orders))]
    public void Open_songs_follow_the_choice_and_locked_ones_their_own_order(
        SongList.Choice choice,
        SortOrder.OrderType order,
        int[] expected
    )
    {
        var list = new SongList(songs, history: [4, 1, 6]);
        list.Sort(choice, order);
        Assert.Equal(expected, list.Open.Select(static item => item.SongId));
        Assert.Equal([6, 2], list.Locked.Select(static item => item.SongId));
    }

    [Theory]
    [InlineData(9, SongList.Choice.Sequence)]
    [InlineData(-1, SongList.Choice.Sequence)]
    [InlineData(4, SongList.Choice.Element)]
    public void A_damaged_choice_is_the_first(int stored, SongList.Choice expected) =>
        Assert.Equal(expected, SongList.ChoiceOf(stored));

    [Theory]
    [InlineData("Easy, Normal, Hard, Expert", "", true, StageDifficulty.SD_EXPERT, false, StageDifficulty.SD_HARD)] // never played on hard
    [InlineData(
        "Easy, Normal, Hard, Expert",
        "Hard",
        true,
        StageDifficulty.SD_EXPERT,
        false,
        StageDifficulty.SD_EXPERT
    )]
    [InlineData("Easy, Normal, Hard, Expert", "Hard", true, StageDifficulty.SD_SC, false, StageDifficulty.SD_EXPERT)]
    [InlineData("Easy, Normal, Hard, Expert", "", false, StageDifficulty.SD_HARD, false, StageDifficulty.SD_NORMAL)] // hard isn't open yet
    [InlineData("Easy, Hard", "", true, StageDifficulty.SD_NORMAL, false, StageDifficulty.SD_EASY)] // no such chart
    [InlineData("Normal, Hard", "", true, StageDifficulty.SD_EASY, false, StageDifficulty.SD_NORMAL)]
    [InlineData("Easy, Normal, Hard, Expert", "Hard", true, StageDifficulty.SD_HARD, true, StageDifficulty.SD_EASY)] // a story
    public void The_offered_chart_can_be_played(
        string charts,
        string played,
        bool isHardOpen,
        StageDifficulty wish,
        bool inStory,
        StageDifficulty expected
    ) => Assert.Equal(expected, new SongCharts(Charted(charts, played), isHardOpen).Offer(wish, inStory));

    [Theory]
    [InlineData(StageDifficulty.SD_EASY)]
    [InlineData(StageDifficulty.SD_NORMAL)]
    public void A_story_plays_its_own_chart_alone(StageDifficulty own)
    {
        var charts = new SongCharts(Charted("Easy, Normal, Hard, Expert", "Hard"), isHardOpen: true, own);
        Assert.Equal([own], SongCharts.Ordinary.Where(difficulty => !charts.IsLocked(difficulty)));
        Assert.Equal(own, charts.Offer(StageDifficulty.SD_HARD, inStory: true));
    }

    [Theory]
    [InlineData("Easy, Normal, Hard, Expert", true)]
    [InlineData("Easy, Normal, Hard", false)]
    public void Who_has_mastered_all_four_may_find_the_fifth(string mastered, bool expected) =>
        Assert.Equal(
            expected,
            new SongCharts(Charted("Easy, Normal, Hard, Expert", mastered), isHardOpen: true).CanOpenHiddenPattern()
        );

    static QuickPlaySongData Song(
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

    static QuickPlaySongData Charted(string charts, string played)
    {
        var (row, user) = (new QuickPlaySongBase(new SongBase { SongId = 1 }), new UserQuickPlaySong(1));
        foreach (var difficulty in Named(charts))
            row.StageBases.Add(difficulty, new StageBase { Difficulty = difficulty });
        foreach (var difficulty in Named(played))
            user.UserStages.Add(
                difficulty,
                new(null!, 1, 0, 0)
                {
                    Record = new QuickStageRecord { Class = ClassType.ClassSS, ClearType = 1 },
                }
            );
        return new(row, user, 0);
    }

    static IEnumerable<StageDifficulty> Named(string names) =>
        names
            .Split(", ", StringSplitOptions.RemoveEmptyEntries)
            .Select(static name => Enum.Parse<StageDifficulty>($"SD_{name.ToUpperInvariant()}"));
}
