using System.Numerics;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Lists under the finger, the wheel and code.</summary>
public sealed class ScrollViewTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();
    readonly ScrollView view = new();
    readonly Column list = new();
    readonly List<string> told = [];

    public ScrollViewTests()
    {
        view.Size = new(400, 300);
        view.DragEnded.Add(() => told.Add("drag ended"));
        view.AtRest.Add(() => told.Add("at rest"));
        host.Ui.With(view.With(list));
    }

    public void Dispose() => host.Dispose();

    void Fill(int items)
    {
        for (int i = 0; i < items; i++)
        {
            var item = new Widget { Width = 400, Height = 100 };
            item.Object.Add<Trigger>();
            list.With(item);
        }
        host.Step();
        host.Step();
    }

    /// <summary>How far the list is scrolled down, in units.</summary>
    float Scrolled => list.Object.WorldPosition.Y + list.Height / 2 - 150;

    void Wait(double seconds, int rate = 60)
    {
        for (int i = 0; i < seconds * rate; i++)
            host.Step(1.0 / rate);
    }

    /// <summary>Moves a finger upwards by so much in half a second and lets it go.</summary>
    void Flick(float way, int rate = 60, double rest = 0)
    {
        var from = new Vector2(Screen.Width, Screen.Height) / 2;
        int finger = Touches.Press(from);
        int frames = rate / 2;
        host.Step(1.0 / rate);
        for (int i = 1; i <= frames; i++)
        {
            Touches.Move(finger, from + new Vector2(0, way * i / frames));
            host.Step(1.0 / rate);
        }
        Wait(rest, rate);
        Touches.Release(finger);
        host.Step(1.0 / rate);
    }

    [Fact]
    public void AListShowsItsStartWhileItIsFilledAndKeepsWhatIsInView()
    {
        Fill(1);
        Assert.Equal(0, Scrolled, 3);
        Fill(9);
        Assert.Equal(0, Scrolled, 3);
        view.MoveBy(new(0, 250));
        Fill(10);
        Assert.Equal(250, Scrolled, 3);
        while (list.Object.Children.Count > 4)
            list.Object.Children[^1].Destroy();
        host.Step();
        Assert.Equal(100, Scrolled, 3);
        view.SetShare(0, 0.5f);
        Assert.Equal(50, Scrolled, 3);
        Assert.Equal(0.5f, view.Share.Y, 3);
        view.ResetPosition(Pivot.Bottom);
        Assert.Equal(100, Scrolled, 3);
    }

    [Fact]
    public void TheSameFlickEndsAlikeAtAnyFrameRate()
    {
        var ends = new List<float>();
        foreach (int rate in (int[])[18, 20, 60, 120])
        {
            while (list.Object.Children.Count > 0)
                list.Object.Children[0].Destroy();
            Fill(50);
            view.ResetPosition();
            Flick(500, rate);
            Wait(5, rate);
            ends.Add(Scrolled);
            Assert.Equal(["drag ended", "at rest"], told);
            told.Clear();
        }
        Assert.All(ends, end => Assert.InRange(end, ends[0] - 1, ends[0] + 1));
        Assert.InRange(ends[0], 600, 900);
    }

    [Theory, InlineData(18), InlineData(20), InlineData(60)]
    public void ThrownBeyondItsEndItComesBackTheSameWay(int rate)
    {
        Fill(10);
        Flick(560, rate); // 156 from the end, and faster than that
        Wait(0.5, rate);
        Assert.InRange(Scrolled, 700, 712);
        Wait(2, rate);
        Assert.Equal(700, Scrolled, 2);
    }

    [Fact]
    public void AFingerThatRestsThrowsNothingAndDrawsBeyondTheStartAtHalfItsWay()
    {
        Fill(10);
        int finger = Touches.Press(new(960, 500));
        host.Step();
        Touches.Move(finger, new(960, 300));
        host.Step();
        Assert.Equal(-92, Scrolled, 1); // 16 units set the drag off
        Wait(0.3);
        Touches.Release(finger);
        host.Step();
        float left = -92 * MathF.Exp(-13f / 60);
        Assert.Equal(left, Scrolled, 1);
        host.Step();
        Assert.Equal(left * MathF.Exp(-13f / 60), Scrolled, 1);
    }

    [Fact]
    public void ASpringWaitsWhileAFingerHoldsTheList()
    {
        Fill(10);
        view.SpringBy(new(0, 400), 8);
        Wait(0.1);
        int finger = Touches.Press(new(960, 500));
        host.Step();
        float held = Scrolled;
        Wait(1);
        Assert.InRange(held, 100, 300);
        Assert.Equal(held, Scrolled, 3);
        Touches.Release(finger);
        Wait(2);
        Assert.Equal(400, Scrolled, 1);
        Assert.Equal(["at rest"], told);
    }

    [Fact]
    public void ItTakesNoDragWhenAllFitsOrAnItemKeepsIt()
    {
        Fill(2);
        Flick(100);
        Assert.Empty(told);
        Fill(8);
        foreach (var item in list.Object.Children)
            item.Get<Trigger>()!.TakesDrag = _ => true;
        Flick(100);
        Assert.Empty(told);
        Assert.Equal(0, Scrolled, 3);
    }

    [Fact]
    public void TheWheelMovesItByStepsAndStopsAtTheEnds()
    {
        Fill(5);
        Touches.Wheel(new(960, 540), -1);
        Wait(1);
        Assert.Equal(140, Scrolled, 2);
        Touches.Wheel(new(960, 540), -3);
        Wait(1);
        Assert.Equal(200, Scrolled, 2);
        Assert.Equal(["at rest", "at rest"], told);
    }

    [Fact]
    public void ItFollowsItsRegionAndBoundsFromOutside()
    {
        Fill(10);
        view.SizeChanged.Add(() => told.Add("size changed"));
        view.SetShare(0, 1);
        view.Size = new(400, 500);
        host.Step();
        Expect("size changed");
        Assert.Equal(600, Scrolled, 3);
        view.Bounds = new(-200, 200, -1500, 500);
        view.SetShare(0, 1);
        Assert.Equal(1600, Scrolled, 3);
        view.Bounds = null;
        Assert.Equal(600, Scrolled, 3);
    }

    [Fact]
    public void AListThatGlidesAllocatesNothing()
    {
        view.VerticalBar = new ScrollBar { Height = 300, Thumb = new Widget() };
        host.Ui.With(view.VerticalBar);
        Fill(200);
        Flick(500);
        Wait(0.1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 30; i++)
            host.Step();
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1000);
        Assert.True(view.IsMoving);
    }

    [Fact]
    public void ItsBarShowsThePartInViewAndMovesTheListUnderAFinger()
    {
        var bar = new ScrollBar
        {
            Width = 10,
            Height = 300,
            Thumb = new Widget(),
        };
        host.Ui.With(bar.At(300, 0));
        view.VerticalBar = bar;
        Fill(12);
        Assert.Equal((75, 150 - 75 / 2f), (bar.Thumb.Height, bar.Thumb.Object.Y));
        view.SetShare(0, 1);
        host.Step();
        Assert.Equal(-150 + 75 / 2f, bar.Thumb.Object.Y, 3);
        int finger = Touches.Press(new(960 + 300, 540));
        host.Step();
        Assert.Equal(450, Scrolled, 1);
        Touches.Release(finger);
        while (list.Object.Children.Count > 2)
            list.Object.Children[0].Destroy();
        Wait(1);
        Assert.Equal(0, bar.Alpha);
    }

    [Fact]
    public void AFlickCentresTheNearestChildAndBothReportsAlwaysCome()
    {
        Fill(10);
        var centring = list.Object.Add<Centering>();
        centring.ChildCentred.Add(() => told.Add($"child {list.Object.Children.ToList().IndexOf(centring.Centred!)}"));
        centring.AtRest.Add(() => told.Add("centred"));
        host.Step();
        Expect("child 0", "centred");
        Assert.Equal(-100, Scrolled, 2); // the first one stands in the middle

        Flick(190, rest: 0.2);
        Wait(2);
        Assert.Equal(100, Scrolled, 1);
        Expect("drag ended", "child 2", "centred", "at rest");

        centring.CenterOn(list.Object.Children[2]);
        Expect("child 2", "centred");
        centring.CenterOn(list.Object.Children[9]);
        Wait(0.1);
        Expect("child 9");
        Flick(-30, rest: 0.2); // cuts it short
        Assert.Equal(["centred", "at rest", "drag ended"], told[..3]);
    }

    /// <summary>
    /// The list stands around its fourth child from the start. Later the first one holds something that is higher.
    /// </summary>
    [Fact]
    public void AChildThatIsCentredWithoutAWayStaysInTheMiddle()
    {
        var centring = list.Object.Add<Centering>();
        host.Step();
        for (int i = 0; i < 7; i++)
            list.With(new Widget { Width = 400, Height = 100 });
        list.Arrange();
        centring.CenterOn(list.Object.Children[3]);
        Wait(1);
        Assert.Equal(200, Scrolled, 2);
        list.Object.Children[0].With(new Widget { Width = 400, Height = 160 });
        Wait(1);
        Assert.Equal(200, Scrolled, 2);
    }

    void Expect(params string[] lines)
    {
        Assert.Equal(lines, told);
        told.Clear();
    }

    [Fact]
    public void AnEndlessListShowsEveryItemWithAFewCells()
    {
        list.Object.Destroy();
        var endless = new EndlessList
        {
            CellLength = 100,
            First = 0,
            Last = 99,
        };
        var items = new Dictionary<SceneObject, int>();
        endless.Shows += (cell, item) => items[cell] = item;
        for (int i = 0; i < 6; i++)
            endless.With(new Widget { Width = 400, Height = 100 });
        view.With(endless);
        host.Step();
        host.Step();
        Assert.Equal([0, 1, 2], Seen());
        view.MoveBy(new(0, 5030));
        host.Step();
        Assert.Equal([50, 51, 52, 53], Seen());
        view.SetShare(0, 1);
        host.Step();
        Assert.Equal([97, 98, 99], Seen());

        IEnumerable<int> Seen() =>
            items
                .Where(entry => entry.Key.Active && Math.Abs(entry.Key.WorldPosition.Y) < 199)
                .Select(entry => entry.Value)
                .Order();
    }
}
