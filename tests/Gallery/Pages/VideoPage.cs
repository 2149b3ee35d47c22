using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>
/// One film behind the screen, one inside a widget, one on a leaning board, one as large as its pictures, one over
/// everything for as long as it runs, and one that isn't there.
/// </summary>
public sealed class VideoPage : Page
{
    const string Intro = "Video/Master_Ingame_Insert.mp4";
    const float PictureWidth = 800;
    const float PictureHeight = 450;

    readonly Resources usual = Machine.Resources;
    readonly Image picture = new() { Width = PictureWidth, Height = PictureHeight };
    readonly Mesh board = new();
    readonly Image small = new() { Radius = Theme.Cards.BoxRadius };
    readonly Label told = Small("");
    readonly HostMovieController leaning = new();
    VL2VideoController behind = null!;
    VL2VideoController inside = null!;
    VL2VideoController missing = null!;

    string Samples => Path.Combine(usual.PlayerFolder, "video-page");

    protected internal override double Seconds => 1;

    protected override void Build()
    {
        foreach (var sky in Object.Parent!.Children.ToArray())
            if (sky.Get<NightSky>() != null)
                sky.Active = false; // it would hide the film behind the screen
        string made = Repository.Made;
        if (!File.Exists(Path.Combine(made, ContentFolders.BuiltInName, Path.ChangeExtension(Intro, ".clip"))))
            WriteFilm(made = Samples);
        Machine.Resources = new FolderResources(made, usual.PlayerFolder);

        Object.With(
            Card(
                PictureWidth + 2 * Theme.Cards.Padding,
                720,
                Small("A film inside a widget, over one behind the screen"),
                picture,
                Row(
                    20,
                    Button("Pause", Look.Cool).Then(Pause),
                    Button("Over all", Look.Go).Then(PlayOver),
                    Button("A missing one", Look.Plain).Then(() => Tell(missing))
                ),
                told
            )
        );
        board.Set(
            [new(0, 60), new(280, 0), new(280, 320), new(0, 260)],
            texels: [new(0, 0), new(1, 0), new(1, 1), new(0, 1)],
            indexes: [0, 1, 2, 0, 2, 3]
        );
        Object.With(board.At(-920, 160), small.At(740, 0));
        behind = Film(Intro, looping: true);
        inside = Film(Intro, looping: true);
        inside.applier = inside.Object.Add<VL2VideoApplyToWidget>();
        ((VL2VideoApplyToWidget)inside.applier).TargetTexture = picture;
        missing = Film("Video/none.mp4", looping: false);
        missing.PrepareCompletedEvent.Add(() => told.Text = "The missing film is prepared");
        missing.LoopEndPointReachedEvent.Add(() => told.Text += " and over");
    }

    protected override void Started()
    {
        leaning.Initialize(new() { RenderType = MovieRenderType.Quad });
        leaning.SetVideoClip($"{ContentFolders.BuiltIn}/{Intro}");
        var player = Object.Add<FilmPlayer>();
        var applier = Object.Add<ApplyToTextureWidgetCustom>();
        (applier.Player, applier.Target, applier.MakePixelPerfect) = (player, small, true);
        player.Looping = true;
        player.Open("a small one", static () => PackedFilm.Read(Star(160, 90)));
        player.Play();
        behind.Open();
        inside.Open();
        Tell(missing);
    }

    protected override void Frame() => board.Picture = leaning.Picture;

    protected override void Destroyed()
    {
        leaning.Close();
        foreach (var sky in Object.Parent?.Children.ToArray() ?? [])
            if (sky.Get<NightSky>() != null)
                sky.Active = true;
        Machine.Resources = usual;
        if (Directory.Exists(Samples))
            Directory.Delete(Samples, recursive: true);
    }

    protected internal override void Check(Pixels pixels)
    {
        Assert.Equal("The missing film is prepared and over", told.Text);
        Assert.True(behind.Playing && inside.Playing);
        Assert.NotEqual(SKColors.Black, pixels[-900, 0]);
        Assert.NotEqual(SKColors.Black, pixels[0, 100]);
        Assert.True(leaning.Playing);
        Assert.Equal((160, 90), (small.Width, small.Height));
    }

    VL2VideoController Film(string path, bool looping)
    {
        var film = new SceneObject("Film").Add<VL2VideoController>();
        (film.autoOpen, film.videoSourcePath, film.isLooping, film.aspectRatio) = (
            false,
            path,
            looping,
            MovieAspectRatio.FitOutside
        );
        this.With(film);
        return film;
    }

    void Pause()
    {
        if (inside.Paused)
            inside.Resume();
        else
            inside.Pause();
    }

    static void PlayOver() =>
        MovieFactory.CreateVideo(
            MovieFactory.SelectMode.AUTO,
            Intro,
            new()
            {
                RenderType = MovieRenderType.CameraNearPlane,
                AspectRatio = MovieAspectRatio.FitOutside,
                Looping = false,
                OnLoopPointReached = static film => film.Close(),
            }
        );

    static void Tell(VL2VideoController film)
    {
        film.Close();
        film.Open();
    }

    /// <summary>A star that turns, where the content has not been made yet.</summary>
    static void WriteFilm(string folder)
    {
        string file = Path.Combine(folder, ContentFolders.BuiltInName, Path.ChangeExtension(Intro, ".clip"));
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, Star(640, 360));
    }

    static byte[] Star(int width, int height)
    {
        const int pictures = 30;
        var film = new FilmWriter(pictures);
        using var star = new SKPath(Icons.Find("star")!);
        using var gold = new SKPaint { Color = Theme.Gold, IsAntialias = true };
        for (int i = 0; i < pictures; i++)
        {
            using var surface = SKSurface.Create(new SKImageInfo(width, height));
            surface.Canvas.Clear(Theme.LightNight);
            surface.Canvas.Translate(width / 2f, height / 2f);
            surface.Canvas.RotateDegrees(72f * i / pictures);
            surface.Canvas.Scale(height / 36f);
            surface.Canvas.Translate(-Icons.Size / 2, -Icons.Size / 2);
            surface.Canvas.DrawPath(star, gold);
            using var picture = surface.Snapshot();
            film.Add(picture);
        }
        return film.ToArray();
    }
}
