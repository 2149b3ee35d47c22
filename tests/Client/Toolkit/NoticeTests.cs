using System.Numerics;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Toasts, the busy mark, and what watches fingers.</summary>
public sealed class NoticeTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();

    public void Dispose() => host.Dispose();

    void Step(double seconds) => host.Run(seconds);

    static IEnumerable<string> Seen(SceneObject root) =>
        root.AllBelow<Label>().Where(static label => label.Text != "").Select(static label => label.Text);

    [Theory]
    [InlineData(1), InlineData(0)]
    public void BottomToastsComeOneAfterAnotherWhateverTheGamesTimeDoes(double timeScale)
    {
        Clock.Scale = timeScale;
        foreach (string title in (string[])["A", "B", "C"])
            Toast.Instance.ShowBottomToast(title, "");
        Toast.Instance.ShowMiddleToast("in the middle");
        var layer = Toast.Instance.Object;
        List<string> shown = [];
        for (int i = 0; i < 8; i++)
        {
            Step(i == 0 ? 0.3 : 1.25); // soon after the start of each, and late in its time
            shown.Add(string.Join("+", Seen(layer)));
        }
        Assert.Equal(["in the middle+A", "in the middle+A", "B", "B", "C", "C", "", ""], shown);
        Assert.False(layer.Active);

        Toast.Instance.ShowBottomToast("D", "");
        Step(0.1);
        Assert.Equal(["D"], Seen(layer));
    }

    /// <summary>They would lie over a casting, and tell too early who comes.</summary>
    [Fact]
    public void ToastsWaitUntilAllShowsHaveGone()
    {
        Widget first = new();
        Widget second = new();
        host.Ui.With(first, second);
        foreach (var show in (Widget[])[first, second])
            Toast.WaitFor(show);
        Toast.Instance.ShowMiddleToast("in the middle");
        Toast.Instance.ShowBottomToast("A", "");
        Step(5);
        Assert.Empty(Seen(Toast.Instance.Object));
        first.Object.Destroy();
        Step(1);
        Assert.Empty(Seen(Toast.Instance.Object));
        second.Object.Active = false;
        Step(0.3);
        Assert.Equal(["in the middle", "A"], Seen(Toast.Instance.Object));
    }

    /// <summary>What tells of a success is often there just before the show that celebrates it.</summary>
    [Theory]
    [InlineData(0, "A"), InlineData(1, "A"), InlineData(1.7, "")]
    public void AToastMakesWayForAShowAndComesAgainIfNobodyCouldReadIt(double before, string after)
    {
        Toast.Instance.ShowBottomToast("A", "");
        Step(before);
        bool runs = true;
        Widget show = new();
        host.Ui.With(show);
        Toast.WaitFor(show, () => runs);
        Step(0.5);
        Assert.Empty(Seen(Toast.Instance.Object));
        runs = false;
        Step(1);
        Assert.Equal(after, string.Join("", Seen(Toast.Instance.Object)));
        Step(3);
        Assert.False(Toast.Instance.Object.Active);
    }

    [Fact]
    public void MiddleToastsStandBelowEachOtherAndGoTogether()
    {
        for (int i = 0; i < 5; i++)
            Toast.Instance.ShowMiddleToast($"[ff0000]{i}");
        Step(0.5);
        var toasts = Toast.Instance.Object.AllBelow<MiddleToast>();
        Assert.Equal(5, toasts.Select(static toast => toast.Object.Y).Distinct().Count());
        Assert.Equal(
            [1, 1, 1, 1],
            toasts.Zip(toasts.Skip(1), static (one, next) => int.Parse(next.Object.Name) - int.Parse(one.Object.Name))
        );
        Assert.Equal("[ff0000]0", Seen(toasts[0].Object).Single());
        Assert.True(toasts[0].Object.Below<Label>()!.PrintedSize.Width > 100, "markup of players is text");
        Step(2);
        Assert.Empty(Toast.Instance.Object.AllBelow<MiddleToast>());
    }

    /// <summary>Whoever presses again is heard, and reads the answer in its one place.</summary>
    [Fact]
    public void AMessageThatIsStillThereBeginsAnew()
    {
        foreach (string message in (string[])["full", "full", "other"])
            Toast.Instance.ShowMiddleToast(message);
        Step(1.5);
        Assert.Equal(["full", "other"], Seen(Toast.Instance.Object));
        Toast.Instance.ShowMiddleToast("full");
        Step(1.5);
        Assert.Equal(["full"], Seen(Toast.Instance.Object));
        Step(1);
        Assert.Empty(Seen(Toast.Instance.Object));
    }

    [Fact]
    public void OnlyTheLastMiddleToastsFindRoom()
    {
        for (int i = 0; i < 12; i++)
            Toast.Instance.ShowMiddleToast($"{i}");
        Step(0.3);
        Assert.Equal(["4", "5", "6", "7", "8", "9", "10", "11"], Seen(Toast.Instance.Object));
    }

    [Fact]
    public void ToastsComeAgainAfterTheirLayerWasSwitchedOff()
    {
        foreach (string title in (string[])["A", "B"])
            Toast.Instance.ShowBottomToast(title, "");
        Toast.Instance.ShowMiddleToast("in the middle");
        Step(0.5);
        Toast.Instance.Object.Active = false;
        Step(1);
        Toast.Instance.Object.Active = true;
        Step(1);
        Assert.Equal(["B"], Seen(Toast.Instance.Object));
        Step(4);
        Assert.False(Toast.Instance.Object.Active);
        Toast.Instance.ShowBottomToast("C", "");
        Step(0.1);
        Assert.Equal(["C"], Seen(Toast.Instance.Object));
    }

    [Fact]
    public void TheBusyMarkStaysUntilNobodyWaitsAndAppearsAfterTheFirstDelay()
    {
        var screen = new Widget();
        host.Ui.With(screen);
        var first = LoadingIndicator.Show(null, 1);
        var second = LoadingIndicator.Show(screen, 0);
        Step(0.9);
        Assert.All(LoadingIndicator.Inst!.Object.AllBelow<Shape>(), static part => Assert.Equal(0, part.Alpha));
        Step(1);
        Assert.Contains(LoadingIndicator.Inst!.Object.AllBelow<Icon>(), static part => part.Alpha == 1);
        first.Dispose();
        first.Dispose();
        Assert.True(LoadingIndicator.IsOpen);
        screen.Object.Active = false; // and with it goes its wish
        Assert.True(LoadingIndicator.IsClose);
        second.Dispose();
        using (LoadingIndicator.Show(null, 1))
            Assert.True(LoadingIndicator.IsOpen);
        Assert.True(LoadingIndicator.IsClose);
    }

    [Theory]
    [InlineData("", 0, 15, 0, 0)]
    [InlineData("Up@2", 0, 15, 0, 10)]
    [InlineData("", 30, 30)]
    [InlineData("Right@2", 30, 30, 1, 0)]
    [InlineData("Up@1", 0, 40, 0, -80)]
    [InlineData("Left@1", -21, 5)]
    [InlineData("Down@3", 0, -40, 0, -40)]
    public void ASwipeIsToldOnceInItsDirection(string expected, params int[] way)
    {
        var swipes = new SwipeDetector { detectSwipeOnlyAfterRelease = expected.EndsWith("@3") };
        host.Ui.With(swipes);
        List<string> told = [];
        int moves = 0;
        swipes.onSwipe.Add(() => told.Add($"{SwipeDetector.current!.Direction}@{moves}"));

        var at = new Vector2(900, 500);
        int finger = Touches.Press(at);
        host.Step();
        for (int i = 0; i < way.Length; i += 2)
        {
            moves++;
            Touches.Move(finger, at += new Vector2(way[i], way[i + 1]));
            host.Step();
        }
        moves++;
        Touches.Release(finger);
        host.Step();
        Assert.Equal(expected == "" ? [] : [expected], told);
        Assert.Equal((null, SwipeDetector.SwipeDirection.None), (SwipeDetector.current, swipes.Direction));
    }

    [Fact]
    public void AllPressTimersShareOneMark()
    {
        var (left, right) = (new Widget().At(-300, 0), new Widget().At(300, 0));
        foreach (var button in (Widget[])[left, right])
            button.Object.Add<PressedTimer>().IsEnabled = false;
        host.Ui.With(left, new Panel { Depth = 100 }.With(right));
        left.Object.Get<PressedTimer>()!.IsEnabled = true;
        host.Step();
        var mark = host.Ui.Below<PressedTimerMark>()!;
        Assert.Equal(-300, mark.Object.X);
        left.Object.Get<PressedTimer>()!.IsEnabled = false;
        Assert.False(mark.Object.Active);
        right.Object.Get<PressedTimer>()!.IsEnabled = true;
        host.Step();
        Assert.Equal((300, 1), (mark.Object.X, host.Ui.AllBelow<PressedTimerMark>().Count));
        Assert.Equal(101, mark.Object.Get<Panel>()!.Depth);
    }

    [Theory]
    [InlineData(0.05f, 0.0833f), InlineData(-0.05f, -0.0833f)]
    public void ABackgroundRunsOnAndBeginsAnew(float speed, float afterTenFrames)
    {
        var image = new Image();
        image.Object.Add<ZQ2_UITextureUVLoopController>().ScrollSpeed = speed;
        host.Ui.With(image);
        for (int i = 0; i < 10; i++)
            host.Step();
        Assert.Equal(afterTenFrames, image.Part.Left, 0.001f);
        for (int i = 0; i < 112; i++)
            host.Step();
        Assert.InRange(Math.Abs(image.Part.Left), 0, 0.02f);
    }

    [Fact]
    public void AHintStandsBesideItsButton()
    {
        var (guide, arrow, message) = (new SceneObject(), new Icon("next"), new SceneObject());
        var hint = new ZQ2_TutorialPushButtonGuideCtrl
        {
            t_charSprite = guide,
            t_ArrowSprite = arrow,
            t_MsgBoxSprite = message,
            b_Left = true,
            b_Up = true,
            DistanceFromCenter = 80,
        }.At(-5, 0);
        host.Ui.With(hint);
        Assert.Equal(
            (new(0, 80, 0), new(0, 200, 0), new(0, 320, 0)),
            (arrow.Object.Position, guide.Position, message.Position)
        );
        Assert.Equal(new(-3, 3, 3), guide.Scale);
        Assert.Equal(-90, arrow.Object.Angles.Z, 0.01f);
    }
}

/// <summary>A finger on a popup turns no page of the screen below.</summary>
public sealed class SwipeOnPopupTests : IDisposable
{
    readonly PopupWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void OnlyThePopupHearsOfASwipe()
    {
        List<string> told = [];
        SwipeDetector Make(string name)
        {
            var swipes = new SwipeDetector();
            swipes.onSwipe.Add(() => told.Add(name));
            return swipes;
        }

        var popup = world.Make("A");
        popup.With(Make("popup"));
        SceneObject.Root.With(Make("screen"));
        Swipe();
        world.Track.Show(popup);
        Swipe();
        popup.Close();
        Swipe();
        Assert.Equal(["screen", "popup", "screen"], told);
    }

    void Swipe()
    {
        world.Pass();
        int finger = Touches.Press(new(900, 500));
        world.Pass(0.05);
        Touches.Move(finger, new(1000, 500));
        world.Pass(0.05);
        Touches.Release(finger);
        world.Pass();
    }
}
