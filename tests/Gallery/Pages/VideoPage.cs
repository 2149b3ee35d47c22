/*
 * Plays several films at once in different ways and checks the result. Build picks a folder that
 * has the sample film, makes it the source of Platform.Resources and creates widgets and films.
 * Started opens the films, Frame passes on the slanted film's texture, and Check tests the status
 * text, the playback and some pixels. Platform.Resources is shared beyond this page, so Destroyed
 * must put back the object that a field has kept since construction.
 */
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>
/// Films behind the screen, in a widget, on a slanted surface, in their original size, and in front of everything. One
/// more film doesn't exist.
/// </summary>
public sealed class VideoPage : Page
{
    const string Intro = "Video/Master_Ingame_Insert.mp4";
    const float ImageWidth = 800;
    const float ImageHeight = 450;

    readonly Resources originalResources = Platform.Resources;
    readonly Image image = new() { Width = ImageWidth, Height = ImageHeight };
    readonly Mesh slantedSurface = new();
    readonly Image small = new() { Radius = Theme.Cards.BoxRadius };
    readonly Label status = SmallText("");
    readonly HostMovieController slantedFilm = new();
    VL2VideoController behind = null!;
    VL2VideoController inside = null!;
    VL2VideoController missing = null!;

    string SampleFolder => Path.Combine(originalResources.PlayerFolder, "video-page");

    protected internal override double SecondsBeforeScreenshot => 1;

    protected override void Build()
    {
        ShowSky(false); // It would hide the film behind the screen.
        string folder = Repository.GeneratedContent;
        // Intro ends in .mp4, but the file on disk ends in .clip, so the test looks for
        // Video/Master_Ingame_Insert.clip below the built-in folder. WriteFilm builds its path in
        // the same way.
        if (!File.Exists(Path.Combine(folder, ContentFolders.BuiltInName, Path.ChangeExtension(Intro, ".clip"))))
        {
            folder = SampleFolder;
            WriteFilm(folder);
        }
        // Replaced before a film is opened, so that the paths are looked up in the chosen folder.
        // The player folder stays the same.
        Platform.Resources = new FolderResources(folder, originalResources.PlayerFolder);

        Object.With(
            Card(
                ImageWidth + 2 * Theme.Cards.Padding,
                720,
                SmallText("A film inside a widget, over one behind the screen"),
                image,
                Row(
                    20,
                    Button("Pause", ButtonStyles.Secondary).OnClick(Pause),
                    Button("Over all", ButtonStyles.Primary).OnClick(PlayInFront),
                    Button("A missing one", ButtonStyles.Plain).OnClick(() => Reopen(missing))
                ),
                status
            )
        );
        // The left edge is 200 long, the right edge 320, and they are 280 apart, which gives the
        // slant. The triangles 0-1-2 and 0-2-3 share the diagonal from corner 0 to corner 2.
        slantedSurface.SetGeometry(
            [new(0, 60), new(280, 0), new(280, 320), new(0, 260)],
            textureCoordinates: [new(0, 0), new(1, 0), new(1, 1), new(0, 1)],
            indexes: [0, 1, 2, 0, 2, 3]
        );
        Object.With(slantedSurface.At(-920, 160), small.At(740, 0));
        behind = CreateFilm(Intro, looping: true);
        inside = CreateFilm(Intro, looping: true);
        inside.applier = inside.Object.Add<VL2VideoApplyToWidget>();
        ((VL2VideoApplyToWidget)inside.applier).TargetTexture = image;
        missing = CreateFilm("Video/none.mp4", looping: false);
        // This handler sets the text and the next one appends to it, so opening the film again
        // starts the text anew. Check relies on the order: prepared first, then over, and that
        // just once.
        missing.PrepareCompletedEvent.Add(() => status.Text = "The missing film is prepared");
        missing.LoopEndPointReachedEvent.Add(() => status.Text += " and over");
    }

