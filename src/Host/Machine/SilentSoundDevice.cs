namespace Orrik.Host;

/// <summary>A sound device without hardware: the host's clock takes the samples, so that songs go on unheard.</summary>
/// <param name="framesTaken">The frames that another device took before.</param>
public sealed class SilentSoundDevice(long framesTaken = 0) : ISoundDevice
{
    const int BlockFrames = 512;

    readonly SoundFeed feed = new();
    readonly short[] buffer = new short[BlockFrames * ISoundDevice.Channels];
    bool isSuspended;
    double framesPlayed = framesTaken;

    public string OutputName { get; private set; } = "";
    public int Latency => 0;
    public SoundProgress Progress => new(framesTaken, (int)Math.Ceiling(framesTaken - framesPlayed), 0);

    /// <summary>The last block that was taken, for tests that listen.</summary>
    public ReadOnlySpan<short> LastBlock => buffer;

    public event Action? OutputChanged;

    /// <summary>Plays the change of output that hardware would report.</summary>
    public void ChangeOutput(string name)
    {
        OutputName = name;
        OutputChanged?.Invoke();
    }

    public void Start(SoundSource source) => (feed.Source, isSuspended) = (source, false);

    public void Stop() => feed.Source = null;

    public void Suspend() => isSuspended = true;

    public void Resume() => isSuspended = false;

    public void Dispose() => Stop();

    public void Advance(double seconds)
    {
        if (isSuspended || feed.Source == null)
            return;
        framesPlayed += seconds * ISoundDevice.Rate;
        while (framesTaken < framesPlayed)
        {
            feed.Fill(buffer);
            framesTaken += BlockFrames;
        }
    }
}
