using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>One side's lanes: a dark strip with bright edges that glow while it is played.</summary>
public sealed class LaneSurface : Widget
{
    const float Near = -4;
    const float Nearest = -1.12f;
    const float Far = PlayField.LaneLength * PlayField.FarRatio + 0.6f;
    const float EdgeWidth = 0.036f;

    /// <summary>How much of its way a spark runs in a second.</summary>
    const float GlintSpeed = 0.45f;

    static readonly float[] glints = [0, 0.17f, 0.31f, 0.5f, 0.64f, 0.83f]; // where on their way they begin
    static readonly SKColor glint = Theme.Rgb(0xc9b0ff);
    static readonly float pitch = PlayField.CameraPitch * MathF.PI / 180;

    static readonly SKShader dark = Along(
        (0, Theme.Rgb(0x0a0524, 0xf7)),
        (0.86f, Theme.Rgb(0x0b062b, 0xf0)),
        (1, Theme.Rgb(0x0d0730, 0))
    );
    static readonly SKShader lane = Along(
        (0, Theme.Rgb(0x8a6bff, 0x30)),
        (0.3f, Theme.Rgb(0x8a6bff, 0x18)),
        (1, Theme.Rgb(0x8a6bff, 0))
    );
    static readonly SKShader divider = Along((0, Theme.White(0x55)), (0.7f, Theme.White(0x2a)), (1, Theme.White(0)));
    static readonly SKShader edge = Along(
        (0, Theme.Rgb(0xe9dcff)),
        (0.8f, Theme.Rgb(0xb99cff, 0xcc)),
        (1, Theme.Rgb(0xb99cff, 0))
    );

    /// <summary>Light beside an edge that lies at x = 0 and goes on to the right.</summary>
    static readonly SKVertices halo = MakeHalo();

    public LaneSurface() => (Depth, Touchable, Object.Angles) = (PlayDepth.Lanes, false, new(90, 0, 0));

    /// <summary>A picture that all lanes show in place of their own dark.</summary>
    public static Picture? Texture { get; private set; }

    static SKShader? pattern;

    /// <summary>Null brings their own dark back.</summary>
    public static void ChangeTexture(Picture? texture)
    {
        (Texture, pattern) = (
            texture,
            texture?.Image.ToShader(
                SKShaderTileMode.Repeat,
                SKShaderTileMode.Repeat,
                new(SKFilterMode.Linear, SKMipmapMode.Nearest),
                SKMatrix.CreateScale(1f / texture.Width, 1f / texture.Width)
            )
        );
    }

    /// <summary>How strongly the outer lines of sides are drawn that are not lit.</summary>
    public static float OuterLine { get; set; } = 1;

    /// <summary>From its middle to its edges, how many lanes it has and how wide they are.</summary>
    public float Reach { get; set; }
    public int Lanes { get; set; }
    public float LaneGap { get; set; } = 1;

    /// <summary>It is played, or turns away.</summary>
    public bool IsLit { get; set; }

    protected override void Paint(SKCanvas canvas)
    {
        float upright = Object.Parent!.World.M22; // below zero it looks down
        if (upright <= 0.02f)
            return;
        float alpha = Math.Min(1, upright * 1.5f);
        float beat = PlayBeat.Strength;

        canvas.Scale(1, -1);
        if (IsLit)
        {
            PaintHalo(canvas, 1, alpha * (0.75f + 0.25f * beat));
            PaintHalo(canvas, -1, alpha * (0.75f + 0.25f * beat));
        }
        Strip(canvas, -Reach, Reach, pattern ?? dark, alpha);
        float first = -(Lanes - 1) * LaneGap / 2;
        if (Lanes == 1)
            Strip(canvas, 0.05f - Reach, Reach - 0.05f, lane, alpha);
        for (int i = 1; i < Lanes; i++)
        {
            float left = first + (i - 0.5f) * LaneGap;
            if (i % 2 == 1)
                Strip(canvas, left, left + LaneGap, lane, alpha);
            Strip(canvas, left - 0.01f, left + 0.01f, divider, alpha);
        }
        float line = IsLit ? alpha : alpha * OuterLine;
        Strip(canvas, -Reach, EdgeWidth - Reach, edge, line);
        Strip(canvas, Reach - EdgeWidth, Reach, edge, line);
        if (IsLit)
            PaintGlints(canvas, alpha * (0.35f + 0.45f * beat));
    }

