/*
 * Builds the tour bus from widgets and a cached drawing, and animates it. Positions are given in
 * coordinates of the virtual screen, and the constructor converts them to offsets from the center
 * of the bus. Everything that sways, namely the drawn body, the driver and the seats, is a child
 * of one widget that Frame moves up and down; the shadow and the wheels are attached to the bus
 * itself and stay on the ground. The wheels turn only while IsDriving is set.
 */
using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Draws the tour bus, with a window for each participant. It sways all the time; its wheels turn while it is driving.
/// </summary>
public sealed class TourBus : Widget
{
    // Position and size of the bus on the virtual screen.
    const float Left = 20;
    const float Top = 330;
    const float BusWidth = 1330;
    const float BusHeight = 640;
    const float RearWheelX = 268;
    const float FrontWheelX = 1060;
    const float WheelY = 888;
    /// <summary>
    /// Left edge of the first seat. Each further seat starts SeatDistance to the right, so the
    /// third one begins at 84 + 2 * 212 = 508.
    /// </summary>
    const float FirstSeatX = 84;
    const float SeatDistance = 212;
    const float SeatTop = 474;
    const float DriverSize = 140;
    const float SwayHeight = 3;
    const float SwaysPerSecond = 0.9f;
    /// <summary>
    /// At 260 degrees per second, a full turn takes about 1.4 seconds.
    /// </summary>
    const float WheelDegreesPerSecond = -260;

    /// <summary>
    /// Moved by Frame. A part must be added here to sway with the bus, and to the bus itself to
    /// stay at its height.
    /// </summary>
    readonly Widget body = new();
    readonly Widget[] wheels = [CreateWheel(), CreateWheel()];

    /// <param name="seats">The slots for the participants, from the back of the bus to the front.</param>
    public TourBus(params ReadOnlySpan<Component> seats)
    {
        SetSize(BusWidth, BusHeight);
        this.With(
            new Shape(1320, 44, Theme.Rgb(0x1a0a45, 0x73)) { IsEllipse = true }.At(ToLocalX(690), ToLocalY(958)),
            body.With(new BusBody(), Driver.At(ToLocalX(1204), ToLocalY(600))),
            wheels[0].At(ToLocalX(RearWheelX), ToLocalY(WheelY)),
            wheels[1].At(ToLocalX(FrontWheelX), ToLocalY(WheelY))
        );
        // Index() works on enumerables, which a span is not, hence the copy to an array.
        foreach (var (i, seat) in seats.ToArray().Index())
        {
            // Widgets are placed by their center, so half the size of a seat is added to its left
            // and top edge.
            float x = ToLocalX(FirstSeatX + TourSeat.SeatWidth / 2 + i * SeatDistance);
            float y = ToLocalY(SeatTop + TourSeat.SeatHeight / 2);
            seat.Object.Position = new(x, y, 0);
            body.With(seat);
        }
        this.AtTopLeft(Left, Top);

        // Convert positions on the virtual screen to positions relative to the center of the bus.
        static float ToLocalX(float x) => x - Left - BusWidth / 2;
        // The virtual screen counts y downwards but widgets count it upwards, so the sign is
        // reversed. The wheels at 888 get 330 + 320 - 888 = -238, below the center.
        static float ToLocalY(float y) => Top + BusHeight / 2 - y;
    }

    /// <summary>
    /// When this is turned off, the wheels keep their last angle while the body goes on swaying.
    /// </summary>
    public bool IsDriving { get; set; }

    /// <summary>The driver. Her full image shows her small, so only a part of it is visible.</summary>
    public Image Driver { get; } =
        new()
        {
            Width = DriverSize,
            Height = DriverSize,
            SourceRect = SKRect.Create(0.13f, 0.555f, 0.74f, 0.329f),
        };

    protected override void Frame()
    {
        // The remainder is taken before the cast to float, so the phase stays between 0 and 1 and
        // doesn't lose precision as the clock grows.
        float swayPhase = (float)(Clock.UnscaledTime * SwaysPerSecond % 1);
        // One phase is half a sine wave: the body rises from 0 to 3 units at phase 0.5 and sinks
        // back to 0. Both ends are equal, so there is no jump when the phase starts over.
        body.Object.Y = SwayHeight * MathF.Abs(MathF.Sin(swayPhase * MathF.PI));
        if (!IsDriving)
            return;
        var rotation = new Vector3(0, 0, (float)(Clock.UnscaledTime * WheelDegreesPerSecond % 360));
        foreach (var wheel in wheels)
            wheel.Object.EulerAngles = rotation;
    }

    /// <summary>
    /// The star makes the rotation visible; the two round shapes look the same at any angle.
    /// </summary>
    static Widget CreateWheel() =>
        new Widget().With(
            new Shape(140, 140, Theme.TextColor, Shape.Round),
            new Shape(80, 80, SKColors.White, Shape.Round),
            new Icon("star", 58, Theme.Gold)
        );

