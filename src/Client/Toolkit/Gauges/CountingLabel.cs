using Orrik.Host;

namespace Velmora;

/// <summary>Label with a number that counts up or down to its new value.</summary>
public sealed class CountingLabel : Label
{
    const double Seconds = 0.4;

    int? target;

    /// <summary>Converts the number into the text of the label.</summary>
    public Func<int, string> Format { get; init; } = static number => $"{number:N0}";

    /// <summary>Counts to a new value. The first value is shown at once.</summary>
    public void AnimateTo(int value)
    {
        if (value == target)
            return;
        var tween = Object.GetOrAdd<FloatTween>();
        tween.Changed = number => Text = Format((int)MathF.Round(number));
        tween.Play(target == null ? value : tween.Value, value, Seconds, curve: Ease.OutQuad);
        target = value;
    }
}
