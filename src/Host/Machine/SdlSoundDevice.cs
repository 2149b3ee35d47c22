using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Orrik.Host;

/// <summary>
/// The default audio output of the system. The sound moves to another output when the player selects it, and continues
/// after a restart of the sound server. While there is no output, the game continues silently.
/// </summary>
public sealed unsafe class SdlSoundDevice : ISoundDevice
{
    const int BufferFrames = 2048; // With fewer frames, the sound stutters on a busy computer.
    const double OutputCheckSeconds = 1;

    /// <summary>ALSA prints errors whenever an output can't be opened, so this is tried less often.</summary>
    const double AlsaRetrySeconds = 10;

    /// <summary>Frames that ALSA and PipeWire request at a time.</summary>
    const int BlockFrames = BufferFrames / 2;

    /// <summary>If PipeWire requests no samples for this long, it has stopped.</summary>
    const double PipeWireTimeoutSeconds = 3;

    readonly Lock sourceLock = new();
    readonly Lock progressLock = new();
    readonly SoundFeed feed = new();
    readonly short[] buffer = new short[BufferFrames * ISoundDevice.Channels];
    GCHandle handle;
    SDL_AudioStream* stream;
    bool isSuspended;
    long framesTaken;
    long lastFramesTaken;
    long requestedAt;

    // The number of audio frames that have not been played when the device requests more.
    int framesWaiting;
    string? outputName;

    /// <summary>Takes the samples while there is no output.</summary>
    SilentSoundDevice? silentDevice;
    double secondsSinceCheck;

    // Seconds since PipeWire last requested samples.
    double secondsWithoutRequest;

    public string OutputName => outputName ?? "";
    public int Latency => 0;

    public SoundProgress Progress
    {
        get
        {
            if (silentDevice != null)
                return silentDevice.Progress;
            lock (progressLock)
                return new(
                    framesTaken,
                    framesWaiting,
                    framesTaken == 0 ? 0 : Stopwatch.GetElapsedTime(requestedAt).TotalSeconds
                );
        }
    }

    public event Action? OutputChanged;

    SdlSoundDevice() { }

    /// <summary>
    /// Opens the default output of the system. If there is none, the device runs silently until there is one.
    /// </summary>
    public static SdlSoundDevice Open()
    {
        var device = new SdlSoundDevice();
        device.handle = GCHandle.Alloc(device);
        if (StartSdl() && device.TryOpen())
            return device;
        Log.Warn($"No sound device could be opened, so the game is silent until there is one. {SDL_GetError()}");
        device.silentDevice = new();
        return device;
    }

    public void Start(SoundSource source)
    {
        lock (sourceLock)
            feed.Source = source;
        silentDevice?.Start(source);
        Resume();
    }

    public void Stop()
    {
        lock (sourceLock)
            feed.Source = null;
        silentDevice?.Stop();
    }

    public void Suspend()
    {
        isSuspended = true;
        silentDevice?.Suspend();
        if (stream != null)
            SDL_PauseAudioStreamDevice(stream);
    }

    public void Resume()
    {
        isSuspended = false;
        silentDevice?.Resume();
        if (stream != null)
            SDL_ResumeAudioStreamDevice(stream);
    }

    public void Advance(double seconds)
    {
        silentDevice?.Advance(seconds);
        secondsSinceCheck += seconds;
        if (secondsSinceCheck < OutputCheckSeconds)
            return;
        secondsSinceCheck = 0;
        if (silentDevice == null && (CountOutputs() == 0 || IsOutputRemoved() || HasPipeWireStopped()))
            SwitchToSilence();
        if (silentDevice != null && !TryReconnect())
            return;
        var name = GetOutputName();
        if (name == outputName)
            return;
        outputName = name;
        Log.Info($"The sound is now played on '{name}'.");
        OutputChanged?.Invoke();
    }

    public void Dispose()
    {
        if (!handle.IsAllocated)
            return;
        if (stream != null)
            SDL_DestroyAudioStream(stream);
        stream = null;
        handle.Free();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>
    /// Returns whether SDL no longer lists the output in use. After the sound server has stopped, the list still
    /// contains all others.
    /// </summary>
    bool IsOutputRemoved()
    {
        var name = GetOutputName();
        using var outputs = SDL_GetAudioPlaybackDevices();
        for (var i = 0; i < outputs?.Count; i++)
            if (SDL_GetAudioDeviceName(outputs[i]) == name)
                return false;
        return true;
    }

    /// <summary>
    /// Returns whether PipeWire has stopped. It doesn't report this; it only stops requesting samples.
    /// </summary>
    bool HasPipeWireStopped()
    {
        bool isIdle =
            framesTaken == lastFramesTaken
            && !isSuspended
            && feed.Source != null
            && SDL_GetCurrentAudioDriver() == "pipewire";
        secondsWithoutRequest = isIdle ? secondsWithoutRequest + OutputCheckSeconds : 0;
        lastFramesTaken = framesTaken;
        return secondsWithoutRequest >= PipeWireTimeoutSeconds;
    }

    /// <summary>Switches to silence after the output was removed or the sound server has stopped.</summary>
    void SwitchToSilence()
    {
        Log.Warn("There is no sound output anymore, so the game is silent until there is one.");
        // Keep the driver: another one could block the hardware for a sound server that restarts.
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, SDL_GetCurrentAudioDriver());
        SDL_DestroyAudioStream(stream);
        // SDL's list of outputs may still contain those of a server that has stopped.
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        stream = null;
        silentDevice = new(framesTaken);
        secondsWithoutRequest = 0;
        if (feed.Source != null)
            silentDevice.Start(feed.Source);
        if (isSuspended)
            silentDevice.Suspend();
    }

