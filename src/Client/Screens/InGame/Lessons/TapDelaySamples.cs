namespace Velmora;

/// <summary>By how many milliseconds taps were late, and what corrects that.</summary>
public sealed class TapDelaySamples
{
    const int MinCount = 5;

    readonly List<int> samples = [];

    public void Add(int delay) => samples.Add(delay);

    /// <summary>
    /// The mean without the two extremes, the other way round. Null while there are too few: they count with the next
    /// ones.
    /// </summary>
    public int? TakeCorrection()
    {
        if (samples.Count < MinCount)
            return null;
        int sum = samples.Sum() - samples.Min() - samples.Max();
        int correction = (int)-(sum / (float)(samples.Count - 2));
        samples.Clear();
        return correction;
    }
}
