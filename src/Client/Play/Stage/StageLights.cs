using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Soft beams from above that sway and breathe with the song. They stay behind the lanes.</summary>
public sealed class StageLights : Widget
{
    const float Reach = 940;

    /// <summary>
    /// Where each begins (from the middle of the screen), how it leans, how wide it grows, and its colour. The last
    /// ones join when the audience is wild.
    /// </summary>
    static readonly (float X, float Lean, float Width, SKColor Color)[] beams =
    [
        (-760, 9, 210, Theme.Rgb(0xff5fae)),
        (-400, 12, 170, Theme.Rgb(0x7b5bff)),
        (400, -12, 170, Theme.Rgb(0x7b5bff)),
        (760, -9, 210, Theme.Rgb(0xff5fae)),
        (-600, -16, 150, Theme.Rgb(0x37b6ff)),
        (600, 16, 150, Theme.Rgb(0x37b6ff)),
        (-150, 34, 120, Theme.Rgb(0xffc83d)),
        (150, -34, 120, Theme.Rgb(0xffc83d)),
    ];

    static readonly SKVertices cone = MakeCone();

    /// <summary>As of the audience.</summary>
    public int Level { get; set; }

    protected override void Created() => (Depth, Touchable) = (PlayDepth.Lights, false);

    protected override void Paint(SKCanvas canvas)
    {
        float sway = MathF.Sin((float)(PlayBeat.Count * Math.PI / 8 % (2 * Math.PI)));
        int count = Level >= 4 ? beams.Length : 4;
        for (int i = 0; i < count; i++)
        {
            var (x, lean, width, color) = beams[i];
            float own = i % 2 == 0 ? 1 : -1;
            float light = 0.3f + (0.1f + 0.05f * Level) * (i % 2 == 0 ? PlayBeat.Strength : PlayBeat.Measure);
            int saved = canvas.Save();
            canvas.Translate(x, -Screen.VisibleHeight / 2 - 60);
            canvas.RotateDegrees(lean + own * sway * (3 + 2 * Level));
            canvas.Scale(width, 1);
            canvas.DrawVertices(cone, SKBlendMode.Modulate, NoteInk.Tinted(color, light, isLight: true));
            canvas.RestoreToCount(saved);
        }
    }

    /// <summary>Narrow above, one unit to each side below, gone at its edges and at its end.</summary>
    static SKVertices MakeCone()
    {
        const int columns = 8;
        const int rows = 4;
        var points = new List<SKPoint>();
        var colors = new List<SKColor>();
        for (int column = 0; column < columns; column++)
        for (int row = 0; row < rows; row++)
            foreach (var (right, down) in (ReadOnlySpan<(int, int)>)[(0, 0), (1, 0), (0, 1), (0, 1), (1, 0), (1, 1)])
            {
                float across = 2 * (column + right) / (float)columns - 1;
                float fall = (row + down) / (float)rows;
                float light = MathF.Pow(MathF.Cos(across * MathF.PI / 2), 2) * (1 - fall);
                points.Add(new(across * (0.12f + 0.88f * fall), fall * Reach));
                colors.Add(SKColors.White.WithAlpha((byte)(255 * light)));
            }
        return SKVertices.CreateCopy(SKVertexMode.Triangles, [.. points], [.. colors]);
    }
}