    /// <summary>Sparks run down both edges towards the player.</summary>
    void PaintGlints(SKCanvas canvas, float alpha)
    {
        float run = (float)(UVWAnimation.Time * GlintSpeed % 1);
        foreach (float start in glints)
        {
            float way = (start + run) % 1;
            float z = (1 - way) * PlayField.LaneLength * 1.3f;
            var paint = NoteInk.Tinted(glint, alpha * Math.Min(1, way * 4), isLight: true);
            for (int side = -1; side <= 1; side += 2)
            {
                float x = side * (Reach - EdgeWidth / 2);
                canvas.DrawImage(
                    NoteSheet.Image,
                    NoteSheet.Soft.Pixels,
                    new SKRect(x - 0.09f, z - 1.6f, x + 0.09f, z + 1.6f),
                    NoteSheet.Plain,
                    paint
                );
            }
        }
    }

    void PaintHalo(SKCanvas canvas, int side, float alpha)
    {
        int saved = canvas.Save();
        canvas.Translate(side * (Reach - 0.02f), 0);
        canvas.Scale(side, 1);
        var paint = NoteInk.Faded(alpha);
        paint.BlendMode = SKBlendMode.Plus;
        canvas.DrawVertices(halo, SKBlendMode.Dst, paint);
        canvas.RestoreToCount(saved);
    }

    static void Strip(SKCanvas canvas, float left, float right, SKShader colors, float alpha) =>
        canvas.DrawRect(new SKRect(left, Near, right, Far), NoteInk.Shaded(colors, alpha));

    /// <summary>
    /// Colours that lie evenly on the screen, not on the lane: the far half of a lane is a small part of the picture.
    /// </summary>
    static SKShader Along(params (float At, SKColor Color)[] stops)
    {
        const int steps = 32;
        var (places, colors) = (new float[steps + 1], new SKColor[steps + 1]);
        float low = HeightOf(Nearest);
        float high = HeightOf(Far);
        for (int i = 0; i <= steps; i++)
        {
            float share = i / (float)steps;
            int next = Array.FindIndex(stops, 1, stop => stop.At >= share);
            var (from, to) = (stops[next - 1], stops[next]);
            places[i] = (PlaceAt(low + (high - low) * share) - Nearest) / (Far - Nearest);
            colors[i] = Blend.Mix(from.Color, to.Color, (share - from.At) / (to.At - from.At));
        }
        return SKShader.CreateLinearGradient(new(0, Nearest), new(0, Far), colors, places, SKShaderTileMode.Clamp);
    }

    /// <summary>How high a place on the lane is seen, as the tangent of its angle, and back.</summary>
    static float HeightOf(float z) =>
        MathF.Tan(pitch - MathF.Atan2(PlayField.CameraPosition.Y, z - PlayField.CameraPosition.Z));

    static float PlaceAt(float height) =>
        PlayField.CameraPosition.Z + PlayField.CameraPosition.Y / MathF.Tan(pitch - MathF.Atan(height));

    static SKVertices MakeHalo()
    {
        (float X, float Light)[] across = [(0, 1), (0.05f, 0.78f), (0.12f, 0.42f), (0.2f, 0.16f), (0.32f, 0)];
        (float Z, byte Alpha)[] along = [(Near, 0x60), (0.75f * Far, 0x48), (Far, 0)];
        var points = new List<SKPoint>();
        var colors = new List<SKColor>();
        for (int i = 0; i + 1 < across.Length; i++)
        for (int j = 0; j + 1 < along.Length; j++)
            foreach (var (right, far) in (ReadOnlySpan<(int, int)>)[(0, 0), (1, 0), (0, 1), (0, 1), (1, 0), (1, 1)])
            {
                var (x, light) = across[i + right];
                var (z, alpha) = along[j + far];
                points.Add(new(x, z));
                colors.Add(Theme.Rgb(0x7a4dff, (byte)(alpha * light)));
            }
        return SKVertices.CreateCopy(SKVertexMode.Triangles, [.. points], [.. colors]);
    }
}
