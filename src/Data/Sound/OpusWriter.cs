using System.Diagnostics;

namespace Velmora.Data;

/// <summary>
/// Creates Ogg Opus files with the program opusenc. They keep the exact length of the sound, and the same samples
/// always result in the same file.
/// </summary>
public static class OpusWriter
{
    /// <summary>Encodes samples with 48,000 Hz. The channels are interleaved.</summary>
    /// <param name="kilobits">Bit rate in kbit/s.</param>
    public static byte[] ToArray(ReadOnlySpan<short> samples, int channels, int kilobits = 112)
    {
        var wav = WavWriter.ToArray(samples, channels);
        using var encoder = Process.Start(
            new ProcessStartInfo("opusenc", ["--quiet", "--bitrate", $"{kilobits}", "--serial", "1", "-", "-"])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            }
        )!;
        // The encoder writes output before it has read all input. Feed it on another thread, because both sides would
        // otherwise wait for each other.
        var inputTask = Task.Run(() =>
        {
            using var input = encoder.StandardInput.BaseStream;
            input.Write(wav);
        });
        var errorTask = encoder.StandardError.ReadToEndAsync();
        var file = new MemoryStream();
        encoder.StandardOutput.BaseStream.CopyTo(file);
        encoder.WaitForExit();
        if (encoder.ExitCode != 0)
            throw new IOException($"The program opusenc could not encode the sound: {errorTask.Result.Trim()}");
        inputTask.Wait();
        return file.ToArray();
    }
}