    /// <summary>
    /// Looks for an output, for example because the player has connected headphones or the sound server has restarted.
    /// If there is one, the sound continues on it from its current position.
    /// </summary>
    bool TryReconnect()
    {
        if (CountOutputs() == 0)
        {
            // SDL doesn't connect to a restarted sound server until it is initialized again.
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            StartSdl();
        }
        // SDL lists ALSA's default output even if there is no sound card.
        bool usesAlsa = SDL_GetCurrentAudioDriver() == "alsa";
        if (CountOutputs() < (usesAlsa ? 2 : 1))
            return false;
        // Without a sound server, another program may still be using the output.
        if (!TryOpen())
        {
            if (usesAlsa)
                secondsSinceCheck = OutputCheckSeconds - AlsaRetrySeconds;
            return false;
        }
        silentDevice!.Stop();
        framesTaken = silentDevice.Progress.FramesTaken;
        silentDevice = null;
        outputName = null;
        if (!isSuspended && feed.Source != null)
            SDL_ResumeAudioStreamDevice(stream);
        return true;
    }

    static bool StartSdl()
    {
        bool mayUseServer = SDL_GetHint(SDL_HINT_AUDIO_DRIVER) is null or "pulseaudio" or "pipewire";
        if (mayUseServer && PulseServer.Default.IsUnready())
            return false;
        // Other programs, such as voice calls, can make PipeWire use shorter blocks or another sample rate. The sound
        // would then be heard earlier or later than the game assumes, and key presses would be judged wrongly.
        SDL_setenv_unsafe(
            "PIPEWIRE_PROPS",
            $"{{ node.force-quantum = {BlockFrames} node.force-rate = {ISoundDevice.Rate} }}",
            overwrite: 0
        );
        return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>
    /// Returns the number of outputs. While PipeWire is starting and has not selected a default output, the result is
    /// 0, because SDL could not open any.
    /// </summary>
    static int CountOutputs()
    {
        if (SDL_GetAudioDeviceName(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK) == null)
            return 0;
        using var outputs = SDL_GetAudioPlaybackDevices();
        return outputs?.Count ?? 0;
    }

    bool TryOpen()
    {
        var format = new SDL_AudioSpec
        {
            format = BitConverter.IsLittleEndian ? SDL_AudioFormat.SDL_AUDIO_S16LE : SDL_AudioFormat.SDL_AUDIO_S16BE,
            channels = ISoundDevice.Channels,
            freq = ISoundDevice.Rate,
        };
        // PulseAudio refills its buffer continuously, while ALSA's buffer contains two blocks. PipeWire has a third
        // block, which it only passes on when it requests the next one.
        var driver = SDL_GetCurrentAudioDriver();
        int blockFrames = driver is "alsa" or "pipewire" ? BlockFrames : BufferFrames;
        framesWaiting = driver == "pipewire" ? 3 * blockFrames : BufferFrames;
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, $"{blockFrames}");
        stream = SDL_OpenAudioDeviceStream(
            SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK,
            &format,
            &OnRequest,
            GCHandle.ToIntPtr(handle)
        );
        if (stream == null)
            return false;
        outputName = GetOutputName();
        return true;
    }

    string? GetOutputName() => SDL_GetAudioDeviceName(SDL_GetAudioStreamDevice(stream));

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void OnRequest(nint deviceHandle, SDL_AudioStream* output, int missingBytes, int totalBytes)
    {
        var device = (SdlSoundDevice)GCHandle.FromIntPtr(deviceHandle).Target!;
        device.Fill(output, missingBytes / (sizeof(short) * ISoundDevice.Channels));
    }

    /// <summary>Passes samples from the source to SDL. Called on the thread of the sound device.</summary>
    void Fill(SDL_AudioStream* output, int frames)
    {
        if (frames <= 0)
            return;
        lock (sourceLock)
            for (var remaining = frames; remaining > 0; remaining -= BufferFrames)
            {
                var chunk = buffer.AsSpan(0, Math.Min(remaining, BufferFrames) * ISoundDevice.Channels);
                feed.Fill(chunk);
                fixed (short* samples = chunk)
                    SDL_PutAudioStreamData(output, (nint)samples, chunk.Length * sizeof(short));
            }
        lock (progressLock)
        {
            framesTaken += frames;
            requestedAt = Stopwatch.GetTimestamp();
        }
    }
}
