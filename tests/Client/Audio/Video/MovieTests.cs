using Orrik.Host;
using SkiaSharp;
using Velmora.Data;
using static Velmora.MovieFactory;

namespace Velmora.Tests;

public sealed class MovieTests : IDisposable
{
    readonly SoundFixture fixture = new();
    readonly List<string> events = [];

    public MovieTests()
    {
        var film = new FilmWriter(framesPerSecond: 20);
        for (int i = 0; i < 10; i++)
        {
            using var surface = SKSurface.Create(new SKImageInfo(32, 16));
            surface.Canvas.Clear(SKColors.Red);
            using var snapshot = surface.Snapshot();
            film.Add(snapshot);
        }
        fixture.WriteSound("Video/a.clip", film.ToArray());
        fixture.WriteSound("Video/broken.clip", [1, 2, 3]);
        fixture.WriteSound("Video/empty.clip", []);
    }

    public void Dispose() => fixture.Dispose();

    [Theory]
    [InlineData(SelectMode.AUTO, "a.webm", MovieDriverType.HOST)]
    [InlineData(SelectMode.AUTO, "a.mp4", MovieDriverType.PLUGIN)]
    [InlineData(SelectMode.PREFER_GPUV, "a.mp4", MovieDriverType.PLUGIN)]
    [InlineData(SelectMode.PREFER_EMT, "a.mp4", MovieDriverType.HOST)]
    [InlineData((SelectMode)7, "a.mp4", MovieDriverType.NULL)]
    public void Every_controller_reports_each_event_of_its_film_once(
        SelectMode mode,
        string name,
        MovieDriverType driver
    )
    {
        using var movie = Open(mode, name);
        Assert.Equal(driver, movie.DriverType);
        fixture.StepUntil(() => events.Contains("end"));
        fixture.Step(5);
        Assert.Equal(driver == MovieDriverType.NULL ? ["prepared", "end"] : ["prepared", "first", "end"], events);
    }

    [Theory]
    [InlineData("missing.mp4")]
    [InlineData("empty.mp4")]
    [InlineData("broken.webm")]
    [InlineData("a.txt")]
    [InlineData("../Video/a.mp4")]
    public void A_film_that_cannot_be_played_is_reported_as_prepared_and_finished(string name)
    {
        using var movie = Open(SelectMode.AUTO, name, looping: true);
        fixture.StepUntil(() => events.Contains("end"));
        fixture.Step(5);
        Assert.Equal(["prepared", "end"], events);
        Assert.False(movie.Playing);
    }

