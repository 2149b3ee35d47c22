using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Soft beams of light from above, which sway and pulse to the song. They are drawn behind the lanes.
/// </summary>
public sealed class StageLights : Widget
{
    const float BeamLength = 940;

    /// <summary>
    /// For each beam: its horizontal position relative to the center of the screen, its angle in degrees, half its
    /// width at the lower end, the color whose brightness it has, and whether it has the second bright color of the
    /// song. The last four are only shown while the audience is at its liveliest.
    /// </summary>
    static readonly (float X, float Lean, float HalfWidth, SKColor Color, bool IsAccent)[] beams =
    [
        (-760, 9, 210, Theme.Rgb(0xff5fae), true),
        (-400, 12, 170, Theme.Rgb(0x7b5bff), false),
        (400, -12, 170, Theme.Rgb(0x7b5bff), false),
        (760, -9, 210, Theme.Rgb(0xff5fae), true),
        (-600, -16, 150, Theme.Rgb(0x37b6ff), false),
        (600, 16, 150, Theme.Rgb(0x37b6ff), false),
        (-150, 34, 120, Theme.Rgb(0xffc83d), true),
        (150, -34, 120, Theme.Rgb(0xffc83d), true),
    ];

    static readonly SKVertices beamMesh = CreateBeamMesh();

    readonly SKColor[] colors =
    [
        .. beams.Select(static beam =>
            StageColors.Tint(beam.Color, beam.IsAccent ? StageColors.Current.Accent : StageColors.Current.Light)
        ),
    ];

    /// <summary>How lively the lights are, with the same values as <see cref="Crowd.Level"/>.</summary>
    public int Level { get; set; }

    protected override void Created()
    {
        Depth = PlayDepth.Lights;
        IsTouchable = false;
    }

    protected override void Paint(SKCanvas canvas)
    {
        float sway = MathF.Sin((float)(BeatPulse.Beats * Math.PI / 8 % (2 * Math.PI)));
        int count = Level >= 4 ? beams.Length : 4;
        for (int i = 0; i < count; i++)
        {
            var (x, lean, halfWidth, _, _) = beams[i];
            bool isEven = i % 2 == 0;
            float direction = isEven ? 1 : -1;
            float pulse = isEven ? BeatPulse.Intensity : BeatPulse.MeasureIntensity;
            float light = 0.3f + (0.1f + 0.05f * Level) * pulse;
            int saved = canvas.Save();
            canvas.Translate(x, -Screen.VisibleHeight / 2 - 60);
            canvas.RotateDegrees(lean + direction * sway * (3 + 2 * Level));
            canvas.Scale(halfWidth, 1);
            canvas.DrawVertices(beamMesh, SKBlendMode.Modulate, NotePaints.ForTint(colors[i], light, isLight: true));
            canvas.RestoreToCount(saved);
        }
    }

    /// <summary>
    /// Creates the shape of a beam: narrow at the top, one unit wide on each side at the bottom, and transparent at its
    /// edges and its lower end.
    /// </summary>
    static SKVertices CreateBeamMesh()
    {
        const int columns = 8;
        const int rows = 4;
        var points = new List<SKPoint>();
        var colors = new List<SKColor>();
        for (int column = 0; column < columns; column++)
        for (int row = 0; row < rows; row++)
        {
            // Two triangles fill each cell of the grid.
            var topLeft = (column, row);
            var topRight = (column + 1, row);
            var bottomLeft = (column, row + 1);
            var bottomRight = (column + 1, row + 1);
            AddTriangle(topLeft, topRight, bottomLeft);
            AddTriangle(bottomLeft, topRight, bottomRight);
        }
        return SKVertices.CreateCopy(SKVertexMode.Triangles, [.. points], [.. colors]);

        void AddTriangle(params ReadOnlySpan<(int Column, int Row)> corners)
        {
            foreach (var (column, row) in corners)
            {
                float x = 2f * column / columns - 1;
                float y = (float)row / rows;
                float light = MathF.Pow(MathF.Cos(x * MathF.PI / 2), 2) * (1 - y);
                points.Add(new(x * (0.12f + 0.88f * y), y * BeamLength));
                colors.Add(SKColors.White.WithAlpha((byte)(255 * light)));
            }
        }
    }
}
