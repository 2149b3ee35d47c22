using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class AdventurePiece : Widget
{
    /// <summary>Size of the sprite, which shows 64 × 64 pixels with 4 units each.</summary>
    const float FigureSize = 256;
    const float TouchWidth = 130;
    const float TouchHeight = 230;
    const float HpWidth = 216;
    const float HpHeight = 50;
    const float HpGap = 8;
    const float HpBarWidth = 62;
    const float HeadAnchorGap = 24;
    const float HeadAnchorGapAboveHp = 84;
    const int FramesPerSecond = 5;

    static readonly Gradient auraGradient = new(
        0,
        (0, Theme.Rgb(0xff5f8a, 0xf2)),
        (0.6f, Theme.Rgb(0xa81fd0, 0xcc)),
        (1, Theme.Rgb(0x4a0f9c, 0x33))
    )
    {
        Around = (0.5f, 0.56f, 146, 170),
    };
    static readonly SKPath auraPath = SKPath.ParseSvgPathData(
        "M0 -166 C14 -128 34 -126 44 -150 C52 -112 76 -108 92 -120 C88 -84 108 -66 130 -68 C112 -36 118 -8 138 6 C112 22 108 52 118 74 C92 78 82 104 84 128 C50 140 -50 140 -84 128 C-82 104 -92 78 -118 74 C-108 52 -112 22 -138 6 C-118 -8 -112 -36 -130 -68 C-108 -66 -88 -84 -92 -120 C-76 -108 -52 -112 -44 -150 C-34 -126 -14 -128 0 -166 Z"
    );

    // Each contains the next one: the position on the stage, the height in a hop, and the figure that clips animate.
    readonly Widget stageOffset = new();
    readonly Widget hopOffset = new();
    readonly Widget figure = new();
    readonly Image CharacterSprite = new()
    {
        Width = FigureSize,
        Height = FigureSize,
        Pivot = Pivot.Bottom,
        IsPixelArt = true,
    };
    readonly Shape Shadow = new(120, 40, SKColors.Black.WithAlpha(0x50)) { IsEllipse = true };
    readonly Shape BossEffect = new() { Path = auraPath, Fill = auraGradient };
    readonly Shape LeaveEffect = new(190, 84, Theme.White(0x60))
    {
        IsEllipse = true,
        Stroke = new(6, Theme.Gold),
        Shadows = [new(0, 40, Theme.Gold)],
        Alpha = 0,
    };
    readonly Dust dust = new();
    readonly Widget HpPos = new Shape(HpWidth, HpHeight, Theme.Rgb(0x1a0f45, 0xe0), Shape.Round)
    {
        Pivot = Pivot.Bottom,
    };
    readonly Bar HpBar = ProgressBar(
        HpBarWidth,
        1,
        new Gradient(90, (0, Theme.Rgb(0xff8f5f)), (1, Theme.Rgb(0xff3b5f))),
        trackColor: Theme.White(0x38)
    );
    readonly Label HpPercent = Text("", 21, SKColors.White);

    readonly VL2SpriteAnimation CharacterSpriteAni;
    readonly AnimationPlayer Animation;
    readonly AnimationPlayer AnimationArrive;
    readonly PositionTween TweenPos;
    readonly WidgetTweenProgressBar TweenProgress;

    public AdventurePiece(int pieceId)
    {
        PieceId = pieceId;
        SetSize(TouchWidth, TouchHeight);
        Pivot = Pivot.Bottom;
        CharacterSpriteAni = CharacterSprite.Object.Add<VL2SpriteAnimation>();
        CharacterSpriteAni.fps = FramesPerSecond;
        CharacterSpriteAni.mSnap = false;
        TweenPos = stageOffset.Object.Add<PositionTween>();
        TweenProgress = HpBar.Object.Add<WidgetTweenProgressBar>();
        HpBar.Changed.Add(OnChangeProgressBar);
        HpPos
            .With(Row(10, new Icon("skull", 30, Theme.Rgb(0xff8fa8)), HpBar, HpPercent).At(0, HpHeight / 2))
            .At(0, GetHpBarY(1));

        this.With(
            stageOffset.With(
                Shadow,
                LeaveEffect,
                hopOffset.With(figure.With(BossEffect.At(0, FigureSize / 2), CharacterSprite)),
                dust
            ),
            HpPos,
            HeadAnchor.At(0, GetHpBarY(1) + HeadAnchorGap)
        );

        Animation = Object.Add<AnimationPlayer>();
        Animation.Add(CreateMoveClip());
        Animation.Add(CreateAppearClip());
        Animation.Add(CreateLeaveClip());
        Animation.Add(CreateHitClip());
        Animation.Add(CreateFleeClip());
        AnimationArrive = dust.Object.Add<AnimationPlayer>();
        AnimationArrive.Add(AddDust(new(ANI_CLIP_ARRIVE, 0.4), 0));
        var glow = BossEffect.Object.Add<AnimationPlayer>();
        glow.DefaultClip = "Glow";
        glow.Add(
            new Clip("Glow", 1.6, Repeat.Loop)
                .Fade(BossEffect, 1, 0.6f, Ease.ThereAndBack)
                .Scale(BossEffect, 1, 1.05f, Ease.ThereAndBack)
        );
    }

    static float GetHpBarY(float scale) => FigureSize * scale + HpGap;

    Clip CreateMoveClip() => new Clip(ANI_CLIP_MOVE, 0.2).Animate(SetSquashPose, 0, 1);

    /// <summary>The piece drops onto the stage.</summary>
    Clip CreateAppearClip() =>
        AddDust(new Clip(ANI_CLIP_APPEAR, 0.7), 0.3)
            .Move(figure, new(0, 460, 0), default, Ease.InQuad, (0, 0.3))
            .Fade(figure, 0, 1, during: (0, 0.12))
            .Animate(SetSquashPose, 0, 1, during: (0.3, 0.5));

    /// <summary>The piece shrinks and disappears in a ring of light.</summary>
    Clip CreateLeaveClip() =>
        new Clip(ANI_CLIP_OFF, 0.8, Repeat.Hold)
            .Fade(LeaveEffect, 0, 1, during: (0, 0.2))
            .Fade(LeaveEffect, 1, 0, during: (0.6, 0.8))
            .Scale(LeaveEffect, 0.5f, 1.15f, Ease.OutBack, (0, 0.3))
            .Scale(figure, 1, 0.15f, Ease.InBack, (0.2, 0.65))
            .Fade(figure, 1, 0, during: (0.5, 0.65));

    Clip CreateHitClip() =>
        new Clip(ANI_CLIP_HP, 0.16, Repeat.Loop)
            .Animate(progress => figure.Object.X = 7 * MathF.Sin(progress * MathF.Tau), 0, 1)
            .Tint(CharacterSprite, SKColors.White, Theme.Rgb(0xffa0b4), Ease.ThereAndBack);

    /// <summary>The piece jumps, turns around, and runs away to the side.</summary>
    Clip CreateFleeClip() =>
        new Clip(ANI_CLIP_RUNAWAY, 1.2, Repeat.Hold)
            .Animate(SetFleePose, 0, 1)
            .At(0.2, () => CharacterSprite.FlipX = true)
            .Fade(figure, 1, 0, during: (0.9, 1.2));

    Clip AddDust(Clip clip, double start) =>
        clip.Animate(progress => dust.Progress = progress, 0, 1, Ease.OutQuad, (start, start + 0.4));

    void SetFleePose(float progress)
    {
        const float jumpEnd = 0.3f;
        float runProgress = Math.Max(0, progress - jumpEnd) / (1 - jumpEnd);
        if (progress < jumpEnd)
            figure.Object.Position = new(0, 70 * MathF.Sin(progress / jumpEnd * MathF.PI), 0);
        else
            figure.Object.Position = new(
                760 * runProgress * runProgress,
                26 * Math.Abs(MathF.Sin(runProgress * 5 * MathF.PI)),
                0
            );
    }

    void SetSquashPose(float progress)
    {
        float depth = MathF.Sin(progress * MathF.PI);
        figure.Object.Scale = new(1 + 0.12f * depth, 1 - 0.16f * depth, 1);
    }

    /// <summary>The dust that rises when a piece lands.</summary>
    sealed class Dust : Widget
    {
        const int PuffCount = 6;

        static readonly SKPaint paint = new() { IsAntialias = true };

        /// <summary>How far the dust has spread. Invisible at 0 and at 1.</summary>
        public float Progress { get; set; }

        protected override void Paint(SKCanvas canvas)
        {
            if (Progress is <= 0 or >= 1)
                return;
            paint.Color = PaintColor.WithAlpha((byte)(PaintColor.Alpha * 0.8f * (1 - Progress)));
            for (int i = 0; i < PuffCount; i++)
            {
                float x = (i - (PuffCount - 1) / 2f) / PuffCount * 2;
                canvas.DrawCircle(x * (40 + 90 * Progress), -24 * Progress * (1 - x * x), 8 + 14 * Progress, paint);
            }
        }
    }
}
