using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A die in 3D that rolls and stops with a number on top.</summary>
public sealed class MarbleDice : Widget
{
    const float SideFraction = 0.3f;
    const float CornerRadius = 0.3f;
    const float EdgeCornerRadius = 0.1f;
    const float PipRadius = 0.2f;
    const float PipDistance = 0.52f;
    const float HopHeight = 70;
    const float TurnCount = 3;
    const double RollSeconds = 1.2;

    /// <summary>The normal vectors of the sides with one to six pips. Opposite sides add up to seven.</summary>
    static readonly Vector3[] sideNormals =
    [
        Vector3.UnitY,
        Vector3.UnitZ,
        Vector3.UnitX,
        -Vector3.UnitX,
        -Vector3.UnitZ,
        -Vector3.UnitY,
    ];

    /// <summary>Positions of the pips on each side, from -1 to 1.</summary>
    static readonly (int X, int Y)[][] pipPositions =
    [
        [(0, 0)],
        [(-1, -1), (1, 1)],
        [(-1, -1), (0, 0), (1, 1)],
        [(-1, -1), (1, -1), (-1, 1), (1, 1)],
        [(-1, -1), (1, -1), (0, 0), (-1, 1), (1, 1)],
        [(-1, -1), (1, -1), (-1, 0), (1, 0), (-1, 1), (1, 1)],
    ];

    static readonly SKColor shadedColor = Theme.Rgb(0xb9adde);
    static readonly Quaternion viewRotation =
        Quaternion.CreateFromAxisAngle(Vector3.UnitX, 0.56f) * Quaternion.CreateFromAxisAngle(Vector3.UnitY, 0.66f);
    static readonly Vector3 rollAxis = Vector3.Normalize(new(1, 0.5f, 0.35f));
    static readonly SKPaint paint = new() { IsAntialias = true };

    readonly AnimationPlayer rollAnimation;

    /// <summary>The remaining part of the roll, from 1 to 0.</summary>
    float remainingRoll;

    /// <summary>The height of the bouncing die, from 0 to 1.</summary>
    float bounceHeight;

    public MarbleDice(float size)
    {
        SetSize(size, size);
        rollAnimation = Object.Add<AnimationPlayer>();
        rollAnimation.Add(
            new Clip("Roll", RollSeconds)
                .Animate(progress => remainingRoll = 1 - progress, 0, 1, Ease.OutCubic)
                .Animate(
                    height => bounceHeight = height,
                    0,
                    1,
                    static progress => Math.Abs(MathF.Sin(progress * 3 * MathF.PI)) * (1 - progress)
                )
        );
    }

    public int Number { get; private set; } = 3;

    public Playback Roll(int number)
    {
        Number = Math.Clamp(number, 1, sideNormals.Length);
        VL2AudioPlayer.Play(eSoundList.SFX_Achievement);
        return rollAnimation.Play("Roll");
    }

    protected override void Paint(SKCanvas canvas)
    {
        if (!rollAnimation.IsPlaying)
        {
            remainingRoll = 0;
            bounceHeight = 0;
        }
        var turn =
            viewRotation
            * Quaternion.CreateFromAxisAngle(rollAxis, remainingRoll * TurnCount * MathF.Tau)
            * GetRotationToTop(sideNormals[Number - 1]);
        canvas.Translate(0, -bounceHeight * HopHeight);
        for (int i = 0; i < sideNormals.Length; i++)
        {
            var normal = Vector3.Transform(sideNormals[i], turn);
            bool isVisible = normal.Z > 0;
            if (isVisible)
                PaintSide(canvas, i, normal, turn);
        }
    }

    void PaintSide(SKCanvas canvas, int index, Vector3 normal, Quaternion turn)
    {
        // The horizontal and vertical axes of the side, as seen on screen.
        var edge = Math.Abs(sideNormals[index].Y) > 0 ? Vector3.UnitX : Vector3.UnitY;
        var right = Vector3.Transform(edge, turn);
        var down = Vector3.Transform(Vector3.Cross(sideNormals[index], edge), turn);
        float size = Width * SideFraction;
        int saved = canvas.Save();
        canvas.Concat(
            new SKMatrix(
                size * right.X,
                size * down.X,
                size * normal.X,
                -size * right.Y,
                -size * down.Y,
                -size * normal.Y,
                0,
                0,
                1
            )
        );
        float light = 0.15f + 0.85f * Math.Max(0, normal.Y) + 0.2f * Math.Max(0, -normal.X);
        PaintSquare(canvas, light - 0.12f, EdgeCornerRadius);
        PaintSquare(canvas, light, CornerRadius);
        paint.Color = (index + 1 == Number ? Theme.Pink : Theme.Violet).WithAlpha(PaintColor.Alpha);
        foreach (var (x, y) in pipPositions[index])
            canvas.DrawCircle(x * PipDistance, y * PipDistance, PipRadius, paint);
        canvas.RestoreToCount(saved);
    }

    void PaintSquare(SKCanvas canvas, float light, float cornerRadius)
    {
        paint.Color = Blend.Lerp(shadedColor, SKColors.White, Math.Min(1, light)).WithAlpha(PaintColor.Alpha);
        canvas.DrawRoundRect(new SKRect(-1, -1, 1, 1), cornerRadius, cornerRadius, paint);
    }

    /// <summary>Returns the rotation that turns a side to the top.</summary>
    static Quaternion GetRotationToTop(Vector3 normal)
    {
        var axis = Vector3.Cross(normal, Vector3.UnitY);
        if (axis != Vector3.Zero)
            return Quaternion.CreateFromAxisAngle(axis, MathF.PI / 2);
        return normal.Y > 0 ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI);
    }
}
