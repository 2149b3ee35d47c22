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
        var camera = new Camera { Perspective = true, Looks = new("Lanes") { Parent = null } }.At(0, 4, -2.4f);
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
            var (inside, outside) = (OnField(Vector3.Lerp(corner, middle, 0.05f)), OnField(Vector3.Lerp(corner, middle, -0.05f)));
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
}
