/*
 * Checks when tutorial lessons play and when the attendance calendar opens. The test class
 * registers itself as the static tutorial player, records the lessons it is given and keeps the
 * latest completion callback, so a test decides when a lesson counts as seen. The calendar tests
 * put canned answers into the fixture's replies and advance with Step. Dispose clears the static
 * player and restarts the game state, so neither leaks into later tests.
 */
using Orrik.Foundation;

namespace Velmora.Tests;

public sealed class FirstVisitTests : ITutorialPlayer, IDisposable
{
    readonly ServerFixture fixture = ServerFixture.WithTables();
    readonly TestMenuContents menu = new();
    readonly List<object> played = [];
    Action? end;

    VLUAttendManager Attendance => fixture.Player.AttendManager;

    public FirstVisitTests() => OutGameTutorialProcessor.TutorialPlayer = this;

    public void Dispose()
    {
        OutGameTutorialProcessor.TutorialPlayer = null;
        GameStateManager.Restart();
        fixture.Dispose();
    }

    [Fact]
    public void Lessons_are_repeated_until_they_have_been_completed()
    {
        OutGameTutorialProcessor tutorial = new();
        tutorial.ClearState();
        tutorial.StartOutGameTutorial(4);
        tutorial.StartOutGameTutorial(4);
        // The first two calls both play lesson 4 because its callback has not run yet. Once it
        // has, the third call adds nothing, and lesson 5 is held back by the running story.
        end!();
        tutorial.StartOutGameTutorial(4);
        tutorial.StartPopupTutorial("ExitPopup");
        fixture.UI.IsStoryRunning = true;
        tutorial.StartOutGameTutorial(5);
        Assert.Equal([4, 4, "ExitPopup"], played);
    }

    [Theory]
    [InlineData(GameDefine.ENUM_SCENE_MAIN, true, true)]
    [InlineData(GameDefine.ENUM_SCENE_MAIN, false, false)]
    [InlineData(GameDefine.ENUM_SCENE_SHOP, true, false)]
    public void The_calendar_opens_on_a_new_day_in_the_lobby_after_the_story(int scene, bool isNewDay, bool shows)
    {
        fixture.Replies[WebProtocol.setUserAttend] = $$"""{"status":{{Json.Write(isNewDay)}},"count":3}""";
        fixture.Replies[WebProtocol.getAttendRewardList] =
            """{"attendRewardList":[{"attend_day":3,"reward_special":1}]}""";
        fixture.UI.CurrentScene = scene;
        fixture.UI.IsStoryRunning = true;
        WebRequest2 request = new();
        request.LoadingRequest(
            new ShowAttendPopupProcessor(menu, Attendance, request).Process(useScenePopupTrack: true)
        );
        // This step delivers the reply while the story still runs: the attendance data is stored,
        // but no popup may appear. The popup can open only in the step after the story has ended.
        fixture.Step();
        Assert.Equal(
            (3, isNewDay, 1),
            (Attendance.AttendCount, Attendance.JustTriggered, Attendance.GetAttendReward(3)!.Special)
        );
        Assert.Empty(fixture.UI.Shown);
        fixture.UI.IsStoryRunning = false;
        fixture.Step();
        Assert.Equal(shows, fixture.UI.Shown.Contains("DailyeventPopup"));
    }

    [Fact]
    public void A_locked_calendar_sends_no_request()
    {
        menu.State = MenuState.ST_LOCK;
        Assert.Null(new ShowAttendPopupProcessor(menu, Attendance).Process(useScenePopupTrack: true));
        Assert.False(new WebRequest2().Request());
    }

    bool ITutorialPlayer.Play(int sceneId, Action seen) => Play(sceneId, seen);

    bool ITutorialPlayer.Play(string popupClass, Action seen) => Play(popupClass, seen);

    bool Play(object lesson, Action seen)
    {
        played.Add(lesson);
        end = seen;
        return true;
    }
}
