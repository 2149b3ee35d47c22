namespace Orrik.Host;

/// <summary>
/// A sound device without hardware. It takes the samples at the speed of the game's clock, so that songs continue
/// silently.
/// </summary>
/// <param name="framesTaken">The number of audio frames that another device has already taken from the source.</param>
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

    /// <summary>The last block of samples, for tests.</summary>
    public ReadOnlySpan<short> LastBlock => buffer;

    public event Action? OutputChanged;

    /// <summary>Simulates a change of the audio output, for tests.</summary>
    public void ChangeOutput(string name)
    {
        OutputName = name;
        OutputChanged?.Invoke();
    }

    public void Start(SoundSource source)
    {
        feed.Source = source;
        isSuspended = false;
    }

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
