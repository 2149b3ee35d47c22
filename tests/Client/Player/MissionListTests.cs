using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The missions of the sample tables.</summary>
public sealed class MissionListTests : IDisposable
{
    readonly PlayerWorld world = new();
    readonly ScriptedHttp http = new();

    public MissionListTests() => (Machine.Http, WebResponseProcessor.vl2um) = (http, world.Player);

    VLUQuestManager Missions => world.Player.QuestManager;

    public void Dispose()
    {
        WebTaskManager.ClearTasks();
        (Machine.Http, WebResponseProcessor.vl2um) = (new ScriptedHttp(), null);
        world.Dispose();
    }

    [Theory]
    [InlineData(1, SongUnlockMissionDisplayType.LOCKED_SONG, "Reach level 2 to unlock")]
    [InlineData(3, SongUnlockMissionDisplayType.NEXT_SONG_LOBBY, "Next song: cast 10 stars (4 so far)")]
    public void The_next_song_says_how_to_get_it(int mission, SongUnlockMissionDisplayType place, string text)
    {
        Missions.ApplyUserSongUnlockMissionRecord(new(mission, mission, 4));
        Assert.Equal(text, Missions.CreateSongUnlockMissionData(place)!.Contents);
        var end = PlayerWorld
            .Tables.QuestManager.SongUnlockMissionMapper.GetMissionBaseList()
            .MaxBy(static mission => mission.Sequence)!;
        Missions.ApplyUserSongUnlockMissionRecord(new(end.Id, end.Sequence, end.Goal.GoalCount) { Status = true });
        Assert.Null(Missions.CreateSongUnlockMissionData(place));
        var last = Missions.CreateSongUnlockMissionDataByRewardSongId(place, 9)!;
        Assert.Equal((5, 4), (last.Id, Missions.CreatePreviousSongUnlockMissionData(place, last)!.Id));
    }

    [Fact]
    public void All_songs_before_the_mission_of_now_are_open()
    {
        Missions.ApplyUserSongUnlockMissionRecord(new(3, 3, 0));
        Assert.Equal(
            [StageState.ST_UNLOCKED, StageState.ST_UNLOCKED, StageState.ST_LOCKED],
            new[] { 3, 4, 5 }.Select(song => world.Player.QuickPlayManager.GetUserSong(song)!.State)
        );
    }

    /// <summary>While the server is silent nobody asks again; after a failure somebody does.</summary>
    [Fact]
    public void A_new_day_is_asked_for_once_at_a_time()
    {
        List<HttpReply> replies = [];
        http.Reply = _ =>
        {
            replies.Add(new());
            return replies[^1];
        };
        void Seconds(int count)
        {
            for (var second = 0; second < count; second++)
                world.Pass(1.001);
        }

        Missions.ApplyUserDailyMissionRecord(new() { RemainTimeSecond = 3 });
        Seconds(2);
        Assert.Empty(replies);
        Seconds(5);
        Assert.Single(replies);

        var refreshed = 0;
        Missions.SetPostRefreshAction(QuestType.DailyMission, () => refreshed++);
        replies[0].Answer(200, """[{"id":88,"error":{"code":"SVC.07004","message":"No."}}]"""u8.ToArray());
        Seconds(3);
        Assert.Equal((2, 0), (replies.Count, refreshed));
        replies[1].Answer(200, """[{"id":88,"result":{"remain_time":500}},{"id":85,"result":{}}]"""u8.ToArray());
        Seconds(3);
        Assert.Equal((2, 1), (replies.Count, refreshed));
    }
}
