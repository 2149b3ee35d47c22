/*
 * Checks toasts, the loading indicator, swipes, press timers and hints by advancing a test host
 * and reading the scene at chosen moments. Toast.Instance, LoadingIndicator.Inst,
 * SwipeDetector.current and Touches are reached statically, so the tests get at them without
 * building them. A touch has to be pressed, moved and released with frames in between, because
 * detectors react while frames run. The second class does the same through a PopupFixture, to see
 * which detector gets a swipe while a popup is open.
 */
using System.Numerics;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Toasts, the loading indicator, and detectors of touches.</summary>
public sealed class NoticeTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Empty labels are left out, so the tests compare just the texts they have passed in. The
    /// filter runs when the result is enumerated, so enumerate it before advancing the host again.
    /// </summary>
    static IEnumerable<string> GetVisibleTexts(SceneObject root) =>
        root.FindAllInChildren<Label>().Where(static label => label.Text != "").Select(static label => label.Text);

    [Theory]
    [InlineData(1), InlineData(0)]
    public void Bottom_toasts_follow_each_other_even_while_the_game_is_paused(double timeScale)
    {
        Clock.Scale = timeScale;
        foreach (string title in (string[])["A", "B", "C"])
            Toast.Instance.ShowBottomToast(title, "");
        Toast.Instance.ShowMiddleToast("in the middle");
        var layer = Toast.Instance.Object;
        List<string> shown = [];
        // Samples fall at 0.3, 1.55, 2.8, 4.05 s and so on. Two of them span 2.5 s, the time from
        // one bottom toast to the next, so each title is seen twice. The same list is expected at
        // time scale 0, so toasts must not depend on scaled time.
        for (int i = 0; i < 8; i++)
        {
            host.Run(i == 0 ? 0.3 : 1.25); // Shortly after each toast has appeared, and shortly before it disappears.
            shown.Add(string.Join("+", GetVisibleTexts(layer)));
        }
        Assert.Equal(["in the middle+A", "in the middle+A", "B", "B", "C", "C", "", ""], shown);
        Assert.False(layer.Active);

        // The layer has switched itself off after its last toast, so a new one must switch it on
        // again.
        Toast.Instance.ShowBottomToast("D", "");
        host.Run(0.1);
        Assert.Equal(["D"], GetVisibleTexts(layer));
    }

    /// <summary>A toast during a casting would reveal its result too early.</summary>
    [Fact]
    public void Toasts_wait_until_all_animations_have_ended()
    {
        Widget first = new();
        Widget second = new();
        host.UiRoot.With(first, second);
        // Each call adds its own reason to wait. Destroying the first widget is not enough while
        // the second is active, and deactivating a widget counts as its end just as destroying it
        // does.
        foreach (var animation in (Widget[])[first, second])
            Toast.SuspendWhile(animation);
        Toast.Instance.ShowMiddleToast("in the middle");
        Toast.Instance.ShowBottomToast("A", "");
        host.Run(5);
        Assert.Empty(GetVisibleTexts(Toast.Instance.Object));
        first.Object.Destroy();
        host.Run(1);
        Assert.Empty(GetVisibleTexts(Toast.Instance.Object));
        second.Object.Active = false;
        // Both toasts appear only now, though six seconds have passed, so waiting must not use up
        // their time.
        host.Run(0.3);
        Assert.Equal(["in the middle", "A"], GetVisibleTexts(Toast.Instance.Object));
    }

    /// <summary>The toast about a success often appears just before the animation that celebrates it.</summary>
    [Theory]
    [InlineData(0, "A"), InlineData(1, "A"), InlineData(1.7, "")]
    public void A_toast_is_hidden_by_an_animation_and_shown_again_if_it_was_not_read(double delay, string expected)
    {
        Toast.Instance.ShowBottomToast("A", "");
        // After 0 or 1 s on screen the toast counts as unread and returns once the animation is
        // over; after 1.7 s it counts as read and stays away.
        host.Run(delay);
        bool isRunning = true;
        Widget animation = new();
        host.UiRoot.With(animation);
        // The widget stays active throughout, so only the condition can end this suspension.
        Toast.SuspendWhile(animation, () => isRunning);
        host.Run(0.5);
        Assert.Empty(GetVisibleTexts(Toast.Instance.Object));
        isRunning = false;
        host.Run(1);
        Assert.Equal(expected, string.Join("", GetVisibleTexts(Toast.Instance.Object)));
        host.Run(3);
        Assert.False(Toast.Instance.Object.Active);
    }

    [Fact]
    public void Middle_toasts_are_stacked_and_disappear_together()
    {
        for (int i = 0; i < 5; i++)
            Toast.Instance.ShowMiddleToast($"[ff0000]{i}");
        host.Run(0.5);
        var toasts = Toast.Instance.Object.FindAllInChildren<MiddleToast>();
        Assert.Equal(5, toasts.Select(static toast => toast.Object.Y).Distinct().Count());
        // Names are running numbers, compared by their differences because the first number is not
        // fixed. Five toasts in order give four differences of 1.
        Assert.Equal(
            [1, 1, 1, 1],
            toasts.Zip(
                toasts.Skip(1),
                static (toast, next) => int.Parse(next.Object.Name) - int.Parse(toast.Object.Name)
            )
        );
        Assert.Equal("[ff0000]0", GetVisibleTexts(toasts[0].Object).Single());
        // Drawn literally, the tag makes the text wide. If it were taken as a color, only the
        // narrow 0 would be left.
        Assert.True(
            toasts[0].Object.FindInChildren<Label>()!.TextSize.Width > 100,
            "Markup in texts of players is not interpreted."
        );
        host.Run(2);
        Assert.Empty(Toast.Instance.Object.FindAllInChildren<MiddleToast>());
    }

    [Fact]
    public void A_repeated_message_extends_the_time_of_its_toast()
    {
        // The second "full" must not create another toast. Repeated at 1.5 s, the message is still
        // there at 3 s, when "other" has gone, and has gone itself at 4 s.
        foreach (string message in (string[])["full", "full", "other"])
            Toast.Instance.ShowMiddleToast(message);
        host.Run(1.5);
        Assert.Equal(["full", "other"], GetVisibleTexts(Toast.Instance.Object));
        Toast.Instance.ShowMiddleToast("full");
        host.Run(1.5);
        Assert.Equal(["full"], GetVisibleTexts(Toast.Instance.Object));
        host.Run(1);
        Assert.Empty(GetVisibleTexts(Toast.Instance.Object));
    }

    [Fact]
    public void Only_the_latest_eight_middle_toasts_are_visible()
    {
        for (int i = 0; i < 12; i++)
            Toast.Instance.ShowMiddleToast($"{i}");
        host.Run(0.3);
        Assert.Equal(["4", "5", "6", "7", "8", "9", "10", "11"], GetVisibleTexts(Toast.Instance.Object));
    }

    [Fact]
    public void Waiting_toasts_appear_after_their_layer_was_inactive()
    {
        foreach (string title in (string[])["A", "B"])
            Toast.Instance.ShowBottomToast(title, "");
        Toast.Instance.ShowMiddleToast("in the middle");
        host.Run(0.5);
        // Deactivating the layer discards what is showing, which is A and the middle toast, but
        // not the queue. B must therefore appear on its own after the layer is active again.
        Toast.Instance.Object.Active = false;
        host.Run(1);
        Toast.Instance.Object.Active = true;
        host.Run(1);
        Assert.Equal(["B"], GetVisibleTexts(Toast.Instance.Object));
        host.Run(4);
        Assert.False(Toast.Instance.Object.Active);
        Toast.Instance.ShowBottomToast("C", "");
        host.Run(0.1);
        Assert.Equal(["C"], GetVisibleTexts(Toast.Instance.Object));
    }

    [Fact]
    public void The_loading_indicator_appears_after_the_first_delay_and_stays_until_no_caller_needs_it()
    {
        var screen = new Widget();
        host.UiRoot.With(screen);
        // The first caller sets the delay of 1 s, and the second can't shorten it by asking for 0.
        // So nothing may show at 0.9 s, while the icon is opaque at 1.9 s.
        var first = LoadingIndicator.Show(null, 1);
        var second = LoadingIndicator.Show(screen, 0);
        // A frame may be drawn before the indicator has started.
        AssertIsTransparent();
        host.Run(0.9);
        AssertIsTransparent();
        host.Run(1);
        Assert.Contains(LoadingIndicator.Inst!.Object.FindAllInChildren<Icon>(), static part => part.Alpha == 1);
        first.Dispose();
        // Disposing twice must release only once; otherwise it would also take away the hold of
        // the second caller, and the indicator would close too early.
        first.Dispose();
        Assert.True(LoadingIndicator.IsOpen);
        screen.Object.Active = false; // Also releases the indicator.
        Assert.True(LoadingIndicator.IsClose);
        // The inactive screen has already released this hold, so disposing it now must change
        // nothing. The next Show still has to open the indicator, and its end has to close it.
        second.Dispose();
        using (LoadingIndicator.Show(null, 1))
            Assert.True(LoadingIndicator.IsOpen);
        Assert.True(LoadingIndicator.IsClose);

        static void AssertIsTransparent()
        {
            // An indicator is open from the moment of Show, even during its delay, so these checks
            // look at the alpha of its parts instead of IsOpen.
            var indicator = LoadingIndicator.Inst!.Object;
            Assert.All(indicator.FindAllInChildren<Shape>(), static part => Assert.Equal(0, part.Alpha));
            Assert.All(indicator.FindAllInChildren<Icon>(), static part => Assert.Equal(0, part.Alpha));
        }
    }

    /// <summary>
    /// Moves are pairs of x and y, one pair per frame, and the number after @ is the frame of the
    /// report. A distance of 15 is too short, while 15 + 10 is enough in frame 2. An exact diagonal
    /// has no direction until one more unit to the right decides it. Up@1 goes back by 80
    /// afterwards and must not report a second swipe.
    /// </summary>
    [Theory]
    [InlineData("", 0, 15, 0, 0)]
    [InlineData("Up@2", 0, 15, 0, 10)]
    [InlineData("", 30, 30)]
    [InlineData("Right@2", 30, 30, 1, 0)]
    [InlineData("Up@1", 0, 40, 0, -80)]
    [InlineData("Left@1", -21, 5)]
    [InlineData("Down@3", 0, -40, 0, -40)]
    public void A_swipe_is_reported_once_with_its_direction(string expected, params int[] moves)
    {
        // Only the case that expects a swipe in the last frame waits for the release.
        var detector = new SwipeDetector { detectSwipeOnlyAfterRelease = expected.EndsWith("@3") };
        host.UiRoot.With(detector);
        List<string> reported = [];
        int frame = 0;
        // The current detector is set only during the callback, so its direction has to be read
        // here. The last assertion expects both to be cleared again.
        detector.onSwipe.Add(() => reported.Add($"{SwipeDetector.current!.Direction}@{frame}"));

        var position = new Vector2(900, 500);
        int finger = Touches.Press(position);
        host.Step();
        for (int i = 0; i < moves.Length; i += 2)
        {
            frame++;
            position += new Vector2(moves[i], moves[i + 1]);
            Touches.Move(finger, position);
            host.Step();
        }
        // The release counts as a frame of its own: after two moves it is frame 3, which Down@3
        // expects.
        frame++;
        Touches.Release(finger);
        host.Step();
        Assert.Equal(expected == "" ? [] : [expected], reported);
        Assert.Equal((null, SwipeDetector.SwipeDirection.None), (SwipeDetector.current, detector.Direction));
    }

    [Fact]
    public void All_press_timers_share_one_ring()
    {
        var left = new Widget().At(-300, 0);
        var right = new Widget().At(300, 0);
        foreach (var button in (Widget[])[left, right])
            button.Object.Add<PressedTimer>().IsEnabled = false;
        host.UiRoot.With(left, new Panel { Depth = 100 }.With(right));
        left.Object.Get<PressedTimer>()!.IsEnabled = true;
        host.Step();
        var ring = host.UiRoot.FindInChildren<PressedTimerRing>()!;
        Assert.Equal(-300, ring.Object.X);
        // The ring must vanish at once, without another frame. It then serves the other button, so
        // a single ring is found below, moved to 300 and one level above the panel that holds the
        // button.
        left.Object.Get<PressedTimer>()!.IsEnabled = false;
        Assert.False(ring.Object.Active);
        right.Object.Get<PressedTimer>()!.IsEnabled = true;
        host.Step();
        Assert.Equal((300, 1), (ring.Object.X, host.UiRoot.FindAllInChildren<PressedTimerRing>().Count));
        Assert.Equal(101, ring.Object.Get<Panel>()!.Depth);
    }

    [Theory]
    [InlineData(0.05f, 0.0833f), InlineData(-0.05f, -0.0833f)]
    public void A_scrolling_background_starts_again_at_its_end(float speed, float afterTenFrames)
    {
        var image = new Image();
        image.Object.Add<ZQ2_UITextureUVLoopController>().ScrollSpeed = speed;
        host.UiRoot.With(image);
        for (int i = 0; i < 10; i++)
            host.Step();
        Assert.Equal(afterTenFrames, image.SourceRect.Left, 0.001f);
        // Ten frames scroll by 0.0833, so 120 frames make one full turn. After 122 the offset
        // would be 1.017 without a restart; with it, about 0.017 is left, inside the tolerance of
        // 0.02.
        for (int i = 0; i < 112; i++)
            host.Step();
        Assert.InRange(Math.Abs(image.SourceRect.Left), 0, 0.02f);
    }

    [Fact]
    public void A_hint_is_placed_beside_its_button()
    {
        var guide = new SceneObject();
        var arrow = new Icon("next");
        var message = new SceneObject();
        var hint = new ZQ2_TutorialPushButtonGuideCtrl
        {
            t_charSprite = guide,
            t_ArrowSprite = arrow,
            t_MsgBoxSprite = message,
            b_Left = true,
            b_Up = true,
            DistanceFromCenter = 80,
        }.At(-5, 0);
        // No frame runs before the assertions, so the hint must place its parts as soon as it
        // joins the scene. The arrow lies at DistanceFromCenter and the other parts follow at
        // steps of 120. The guide is mirrored by its negative x scale.
        host.UiRoot.With(hint);
        Assert.Equal(
            (new(0, 80, 0), new(0, 200, 0), new(0, 320, 0)),
            (arrow.Object.Position, guide.Position, message.Position)
        );
        Assert.Equal(new(-3, 3, 3), guide.Scale);
        Assert.Equal(-90, arrow.Object.EulerAngles.Z, 0.01f);
    }
}

