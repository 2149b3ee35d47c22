namespace Velmora;

/// <summary>Synchronizes an effect with the measures of the song. The effect starts with the next measure.</summary>
public sealed class TempoSync
{
    const float beatsPerMeasure = 4;

    float tempoStartTime;
    float secondsPerMeasure = 2;
    float currentIncrmTime;
    float beforeTime; // The value of currentIncrmTime in the previous frame.

    /// <summary>Strength of the effect: 0 at the start of each measure, 1 in its middle.</summary>
    public float Bias { get; private set; }

    /// <summary>Seconds since the start of the effect; negative while it waits for the next measure.</summary>
    public float CurrentMeasurePos => currentIncrmTime;
    public string DiagnosticString { get; private set; } = "";

    public void NotifyTempoChange(float tempo, float eventTime)
    {
        tempoStartTime = eventTime;
        secondsPerMeasure = 60 * beatsPerMeasure / tempo;
    }

    public void Start(float currentTime)
    {
        float wait = secondsPerMeasure - (currentTime - tempoStartTime) % secondsPerMeasure;
        currentIncrmTime = -wait;
        beforeTime = -wait;
        Bias = 0;
        DiagnosticString = "";
    }

    public void Update(float deltaTime)
    {
        currentIncrmTime += deltaTime;
        if (currentIncrmTime >= 0)
        {
            float position = currentIncrmTime / secondsPerMeasure;
            UpdateDiagnostics(beforeTime / secondsPerMeasure % 1, position % 1);
            Bias = 0.5f + 0.5f * MathF.Cos(2 * MathF.PI * position + MathF.PI);
        }
        beforeTime = currentIncrmTime;
    }

    /// <param name="previousFraction">Progress within the measure in the previous frame, from 0 to 1.</param>
    /// <param name="fraction">Progress within the measure in this frame.</param>
    void UpdateDiagnostics(float previousFraction, float fraction)
    {
        if (beforeTime < 0)
            DiagnosticString = "BLINK START";
        else if (previousFraction >= 0.75f && fraction < 0.25f)
            DiagnosticString = "Beat1";
        else if (previousFraction < 0.25f && fraction >= 0.25f)
            DiagnosticString = "Beat2";
        else if (previousFraction < 0.5f && fraction >= 0.5f)
            DiagnosticString = "Beat3";
        else if (previousFraction < 0.75f && fraction >= 0.75f)
            DiagnosticString = "Beat4";
    }
}
