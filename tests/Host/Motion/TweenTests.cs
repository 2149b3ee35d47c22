using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Tweens, and the springs and momentums that end alike at any frame rate.</summary>
public sealed class TweenTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();
    readonly NumberTween tween = new();
    readonly List<string> told = [];

    public TweenTests()
    {
        tween.Object.Parent = host.Ui;
        tween.Finished = () => told.Add("finished");
    }

    public void Dispose() => host.Dispose();

    void Expect(float value, params string[] lines)
    {
        Assert.Equal(value, tween.Value, 3);
        Assert.Equal(lines, told);
        told.Clear();
    }

    void Step(int tenths)
    {
        for (int i = 0; i < tenths; i++)
            host.Step(0.1);
    }

    [Fact]
    public void ItWaitsGoesThereTurnsAndComesBack()
    {
        tween.Play(10, 20, seconds: 1, delay: 0.2).Ended += play => told.Add($"first {play.Completed}");
        Step(2);
        Expect(10);
        Step(5);
        Expect(15);
        tween.Delay = 0;
        tween.Back();
        Expect(15, "first False");
        Step(4);
        Expect(11);
        Step(2);
        Expect(10, "finished");
        tween.Forwards();
        Step(11);
        Expect(20, "finished");
    }

    [Fact]
    public void WithoutALengthItIsThereAtOnceAndTellsItInTheNextFrame()
    {
        tween.Play(1, 5, seconds: 0);
        Expect(5);
        Step(1);
        Expect(5, "finished");
        Step(1);
        Expect(5);
    }

    [Fact]
    public void AHiddenObjectCutsItShortAndComesBackAtItsEnd()
    {
        tween.Play(0, 1, seconds: 1).Ended += play => told.Add($"ended {play.Completed}");
        Step(1);
        tween.Object.Active = false;
        Expect(1, "ended False");
        tween.Back();
        Expect(0);
    }

    [Fact]
    public void ItFadesThePanelOfItsObjectAndElseTheWidget()
    {
        var widget = new Widget();
        var grouped = new Widget();
        var panel = grouped.Object.Add<Panel>();
        host.Ui.With(widget, grouped);
        widget.FadeTo(0, 0.1);
        grouped.FadeTo(0, 0.1);
        Step(2);
        Assert.Equal((0, 0, 1), (widget.Alpha, panel.Alpha, grouped.Alpha));
    }

    [Theory, InlineData(18), InlineData(20), InlineData(60), InlineData(500)]
    public void ASpringDoesNotDependOnTheFrameRate(int rate)
    {
        float spring = 100;
        for (int i = 0; i < rate / 2; i++)
            spring = Spring.Move(spring, 0, 13, 1.0 / rate);
        Assert.Equal(100 * MathF.Exp(-6.5f), spring, 3);
    }
}