    protected override void Started()
    {
        slantedFilm.Initialize(new() { RenderType = MovieRenderType.Quad });
        slantedFilm.SetVideoClip($"{ContentFolders.BuiltIn}/{Intro}");
        var player = Object.Add<FilmPlayer>();
        var applier = Object.Add<ApplyToTextureWidgetCustom>();
        applier.Player = player;
        applier.Target = small;
        // The image has no size of its own. It takes 160 by 90 from the film below, and Check
        // compares these numbers.
        applier.MakePixelPerfect = true;
        player.IsLooping = true;
        player.Open("a small one", static () => PackedFilm.Read(CreateStarFilm(160, 90)));
        player.Play();
        behind.Open();
        inside.Open();
        Reopen(missing);
    }

    /// <summary>
    /// Read again in each frame, so that the surface follows the film if its texture appears late
    /// or is replaced.
    /// </summary>
    protected override void Frame() => slantedSurface.Texture = slantedFilm.Texture;

    protected override void Destroyed()
    {
        slantedFilm.Close();
        ShowSky(true);
        Platform.Resources = originalResources;
        // The folder goes last, after the slanted film is closed and the resources no longer point
        // to it. Directory.Delete throws if there is no folder, which is the normal case when
        // Build has found the generated film.
        if (Directory.Exists(SampleFolder))
            Directory.Delete(SampleFolder, recursive: true);
    }

    protected internal override void Check(Pixels pixels)
    {
        Assert.Equal("The missing film is prepared and over", status.Text);
        Assert.True(behind.Playing && inside.Playing);
        Assert.NotEqual(SKColors.Black, pixels[-900, 0]);
        Assert.NotEqual(SKColors.Black, pixels[0, 100]);
        Assert.True(slantedFilm.Playing);
        Assert.Equal((160, 90), (small.Width, small.Height));
    }

    /// <summary>Shows or hides the night sky behind the page.</summary>
    void ShowSky(bool visible)
    {
        // The sky is a sibling of the page, not a child. The children are copied first, so that
        // changing Active can't disturb the loop, and a page without a parent gives an empty
        // array.
        foreach (var sibling in Object.Parent?.Children.ToArray() ?? [])
            if (sibling.Get<NightSky>() != null)
                sibling.Active = visible;
    }

    VL2VideoController CreateFilm(string path, bool looping)
    {
        var film = new SceneObject("Film").Add<VL2VideoController>();
        // Set before the film is attached to the page, so that it waits for Open in Started, when
        // its applier and handlers are in place.
        film.autoOpen = false;
        film.videoSourcePath = path;
        film.isLooping = looping;
        film.aspectRatio = MovieAspectRatio.FitOutside;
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

    static void PlayInFront() =>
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

    static void Reopen(VL2VideoController film)
    {
        film.Close();
        film.Open();
    }

    /// <summary>Writes a film of a rotating star. Used when the content has not been generated yet.</summary>
    static void WriteFilm(string folder)
    {
        string file = Path.Combine(folder, ContentFolders.BuiltInName, Path.ChangeExtension(Intro, ".clip"));
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, CreateStarFilm(640, 360));
    }

    static byte[] CreateStarFilm(int width, int height)
    {
        const int frameCount = 30;
        var film = new FilmWriter(frameCount);
        using var star = new SKPath(Icons.Find("star")!);
        using var gold = new SKPaint { Color = Theme.Gold, IsAntialias = true };
        for (int i = 0; i < frameCount; i++)
        {
            using var surface = SKSurface.Create(new SKImageInfo(width, height));
            surface.Canvas.Clear(Theme.LightNight);
            // The canvas applies these steps to the path from the last to the first: it centres
            // the icon on the origin, scales it, rotates it and moves it to the middle of the
            // frame. The scale is 10 for a height of 360 and 2.5 for 90.
            surface.Canvas.Translate(width / 2f, height / 2f);
            // The star turns by 2.4 degrees per frame, from 0 to 69.6. The next step would be 72
            // degrees, a fifth of a turn, where a star with five points looks as it did at 0, so
            // the loop has no jump.
            surface.Canvas.RotateDegrees(72f * i / frameCount);
            surface.Canvas.Scale(height / 36f);
            surface.Canvas.Translate(-Icons.Size / 2, -Icons.Size / 2);
            surface.Canvas.DrawPath(star, gold);
            using var frame = surface.Snapshot();
            film.Add(frame);
        }
        return film.ToArray();
    }
}
