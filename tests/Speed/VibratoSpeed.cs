using BenchmarkDotNet.Attributes;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Speed;

/// <summary>
/// Measures how long the bodies of six vibratos take to draw. Target: at most four times as long as the bodies of long
/// notes, which are only rectangles.
/// </summary>
[MemoryDiagnoser]
public class VibratoSpeed
{
    readonly SKSurface surface = SKSurface.Create(new SKImageInfo(Screen.Width, Screen.Height));
    GameHost host = null!;

    [GlobalSetup(Target = nameof(LongNotes))]
    public void SetUpLongNotes() => SetUp(static () => new VLNote3DElementLine2(NoteColors.Long));

    [GlobalSetup(Target = nameof(Vibratos))]
    public void SetUpVibratos() => SetUp(static () => new VLNote3DElementVibratoLine());

    [Benchmark(Baseline = true)]
    public void LongNotes() => host.Draw(surface.Canvas, Screen.Width, Screen.Height);

    [Benchmark]
    public void Vibratos() => host.Draw(surface.Canvas, Screen.Width, Screen.Height);

    void SetUp(Func<VLNote3DElementLine2> createBody)
    {
        const float length = 8;
        host = GameHost.CreateForTests();
        var stage = new SceneObject("Stage") { Parent = null };
        var camera = new Camera { IsPerspective = true, ContentRoot = stage }.At(
            PlayField.CameraPosition.X,
            PlayField.CameraPosition.Y,
            PlayField.CameraPosition.Z
        );
        camera.Object.EulerAngles = new(PlayField.CameraPitch, 0, 0);
        camera.Object.Parent = null;
        for (int lane = 0; lane < 6; lane++)
        {
            var body = createBody();
            body.Length = length;
            stage.With(body.At(lane - 2.5f, 0, length / 2));
        }
        host.Step();
    }
}
