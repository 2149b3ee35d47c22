/*
 * Messages and popups of WebFront are opened in a world with scenes, a popup track and scripted
 * HTTP replies. The tests let time pass, answer with the back key or the OK button, and count
 * callbacks to see who got an answer. HTTP and the front are static, so the constructor installs
 * its own and Dispose puts in a fresh scripted HTTP and the headless front.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>How the link to the server looks on the game's own screens.</summary>
public sealed class WebFrontTests : IDisposable
{
    readonly PopupWorld world = new();
    readonly ScriptedHttp http = new();

    public WebFrontTests()
    {
        Template.Create<RoutineTaskManager>();
        // Tasks are kept statically, so those of an earlier test could otherwise run here.
        WebTaskManager.ClearTasks();
        (Machine.Http, WebRequest2.Front) = (http, new WebFront());
    }

    public void Dispose()
    {
        WebTaskManager.ClearTasks();
        (Machine.Http, WebRequest2.Front) = (new ScriptedHttp(), new HeadlessFront());
        world.Dispose();
    }

    void PressOk()
    {
        world.Scenes.Host.Ui.Button("OK").OnClickTrigger();
        world.Pass();
    }

    [Fact]
    public void QueuedPopupsAreSeenInTheirOrderAndCanCloseByThemselves()
    {
        List<string> closed = [];
        new WebFront().OpenPopup(nameof(StarDetailInfoPopup), closed: () => closed.Add("open"));
        world.Pass();
        new WebFront().QueueMessage("first", () => closed.Add("first"), seconds: 2);
        new WebFront().QueuePopup(nameof(StarDetailInfoPopup), closed: () => closed.Add("second"));
        // This press closes the popup that was opened directly; the two queued ones come only
        // after it.
        world.Pass(5).PressBack();
        world.Pass(1.5);
        Assert.Equal(["open"], closed);
        // After 1.5 s the message was still there. With two more seconds its own two are over and
        // it has closed by itself, so this press answers the second popup.
        world.Pass(2).PressBack();
        Assert.Equal(["open", "first", "second"], closed);
    }

    [Fact]
    public void AMessageThatNobodyReadComesAgainOnTheNextScreen()
    {
        int answers = 0;
        new WebFront().ShowMessage("ASK", () => answers++);
        world.Pass();
        world.Scenes.Current.OpenScene(36);
        world.Pass(0.3);
        new WebFront().ShowMessage("ASK TOO", () => answers += 10); // waits for the next screen, too
        world.Scenes.UntilFree();
        Assert.False(NewCommonPopup.IsActivePopups);
        world.Pass();
        // Losing its screen is no answer: the count is still 0, and the message is back on scene
        // 36.
        Assert.Equal((0, true, 36), (answers, NewCommonPopup.IsActivePopups, SceneManager.CurrentSceneId));
        world.PressBack();
        Assert.Equal(1, answers);
        // The second message was asked for during the change and comes after the first, which
        // gives 1 + 10 = 11.
        world.Pass().PressBack();
        Assert.Equal((11, false), (answers, NewCommonPopup.IsActivePopups));
    }

    /// <summary>Two requests lose the line at once, and the screen may go meanwhile.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void TheSameMessageIsAnsweredOnceForAll(bool onTheNextScreen)
    {
        int answers = 0;
        // The requests add 1, 10 and 100, so a sum of 111 proves that each was answered exactly
        // once. The first two ask in the same moment, the third when the message is already
        // visible.
        for (int i = 1; i <= 100; i *= 10)
        {
            // All closures share the loop variable, which is 1000 after the loop, so each needs a
            // copy of its own.
            int answer = i;
            new WebFront().ShowMessage("ASK", () => answers += answer);
            if (i > 1)
                world.Pass();
        }
        if (onTheNextScreen)
        {
            world.Scenes.Current.OpenScene(36);
            world.Scenes.UntilFree();
            world.Pass();
        }
        Assert.Equal(0, answers);
        world.PressBack();
        Assert.Equal((111, false), (answers, NewCommonPopup.IsActivePopups));
        // Once answered, the same text counts as a new message and has to appear again.
        new WebFront().ShowMessage("ASK");
        world.Pass();
        Assert.True(NewCommonPopup.IsActivePopups);
    }

    /// <summary>The line is lost while one popup makes way for the next, and again by what that one asks.</summary>
    [Fact]
    public void AMessageIsSeenWhereItIsNeededAndNotBehindAllThatWait()
    {
        int answers = 0;
        var (first, next) = (world.Make("first"), world.Make("next"));
        world.Track.Show(first);
        world.Track.Show(next);
        world.Pass();
        first.Close();
        // Asked while the first popup closes and the next one has yet to come. The message must
        // not queue up behind "next".
        new WebFront().ShowMessage("ASK", () => answers++);
        world.Pass();
        new WebFront().ShowMessage("ASK", () => answers += 10);
        world.Pass();
        Assert.Equal((true, true), (next.IsOpen, NewCommonPopup.IsActivePopups));
        // One press answers both requests and leaves the popup below open.
        world.PressBack();
        Assert.Equal((11, true, false), (answers, next.IsOpen, NewCommonPopup.IsActivePopups));
        world.PressBack();
        Assert.False(world.Track.Running);
    }

    /// <summary>Three requests lose the line while a popup goes.</summary>
    [Fact]
    public void AnAnswerCountsForThoseThatStillWait()
    {
        int answers = 0;
        var first = world.Make("first");
        world.Track.Show(first);
        world.Pass();
        first.Close();
        // No copy is needed here, because foreach gives each closure its own variable.
        foreach (int answer in (int[])[1, 10, 100])
            new WebFront().ShowMessage("ASK", () => answers += answer);
        world.Pass(1.5).PressBack();
        Assert.Equal((111, false, false), (answers, NewCommonPopup.IsActivePopups, world.Track.Running));
    }

    /// <summary>Another reply opened a popup over the message, and that one loses the line, too.</summary>
    [Fact]
    public void AMessageComesAgainOverWhatCoversIt()
    {
        int answers = 0;
        new WebFront().ShowMessage("ASK", () => answers++);
        world.Pass();
        var cover = world.Make("cover");
        cover.Open();
        world.Pass();
        new WebFront().ShowMessage("ASK", () => answers += 10);
        world.Pass().PressBack();
        // Only the message on top was answered, and the cover stays open.
        Assert.Equal((10, true), (answers, cover.IsOpen));
        world.PressBack();
        // The press before closed the cover; this one reaches the first message, whose callback
        // adds the missing 1.
        world.PressBack();
        Assert.Equal((11, false), (answers, world.Track.Running));
    }

    /// <summary>A screen that loads behind its cover may need the very answer.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void AMessageComesOverACoverThatWaitsForIt(bool byKey)
    {
        bool answered = false;
        new WebFront().ShowMessage("", "Try again"); // left behind on the screen before
        world.Pass();
        // The new screen is ready only when the message is answered, so its cover cannot go before
        // that.
        world.Scenes.Current.OpenScene(36, [new Wish { Ready = () => answered }]);
        world.Pass(1.5);
        new WebFront().ShowMessage("", "Try again", closed: () => answered = true);
        world.Pass(2);
        // The cover is still up, yet touches have to get through, or the message could not be
        // answered and the screen would wait forever.
        Assert.True(InternalSceneTransition.IsFadeOut && Touches.ReachWidgets);
        if (byKey)
            world.PressBack();
        else
            PressOk();
        world.Pass(1);
        Assert.Equal((true, false, false), (answered, InternalSceneTransition.IsFadeOut, InputLock.LockInputState));
    }

    [Fact]
    public void ThePlayerWaitsAndTriesAgain()
    {
        var first = new HttpReply();
        // The first request gets a reply that stays open until the test fails it; the repetition
        // is answered at once.
        http.Reply = _ =>
            http.Sent.Count == 1 ? first : new HttpReply().Answer(200, """{"id":2,"result":{}}"""u8.ToArray());
        var replies = 0;

        new WebRequest2().getInspectionStatus().LoadingRequest(_ => replies++);
        world.Pass();
        Assert.True(InputLock.LockInputState && LoadingIndicator.IsOpen);

        first.Fail("The cable is out.");
        world.Pass();
        Assert.False(InputLock.LockInputState || LoadingIndicator.IsOpen);
        Assert.True(NewCommonPopup.IsActivePopups);

        PressOk();
        // The caller hears one reply though two requests were sent: the failure was left to the
        // popup, not passed on.
        Assert.Equal(
            (1, 2, false),
            (
                replies,
                http.Sent.Count,
                InputLock.LockInputState || LoadingIndicator.IsOpen || NewCommonPopup.IsActivePopups
            )
        );
        Assert.Empty(world.Errors);
    }
}
