/*
 * Checks the WAV and Opus readers through their common interface: format, length, reading,
 * seeking, looping, and the handling of broken files. Sounds are generated in memory. WavWriter
 * turns them into WAV bytes, and EncodeOpus passes these through the opusenc program, which must
 * be installed to run the Opus tests. Open and Read hide the byte buffers, so the tests compare
 * samples.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class ReaderTests : IDisposable
{
    readonly TestFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void WAV_files_are_unchanged_after_writing_and_reading()
    {
        // 1,000 frames of two channels with 2 bytes per sample give the 4,000 bytes expected
        // below. The largest value is 1,999 * 7 = 13,993, which fits into a short.
        short[] samples = [.. Enumerable.Range(0, 2 * 1_000).Select(i => (short)(i * 7))];
        var reader = Open(new WAV(), WavWriter.ToArray(samples, 2, 44_100));
        Assert.Equal((new AUDELFormat(2, 44_100), 4_000L), (reader.Format, reader.LengthInBytes));
        Assert.Equal(1_000 / 44_100.0, reader.LengthInSeconds);
        // Asks for ten samples more than there are, so this also checks that reading stops at the
        // end.
        Assert.Equal(samples, Read(reader, samples.Length + 10));

        Assert.True(reader.Seek(500.7 / 44_100)); // Within a frame, so reading starts at the beginning of the frame.
        // Frame 500 starts at sample 500 * 2 = 1,000.
        Assert.Equal(samples[1_000], Read(reader, 2)[0]);
        // The sound lasts only about 0.023 seconds, so one second is beyond its end.
        Assert.False(reader.Seek(1));
        Assert.False(reader.Seek(-1));
    }

    [Theory]
    [InlineData(300, 200, 500)] // The rest, then the start of the sound.
    [InlineData(200, 0, 500)] // The whole sound twice, then silence.
    public void Looping_readers_always_fill_the_buffer(int length, int from, int requested)
    {
        // The samples start at 1, so they cannot be mistaken for the silence after them.
        short[] samples = [.. Enumerable.Range(1, length).Select(i => (short)i)];
        var reader = Open(new WAV(), WavWriter.ToArray(samples, 1, 1_000));
        reader.Seek(from / 1_000.0);
        Assert.Equal(length - from, Read(reader, requested).Length);
        // The read above reached the end, so the position must be set again before looping is
        // checked.
        reader.Seek(from / 1_000.0);
        reader.SetLooping(true);
        // One read starts the sound over only once. With 300 samples from position 200, it returns
        // the remaining 100, all 300, and 100 of silence. With 200 samples from 0, it returns 400
        // of sound and 100 of silence.
        short[] expected = [.. samples[from..], .. samples, .. new short[requested]];
        Assert.Equal(expected[..requested], Read(reader, requested));
    }

    [Theory]
    [InlineData("a format of 18 bytes", null)]
    [InlineData("more samples promised than there are", null)]
    [InlineData("a chunk between format and samples", "'data'")]
    [InlineData("no channels", "0 channels")]
    [InlineData("no bits", "0 bits")]
    [InlineData("24 bits", "24 bits")]
    [InlineData("no rate", "0 Hz")]
    [InlineData("a huge format chunk", "cut off")]
    [InlineData("cut in the header", "cut off")]
    [InlineData("another signature", "not a WAV file")]
    public void WAV_headers_are_accepted_or_rejected_with_a_reason(string fault, string? reason)
    {
        // The faults below patch fixed positions in the 44 bytes of a plain WAV header. A list is
        // used because some of them insert or remove bytes.
        var file = WavWriter.ToArray(new short[100], 1).ToList();
        // csharpier-ignore
        switch (fault)
        {
            // The size of the format chunk and its two additional bytes must change together,
            // otherwise the data chunk would not be found.
            case "a format of 18 bytes": file[16] = 18; file.InsertRange(36, [0, 0]); break;
            // This is the highest byte of the data size. The reader must limit the length to the
            // 200 bytes that are there.
            case "more samples promised than there are": file[43] = 0x7F; break;
            // An empty but well-formed chunk. The reader expects the data chunk directly after the
            // format and rejects the file.
            case "a chunk between format and samples": file.InsertRange(36, [.. "LIST"u8, 0, 0, 0, 0]); break;
            case "no channels": file[22] = 0; break;
            case "no bits": file[34] = 0; break;
            case "24 bits": file[34] = 24; break;
            // The rate has four bytes, but the upper two are already 0 for rates below 65,536.
            case "no rate": file[24] = file[25] = 0; break;
            case "a huge format chunk": file[19] = 0xFF; break;
            case "cut in the header": file.RemoveRange(30, file.Count - 30); break;
            case "another signature": file[0]++; break;
        }
        var reader = new WAV();
        if (reason == null)
            Assert.Equal(200, Open(reader, [.. file]).LengthInBytes);
        else
            Assert.Contains(reason, Assert.Throws<InvalidDataException>(() => Open(reader, [.. file])).Message);
        // A rejected file must also leave the reader marked as invalid.
        Assert.Equal(reason == null, reader.IsValid);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Opus_files_keep_their_length_and_sound(int channels)
    {
        // Opus is decoded at 48,000 Hz, so three seconds are 144,000 frames.
        var reader = Open(new QOPUS(), EncodeOpus(CreateSineWave(3, channels), channels));
        Assert.Equal((new AUDELFormat(channels, 48_000), 3.0), (reader.Format, reader.LengthInSeconds));
        Assert.Equal(3 * 48_000 * 2 * channels, reader.LengthInBytes);

        var all = Read(reader, 10_000_000);
        Assert.Equal(3 * 48_000 * channels, all.Length);
        // Opus is lossy, so the peak of 10,000 is only met approximately.
        Assert.InRange(all.Max(), 8_000, 12_000);

        Assert.True(reader.Seek(1.5));
        // 48,000 samples are one second of mono but half a second of stereo, so partStart below is
        // scaled by the channels.
        var part = Read(reader, 48_000);
        // The decoder needs a moment after seeking, so compare later samples.
        int partStart = 3 * 48_000 / 2 * channels;
        double difference = Enumerable.Range(40_000, 2_000).Average(i => Math.Abs(part[i] - all[partStart + i]));
        // An average difference of 100 is 1 % of the amplitude. A seek to a wrong position would
        // shift the wave and exceed it.
        Assert.InRange(difference, 0, 100);
    }

    /// <summary>
    /// Simulates interrupted downloads and disk errors. The reader plays the intact part or rejects the file.
    /// </summary>
    [Fact]
    public void Truncated_and_damaged_Opus_files_are_played_partly_or_rejected()
    {
        var validFile = EncodeOpus(CreateSineWave(3, 2), 2);
        var random = new Random(3);
        int played = 0;
        for (int i = 0; i < 150; i++)
        {
            // Even rounds cut the file at a random length. Odd rounds damage a copy, because the
            // valid file is needed again.
            var file = i % 2 == 0 ? validFile[..random.Next(validFile.Length)] : [.. validFile];
            // i % 2 * 4 is 0 for the cut files and 4 for the others, so only the latter get random
            // bytes.
            for (int changes = i % 2 * 4; changes > 0; changes--)
                file[random.Next(file.Length)] = (byte)random.Next(256);
            var reader = new QOPUS();
            try
            {
                Open(reader, file);
                Assert.InRange(Read(reader, 400_000).Length, 0, 400_000);
                // The result is ignored, since a cut file may end before one second. Reading
                // afterwards must still not throw.
                reader.Seek(1);
                Read(reader, 1_000);
                played++;
            }
            catch (InvalidDataException) { }
            reader.Close();
        }
        // Without this, a reader that rejects every file would pass.
        Assert.True(played > 50);
    }

    static IAudioLoader Open(IAudioLoader reader, byte[] file)
    {
        reader.OpenBuffer(file, looping: false);
        return reader;
    }

    /// <summary>
    /// The reader works in bytes and returns how many it wrote. The buffer is cut to that number,
    /// so the length of the result shows where the sound ended.
    /// </summary>
    static short[] Read(IAudioLoader reader, int samples)
    {
        var bytes = new byte[samples * sizeof(short)];
        return MemoryMarshal.Cast<byte, short>(bytes.AsSpan(0, reader.Read(bytes))).ToArray();
    }

    /// <summary>
    /// i / channels is an integer division that gives the frame, so all channels of a frame get the
    /// same value of a 440 Hz tone.
    /// </summary>
    static short[] CreateSineWave(int seconds, int channels) =>
        [
            .. Enumerable
                .Range(0, seconds * 48_000 * channels)
                .Select(i => (short)(10_000 * Math.Sin(i / channels * Math.Tau * 440 / 48_000))),
        ];

    byte[] EncodeOpus(short[] samples, int channels)
    {
        File.WriteAllBytes(folder.File("a.wav"), WavWriter.ToArray(samples, channels));
        using var encoder = Process.Start(
            "opusenc",
            ["--quiet", "--bitrate", "96", folder.File("a.wav"), folder.File("a.opus")]
        );
        // The output is complete only after the encoder has exited.
        encoder.WaitForExit();
        return File.ReadAllBytes(folder.File("a.opus"));
    }
}
