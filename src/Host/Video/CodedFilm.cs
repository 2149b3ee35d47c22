/*
 * Serves pictures of a video by reading them as BMP images from the standard output of a child
 * process. The constructor asks the probe program for frame rate and duration and derives the
 * frame count from them. DecodeFrame then reads pictures in order, restarting the decoder for
 * jumps back or far ahead. Dispose may run during a read: killing the process ends the pipe, so
 * ReadFrame returns null.
 */
using System.Buffers.Binary;
using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;

namespace Orrik.Host;

/// <summary>
/// A video file, which the system's program ffmpeg unpacks picture after picture. A jump starts it anew.
/// </summary>
public sealed class CodedFilm : Film
{
    const string Program = "ffmpeg";
    const string ProbeProgram = "ffprobe";

    /// <summary>A jump forward over fewer pictures reads them.</summary>
    const int MaxSkippedFrames = 60;

    const int HeaderLength = 6;
    const int MaxFrameBytes = 64 << 20;
    const int MaxFramesPerSecond = 120;

    readonly string file;
    readonly Lock decoderLock = new();
    Process? decoder;
    /// <summary>
    /// Index of the picture that the pipe delivers next. It must advance by one per picture read,
    /// or later pictures get the wrong index.
    /// </summary>
    int nextFrame;
    bool isDisposed;

    /// <summary>Fails with the reason when the file can't be played.</summary>
    public CodedFilm(string file)
    {
        this.file = file;
        using var probe = StartProcess(
            ProbeProgram,
            "-v",
            "quiet",
            "-select_streams",
            "v:0",
            "-show_entries",
            "stream=avg_frame_rate:format=duration",
            "-of",
            "default=nk=1:nw=1",
            Input
        );
        var output = probe
            .StandardOutput.ReadToEnd()
            .Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        // The rate comes first in the output, as a fraction: "30000/1001" gives about 29.97. "0/0"
        // gives NaN, which fails the range check below just as 0 does.
        double rate =
            output is [var fraction, ..] && fraction.Split('/') is [var above, var below]
                ? ParseNumber(above) / ParseNumber(below)
                : 0;
        double seconds = output is [_, var duration] ? ParseNumber(duration) : 0;
        // The limit on seconds keeps seconds * rate within an int, even at the highest rate.
        if (!(rate is > 0 and <= MaxFramesPerSecond && seconds is > 0 and < int.MaxValue / MaxFramesPerSecond))
            throw new InvalidDataException("This is no film.");
        (FrameCount, SecondsPerFrame) = (Math.Max(1, (int)Math.Round(seconds * rate)), 1 / rate);
    }

    /// <summary>With its kind, so that no name is taken for an address or an option.</summary>
    string Input => $"file:{file}";

    public override Texture? DecodeFrame(int index)
    {
        // With nextFrame at 10, index 70 is reached by reading on, while 71 restarts. So does 9,
        // because a picture that was read has left the pipe.
        if (decoder == null || index < nextFrame || index > nextFrame + MaxSkippedFrames)
            StartDecoder(index);
        byte[]? frame = null;
        for (; nextFrame <= index; nextFrame++)
            if ((frame = ReadFrame()) == null)
                return null;
        return frame == null ? null : Orrik.Host.Texture.FromBytes(frame, "film");
    }

    public override void Dispose()
    {
        lock (decoderLock)
        {
            // Set under the lock, so that a later StartDecoder starts no process that would
            // outlive the film.
            isDisposed = true;
            StopDecoder();
        }
        base.Dispose();
    }

    /// <summary>A little before the picture: its time is only known roughly.</summary>
    void StartDecoder(int index)
    {
        // At 25 frames per second, index 10 starts at 0.39 s instead of 0.4 s. Index 0 would be
        // negative and is raised to 0.
        double seconds = Math.Max(0, (index - 0.25) * SecondsPerFrame);
        lock (decoderLock)
        {
            StopDecoder();
            if (isDisposed)
                return;
            // The fps filter spaces pictures evenly, which lets counting them stand for their
            // index.
            decoder = StartProcess(
                Program,
                "-v",
                "quiet",
                "-nostdin",
                "-protocol_whitelist",
                "file",
                "-ss",
                FormatNumber(seconds),
                "-i",
                Input,
                "-an",
                "-vf",
                $"fps={FormatNumber(1 / SecondsPerFrame)},scale=w='min(iw,1920)':h=-2",
                "-c:v",
                "bmp",
                "-f",
                "image2pipe",
                "-"
            );
        }
        nextFrame = index;
    }

    /// <summary>
    /// Callers hold decoderLock, since this replaces the shared process.
    /// </summary>
    void StopDecoder()
    {
        if (decoder == null)
            return;
        if (!decoder.HasExited)
            decoder.Kill();
        decoder.Dispose();
        decoder = null;
    }

    /// <summary>Null at the end, and once the film is closed.</summary>
    byte[]? ReadFrame()
    {
        try
        {
            if (decoder?.StandardOutput.BaseStream is not { } stream)
                return null;
            var header = new byte[HeaderLength];
            stream.ReadExactly(header);
            // Bytes 2 to 5 of a BMP hold its whole length, header included. Pictures follow each
            // other without separators, so this tells where the next begins.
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
            // A pipe that ends within a picture also lands here, as EndOfStreamException is an
            // IOException.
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
            throw new InvalidDataException($"The program {Program} is missing."); // the prober comes with it
        }
    }

    static double ParseNumber(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number) ? number : 0;

    static string FormatNumber(double number) => number.ToString("F6", CultureInfo.InvariantCulture);
}