/// <summary>A swipe on a popup does not turn a page of the screen behind it.</summary>
public sealed class SwipeOnPopupTests : IDisposable
{
    readonly PopupFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void Only_the_open_popup_receives_a_swipe()
    {
        List<string> reported = [];
        SwipeDetector CreateDetector(string name)
        {
            var detector = new SwipeDetector();
            detector.onSwipe.Add(() => reported.Add(name));
            return detector;
        }

        var popup = fixture.CreatePopup("A");
        popup.With(CreateDetector("popup"));
        // This detector stays in the scene during all three swipes, so its silence during the
        // second one is due to the open popup alone.
        SceneObject.Root.With(CreateDetector("screen"));
        Swipe();
        fixture.Track.Show(popup);
        Swipe();
        popup.Close();
        Swipe();
        Assert.Equal(["screen", "popup", "screen"], reported);
    }

    void Swipe()
    {
        // Time passes first so that a popup just shown or closed can settle. The finger then moves
        // 100 units to the right, far enough for a swipe, and the last advance lets the release
        // take effect before the next swipe.
        fixture.Advance();
        int finger = Touches.Press(new(900, 500));
        fixture.Advance(0.05);
        Touches.Move(finger, new(1000, 500));
        fixture.Advance(0.05);
        Touches.Release(finger);
        fixture.Advance();
    }
}
