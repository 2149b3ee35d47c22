using BenchmarkDotNet.Attributes;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Speed;

/// <summary>
/// Measures how long the widgets of a busy moment in a song take to draw: 540 sprites in perspective, 150 flat ones and
/// 40 labels. Target: at most 1.25 times as long as the same calls on a bare canvas.
/// </summary>
[MemoryDiagnoser]
public class FrameSpeed
{
    readonly SKSurface surface = SKSurface.Create(new SKImageInfo(Screen.Width, Screen.Height));
    GameHost host = null!;
    SKPicture recordedCalls = null!;

    [GlobalSetup]
    public void SetUp()
    {
        host = GameHost.CreateForTests();
        var sprite = Sprites.CreateStar();

        var stage = new SceneObject("Stage") { Parent = null };
        var camera = new Camera { IsPerspective = true, ContentRoot = stage }.At(0, 4, -2.4f);
        camera.Object.EulerAngles = new(38.7f, 0, 0);
        camera.Object.Parent = null;
        for (int i = 0; i < 540; i++)
        {
            var note = new Image(sprite).At(i % 6 - 2.5f, 0, i / 6 * 0.18f);
            note.Object.EulerAngles = new(i % 2 == 0 ? 90 : 38.7f, 0, 0);
            note.Object.Scale = new(0.01f);
            stage.With(note);
        }
        var screen = new SceneObject("Screen") { Parent = host.UiRoot };
        for (int i = 0; i < 150; i++)
            screen.With(new Image(sprite) { Width = 64, Height = 64 }.At(i % 15 * 120 - 840, i / 15 * 100 - 450));
        for (int i = 0; i < 40; i++)
            screen.With(new Label($"Score {i * 12_345:N0}").At(i % 5 * 360 - 720, i / 5 * 130 - 455));
        host.Step();

        using var recorder = new SKPictureRecorder();
        host.Draw(recorder.BeginRecording(SKRect.Create(Screen.Width, Screen.Height)), Screen.Width, Screen.Height);
        recordedCalls = recorder.EndRecording();
    }

    [Benchmark(Baseline = true)]
    public void BareCanvas() => surface.Canvas.DrawPicture(recordedCalls);

    [Benchmark]
    public void Widgets() => host.Draw(surface.Canvas, Screen.Width, Screen.Height);
}

/// <summary>
/// Measures a frame with 1,500 objects that do not move. Target: updating them takes at most a tenth of the time for
/// drawing them, and nothing is allocated.
/// </summary>
[MemoryDiagnoser]
public class StillSpeed
{
    readonly SKSurface surface = SKSurface.Create(new SKImageInfo(Screen.Width, Screen.Height));
    readonly SKCanvas nullCanvas = new SKNoDrawCanvas(Screen.Width, Screen.Height);
    GameHost host = null!;

    [GlobalSetup]
    public void SetUp()
    {
        host = GameHost.CreateForTests();
        var sprite = Sprites.CreateStar();
        var screen = new SceneObject("Screen") { Parent = host.UiRoot };
        for (int i = 0; i < 1500; i++)
            screen.With(new Image(sprite) { Width = 64, Height = 64 }.At(i % 50 * 36 - 880, i / 50 * 34 - 490));
        host.Step();
    }

    [Benchmark(Baseline = true)]
    public void Draw() => host.Draw(surface.Canvas, Screen.Width, Screen.Height);

    [Benchmark]
    public void Update()
    {
        host.Step();
        host.Draw(nullCanvas, Screen.Width, Screen.Height);
    }
}

/// <summary>
/// Measures a label whose number changes in every frame. Target: each frame allocates only the text, and the memory
/// does not grow.
/// </summary>
[MemoryDiagnoser]
public class NumberSpeed
{
    readonly SKSurface surface = SKSurface.Create(new SKImageInfo(Screen.Width, Screen.Height));
    GameHost host = null!;
    Label label = null!;
    int number;

    [GlobalSetup]
    public void SetUp()
    {
        host = GameHost.CreateForTests();
        host.UiRoot.With(label = new Label { Size = 104 });
    }

    [Benchmark(Baseline = true)]
    public string Text() => $"{++number}";

    [Benchmark]
    public void Frame()
    {
        label.Text = Text();
        host.Step();
        host.Draw(surface.Canvas, Screen.Width, Screen.Height);
    }
}

static class Sprites
{
    /// <summary>Creates a texture of a star with smooth edges, 96 pixels wide.</summary>
    public static Texture CreateStar()
    {
        using var surface = SKSurface.Create(new SKImageInfo(96, 96));
        using var paint = new SKPaint { Color = Theme.Gold, IsAntialias = true };
        surface.Canvas.Scale(96 / Icons.Size);
        surface.Canvas.DrawPath(Icons.Find("star")!, paint);
        return Texture.FromImage(surface.Snapshot(), "star");
    }
}
