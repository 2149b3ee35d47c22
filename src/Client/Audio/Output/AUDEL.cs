using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// The sound output: one mixer on the machine's device, with a pool of sources and a pool of buffers.
/// </summary>
public sealed class AUDEL : Singleton<AUDEL>
{
    const int PreferredMaxBufferCount = 1024;
    const int PreferredMaxSourceCount = 32;

    ISoundDevice? output;
    TrillDevice? device;
    AUDELBufferManager? bufferManager;
    AUDELSourceManager? sourceManager;
    bool paused;
    bool devicePaused;

    /// <summary>Told when the sound takes another way out.</summary>
    public Action<AUDELAudioPortType>? OnAudioPortChangeHandler { get; set; }

    /// <summary>Told when the platform has lost all that it knew of this program's sound.</summary>
    public Action? OnMediaServicesWereResetHandler { get; set; }

    public bool Initialized => device != null;

    /// <summary>
    /// No stream lags behind. Frames without a screen run faster than the threads that decode, so whoever steps them
    /// waits for this.
    /// </summary>
    internal bool AreStreamsBuffered => sourceManager?.AreBuffered ?? true;

    public void Initialize()
    {
        if (Initialized)
            Cleanup();
        output = Platform.Sound;
        output.OutputChanged += OnOutputChanged;
        device = new(output, PreferredMaxSourceCount);
        bufferManager = new(PreferredMaxBufferCount);
        sourceManager = new(device);
        (paused, devicePaused) = (false, false);
        OnOutputChanged();
    }

    /// <summary>Stops all sound. Sources and buffers of before are of no use any more.</summary>
    public void Cleanup()
    {
        output?.OutputChanged -= OnOutputChanged;
        sourceManager?.Dispose();
        device?.Dispose();
        (device, sourceManager, bufferManager) = (null, null, null);
        (paused, devicePaused) = (false, false);
        Debug.Log("AUDEL.Cleanup");
    }

    public void Reset()
    {
        Cleanup();
        Initialize();
    }

    /// <summary>Once a frame: takes back what has ended and feeds the streams.</summary>
    public void Update()
    {
        if (!Initialized || paused)
            return;
        if (devicePaused)
            ResumeDevice();
        sourceManager!.Update();
    }

    public void Pause()
    {
        if (!Initialized || paused)
            return;
        paused = true;
        Debug.Log("AUDEL.Pause");
        if (!devicePaused)
            sourceManager!.PauseAll();
    }

    public void Resume()
    {
        if (!Initialized || !paused)
            return;
        paused = false;
        Debug.Log("AUDEL.Resume");
        if (!devicePaused)
            sourceManager!.ResumeAll();
    }

    /// <summary>
    /// Stops the device itself, until <see cref="ResumeDevice"/> or the next update. False without a device.
    /// </summary>
    public bool PauseDevice()
    {
        if (devicePaused)
            return true;
        devicePaused = true;
        if (!paused)
            sourceManager?.PauseAll();
        device?.Suspend();
        return Initialized;
    }

    public bool ResumeDevice()
    {
        if (!Initialized)
            return false;
        device!.Resume();
        devicePaused = false;
        if (!paused)
            sourceManager!.ResumeAll();
        return true;
    }

    public void PauseSources() => sourceManager?.PauseAll();

    public void ResumeSources() => sourceManager?.ResumeAll();

    public void StopAllSources() => sourceManager?.StopAll();

    public void ReleaseAllSources() => sourceManager?.ReleaseAll();

    /// <summary>Any thread may ask. Fails when none is free.</summary>
    public AUDELBuffer AllocBuffer() => BufferManager.AllocBuffer();

    /// <summary>Null when all are in use.</summary>
    public AUDELSource? AllocSource() => sourceManager?.AllocSource();

    /// <summary>Decodes what the reader gives while it plays.</summary>
    public AUDELStreamer CreateStreamer(Data.IAudioLoader loader) => new(loader, BufferManager);

    /// <summary>Milliseconds that the device adds, as far as it tells.</summary>
    public int GetEstimatedDeviceLatency() => Platform.Sound.Latency;

    public AUDELAudioPortType GetAudioPortType() => AUDELAudioPortType.Headphones;

    public void OnAudioPortChange(AUDELAudioPortType type)
    {
        Debug.Log($"OnAudioPortChange: {type}");
        OnAudioPortChangeHandler?.Invoke(type);
    }

    public void OnMediaServicesWereReset() => OnMediaServicesWereResetHandler?.Invoke();

    public string GetSourceManagerStatString() =>
        sourceManager is { } pool
            ? $"SourceManager - Active: {pool.ActiveCount} Free: {pool.FreeCount} ReleaseCandidate: {pool.ReleaseCandidateCount} Max1: {pool.MaxSourceCount} Max2: {pool.ActiveCount + pool.FreeCount}"
            : "SourceManager - Not Initialized";

    public string GetBufferManagerStatString() =>
        bufferManager is { } pool ? $"BufferManager - Free: {pool.FreeCount}" : "BufferManager - Not Initialized";

    public string GetVersionInfo() => "AUDEL ver.";

    void OnOutputChanged() => AudioSession.Instance.SetOutput(output!.OutputName);

    AUDELBufferManager BufferManager =>
        bufferManager ?? throw new AUDELException("The sound output hasn't been initialised.");
}
