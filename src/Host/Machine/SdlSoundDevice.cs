using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Orrik.Host;

/// <summary>
/// The system's sound output. It follows the player's default device and a sound server that starts anew, and goes on
/// unheard as long as there is none.
/// </summary>
public sealed unsafe class SdlSoundDevice : ISoundDevice
{
    const int BufferFrames = 2048; // with fewer a busy machine comes too late
    const double OutputCheckSeconds = 1;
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
    int framesWaiting; // frames, each time that the device has taken some
    string? outputName;

    /// <summary>Takes the samples as long as there is no output.</summary>
    SilentSoundDevice? silentDevice;

    /// <summary>
    /// How many outputs there were when none of them could be opened. Only another number is worth a new try.
    /// </summary>
    int failedOutputs;
    double secondsSinceCheck;
    double secondsWithoutRequest; // seconds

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

    public static SdlSoundDevice Open()
    {
        var device = new SdlSoundDevice();
        device.handle = GCHandle.Alloc(device);
        if (StartSdl() && device.TryOpen())
            return device;
        Log.Warn($"There is no sound device, the game runs silently. {SDL_GetError()}");
        (device.silentDevice, device.failedOutputs) = (new(), CountOutputs());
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
        if ((secondsSinceCheck += seconds) < OutputCheckSeconds)
            return;
        secondsSinceCheck = 0;
        if (silentDevice == null && (CountOutputs() == 0 || HasPipeWireStopped()))
            SwitchToSilence();
        if (silentDevice != null && !TryReconnect())
            return;
        var name = GetOutputName();
        if (name == outputName)
            return;
        outputName = name;
        Log.Info($"The sound now goes to '{name}'.");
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

    /// <summary>PipeWire doesn't say that it has gone: it only asks for nothing more.</summary>
    bool HasPipeWireStopped()
    {
        bool isIdle =
            framesTaken == lastFramesTaken
            && !isSuspended
            && feed.Source != null
            && SDL_GetCurrentAudioDriver() == "pipewire";
        (secondsWithoutRequest, lastFramesTaken) = (
            isIdle ? secondsWithoutRequest + OutputCheckSeconds : 0,
            framesTaken
        );
        return secondsWithoutRequest >= PipeWireTimeoutSeconds;
    }

    /// <summary>The last output has gone, or the sound server with all of them.</summary>
    void SwitchToSilence()
    {
        Log.Warn("There is no sound output any more, the game goes on silently.");
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, SDL_GetCurrentAudioDriver()); // another driver would take the hardware from a server that comes back
        SDL_DestroyAudioStream(stream);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO); // its list may still name the outputs of a server that has gone
        stream = null;
        (silentDevice, failedOutputs, secondsWithoutRequest) = (new(framesTaken), 0, 0);
        if (feed.Source != null)
            silentDevice.Start(feed.Source);
        if (isSuspended)
            silentDevice.Suspend();
    }

    /// <summary>
    /// The player has plugged something in, or the sound server is back: the sound is heard from where it is by now.
    /// </summary>
    bool TryReconnect()
    {
        if (CountOutputs() == 0)
        {
            // SDL keeps to a server that has gone, until it begins anew.
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            StartSdl();
        }
        int outputs = CountOutputs();
        if (outputs == failedOutputs)
            return false;
        failedOutputs = outputs;
        if (outputs == 0 || !TryOpen())
            return false;
        silentDevice!.Stop();
        framesTaken = silentDevice.Progress.FramesTaken;
        (silentDevice, outputName) = (null, null);
        if (!isSuspended && feed.Source != null)
            SDL_ResumeAudioStreamDevice(stream);
        return true;
    }

    static bool StartSdl()
    {
        if (SDL_GetHint(SDL_HINT_AUDIO_DRIVER) is null or "pulseaudio" or "pipewire" && PulseServer.Default.IsUnready())
            return false;
        return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>Those of a PipeWire that starts don't count until it has chosen one: SDL couldn't open any.</summary>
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
        // PulseAudio's buffer is filled bit by bit, that of ALSA has two blocks. PipeWire has a third one, which it
        // only passes on when it asks for the next.
        var driver = SDL_GetCurrentAudioDriver();
        int blockFrames = driver is "alsa" or "pipewire" ? BufferFrames / 2 : BufferFrames;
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
    static void OnRequest(nint deviceHandle, SDL_AudioStream* output, int missingBytes, int totalBytes) =>
        ((SdlSoundDevice)GCHandle.FromIntPtr(deviceHandle).Target!).Fill(
            output,
            missingBytes / (sizeof(short) * ISoundDevice.Channels)
        );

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
