using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class ZQ2_GalaxyCreator2
{
    const float ButtonWidth = 250;
    const float ButtonHeight = 104;
    const float ButtonGap = 16;
    const float ButtonsBottom = 44;
    const float GraphSize = 250;
    const float GraphOffset = 45;
    const float SkyAlpha = 0.3f;
    const double FadeSeconds = 0.4;

    /// <summary>
    /// Offset between a region and the camera that puts the region into the center of the space beside the card.
    /// </summary>
    static readonly Vector2 CardCameraOffset = new(AreaInfoAniController.CardWidth * 0.4f, 0);

    /// <summary>Positions of the regions on the map, starting with region 1.</summary>
    static readonly Vector3[] mapPositions =
    [
        new(-560, 110, 60),
        new(0, 310, 120),
        new(560, 110, -60),
        new(350, -190, 30),
        new(-350, -190, -40),
    ];

    readonly SectorLight[] l_Sector =
    [
        .. mapPositions.Zip(Theme.Regions.Colors, static (position, color) => new SectorLight(position, color)),
    ];
    readonly VL2ButtonDirection[] buttons =
    [
        .. mapPositions.Select(static _ => new VL2ButtonDirection(
            "",
            ButtonStyles.Plain,
            ButtonWidth,
            ButtonHeight,
            isVertical: true
        )
        {
            Radius = Theme.Buttons.LargeRadius,
        }),
    ];

    /// <summary>
    /// Whether players can move to each region. The labels show "OK~" until the numbers of members are loaded.
    /// </summary>
    readonly Label[] stateLabels = [.. mapPositions.Select(static _ => SmallText("OK~"))];
    readonly ZQ2_MultiGraph graph = new();
    readonly Stack graphContainer = new();
    readonly SectorLines lines = new(mapPositions.Length);
    readonly Shape sky = new(
        0,
        0,
        new Gradient(0, (0, SKColors.White), (1, Theme.White(0))) { Around = (0.4f, 0.45f, 1000, 700) }
    )
    {
        Color = Theme.Regions.Sky.WithAlpha((byte)(255 * SkyAlpha)),
    };

    public Row ButtonsSet { get; } = Row(ButtonGap);
    public AreaInfoAniController Info_Popup { get; } = new();

    protected override void Build()
    {
        for (int i = 0; i < l_Sector.Length; i++)
        {
            int region = i + 1;
            l_Sector[i].OnClick(() => OnToggleSector(region));
            buttons[i].Contents!.Gap = 2;
            buttons[i].Contents!.With(stateLabels[i]);
            buttons[i].WithSound(eSoundList.SFX_Com_Btn).OnClick(() => OnToggleSector(region));
            var segment = new RingBar(GraphSize, l_Sector[i].LightColor, isStandalone: false)
            {
                HasStraightEnds = true,
            };
            // On the light itself, only a paler color is readable.
            var labelColor = Blend.Lerp(l_Sector[i].LightColor, SKColors.White, 0.6f);
            graph.graphData.Add(new(segment, labelColor, l_Sector[i].PercentageLabel));
            graphContainer.With(segment);
        }
        Info_Popup.DetailButton.OnClick(ShowDetail);
        Info_Popup.SelectButton.OnClick(() => SelectClicked(ButtonValue));
        Info_Popup.Object.Active = false;
        graph.TotalVal = Title("", SKColors.White);
        var total = Column(0, graph.TotalVal, SmallText("AREA_PLAYERS".UiLocalize(), Theme.White(0xd8)));
        Object
            .With(sky.Anchored(0, 0, 0, 0), lines, graphContainer.With(total, graph).At(0, -GraphOffset))
            .With(l_Sector)
            .With(ButtonsSet.With(buttons).Anchored(bottom: ButtonsBottom), Info_Popup.Anchored(right: 0));
    }

    /// <summary>Updates everything that depends on the selected region. Without one, shows all regions.</summary>
    void UpdateSelection()
    {
        bool isOverview = ButtonValue == 0;
        for (int i = 0; i < l_Sector.Length; i++)
        {
            l_Sector[i].ShowsLabels = isOverview;
            if (i + 1 == ButtonValue)
            {
                buttons[i].Style = ButtonStyles.Secondary;
                stateLabels[i].Color = SKColors.White;
            }
            else
            {
                buttons[i].Style = ButtonStyles.Plain;
                stateLabels[i].Color = l_Sector[i].isLimited ? Theme.TextColors.Red : Theme.SecondaryTextColor;
            }
        }
        Info_Popup.Object.Active = !isOverview;
        ButtonsSet.Object.Active = isOverview || Info_Popup.state == AreaInfoAniController.State.Normal;
        graphContainer.FadeTo(isOverview ? 1 : 0, FadeSeconds);
        var skyColor = isOverview ? Theme.Regions.Sky : l_Sector[ButtonValue - 1].LightColor;
        sky.TintTo(skyColor.WithAlpha((byte)(255 * SkyAlpha)), FadeSeconds);
    }

    /// <summary>Shows a region on the card. Does nothing if the ID is 0 or the region has no data yet.</summary>
    void UpdateDetailInfo(int idx)
    {
        if (idx < 1 || idx > l_Sector.Length || l_Sector[idx - 1] is not { SectorInfoSet: { } region } sector)
            return;
        Info_Popup.Show(
            region,
            sector.LightColor,
            "AREA_MEMBERS".UiLocalize(sector.Members),
            GetStateText(sector),
            sector.isLimited ? Theme.TextColors.Red : Theme.TextColors.Green
        );
    }

    static string GetStateText(SectorLight sector) =>
        (sector.isLimited ? "AREA_IMPOSSIBLE_SELECT" : "AREA_POSSIBLE_SELECT").UiLocalize();
}

