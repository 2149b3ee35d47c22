using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Orrik.Host;

/// <summary>The system's sound output. It follows the player's default device by itself.</summary>
public sealed unsafe class SdlSoundDevice : ISoundDevice
{
    const int BlockFrames = 512;
    const double OutputCheckSeconds = 1;

    readonly Lock mixing = new(), counting = new();
    readonly SoundFeed feed = new();
    readonly short[] block = new short[BlockFrames * ISoundDevice.Channels];
    GCHandle self;
    SDL_AudioStream* stream;
    long taken, requestedAt;
    int lastRequest;
    string? outputName;
    double sinceCheck;

    public SoundOutput Output => SoundOutput.Default;
    public int Latency => 0;

    public SoundProgress Progress
    {
        get
        {
            lock (counting)
                return new(taken, lastRequest, taken == 0 ? 0 : Stopwatch.GetElapsedTime(requestedAt).TotalSeconds);
        }
    }

    public event Action? OutputChanged;

    SdlSoundDevice() { }

    /// <summary>Opens the default output, or a silent device where there is none.</summary>
    public static ISoundDevice Open()
    {
        var device = new SdlSoundDevice();
        if (device.TryOpen()) return device;
        Log.Warn($"There is no sound device, the game runs silently: {SDL_GetError()}");
        device.Dispose();
        return new SilentSoundDevice();
    }

    public void Start(SoundSource source)
    {
        lock (mixing) feed.Source = source;
        SDL_ResumeAudioStreamDevice(stream);
    }

    public void Stop()
    {
        lock (mixing) feed.Source = null;
    }

    public void Suspend() => SDL_PauseAudioStreamDevice(stream);
    public void Resume() => SDL_ResumeAudioStreamDevice(stream);

    public void Advance(double seconds)
    {
        if ((sinceCheck += seconds) < OutputCheckSeconds) return;
        sinceCheck = 0;
        var name = OutputName();
        if (name == outputName) return;
        outputName = name;
        Log.Info($"The sound now goes to '{name}'.");
        OutputChanged?.Invoke();
    }

    public void Dispose()
    {
        if (!self.IsAllocated) return;
        if (stream != null) SDL_DestroyAudioStream(stream);
        stream = null;
        self.Free();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    bool TryOpen()
    {
        self = GCHandle.Alloc(this);
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, $"{BlockFrames}");
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) return false;
        var format = new SDL_AudioSpec
        {
            format = BitConverter.IsLittleEndian ? SDL_AudioFormat.SDL_AUDIO_S16LE : SDL_AudioFormat.SDL_AUDIO_S16BE,
            channels = ISoundDevice.Channels,
            freq = ISoundDevice.Rate,
        };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &OnRequest, GCHandle.ToIntPtr(self));
        if (stream == null) return false;
        outputName = OutputName();
        return true;
    }

    string? OutputName() => SDL_GetAudioDeviceName(SDL_GetAudioStreamDevice(stream));

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void OnRequest(nint self, SDL_AudioStream* stream, int missingBytes, int wholeBytes) =>
        ((SdlSoundDevice)GCHandle.FromIntPtr(self).Target!).Fill(stream, missingBytes / (sizeof(short) * ISoundDevice.Channels));

    void Fill(SDL_AudioStream* stream, int frames)
    {
        if (frames <= 0) return;
        lock (mixing)
            for (var left = frames; left > 0; left -= BlockFrames)
            {
                var part = block.AsSpan(0, Math.Min(left, BlockFrames) * ISoundDevice.Channels);
                feed.Fill(part);
                fixed (short* samples = part) SDL_PutAudioStreamData(stream, (nint)samples, part.Length * sizeof(short));
            }
        lock (counting)
        {
            taken += frames;
            lastRequest = frames;
            requestedAt = Stopwatch.GetTimestamp();
        }
    }
}
