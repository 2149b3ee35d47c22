using Orrik.Foundation;

namespace Velmora.Tests;

public sealed class FirstVisitTests : ILessonPlayer, IDisposable
{
    readonly ServerWorld world = ServerWorld.WithTables();
    readonly OpenMenu menu = new();
    readonly List<object> played = [];
    Action? end;

    VLUAttendManager Attendance => world.Player.AttendManager;

    public FirstVisitTests() => OutGameTutorialProcessor.Lessons = this;

    public void Dispose()
    {
        OutGameTutorialProcessor.Lessons = null;
        GameStateManager.Restart();
        world.Dispose();
    }

    [Fact]
    public void Lessons_come_again_until_they_were_seen_to_the_end()
    {
        OutGameTutorialProcessor tutorial = new();
        tutorial.ClearState();
        tutorial.StartOutGameTutorial(4);
        tutorial.StartOutGameTutorial(4);
        end!();
        tutorial.StartOutGameTutorial(4);
        tutorial.StartPopupTutorial("ExitPopup");
        world.Front.IsStoryRunning = true;
        tutorial.StartOutGameTutorial(5);
        Assert.Equal([4, 4, "ExitPopup"], played);
    }

    [Theory]
    [InlineData(GameDefine.ENUM_SCENE_MAIN, true, true)]
    [InlineData(GameDefine.ENUM_SCENE_MAIN, false, false)]
    [InlineData(GameDefine.ENUM_SCENE_SHOP, true, false)]
    public void The_calendar_shows_a_new_day_in_the_lobby_after_the_story(int scene, bool isNewDay, bool shows)
    {
        world.Answers[WebProtocol.setUserAttend] = $$"""{"status":{{(isNewDay ? "true" : "false")}},"count":3}""";
        world.Answers[WebProtocol.getAttendRewardList] =
            """{"attendRewardList":[{"attend_day":3,"reward_special":1}]}""";
        (world.Front.CurrentScene, world.Front.IsStoryRunning) = (scene, true);
        WebRequest2 request = new();
        request.LoadingRequest(
            new ShowAttendPopupProcessor(menu, Attendance, request).Process(useScenePopupTrack: true)
        );
        world.Step();
        Assert.Equal(
            (3, isNewDay, 1),
            (Attendance.AttendCount, Attendance.JustTriggered, Attendance.GetAttendReward(3)!.Special)
        );
        Assert.Empty(world.Front.Shown);
        world.Front.IsStoryRunning = false;
        world.Step();
        Assert.Equal(shows, world.Front.Shown.Contains("DailyeventPopup"));
    }

    [Fact]
    public void A_closed_calendar_counts_nothing()
    {
        menu.State = MenuState.ST_LOCK;
        Assert.Null(new ShowAttendPopupProcessor(menu, Attendance).Process(useScenePopupTrack: true));
        Assert.False(new WebRequest2().Request());
    }

    bool ILessonPlayer.Play(int sceneId, Action seen) => Play(sceneId, seen);

    bool ILessonPlayer.Play(string popupClass, Action seen) => Play(popupClass, seen);

    bool Play(object lesson, Action seen)
    {
        played.Add(lesson);
        end = seen;
        return true;
    }
}
