using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Animates changes of the number in its label. All changes take the same time.</summary>
public class VL2NumberScrollDirection : Component
{
    const string ZeroColor = "8b8b8b";

    int displayValue;
    int originalValue;
    int targetValue;
    double playStartTime = Clock.RealTime;
    Action? playEndEvent;
    Action<int>? updateEvent;

    public string Format { get; set; } = "{0}";

    /// <summary>Duration of the animation in seconds.</summary>
    public double PlayTime { get; set; } = 1;

    /// <summary>
    /// Whether leading zeros are gray, which a format such as "{0:000000}" produces. Texts with fewer than three
    /// characters don't change.
    /// </summary>
    public bool EnableZeroNumberColorCode { get; set; }

    Label? Label => field ??= Object.Get<Label>();

    /// <summary>Shows a number without an animation.</summary>
    public void SetValue(int value)
    {
        displayValue = originalValue = targetValue = value;
        playStartTime = Clock.RealTime - PlayTime;
        UpdateText();
    }

    /// <summary>Counts from the number that is shown to another one.</summary>
    /// <param name="endEvent">Called at the end, unless the label shows the number already.</param>
    public void Play(int targetValue, Action? endEvent = null)
    {
        originalValue = displayValue;
        this.targetValue = targetValue;
        playStartTime = Clock.RealTime;
        playEndEvent = endEvent;
        if (targetValue == displayValue)
            GrayZeros();
        else if (endEvent != null && !Object.ActiveInHierarchy && PlayTime != 0)
            ShowStep(targetValue); // A hidden label doesn't count, but the caller waits for the callback.
    }

    /// <summary>Changes the target and the current number of a running animation.</summary>
    public void ChangeValue(int targetValue, int displayValue)
    {
        this.targetValue = targetValue;
        this.displayValue = displayValue;
        if (targetValue == displayValue)
            UpdateText();
    }

    public void Reset()
    {
        displayValue = originalValue = targetValue = 0;
        playStartTime = Clock.RealTime;
        playEndEvent = null;
        Label?.Text = "";
    }

    /// <summary>Sets a handler that receives each number that is shown during the animation.</summary>
    public void SetUpdateEvent(Action<int>? handler) => updateEvent = handler;

    protected override void Frame()
    {
        if (displayValue == targetValue || targetValue == originalValue || PlayTime == 0)
            return;
        double progress = Clock.Scale * (Clock.RealTime - playStartTime) / PlayTime;
        int value =
            progress > 1 ? targetValue : originalValue + (int)(progress * ((double)targetValue - originalValue));
        if (value != displayValue)
            ShowStep(value);
    }

    void ShowStep(int value)
    {
        displayValue = value;
        UpdateText();
        GrayZeros();
        updateEvent?.Invoke(displayValue);
        if (displayValue == targetValue)
            playEndEvent?.Invoke();
    }

    void UpdateText() => Label?.Text = Format.Fill(displayValue);

    void GrayZeros()
    {
        if (!EnableZeroNumberColorCode || Label is not { Text: { Length: >= 3 } text } label)
            return;
        int zeroCount = text.AsSpan().IndexOfAnyExcept('0');
        if (zeroCount < 0)
            zeroCount = text.Length - 1;
        if (zeroCount == 0)
            return;
        label.SetMarkup($"[{ZeroColor}]{text[..zeroCount]}[-]{text[zeroCount..]}");
    }
}
