using Orrik.Foundation;

namespace Velmora.Tests;

public class InterpolatorTests
{
    int completions;

    [Fact]
    public void TheValueGoesFromBeginToTarget()
    {
        var value = Begun();

        Assert.Equal([0, 2.5f, 5, 10, 10], Enumerable.Range(0, 5).Select(_ => Step(value)));
        Assert.Equal((1, false), (completions, value.IsRunning));
    }

    [Fact]
    public void SkippingReachesTheTargetSilently()
    {
        var value = Begun();
        Step(value);

        value.Skip();

        Assert.Equal((10, 0, false), (value.GetValue(), completions, value.IsRunning));
    }

    [Fact]
    public void AStoppedValueStaysAndGoesOnFromThere()
    {
        var value = Begun();
        Step(value);
        Step(value);

        value.Stop();
        Assert.Equal(2.5f, Step(value));

        value.Begin(0, 2);
        Assert.Equal([2.5f, 0], [Step(value), Step(value)]);
    }

    [Fact]
    public void ABeginWithinTheCompletionIsCancelled()
    {
        var value = Begun();
        value.OnCompleteCallback = () => value.Begin(20, 1);

        value.UpdateValue(1);

        Assert.False(value.IsRunning);
        Assert.Equal(10, Step(value));
    }

    Interpolator Begun()
    {
        var value = new Interpolator { OnCompleteCallback = () => completions++ };
        value.Initialize(0);
        value.Begin(10, 1);
        return value;
    }

    static float Step(Interpolator value)
    {
        value.UpdateValue(0.25f);
        return value.GetValue();
    }
}
