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
    const double PatientSeconds = 3;

    readonly Lock mixing = new();
    readonly Lock counting = new();
    readonly SoundFeed feed = new();
    readonly short[] block = new short[BufferFrames * ISoundDevice.Channels];
    GCHandle self;
    SDL_AudioStream* stream;
    bool isSuspended;
    long taken;
    long takenBefore;
    long requestedAt;
    int waiting; // frames, each time that the device has taken some
    string? outputName;

    /// <summary>Takes the samples as long as there is no output.</summary>
    SilentSoundDevice? silent;

    /// <summary>
    /// How many outputs there were when none of them could be opened. Only another number is worth a new try.
    /// </summary>
    int deafOutputs;
    double sinceCheck;
    double unasked; // seconds

    public string OutputName => outputName ?? "";
    public int Latency => 0;

    public SoundProgress Progress
    {
        get
        {
            if (silent != null)
                return silent.Progress;
            lock (counting)
                return new(taken, waiting, taken == 0 ? 0 : Stopwatch.GetElapsedTime(requestedAt).TotalSeconds);
        }
    }

    public event Action? OutputChanged;

    SdlSoundDevice() { }

    public static SdlSoundDevice Open()
    {
        var device = new SdlSoundDevice();
        device.self = GCHandle.Alloc(device);
        if (StartSdl() && device.TryOpen())
            return device;
        Log.Warn($"There is no sound device, the game runs silently. {SDL_GetError()}");
        (device.silent, device.deafOutputs) = (new(), CountOutputs());
        return device;
    }

    public void Start(SoundSource source)
    {
        lock (mixing)
            feed.Source = source;
        silent?.Start(source);
        Resume();
    }

    public void Stop()
    {
        lock (mixing)
            feed.Source = null;
        silent?.Stop();
    }

    public void Suspend()
    {
        isSuspended = true;
        silent?.Suspend();
        if (stream != null)
            SDL_PauseAudioStreamDevice(stream);
    }

    public void Resume()
    {
        isSuspended = false;
        silent?.Resume();
        if (stream != null)
            SDL_ResumeAudioStreamDevice(stream);
    }

    public void Advance(double seconds)
    {
        silent?.Advance(seconds);
        if ((sinceCheck += seconds) < OutputCheckSeconds)
            return;
        sinceCheck = 0;
        if (silent == null && (CountOutputs() == 0 || IsForgotten()))
            Vanish();
        if (silent != null && !Appear())
            return;
        var name = NameOfOutput();
        if (name == outputName)
            return;
        outputName = name;
        Log.Info($"The sound now goes to '{name}'.");
        OutputChanged?.Invoke();
    }

    public void Dispose()
    {
        if (!self.IsAllocated)
            return;
        if (stream != null)
            SDL_DestroyAudioStream(stream);
        stream = null;
        self.Free();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>PipeWire doesn't say that it has gone: it only asks for nothing more.</summary>
    bool IsForgotten()
    {
        bool isIdle =
            taken == takenBefore && !isSuspended && feed.Source != null && SDL_GetCurrentAudioDriver() == "pipewire";
        (unasked, takenBefore) = (isIdle ? unasked + OutputCheckSeconds : 0, taken);
        return unasked >= PatientSeconds;
    }

    /// <summary>The last output has gone, or the sound server with all of them.</summary>
    void Vanish()
    {
        Log.Warn("There is no sound output any more, the game goes on silently.");
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, SDL_GetCurrentAudioDriver()); // another driver would take the hardware from a server that comes back
        SDL_DestroyAudioStream(stream);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO); // its list may still name the outputs of a server that has gone
        stream = null;
        (silent, deafOutputs, unasked) = (new(taken), 0, 0);
        if (feed.Source != null)
            silent.Start(feed.Source);
        if (isSuspended)
            silent.Suspend();
    }

    /// <summary>
    /// The player has plugged something in, or the sound server is back: the sound is heard from where it is by now.
    /// </summary>
    bool Appear()
    {
        if (CountOutputs() == 0)
        {
            // SDL keeps to a server that has gone, until it begins anew.
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            StartSdl();
        }
        int outputs = CountOutputs();
        if (outputs == deafOutputs)
            return false;
        deafOutputs = outputs;
        if (outputs == 0 || !TryOpen())
            return false;
        silent!.Stop();
        taken = silent.Progress.FramesTaken;
        (silent, outputName) = (null, null);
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
        waiting = driver == "pipewire" ? 3 * blockFrames : BufferFrames;
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, $"{blockFrames}");
        stream = SDL_OpenAudioDeviceStream(
            SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK,
            &format,
            &OnRequest,
            GCHandle.ToIntPtr(self)
        );
        if (stream == null)
            return false;
        outputName = NameOfOutput();
        return true;
    }

    string? NameOfOutput() => SDL_GetAudioDeviceName(SDL_GetAudioStreamDevice(stream));

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void OnRequest(nint self, SDL_AudioStream* stream, int missingBytes, int wholeBytes) =>
        ((SdlSoundDevice)GCHandle.FromIntPtr(self).Target!).Fill(
            stream,
            missingBytes / (sizeof(short) * ISoundDevice.Channels)
        );

    void Fill(SDL_AudioStream* stream, int frames)
    {
        if (frames <= 0)
            return;
        lock (mixing)
            for (var left = frames; left > 0; left -= BufferFrames)
            {
                var part = block.AsSpan(0, Math.Min(left, BufferFrames) * ISoundDevice.Channels);
                feed.Fill(part);
                fixed (short* samples = part)
                    SDL_PutAudioStreamData(stream, (nint)samples, part.Length * sizeof(short));
            }
        lock (counting)
        {
            taken += frames;
            requestedAt = Stopwatch.GetTimestamp();
        }
    }
}
