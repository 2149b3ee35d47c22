/*
 * Paints an evening landscape that covers the whole visible window, whatever its shape. The sky is
 * drawn first in the coordinates of the window; then the origin moves to the virtual screen, and
 * the sun, clouds, mountains, hills, trees and road follow from back to front at fixed positions.
 * The local functions of Draw share one paint, so a gradient has to be removed from it before
 * anything is drawn in a plain color.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Draws the landscape behind the tour bus: mountains and trees in the evening, and a road at the bottom of the window.
/// </summary>
public sealed class TourLandscape : CachedDrawing
{
    /// <summary>How far the landscape continues at both sides of the virtual screen, for wide windows.</summary>
    const float SideExtension = 900;

    static readonly Gradient sky = new(
        180,
        (0, Theme.Rgb(0x3a2bb0)),
        (0.36f, Theme.Rgb(0x8a5cf0)),
        (0.6f, Theme.Rgb(0xff8fc0)),
        (0.78f, Theme.Rgb(0xffd08a))
    );
    static readonly Gradient grass = new(180, (0, Theme.Rgb(0x5fd8a8)), (1, Theme.Rgb(0x1f8f8a)));

    static readonly SKColor sun = Theme.Rgb(0xfff3c4);
    static readonly SKColor snow = Theme.Rgb(0xfff3f8);
    static readonly SKColor road = Theme.Rgb(0x4a3a86);
    static readonly SKColor trunkColor = Theme.Rgb(0x7a4a6a);

    /// <summary>
    /// Horizontal positions on the virtual screen, negative ones being left of it. The index
    /// decides size, height and color of a tree, so inserting an entry changes those after it.
    /// </summary>
    static readonly float[] treePositions = [30, 1330, 1400, 1860, -180, -420, 2080, 2290];

    static readonly SKPath cloud = SKPath.ParseSvgPathData(
        "M-70 20 A26 26 0 0 1 -62 -30 A42 42 0 0 1 14 -46 A34 34 0 0 1 66 -22 A22 22 0 0 1 70 20 Z"
    );
    static readonly SKPath trunkShape = SKPath.ParseSvgPathData("M-7 -4 H7 V26 H-7 Z");
    /// <summary>
    /// The foot of the tree lies at the origin, so scaling lets it grow upwards from the ground.
    /// </summary>
    static readonly SKPath fir = SKPath.ParseSvgPathData("M0 -120 L38 -56 H22 L50 0 H-50 L-22 -56 H-38 Z");
    /// <summary>
    /// The left end at -900 matches SideExtension, but the path doesn't use the constant; a change
    /// to one needs a change to the other.
    /// </summary>
    static readonly SKPath hills = SKPath.ParseSvgPathData(
        "M-900 820 Q-400 760 0 800 Q400 730 900 790 T1920 760 Q2300 740 2820 800 V2000 H-900 Z"
    );

    protected override void Created() => FitToWindow();

    /// <summary>
    /// Repeated in each frame so that the landscape follows a window that changes its size.
    /// </summary>
    protected override void LateFrame() => FitToWindow();

    void FitToWindow() => SetSize(Screen.VisibleWidth, Screen.VisibleHeight);

    protected override void Draw(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, IsDither = true };
        Fill(new SKRect(0, 0, Width, Height), sky);
        // Centers the virtual screen in the window: if the window is 480 units wider, the origin
        // moves 240 to the right. The sky must be painted before this, as its box starts at the
        // corner of the window.
        canvas.Translate((Width - Screen.Width) / 2, (Height - Screen.Height) / 2);

        // The large, faint circle is the glow around the sun, which is painted over it.
        Circle(1250, 470, 190, sun.WithAlpha(0x33));
        Circle(1250, 470, 120, sun.WithAlpha(0xd9));
        Stamp(cloud, 240, 350, 1.1f, Theme.White(0x99));
        Stamp(cloud, 1290, 380, 1, Theme.White(0xb3));
        Peak(1700, 380, 560, Theme.Rgb(0x6a46c4), Theme.Rgb(0x9a74e6));
        Peak(960, 318, 420, Theme.Rgb(0x7a50cc), Theme.Rgb(0xad86ee));
        Peak(-260, 430, 460, Theme.Rgb(0x6a46c4), Theme.Rgb(0x9a74e6));
        Peak(2340, 470, 420, Theme.Rgb(0x7a50cc), Theme.Rgb(0xad86ee));

        // The paint keeps the shader alive.
        using (var colors = grass.CreateShader(new(0, 730, 1, Screen.Height)))
            paint.Shader = colors;
        canvas.DrawPath(hills, paint);
        paint.Shader = null;
        foreach (var (i, x) in treePositions.Index())
        {
            // Trees with an odd index are 1.3 times as large and stand 14 units higher. The one at
            // 1330 has its foot at 786 and its top at 786 - 1.3 * 120 = 630.
            float scale = 1 + i % 2 * 0.3f;
            float foot = 800 - i % 2 * 14;
            Stamp(trunkShape, x, foot, scale, trunkColor);
            Stamp(fir, x, foot, scale, i % 2 == 0 ? Theme.Rgb(0x2fb58f) : Theme.Rgb(0x1f9f86));
        }

        // The road covers y 880 to 1034. The white lines lie just inside its edges, at 880 to 892
        // and 1022 to 1034.
        Strip(880, 154, road);
        Strip(880, 12, Theme.White(0xcc));
        Strip(1022, 12, Theme.White(0xcc));
        paint.Color = Theme.Rgb(0xffd75e);
        // Dashes of 90 units with gaps of 60. Starting at -900, the seventh begins exactly at x 0.
        for (float x = -SideExtension; x < Screen.Width + SideExtension; x += 150)
            canvas.DrawRect(x, 956, 90, 12, paint);

        void Fill(SKRect box, Gradient colors)
        {
            using (var shader = colors.CreateShader(box))
                paint.Shader = shader;
            canvas.DrawRect(box, paint);
            paint.Shader = null;
        }

        void Strip(float top, float height, SKColor color)
        {
            paint.Color = color;
            canvas.DrawRect(-SideExtension, top, Screen.Width + 2 * SideExtension, height, paint);
        }

        void Circle(float x, float y, float radius, SKColor color)
        {
            paint.Color = color;
            canvas.DrawCircle(x, y, radius, paint);
        }

        // Draws a shape that is defined around the origin. Moving before scaling keeps x and y
        // unscaled, and restoring the canvas keeps both from affecting the next shape.
        void Stamp(SKPath shape, float x, float y, float scale, SKColor color)
        {
            canvas.Save();
            canvas.Translate(x, y);
            canvas.Scale(scale);
            paint.Color = color;
            canvas.DrawPath(shape, paint);
            canvas.Restore();
        }

        // Layers a mountain: a dark triangle, a lit left side over it and the snow on top. Most
        // corners are fractions of the width, so mountains of any size keep their look.
        void Peak(float x, float top, float halfWidth, SKColor dark, SKColor light)
        {
            const float foot = 900;
            float height = foot - top;
            Area(dark, (x, top), (x + halfWidth, foot), (x - halfWidth, foot));
            Area(
                light,
                (x, top),
                (x - halfWidth, foot),
                (x - halfWidth * 0.2f, foot),
                (x + halfWidth * 0.07f, top + halfWidth * 0.5f),
                (x - halfWidth * 0.06f, top + halfWidth * 0.32f)
            );
            // The outer corners of the snow lie exactly on the slopes, since a fifth of the way
            // down the triangle is a fifth of its full width. For the peak at 960 they are at x
            // 876 and 1044, y 434.4.
            Area(
                snow,
                (x, top),
                (x + halfWidth * 0.2f, top + height * 0.2f),
                (x + halfWidth * 0.1f, top + height * 0.2f - halfWidth * 0.03f),
                (x + halfWidth * 0.03f, top + height * 0.2f + halfWidth * 0.07f),
                (x - halfWidth * 0.06f, top + height * 0.2f - halfWidth * 0.01f),
                (x - halfWidth * 0.2f, top + height * 0.2f)
            );
        }

        void Area(SKColor color, params (float X, float Y)[] corners)
        {
            using var builder = new SKPathBuilder();
            builder.AddPoly([.. corners.Select(static corner => new SKPoint(corner.X, corner.Y))], close: true);
            using var area = builder.Detach();
            paint.Color = color;
            canvas.DrawPath(area, paint);
        }
    }
}
