using Orrik.Host;

namespace Velmora;

/// <summary>A number that runs to its new value.</summary>
public sealed class RunningNumber : Label
{
    const double Seconds = 0.4;

    int? goal;

    /// <summary>How it is written.</summary>
    public Func<int, string> Write { get; init; } = static number => $"{number:N0}";

    public void RunTo(int value)
    {
        if (value == goal)
            return;
        var run = Object.Need<NumberTween>();
        run.Changed = number => Text = Write((int)MathF.Round(number));
        run.Play(goal == null ? value : run.Value, value, Seconds, curve: Ease.OutQuad);
        goal = value;
    }
}
