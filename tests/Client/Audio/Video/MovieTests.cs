using Orrik.Host;
using SkiaSharp;
using Velmora.Data;
using static Velmora.MovieFactory;

namespace Velmora.Tests;

public sealed class MovieTests : IDisposable
{
    readonly SoundWorld world = new();
    readonly List<string> told = [];

    public MovieTests()
    {
        var film = new FilmWriter(picturesPerSecond: 20);
        for (int i = 0; i < 10; i++)
        {
            using var surface = SKSurface.Create(new SKImageInfo(32, 16));
            surface.Canvas.Clear(SKColors.Red);
            using var picture = surface.Snapshot();
            film.Add(picture);
        }
        world.Write("Video/a.clip", film.ToArray());
        world.Write("Video/broken.clip", [1, 2, 3]);
        world.Write("Video/empty.clip", []);
    }

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(SelectMode.AUTO, "a.webm", MovieDriverType.HOST)]
    [InlineData(SelectMode.AUTO, "a.mp4", MovieDriverType.PLUGIN)]
    [InlineData(SelectMode.PREFER_GPUV, "a.mp4", MovieDriverType.PLUGIN)]
    [InlineData(SelectMode.PREFER_EMT, "a.mp4", MovieDriverType.HOST)]
    [InlineData((SelectMode)7, "a.mp4", MovieDriverType.NULL)]
    public void Every_controller_tells_of_its_film_once(SelectMode mode, string name, MovieDriverType driver)
    {
        using var movie = Open(mode, name);
        Assert.Equal(driver, movie.DriverType);
        world.StepUntil(() => told.Contains("end"));
        world.Step(5);
        Assert.Equal(driver == MovieDriverType.NULL ? ["prepared", "end"] : ["prepared", "first", "end"], told);
    }

    [Theory]
    [InlineData("missing.mp4")]
    [InlineData("empty.mp4")]
    [InlineData("broken.webm")]
    [InlineData("a.txt")]
    [InlineData("../Video/a.mp4")]
    public void A_film_that_cannot_be_played_is_prepared_and_over(string name)
    {
        using var movie = Open(SelectMode.AUTO, name, looping: true);
        world.StepUntil(() => told.Contains("end"));
        world.Step(5);
        Assert.Equal(["prepared", "end"], told);
        Assert.False(movie.Playing);
    }

    [Fact]
    public void A_film_that_its_screen_paused_stays_so_when_the_window_comes_back()
    {
        using var movie = Open(SelectMode.AUTO, "a.mp4", looping: true);
        world.StepUntil(() => movie.Playing);
        movie.OnAppPause();
        Assert.Equal((false, true), (movie.Playing, movie.Paused));
        movie.OnAppUnpause();
        Assert.Equal((true, false), (movie.Playing, movie.Paused));

        movie.OnAppPause();
        movie.Pause();
        movie.OnAppUnpause();
        Assert.Equal((false, true), (movie.Playing, movie.Paused));
        movie.Resume();
        Assert.True(movie.Playing);
    }

    [Theory]
    [InlineData(MovieAspectRatio.FitHorizontally, true, false)]
    [InlineData(MovieAspectRatio.FitInside, true, false)]
    [InlineData(MovieAspectRatio.FitVertically, true, true)]
    [InlineData(MovieAspectRatio.FitOutside, true, true)]
    [InlineData(MovieAspectRatio.Stretch, true, true)]
    public void A_film_twice_as_wide_as_high_fills_the_window_as_its_setting_says(
        MovieAspectRatio fit,
        bool side,
        bool top
    )
    {
        using var movie = Open(SelectMode.AUTO, "a.mp4", fit: fit, looping: true);
        world.StepUntil(() => told.Contains("first"));
        world.Step();
        Assert.Equal((side, top), (IsRed(5, 540), IsRed(960, 5)));
        movie.SetVisible(false);
        Assert.False(IsRed(960, 540));
        movie.SetVisible(true);
        movie.Stop();
        Assert.False(IsRed(960, 540));
    }

    [Fact]
    public void One_film_lies_behind_the_screen_and_one_over_it()
    {
        var screen = new Shape(200, 200, SKColors.Blue);
        world.Host.Ui.With(screen);
        using var behind = Open(SelectMode.AUTO, "a.mp4", looping: true);
        world.StepUntil(() => told.Contains("first"));
        world.Step();
        Assert.Equal((false, true), (IsRed(960, 540), IsRed(500, 540)));
        told.Clear();
        using var over = Open(SelectMode.AUTO, "a.mp4", MovieRenderType.CameraNearPlane, looping: true);
        world.StepUntil(() => told.Contains("first"));
        world.Step();
        Assert.True(IsRed(960, 540));
    }

    [Fact]
    public void A_film_in_a_layout_shows_inside_its_widget_and_closes_with_its_scene()
    {
        var widget = new Image { Width = 100, Height = 100 };
        var applier = Template.Create<VL2VideoApplyToWidget>();
        applier.TargetTexture = widget;
        var video = Template.Create<VL2VideoController>(world.Host.Ui, active: false);
        video.SetVideoClip("Video/a.mp4");
        video.SetVideoClip("");
        video.applier = applier;
        video.LoopEndPointReachedEvent.Add(() => told.Add("end"));
        world.Host.Ui.With(widget);
        Assert.Equal((false, 0), (video.Playing, video.Duration));

        using var poster = Picture.FromPixels([0, 0, 255], 1, 1, "poster");
        widget.Picture = poster;
        video.Close();
        video.Open();
        Assert.Equal(poster, widget.Picture); // until the film's first picture comes
        world.StepUntil(() => told.Contains("end"));
        Assert.Equal(0.5, video.Duration);
        Assert.Equal((true, false), (IsRed(960, 540), IsRed(800, 540)));
        VL2VideoController.CloseAll();
        Assert.Equal(0, video.Duration);
        Assert.False(IsRed(960, 540));
    }

    [Fact]
    public void A_film_begins_in_its_middle_and_tells_when_it_is_over()
    {
        using var movie = Create(
            SelectMode.PREFER_HOST,
            $"{ContentFolders.BuiltIn}/Video/a.mp4",
            autoStart: true,
            looping: false,
            seekOffset: 0.3,
            (film, state) => told.Add($"{state} {film.Time:0.0}")
        );
        world.StepUntil(() => told.Count == 2);
        Assert.Equal(["PLAYING 0.3", "END 0.5"], told);
        Assert.Throws<NotImplementedException>(() => Create(SelectMode.PREFER_PLUGIN, "", false, false, 0, null));
    }

    IMovieController2 Open(
        SelectMode mode,
        string file,
        MovieRenderType type = default,
        MovieAspectRatio fit = MovieAspectRatio.FitOutside,
        bool looping = false
    ) =>
        CreateVideo(
            mode,
            $"Video/{file}",
            new()
            {
                RenderType = type,
                AspectRatio = fit,
                Looping = looping,
                SkipOnFrameDrop = false,
                OnPrepareCompleted = _ => told.Add("prepared"),
                OnFirstFrameReady = _ => told.Add("first"),
                OnLoopPointReached = _ => told.Add("end"),
            }
        );

    bool IsRed(int x, int y)
    {
        using var picture = world.Host.Snapshot()!;
        using var pixels = picture.PeekPixels();
        var color = pixels.GetPixelColor(x, y);
        return color.Red > 200 && color.Blue < 60;
    }
}
