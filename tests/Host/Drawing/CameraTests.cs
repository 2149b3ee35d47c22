using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public sealed class CameraTests : IDisposable
{
    readonly Drawn drawn = new();

    public void Dispose() => drawn.Dispose();

    static Camera LaneCamera()
    {
        var camera = new Camera
        {
            Perspective = true,
            Looks = new("Lanes") { Parent = null },
        }.At(0, 4, -2.4f);
        camera.Object.Angles = new(38.7f, 0, 0);
        camera.Object.Parent = null;
        return camera;
    }

    [Fact]
    public void APointOfALaneLiesWhereItBelongs()
    {
        var camera = LaneCamera();
        var seen = camera.ToScreen(new(2.2f, 0, 0));
        Assert.InRange(seen.X - 960, 469.5, 470.5);
        Assert.InRange(seen.Y - 540, -347.5, -346.5);
        Assert.True(Vector3.Distance(new(2.2f, 0, 0), camera.ToWorld(seen)) < 0.001);

        var plane = camera.Plane(Matrix4x4.Identity).MapPoint(2.2f, 0);
        Assert.InRange(plane.X, 1429.5, 1430.5);
        Assert.InRange(plane.Y, 886.5, 887.5);
    }

    [Fact]
    public void ATurnedCardIsDrawnBetweenItsCorners()
    {
        var camera = LaneCamera();
        var card = new Block(2, 1, SKColors.White) { Pivot = Pivot.BottomLeft }.At(-1, 0.2f, 1);
        card.Object.Angles = new(20, 50, 10);
        camera.Looks!.With(card);

        Span<Vector3> corners = stackalloc Vector3[4];
        card.GetWorldCorners(corners);
        var middle = (corners[0] + corners[1] + corners[2] + corners[3]) / 4;
        foreach (var corner in corners)
        {
            var (inside, outside) = (
                OnField(Vector3.Lerp(corner, middle, 0.05f)),
                OnField(Vector3.Lerp(corner, middle, -0.05f))
            );
            Assert.Equal([SKColors.White, SKColors.Black], drawn.At(inside, outside));
        }

        (float X, float Y) OnField(Vector3 point)
        {
            var seen = camera.ToScreen(point);
            return (seen.X - 960, seen.Y - 540);
        }
    }

    [Fact]
    public void TheNearerNoteCoversTheFartherOne()
    {
        var camera = LaneCamera();
        var near = new Block(1, 1, SKColors.Red).At(0, 0, 0.5f);
        var far = new Block(3, 3, SKColors.Blue).At(0, 0, 1);
        camera.Looks!.With(near, far);
        var place = camera.ToScreen(near.Object.WorldPosition);
        Assert.Equal(SKColors.Red, drawn.At(place.X - 960, place.Y - 540));
        far.Depth = 1;
        Assert.Equal(SKColors.Blue, drawn.At(place.X - 960, place.Y - 540));
    }

    [Fact]
    public void EachObjectIsDrawnByTheNearestCameraThatLooksAtIt()
    {
        var inner = new SceneObject("inner") { Parent = drawn.Host.Ui };
        var block = new Block(100, 100, SKColors.White);
        inner.With(block);
        var ui = drawn.Host.Ui.Get<Camera>();
        Assert.Same(ui, Camera.Of(block.Object));

        var other = new Camera { Looks = inner }.At(200, 0);
        other.Object.Parent = null;
        Assert.Same(other, Camera.Of(block.Object));
        Assert.Equal([SKColors.Black, SKColors.White], drawn.At((0, 0), (-200, 0)));

        other.IsEnabled = false;
        Assert.Same(ui, Camera.Of(block.Object));
        Assert.Equal([SKColors.White, SKColors.Black], drawn.At((0, 0), (-200, 0)));
    }

    [Fact]
    public void ACameraShowsItsPictureInAPartOfTheField()
    {
        var camera = drawn.Host.Ui.Get<Camera>()!;
        drawn.Add(new Block(100, 100, SKColors.White).At(100, 0));
        camera.Area = SKRect.Create(0.5f, 0, 0.5f, 0.5f);
        Assert.Equal([SKColors.White, SKColors.Black, SKColors.Black], drawn.At((530, 270), (480, 270), (100, 0)));
        Assert.Equal(new(1490, 810, 0), camera.ToScreen(new(100, 0, 0)));
        Assert.Equal(new(100, 0, 0), camera.ToWorld(new(1490, 810, 0)));
        Assert.NotNull(Camera.Hit(new(1490, 810), static _ => 0));

        drawn.Add(new Block(9000, 9000, SKColors.Red));
        Assert.Equal([SKColors.Red, SKColors.Black, SKColors.Black], drawn.At((5, 5), (-5, 5), (5, -5)));
    }

    [Fact]
    public void ACameraDrawsIntoAPictureThatOthersShow()
    {
        using var picture = Picture.FromPixels(new byte[192 * 108 * 4], 192, 108, "mirror");
        var stage = new SceneObject("stage") { Parent = null };
        stage.With(new Block(960, 1080, SKColors.Lime).At(-480, 0));
        var camera = new Camera { Looks = stage, Target = picture };
        camera.Object.Parent = null;
        drawn.Add(new Image(picture));
        Assert.Equal([SKColors.Lime, SKColors.Black, SKColors.Black], drawn.At((-50, 0), (50, 0), (-200, 0)));

        camera.IsEnabled = false;
        stage.With(new Block(1920, 1080, SKColors.Red));
        Assert.Equal(SKColors.Lime, drawn.At(-50, 0));
        camera.Render();
        Assert.Equal(SKColors.Red, drawn.At(-50, 0));
    }

    [Fact]
    public void TrianglesMixTheirColoursWithAPicture()
    {
        using var picture = Picture.FromPixels(
            [255, 255, 0, 255, 255, 0, 0, 255, 255, 0, 255, 255],
            4,
            1,
            "yellow and cyan"
        );
        var mesh = drawn.Add(new Mesh { Picture = picture });
        SKPoint[] points = [new(-100, -100), new(100, -100), new(100, 100), new(-100, 100)];
        SKColor[] green = [SKColors.Lime, SKColors.Lime, SKColors.Lime, SKColors.Lime];
        mesh.Set(points, green, [new(0, 0), new(0.5f, 0), new(0.5f, 1), new(0, 1)], [0, 1, 2, 0, 2, 3]);
        Assert.Equal([SKColors.Lime, SKColors.Black], drawn.At((-90, 0), (110, 0)));

        mesh.Set(points, null, [new(0, 0), new(1, 0), new(1, 1), new(0, 1)], [0, 1, 2, 0, 2, 3]);
        Assert.Equal([SKColors.Yellow, SKColors.Cyan], drawn.At((-50, 0), (49, 0)));

        mesh.Picture = null;
        mesh.Set(points, [SKColors.Red, SKColors.Blue, SKColors.Blue, SKColors.Red], null, [0, 1, 2, 0, 2, 3]);
        var middle = drawn.At(0, 0);
        Assert.InRange(middle.Red, 120, 135);
        Assert.InRange(middle.Blue, 120, 135);
        Assert.Throws<ArgumentException>(() => mesh.Set(points, null, null, [0, 1, 4]));
    }
}
