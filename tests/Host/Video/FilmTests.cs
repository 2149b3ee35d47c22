using System.Buffers.Binary;
using System.Diagnostics;
using SkiaSharp;

namespace Orrik.Host.Tests;

public sealed class FilmTests
{
    const double Rate = 20;

    readonly List<string> told = [];

    [Fact]
    public void AFilmShowsItsPicturesInTimeAndEndsOnce()
    {
        using var host = GameHost.ForTests();
        var player = Open(Film(10));
        player.Play();
        var seen = new List<int>();
        StepUntil(
            host,
            () =>
            {
                if (player.Time > 0 && Grey(player) is var grey && (seen.Count == 0 || seen[^1] != grey))
                    seen.Add(grey);
                return told.Count == 3;
            }
        );
        Assert.Equal(["prepared", "first shown", "ended"], told);
        Assert.Equal(Enumerable.Range(0, 10), seen);
        Assert.Equal((0.5, 0.5, false), (player.Seconds, player.Time, player.IsPlaying));
        host.Step();
        Assert.Equal(3, told.Count);
    }

    [Fact]
    public void ALoopBeginsAgainAndAPauseHoldsIt()
    {
        using var host = GameHost.ForTests();
        var player = Open(Film(4));
        player.Looping = true;
        player.Play();
        StepUntil(host, () => told.Count(static word => word == "ended") == 2);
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
    [InlineData("without pictures")]
    [InlineData("cut")]
    [InlineData("places beyond the end")]
    [InlineData("places that go back")]
    [InlineData("a huge count")]
    public void WhatIsNoFilmIsPreparedAndOverAtOnce(string fault)
    {
        var file = Film(4);
        // csharpier-ignore
        switch (fault)
        {
            case "empty": file = []; break;
            case "no film": file[0]++; break;
            case "without pictures": file[8] = 0; break;
            case "cut": file = file[..^1]; break;
            case "places beyond the end": BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(28), int.MaxValue); break;
            case "places that go back": BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(16), 0); break;
            case "a huge count": BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(8), -1); break;
        }
        using var host = GameHost.ForTests();
        var player = Open(fault == "missing" ? null : file);
        player.Looping = true;
        player.Play();
        StepUntil(host, () => told.Count == 2);
        for (int i = 0; i < 5; i++)
            host.Step();
        Assert.Equal(["prepared", "ended"], told);
        Assert.False(player.IsPlaying);
    }

    [Fact]
    public void ABrokenPictureLeavesTheLastOne()
    {
        var file = Film(4);
        int second = BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(16));
        file.AsSpan(second, 20).Clear();
        using var host = GameHost.ForTests();
        var player = Open(file);
        player.Play();
        StepUntil(host, () => told.Contains("ended"));
        Assert.Equal(3, Grey(player));
    }

    /// <summary>
    /// The second half of a film of two seconds is lighter; the cut one has lost its list of pictures.
    /// </summary>
    [Fact]
    public void AVideoFileIsUnpackedFromAnyPlace()
    {
        using var folder = new TestFolder();
        string file = folder.File("a b-'.mp4");
        Run(
            "ffmpeg",
            "-v",
            "error",
            "-f",
            "lavfi",
            "-i",
            "color=black:size=64x32:rate=10:duration=1",
            "-f",
            "lavfi",
            "-i",
            "color=white:size=64x32:rate=10:duration=1",
            "-filter_complex",
            "concat=n=2:v=1",
            "-pix_fmt",
            "yuv420p",
            file
        );
        using (var film = new CodedFilm(file))
        {
            Assert.Equal((20, 2.0), (film.Count, Math.Round(film.Seconds, 3)));
            foreach (
                var (index, isLight) in new[] { (0, false), (9, false), (10, true), (19, true), (3, false), (10, true) }
            )
            {
                using var picture = film.Picture(index);
                Assert.Equal((64, 32, isLight), (picture!.Width, picture.Height, picture.ToPixels()[0] > 128));
            }
            Assert.Null(film.Picture(40));
        }

        File.WriteAllBytes(file, File.ReadAllBytes(file)[..200]);
        Assert.Throws<InvalidDataException>(() => new CodedFilm(file));
    }

    FilmPlayer Open(byte[]? file)
    {
        var player = Template.Create<FilmPlayer>();
        player.SkipsPictures = false;
        player.Prepared += () => told.Add("prepared");
        player.FirstShown += () => told.Add("first shown");
        player.Ended += () => told.Add("ended");
        player.Open("test", () => file == null ? null : PackedFilm.Read(file));
        return player;
    }

    static void StepUntil(GameHost host, Func<bool> condition)
    {
        for (int i = 0; !condition(); i++)
        {
            Assert.True(i < 3_000, "It never came.");
            host.Step();
            Thread.Sleep(1);
        }
    }

    /// <summary>Pictures that grow lighter by steps of 20.</summary>
    static byte[] Film(int pictures)
    {
        var film = new FilmWriter(Rate);
        for (int i = 0; i < pictures; i++)
        {
            using var surface = SKSurface.Create(new SKImageInfo(16, 16));
            surface.Canvas.Clear(new((byte)(20 * i), (byte)(20 * i), (byte)(20 * i)));
            using var picture = surface.Snapshot();
            film.Add(picture);
        }
        return film.ToArray();
    }

    static void Run(string program, params string[] arguments)
    {
        using var process = Process.Start(program, arguments);
        process.WaitForExit();
        Assert.Equal(0, process.ExitCode);
    }

    static int Grey(FilmPlayer player) => (player.Picture.ToPixels()[0] + 10) / 20;
}
