using Orrik.Host;

namespace Velmora;

/// <summary>A number that runs to its new value.</summary>
public sealed class CountingLabel : Label
{
    const double Seconds = 0.4;

    int? target;

    /// <summary>How it is written.</summary>
    public Func<int, string> Format { get; init; } = static number => $"{number:N0}";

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
