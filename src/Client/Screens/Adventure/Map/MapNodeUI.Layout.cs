using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class MapNodeUI : Widget
{
    const float PlatformWidth = 168;
    const float PlatformHeight = 74;
    const float ClosedScale = 0.81f;
    const float EdgeHeight = 14;
    const float NumberSize = 40;
    const float BossLabelOffset = 92;
    const float BossLabelSize = 24;
    const float RaysRadius = 150;

    /// <summary>Scale of the map below which the name of the boss fades out.</summary>
    const float MinBossLabelScale = 0.6f;

    /// <summary>
    /// Height above the stage of the point that is scrolled to the center of the window. The pieces on the stage are in
    /// the center then, and not the platform.
    /// </summary>
    public const float CenterHeight = 130;

    static readonly Colors clearedColors = new(0xffffff, 0xffd3e8, 0xc9568f);
    static readonly Colors openColors = new(0xffffff, 0xd9f3ff, 0x4a8cd6);
    static readonly Colors playerColors = new(0xfff6c8, 0xffc83d, 0xb86a00);
    static readonly Colors bossColors = new(0xffb0c0, 0xff3b5f, 0x8a1230);
    static readonly Colors closedColors = new(0x8f7fd0, 0x6a58b0, 0x3a2a80);
    static readonly Colors closedBossColors = new(0x6a58b0, 0xff3b5f, 0x3a2a80);

    static readonly SKColor rockColor = Theme.Rgb(0x5a3a9c);
    static readonly SKColor closedRockColor = Theme.Rgb(0x3a2a86);
    static readonly SKColor rockShadeColor = Theme.Rgb(0x1a0a45, 0x40);
    static readonly SKColor missingStarColor = Theme.Rgb(0x8f7fd0);
    static readonly SKColor playerGlowColor = Theme.Rgb(0xffe27a, 0x80);
    static readonly SKColor bossGlowColor = Theme.Rgb(0xff2f5a, 0x66);
    static readonly SKPath rockPath = SKPath.ParseSvgPathData("M-84 8 C-67 70 -29 78 -6 112 C34 78 69 66 84 8 Z");
    static readonly SKPath rockShadePath = SKPath.ParseSvgPathData("M-17 30 C-8 70 -4 84 -6 112 C34 78 69 66 84 8 Z");
    static readonly SKPath[] stars = [.. Enumerable.Range(-1, AdventureRules.MaxStars).Select(CreateStarPath)];
    static readonly SKPaint paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };

    readonly Widget centerPoint = new();
    readonly Label numberLabel = new() { Size = NumberSize };
    readonly Label bossLabel = new() { Size = BossLabelSize, Outline = (SKColors.White, 6) };
    readonly Icon lockIcon = new("lock", 40, Theme.Rgb(0x3a2a80));
    readonly Shape flash = new(PlatformWidth * 1.3f, PlatformHeight * 1.3f, Theme.White(0xe0))
    {
        IsEllipse = true,
        Shadows = [new(0, 50, SKColors.White)],
        Alpha = 0,
        IsTouchable = false,
    };
    readonly Spotlight rays = new(RaysRadius, Theme.Gold) { IsTouchable = false };
    readonly VL2LabelColorSet colorSet;
    readonly AnimationPlayer openAnimation;
    Colors colors = closedColors;

    public MapNodeUI(MapNode node)
    {
        Node = node;
        SetSize(PlatformWidth, PlatformHeight + 2 * EdgeHeight);
        colorSet = Object.Add<VL2LabelColorSet>();
        centerComp = centerPoint.Object.Add<NodeCenterOnClick>();
        centerComp.useClickEvent = false;
        rays.Object.Scale = new(1, PlatformHeight / PlatformWidth, 1);
        this.With(
            centerPoint.At(0, CenterHeight),
            new Widget { Depth = -1 }.With(rays),
            numberLabel.At(0, 2),
            lockIcon.At(0, 4),
            bossLabel.At(0, -BossLabelOffset),
            flash
        );
        openAnimation = flash.Object.Add<AnimationPlayer>();
        openAnimation.Add(
            new Clip("EffOpen", 0.8)
                .Fade(flash, 0, 1, Ease.OutQuad, (0, 0.4))
                .Fade(flash, 1, 0, Ease.InQuad, (0.45, 0.8))
                .Scale(flash, 0.4f, 1.2f, Ease.OutBack, (0, 0.45))
                .At(0.42, Open)
        );
    }

    /// <summary>Hides the name of the boss while the map is too small to read it.</summary>
    public void SetZoom(float scale) => bossLabel.Alpha = Math.Clamp((scale - MinBossLabelScale) * 10 + 1, 0, 1);

    protected override void Paint(SKCanvas canvas)
    {
        bool isOpen = IsOpenPoint;
        int saved = canvas.Save();
        if (IsPlayerHere)
        {
            DrawOval(canvas, 4, 124, 56, playerGlowColor);
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = 5;
            DrawOval(canvas, 4, 106, 47, SKColors.White);
            paint.Style = SKPaintStyle.Fill;
        }
        else if (StageType != AdventureStageType.Normal)
            DrawOval(canvas, 4, 136, 60, bossGlowColor);
        if (!isOpen)
            canvas.Scale(ClosedScale);
        DrawPath(canvas, rockPath, isOpen ? rockColor : closedRockColor);
        DrawPath(canvas, rockShadePath, rockShadeColor);
        DrawOval(canvas, EdgeHeight, PlatformWidth / 2, PlatformHeight / 2, colors.Edge);
        DrawOval(canvas, 0, PlatformWidth / 2, PlatformHeight / 2, colors.Rim);
        DrawOval(canvas, 0, PlatformWidth * 0.4f, PlatformHeight * 0.4f, colors.Top);
        if (isOpen)
            PaintStars(canvas);
        canvas.RestoreToCount(saved);
    }

    void PaintStars(SKCanvas canvas)
    {
        for (int i = 0; i < stars.Length; i++)
        {
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeWidth = 6.5f;
            DrawPath(canvas, stars[i], SKColors.White);
            paint.Style = SKPaintStyle.Fill;
            DrawPath(canvas, stars[i], i < StarCount ? Theme.Gold : missingStarColor);
        }
    }

    /// <summary>Updates the appearance after the stage or the position of the player has changed.</summary>
    void UpdateAppearance()
    {
        var type = StageType;
        bool isNormal = type == AdventureStageType.Normal;
        colors = GetColors(isNormal);
        numberLabel.Text = $"{Node.MapNum}";
        colorSet.ApplyColorSet(numberLabel, Node.IsCleared ? "CLEARED" : "NORMAL");
        numberLabel.Object.Active = IsOpenPoint && !IsPlayerHere && isNormal;
        lockIcon.Object.Active = !IsOpenPoint && isNormal;
        bossLabel.Object.Active = !isNormal;
        if (!isNormal)
            bossLabel.ApplyStageName(colorSet, type, Node.MapNum);
        rays.Object.Active = type == AdventureStageType.Legend;
    }

    Colors GetColors(bool isNormal)
    {
        if (!IsOpenPoint)
            return isNormal ? closedColors : closedBossColors;
        if (IsPlayerHere)
            return playerColors;
        if (!isNormal)
            return bossColors;
        return Node.IsCleared ? clearedColors : openColors;
    }

    void DrawOval(SKCanvas canvas, float y, float radiusX, float radiusY, SKColor color)
    {
        paint.Color = ApplyPaintAlpha(color);
        canvas.DrawOval(0, y, radiusX, radiusY, paint);
    }

    void DrawPath(SKCanvas canvas, SKPath path, SKColor color)
    {
        paint.Color = ApplyPaintAlpha(color);
        canvas.DrawPath(path, paint);
    }

    /// <summary>Returns the outline of a star below the platform.</summary>
    /// <param name="side">-1 for the left star, 0 for the one in the center, 1 for the right star.</param>
    static SKPath CreateStarPath(int side)
    {
        const float scale = 1.45f;
        const float radius = Icons.Size / 2f * scale;
        float x = side * 38 - radius;
        float y = 54 - Math.Abs(side) * 7 - radius;
        var star = new SKPath();
        Icons.Find("star")!.Transform(SKMatrix.CreateScaleTranslation(scale, scale, x, y), star);
        return star;
    }

    /// <summary>Colors of the platform: its upper side, the rim around that, and the edge below.</summary>
    sealed record Colors(SKColor Top, SKColor Rim, SKColor Edge)
    {
        public Colors(uint top, uint rim, uint edge)
            : this(Theme.Rgb(top), Theme.Rgb(rim), Theme.Rgb(edge)) { }
    }
}

/// <summary>Provides the names under which the stages of adventures are displayed.</summary>
public static class AdventureStageName
{
    /// <summary>
    /// Returns the name of a stage, or an empty string if <paramref name="type"/> is not a valid type.
    /// </summary>
    /// <param name="stageId">Number of the stage. Only the names of normal stages contain it.</param>
    public static string GetName(AdventureStageType type, int stageId) =>
        type switch
        {
            AdventureStageType.Legend => "ADVENTURE_LEGEND_STAR_STAGE".UiLocalize(),
            AdventureStageType.Rival => "ADVENTURE_RIVAL_STAR_STAGE".UiLocalize(),
            AdventureStageType.Normal => "ADVENTURE_STAGE".UiLocalize(stageId),
            _ => "",
        };

    /// <summary>
    /// Shows the name of a stage in the color of its type. Does nothing if <paramref name="type"/> is not a valid
    /// type.
    /// </summary>
    public static void ApplyStageName(this Label label, VL2LabelColorSet colors, AdventureStageType type, int stageId)
    {
        if (type >= AdventureStageType.MaxStageType)
            return;
        colors.ApplyColorSet(label, type.ToString().ToUpperInvariant());
        label.Text = GetName(type, stageId);
    }
}
