/*
 * Checks how messages and popups of WebUI are ordered, merged and repeated while popups and scenes
 * open and close around them. The constructor puts a scripted HTTP client and a real WebUI into
 * static fields, and Dispose puts back the headless versions for other tests. PopupFixture
 * supplies the scenes, the popup track, the clock and the back key. Most callbacks add 1, 10 or
 * 100 to a sum, so that its digits show which messages have been answered: 11 means the first two,
 * once each.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Messages, popups and busy indicators that server requests show on the game's own screens.</summary>
public sealed class WebUITests : IDisposable
{
    readonly PopupFixture fixture = new();
    readonly ScriptedHttp http = new();

    public WebUITests()
    {
        Template.Create<RoutineTaskManager>();
        // The tasks are static, so they are cleared before and after each test. Otherwise, a popup
        // queued by one test could open in another.
        WebTaskManager.ClearTasks();
        Platform.Http = http;
        WebRequest2.UI = new WebUI();
    }

    public void Dispose()
    {
        WebTaskManager.ClearTasks();
        Platform.Http = new ScriptedHttp();
        WebRequest2.UI = new HeadlessWebUI();
        fixture.Dispose();
    }

    void PressOk()
    {
        // Triggers the button directly and not by a touch. Whether touches get through to it has
        // to be checked separately.
        fixture.Scenes.Host.UiRoot.FindButton("OK").OnClickTrigger();
        fixture.Advance();
    }

    [Fact]
    public void Queued_popups_open_in_order_and_can_close_by_themselves()
    {
        List<string> closed = [];
        new WebUI().OpenPopup(nameof(StarDetailInfoPopup), closed: () => closed.Add("open"));
        fixture.Advance();
        new WebUI().QueueMessage("first", () => closed.Add("first"), seconds: 2);
        new WebUI().QueuePopup(nameof(StarDetailInfoPopup), closed: () => closed.Add("second"));
        // These 5 seconds are longer than the 2 seconds of the queued message, which is still
        // waiting behind the open popup. Its time must start only when it opens.
        fixture.Advance(5).PressBack();
        fixture.Advance(1.5);
        Assert.Equal(["open"], closed);
        // The message closes by itself in this time and the queued popup follows, so the back key
        // closes that popup.
        fixture.Advance(2).PressBack();
        Assert.Equal(["open", "first", "second"], closed);
    }

    [Fact]
    public void An_unanswered_message_appears_again_on_the_next_screen()
    {
        int answers = 0;
        new WebUI().ShowMessage("ASK", () => answers++);
        fixture.Advance();
        // The screen changes while the message is open. This closes the message but must not count
        // as an answer.
        fixture.Scenes.Current.OpenScene(36);
        fixture.Advance(0.3);
        new WebUI().ShowMessage("ASK TOO", () => answers += 10); // Has to wait for the next screen, too.
        fixture.Scenes.WaitForSceneChange();
        Assert.False(NewCommonPopup.IsActivePopups);
        fixture.Advance();
        Assert.Equal((0, true, 36), (answers, NewCommonPopup.IsActivePopups, SceneManager.CurrentSceneId));
        fixture.PressBack();
        Assert.Equal(1, answers);
        // The two texts differ, so the messages are not merged: the first press answered only
        // "ASK", and this one answers "ASK TOO".
        fixture.Advance().PressBack();
        Assert.Equal((11, false), (answers, NewCommonPopup.IsActivePopups));
    }

    /// <summary>
    /// Several requests lose the connection at once, and the screen may change before the player answers.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void One_answer_counts_for_all_equal_messages(bool onTheNextScreen)
    {
        int answers = 0;
        for (int i = 1; i <= 100; i *= 10)
        {
            // All closures share the variable of a for loop. Without this copy, each callback
            // would add its final value, 1000.
            int answer = i;
            new WebUI().ShowMessage("ASK", () => answers += answer);
            // There is no frame between the first two messages, while the third one comes when the
            // message is already open. Both cases have to merge.
            if (i > 1)
                fixture.Advance();
        }
        if (onTheNextScreen)
        {
            fixture.Scenes.Current.OpenScene(36);
            fixture.Scenes.WaitForSceneChange();
            fixture.Advance();
        }
        Assert.Equal(0, answers);
        fixture.PressBack();
        Assert.Equal((111, false), (answers, NewCommonPopup.IsActivePopups));
        // Messages merge only until the answer. After it, the same text has to open a new message.
        new WebUI().ShowMessage("ASK");
        fixture.Advance();
        Assert.True(NewCommonPopup.IsActivePopups);
    }

    /// <summary>The connection is lost between two popups, and again by a request of the second one.</summary>
    [Fact]
    public void A_message_opens_above_the_current_popup_instead_of_waiting_for_it()
    {
        int answers = 0;
        var first = fixture.CreatePopup("first");
        var next = fixture.CreatePopup("next");
        fixture.Track.Show(first);
        fixture.Track.Show(next);
        fixture.Advance();
        // From here on, the first popup is closing and the next one has yet to open, so the
        // message arrives between the two.
        first.Close();
        new WebUI().ShowMessage("ASK", () => answers++);
        fixture.Advance();
        new WebUI().ShowMessage("ASK", () => answers += 10);
        fixture.Advance();
        Assert.Equal((true, true), (next.IsOpen, NewCommonPopup.IsActivePopups));
        fixture.PressBack();
        // One press answers both equal messages, 1 + 10, and leaves the popup below them open.
        Assert.Equal((11, true, false), (answers, next.IsOpen, NewCommonPopup.IsActivePopups));
        fixture.PressBack();
        Assert.False(fixture.Track.Running);
    }

    /// <summary>Three requests lose the connection while a popup is closing.</summary>
    [Fact]
    public void One_answer_counts_for_equal_messages_that_are_still_queued()
    {
        int answers = 0;
        var first = fixture.CreatePopup("first");
        fixture.Track.Show(first);
        fixture.Advance();
        first.Close();
        foreach (int answer in (int[])[1, 10, 100])
            new WebUI().ShowMessage("ASK", () => answers += answer);
        fixture.Advance(1.5).PressBack();
        Assert.Equal((111, false, false), (answers, NewCommonPopup.IsActivePopups, fixture.Track.Running));
    }

    /// <summary>
    /// Another reply has opened a popup above the message, and a request of that popup loses the connection, too.
    /// </summary>
    [Fact]
    public void A_covered_message_appears_again_above_the_popup_that_covers_it()
    {
        int answers = 0;
        new WebUI().ShowMessage("ASK", () => answers++);
        fixture.Advance();
        var cover = fixture.CreatePopup("cover");
        cover.Open();
        fixture.Advance();
        new WebUI().ShowMessage("ASK", () => answers += 10);
        fixture.Advance().PressBack();
        // The equal message is not merged into the covered one, which the player can't see. It
        // opens on top, so the first press answers it alone and adds 10.
        Assert.Equal((10, true), (answers, cover.IsOpen));
        // The first of these presses closes the cover, and the second one answers the message that
        // was below it, which makes 11.
        fixture.PressBack();
        fixture.PressBack();
        Assert.Equal((11, false), (answers, fixture.Track.Running));
    }

    /// <summary>A screen that is loading behind the transition cover may be waiting for the answer.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_message_opens_above_a_transition_cover_that_waits_for_the_answer(bool usesBackKey)
    {
        bool answered = false;
        new WebUI().ShowMessage("", "Try again"); // Belongs to the previous screen.
        fixture.Advance();
        // The new scene isn't ready before the message is answered. If the message stayed below
        // the cover, the two would wait for each other forever.
        fixture.Scenes.Current.OpenScene(36, [new TestSceneParam { Ready = () => answered }]);
        fixture.Advance(1.5);
        new WebUI().ShowMessage("", "Try again", closed: () => answered = true);
        fixture.Advance(2);
        // The cover has to be still closed here, and touches have to get through to the button in
        // spite of it.
        Assert.True(InternalSceneTransition.IsFadeOut && Touches.ReachWidgets);
        if (usesBackKey)
            fixture.PressBack();
        else
            PressOk();
        fixture.Advance(1);
        Assert.Equal((true, false, false), (answered, InternalSceneTransition.IsFadeOut, InputLock.LockInputState));
    }

    [Fact]
    public void The_player_can_repeat_a_request_after_a_connection_error()
    {
        var first = new HttpResponse();
        // The first request gets a response that stays open until the test fails it below. The
        // repeated request is answered at once.
        http.Reply = _ =>
            http.Sent.Count == 1 ? first : new HttpResponse().Complete(200, """{"id":2,"result":{}}"""u8.ToArray());
        var replies = 0;

        new WebRequest2().getInspectionStatus().LoadingRequest(_ => replies++);
        fixture.Advance();
        Assert.True(InputLock.LockInputState && LoadingIndicator.IsOpen);

        first.Fail("The cable is out.");
        fixture.Advance();
        Assert.False(InputLock.LockInputState || LoadingIndicator.IsOpen);
        Assert.True(NewCommonPopup.IsActivePopups);

        // The button sends the request again. The callback runs only for the reply that succeeds,
        // so there are two requests but one reply.
        PressOk();
        Assert.Equal(
            (1, 2, false),
            (
                replies,
                http.Sent.Count,
                InputLock.LockInputState || LoadingIndicator.IsOpen || NewCommonPopup.IsActivePopups
            )
        );
        Assert.Empty(fixture.Errors);
    }
}
