namespace Orrik.Host;

/// <summary>Adds its samples, left and right in turn, to a silent block. Called on the device's own thread.</summary>
public delegate void SoundSource(Span<short> samples);

/// <summary>
/// How far a device has come, read in one step: frames taken from the source, those of them not yet heard when it last
/// asked, and the seconds since then.
/// </summary>
public readonly record struct SoundProgress(long FramesTaken, int FramesWaiting, double SecondsSinceRequest)
{
    /// <summary>The frames that the player has heard by now.</summary>
    public double FramesHeard => FramesTaken - Math.Max(0, FramesWaiting - SecondsSinceRequest * ISoundDevice.Rate);

    /// <summary>What begins to sound now is heard so many seconds later.</summary>
    public double LatencySeconds => (FramesTaken - FramesHeard) / ISoundDevice.Rate;
}

/// <summary>Plays what one source gives, in short blocks of 16 bit stereo.</summary>
public interface ISoundDevice : IDisposable
{
    const int Rate = 48_000;
    const int Channels = 2;

    /// <summary>What the system calls the output; empty where it has no name.</summary>
    string OutputName { get; }

    /// <summary>Milliseconds that the output adds, as far as it tells.</summary>
    int Latency { get; }

    SoundProgress Progress { get; }

    /// <summary>The sound now leaves by another way. Told on the main thread, only after a real change.</summary>
    event Action? OutputChanged;

    /// <summary>Asks this source from now on, in place of the one before.</summary>
    void Start(SoundSource source);

    /// <summary>Asks nobody any more. Once this returns, the source is not running.</summary>
    void Stop();

    void Suspend();
    void Resume();

    /// <summary>Called in every frame. Without hardware this clock takes the samples.</summary>
    void Advance(double seconds);
}
