namespace Velmora;

/// <summary>Collects how many milliseconds taps were late, and calculates the correction for them.</summary>
public sealed class TapDelaySamples
{
    const int MinCount = 5;

    readonly List<int> samples = [];

    public void Add(int delay) => samples.Add(delay);

    /// <summary>
    /// Returns the offset in milliseconds that compensates for the average delay, and removes all samples. The earliest
    /// and the latest tap are ignored. If there are too few samples, returns null and keeps them.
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
