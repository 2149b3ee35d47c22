using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class MapNodeUI : Widget
{
    const float FieldWidth = 168;
    const float FieldHeight = 74;
    const float ClosedShare = 0.81f;
    const float Edge = 14;
    const float NumberSize = 40;
    const float WordDown = 92;
    const float WordSize = 24;
    const float RaysReach = 150;

    /// <summary>Smaller than this the map has no words.</summary>
    const float SmallestWord = 0.6f;

    /// <summary>What stands in the middle of the window is not the field, but who stands on it.</summary>
    public const float HeartUp = 130;

    static readonly Colors cleared = new(0xffffff, 0xffd3e8, 0xc9568f);
    static readonly Colors open = new(0xffffff, 0xd9f3ff, 0x4a8cd6);
    static readonly Colors here = new(0xfff6c8, 0xffc83d, 0xb86a00);
    static readonly Colors boss = new(0xffb0c0, 0xff3b5f, 0x8a1230);
    static readonly Colors closed = new(0x8f7fd0, 0x6a58b0, 0x3a2a80);
    static readonly Colors closedBoss = new(0x6a58b0, 0xff3b5f, 0x3a2a80);

    static readonly SKColor rock = Theme.Rgb(0x5a3a9c);
    static readonly SKColor closedRock = Theme.Rgb(0x3a2a86);
    static readonly SKColor shade = Theme.Rgb(0x1a0a45, 0x40);
    static readonly SKColor noStar = Theme.Rgb(0x8f7fd0);
    static readonly SKColor gold = Theme.Rgb(0xffe27a, 0x80);
    static readonly SKColor alarm = Theme.Rgb(0xff2f5a, 0x66);
    static readonly SKPath rockPath = SKPath.ParseSvgPathData("M-84 8 C-67 70 -29 78 -6 112 C34 78 69 66 84 8 Z");
    static readonly SKPath shadePath = SKPath.ParseSvgPathData("M-17 30 C-8 70 -4 84 -6 112 C34 78 69 66 84 8 Z");
    static readonly SKPath[] stars = [.. Enumerable.Range(-1, AdventureRules.MostStars).Select(StarAt)];
    static readonly SKPaint paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };

    readonly Widget heart = new();
    readonly Label number = new() { Size = NumberSize };
    readonly Label word = new() { Size = WordSize, Outline = (SKColors.White, 6) };
    readonly Icon lockMark = new("lock", 40, Theme.Rgb(0x3a2a80));
    readonly Shape flash = new(FieldWidth * 1.3f, FieldHeight * 1.3f, Theme.White(0xe0))
    {
        Oval = true,
        Shadows = [new(0, 50, SKColors.White)],
        Alpha = 0,
        Touchable = false,
    };
    readonly Spotlight rays = new(RaysReach, Theme.Gold) { Touchable = false };
    readonly VL2LabelColorSet colorSet;
    readonly ClipPlayer opening;
    Colors look = closed;

    public MapNodeUI(MapNode node)
    {
        Node = node;
        SetSize(FieldWidth, FieldHeight + 2 * Edge);
        colorSet = Object.Add<VL2LabelColorSet>();
        centerComp = heart.Object.Add<NodeCenterOnClick>();
        centerComp.useClickEvent = false;
        rays.Object.Scale = new(1, FieldHeight / FieldWidth, 1);
        this.With(
            heart.At(0, HeartUp),
            new Widget { Depth = -1 }.With(rays),
            number.At(0, 2),
            lockMark.At(0, 4),
            word.At(0, -WordDown),
            flash
        );
        opening = flash.Object.Add<ClipPlayer>();
        opening.Add(
            new Clip("EffOpen", 0.8)
                .Fade(flash, 0, 1, Ease.OutQuad, (0, 0.4))
                .Fade(flash, 1, 0, Ease.InQuad, (0.45, 0.8))
                .Scale(flash, 0.4f, 1.2f, Ease.OutBack, (0, 0.45))
                .At(0.42, Open)
        );
    }

    /// <summary>Shows its words only as long as they can be read.</summary>
    public void SetZoom(float scale) => word.Alpha = Math.Clamp((scale - SmallestWord) * 10 + 1, 0, 1);

    protected override void Paint(SKCanvas canvas)
    {
        bool isOpen = IsOpenPoint;
        int saved = canvas.Save();
        if (IsHere)
        {
            Oval(canvas, 4, 124, 56, gold);
            (paint.Style, paint.StrokeWidth) = (SKPaintStyle.Stroke, 5);
            Oval(canvas, 4, 106, 47, SKColors.White);
            paint.Style = SKPaintStyle.Fill;
        }
        else if (StageType != AdventureStageType.Normal)
            Oval(canvas, 4, 136, 60, alarm);
        if (!isOpen)
            canvas.Scale(ClosedShare);
        Fill(canvas, rockPath, isOpen ? rock : closedRock);
        Fill(canvas, shadePath, shade);
        Oval(canvas, Edge, FieldWidth / 2, FieldHeight / 2, look.Edge);
        Oval(canvas, 0, FieldWidth / 2, FieldHeight / 2, look.Rim);
        Oval(canvas, 0, FieldWidth * 0.4f, FieldHeight * 0.4f, look.Top);
        if (isOpen)
            for (int i = 0; i < stars.Length; i++)
            {
                (paint.Style, paint.StrokeWidth) = (SKPaintStyle.StrokeAndFill, 6.5f);
                Fill(canvas, stars[i], SKColors.White);
                paint.Style = SKPaintStyle.Fill;
                Fill(canvas, stars[i], i < StarCount ? Theme.Gold : noStar);
            }
        canvas.RestoreToCount(saved);
    }

    void Dress()
    {
        var (type, isCleared) = (StageType, Node.IsCleared);
        look = !IsOpenPoint
            ? type == AdventureStageType.Normal
                ? closed
                : closedBoss
            : IsHere
                ? here
                : type != AdventureStageType.Normal
                    ? boss
                    : isCleared
                        ? cleared
                        : open;
        number.Text = $"{Node.MapNum}";
        colorSet.ApplyColorSet(number, isCleared ? "CLEARED" : "NORMAL");
        number.Object.Active = IsOpenPoint && !IsHere && type == AdventureStageType.Normal;
        lockMark.Object.Active = !IsOpenPoint && type == AdventureStageType.Normal;
        word.Object.Active = type != AdventureStageType.Normal;
        if (word.Object.Active)
            word.ApplyStageName(colorSet, type, Node.MapNum);
        rays.Object.Active = type == AdventureStageType.Legend;
    }

    void Oval(SKCanvas canvas, float down, float across, float high, SKColor color)
    {
        paint.Color = Faded(color);
        canvas.DrawOval(0, down, across, high, paint);
    }

    void Fill(SKCanvas canvas, SKPath path, SKColor color)
    {
        paint.Color = Faded(color);
        canvas.DrawPath(path, paint);
    }

    SKColor Faded(SKColor color) => color.WithAlpha((byte)(color.Alpha * Shade.Alpha / 255));

    static SKPath StarAt(int side)
    {
        const float size = 1.45f;
        var star = new SKPath();
        Icons
            .Find("star")!
            .Transform(
                SKMatrix.CreateScaleTranslation(
                    size,
                    size,
                    side * 38 - Icons.Size / 2f * size,
                    54 - Math.Abs(side) * 7 - Icons.Size / 2f * size
                ),
                star
            );
        return star;
    }

    /// <summary>A field's upper side with its rim, and the edge below.</summary>
    sealed record Colors(SKColor Top, SKColor Rim, SKColor Edge)
    {
        public Colors(uint top, uint rim, uint edge)
            : this(Theme.Rgb(top), Theme.Rgb(rim), Theme.Rgb(edge)) { }
    }
}

/// <summary>How the stages of an adventure are called, wherever one is named.</summary>
public static class AdventureStageName
{
    /// <param name="stageId">Only ordinary stages have a number.</param>
    public static string Of(AdventureStageType type, int stageId) =>
        type switch
        {
            AdventureStageType.Legend => "ADVENTURE_LEGEND_STAR_STAGE".UiLocalize(),
            AdventureStageType.Rival => "ADVENTURE_RIVAL_STAR_STAGE".UiLocalize(),
            AdventureStageType.Normal => "ADVENTURE_STAGE".UiLocalize(stageId),
            _ => "",
        };

    /// <summary>Writes the name in the colour of its kind; what is no such stage changes nothing.</summary>
    public static void ApplyStageName(this Label label, VL2LabelColorSet colors, AdventureStageType type, int stageId)
    {
        if (type >= AdventureStageType.MaxStageType)
            return;
        colors.ApplyColorSet(label, type.ToString().ToUpperInvariant());
        label.Text = Of(type, stageId);
    }
}
