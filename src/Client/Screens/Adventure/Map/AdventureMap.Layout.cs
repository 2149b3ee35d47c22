using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class AdventureMap
{
    /// <summary>As far as anybody can look beyond the places, so that the wheel turns everywhere.</summary>
    const float LandReach = 10_000;

    /// <summary>The room of a place with who stands on it, and what covers the window above and below.</summary>
    const float BesidePlace = 110;
    const float BelowPlace = 70;
    const float AbovePlace = 314;
    const float BarHeight = 112;
    const float ToolsHeight = 190;

    /// <summary>How much of the background the window shows; the rest is room to move.</summary>
    const float BackgroundShare = 0.8f;
    const float MistWay = 160;
    const float ZoomBarHeight = 420;
    const float ZoomBarWidth = 72;

    readonly Image bgTexture = new() { Touchable = false };
    readonly ScrollView svField = new()
    {
        Size = new(Screen.Width, Screen.Height),
        Axes = Axes.Both,
        Start = Pivot.Center,
    };
    readonly Widget land = new Widget().Sized(LandReach, LandReach);
    readonly Widget ways = new();
    readonly Widget fields = new();
    readonly Widget crowd = new();
    readonly Widget mist = new();
    readonly Widget outlook = new();
    readonly Shape arrow = new(52, 44, Theme.Gold)
    {
        Path = SKPath.ParseSvgPathData("M10 6 H42 Q48 6 45 12 L30 36 Q26 41 22 36 L7 12 Q4 6 10 6 Z"),
        PathBox = SKRect.Create(52, 44),
        Stroke = new(6, SKColors.White),
        Touchable = false,
    };
    Vector2 shownShare = new(-1);

    public MapResizer MapResizer { get; private set; } = null!;

    /// <summary>The land behind the map.</summary>
    public void ShowBackground(string texture) => VL2Util.SetAdventureImage(bgTexture, texture);

    protected override void Build()
    {
        var slider = new Bar
        {
            Width = 12,
            Height = ZoomBarHeight - 60,
            Upright = true,
            Track = new Shape(12, 0, Theme.White(0x40), Shape.Round),
            Fill = new Shape(12, 0, Theme.Progress, Shape.Round),
            Thumb = new Shape(44, 44, SKColors.White, Shape.Round) { Stroke = new(5, Theme.Pink) },
        };
        slider.With(new Shape(ZoomBarWidth, ZoomBarHeight, Theme.Night.WithAlpha(0xa0), Shape.Round) { Depth = -1 });
        foreach (var part in slider.Object.AllBelow<Widget>(inactive: true))
            part.Touchable = false;
        slider.Touchable = false;

        land.Object.Scale = new(INITIAL_ZOOM_FACTOR, INITIAL_ZOOM_FACTOR, 1);
        outlook.Object.Add<NodeCenterOnClick>();
        MapResizer = land.Object.Add<MapResizer>();
        (MapResizer.View, MapResizer.Slider) = (svField, slider);
        Object.With(
            bgTexture,
            mist.With(
                Cloud(-920, 1.5f, 0xffb8d6),
                Cloud(-630, 1.3f, 0xffc9e0),
                Cloud(-140, 1.5f, 0xffb8d6),
                Cloud(280, 1.2f, 0xffc9e0),
                Cloud(760, 1.4f, 0xffb8d6),
                Cloud(1040, 1.2f, 0xffc9e0)
            ),
            svField.With(land.With(ways, fields, crowd, outlook)),
            new Panel { Depth = 1 }.With(slider.Hung(right: Theme.Margin + (ZoomBarWidth - 12) / 2))
        );
        var bob = arrow.Object.Add<ClipPlayer>();
        bob.DefaultClip = "Bob";
        bob.Add(new Clip("Bob", 0.8, Repeat.Loop).Slide(arrow, default, new(0, 12), Ease.ThereAndBack));
    }

    static Shape Cloud(float x, float size, uint color)
    {
        var cloud = new Shape
        {
            Path = SKPath.ParseSvgPathData(
                "M-90 30 A32 32 0 0 1 -84 -26 A52 52 0 0 1 4 -58 A44 44 0 0 1 78 -30 A30 30 0 0 1 92 30 Z"
            ),
            Fill = Theme.Rgb(color, 0xe6),
            Touchable = false,
        };
        cloud.Object.Scale = new(size, size, 1);
        return cloud.At(x, 0);
    }

    /// <summary>What lies further off moves less.</summary>
    void MoveBackground(Vector2 window)
    {
        var share = svField.Share;
        bool isWide = window != new Vector2(bgTexture.Width, bgTexture.Height);
        if (share == shownShare && !isWide)
            return;
        shownShare = share;
        bgTexture.SetSize(window.X, window.Y);
        const float shape = 16f / 9;
        float width = BackgroundShare * Math.Min(1, window.X / window.Y / shape);
        float height = BackgroundShare * Math.Min(1, shape / (window.X / window.Y));
        bgTexture.Part = SKRect.Create(share.X * (1 - width), share.Y * (1 - height), width, height);
        mist.Object.Position = new((0.5f - share.X) * MistWay, -window.Y / 2 + 10 + (share.Y - 0.5f) * MistWay / 2, 0);
    }
}
