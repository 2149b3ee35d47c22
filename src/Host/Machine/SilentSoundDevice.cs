namespace Orrik.Host;

/// <summary>A sound device without hardware: the host's clock takes the samples, so that songs go on unheard.</summary>
/// <param name="taken">The frames that another device took before.</param>
public sealed class SilentSoundDevice(long taken = 0) : ISoundDevice
{
    const int BlockFrames = 512;

    readonly SoundFeed feed = new();
    readonly short[] block = new short[BlockFrames * ISoundDevice.Channels];
    bool suspended;
    double played = taken;

    public string OutputName { get; private set; } = "";
    public int Latency => 0;
    public SoundProgress Progress => new(taken, (int)Math.Ceiling(taken - played), 0);

    /// <summary>The last block that was taken, for tests that listen.</summary>
    public ReadOnlySpan<short> LastBlock => block;

    public event Action? OutputChanged;

    /// <summary>Plays the change of output that hardware would report.</summary>
    public void ChangeOutput(string name)
    {
        OutputName = name;
        OutputChanged?.Invoke();
    }

    public void Start(SoundSource source) => (feed.Source, suspended) = (source, false);

    public void Stop() => feed.Source = null;

    public void Suspend() => suspended = true;

    public void Resume() => suspended = false;

    public void Dispose() => Stop();

    public void Advance(double seconds)
    {
        if (suspended || feed.Source == null)
            return;
        played += seconds * ISoundDevice.Rate;
        while (taken < played)
        {
            feed.Fill(block);
            taken += BlockFrames;
        }
    }
}
