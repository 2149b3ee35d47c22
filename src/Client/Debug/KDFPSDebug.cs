using Orrik.Host;

namespace Velmora;

/// <summary>Measures the frame rate of a play, and shows it on the label of its object, if there is one.</summary>
public sealed class KDFPSDebug : Component
{
    /// <summary>Name of the object that has this component.</summary>
    public const string Name = "FPSDebug";

    static readonly List<int> emptyList = [];

    /// <summary>
    /// Frame rates below which frames are counted as slow, separately for each value. The first one is not 60, because
    /// the time between frames always varies a little.
    /// </summary>
    static readonly int[] thresholds = [59, 50, 40, 30, 20, 10];

    readonly int[] slowFrames = new int[thresholds.Length];
    int m_FrameCount;
    double m_FPS1sCheckTime;
    double m_TimeStart;
    bool m_IsCount;

    /// <summary>Frame rate of the last frame, in frames per second.</summary>
    public float FPS { get; private set; }

    /// <summary>Frame rate of the slowest frame within the current second.</summary>
    public float FPSLow { get; private set; } = 1000;

    /// <summary>Average frame rate since <see cref="StartProfiling"/>.</summary>
    public float FPSTotal { get; private set; }

    public int CountTotalFrame { get; private set; }
    public int CountUnder60FPS => slowFrames[0];
    public int CountUnder50FPS => slowFrames[1];
    public int CountUnder40FPS => slowFrames[2];
    public int CountUnder30FPS => slowFrames[3];
    public int CountUnder20FPS => slowFrames[4];
    public int CountUnder10FPS => slowFrames[5];

    /// <summary>Returns all measurements in the order in which the server expects them.</summary>
    public List<int> GetFPSDataPack() => [CountTotalFrame, .. slowFrames, Round(FPS), Round(FPSLow), Round(FPSTotal)];

    /// <summary>Returns all measurements, or an empty list for null. Callers must not change the list.</summary>
    public static List<int> GetFPSDataPack(KDFPSDebug? instance) => instance?.GetFPSDataPack() ?? emptyList;

    public void StartProfiling()
    {
        CountTotalFrame = 0;
        FPSTotal = 0;
        Array.Clear(slowFrames);
        m_TimeStart = Clock.UnscaledTime;
        m_FPS1sCheckTime = m_TimeStart + 1;
        m_IsCount = true;
    }

    public void StopProfiling() => m_IsCount = false;

    protected override void Created() => Object.Name = Name;

    protected override void Started() => StartProfiling();

    protected override void Frame()
    {
        if (!m_IsCount || Clock.UnscaledDeltaTime <= 0)
            return;
        double now = Clock.UnscaledTime;
        FPS = (float)(1 / Clock.UnscaledDeltaTime);
        FPSLow = Math.Min(FPSLow, FPS);
        m_FrameCount++;
        CountTotalFrame++;
        if (now > m_TimeStart)
            FPSTotal = (float)(CountTotalFrame / (now - m_TimeStart));
        for (int i = 0; i < thresholds.Length && FPS < thresholds[i]; i++)
            slowFrames[i]++;
        if (now <= m_FPS1sCheckTime)
            return;

        if (Object.Get<Label>() is { } label && label.Object.Active)
            label.Text =
                $"FPS = {FPS:N3}\nAve = {m_FrameCount:N3}\nLow = {FPSLow:N3}\nTot = {FPSTotal:N3}\n"
                + $"TotalFrame = {CountTotalFrame}\n"
                + $"U60 = {CountUnder60FPS}\nU50 = {CountUnder50FPS}\nU40 = {CountUnder40FPS}\n"
                + $"U30 = {CountUnder30FPS}\nU20 = {CountUnder20FPS}\nU10 = {CountUnder10FPS}";
        m_FrameCount = 0;
        m_FPS1sCheckTime = now + 1;
        FPSLow = FPS;
    }

    static int Round(float value) => (int)MathF.Round(value);
}
