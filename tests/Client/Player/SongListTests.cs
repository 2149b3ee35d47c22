/*
 * Tests the song list, the play records, the missions and the event dungeons of a
 * VLUQuickPlayManager. The manager usually belongs to the fixture's player, but the availability
 * test builds its own from small tables. The dungeon tests set the server's clock with
 * SetServerTime, describe the opening hours with CreateDungeon and read the state through
 * GetQuickDungeon or a QuickDungeonCtx. The nation is global state, so Dispose resets it.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class SongListTests : IDisposable
{
    const int Song = 1;

    readonly PlayerFixture fixture = new();

    VLUQuickPlayManager Songs => fixture.Player.QuickPlayManager;

    /// <summary>
    /// By default a record has one clear. A ClearType of 0 leaves autoplay off, and 1 turns it on
    /// for that difficulty.
    /// </summary>
    static QuickStageRecord CreateRecord(StageDifficulty difficulty, int clears = 1, int clearType = 0) =>
        new()
        {
            SongId = Song,
            Difficulty = difficulty,
            ClearCount = clears,
            ClearType = clearType,
        };

    public void Dispose()
    {
        ClientAuthInfo.Instance.RegNation = "";
        fixture.Dispose();
    }

    [Fact]
    public void Only_unlocked_songs_are_shown_as_new()
    {
        NewMaker.song.SetIsNew(Song, true);
        QuickPlaySongData GetFirstSong() => Songs.GetQuickPlaySongDataList()[0];
        Assert.Equal(
            (Song, false, false),
            (GetFirstSong().UserSong.SongId, GetFirstSong().IsUnlocked, GetFirstSong().IsNew)
        );
        Songs.UnlockSong(Song);
        Songs.UnlockSong(999);
        Assert.Equal((true, true), (GetFirstSong().IsUnlocked, GetFirstSong().IsNew));
        NewMaker.song.SetIsNew(Song, false);
        Assert.False(GetFirstSong().IsNew);
    }

    [Fact]
    public void Records_count_the_clears_of_a_song()
    {
        // -1 means that the song has no record yet.
        Assert.Equal(-1, Songs.GetUserSong(Song)!.ClearCount);
        Songs.UpdateStageRecordList([CreateRecord(StageDifficulty.SD_EASY), new() { SongId = 999 }]);
        Assert.True(Songs.IsFirstClearSong(Song));
        // Both difficulties count towards the song: 1 + 1 = 2 clears, so it's no longer a first
        // clear.
        Songs.UpdateStageRecord(CreateRecord(StageDifficulty.SD_HARD, clearType: 1), calculateClearCount: true);
        Assert.Equal((2, false), (Songs.GetUserSong(Song)!.ClearCount, Songs.IsFirstClearSong(Song)));

        var stages = Songs.GetUserSong(Song)!.UserStages;
        Assert.Equal(
            (false, true, false),
            (
                stages[StageDifficulty.SD_EASY].IsAutoplayEnabled,
                stages[StageDifficulty.SD_HARD].IsAutoplayEnabled,
                stages[StageDifficulty.SD_EXPERT].IsAutoplayEnabled
            )
        );
        Assert.Throws<InvalidOperationException>(() =>
            Songs.UpdateStageRecord(new GameStageRecord(), calculateClearCount: true)
        );
        Assert.Throws<ArgumentException>(() => Songs.GetStageData(999));
    }

    /// <summary>
    /// The only country row is KR, and the comparison ignores case, so kr passes and EN doesn't. A
    /// song that isn't listed is still shown while a story is running.
    /// </summary>
    [Theory]
    [InlineData("kr", true, false, 1)]
    [InlineData("EN", true, false, 0)]
    [InlineData("KR", false, false, 0)]
    [InlineData("KR", false, true, 1)]
    public void The_list_contains_only_songs_that_are_available_to_the_player(
        string nation,
        bool isListed,
        bool isStoryRunning,
        int count
    )
    {
        var tables = new VL2DataManager();
        tables.SongManager.With(
            ("Song/vl2_bt_song_cn", $"song_id,name,show_songlist\n1,One,{(isListed ? "Y" : "N")}\n"),
            ("Song/vl2_bt_song_pattern", "song_pattern_id,song_id,difficulty\n11,1,EASY\n"),
            ("Song/vl2_bt_song_country", "country_code,song_id\nKR,1\n")
        );
        tables.QuickPlayManager.With();
        ClientAuthInfo.Instance.RegNation = nation;
        fixture.UI.IsStoryRunning = isStoryRunning;
        var songs = new VLUQuickPlayManager();
        songs.Initialize(
            tables.SongManager,
            tables.QuickPlayManager,
            tables.QuickPlayManager,
            tables.ConfigManager,
            fixture.Player.MenuContentsManager
        );
        Assert.Equal(count, songs.GetQuickPlaySongDataList().Count);
        Assert.Equal(nation == "EN", fixture.LogMessages.Contains("Song id 1 is passed by country restrict!"));
    }

    [Fact]
    public void The_missions_of_a_song_are_updated_from_the_reply()
    {
        QuickMissionResult Play(List<QuickMissionId> progressed, List<QuickMissionId> completed) =>
            new QuickMissionProcessor(Songs).ProcessQuickMissionState(
                Song,
                new QuickPlayStageReward { ProcessQuickMissionIds = progressed, CompleteQuickMissionIds = completed }
            );

        // Mission 2 is in both lists and ends with the completed count of 4. Mission 99 doesn't
        // belong to the song and gets no record.
        var first = Play(
            [new() { MissionId = 2, Count = 3 }, new() { MissionId = 99 }],
            [new() { MissionId = 2, Count = 4 }, new() { MissionId = 5, Count = 1 }]
        );
        Assert.Equal((0, 2, false), (first.PrevMissionStatus.Count, first.NewComplete.Count, first.PrevAllComplete));
        Assert.Equal(
            [(2, 4, true), (5, 1, true)],
            Songs
                .GetQuickPlayMissionRecords(Song)
                .Select(static record => (record.QuickMissionId, record.Count, record.Status))
        );
        // The song has three missions, and 7 is still open, so the rate is 2 of 3.
        Assert.Equal(
            (2f / 3, false),
            (Songs.GetQuickPlayMissionCompleteRate(Song), Songs.IsAllCompleteQuickPlayMission(Song))
        );

        // Mission 2 is already complete, so this record with count 9 and no status doesn't replace
        // it. Mission 7 completes the set.
        Songs.UpdateQuickPlayMissionRecords([
            new()
            {
                SongId = Song,
                QuickMissionId = 2,
                Count = 9,
            },
            new()
            {
                SongId = Song,
                QuickMissionId = 7,
                Status = true,
            },
        ]);
        // The processor still sees 3 complete missions and the count of 4 from before. Unlike the
        // update above, the reply may change the count of a completed mission, here to 6.
        var second = Play([], [new() { MissionId = 2, Count = 6 }]);
        Assert.Equal(
            (3, true, 4),
            (second.PrevCompleteCount, second.PrevAllComplete, second.PrevMissionStatus[2].Count)
        );
        Assert.Equal(6, Songs.GetQuickPlayMissionRecords(Song)[0].Count);
    }

    /// <summary>
    /// January 1, 2026 is a Thursday. The event dungeon is open from 12:00 to 13:00 on the selected days of the week.
    /// </summary>
    [Theory]
    [InlineData("YYYYYYY", 1, 11, 0, "01 12", false)]
    [InlineData("YYYYYYY", 1, 12, 30, "01 12", true)]
    [InlineData("YYYYYYY", 1, 13, 30, "02 12", false)]
    [InlineData("NNNYNNN", 1, 13, 30, "08 12", false)]
    [InlineData("NNNNNNY", 1, 12, 30, "04 12", false)]
    [InlineData("YYYYYYY", 31, 13, 30, "", false)]
    [InlineData("YYYYYYYY", 1, 11, 0, "", false)]
    [InlineData("NNNNNNN", 1, 11, 0, "", false)]
    public void An_event_dungeon_is_open_only_during_its_hours(
        string daysOfWeek,
        int day,
        int hour,
        int minute,
        string expectedOpening,
        bool open
    )
    {
        // The clock comes first, because the dungeon gets its time stamp from it. The letters of
        // daysOfWeek start with Monday: NNNYNNN is Thursday, so after 13:00 on Thursday the 1st
        // the next opening is on the 8th.
        SetServerTime(new(2026, 1, day, hour, minute, 0));
        Songs.UpdateQuickDungeonList([CreateDungeon(daysOfWeek, ServerTimeHelper.GetTime())]);
        var dungeon = Songs.GetQuickDungeon(4)!;
        // While it's open, the next opening is the start of the current period. There is none, and
        // the dungeon is locked, when no day is selected, when the string has eight letters, or
        // when the cycle ends first, as on the 31st at 13:30.
        Assert.Equal(
            (expectedOpening, expectedOpening == "", open),
            ($"{dungeon.CalcNextOpenTime(ServerTimeHelper.GetTime()):dd HH}", dungeon.IsLocked, dungeon.IsOpen)
        );
        if (open)
            Assert.Equal(1800, dungeon.CloseRemainingTime, 1.0);
    }

    /// <summary>
    /// The event dungeon is open all day on Sundays and Mondays. It was loaded on Sunday, January 4, and never again.
    /// </summary>
    [Theory]
    [InlineData(4, 23, true, 25)]
    [InlineData(5, 1, true, 23)]
    [InlineData(6, 0, false, 5 * 24)]
    [InlineData(11, 0, true, 48)]
    public void An_event_dungeon_follows_its_hours_past_midnight(int day, int hour, bool open, int hoursLeft)
    {
        SetServerTime(new(2026, 1, 4, 23, 0, 0));
        var allDay = CreateDungeon("YNNNNNY", ServerTimeHelper.GetTime());
        // From midnight to midnight, so Sunday and Monday join into one period. On Sunday at 23:00
        // it has 1 + 24 = 25 hours left; on Tuesday at 0:00 it's closed, with five days until
        // Sunday.
        allDay.StartTime = 0;
        allDay.EndTime = 240000;
        Songs.UpdateQuickDungeonList([allDay]);
        SetServerTime(new(2026, 1, day, hour, 0, 0));
        var dungeon = Songs.GetQuickDungeon(4)!;
        Assert.Equal(open, dungeon.IsOpen);
        Assert.Equal(hoursLeft * 3600, open ? dungeon.CloseRemainingTime : dungeon.OpenRemainingTime, 1.0);
    }

    [Fact]
    public void The_timetable_starts_with_the_current_period()
    {
        // Open on Tuesdays and Thursdays, here the 6th and the 8th. The next Tuesday is after the
        // end of the queried range.
        var dungeon = new QuickDungeonCtx(CreateDungeon("NYNYNNN", new(2026, 1, 5)), new(2026, 1, 5));
        string[] GetStartTimes(DateTime now) =>
            [
                .. dungeon
                    .GetAllTimeUntil(now, new(2026, 1, 12, 10, 0, 0))
                    .Select(static time => $"{time.Start:dd HH} {time.Seconds}"),
            ];
        Assert.Equal(["06 12 3600", "08 12 3600"], GetStartTimes(new(2026, 1, 5, 10, 0, 0)));
        // A period that has begun is listed with its full 3600 seconds, not with the 1800 that are
        // left. After its end it's gone.
        Assert.Equal(["06 12 3600", "08 12 3600"], GetStartTimes(new(2026, 1, 6, 12, 30, 0)));
        Assert.Equal(["08 12 3600"], GetStartTimes(new(2026, 1, 6, 13, 30, 0)));
        Assert.Empty(GetStartTimes(new(2026, 2, 2)));
    }

    [Fact]
    public void A_selected_event_dungeon_has_its_own_price_and_reports_its_end_once()
    {
        var now = new DateTime(2026, 1, 1, 12, 59, 57);
        SetServerTime(now);
        Songs.UpdateQuickDungeonList([CreateDungeon("YYYYYYY", now)]);
        var stage = Songs.GetUserSong(Song)!.UserStages[StageDifficulty.SD_EASY];
        Assert.Equal(5, stage.RequiredTicketCount);

        var endCount = 0;
        Songs.SetQuickDungeonMode(4);
        Songs.SetRemainTimeOverListener(() => endCount++);
        // The stage was fetched before the mode was set, so it looks up the price when asked: 8
        // instead of 5.
        Assert.Equal((8, 0), (stage.RequiredTicketCount, endCount));
        // The six steps pass the end after three seconds and go on, so a repeated call of the
        // listener would be counted.
        for (var second = 0; second < 6; second++)
            fixture.Advance(1.001);
        Assert.Equal(1, endCount);
    }

    /// <summary>Sets the server's clock to a local time. The server is in the time zone UTC+8.</summary>
    static void SetServerTime(DateTime time) =>
        ServerTimeHelper.Instance!.SyncServerTime((time - DateTime.UnixEpoch).TotalSeconds - 8 * 3600);

    /// <summary>
    /// The times are numbers in the form HHMMSS, so 120000 is 12:00:00. The cycle covers one month,
    /// and no opening is found after it.
    /// </summary>
    static QuickDungeon CreateDungeon(string daysOfWeek, DateTime now) =>
        new()
        {
            Id = 4,
            Type = "GOLD",
            DayOfWeek = daysOfWeek,
            StartTime = 120000,
            EndTime = 130000,
            ServerTimeStamp = now,
            CycleStartDate = new(2026, 1, 1),
            CycleEndDate = new(2026, 1, 31, 23, 59, 59),
        };
}
