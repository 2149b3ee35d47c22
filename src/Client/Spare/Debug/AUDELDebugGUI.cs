namespace Velmora;

/// <summary>
/// Shows statistics of the sound system: its buffers, its sources and the number of streaming threads.
/// </summary>
public sealed class AUDELDebugGUI : DebugLabel
{
    protected override string Text =>
        AUDEL.Instance is { Initialized: true } soundSystem
            ? $"{soundSystem.GetBufferManagerStatString()}\n"
                + $"{soundSystem.GetSourceManagerStatString()}\n"
                + $"Streaming thread count: {AUDELStreamer.ThreadCount}"
            : "";
}
