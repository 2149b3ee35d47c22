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
    const string Prober = "ffprobe";

    /// <summary>A jump forward over fewer pictures reads them.</summary>
    const int MostSkipped = 60;

    const int HeadLength = 6;
    const int MostBytes = 64 << 20;
    const int MostRate = 120;

    readonly string file;
    readonly Lock gate = new();
    Process? running;
    int next;
    bool closed;

    /// <summary>Fails with the reason when the file can't be played.</summary>
    public CodedFilm(string file)
    {
        this.file = file;
        using var prober = Start(
            Prober,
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
        var told = prober
            .StandardOutput.ReadToEnd()
            .Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        double rate =
            told is [var fraction, ..] && fraction.Split('/') is [var above, var below]
                ? Number(above) / Number(below)
                : 0;
        double seconds = told is [_, var duration] ? Number(duration) : 0;
        if (!(rate is > 0 and <= MostRate && seconds is > 0 and < int.MaxValue / MostRate))
            throw new InvalidDataException("This is no film.");
        (Count, SecondsPerPicture) = (Math.Max(1, (int)Math.Round(seconds * rate)), 1 / rate);
    }

    /// <summary>With its kind, so that no name is taken for an address or an option.</summary>
    string Input => $"file:{file}";

    public override Picture? Picture(int index)
    {
        if (running == null || index < next || index > next + MostSkipped)
            StartAt(index);
        byte[]? picture = null;
        for (; next <= index; next++)
            if ((picture = ReadPicture()) == null)
                return null;
        return picture == null ? null : Orrik.Host.Picture.FromBytes(picture, "film");
    }

    public override void Dispose()
    {
        lock (gate)
        {
            closed = true;
            Stop();
        }
        base.Dispose();
    }

    /// <summary>A little before the picture: its time is only known roughly.</summary>
    void StartAt(int index)
    {
        double seconds = Math.Max(0, (index - 0.25) * SecondsPerPicture);
        lock (gate)
        {
            Stop();
            if (closed)
                return;
            running = Start(
                Program,
                "-v",
                "quiet",
                "-nostdin",
                "-protocol_whitelist",
                "file",
                "-ss",
                Text(seconds),
                "-i",
                Input,
                "-an",
                "-vf",
                $"fps={Text(1 / SecondsPerPicture)},scale=w='min(iw,1920)':h=-2",
                "-c:v",
                "bmp",
                "-f",
                "image2pipe",
                "-"
            );
        }
        next = index;
    }

    void Stop()
    {
        if (running == null)
            return;
        if (!running.HasExited)
            running.Kill();
        running.Dispose();
        running = null;
    }

    /// <summary>Null at the end, and once the film is closed.</summary>
    byte[]? ReadPicture()
    {
        try
        {
            if (running?.StandardOutput.BaseStream is not { } stream)
                return null;
            var head = new byte[HeadLength];
            stream.ReadExactly(head);
            uint length = BinaryPrimitives.ReadUInt32LittleEndian(head.AsSpan(2));
            if (length is < HeadLength or > MostBytes)
                return null;
            var picture = new byte[length];
            head.CopyTo(picture, 0);
            stream.ReadExactly(picture.AsSpan(HeadLength));
            return picture;
        }
        catch (Exception error) when (error is IOException or ObjectDisposedException or InvalidOperationException)
        {
            return null;
        }
    }

    static Process Start(string program, params string[] arguments)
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

    static double Number(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number) ? number : 0;

    static string Text(double number) => number.ToString("F6", CultureInfo.InvariantCulture);
}
