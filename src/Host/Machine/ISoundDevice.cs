namespace Orrik.Host;

/// <summary>
/// Provides audio samples: adds them to a silent block, in which left and right alternate. Called on the thread of the
/// sound device.
/// </summary>
public delegate void SoundSource(Span<short> samples);

/// <summary>The progress of a sound device at one moment.</summary>
/// <param name="FramesTaken">The number of audio frames that the device has taken from its source.</param>
/// <param name="FramesWaiting">How many of them had not been played yet when the device last requested samples.</param>
/// <param name="SecondsSinceRequest">Seconds since the device last requested samples.</param>
public readonly record struct SoundProgress(long FramesTaken, int FramesWaiting, double SecondsSinceRequest)
{
    /// <summary>The number of audio frames that have been played by now.</summary>
    public double FramesPlayed => FramesTaken - Math.Max(0, FramesWaiting - SecondsSinceRequest * ISoundDevice.Rate);

    /// <summary>The time in seconds until a sound that starts now can be heard.</summary>
    public double LatencySeconds => (FramesTaken - FramesPlayed) / ISoundDevice.Rate;
}

/// <summary>Plays the samples of one source, as 16-bit stereo.</summary>
public interface ISoundDevice : IDisposable
{
    /// <summary>Audio frames per second.</summary>
    const int Rate = 48_000;
    const int Channels = 2;

    /// <summary>The system's name for the audio output, or an empty string if it has none.</summary>
    string OutputName { get; }

    /// <summary>The additional latency of the output in milliseconds, as far as it is known.</summary>
    int Latency { get; }

    SoundProgress Progress { get; }

    /// <summary>Raised on the main thread when another audio output is used.</summary>
    event Action? OutputChanged;

    /// <summary>Plays samples from this source, which replaces the current one.</summary>
    void Start(SoundSource source);

    /// <summary>Stops using the source. After this method has returned, the source is no longer running.</summary>
    void Stop();

    /// <summary>Pauses the sound until <see cref="Resume"/> is called.</summary>
    void Suspend();
    void Resume();

    /// <summary>Called once per frame. A device without hardware takes the samples here.</summary>
    void Advance(double seconds);
}
