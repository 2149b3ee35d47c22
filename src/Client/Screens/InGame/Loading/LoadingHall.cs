/*
 * Draws a stage with four places side by side, each with a beam of light in the color of its
 * element, a lamp and a picture. Build lays the places over the curtains, collects the fades of
 * the lights in one clip that switches them on from left to right, and adds the floor shade last.
 * Show picks the picture for a place, which loads on its own and fades in independently of the
 * lights.
 */
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>A stage before its play: one light for each element, and a star of it in each.</summary>
public sealed class LoadingHall : Component
{
    const float Apart = 360;
    const float Floor = -248;
    const float FigureWidth = 320;
    const float FigureHeight = 720;
    const float FigureUp = 98;
    const double LightsApart = 0.15;

    static readonly ElementType[] elements =
    [
        ElementType.EL_VOCAL,
        ElementType.EL_DANCE,
        ElementType.EL_SESSION,
        ElementType.EL_SUPPORT,
    ];

    static readonly Gradient shade = new(180, (0, Theme.Rgb(0x120833, 0)), (0.13f, Theme.Rgb(0x120833)));

    /// <summary>The lamps hang from the upper edge of the window.</summary>
    readonly float top = Screen.VisibleHeight / 2;

    protected override void Build()
    {
        Object.With(new Curtains());
        var lights = Object.Add<ClipPlayer>();
        // The last light starts at 3 * 0.15 = 0.45 s and takes 0.3 s, so the 0.9 s of the clip
        // cover all four.
        var on = new Clip("On", elements.Length * LightsApart + 0.3);
        for (int i = 0; i < elements.Length; i++)
        {
            // Centers the four places: i from 0 to 3 gives x = -540, -180, 180 and 540.
            var place = new Widget().At((i - 1.5f) * Apart, 0);
            var light = Light(elements[i].Color());
            var figure = new Image { Width = FigureWidth, Height = FigureHeight }.At(0, FigureUp);
            Object.With(place.With(light, figure, new Shape(80, 44, Theme.Rgb(0x0b0520), 14).At(0, top + 2)));
            double start = i * LightsApart;
            on.Fade(light, 0, 1, Ease.OutBounce, (start, start + 0.3));
            Show(figure, elements[i]);
        }
        lights.Add(on);
        lights.DefaultClip = "On";
        // The upper edge is at -1280 + 1000 = -280, just under the pictures, which end at 98 - 360
        // = -262. The shade is opaque after 0.13 * 2000 = 260 units, at -540.
        Object.With(new Shape(4000, 2000, shade).At(0, -1280));
    }

    /// <summary>Any star of the element; she appears once her picture is there.</summary>
    static void Show(Image figure, ElementType element)
    {
        NewCharacterBase[] all =
        [
            .. VL2Util
                .tableDataManager?.CharacterManager.GetReadOnlyUseCharacterBaseList()
                .Where(star => star.Element == element)
                ?? [],
        ];
        // The list is also empty while there is no table manager. The place then keeps its light
        // but no picture, and no index is drawn from an empty range.
        if (all.Length == 0)
            return;
        var fade = figure.Object.Add<AlphaTween>();
        (fade.Seconds, fade.From, fade.To) = (0.25, 0, 1);
        VL2Util.SetCharacterFullImage(
            figure,
            all[Chance.Whole(all.Length)].SpriteName,
            costume: null,
            () => fade.FromBeginning()
        );
    }

    Widget Light(SKColor color)
    {
        using var beam = new SKPathBuilder();
        // Path coordinates have y downward while At has it upward, so both heights are negated:
        // the beam goes from 52 wide at the lamp to 380 wide at the floor.
        beam.AddPoly([new(-26, -top), new(26, -top), new(190, -Floor), new(-190, -Floor)], close: true);
        var pool = new Gradient(0, (0, SKColors.White), (0.4f, color), (1, color.WithAlpha(0)))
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
            new Shape(420, 84, pool).At(0, Floor)
        );
    }

    sealed class Curtains : KeptDrawing
    {
        const float Fold = 120;

        static readonly SKColor[] folds = [Theme.Rgb(0x23104f), Theme.Rgb(0x2b1560)];

        protected override void Created() => Fit();

        /// <summary>
        /// Checks the size on every frame, so the curtains follow a window that is resized.
        /// </summary>
        protected override void LateFrame() => Fit();

        void Fit() => SetSize(Screen.VisibleWidth, Screen.VisibleHeight);

        protected override void Draw(SKCanvas canvas)
        {
            using var paint = new SKPaint();
            float middle = Box.Width / 2;
            float edge = Box.Height / 2 + 200;
            // One fold more than fits in half the width, so the edges are covered: at a width of
            // 1920, middle is 960, half is 9, and the folds start at -120.
            int half = (int)(middle / Fold) + 1;
            for (int i = -half; i < half; i++)
            {
                // The bit test also alternates for negative i, where i % 2 could be -1 and miss
                // the array. The extra unit of width below overlaps the next fold, which hides the
                // seams.
                paint.Color = folds[i & 1];
                canvas.DrawRect(middle + i * Fold, 0, Fold + 1, edge, paint);
            }
            paint.Color = Theme.Rgb(0x160b3c);
            canvas.DrawRect(0, edge, Box.Width, Box.Height, paint);
        }
    }
}
