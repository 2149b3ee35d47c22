using System.Buffers.Binary;
using System.Diagnostics;
using SkiaSharp;

namespace Orrik.Host.Tests;

public sealed class FilmTests
{
    const double FramesPerSecond = 20;

    /// <summary>Where a film of four frames stores the offset of the second frame.</summary>
    const int SecondOffset = PackedFilm.OffsetsStart + sizeof(uint);

    /// <summary>Where a film of four frames stores the offset of its end.</summary>
    const int EndOffset = PackedFilm.OffsetsStart + 4 * sizeof(uint);

    readonly List<string> events = [];

    [Fact]
    public void A_film_shows_all_frames_in_order_and_ends_once()
    {
        using var host = GameHost.CreateForTests();
        var player = Open(CreateFilm(10));
        player.Play();
        var shown = new List<int>();
        StepUntil(
            host,
            () =>
            {
                int brightness = ReadBrightness(player);
                bool isAnother = shown.Count == 0 || shown[^1] != brightness;
                if (player.Time > 0 && isAnother)
                    shown.Add(brightness);
                return events.Count == 3;
            }
        );
        Assert.Equal(["prepared", "first shown", "ended"], events);
        Assert.Equal(Enumerable.Range(0, 10), shown);
        Assert.Equal((0.5, 0.5, false), (player.Seconds, player.Time, player.IsPlaying));
        host.Step();
        Assert.Equal(3, events.Count);
    }

    [Fact]
    public void A_looping_film_starts_again_and_can_be_paused()
    {
        using var host = GameHost.CreateForTests();
        var player = Open(CreateFilm(4));
        player.IsLooping = true;
        player.Play();
        StepUntil(host, () => events.Count(static name => name == "ended") == 2);
        Assert.True(player.IsPlaying);
        host.Step(0.05);
        player.Pause();
        double time = player.Time;
        for (int i = 0; i < 10; i++)
            host.Step();
        Assert.Equal(time, player.Time);
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("empty")]
    [InlineData("no film")]
    [InlineData("without frames")]
    [InlineData("cut off")]
    [InlineData("an offset beyond the end")]
    [InlineData("descending offsets")]
    [InlineData("a huge count")]
    public void A_film_that_cannot_be_read_ends_at_once(string fault)
    {
        var file = CreateFilm(4);
        // csharpier-ignore
        switch (fault)
        {
            case "empty": file = []; break;
            case "no film": file[0]++; break;
            case "without frames": Write(PackedFilm.FrameCountStart, 0); break;
            case "cut off": file = file[..^1]; break;
            case "an offset beyond the end": Write(EndOffset, int.MaxValue); break;
            case "descending offsets": Write(SecondOffset, 0); break;
            case "a huge count": Write(PackedFilm.FrameCountStart, -1); break;
        }
        using var host = GameHost.CreateForTests();
        var player = Open(fault == "missing" ? null : file);
        player.IsLooping = true;
        player.Play();
        StepUntil(host, () => events.Count == 2);
        for (int i = 0; i < 5; i++)
            host.Step();
        Assert.Equal(["prepared", "ended"], events);
        Assert.False(player.IsPlaying);

        void Write(int position, int value) => BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(position), value);
    }

    [Fact]
    public void A_damaged_frame_leaves_the_previous_one_visible()
    {
        var file = CreateFilm(4);
        int secondFrame = BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(SecondOffset));
        file.AsSpan(secondFrame, 20).Clear();
        using var host = GameHost.CreateForTests();
        var player = Open(file);
        player.Play();
        StepUntil(host, () => events.Contains("ended"));
        Assert.Equal(3, ReadBrightness(player));
    }

    /// <summary>
    /// The film lasts two seconds and is black in the first and white in the second. Cutting the file off removes its
    /// index.
    /// </summary>
    [Fact]
    public void Frames_of_a_video_file_can_be_read_in_any_order()
    {
        using var folder = new TestFolder();
        string file = folder.File("a b-'.mp4");
        // csharpier-ignore
        Run(
            "ffmpeg",
            "-v", "error",
            "-f", "lavfi", "-i", "color=black:size=64x32:rate=10:duration=1",
            "-f", "lavfi", "-i", "color=white:size=64x32:rate=10:duration=1",
            "-filter_complex", "concat=n=2:v=1",
            "-pix_fmt", "yuv420p",
            file
        );
        using (var film = new FfmpegFilm(file))
        {
            Assert.Equal((20, 2.0), (film.FrameCount, Math.Round(film.Seconds, 3)));
            foreach (
                var (index, isLight) in new[] { (0, false), (9, false), (10, true), (19, true), (3, false), (10, true) }
            )
            {
                using var frame = film.DecodeFrame(index);
                Assert.Equal((64, 32, isLight), (frame!.Width, frame.Height, frame.ToPixels()[0] > 128));
            }
            Assert.Null(film.DecodeFrame(40));
        }

        File.WriteAllBytes(file, File.ReadAllBytes(file)[..200]);
        Assert.Throws<InvalidDataException>(() => new FfmpegFilm(file));
    }

    FilmPlayer Open(byte[]? file)
    {
        var player = Template.Create<FilmPlayer>();
        player.SkipsFrames = false;
        player.Prepared += () => events.Add("prepared");
        player.FirstFrameShown += () => events.Add("first shown");
        player.Ended += () => events.Add("ended");
        player.Open("test", () => file == null ? null : PackedFilm.Read(file));
        return player;
    }

    static void StepUntil(GameHost host, Func<bool> condition)
    {
        for (int i = 0; !condition(); i++)
        {
            Assert.True(i < 3_000, "The condition was not met in time.");
            host.Step();
            Thread.Sleep(1);
        }
    }

    /// <summary>Creates a film whose frames get lighter by steps of 20.</summary>
    static byte[] CreateFilm(int frameCount)
    {
        var film = new FilmWriter(FramesPerSecond);
        for (int i = 0; i < frameCount; i++)
        {
            using var surface = SKSurface.Create(new SKImageInfo(16, 16));
            surface.Canvas.Clear(new((byte)(20 * i), (byte)(20 * i), (byte)(20 * i)));
            using var frame = surface.Snapshot();
            film.Add(frame);
        }
        return film.ToArray();
    }

    static void Run(string program, params string[] arguments)
    {
        using var process = Process.Start(program, arguments);
        process.WaitForExit();
        Assert.Equal(0, process.ExitCode);
    }

    static int ReadBrightness(FilmPlayer player) => (player.Texture.ToPixels()[0] + 10) / 20;
}
