using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The sound output: a mixer that plays on the system's sound device, a pool of sources and a pool of buffers.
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

    /// <summary>
    /// Called when the sound is played through another kind of output, such as headphones instead of speakers.
    /// </summary>
    public Action<AUDELAudioPortType>? OnAudioPortChangeHandler { get; set; }

    /// <summary>
    /// Called when the platform has reset its sound services, so that the sound output has to be reset, too.
    /// </summary>
    public Action? OnMediaServicesWereResetHandler { get; set; }

    public bool Initialized => device != null;

    /// <summary>
    /// Whether all streams have decoded as far ahead as they can. Tests step frames faster than real time, so they wait
    /// for this after each frame.
    /// </summary>
    internal bool AreStreamsBuffered => sourceManager?.AreBuffered ?? true;

    /// <summary>Opens the sound device. If the sound output is already initialized, starts it again.</summary>
    public void Initialize()
    {
        if (Initialized)
            Cleanup();
        output = Platform.Sound;
        output.OutputChanged += OnOutputChanged;
        device = new(output, PreferredMaxSourceCount);
        bufferManager = new(PreferredMaxBufferCount);
        sourceManager = new(device);
        paused = false;
        devicePaused = false;
        OnOutputChanged();
    }

    /// <summary>
    /// Stops all sounds and closes the device. Existing sources and buffers can't be used afterwards.
    /// </summary>
    public void Cleanup()
    {
        output?.OutputChanged -= OnOutputChanged;
        sourceManager?.Dispose();
        device?.Dispose();
        device = null;
        sourceManager = null;
        bufferManager = null;
        paused = false;
        devicePaused = false;
        Debug.Log("AUDEL.Cleanup");
    }

    public void Reset()
    {
        Cleanup();
        Initialize();
    }

    /// <summary>
    /// Returns finished sources to the pool and supplies streams with data. Called once per frame. Also resumes the
    /// device if it was paused.
    /// </summary>
    public void Update()
    {
        if (!Initialized || paused)
            return;
        if (devicePaused)
            ResumeDevice();
        sourceManager!.Update();
    }

    /// <summary>
    /// Pauses all sounds until <see cref="Resume"/>, for example while the program is in the background.
    /// </summary>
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
    /// Suspends the sound device until <see cref="ResumeDevice"/> or the next <see cref="Update"/>. Returns false if
    /// there is no device.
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

    /// <summary>Resumes the sound device. Returns false if there is no device.</summary>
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

    /// <summary>Returns a free buffer. Can be called on any thread.</summary>
    /// <exception cref="AUDELException">All buffers are in use.</exception>
    public AUDELBuffer AllocBuffer() => BufferManager.AllocBuffer();

    /// <summary>Returns a free source, or null if all sources are in use.</summary>
    public AUDELSource? AllocSource() => sourceManager?.AllocSource();

    /// <summary>Returns a streamer that decodes a sound while it plays. The streamer closes the loader.</summary>
    public AUDELStreamer CreateStreamer(IAudioLoader loader) => new(loader, BufferManager);

    /// <summary>Returns the latency of the device in milliseconds, as far as the device reports it.</summary>
    public int GetEstimatedDeviceLatency() => Platform.Sound.Latency;

    /// <summary>
    /// Always returns headphones. <see cref="AudioSession.GetCurrentPortType"/> knows the actual output.
    /// </summary>
    public AUDELAudioPortType GetAudioPortType() => AUDELAudioPortType.Headphones;

    public void OnAudioPortChange(AUDELAudioPortType type)
    {
        Debug.Log($"OnAudioPortChange: {type}");
        OnAudioPortChangeHandler?.Invoke(type);
    }

    public void OnMediaServicesWereReset() => OnMediaServicesWereResetHandler?.Invoke();

    public string GetSourceManagerStatString()
    {
        if (sourceManager is not { } pool)
            return "SourceManager - Not Initialized";
        return $"SourceManager - Active: {pool.ActiveCount} Free: {pool.FreeCount}"
            + $" ReleaseCandidate: {pool.ReleaseCandidateCount}"
            + $" Max1: {pool.MaxSourceCount} Max2: {pool.ActiveCount + pool.FreeCount}";
    }

    public string GetBufferManagerStatString() =>
        bufferManager is { } pool ? $"BufferManager - Free: {pool.FreeCount}" : "BufferManager - Not Initialized";

    public string GetVersionInfo() => "AUDEL ver.";

    void OnOutputChanged() => AudioSession.Instance.SetOutput(output!.OutputName);

    AUDELBufferManager BufferManager =>
        bufferManager ?? throw new AUDELException("The sound output is not initialized. Call AUDEL.Initialize first.");
}
