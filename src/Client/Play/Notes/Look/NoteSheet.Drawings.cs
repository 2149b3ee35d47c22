using SkiaSharp;

namespace Velmora;

// How each note is drawn, once, onto the sheet from which all are copied.
partial class NoteSheet
{
    static readonly List<(NoteSprite Sprite, Action<Pen> Draw)> drawings = []; // stands before all that add to it

    /// <summary>How far glow and shadow reach beyond a key.</summary>
    const float Halo = 0.3f;

    static readonly SKColor shadow = Theme.Rgb(0x04011a, 140);

    // What is hit at its moment, or held from there on. Those with a golden rim have a twin.
    public static readonly NoteLook Tap = Key(NoteShapes.Key, NoteShapes.TapMark, NoteColors.Tap);
    public static readonly NoteLook TapTwin = Key(NoteShapes.Key, NoteShapes.TapMark, NoteColors.Tap, isTwin: true);
    public static readonly NoteLook Left = Key(NoteShapes.Left, NoteShapes.LeftMark, NoteColors.Flick);
    public static readonly NoteLook LeftTwin = Key(
        NoteShapes.Left,
        NoteShapes.LeftMark,
        NoteColors.Flick,
        isTwin: true
    );
    public static readonly NoteLook Up = Key(NoteShapes.Up, NoteShapes.UpMark, NoteColors.Flick);
    public static readonly NoteLook UpTwin = Key(NoteShapes.Up, NoteShapes.UpMark, NoteColors.Flick, isTwin: true);
    public static readonly NoteLook Swing = Key(
        NoteShapes.Swing,
        NoteShapes.SwingMark,
        NoteColors.SuperFlick,
        ink: NoteColors.SuperFlick.Deep
    );
    public static readonly NoteLook SwingTwin = Key(
        NoteShapes.Swing,
        NoteShapes.SwingMark,
        NoteColors.SuperFlick,
        isTwin: true,
        ink: NoteColors.SuperFlick.Deep
    );
    public static readonly NoteLook Long = Key(NoteShapes.Key, NoteShapes.LongMark, NoteColors.Long, fades: true);
    public static readonly NoteLook LongTwin = Key(
        NoteShapes.Key,
        NoteShapes.LongMark,
        NoteColors.Long,
        isTwin: true,
        fades: true
    );
    public static readonly NoteLook Slide = Key(NoteShapes.Key, NoteShapes.SlideMark, NoteColors.Slide, fades: true);
    public static readonly NoteLook SlideTwin = Key(
        NoteShapes.Key,
        NoteShapes.SlideMark,
        NoteColors.Slide,
        isTwin: true,
        fades: true
    );
    public static readonly NoteLook Vibrato = Key(
        NoteShapes.Key,
        NoteShapes.VibratoMark,
        NoteColors.Vibrato,
        fades: true
    );
    public static readonly NoteLook VibratoTwin = Key(
        NoteShapes.Key,
        NoteShapes.VibratoMark,
        NoteColors.Vibrato,
        isTwin: true,
        fades: true
    );

    /// <summary>The ends of what is held.</summary>
    public static readonly NoteLook LongJoint = Joint(NoteColors.Long);
    public static readonly NoteLook SlideJoint = Joint(NoteColors.Slide);
    public static readonly NoteLook VibratoJoint = Joint(NoteColors.Vibrato);

    // White, to be drawn in any colour.
    public static readonly NoteSprite Star = Add(
        SKRect.Create(-0.17f, -0.17f, 0.34f, 0.34f),
        static pen => pen.Fill(NoteShapes.Star(0.15f), SKColors.White)
    );
    public static readonly NoteSprite Glow = Add(
        SKRect.Create(-0.9f, -0.7f, 1.8f, 1.4f),
        static pen => pen.Glow(NoteShapes.Pill(1, 0.58f), SKColors.White, 0.1f)
    );
    public static readonly NoteSprite Soft = Add(
        SKRect.Create(-0.4f, -0.4f, 0.8f, 0.8f),
        static pen => pen.Glow(NoteShapes.Pill(0.4f, 0.4f), SKColors.White, 0.07f)
    );

    /// <summary>Light that is strong below and gone above, with soft sides.</summary>
    public static readonly NoteSprite Beam = Add(
        SKRect.Create(-0.5f, 0, 1, 1),
        static pen =>
        {
            pen.Glow(NoteShapes.Pill(0.86f, 4), SKColors.White, 0.02f);
            pen.FadeUp(SKRect.Create(-0.5f, 0, 1, 1));
        }
    );

    /// <summary>A light stick of the audience, from the hand up; a white core that takes a colour.</summary>
    public static readonly NoteSprite Stick = Add(
        SKRect.Create(-0.17f, -0.15f, 0.34f, 0.72f),
        static pen =>
        {
            pen.Glow(NoteShapes.Pill(0.05f, 0.4f, 0, 0.2f), SKColors.White.WithAlpha(200), 0.06f, larger: 0.03f);
            pen.Fill(NoteShapes.Pill(0.05f, 0.4f, 0, 0.2f), SKColors.White);
        }
    );

    static NoteLook Key(
        SKPath shape,
        SKPath mark,
        NoteColors colors,
        bool isTwin = false,
        bool fades = false,
        SKColor? ink = null
    )
    {
        var rim = isTwin ? Theme.Notes.TwinRim : SKColors.White;
        return new(
            Draw(colors, rim, ink),
            Draw(NoteColors.Locked, rim),
            fades ? Draw(NoteColors.Inactive, NoteColors.Inactive.Light) : null
        );

        NoteSprite Draw(NoteColors tones, SKColor edge, SKColor? marks = null)
        {
            var box = shape.Bounds;
            box.Inflate(Halo, Halo);
            return Add(
                box,
                pen =>
                {
                    const float thick = Theme.Notes.HeadEdge;
                    pen.Fill(shape, shadow, down: thick + 0.07f);
                    pen.Glow(shape, tones.Color.WithAlpha(190), blur: 0.09f, larger: 0.05f);
                    for (float down = thick; down > 0.01f; down -= thick / 8)
                        pen.Fill(shape, tones.Deep, down);
                    pen.Shade(shape, (0.1f, tones.Light), (0.5f, tones.Color), (1, tones.Color));
                    pen.Rim(shape, edge, Theme.Notes.HeadRim);
                    pen.Fill(mark, marks ?? SKColors.White);
                }
            );
        }
    }

    static NoteLook Joint(NoteColors colors)
    {
        return new(Draw(colors), Draw(NoteColors.Locked), Draw(NoteColors.Inactive));

        static NoteSprite Draw(NoteColors tones) =>
            Add(
                SKRect.Create(-0.35f, -0.23f, 0.7f, 0.4f),
                pen =>
                {
                    pen.Fill(NoteShapes.Pill(0.62f, 0.24f), tones.Deep, down: 0.07f);
                    pen.Fill(
                        NoteShapes.Pill(0.62f, 0.24f),
                        tones == NoteColors.Inactive ? tones.Light : SKColors.White
                    );
                    pen.Fill(NoteShapes.Pill(0.52f, 0.14f), tones.Color);
                }
            );
    }
}
