using Orrik.Foundation;

namespace Velmora.Tests;

public class InterpolatorTests
{
    int completions;

    [Fact]
    public void The_value_moves_from_the_start_to_the_target()
    {
        var value = StartFrom0To10();

        Assert.Equal([0, 2.5f, 5, 10, 10], Enumerable.Range(0, 5).Select(_ => Update(value)));
        Assert.Equal((1, false), (completions, value.IsRunning));
    }

    [Fact]
    public void Skipping_reaches_the_target_without_calling_the_callback()
    {
        var value = StartFrom0To10();
        Update(value);

        value.Skip();

        Assert.Equal((10, 0, false), (value.GetValue(), completions, value.IsRunning));
    }

    [Fact]
    public void A_stopped_value_stays_until_the_next_movement()
    {
        var value = StartFrom0To10();
        Update(value);
        Update(value);

        value.Stop();
        Assert.Equal(2.5f, Update(value));

        value.Begin(0, 2);
        Assert.Equal([2.5f, 0], [Update(value), Update(value)]);
    }

    [Fact]
    public void A_movement_started_by_the_completion_callback_is_canceled()
    {
        var value = StartFrom0To10();
        value.OnCompleteCallback = () => value.Begin(20, 1);

        value.UpdateValue(1);

        Assert.False(value.IsRunning);
        Assert.Equal(10, Update(value));
    }

    Interpolator StartFrom0To10()
    {
        var value = new Interpolator { OnCompleteCallback = () => completions++ };
        value.Initialize(0);
        value.Begin(10, 1);
        return value;
    }

    static float Update(Interpolator value)
    {
        value.UpdateValue(0.25f);
        return value.GetValue();
    }
}
