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
    const float Bottom = 44;
    const float GraphSize = 250;
    const float GraphDown = 45;
    const float SkyAlpha = 0.3f;
    const double FadeSeconds = 0.4;

    /// <summary>From the middle of the window to the middle of what the card leaves free.</summary>
    static readonly Vector2 BesideCard = new(AreaInfoAniController.CardWidth * 0.4f, 0);

    static readonly Vector3[] places =
    [
        new(-560, 110, 60),
        new(0, 310, 120),
        new(560, 110, -60),
        new(350, -190, 30),
        new(-350, -190, -40),
    ];

    readonly SectorLight[] l_Sector =
    [
        .. places.Zip(Theme.Regions.Colors, static (place, color) => new SectorLight(place, color)),
    ];
    readonly VL2ButtonDirection[] buttons =
    [
        .. places.Select(static _ => new VL2ButtonDirection("", Look.Plain, ButtonWidth, ButtonHeight, upright: true)
        {
            Radius = Theme.Buttons.LargeRadius,
        }),
    ];
    readonly Label[] states = [.. places.Select(static _ => Small("OK~"))];
    readonly ZQ2_MultiGraph graph = new();
    readonly Stack graphPlace = new();
    readonly SectorLines lines = new(places.Length);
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
            l_Sector[i].Then(() => OnToggleSector(region));
            buttons[i].Contents!.Gap = 2;
            buttons[i].Contents!.With(states[i]);
            buttons[i].Sounding(eSoundList.SFX_Com_Btn).Then(() => OnToggleSector(region));
            var share = new CircleGauge(GraphSize, l_Sector[i].Light, isAlone: false) { HasStraightEnds = true };
            graph.graphData.Add(new(share, l_Sector[i].Light, l_Sector[i].ShareLabel));
            graphPlace.With(share);
        }
        Info_Popup.DetailButton.Then(ShowDetail);
        Info_Popup.SelectButton.Then(() => SelectClicked(ButtonValue));
        Info_Popup.Object.Active = false;
        graph.TotalVal = Title("", SKColors.White);
        Object
            .With(sky.Hung(0, 0, 0, 0), lines, graphPlace.With(graph.TotalVal, graph).At(0, -GraphDown))
            .With(l_Sector)
            .With(ButtonsSet.With(buttons).Hung(bottom: Bottom), Info_Popup.Hung(right: 0));
    }

    /// <summary>What can be seen of the chosen region, or of all.</summary>
    void ShowChoice()
    {
        bool isWhole = ButtonValue == 0;
        for (int i = 0; i < l_Sector.Length; i++)
        {
            l_Sector[i].HasWords = isWhole;
            bool isChosen = i + 1 == ButtonValue;
            buttons[i].Look = isChosen ? Look.Cool : Look.Plain;
            states[i].Color =
                isChosen ? SKColors.White
                : l_Sector[i].isLimited ? Theme.Bad
                : Theme.SoftInk;
        }
        Info_Popup.Object.Active = !isWhole;
        ButtonsSet.Object.Active = isWhole || Info_Popup.state == AreaInfoAniController.State.Normal;
        graphPlace.FadeTo(isWhole ? 1 : 0, FadeSeconds);
        sky.TintTo(
            (isWhole ? Theme.Regions.Sky : l_Sector[ButtonValue - 1].Light).WithAlpha((byte)(255 * SkyAlpha)),
            FadeSeconds
        );
    }

    void UpdateDetailInfo(int idx)
    {
        if (idx < 1 || idx > l_Sector.Length || l_Sector[idx - 1] is not { SectorInfoSet: { } region } sector)
            return;
        Info_Popup.Show(
            region,
            sector.Light,
            "AREA_MEMBERS".UiLocalize(sector.Members),
            StateOf(sector),
            sector.isLimited ? Theme.Bad : Theme.Good
        );
    }

    static string StateOf(SectorLight sector) =>
        (sector.isLimited ? "AREA_IMPOSSIBLE_SELECT" : "AREA_POSSIBLE_SELECT").UiLocalize();
}

/// <summary>Joins the lights of the map.</summary>
sealed class SectorLines(int count) : Widget
{
    const float Thin = 3;
    const float Glow = 14;
    const float Reach = 60;

    static readonly SKPaint pen = new()
    {
        IsAntialias = true,
        IsStroke = true,
        StrokeCap = SKStrokeCap.Round,
    };

    /// <summary>On the screen, y upwards.</summary>
    public Vector2[] Points { get; } = new Vector2[count];

    /// <summary>The lines of this one shine more, and two of them lead on to its card; -1 for none.</summary>
    public int Chosen { get; set; } = -1;

    protected override void Paint(SKCanvas canvas)
    {
        for (int i = 0; i < count; i++)
        {
            int next = (i + 1) % count;
            byte light =
                Chosen < 0 || i == Chosen || next == Chosen
                    ? Theme.Regions.Line.Alpha
                    : (byte)(Theme.Regions.Line.Alpha / 2);
            Draw(canvas, Points[i], Points[next], Glow, (byte)(light / 4));
            Draw(canvas, Points[i], Points[next], Thin, light);
        }
        if (Chosen < 0)
            return;
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            Draw(
                canvas,
                Points[Chosen] + new Vector2(Reach, side * Reach),
                new(
                    Screen.VisibleWidth / 2 - AreaInfoAniController.CardWidth,
                    side * (AreaInfoAniController.CardHeight / 2 - Theme.Popups.SheetRadius)
                ),
                Thin,
                Theme.Regions.Line.Alpha
            );
    }

    static void Draw(SKCanvas canvas, Vector2 from, Vector2 to, float width, byte light)
    {
        (pen.StrokeWidth, pen.Color) = (width, Theme.Regions.Line.WithAlpha(light));
        canvas.DrawLine(from.X, -from.Y, to.X, -to.Y, pen);
    }
}