    /// <summary>The static parts of the bus: the luggage on the roof, the body and the window of the driver.</summary>
    sealed class BusBody : CachedDrawing
    {
        static readonly Gradient bodyGradient = new(
            180,
            (0, Theme.Rgb(0xff9fcf)),
            (0.3f, Theme.Rgb(0xff5fa8)),
            (1, Theme.Rgb(0xe63487))
        );

        /// <summary>
        /// Painted before the body. The pieces reach down to y 430 while the body starts at 424, so
        /// the body covers their lower edge and no gap shows.
        /// </summary>
        static readonly (string Path, SKColor Color)[] luggage =
        [
            ("M176 364 H294 A16 16 0 0 1 310 380 V430 H160 V380 A16 16 0 0 1 176 364 Z", Theme.Rgb(0x6a46e0)),
            ("M191 364 V345 H279 V364 H269 V355 H201 V364 Z", Theme.Rgb(0x4a2aa8)),
            ("M344 346 H420 A14 14 0 0 1 434 360 V430 H330 V360 A14 14 0 0 1 344 346 Z", Theme.TextColor),
            ("M382 362 A30 30 0 1 0 382 422 A30 30 0 1 0 382 362 Z", Theme.Rgb(0x5a4b8f)),
            ("M466 380 H608 A14 14 0 0 1 622 394 V430 H452 V394 A14 14 0 0 1 466 380 Z", Theme.Elements.Session),
            ("M654 352 H718 A14 14 0 0 1 732 366 V430 H640 V366 A14 14 0 0 1 654 352 Z", Theme.SuccessColor),
            ("M680 352 H692 V430 H680 Z", Theme.White(0x99)),
            ("M136 430 V398 H144 V400 H776 V398 H784 V430 H776 V409 H144 V430 Z", SKColors.White),
        ];

        static readonly SKPath shell = SKPath.ParseSvgPathData(
            "M120 424 H1150 C1250 424 1310 520 1326 660 L1334 790 C1336 846 1316 870 1270 870 H112 C72 870 48 846 48 806 V496 C48 452 76 424 120 424 Z"
        );
        static readonly SKPath belly = SKPath.ParseSvgPathData(
            "M48 704 H1329 L1334 790 C1336 846 1316 870 1270 870 H112 C72 870 48 846 48 806 Z"
        );
        static readonly SKPath stripe = SKPath.ParseSvgPathData("M48 694 H1328.4 L1329.5 712 H48 Z");
        static readonly SKPath window = SKPath.ParseSvgPathData(
            "M1140 466 C1220 470 1262 540 1276 660 Q1277 674 1262 674 H1158 Q1140 674 1140 656 Z"
        );
        static readonly SKPath lamp = SKPath.ParseSvgPathData(
            "M1316 742 A16 30 0 1 0 1316 802 A16 30 0 1 0 1316 742 Z"
        );

        public BusBody() => SetSize(BusWidth, BusHeight);

        protected override void Draw(SKCanvas canvas)
        {
            // The paths use coordinates of the virtual screen, so the canvas is shifted to put the
            // top left corner of the bus, (20, 330), at its origin.
            canvas.Translate(-Left, -Top);
            using var pen = new SKPaint { IsAntialias = true };
            foreach (var (path, color) in luggage)
            {
                using var piece = SKPath.ParseSvgPathData(path);
                Fill(piece, color);
            }
            // The paint keeps the shader alive.
            using (var colors = bodyGradient.CreateShader(shell.Bounds))
                pen.Shader = colors;
            // Skia applies the alpha of the paint to a shader too. The last piece of luggage is
            // opaque white, which keeps the gradient opaque.
            canvas.DrawPath(shell, pen);
            // A shader takes precedence over the color of the paint, so the fills below would show
            // the gradient if it stayed set.
            pen.Shader = null;
            Fill(belly, SKColors.White);
            Fill(stripe, Theme.Gold);
            Fill(window, Theme.Rgb(0xc9f0ff));
            Fill(lamp, Theme.Rgb(0xffe27a));
            // Cuts a dark half circle above each wheel. Its radius of 86 leaves 16 units around a
            // wheel of radius 70. The path is formatted with the invariant culture, since a
            // decimal comma would change its meaning.
            foreach (float x in (ReadOnlySpan<float>)[RearWheelX, FrontWheelX])
            {
                using var arch = SKPath.ParseSvgPathData(
                    FormattableString.Invariant($"M{x - 86} 870 A86 86 0 0 1 {x + 86} 870 Z")
                );
                Fill(arch, Theme.Rgb(0xa81f66));
            }
            // The outline of the window comes last because it switches the pen to strokes; a later
            // Fill would only draw outlines.
            pen.Color = SKColors.White;
            pen.IsStroke = true;
            pen.StrokeWidth = 9;
            canvas.DrawPath(window, pen);

            void Fill(SKPath area, SKColor color)
            {
                pen.Color = color;
                canvas.DrawPath(area, pen);
            }
        }
    }
}
