using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The surface of a set of lanes: a dark strip with bright edges, which glow while the lanes are in use.
/// </summary>
public sealed class LaneSurface : Widget
{
    const float NearZ = -4;
    const float GradientNearZ = -1.12f;
    const float FarZ = PlayField.LaneLength * PlayField.DrawDistanceRatio + 0.6f;
    const float EdgeWidth = 0.036f;

    /// <summary>How many times per second a spark runs along the edges.</summary>
    const float SparkSpeed = 0.45f;

    /// <summary>Start positions of the sparks, as fractions of their run.</summary>
    static readonly float[] sparkStarts = [0, 0.17f, 0.31f, 0.5f, 0.64f, 0.83f];
    static readonly SKColor sparkColor = Theme.Rgb(0xc9b0ff);
    static readonly float pitch = PlayField.CameraPitch * MathF.PI / 180;

    static readonly SKShader surfaceShader = CreateGradient(
        (0, Theme.Rgb(0x0a0524, 0xf7)),
        (0.86f, Theme.Rgb(0x0b062b, 0xf0)),
        (1, Theme.Rgb(0x0d0730, 0))
    );
    static readonly SKShader laneShader = CreateGradient(
        (0, Theme.Rgb(0x8a6bff, 0x30)),
        (0.3f, Theme.Rgb(0x8a6bff, 0x18)),
        (1, Theme.Rgb(0x8a6bff, 0))
    );
    static readonly SKShader dividerShader = CreateGradient(
        (0, Theme.White(0x55)),
        (0.7f, Theme.White(0x2a)),
        (1, Theme.White(0))
    );
    static readonly SKShader edgeShader = CreateGradient(
        (0, Theme.Rgb(0xe9dcff)),
        (0.8f, Theme.Rgb(0xb99cff, 0xcc)),
        (1, Theme.Rgb(0xb99cff, 0))
    );

    /// <summary>The glow to the right of an edge at x = 0.</summary>
    static readonly SKVertices glowVertices = CreateGlowVertices();

    static SKShader? textureShader;

    readonly SKColor glowColor = StageColors.Tint(Theme.Rgb(0x7a4dff), StageColors.Current.Sky);

    public LaneSurface()
    {
        Depth = PlayDepth.Lanes;
        IsTouchable = false;
        Object.EulerAngles = new(90, 0, 0);
    }

    /// <summary>A texture that replaces the dark surface of all lanes, or null.</summary>
    public static Texture? Texture { get; private set; }

    /// <summary>Sets the texture of all lanes. Null restores the dark surface.</summary>
    public static void ChangeTexture(Texture? texture)
    {
        Texture = texture;
        // The texture is one unit wide. It keeps its proportions, so its width determines both factors.
        textureShader = texture?.Image.ToShader(
            SKShaderTileMode.Repeat,
            SKShaderTileMode.Repeat,
            new(SKFilterMode.Linear, SKMipmapMode.Nearest),
            SKMatrix.CreateScale(1f / texture.Width, 1f / texture.Width)
        );
    }

    /// <summary>Opacity of the edges of all lanes that are not in use.</summary>
    public static float OuterLineAlpha { get; set; } = 1;

    /// <summary>Distance from the center of the surface to its edges.</summary>
    public float HalfWidth { get; set; }

    /// <summary>Number of lanes on the surface.</summary>
    public int LaneCount { get; set; }

    /// <summary>Distance between two lanes.</summary>
    public float LaneGap { get; set; } = 1;

    /// <summary>Whether the lanes are in use, which makes them glow.</summary>
    public bool IsActive { get; set; }

    protected override void Paint(SKCanvas canvas)
    {
        float upright = Object.Parent!.WorldMatrix.M22; // Below 0, the surface faces down.
        if (upright <= 0.02f)
            return;
        float alpha = Math.Min(1, upright * 1.5f);
        float beat = BeatPulse.Intensity;

        canvas.Scale(1, -1);
        if (IsActive)
        {
            PaintGlow(canvas, 1, alpha * (0.75f + 0.25f * beat));
            PaintGlow(canvas, -1, alpha * (0.75f + 0.25f * beat));
        }
        DrawStrip(canvas, -HalfWidth, HalfWidth, textureShader ?? surfaceShader, alpha);
        if (LaneCount == 1)
            DrawStrip(canvas, 0.05f - HalfWidth, HalfWidth - 0.05f, laneShader, alpha);
        float firstLaneX = -(LaneCount - 1) * LaneGap / 2;
        for (int i = 1; i < LaneCount; i++)
        {
            float left = firstLaneX + (i - 0.5f) * LaneGap;
            if (i % 2 == 1)
                DrawStrip(canvas, left, left + LaneGap, laneShader, alpha);
            DrawStrip(canvas, left - 0.01f, left + 0.01f, dividerShader, alpha);
        }
        float edgeAlpha = IsActive ? alpha : alpha * OuterLineAlpha;
        DrawStrip(canvas, -HalfWidth, EdgeWidth - HalfWidth, edgeShader, edgeAlpha);
        DrawStrip(canvas, HalfWidth - EdgeWidth, HalfWidth, edgeShader, edgeAlpha);
        if (IsActive)
            PaintSparks(canvas, alpha * (0.35f + 0.45f * beat));
    }

