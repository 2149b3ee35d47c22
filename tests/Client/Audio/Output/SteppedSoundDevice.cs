using Orrik.Host;

namespace Velmora.Tests;

/// <summary>
/// A sound device that requests samples when the test tells it to, and stores everything that was mixed.
/// </summary>
sealed class SteppedSoundDevice : ISoundDevice
{
    SoundSource? source;
    int lastRequest;
    double secondsSinceRequest;

    public List<short> Mixed { get; } = [];

    public string OutputName => "";
    public int Latency => 0;
    public SoundProgress Progress => new(Mixed.Count / ISoundDevice.Channels, lastRequest, secondsSinceRequest);
    public event Action? OutputChanged
    {
        add { }
        remove { }
    }

    /// <summary>The left sample that the player hears now.</summary>
    public short HeardSample =>
        Mixed[ISoundDevice.Channels * Math.Min((int)Progress.FramesPlayed, Mixed.Count / ISoundDevice.Channels - 1)];

    /// <summary>Requests frames like a real device: in several blocks, which are only counted at the end.</summary>
    public void Request(int frames)
    {
        var request = new List<short>();
        for (int left = frames; left > 0; left -= 512)
        {
            var block = new short[ISoundDevice.Channels * Math.Min(left, 512)];
            source?.Invoke(block);
            request.AddRange(block);
        }
        Mixed.AddRange(request);
        lastRequest = frames;
        secondsSinceRequest = 0;
    }

    public void Advance(double seconds) => secondsSinceRequest += seconds;

    public void Start(SoundSource newSource) => source = newSource;

    public void Stop() => source = null;

    public void Suspend() { }

    public void Resume() { }

    public void Dispose() { }
}
