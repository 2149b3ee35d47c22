/*
 * The order in which popups open, wait, hide and close is tested here, along with their effect on
 * touches, drawing and memory. A PopupTrack shows one popup at a time and queues the rest, while a
 * popup that opens inside another one goes on the nested track of that popup. Tests queue popups
 * with Show, run frames through the fixture, and compare the recorded events as a string. Nothing
 * moves without Advance, so each call decides how far an animation has come.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

/// <summary>How popups open and close on their tracks.</summary>
public sealed class PopupTests : IDisposable
{
    readonly PopupFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// Queues the popup on the track of the scene. It opens in a later frame, so tests can still
    /// set its callbacks after this returns.
    /// </summary>
    TestPopup Show(string name)
    {
        var popup = fixture.CreatePopup(name);
        fixture.Track.Show(popup);
        return popup;
    }

    [Fact]
    public void Queued_popups_open_one_after_another()
    {
        foreach (string name in (string[])["A", "B", "C"])
            Show(name).AfterClosed = (popup, _) => fixture.Events.Add($"{popup.Object.Name} is gone");
        Assert.Equal("A opens", fixture.Advance().TakeEvents());
        fixture.Track.CloseCurrentPopup();
        Assert.Equal("", fixture.Advance(0.1).TakeEvents()); // The closing animation is still running.
        // The order matters to callers: the popup's own OnClose runs first, then AfterClosed, and
        // the next popup opens last.
        Assert.Equal("A closes, A is gone, B opens", fixture.Advance().TakeEvents());
        fixture.Track.CloseCurrentPopup();
        fixture.Advance().Track.CloseCurrentPopup();
        // B's end and C's opening happened in the Advance of the line before, and C's end in this
        // one.
        Assert.Equal("B closes, B is gone, C opens, C closes, C is gone", fixture.Advance().TakeEvents());
        Assert.False(fixture.Track.Running);
        // Touches must reach the widgets again once the last popup has gone.
        Assert.True(Touches.ReachWidgets);
    }

    [Fact]
    public void Popups_that_open_at_the_same_time_appear_in_order()
    {
        foreach (string name in (string[])["A", "B", "C"])
            fixture.CreatePopup(name).Open();
        // Opening without naming a track queues as well: the three calls come in the same frame,
        // and B and C have to wait.
        Assert.Equal("A opens", fixture.Advance().TakeEvents());
        fixture.PressBack();
        Assert.Equal("A closes, B opens", fixture.TakeEvents());
    }

    [Fact]
    public void The_background_stays_dark_between_two_popups()
    {
        // A white screen gives the brightness of 255 wherever no popup darkens it.
        fixture.Scenes.Host.UiRoot.With(new Shape(Screen.Width, Screen.Height, SKColors.White));
        List<byte> brightness = [];
        Routine.Start(Watch()); // Started before the track, so that it sees every frame.
        Show("A");
        Show("B");
        fixture.Advance();
        byte dark = brightness[^1];
        // From here on, the list holds just the frames of the change from A to B, and one brighter
        // frame among them would be a visible flicker.
        brightness.Clear();
        fixture.Track.CloseCurrentPopup();
        Assert.Equal("A opens, A closes, B opens", fixture.Advance().TakeEvents());
        Assert.All(brightness, value => Assert.Equal(dark, value));
        fixture.Track.CloseCurrentPopup();
        fixture.Advance();
        // With no popup left, the white screen shows again, which also proves that the measured
        // pixel does react to the background.
        Assert.Equal((255, false), (brightness[^1], fixture.Track.Running));

        IEnumerator<object?> Watch()
        {
            while (true)
            {
                yield return Wait.EndOfFrame;
                // A tiny picture is enough, since only the first byte of its first pixel is kept.
                using var screen = fixture.Scenes.Host.Snapshot(16, 9)!;
                brightness.Add(Texture.ToPixels(screen)[0]);
            }
        }
    }

    /// <summary>Without a graphics card, drawing it would take most of the time.</summary>
    [Fact]
    public void The_screen_behind_a_popup_is_only_drawn_while_it_is_visible()
    {
        var screen = new PaintedWidget();
        fixture.Scenes.Host.UiRoot.With(screen);
        Show("A");
        fixture.Advance(0.05);
        Assert.True(IsDrawn()); // The background is fading in.
        fixture.Advance();
        // Once the background is opaque, painting the screen beneath it would be wasted work.
        Assert.False(IsDrawn());
        fixture.Track.CloseCurrentPopup();
        fixture.Advance(0.1);
        Assert.True(IsDrawn()); // The background is fading out.

        fixture.Advance();
        Show("B");
        // Switches to the replacement for the blurred background, so the screen must keep being
        // painted beneath it.
        SoftwareBlur.Instance!.Fallback();
        fixture.Advance();
        Assert.True(IsDrawn()); // The image that replaces a missing background is not opaque.

        bool IsDrawn()
        {
            // Cleared before each picture, so the answer is about this one and not about an
            // earlier frame.
            screen.IsPainted = false;
            fixture.Scenes.Host.Snapshot(16, 9)!.Dispose();
            return screen.IsPainted;
        }
    }

    sealed class PaintedWidget : Widget
    {
        public bool IsPainted { get; set; }

        protected override void Paint(SKCanvas canvas) => IsPainted = true;
    }

    [Fact]
    public void A_queued_popup_waits_for_popups_inside_the_current_one()
    {
        var outer = Show("outer");
        Show("next");
        // The frames run first, so that the outer popup is open when the inner one is created and
        // takes it onto its nested track.
        var inner = fixture.Advance().CreatePopup("inner");
        inner.Open();
        fixture.Advance();
        // Hiding a popup that has another one inside must neither close it nor let the queue move
        // on.
        outer.Object.Active = false;
        Assert.Equal("outer opens, inner opens", fixture.Advance().TakeEvents());
        // Each level of nesting lies 100 higher, so the inner popup is drawn above the outer one.
        Assert.True(inner.Object.Get<Panel>()!.Depth == 200 && outer.Object.Get<Panel>()!.Depth == 100);
        outer.Object.Active = true;
        outer.Close();
        // Closing the outer popup takes the inner one along, and the queue continues after both
        // are gone.
        Assert.Equal("outer closes, inner closes, next opens", fixture.Advance().TakeEvents());
    }

    [Fact]
    public void A_popup_on_the_track_of_the_scene_waits_for_its_turn()
    {
        var first = Show("first");
        // Without this argument, the second popup would open inside the first one and not wait for
        // it.
        fixture.Advance().CreatePopup("second").Open(useScenePopupTrack: true);
        Assert.Equal("first opens", fixture.Advance().TakeEvents());
        first.Close();
        Assert.Equal("first closes, second opens", fixture.Advance().TakeEvents());
    }

    /// <summary>A callback often opens the next popup while the answered one is still closing.</summary>
    [Fact]
    public void A_popup_that_a_callback_opens_is_not_lost()
    {
        var question = NewCommonPopup.CreateTwoEx("ASK", _ => fixture.CreatePopup("follow-up").Open());
        question.Open();
        fixture.Advance();
        // The callback opens the new popup while the question is closing, and it must not go down
        // with the question. The events don't mention the question, because a message box doesn't
        // record any.
        question.OnClickedRight();
        Assert.Equal("follow-up opens", fixture.Advance().TakeEvents());
    }

    [Fact]
    public void A_follow_up_popup_opens_before_all_queued_ones()
    {
        // ShowNext puts the popup ahead of "News", which has been in the queue for longer.
        Show("Question").AfterClosed = (_, _) => fixture.Track.ShowNext(fixture.CreatePopup("Test"));
        Show("News");
        fixture.Advance().Track.CloseCurrentPopup();
        fixture.Advance().Track.CloseCurrentPopup();
        Assert.Equal(
            "Question opens, Question closes, Test opens, Test closes, News opens",
            fixture.Advance().TakeEvents()
        );
    }

    [Fact]
    public void A_message_that_is_hidden_by_another_one_stays_unanswered()
    {
        var answers = new List<string>();
        // The two messages are on separate tracks, which don't know each other.
        NewCommonPopup first = NewCommonPopup.CreateOneEx("FIRST", _ => answers.Add("first"));
        NewCommonPopup second = NewCommonPopup.CreateOneEx("SECOND", _ => answers.Add("second"));
        // Each message gets a track of its own, so no queue keeps the second one waiting and it
        // covers the first.
        new PopupTrack().Show(first);
        fixture.Advance();
        new PopupTrack().Show(second);
        fixture.Advance();
        // The first message is hidden, but that doesn't count as an answer.
        Assert.Equal((false, 0), (first.Object.Active, answers.Count));
        second.OnClickedCenter();
        fixture.Advance();
        Assert.True(first.Object.Active);
        first.OnClickedCenter();
        fixture.Advance();
        Assert.Equal(["second", "first"], answers);
    }

    [Theory]
    [InlineData("while waiting", "first opens")]
    [InlineData("while its background is made", "first opens, first closes, late closes")]
    [InlineData("while open", "first opens, first closes, late opens, late closes")]
    [InlineData("while hidden", "first opens, first closes, late opens, late closes")]
    [InlineData("while closing and hidden", "first opens, first closes, late opens, late closes")]
    public void A_popup_can_close_at_any_moment(string moment, string expected)
    {
        TestPopup first = Show("first");
        TestPopup late = Show("late");
        fixture.Advance();
        if (moment == "while waiting")
        {
            // A popup that never opened still reports its end, at once and without a frame in
            // between, while the first one stays open.
            late.Close();
            Assert.Equal(expected + ", late closes", fixture.TakeEvents());
            first.Close();
            fixture.Advance();
        }
        else
        {
            first.Close();
            // Goes frame by frame to catch the moment when the popup becomes current but hasn't
            // opened yet, since its background is still being made.
            while (fixture.Track.Current != late)
                fixture.Advance(1 / 60.0);
            // The other cases need the popup to be open, so they give it another half second.
            if (moment != "while its background is made")
                fixture.Advance();
            if (moment == "while closing and hidden")
                late.Close();
            // In the case "while hidden", nothing calls Close, yet the popup is expected to close:
            // hiding it is enough. In the other hidden case, its closing animation is cut off and
            // it must still finish.
            if (moment.EndsWith("hidden"))
                late.Object.Active = false;
            else
                late.Close();
            Assert.Equal(expected, fixture.Advance().TakeEvents());
        }
        // Whatever the moment, no popup, busy track or input lock may remain.
        Assert.False(late.IsAlive || fixture.Track.Running || InputLock.LockInputState);
    }

    [Fact]
    public void A_popup_that_refuses_to_close_stays_open()
    {
        var popup = Show("A");
        Show("next");
        popup.CloseReason = Popup.CloseReasons.Yes;
        popup.OnClosing = (_, reason) =>
        {
            fixture.CreatePopup("question").Open();
            // True means that the popup refuses to close. It does refuse here, so the reason that
            // arrives is OK, even though CloseReason was set to Yes before the popup opened.
            return reason == Popup.CloseReasons.OK;
        };
        fixture.Advance();
        popup.Close();
        Assert.Equal("A opens, question opens", fixture.Advance().TakeEvents());
        popup.OnClosing = null;
        // The question was opened inside A, so it is on A's nested track and has to be closed
        // there.
        popup.NestedTrack.CloseCurrentPopup();
        fixture.Advance();
        popup.Close();
        Assert.Equal("question closes, A closes, next opens", fixture.Advance().TakeEvents());
    }

    [Theory]
    [InlineData(1.9, 0)]
    [InlineData(2.6, 1)]
    public void A_timer_closes_a_popup_some_time_after_it_has_opened(double seconds, int expected)
    {
        int finished = 0;
        var first = Show("first");
        var timed = fixture.CreatePopup("timed");
        fixture.Track.Show(timed, 2, () => finished++);
        // The timed popup waits behind the first one for longer than its 2 seconds, and that time
        // must not count.
        fixture.Advance(5);
        first.Close();
        // Stops at the frame in which the popup gets its turn, so that the seconds below are
        // measured from there.
        while (fixture.Track.Current != timed)
            fixture.Advance(1 / 60.0);
        fixture.Advance(seconds);
        // After 1.9 seconds the popup is still there. After 2.6 seconds the 2 seconds and the time
        // for opening and closing are over, so it is gone and the callback has run once.
        Assert.Equal((expected == 0, expected), (timed.IsAlive, finished));
    }

    [Fact]
    public void Closing_all_popups_includes_the_queued_ones()
    {
        for (int i = 0; i < 3; i++)
            Show($"{i}");
        fixture.Advance().Track.CloseAll();
        // The track counts as free right away, although the open popup is still fading out.
        Assert.False(fixture.Track.Running);
        // The waiting popups close at once, without ever opening. Popup 0 was open and comes last,
        // because its closing animation has to end first.
        Assert.Equal("0 opens, 1 closes, 2 closes, 0 closes", fixture.Advance().TakeEvents());
        // Closing everything must not leave the track unusable.
        Show("next");
        Assert.Equal("next opens", fixture.Advance().TakeEvents());
    }

    [Fact]
    public void A_popup_that_refuses_to_close_with_all_others_still_reacts_to_the_back_key()
    {
        var stubborn = Show("stubborn");
        // As long as this returns true, the popup refuses to close, even for CloseAll.
        stubborn.OnClosing = static (_, _) => true;
        stubborn.AfterClosed = (_, _) => Show("answer");
        var waiting = Show("waiting");
        // Runs during CloseAll, so "next" joins a track whose current popup has refused to go.
        waiting.AfterClosed = (_, _) => Show("next");
        fixture.Advance().Track.CloseAll();
        Assert.Equal("stubborn opens, waiting closes", fixture.Advance().TakeEvents());
        Assert.Equal((true, stubborn), (fixture.Track.Running, fixture.Track.Current));
        stubborn.OnClosing = null;
        fixture.PressBack();
        // "next" opens and not "answer", because it was queued first: "answer" is added when the
        // stubborn popup has closed.
        Assert.Equal("stubborn closes, next opens", fixture.TakeEvents());
    }

    [Fact]
    public void A_popup_that_fails_to_open_closes_and_the_next_one_opens()
    {
        Show("broken").Fails = true;
        Show("next");
        // The exception from OnOpen ends that popup, not the track, and is recorded once as an
        // error.
        Assert.Equal("broken opens, broken closes, next opens", fixture.Advance().TakeEvents());
        Assert.Single(fixture.Errors);
    }

    [Fact]
    public void Popups_close_with_their_scene()
    {
        var stubborn = Show("stubborn");
        stubborn.OnClosing = static (_, _) => true;
        Show("waiting");
        fixture.Advance();
        fixture.Scenes.OpenScene(36);
        // The end of the scene overrules a refusal, and the waiting popup closes without having
        // opened.
        Assert.Equal("stubborn opens, stubborn closes, waiting closes", fixture.TakeEvents());
        Assert.DoesNotContain(fixture.Scenes.Host.UiRoot.Children, static child => child.Get<Popup>() != null);
    }

    /// <summary>
    /// A popup whose window is on the right side of the screen, with one of the layouts that <see cref="Popup"/>
    /// offers.
    /// </summary>
    sealed class LayoutPopup : Popup
    {
        /// <summary>
        /// Static, since a popup is created without arguments. It has to be set before the popup is
        /// created.
        /// </summary>
        public static string ContentKind { get; set; } = "";

        protected override void Build()
        {
            var window = new Shape(600, 900, SKColors.White).At(600, 0);
            if (ContentKind == "sliding window")
                SetSlidingContent(window, Pivot.Right);
            else if (ContentKind == "sliding window with dark background")
                SetSlidingContent(window, Pivot.Right, dark: true);
            else if (ContentKind == "overlay")
                SetOverlayContent(window);
            else
                SetContent(window);
        }

        protected override void OnOpen() { }

        protected override void OnClose() { }
    }

    [Theory]
    [InlineData("usual window", 0)]
    [InlineData("sliding window", 1)]
    [InlineData("sliding window with dark background", 0)]
    [InlineData("overlay", 0)]
    public void Only_a_sliding_window_lets_touches_beside_it_reach_the_screen(string contentKind, int expected)
    {
        int clicks = 0;
        var screen = new Widget().Sized(Screen.Width, Screen.Height);
        // Counts the touches that get past the popup, on a widget as large as the screen.
        screen.Object.Add<Trigger>().Clicked.Add(() => clicks++);
        fixture.Scenes.Host.UiRoot.With(screen);
        LayoutPopup.ContentKind = contentKind;
        Popup.CreatePopup<LayoutPopup>().Open();
        fixture.Advance();
        Touch(1560);
        // The first touch is on the window itself, which has to swallow it in each layout.
        Assert.Equal(0, clicks);
        Touch(300);
        Assert.Equal(expected, clicks);
        fixture.PressBack();
        Touch(1560);
        // After the popup has closed, a touch at the same place does reach the screen and adds one
        // click: 1 in total for most layouts, 2 for the plain sliding window.
        Assert.Equal((expected + 1, false), (clicks, fixture.Track.Running));

        void Touch(float x)
        {
            int finger = Touches.Press(new(x, 540));
            // Holds the finger down for three frames, so that the press and the release are seen
            // in separate frames.
            fixture.Advance(0.05);
            Touches.Release(finger);
            fixture.Advance(0.05);
        }
    }

    /// <summary>
    /// A double click must not answer a popup that the player hasn't read yet, and no popup twice. The screen beside a
    /// sliding window stays usable, so that one doesn't lock input.
    /// </summary>
    [Theory]
    [InlineData("usual window", true)]
    [InlineData("sliding window", false)]
    public void Input_is_locked_while_a_window_opens_or_closes(string contentKind, bool locksInput)
    {
        LayoutPopup.ContentKind = contentKind;
        var popup = Popup.CreatePopup<LayoutPopup>();
        // Checks the opening first and then the closing of the same popup. In both, input is
        // locked after 0.1 seconds and free again after 0.5.
        foreach (var move in (Action[])[() => popup.Open(), popup.Close])
        {
            move();
            fixture.Advance(0.1);
            Assert.Equal(locksInput, InputLock.LockInputState);
            fixture.Advance(0.4);
            Assert.False(InputLock.LockInputState);
        }
    }

    [Fact]
    public void Closed_popups_leave_no_objects_behind()
    {
        List<WeakReference> shown = [];
        // One popup goes first, so that objects which are created once and then kept are already
        // part of the count.
        ShowMany(1);
        int before = SceneObject.Root.FindAllInChildren<Component>(includeInactive: true).Count;
        ShowMany(200);
        Assert.Equal(before, SceneObject.Root.FindAllInChildren<Component>(includeInactive: true).Count);
        GC.Collect();

        // No handler keeps closed popups and their backgrounds in memory. Only the last ones may still be referenced.
        Assert.InRange(shown.Count(static reference => !reference.IsAlive), 2 * 200, 2 * 201);

        // Keeps its popups in local variables of its own, which are gone when the garbage is
        // collected. With both calls, 201 popups leave two references each, 402 in all, and 400 of
        // them have to be dead.
        void ShowMany(int count)
        {
            for (int i = 0; i < count; i++)
                NewCommonPopup.CreateOneEx("ASK").Open(useScenePopupTrack: true);
            // Runs one frame at a time until the queue is empty. The frame is in the loop's
            // header, so the continue below still moves time on.
            for (; fixture.Track.Running; fixture.Advance(1 / 60.0))
            {
                // Skips frames in which no popup is current, or the current one is hidden or
                // already closing, so that each is recorded and closed once.
                if (fixture.Track.Current is not { Object.Active: true, IsClosing: false } popup)
                    continue;
                if (popup.Object.FindInChildren<Image>()?.Texture is { } background)
                    shown.AddRange([new(popup), new(background)]);
                popup.Close();
            }
        }
    }
}
