/*
 * Covers the texts and order of the missions that unlock songs, and the reload of daily missions
 * when their day ends. Song tests first call UseMissionTables, which exchanges the tables of the
 * player, and then apply a server record as the current mission. The reload test moves the clock
 * in steps and completes the scripted HTTP replies by hand, so it controls how long a request
 * stays pending.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests the missions with the sample tables.</summary>
public sealed class MissionListTests : IDisposable
{
    /// <summary>Tables with one song mission for each kind of goal.</summary>
    static readonly Lazy<VL2DataManager> missionTables = new(static () =>
    {
        // The folder exists only until this function returns, so loading has to be finished by
        // then. Lazy lets the tests share one load.
        using var folder = new TestFolder();
        GoalAchievements.WriteTables(folder);
        FixedEconomy.WriteTables(folder);
        return PlayerFixture.LoadTables(folder.Path).Tables;
    });

    readonly PlayerFixture fixture = new();
    readonly ScriptedHttp http = new();

    public MissionListTests()
    {
        Platform.Http = http;
        WebResponseProcessor.vl2um = fixture.Player;
    }

    VLUQuestManager Missions => fixture.Player.QuestManager;

    public void Dispose()
    {
        // Tasks are cleared before the static HTTP host and player are replaced, so that none of
        // them carries over into another test.
        WebTaskManager.ClearTasks();
        Platform.Http = new ScriptedHttp();
        WebResponseProcessor.vl2um = null;
        fixture.Dispose();
    }

    [Theory]
    [InlineData(1, SongUnlockMissionDisplayType.LOCKED_SONG, "Reach level 2 to unlock")]
    [InlineData(3, SongUnlockMissionDisplayType.NEXT_SONG_LOBBY, "Next song: cast stars (6 to go)")]
    public void The_next_song_shows_how_to_unlock_it(int mission, SongUnlockMissionDisplayType displayType, string text)
    {
        UseMissionTables();
        // The record has a count of 4. For mission 3 the text must show the rest: 6 to go out of
        // 10.
        Missions.ApplyUserSongUnlockMissionRecord(new(mission, mission, 4));
        Assert.Equal(text, Missions.CreateSongUnlockMissionData(displayType)!.Contents);
        var lastMission = missionTables
            .Value.QuestManager.SongUnlockMissionMapper.GetMissionBaseList()
            .MaxBy(static mission => mission.Sequence)!;
        // The last mission is recorded as done, so there is no next song to show. Looking up a
        // mission by its reward song must still work.
        Missions.ApplyUserSongUnlockMissionRecord(
            new(lastMission.Id, lastMission.Sequence, lastMission.Goal.GoalCount) { Status = true }
        );
        Assert.Null(Missions.CreateSongUnlockMissionData(displayType));
        var songMission = Missions.CreateSongUnlockMissionDataByRewardSongId(displayType, 9)!;
        Assert.Equal(
            (5, 4),
            (songMission.Id, Missions.CreatePreviousSongUnlockMissionData(displayType, songMission)!.Id)
        );
    }

    [Fact]
    public void The_songs_of_all_previous_missions_are_unlocked()
    {
        UseMissionTables();
        // Mission 3 is the current one and has no progress. Songs 3 and 4 belong to the missions
        // before it, and song 5 is still to be earned.
        Missions.ApplyUserSongUnlockMissionRecord(new(3, 3, 0));
        Assert.Equal(
            [StageState.ST_UNLOCKED, StageState.ST_UNLOCKED, StageState.ST_LOCKED],
            new[] { 3, 4, 5 }.Select(song => fixture.Player.QuickPlayManager.GetUserSong(song)!.State)
        );
    }

    /// <summary>The request is repeated after a failure, but not while its reply is pending.</summary>
    [Fact]
    public void The_missions_of_a_new_day_are_loaded_by_one_request_at_a_time()
    {
        List<HttpResponse> replies = [];
        http.Reply = _ =>
        {
            // The reply is returned unfinished, so the request stays pending until the test
            // completes it.
            replies.Add(new());
            return replies[^1];
        };
        void AdvanceSeconds(int count)
        {
            for (var second = 0; second < count; second++)
                fixture.Advance(1.001);
        }

        Missions.ApplyUserDailyMissionRecord(new() { RemainTimeSecond = 3 });
        // Two of the three remaining seconds pass, which is too early for a request.
        AdvanceSeconds(2);
        Assert.Empty(replies);
        // The day ends within these five seconds. The remaining steps must not send another
        // request while the first is unanswered.
        AdvanceSeconds(5);
        Assert.Single(replies);

        var refreshed = 0;
        Missions.SetPostRefreshAction(QuestType.DailyMission, () => refreshed++);
        // The failure leads to a second request but must not run the refresh action.
        replies[0].Complete(200, """[{"id":88,"error":{"code":"SVC.07004","message":"No."}}]"""u8.ToArray());
        AdvanceSeconds(3);
        Assert.Equal((2, 0), (replies.Count, refreshed));
        // The new remaining time of 500 seconds also explains why the next three seconds bring no
        // third request.
        replies[1].Complete(200, """[{"id":88,"result":{"remain_time":500}},{"id":85,"result":{}}]"""u8.ToArray());
        AdvanceSeconds(3);
        Assert.Equal((2, 1), (replies.Count, refreshed));
    }

    void UseMissionTables()
    {
        // The player is reset first, so nothing from the sample tables remains when the new ones
        // are connected.
        fixture.Player.ResetAll();
        PlayerDependencySetup.Connect(fixture.Player, missionTables.Value);
    }
}
