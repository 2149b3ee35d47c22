using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class AdventureMap
{
    /// <summary>
    /// Width and height of the map's widget. It exceeds the visible part by far, so that the mouse wheel works
    /// everywhere.
    /// </summary>
    const float MapSize = 10_000;

    // Space around the center of a stage that the stage, its pieces and the name of a boss need.
    const float StageMarginX = 110;
    const float StageMarginBottom = 112;
    const float StageMarginTop = 314;

    // Height of the UI that covers the map at the upper and lower edge.
    const float TopBarHeight = 112;
    const float ButtonsHeight = 190;

    /// <summary>
    /// Fraction of the background's width and height that is visible. The rest appears when the map is scrolled.
    /// </summary>
    const float VisibleBackgroundFraction = 0.8f;
    const float MaxCloudOffset = 160;
    const float ZoomBarHeight = 420;
    const float ZoomBarWidth = 72;

    readonly Image bgTexture = new() { IsTouchable = false };
    readonly ScrollView svField = new()
    {
        Size = new(Screen.Width, Screen.Height),
        Axes = Axes.Both,
        Start = Pivot.Center,
    };
    readonly Widget mapRoot = new Widget().Sized(MapSize, MapSize);
    readonly Widget bridgeLayer = new();
    readonly Widget stageLayer = new();
    readonly Widget pieceLayer = new();
    readonly Widget clouds = new();
    readonly Widget overviewCenter = new();
    readonly Shape playerMarker = new(52, 44, Theme.Gold)
    {
        Path = SKPath.ParseSvgPathData("M10 6 H42 Q48 6 45 12 L30 36 Q26 41 22 36 L7 12 Q4 6 10 6 Z"),
        PathBox = SKRect.Create(52, 44),
        Stroke = new(6, SKColors.White),
        IsTouchable = false,
    };
    Vector2 shownScrollPosition = new(-1);

    public MapResizer MapResizer { get; private set; } = null!;

    /// <summary>Shows an image behind the map.</summary>
    public void ShowBackground(string texture) => VL2Util.SetAdventureImage(bgTexture, texture);

    protected override void Build()
    {
        var slider = new Bar
        {
            Width = 12,
            Height = ZoomBarHeight - 60,
            IsVertical = true,
            Track = new Shape(12, 0, Theme.White(0x40), Shape.Round),
            Fill = new Shape(12, 0, Theme.ProgressGradient, Shape.Round),
            Thumb = new Shape(44, 44, SKColors.White, Shape.Round) { Stroke = new(5, Theme.Pink) },
        };
        slider.With(new Shape(ZoomBarWidth, ZoomBarHeight, Theme.Night.WithAlpha(0xa0), Shape.Round) { Depth = -1 });
        foreach (var part in slider.Object.FindAllInChildren<Widget>(includeInactive: true))
            part.IsTouchable = false;
        slider.IsTouchable = false;

        mapRoot.Object.Scale = new(INITIAL_ZOOM_FACTOR, INITIAL_ZOOM_FACTOR, 1);
        overviewCenter.Object.Add<NodeCenterOnClick>();
        MapResizer = mapRoot.Object.Add<MapResizer>();
        MapResizer.View = svField;
        MapResizer.Slider = slider;
        Object.With(
            bgTexture,
            clouds.With(
                CreateCloud(-920, 1.5f, 0xffb8d6),
                CreateCloud(-630, 1.3f, 0xffc9e0),
                CreateCloud(-140, 1.5f, 0xffb8d6),
                CreateCloud(280, 1.2f, 0xffc9e0),
                CreateCloud(760, 1.4f, 0xffb8d6),
                CreateCloud(1040, 1.2f, 0xffc9e0)
            ),
            svField.With(mapRoot.With(bridgeLayer, stageLayer, pieceLayer, overviewCenter)),
            new Panel { Depth = 1 }.With(slider.Anchored(right: Theme.Margin + (ZoomBarWidth - 12) / 2))
        );
        var markerAnimation = playerMarker.Object.Add<AnimationPlayer>();
        markerAnimation.DefaultClip = "Bob";
        markerAnimation.Add(
            new Clip("Bob", 0.8, Repeat.Loop).Slide(playerMarker, default, new(0, 12), Ease.ThereAndBack)
        );
    }

    static Shape CreateCloud(float x, float scale, uint color)
    {
        var cloud = new Shape
        {
            Path = SKPath.ParseSvgPathData(
                "M-90 30 A32 32 0 0 1 -84 -26 A52 52 0 0 1 4 -58 A44 44 0 0 1 78 -30 A30 30 0 0 1 92 30 Z"
            ),
            Fill = Theme.Rgb(color, 0xe6),
            IsTouchable = false,
        };
        cloud.Object.Scale = new(scale, scale, 1);
        return cloud.At(x, 0);
    }

    /// <summary>
    /// Moves the background and the clouds more slowly than the map, so that they seem to be farther away.
    /// </summary>
    void MoveBackground(Vector2 window)
    {
        var scrollPosition = svField.NormalizedPosition;
        bool isResized = window != new Vector2(bgTexture.Width, bgTexture.Height);
        if (scrollPosition == shownScrollPosition && !isResized)
            return;
        shownScrollPosition = scrollPosition;
        bgTexture.SetSize(window.X, window.Y);
        const float textureRatio = 16f / 9;
        float windowRatio = window.X / window.Y;
        float width = VisibleBackgroundFraction * Math.Min(1, windowRatio / textureRatio);
        float height = VisibleBackgroundFraction * Math.Min(1, textureRatio / windowRatio);
        bgTexture.SourceRect = SKRect.Create(
            scrollPosition.X * (1 - width),
            scrollPosition.Y * (1 - height),
            width,
            height
        );
        clouds.Object.Position = new(
            (0.5f - scrollPosition.X) * MaxCloudOffset,
            -window.Y / 2 + 10 + (scrollPosition.Y - 0.5f) * MaxCloudOffset / 2,
            0
        );
    }
}
