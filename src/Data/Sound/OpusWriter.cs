using System.Diagnostics;

namespace Velmora.Data;

/// <summary>
/// Writes Ogg Opus files with the program opusenc. They keep the exact length, and the same samples give the same
/// bytes.
/// </summary>
public static class OpusWriter
{
    /// <summary>Samples of several channels lie in turn, 48,000 a second of each.</summary>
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
        // It writes while it reads, so both ends must move at once.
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
            throw new IOException($"opusenc could not encode the sound: {errorTask.Result.Trim()}");
        inputTask.Wait();
        return file.ToArray();
    }
}
