namespace Velmora;

/// <summary>Writes what the sound has in store, what it plays, and how many streams it decodes.</summary>
public sealed class AUDELDebugGUI : DebugLabel
{
    protected override string Text =>
        AUDEL.Instance is { Initialized: true } soundSystem
            ? $"{soundSystem.GetBufferManagerStatString()}\n{soundSystem.GetSourceManagerStatString()}\nStreaming thread count: {AUDELStreamer.ThreadCount}"
            : "";
}
