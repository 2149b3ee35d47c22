using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The light sticks of the audience on both sides of the lanes. They swing to the beat: the better the play goes, the
/// more widely. The people themselves are part of <see cref="StageBackdrop"/>.
/// </summary>
public sealed class Crowd : Widget
{
    const int RowCount = 13;
    const float Spacing = 0.56f; // Distance between neighbors.
    const float MaxX = 20;

    const int StickColorCount = 5;

    readonly List<Fan> fansWithSticks = [];
    SKRect[] sourceRects = [];
    SKRotationScaleMatrix[] transforms = [];
    SKColor[] tints = [];

    /// <summary>The whole audience, from the farthest row to the nearest.</summary>
    public static Fan[] Fans { get; } = [.. CreateFans()];

    /// <summary>How lively the audience is: from 0 (calm) to 4, and 5 while it cheers.</summary>
    public int Level { get; set; }

    /// <summary>A person in the audience.</summary>
    /// <param name="Position">Position of the head on the screen, relative to its center, with y pointing up.</param>
    /// <param name="Scale">Size of a unit of the 3D world at that position.</param>
    /// <param name="Lean">Resting angle of the light stick in radians.</param>
    /// <param name="Near">0 for the farthest row, 1 for the nearest.</param>
    /// <param name="LightStick">Index of the color of the light stick, or null for a person without one.</param>
    public readonly record struct Fan(Vector2 Position, float Scale, float Lean, float Near, int? LightStick);

    protected override void Created()
    {
        Depth = PlayDepth.Crowd;
        IsTouchable = false;
        fansWithSticks.AddRange(Fans.Where(static fan => fan.LightStick != null));
        sourceRects = new SKRect[fansWithSticks.Count];
        transforms = new SKRotationScaleMatrix[fansWithSticks.Count];
        var (_, light, accent) = StageColors.Current;
        SKColor[] colors =
        [
            StageColors.Tint(Theme.Rgb(0xff7ab8), accent),
            StageColors.Tint(Theme.Rgb(0x5ec8ff), light),
            StageColors.Tint(Theme.Rgb(0xffd75e), accent),
            StageColors.Tint(Theme.Rgb(0x9d7bff), light),
            StageColors.Tint(Theme.Rgb(0x6fe0b0), light),
        ];
        tints =
        [
            .. fansWithSticks.Select(fan =>
                colors[fan.LightStick!.Value].WithAlpha((byte)(255 * (0.85f - 0.3f * fan.Near)))
            ),
        ];
    }

    protected override void Paint(SKCanvas canvas)
    {
        var atlas = NoteAtlas.Image;
        var stick = NoteAtlas.LightStick;
        // The position of the stick in the atlas is only known when the atlas has been drawn.
        if (sourceRects[0].IsEmpty)
            Array.Fill(sourceRects, stick.SourceRect);

        // All sticks swing to the other side with each beat, and jump on it.
        float swing = MathF.Sin((float)(BeatPulse.Beats * Math.PI % (2 * Math.PI)));
        float swingAngle = 0.12f + 0.1f * Level;
        float jumpHeight = (0.02f + 0.035f * Level) * BeatPulse.Intensity;
        for (int i = 0; i < transforms.Length; i++)
        {
            var fan = fansWithSticks[i];
            float variation = 0.75f + 0.25f * MathF.Sin(i * 2.4f);
            float angle = fan.Lean + swing * swingAngle * variation;
            var hand = fan.Position + new Vector2(0.2f, 0.3f + jumpHeight * variation) * fan.Scale;
            transforms[i] = SKRotationScaleMatrix.Create(
                fan.Scale / NoteAtlas.PixelsPerUnit,
                angle,
                hand.X,
                -hand.Y,
                -stick.Bounds.Left * NoteAtlas.PixelsPerUnit,
                stick.Bounds.Bottom * NoteAtlas.PixelsPerUnit
            );
        }
        canvas.DrawAtlas(
            atlas,
            sourceRects,
            transforms,
            tints,
            SKBlendMode.Modulate,
            NoteAtlas.Plain,
            NotePaints.ForDrawing(PaintColor.Alpha / 255f)
        );
    }

    static IEnumerable<Fan> CreateFans()
    {
        int seed = 7;
        for (int row = 0; row < RowCount; row++)
            foreach (int side in (int[])[-1, 1])
                for (float x = 4.35f + row % 2 * Spacing / 2; x < MaxX; x += Spacing)
                {
                    var (position, scale) = PlayCamera.Project(
                        side * (x + Next() * 0.16f),
                        -2.2f + Next() * 0.14f,
                        7.6f - row * 0.7f
                    );
                    float lean = (Next() - 0.5f) * 0.6f;
                    int color = (int)(Next() * StickColorCount);
                    yield return new(position, scale, lean, row / (RowCount - 1f), Next() > 0.5f ? color : null);
                }

        // A simple random number generator with a fixed seed, so that the audience always looks the same.
        float Next()
        {
            seed = (int)(seed * 16807L % int.MaxValue);
            return seed / (float)int.MaxValue;
        }
    }
}
