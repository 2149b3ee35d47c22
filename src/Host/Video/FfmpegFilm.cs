using System.Buffers.Binary;
using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;

namespace Orrik.Host;

/// <summary>
/// A film in any common video format, which the installed program ffmpeg decodes. Frames are read one after another;
/// seeking restarts ffmpeg.
/// </summary>
public sealed class FfmpegFilm : Film
{
    const string Program = "ffmpeg";
    const string ProbeProgram = "ffprobe";

    /// <summary>
    /// Seeking forward over at most this many frames decodes and discards them, which is faster than restarting ffmpeg.
    /// </summary>
    const int MaxSkippedFrames = 60;

    /// <summary>The number of bytes at the start of a BMP file that are needed to read its length.</summary>
    const int HeaderLength = 6;

    /// <summary>The largest accepted size of a decoded frame, in bytes.</summary>
    const int MaxFrameBytes = 64 << 20;

    /// <summary>The largest accepted number of frames per second.</summary>
    const int MaxFramesPerSecond = 120;

    readonly string file;
    readonly Lock decoderLock = new();
    Process? decoder;
    int nextFrame;
    bool isDisposed;

    /// <summary>Reads the length and the frame rate of a video file.</summary>
    /// <exception cref="InvalidDataException">The file is not a video, or ffmpeg is not installed.</exception>
    public FfmpegFilm(string file)
    {
        this.file = file;
        // csharpier-ignore
        using var probe = StartProcess(
            ProbeProgram,
            "-v", "quiet",
            "-select_streams", "v:0",
            "-show_entries", "stream=avg_frame_rate:format=duration",
            "-of", "default=nk=1:nw=1",
            Input
        );
        var output = probe
            .StandardOutput.ReadToEnd()
            .Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        double rate = output is [var fraction, ..] ? ParseFraction(fraction) : 0;
        double seconds = output is [_, var duration] ? ParseNumber(duration) : 0;
        bool isFilm = rate is > 0 and <= MaxFramesPerSecond && seconds is > 0 and < int.MaxValue / MaxFramesPerSecond;
        if (!isFilm)
            throw new InvalidDataException("The file is not a video, or it is damaged.");
        FrameCount = Math.Max(1, (int)Math.Round(seconds * rate));
        SecondsPerFrame = 1 / rate;
    }

    /// <summary>
    /// The path of the file with its protocol, so that ffmpeg does not mistake it for an address or an option.
    /// </summary>
    string Input => $"file:{file}";

    public override Texture? DecodeFrame(int index)
    {
        if (decoder == null || index < nextFrame || index > nextFrame + MaxSkippedFrames)
            StartDecoder(index);
        byte[]? frame = null;
        while (nextFrame <= index)
        {
            frame = ReadFrame();
            if (frame == null)
                return null;
            nextFrame++;
        }
        return frame == null ? null : Texture.FromBytes(frame, "film");
    }

    public override void Dispose()
    {
        lock (decoderLock)
        {
            isDisposed = true;
            StopDecoder();
        }
        base.Dispose();
    }

    /// <summary>
    /// Starts ffmpeg shortly before the time of a frame, because that time is only known approximately.
    /// </summary>
    void StartDecoder(int index)
    {
        double seconds = Math.Max(0, (index - 0.25) * SecondsPerFrame);
        lock (decoderLock)
        {
            StopDecoder();
            if (isDisposed)
                return;
            // csharpier-ignore
            decoder = StartProcess(
                Program,
                "-v", "quiet",
                "-nostdin",
                "-protocol_whitelist", "file",
                "-ss", FormatNumber(seconds),
                "-i", Input,
                "-an",
                "-vf", $"fps={FormatNumber(1 / SecondsPerFrame)},scale=w='min(iw,1920)':h=-2",
                "-c:v", "bmp",
                "-f", "image2pipe",
                "-"
            );
        }
        nextFrame = index;
    }

    void StopDecoder()
    {
        if (decoder == null)
            return;
        if (!decoder.HasExited)
            decoder.Kill();
        decoder.Dispose();
        decoder = null;
    }

    /// <summary>
    /// Reads the next frame as a BMP file. Returns null at the end of the film and after it has been disposed of.
    /// </summary>
    byte[]? ReadFrame()
    {
        try
        {
            if (decoder?.StandardOutput.BaseStream is not { } stream)
                return null;
            var header = new byte[HeaderLength];
            stream.ReadExactly(header);
            uint length = BinaryPrimitives.ReadUInt32LittleEndian(header.AsSpan(2));
            if (length is < HeaderLength or > MaxFrameBytes)
                return null;
            var frame = new byte[length];
            header.CopyTo(frame, 0);
            stream.ReadExactly(frame.AsSpan(HeaderLength));
            return frame;
        }
        catch (Exception error) when (error is IOException or ObjectDisposedException or InvalidOperationException)
        {
            return null;
        }
    }

    static Process StartProcess(string program, params string[] arguments)
    {
        try
        {
            return Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true })!;
        }
        catch (Win32Exception)
        {
            // ffprobe is installed together with ffmpeg.
            throw new InvalidDataException($"The program {Program} is missing. Install it to play this film.");
        }
    }

    /// <summary>Parses a fraction such as "30000/1001". Returns 0 or NaN if it is invalid.</summary>
    static double ParseFraction(string text) =>
        text.Split('/') is [var numerator, var denominator] ? ParseNumber(numerator) / ParseNumber(denominator) : 0;

    /// <summary>Parses a number of ffprobe's output. Returns 0 if it is invalid.</summary>
    static double ParseNumber(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number) ? number : 0;

    static string FormatNumber(double number) => number.ToString("F6", CultureInfo.InvariantCulture);
}