/// <summary>The lines between the lights on the map.</summary>
sealed class SectorLines(int count) : Widget
{
    const float LineWidth = 3;
    const float GlowWidth = 14;
    const float CardLineOffset = 60;

    static readonly SKPaint paint = new()
    {
        IsAntialias = true,
        IsStroke = true,
        StrokeCap = SKStrokeCap.Round,
    };

    /// <summary>Positions of the lights relative to the center of the screen. The Y axis points up.</summary>
    public Vector2[] Points { get; } = new Vector2[count];

    /// <summary>
    /// Index of the selected light, or -1 for none. The lines to other lights are fainter then, and two additional
    /// lines connect the selected light with its card.
    /// </summary>
    public int SelectedIndex { get; set; } = -1;

    protected override void Paint(SKCanvas canvas)
    {
        for (int i = 0; i < count; i++)
        {
            int next = (i + 1) % count;
            bool isBright = SelectedIndex < 0 || i == SelectedIndex || next == SelectedIndex;
            byte alpha = isBright ? Theme.Regions.Line.Alpha : (byte)(Theme.Regions.Line.Alpha / 2);
            Draw(canvas, Points[i], Points[next], GlowWidth, (byte)(alpha / 4));
            Draw(canvas, Points[i], Points[next], LineWidth, alpha);
        }
        if (SelectedIndex < 0)
            return;
        // One line to the lower left corner of the card, and one to the upper left corner.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            var start = Points[SelectedIndex] + new Vector2(CardLineOffset, side * CardLineOffset);
            var end = new Vector2(
                Screen.VisibleWidth / 2 - AreaInfoAniController.CardWidth,
                side * (AreaInfoAniController.CardHeight / 2 - Theme.Popups.SheetRadius)
            );
            Draw(canvas, start, end, LineWidth, Theme.Regions.Line.Alpha);
        }
    }

    static void Draw(SKCanvas canvas, Vector2 from, Vector2 to, float width, byte alpha)
    {
        paint.StrokeWidth = width;
        paint.Color = Theme.Regions.Line.WithAlpha(alpha);
        canvas.DrawLine(from.X, -from.Y, to.X, -to.Y, paint);
    }
}