    /// <summary>Draws sparks that run along both edges towards the player.</summary>
    void PaintSparks(SKCanvas canvas, float alpha)
    {
        float time = (float)(UVWAnimation.Time * SparkSpeed % 1);
        foreach (float start in sparkStarts)
        {
            float progress = (start + time) % 1;
            float z = (1 - progress) * PlayField.LaneLength * 1.3f;
            var paint = NotePaints.ForTint(sparkColor, alpha * Math.Min(1, progress * 4), isLight: true);
            for (int side = -1; side <= 1; side += 2)
            {
                float x = side * (HalfWidth - EdgeWidth / 2);
                canvas.DrawImage(
                    NoteAtlas.Image,
                    NoteAtlas.Soft.SourceRect,
                    new SKRect(x - 0.09f, z - 1.6f, x + 0.09f, z + 1.6f),
                    NoteAtlas.Plain,
                    paint
                );
            }
        }
    }

    void PaintGlow(SKCanvas canvas, int side, float alpha)
    {
        int saved = canvas.Save();
        canvas.Translate(side * (HalfWidth - 0.02f), 0);
        canvas.Scale(side, 1);
        canvas.DrawVertices(glowVertices, SKBlendMode.Modulate, NotePaints.ForTint(glowColor, alpha, isLight: true));
        canvas.RestoreToCount(saved);
    }

    static void DrawStrip(SKCanvas canvas, float left, float right, SKShader shader, float alpha) =>
        canvas.DrawRect(new SKRect(left, NearZ, right, FarZ), NotePaints.ForShader(shader, alpha));

    /// <summary>
    /// Creates a color gradient along the lanes. Its stops are distributed evenly over the height on the screen,
    /// because perspective makes the far half of a lane a small part of the image.
    /// </summary>
    static SKShader CreateGradient(params (float At, SKColor Color)[] stops)
    {
        const int steps = 32;
        var positions = new float[steps + 1];
        var colors = new SKColor[steps + 1];
        float low = GetViewHeight(GradientNearZ);
        float high = GetViewHeight(FarZ);
        for (int i = 0; i <= steps; i++)
        {
            float fraction = i / (float)steps;
            int next = Array.FindIndex(stops, 1, stop => stop.At >= fraction);
            var from = stops[next - 1];
            var to = stops[next];
            positions[i] =
                (GetPositionAtHeight(low + (high - low) * fraction) - GradientNearZ) / (FarZ - GradientNearZ);
            colors[i] = Blend.Lerp(from.Color, to.Color, (fraction - from.At) / (to.At - from.At));
        }
        return SKShader.CreateLinearGradient(
            new(0, GradientNearZ),
            new(0, FarZ),
            colors,
            positions,
            SKShaderTileMode.Clamp
        );
    }

    /// <summary>
    /// Returns the height at which the camera sees a position on the lanes, as the tangent of the viewing angle.
    /// </summary>
    static float GetViewHeight(float z) =>
        MathF.Tan(pitch - MathF.Atan2(PlayField.CameraPosition.Y, z - PlayField.CameraPosition.Z));

    /// <summary>
    /// Returns the position on the lanes that the camera sees at a height. This is the inverse of
    /// <see cref="GetViewHeight"/>.
    /// </summary>
    static float GetPositionAtHeight(float height) =>
        PlayField.CameraPosition.Z + PlayField.CameraPosition.Y / MathF.Tan(pitch - MathF.Atan(height));

    static SKVertices CreateGlowVertices()
    {
        (float X, float Light)[] across = [(0, 1), (0.05f, 0.78f), (0.12f, 0.42f), (0.2f, 0.16f), (0.32f, 0)];
        (float Z, byte Alpha)[] along = [(NearZ, 0x60), (0.75f * FarZ, 0x48), (FarZ, 0)];
        var points = new List<SKPoint>();
        var colors = new List<SKColor>();
        for (int i = 0; i + 1 < across.Length; i++)
        for (int j = 0; j + 1 < along.Length; j++)
            // Two triangles for each rectangle of the grid.
            foreach (var (right, far) in (ReadOnlySpan<(int, int)>)[(0, 0), (1, 0), (0, 1), (0, 1), (1, 0), (1, 1)])
            {
                var (x, light) = across[i + right];
                var (z, alpha) = along[j + far];
                points.Add(new(x, z));
                colors.Add(Theme.White((byte)(alpha * light)));
            }
        return SKVertices.CreateCopy(SKVertexMode.Triangles, [.. points], [.. colors]);
    }
}
