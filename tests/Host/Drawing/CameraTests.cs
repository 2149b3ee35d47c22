/*
 * Checks how cameras project points, order and clip what they draw, choose their objects and
 * render into textures, and how a mesh is colored. Each test builds a small scene in a DrawnGame,
 * then compares computed positions or the colors of single pixels with expected ones. Two
 * coordinate systems meet here: ToScreen counts pixels from the bottom left of a 1920 by 1080
 * screen, while ReadColor counts from its middle, hence the many subtractions of 960 and 540.
 */
using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public sealed class CameraTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test, so no test sees the objects of
    /// another.
    /// </summary>
    readonly DrawnGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Looks down at the lanes from a height of 4, tilted by 38.7 degrees. Camera and content root
    /// have no parent, which keeps them out of the UI tree.
    /// </summary>
    static Camera CreateLaneCamera()
    {
        var camera = new Camera
        {
            IsPerspective = true,
            ContentRoot = new("Lanes") { Parent = null },
        }.At(0, 4, -2.4f);
        camera.Object.EulerAngles = new(38.7f, 0, 0);
        camera.Object.Parent = null;
        return camera;
    }

    [Fact]
    public void A_point_on_a_lane_appears_at_the_expected_position()
    {
        var camera = CreateLaneCamera();
        // The point lies 4.37 in front of the camera, 2.2 to the right and 1.62 below its axis.
        // The expected values fit a vertical field of view of 60 degrees: 540 / tan 30° = 935.3,
        // so x is 935.3 * 2.2 / 4.37 = 470 and y is -347.
        var projected = camera.ToScreen(new(2.2f, 0, 0));
        Assert.InRange(projected.X - 960, 469.5, 470.5);
        Assert.InRange(projected.Y - 540, -347.5, -346.5);
        // The way back works only because the projected point also carries its depth.
        Assert.True(Vector3.Distance(new(2.2f, 0, 0), camera.ToWorld(projected)) < 0.001);

        // The plane matrix counts y downward from the top, so the same point is at 960 + 470 =
        // 1430 and 540 + 347 = 887.
        var plane = camera.GetPlaneMatrix(Matrix4x4.Identity).MapPoint(2.2f, 0);
        Assert.InRange(plane.X, 1429.5, 1430.5);
        Assert.InRange(plane.Y, 886.5, 887.5);
    }

    [Fact]
    public void A_rotated_card_is_drawn_between_its_corners()
    {
        var camera = CreateLaneCamera();
        var card = new Block(2, 1, SKColors.White) { Pivot = Pivot.BottomLeft }.At(-1, 0.2f, 1);
        card.Object.EulerAngles = new(20, 50, 10);
        camera.ContentRoot!.With(card);

        Span<Vector3> corners = stackalloc Vector3[4];
        card.GetWorldCorners(corners);
        var middle = (corners[0] + corners[1] + corners[2] + corners[3]) / 4;
        foreach (var corner in corners)
        {
            // Moves the corner 5% of the way to the middle of the card, where it must be white.
            var inside = ToPosition(Vector3.Lerp(corner, middle, 0.05f));
            // Lerp does not clamp, so a negative amount leads away from the middle, just outside
            // the card.
            var outside = ToPosition(Vector3.Lerp(corner, middle, -0.05f));
            Assert.Equal([SKColors.White, SKColors.Black], game.ReadColors(inside, outside));
        }

        (float X, float Y) ToPosition(Vector3 point)
        {
            var projected = camera.ToScreen(point);
            return (projected.X - 960, projected.Y - 540);
        }
    }

    [Fact]
    public void A_nearer_note_covers_a_farther_one_unless_depths_differ()
    {
        var camera = CreateLaneCamera();
        // The far block is larger and is added last, so it would cover the near one if size or
        // order decided. The line of sight through the middle of the near block also hits the far
        // one, so the pixel shows which of them is on top.
        var near = new Block(1, 1, SKColors.Red).At(0, 0, 0.5f);
        var far = new Block(3, 3, SKColors.Blue).At(0, 0, 1);
        camera.ContentRoot!.With(near, far);
        var screenPosition = camera.ToScreen(near.Object.WorldPosition);
        Assert.Equal(SKColors.Red, game.ReadColor(screenPosition.X - 960, screenPosition.Y - 540));
        // A higher Depth outweighs the distance to the camera.
        far.Depth = 1;
        Assert.Equal(SKColors.Blue, game.ReadColor(screenPosition.X - 960, screenPosition.Y - 540));
    }

    [Fact]
    public void An_object_is_drawn_only_by_the_camera_of_its_nearest_content_root()
    {
        var inner = new SceneObject("inner") { Parent = game.Host.UiRoot };
        var block = new Block(100, 100, SKColors.White);
        inner.With(block);
        var ui = game.Host.UiRoot.Get<Camera>();
        Assert.Same(ui, Camera.FindFor(block.Object));

        // The camera stands 200 to the right, so the block at the origin appears at -200. The UI
        // camera must not draw it a second time in the middle.
        var other = new Camera { ContentRoot = inner }.At(200, 0);
        other.Object.Parent = null;
        Assert.Same(other, Camera.FindFor(block.Object));
        Assert.Equal([SKColors.Black, SKColors.White], game.ReadColors((0, 0), (-200, 0)));

        // A disabled camera no longer claims its content root, and the block falls back to the UI
        // camera.
        other.IsEnabled = false;
        Assert.Same(ui, Camera.FindFor(block.Object));
        Assert.Equal([SKColors.White, SKColors.Black], game.ReadColors((0, 0), (-200, 0)));
    }

    [Fact]
    public void A_camera_with_a_viewport_uses_only_that_part_of_the_screen()
    {
        var camera = game.Host.UiRoot.Get<Camera>()!;
        game.Add(new Block(100, 100, SKColors.White).At(100, 0));
        // The right half and the upper half of the screen: the rectangle counts y from the top.
        // Its middle is at (1440, 810) and the scale is halved, so x = 100 lands at 1440 + 50 =
        // 1490, which is 530 from the middle of the screen.
        camera.Viewport = SKRect.Create(0.5f, 0, 0.5f, 0.5f);
        Assert.Equal(
            [SKColors.White, SKColors.Black, SKColors.Black],
            game.ReadColors((530, 270), (480, 270), (100, 0))
        );
        Assert.Equal(new(1490, 810, 0), camera.ToScreen(new(100, 0, 0)));
        Assert.Equal(new(100, 0, 0), camera.ToWorld(new(1490, 810, 0)));
        Assert.NotNull(Camera.FindWidget(new(1490, 810), static _ => 0));

        // Larger than the viewport on all sides, so the black pixels beyond its left and lower
        // edges prove the clipping.
        game.Add(new Block(9000, 9000, SKColors.Red));
        Assert.Equal([SKColors.Red, SKColors.Black, SKColors.Black], game.ReadColors((5, 5), (-5, 5), (5, -5)));
    }

    [Fact]
    public void A_camera_draws_into_a_texture_that_an_image_shows()
    {
        // A tenth of the screen in each direction. The image covers x from -96 to 96, so the lime
        // left half of the stage ends at 0 and -200 is outside.
        using var texture = Texture.FromPixels(new byte[192 * 108 * 4], 192, 108, "mirror");
        var content = new SceneObject("stage") { Parent = null };
        content.With(new Block(960, 1080, SKColors.Lime).At(-480, 0));
        var camera = new Camera { ContentRoot = content, Target = texture };
        camera.Object.Parent = null;
        game.Add(new Image(texture));
        Assert.Equal([SKColors.Lime, SKColors.Black, SKColors.Black], game.ReadColors((-50, 0), (50, 0), (-200, 0)));

        // A disabled camera leaves its last picture in the texture; only the explicit Render draws
        // the red block.
        camera.IsEnabled = false;
        content.With(new Block(1920, 1080, SKColors.Red));
        Assert.Equal(SKColors.Lime, game.ReadColor(-50, 0));
        camera.Render();
        Assert.Equal(SKColors.Red, game.ReadColor(-50, 0));
    }

    [Fact]
    public void A_mesh_multiplies_its_colors_with_its_texture()
    {
        using var texture = Texture.FromPixels(
            [255, 255, 0, 255, 255, 0, 0, 255, 255, 0, 255, 255],
            4,
            1,
            "yellow and cyan"
        );
        var mesh = game.Add(new Mesh { Texture = texture });
        SKPoint[] points = [new(-100, -100), new(100, -100), new(100, 100), new(-100, 100)];
        SKColor[] green = [SKColors.Lime, SKColors.Lime, SKColors.Lime, SKColors.Lime];
        // The coordinates are fractions of the texture and stop at 0.5, so only its yellow half is
        // used. Yellow times lime is lime; without the multiplication, the pixel would be yellow.
        mesh.SetGeometry(points, green, [new(0, 0), new(0.5f, 0), new(0.5f, 1), new(0, 1)], [0, 1, 2, 0, 2, 3]);
        Assert.Equal([SKColors.Lime, SKColors.Black], game.ReadColors((-90, 0), (110, 0)));

        // Without colors, the texture appears unchanged, now over its full width.
        mesh.SetGeometry(points, null, [new(0, 0), new(1, 0), new(1, 1), new(0, 1)], [0, 1, 2, 0, 2, 3]);
        Assert.Equal([SKColors.Yellow, SKColors.Cyan], game.ReadColors((-50, 0), (49, 0)));

        mesh.Texture = null;
        // Without a texture, the corner colors blend: halfway between red and blue, each channel
        // is near 127.
        mesh.SetGeometry(points, [SKColors.Red, SKColors.Blue, SKColors.Blue, SKColors.Red], null, [0, 1, 2, 0, 2, 3]);
        var middle = game.ReadColor(0, 0);
        Assert.InRange(middle.Red, 120, 135);
        Assert.InRange(middle.Blue, 120, 135);
        // Four points allow indices 0 to 3, so 4 must be rejected.
        Assert.Throws<ArgumentException>(() => mesh.SetGeometry(points, null, null, [0, 1, 4]));
    }
}
