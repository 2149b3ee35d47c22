using System.Diagnostics;
using BenchmarkDotNet.Attributes;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Speed;

/// <summary>
/// Measures mixing and decoding. Target: a block of 512 frames with all 32 voices, half of them at another sample rate,
/// takes at most 0.5 ms of the 10.7 ms that it plays, and allocates nothing. Decoding ten seconds of a song takes at
/// most 200 ms.
/// </summary>
[MemoryDiagnoser]
public class SoundSpeed
{
    readonly short[] block = new short[512 * ISoundDevice.Channels];
    readonly byte[] decoded = new byte[10 * ISoundDevice.Rate * sizeof(short) * ISoundDevice.Channels];
    readonly QOPUS song = new();
    SoundSource mixBlock = null!;

    /// <summary>A sound device that only provides access to the mixer, so that nothing else is measured.</summary>
    sealed class CapturingDevice : ISoundDevice
    {
        public SoundSource? Source { get; private set; }
        public string OutputName => "";
        public int Latency => 0;
        public SoundProgress Progress => default;
        public event Action? OutputChanged
        {
            add { }
            remove { }
        }

        public void Start(SoundSource source) => Source = source;

        public void Stop() { }

        public void Suspend() { }

        public void Resume() { }

        public void Advance(double seconds) { }

        public void Dispose() { }
    }

    [GlobalSetup]
    public void SetUp()
    {
        var device = new CapturingDevice();
        var mixer = new TrillDevice(device, 32);
        var random = new Random(1);
        for (int i = 0; i < 32; i++)
        {
            var buffer = new TrillBuffer();
            buffer.LoadAudioData(
                new(2, i % 2 == 0 ? 48_000 : 44_100),
                [.. Enumerable.Range(0, 200_000).Select(_ => (short)random.Next(-1_000, 1_000))]
            );
            mixer.Sources[i].AttachBuffer(buffer);
            mixer.Sources[i].Looping = true;
            mixer.Sources[i].Play();
        }
        mixBlock = device.Source!;
        song.OpenBuffer(EncodeSong(random), looping: true);
    }

    [Benchmark]
    public void Block() => mixBlock(block);

    [Benchmark]
    public void TenSecondsOfSong() => song.Read(decoded);

    byte[] EncodeSong(Random random)
    {
        string folder = Directory.CreateTempSubdirectory("velmora-").FullName;
        string wav = Path.Combine(folder, "a.wav");
        string opus = Path.Combine(folder, "a.opus");
        short[] noise =
        [
            .. Enumerable.Range(0, decoded.Length / sizeof(short)).Select(_ => (short)random.Next(-9_000, 9_000)),
        ];
        File.WriteAllBytes(wav, WavWriter.ToArray(noise, ISoundDevice.Channels));
        using (var encoder = Process.Start("opusenc", ["--quiet", "--bitrate", "112", wav, opus]))
            encoder.WaitForExit();
        var file = File.ReadAllBytes(opus);
        Directory.Delete(folder, recursive: true);
        return file;
    }
}
