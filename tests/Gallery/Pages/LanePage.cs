using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>Lanes, notes and a rotated card in perspective.</summary>
sealed class LanePage : Page
{
    const float CameraPitch = 38.7f;

    /// <summary>
    /// Size of a drawing unit in the scene. Shapes are drawn a hundred times as large and scaled down, because blurs
    /// are measured in whole drawing units.
    /// </summary>
    const float Unit = 0.01f;

    static readonly SKColor cardColor = Theme.Elements.Support;
    static readonly float[] hitPositions = [-3.2f, -2.2f, -1.2f, 1.2f, 2.2f, 3.2f];

    readonly Shape card = new(200, 280, cardColor);
    Camera camera = null!;

    protected override void Build()
    {
        var stage = new SceneObject("Stage") { Parent = Object };
        camera = new Camera
        {
            Order = 200,
            IsPerspective = true,
            ContentRoot = stage,
        }.At(0, 4, -2.4f);
        camera.Object.EulerAngles = new(CameraPitch, 0, 0);
        Object.With(camera);

        foreach (float side in (ReadOnlySpan<float>)[-2.2f, 2.2f])
            Put(
                new Shape(308, 1674, Theme.Night) { Pivot = Pivot.Bottom, Stroke = new(4, Theme.White(0xb0)) },
                side,
                -1,
                turn: 90,
                depth: -2
            );
        foreach (float x in hitPositions)
            Put(
                new(100 * Theme.Notes.OutlineWidth, 100 * Theme.Notes.OutlineHeight, Theme.White(0x20), Shape.Round)
                {
                    Stroke = new(100 * Theme.Notes.OutlineLineWidth, SKColors.White),
                },
                x,
                0
            );

        Put(
            new Shape(100 * Theme.Notes.BodyWidth, 540, Theme.Notes.Long.WithAlpha(0xc0))
            {
                Pivot = Pivot.Bottom,
                Stroke = new(100 * Theme.Notes.BodyEdgeWidth, SKColors.White),
            },
            2.2f,
            0,
            turn: 90,
            depth: -1
        );
        PutNote(2.2f, 0, Theme.Notes.Long);
        PutNote(2.2f, 5.4f, Theme.Notes.Long);
        PutNote(-3.2f, 1.5f, Theme.Notes.Tap);
        PutNote(-1.2f, 3, Theme.Notes.Tap, Theme.Notes.TwinRim);
        PutNote(1.2f, 3, Theme.Notes.Tap, Theme.Notes.TwinRim);
        PutNote(-3.2f, 4.5f, Theme.Notes.Flick);
        PutNote(3.2f, 6, Theme.Notes.SuperFlick);
        PutNote(-2.2f, 7, Theme.Notes.Slide);
        PutNote(-2.2f, 10, Theme.Notes.Vibrato);

        Put(card, 0, 4, turn: 0);
        card.Object.EulerAngles = new(20, 40, 10);

        void PutNote(float x, float z, SKColor color, SKColor? rim = null) =>
            Put(
                new(100 * Theme.Notes.HeadWidth, 100 * Theme.Notes.HeadHeight, color, Shape.Round)
                {
                    Stroke = new(100 * Theme.Notes.HeadRimWidth, rim ?? SKColors.White),
                    Shadows =
                    [
                        new(
                            100 * Theme.Notes.HeadThickness,
                            0,
                            new((byte)(color.Red / 2), (byte)(color.Green / 2), (byte)(color.Blue / 2))
                        ),
                    ],
                },
                x,
                z
            );

        void Put(Shape shape, float x, float z, float turn = CameraPitch, int depth = 0)
        {
            shape.Depth = depth;
            shape.Object.EulerAngles = new(turn, 0, 0);
            shape.Object.Scale = new(Unit);
            stage.With(shape.At(x, 0, z));
        }
    }

    /// <summary>
    /// The first long note has its known position, and the corners of the card are where the camera projects them.
    /// </summary>
    protected internal override void Check(Pixels pixels)
    {
        Assert.Equal(Theme.Notes.Long, pixels[470, -347]);

        Span<Vector3> corners = stackalloc Vector3[4];
        card.GetWorldCorners(corners);
        var center = card.Object.WorldPosition;
        foreach (var corner in corners)
        {
            Assert.Equal(cardColor, ReadColor(Vector3.Lerp(center, corner, 0.97f)));
            Assert.NotEqual(cardColor, ReadColor(Vector3.Lerp(center, corner, 1.03f)));
        }

        SKColor ReadColor(Vector3 worldPosition)
        {
            var position = camera.ToScreen(worldPosition);
            return pixels[position.X - Screen.Width / 2f, position.Y - Screen.Height / 2f];
        }
    }
}
