/*
 * Builds the stage behind a solo loading screen, from back to front: curtains, four columns with a
 * light, a star and a lamp each, and a gradient over the floor. One clip holds the fades of all
 * the lights and runs as the default clip of the player. The stars are chosen at random and appear
 * one by one as their images load, so their order does not depend on that of the lights.
 */
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Background of the loading screen: a stage with a spotlight for each element, and a star of that element in it.
/// </summary>
public sealed class LoadingStage : Component
{
    const float LightSpacing = 360;
    const float FloorY = -248;
    const float FigureWidth = 320;
    const float FigureHeight = 720;
    const float FigureY = 98;
    const double LightIntervalSeconds = 0.15;

    static readonly ElementType[] elements =
    [
        ElementType.EL_VOCAL,
        ElementType.EL_DANCE,
        ElementType.EL_SESSION,
        ElementType.EL_SUPPORT,
    ];

    /// <summary>
    /// Transparent at its upper edge and opaque from 13% of its height on, so the curtains' floor
    /// blends into the dark without a hard line.
    /// </summary>
    static readonly Gradient floorGradient = new(180, (0, Theme.Rgb(0x120833, 0)), (0.13f, Theme.Rgb(0x120833)));

    /// <summary>Vertical position of the lamps, which is the upper edge of the window.</summary>
    readonly float top = Screen.VisibleHeight / 2;

    protected override void Build()
    {
        Object.With(new Curtains());
        var lights = Object.Add<AnimationPlayer>();
        // Long enough for the last light, which fades in from 0.45 to 0.75 s; the clip takes 4 *
        // 0.15 + 0.3 = 0.9 s.
        var switchOn = new Clip("On", elements.Length * LightIntervalSeconds + 0.3);
        for (int i = 0; i < elements.Length; i++)
        {
            // Subtracting 1.5, the middle of the indexes 0 to 3, centers the row: the columns are
            // at -540, -180, 180 and 540.
            var column = new Widget().At((i - 1.5f) * LightSpacing, 0);
            var light = CreateLight(elements[i].GetColor());
            var figure = new Image { Width = FigureWidth, Height = FigureHeight }.At(0, FigureY);
            // The lamp comes after the light, so it covers the narrow end of the beam. It is 44
            // high and centered 2 above the window's edge, so its lower 20 units are visible.
            Object.With(column.With(light, figure, new Shape(80, 44, Theme.Rgb(0x0b0520), 14).At(0, top + 2)));
            double start = i * LightIntervalSeconds;
            switchOn.Fade(light, 0, 1, Ease.OutBounce, (start, start + 0.3));
            ShowRandomStar(figure, elements[i]);
        }
        lights.Add(switchOn);
        // Must be the name given to the clip above, since Build does not call Play itself.
        lights.DefaultClip = "On";
        Object.With(new Shape(4000, 2000, floorGradient).At(0, -1280));
    }

    /// <summary>Shows a random star of the element. She fades in when her image has loaded.</summary>
    static void ShowRandomStar(Image figure, ElementType element)
    {
        var allStars = VL2Util.tableDataManager?.CharacterManager.GetReadOnlyUseCharacterBaseList() ?? [];
        NewCharacterBase[] candidates = [.. allStars.Where(star => star.Element == element)];
        // Without the tables or a star of this element, the image stays empty and the column shows
        // just its light.
        if (candidates.Length == 0)
            return;
        var fade = figure.Object.Add<AlphaTween>();
        fade.Seconds = 0.25;
        fade.From = 0;
        fade.To = 1;
        // The fade starts in the callback rather than here, so a slow download does not use it up
        // before there is something to see.
        VL2Util.SetCharacterFullImage(
            figure,
            candidates[GameRandom.NextInt(candidates.Length)].SpriteName,
            costume: null,
            () => fade.PlayFromStart()
        );
    }

    Widget CreateLight(SKColor color)
    {
        using var beam = new SKPathBuilder();
        // The path has y downward, unlike At, so the lamp is at -top and the floor at -FloorY =
        // 248. The beam widens from 26 to 190 units on each side of its center.
        beam.AddPoly([new(-26, -top), new(26, -top), new(190, -FloorY), new(-190, -FloorY)], close: true);
        // The radii 210 and 42 are half of the 420 by 84 shape below, so the ellipse of light
        // fades out exactly at its edges.
        var lightOnFloor = new Gradient(0, (0, SKColors.White), (0.4f, color), (1, color.WithAlpha(0)))
        {
            Around = (0.5f, 0.5f, 210, 42),
        };
        return new Widget().With(
            new Shape
            {
                Path = beam.Detach(),
                Fill = new Gradient(
                    180,
                    (0, Theme.White(0xb8)),
                    (0.35f, color.WithAlpha(0x90)),
                    (1, color.WithAlpha(0x18))
                ),
            },
            new Shape(420, 84, lightOnFloor).At(0, FloorY)
        );
    }

    /// <summary>Draws curtains that fill the window, with a dark floor in front of them.</summary>
    sealed class Curtains : CachedDrawing
    {
        const float FoldWidth = 120;

        static readonly SKColor[] foldColors = [Theme.Rgb(0x23104f), Theme.Rgb(0x2b1560)];

        protected override void Created() => UpdateSize();

        protected override void LateFrame() => UpdateSize();

        void UpdateSize() => SetSize(Screen.VisibleWidth, Screen.VisibleHeight);

        protected override void Draw(SKCanvas canvas)
        {
            using var paint = new SKPaint();
            float middle = PaintBounds.Width / 2;
            float floorTop = PaintBounds.Height / 2 + 200;
            // Rounds down and adds one, so that the folds reach both edges at any width. For 1000,
            // middle is 500 and halfCount is 5, which covers -100 to 1100.
            int halfCount = (int)(middle / FoldWidth) + 1;
            for (int i = -halfCount; i < halfCount; i++)
            {
                // Unlike a remainder, the bit test gives 0 or 1 for negative i too, so it is a
                // valid index on both sides of the middle.
                paint.Color = foldColors[i & 1];
                canvas.DrawRect(middle + i * FoldWidth, 0, FoldWidth + 1, floorTop, paint);
            }
            paint.Color = Theme.Rgb(0x160b3c);
            canvas.DrawRect(0, floorTop, PaintBounds.Width, PaintBounds.Height, paint);
        }
    }
}
