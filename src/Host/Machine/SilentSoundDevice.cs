namespace Orrik.Host;

/// <summary>A sound device without hardware: the host's clock takes the samples, so that songs go on unheard.</summary>
public sealed class SilentSoundDevice : ISoundDevice
{
    const int BlockFrames = 480;

    readonly short[] block = new short[BlockFrames * ISoundDevice.Channels];
    SoundSource? source;
    bool suspended;
    long taken;
    double due;

    public SoundOutput Output => SoundOutput.Default;
    public int Latency => 0;
    public SoundProgress Progress => new(taken, 0, due / ISoundDevice.Rate);

    /// <summary>The last block that was taken, for tests that listen.</summary>
    public ReadOnlySpan<short> LastBlock => block;

    public event Action? OutputChanged;

    /// <summary>Plays the change of output that hardware would report.</summary>
    public void ChangeOutput() => OutputChanged?.Invoke();

    public void Start(SoundSource source) => this.source = source;
    public void Stop() => source = null;
    public void Suspend() => suspended = true;
    public void Resume() => suspended = false;
    public void Dispose() => Stop();

    public void Advance(double seconds)
    {
        if (suspended || source == null) return;
        for (due += seconds * ISoundDevice.Rate; due >= BlockFrames && source != null; due -= BlockFrames)
        {
            source(block);
            taken += BlockFrames;
        }
    }
}
