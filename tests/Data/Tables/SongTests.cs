/*
 * Checks songs with their charts, note counts and countries, and the quick play mode built from
 * them. Load fills a VLMSongManager from inline tables, and its chart table can be replaced to
 * provoke errors. VLMQuickPlayManager is given such a manager already loaded and derives its
 * stages from the charts. Goals and quests are tested apart, on objects made directly with a few
 * texts.
 */
using Velmora.Data;

namespace Velmora.Tests;

public class SongTests
{
    /// <summary>
    /// Song 9 has no chart in Patterns, and the songs are not sorted by id, so the tests can tell
    /// table order from id order.
    /// </summary>
    const string Songs = "song_id,name,sprite_name\n7,Abc,abc\n9,Silent,silent\n8,Def,def\n";
    const string Patterns =
        "song_pattern_id,song_id,difficulty,level\n71,7,EASY,2\n81,8,EASY,3\n73,7,hard,9\n78,7,SC,12\n76,7,NORMAL2,5\n";

    static VLMSongManager Load(string patterns = Patterns) =>
        new VLMSongManager().With(
            ("Song/vl2_bt_song_cn", Songs),
            ("Song/vl2_bt_song_pattern", patterns),
            ("Song/song_note_count", "pattern,tap\nabc_sc,900\nabc,50\nabc_easy,100\n"),
            ("Song/vl2_bt_song_country", "country_code,song_id\nKR,7\nCOMMON,8\nKR,7\nCOMMON,7\nKR,8\n")
        );

    [Fact]
    public void Songs_have_charts_with_note_counts()
    {
        var songs = Load();
        Assert.Equal([7, 9, 8], songs.GetAllSongBaseList().Select(song => song.SongId));
        Assert.Equal(
            [StageDifficulty.SD_EASY, StageDifficulty.SD_HARD, StageDifficulty.SD_SC, StageDifficulty.SD_NORMAL2],
            songs.GetSongPatternBases(7)!.Keys
        );
        // Note counts are found by sprite name and difficulty, such as abc_easy for 100 and abc_sc
        // for 900. NORMAL2 takes the plain abc with 50, and the hard chart has no row, so it gets
        // null.
        Assert.Equal(
            new int?[] { 100, null, 900, 50 },
            songs.GetSongPatternBases(7)!.Values.Select(pattern => pattern.NoteCountBase?.TapNoteCount)
        );
        Assert.Equal(73, songs.GetSongPatternBase(7, StageDifficulty.SD_HARD)!.SongPatternId);
        Assert.Null(songs.GetSongPatternBase(7, StageDifficulty.SD_EXPERT));
        Assert.Null(songs.GetSongPatternBase(9, StageDifficulty.SD_EASY));
        Assert.Null(songs.GetSongPatternBases(9));
    }

    /// <summary>
    /// Both errors are raised while loading and name the table, the key column and the id of the
    /// offending row, which for a duplicate is the later one.
    /// </summary>
    [Theory]
    [InlineData(
        "71,7,EASY\n72,7,EASY",
        "Song/vl2_bt_song_pattern, song_pattern_id 72: song 7 has another chart for SD_EASY"
    )]
    [InlineData("71,5,EASY", "Song/vl2_bt_song_pattern, song_pattern_id 71: there is no song 5")]
    public void Duplicate_charts_and_charts_without_a_song_are_errors(string rows, string message) =>
        Assert.Equal(
            message,
            Assert.Throws<TableException>(() => Load("song_pattern_id,song_id,difficulty\n" + rows)).Message
        );

    [Fact]
    public void Songs_are_found_by_country()
    {
        var songs = Load();
        // Song 7 is listed twice for KR but returned once.
        Assert.Equal([7, 8], songs.GetSongIdListBySongCountryCode(SongCountryCode.Kr));
        Assert.Empty(songs.GetSongIdListBySongCountryCode(SongCountryCode.Tw));
        // In this direction, repeated rows are kept.
        Assert.Equal(
            [SongCountryCode.Kr, SongCountryCode.Kr, SongCountryCode.Common],
            songs.GetCountryCodeListBySongId(7)
        );
    }

    [Fact]
    public void Quick_play_has_a_stage_for_each_chart_of_a_song()
    {
        var songs = Load();
        var quick = new VLMQuickPlayManager(songs, songs, new VLMConfigManager()).With(
            ("QuickPlay/quick_songMission_description_cn", "id,name\n1,Clear\\nit \\o/\n"),
            ("QuickPlay/vl2_bt_quick_mission", "quick_mission_id,song_id,goal_type\n1,7,CLEAR\n2,7,3\n")
        );

        // Stage ids are the chart ids, grouped by song in the order of the song table: 81 comes
        // last although it is the second row of the chart table.
        Assert.Equal([71, 73, 78, 76, 81], quick.GetAllStageList().Select(stage => stage.StageId));
        Assert.Equal([7, 8], quick.GetAllSongList().Select(song => song.Song.SongId));
        // Without a chart, a song is not part of quick play.
        Assert.Null(quick.GetQuickPlaySongBySongId(9));

        var stage = quick.GetStageBase(73)!;
        // The 7 works as a song id, as there are only two songs. Both ways must lead to the same
        // stage object.
        Assert.Same(quick.GetQuickPlaySongByIndex(7)!.StageBases[StageDifficulty.SD_HARD], stage);
        Assert.Equal(
            (9, "Abc", StageGoal.StageGoalType.GL_CLEAR),
            (stage.Level, stage.Song!.Name, Assert.Single(stage.Goals).GoalType)
        );

        // A backslash followed by n becomes a line break, while the backslash before o stays.
        Assert.Equal("Clear\nit \\o/", quick.GetQuickPlayMissionBase(1)!.Description!.Name);
        // The goal type may be a name or a number: 3 is read as PERFECT.
        Assert.Equal(
            (QuickPlaySongMissionGoalType.PERFECT, null),
            (quick.GetQuickPlayMissionBase(2)!.GoalType, quick.GetQuickPlayMissionBase(2)!.Description)
        );
    }

    [Fact]
    public void Goals_and_quests_of_quick_play_have_descriptions()
    {
        using var texts = new TestTexts("STAGE_GOAL_SCORE_MORE,Score {0}", "PLAY,Play often", "GIFT,A gift");
        Assert.Equal("Score 900", new StageGoalTexts().GetGoalDesc(StageGoal.StageGoalType.GL_SCORE_MORE, 900));

        var quests = new QuickPlayQuests([
            new()
            {
                QuickMissionId = 5,
                TitleStringKey = "PLAY",
                RewardStringKey = "GIFT",
            },
        ]);
        Assert.Equal(
            (1, "Play often", "A gift"),
            (
                quests.GetTotalQuestCount(),
                quests.GetQuickPlayQuestBase(5)!.TitleStr,
                quests.GetQuickPlayQuestBase(5)!.RewardStr
            )
        );
        Assert.Null(quests.GetQuickPlayQuestBase(6));
    }
}
