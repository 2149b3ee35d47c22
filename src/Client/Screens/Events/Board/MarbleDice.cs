using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A die that tumbles, and comes to rest with a number on top.</summary>
public sealed class MarbleDice : Widget
{
    const float Side = 0.3f;
    const float Corner = 0.3f;
    const float EdgeCorner = 0.1f;
    const float Pip = 0.2f;
    const float PipStep = 0.52f;
    const float HopHeight = 70;
    const float Turns = 3;
    const double Seconds = 1.2;

    /// <summary>The way out of each side, from one to six; opposite ones make seven.</summary>
    static readonly Vector3[] sides =
    [
        Vector3.UnitY,
        Vector3.UnitZ,
        Vector3.UnitX,
        -Vector3.UnitX,
        -Vector3.UnitZ,
        -Vector3.UnitY,
    ];

    /// <summary>Lines and columns of the points, from -1 to 1.</summary>
    static readonly (int X, int Y)[][] points =
    [
        [(0, 0)],
        [(-1, -1), (1, 1)],
        [(-1, -1), (0, 0), (1, 1)],
        [(-1, -1), (1, -1), (-1, 1), (1, 1)],
        [(-1, -1), (1, -1), (0, 0), (-1, 1), (1, 1)],
        [(-1, -1), (1, -1), (-1, 0), (1, 0), (-1, 1), (1, 1)],
    ];

    static readonly SKColor dark = Theme.Rgb(0xb9adde);
    static readonly Quaternion view =
        Quaternion.CreateFromAxisAngle(Vector3.UnitX, 0.56f) * Quaternion.CreateFromAxisAngle(Vector3.UnitY, 0.66f);
    static readonly Vector3 axis = Vector3.Normalize(new(1, 0.5f, 0.35f));
    static readonly SKPaint paint = new() { IsAntialias = true };

    readonly ClipPlayer clips;
    float left;
    float lift; // of the throw: from 1 to 0

    public MarbleDice(float size)
    {
        SetSize(size, size);
        clips = Object.Add<ClipPlayer>();
        clips.Add(
            new Clip("Roll", Seconds)
                .Number(share => left = 1 - share, 0, 1, Ease.OutCubic)
                .Number(
                    height => lift = height,
                    0,
                    1,
                    static share => Math.Abs(MathF.Sin(share * 3 * MathF.PI)) * (1 - share)
                )
        );
    }

    public int Number { get; private set; } = 3;

    public Playback Roll(int number)
    {
        Number = Math.Clamp(number, 1, sides.Length);
        VL2AudioPlayer.Play(eSoundList.SFX_Achievement);
        return clips.Play("Roll");
    }

    protected override void Paint(SKCanvas canvas)
    {
        if (!clips.IsPlaying)
            (left, lift) = (0, 0);
        var turn = view * Quaternion.CreateFromAxisAngle(axis, left * Turns * MathF.Tau) * Upright(sides[Number - 1]);
        canvas.Translate(0, -lift * HopHeight);
        for (int i = 0; i < sides.Length; i++)
        {
            var outwards = Vector3.Transform(sides[i], turn);
            if (outwards.Z <= 0)
                continue;
            // Two edges of the side, as the eye sees them.
            var edge = Math.Abs(sides[i].Y) > 0 ? Vector3.UnitX : Vector3.UnitY;
            Vector3 right = Vector3.Transform(edge, turn);
            Vector3 down = Vector3.Transform(Vector3.Cross(sides[i], edge), turn);
            float size = Width * Side;
            int saved = canvas.Save();
            canvas.Concat(
                new SKMatrix(
                    size * right.X,
                    size * down.X,
                    size * outwards.X,
                    -size * right.Y,
                    -size * down.Y,
                    -size * outwards.Y,
                    0,
                    0,
                    1
                )
            );
            float light = 0.15f + 0.85f * Math.Max(0, outwards.Y) + 0.2f * Math.Max(0, -outwards.X);
            Cover(canvas, light - 0.12f, EdgeCorner);
            Cover(canvas, light, Corner);
            paint.Color = (i + 1 == Number ? Theme.Pink : Theme.Violet).WithAlpha(Shade.Alpha);
            foreach (var (x, y) in points[i])
                canvas.DrawCircle(x * PipStep, y * PipStep, Pip, paint);
            canvas.RestoreToCount(saved);
        }
    }

    void Cover(SKCanvas canvas, float light, float corner)
    {
        paint.Color = Blend.Mix(dark, SKColors.White, Math.Min(1, light)).WithAlpha(Shade.Alpha);
        canvas.DrawRoundRect(new SKRect(-1, -1, 1, 1), corner, corner, paint);
    }

    /// <summary>Brings a side on top.</summary>
    static Quaternion Upright(Vector3 side)
    {
        var around = Vector3.Cross(side, Vector3.UnitY);
        if (around != Vector3.Zero)
            return Quaternion.CreateFromAxisAngle(around, MathF.PI / 2);
        return side.Y > 0 ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI);
    }
}