    [Fact]
    public void A_film_that_was_paused_by_its_screen_stays_paused_when_the_program_resumes()
    {
        using var movie = Open(SelectMode.AUTO, "a.mp4", looping: true);
        fixture.StepUntil(() => movie.Playing);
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
    public void The_aspect_ratio_setting_determines_how_a_film_fills_the_window(
        MovieAspectRatio aspectRatio,
        bool fillsSides,
        bool fillsTop
    )
    {
        using var movie = Open(SelectMode.AUTO, "a.mp4", aspectRatio: aspectRatio, looping: true);
        fixture.StepUntil(() => events.Contains("first"));
        fixture.Step();
        Assert.Equal((fillsSides, fillsTop), (IsRed(5, 540), IsRed(960, 5)));
        movie.SetVisible(false);
        Assert.False(IsRed(960, 540));
        movie.SetVisible(true);
        movie.Stop();
        Assert.False(IsRed(960, 540));
    }

    [Theory]
    [InlineData("a.mp4")]
    [InlineData("a.webm")]
    public void A_film_is_invisible_until_it_starts_and_stays_visible_at_its_end(string name)
    {
        using var movie = Open(SelectMode.AUTO, name, autoStart: false);
        fixture.StepUntil(() => events.Contains("first"));
        fixture.Step();
        Assert.False(IsRed(960, 540));
        movie.Play();
        fixture.StepUntil(() => events.Contains("end"));
        fixture.Step();
        Assert.True(IsRed(960, 540));

        movie.Stop();
        events.Clear();
        movie.Play();
        fixture.StepUntil(() => events.Contains("first"));
        fixture.Step();
        Assert.True(IsRed(960, 540));
    }

    [Fact]
    public void A_film_can_be_shown_behind_or_in_front_of_the_screen()
    {
        var screen = new Shape(200, 200, SKColors.Blue);
        fixture.Host.UiRoot.With(screen);
        using var behind = Open(SelectMode.AUTO, "a.mp4", looping: true);
        fixture.StepUntil(() => events.Contains("first"));
        fixture.Step();
        Assert.Equal((false, true), (IsRed(960, 540), IsRed(500, 540)));
        events.Clear();
        using var over = Open(SelectMode.AUTO, "a.mp4", MovieRenderType.CameraNearPlane, looping: true);
        fixture.StepUntil(() => events.Contains("first"));
        fixture.Step();
        Assert.True(IsRed(960, 540));
    }

    [Fact]
    public void A_film_in_a_layout_is_shown_in_its_widget_and_closes_with_its_scene()
    {
        var widget = new Image { Width = 100, Height = 100 };
        var applier = Template.Create<VL2VideoApplyToWidget>();
        applier.TargetTexture = widget;
        var video = Template.Create<VL2VideoController>(fixture.Host.UiRoot, active: false);
        video.SetVideoClip("Video/a.mp4");
        video.SetVideoClip("");
        video.applier = applier;
        video.LoopEndPointReachedEvent.Add(() => events.Add("end"));
        fixture.Host.UiRoot.With(widget);
        Assert.Equal((false, 0), (video.Playing, video.Duration));

        using var poster = Texture.FromPixels([0, 0, 255], 1, 1, "poster");
        widget.Texture = poster;
        video.Close();
        video.Open();
        Assert.Equal(poster, widget.Texture); // The first frame has not been decoded yet.
        fixture.StepUntil(() => events.Contains("end"));
        Assert.Equal(0.5, video.Duration);
        Assert.Equal((true, false), (IsRed(960, 540), IsRed(800, 540)));
        VL2VideoController.CloseAll();
        Assert.Equal(0, video.Duration);
        Assert.False(IsRed(960, 540));
    }

    [Fact]
    public void A_film_can_start_in_the_middle_and_reports_its_end()
    {
        using var movie = Create(
            SelectMode.PREFER_HOST,
            $"{ContentFolders.BuiltIn}/Video/a.mp4",
            autoStart: true,
            looping: false,
            seekOffset: 0.3,
            (film, state) => events.Add($"{state} {film.Time:0.0}")
        );
        fixture.StepUntil(() => events.Count == 2);
        Assert.Equal(["PLAYING 0.3", "END 0.5"], events);
        Assert.Throws<NotImplementedException>(() =>
            Create(SelectMode.PREFER_PLUGIN, "", autoStart: false, looping: false, seekOffset: 0, null)
        );
    }

    IMovieController2 Open(
        SelectMode mode,
        string file,
        MovieRenderType type = default,
        MovieAspectRatio aspectRatio = MovieAspectRatio.FitOutside,
        bool looping = false,
        bool autoStart = true
    ) =>
        CreateVideo(
            mode,
            $"Video/{file}",
            new()
            {
                RenderType = type,
                AspectRatio = aspectRatio,
                AutoStart = autoStart,
                Looping = looping,
                SkipOnFrameDrop = false,
                OnPrepareCompleted = _ => events.Add("prepared"),
                OnFirstFrameReady = _ => events.Add("first"),
                OnLoopPointReached = _ => events.Add("end"),
            }
        );

    bool IsRed(int x, int y)
    {
        using var snapshot = fixture.Host.Snapshot()!;
        using var pixels = snapshot.PeekPixels();
        var color = pixels.GetPixelColor(x, y);
        return color.Red > 200 && color.Blue < 60;
    }
}
