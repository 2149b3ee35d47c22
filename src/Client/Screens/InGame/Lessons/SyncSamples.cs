namespace Velmora;

/// <summary>By how many milliseconds taps were late, and what corrects that.</summary>
public sealed class SyncSamples
{
    const int Fewest = 5;

    readonly List<int> samples = [];

    public void Add(int lateBy) => samples.Add(lateBy);

    /// <summary>
    /// The mean without the two extremes, the other way round. Null while there are too few: they count with the next
    /// ones.
    /// </summary>
    public int? TakeCorrection()
    {
        if (samples.Count < Fewest)
            return null;
        int sum = samples.Sum() - samples.Min() - samples.Max();
        int correction = (int)-(sum / (float)(samples.Count - 2));
        samples.Clear();
        return correction;
    }
}
