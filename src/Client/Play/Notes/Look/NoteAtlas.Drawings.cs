/*
 * Declares the sprites for note heads, joints and lights as static fields. Initializing them draws
 * nothing: AddDrawing only stores the bounds and a callback in the list, and the first access to
 * Image arranges the drawings and runs the callbacks with one Pen. A drawing that is added after
 * that access never gets a place in the atlas. Coordinates are in units of the lanes with y up,
 * and whatever a callback paints outside its bounds is clipped.
 */
using SkiaSharp;

namespace Velmora;

// The drawings of the atlas. Each of them is drawn only once.
partial class NoteAtlas
{
    // Has to be initialized before the fields below, which add their drawings to it.
    static readonly List<(NoteSprite Sprite, Action<Pen> Draw)> drawings = [];

    /// <summary>Margin around the head of a note for its glow and its shadow.</summary>
    const float GlowMargin = 0.3f;

    static readonly SKColor shadow = Theme.Rgb(0x04011a, 140);

    // Heads of notes. Those with a golden rim have a twin.
    public static readonly NoteSprites Tap = CreateHead(NoteShapes.Key, NoteShapes.TapIcon, NoteColors.Tap);
    public static readonly NoteSprites TapTwin = CreateHead(
        NoteShapes.Key,
        NoteShapes.TapIcon,
        NoteColors.Tap,
        isTwin: true
    );
    /// <summary>
    /// There is no sprite that points right. NoteSprite.Draw can mirror this one instead.
    /// </summary>
    public static readonly NoteSprites Left = CreateHead(NoteShapes.Left, NoteShapes.LeftIcon, NoteColors.Flick);
    public static readonly NoteSprites LeftTwin = CreateHead(
        NoteShapes.Left,
        NoteShapes.LeftIcon,
        NoteColors.Flick,
        isTwin: true
    );
    public static readonly NoteSprites Up = CreateHead(NoteShapes.Up, NoteShapes.UpIcon, NoteColors.Flick);
    /// <summary>
    /// The dark icon applies only to the normal sprite. The locked one has a white icon like other
    /// heads.
    /// </summary>
    public static readonly NoteSprites SuperFlick = CreateHead(
        NoteShapes.SuperFlick,
        NoteShapes.SuperFlickIcon,
        NoteColors.SuperFlick,
        iconColor: NoteColors.SuperFlick.Dark
    );
    public static readonly NoteSprites SuperFlickTwin = CreateHead(
        NoteShapes.SuperFlick,
        NoteShapes.SuperFlickIcon,
        NoteColors.SuperFlick,
        isTwin: true,
        iconColor: NoteColors.SuperFlick.Dark
    );
    /// <summary>
    /// Held notes have a third sprite for the time after a release or miss. Inactive is null for
    /// heads without it.
    /// </summary>
    public static readonly NoteSprites Long = CreateHead(
        NoteShapes.Key,
        NoteShapes.LongIcon,
        NoteColors.Long,
        hasInactiveSprite: true
    );
    public static readonly NoteSprites LongTwin = CreateHead(
        NoteShapes.Key,
        NoteShapes.LongIcon,
        NoteColors.Long,
        isTwin: true,
        hasInactiveSprite: true
    );
    public static readonly NoteSprites Slide = CreateHead(
        NoteShapes.Key,
        NoteShapes.SlideIcon,
        NoteColors.Slide,
        hasInactiveSprite: true
    );
    public static readonly NoteSprites SlideTwin = CreateHead(
        NoteShapes.Key,
        NoteShapes.SlideIcon,
        NoteColors.Slide,
        isTwin: true,
        hasInactiveSprite: true
    );
    public static readonly NoteSprites Vibrato = CreateHead(
        NoteShapes.Key,
        NoteShapes.VibratoIcon,
        NoteColors.Vibrato,
        hasInactiveSprite: true
    );
    public static readonly NoteSprites VibratoTwin = CreateHead(
        NoteShapes.Key,
        NoteShapes.VibratoIcon,
        NoteColors.Vibrato,
        isTwin: true,
        hasInactiveSprite: true
    );

    // The ends of held notes.
    public static readonly NoteSprites LongJoint = CreateJoint(NoteColors.Long);
    public static readonly NoteSprites SlideJoint = CreateJoint(NoteColors.Slide);
    public static readonly NoteSprites VibratoJoint = CreateJoint(NoteColors.Vibrato);

    // White drawings, which can be tinted in any color.
    public static readonly NoteSprite Star = AddDrawing(
        SKRect.Create(-0.17f, -0.17f, 0.34f, 0.34f),
        static pen => pen.Fill(NoteShapes.Star(0.15f), SKColors.White)
    );
    /// <summary>
    /// The box leaves about 0.4 units around the capsule, four times the blur of 0.1, so the clip
    /// does not visibly cut the glow.
    /// </summary>
    public static readonly NoteSprite Glow = AddDrawing(
        SKRect.Create(-0.9f, -0.7f, 1.8f, 1.4f),
        static pen => pen.Glow(NoteShapes.Capsule(1, 0.58f), SKColors.White, 0.1f)
    );
    /// <summary>
    /// DrawSoftBox takes its soft edges from this drawing and enlarges boxes by 0.18 for them, so
    /// changes to the size or blur affect it too.
    /// </summary>
    public static readonly NoteSprite Soft = AddDrawing(
        SKRect.Create(-0.4f, -0.4f, 0.8f, 0.8f),
        static pen => pen.Glow(NoteShapes.Capsule(0.4f, 0.4f), SKColors.White, 0.07f)
    );

    /// <summary>A beam of light with soft sides that fades out towards its upper end.</summary>
    public static readonly NoteSprite Beam = AddDrawing(
        SKRect.Create(-0.5f, 0, 1, 1),
        static pen =>
        {
            // The capsule is 4 units high and centered at the origin, so it spans y from -2 to 2.
            // The clip to 0 to 1 keeps only its straight sides, not its round ends.
            pen.Glow(NoteShapes.Capsule(0.86f, 4), SKColors.White, 0.02f);
            // Has to follow the glow, because it only lowers the opacity of what is already drawn,
            // down to 0 at y = 1.
            pen.FadeUp(SKRect.Create(-0.5f, 0, 1, 1));
        }
    );

    /// <summary>
    /// A light stick of the audience with its lower end at the origin. It can be tinted in any color.
    /// </summary>
    public static readonly NoteSprite LightStick = AddDrawing(
        SKRect.Create(-0.17f, -0.15f, 0.34f, 0.72f),
        static pen =>
        {
            pen.Glow(NoteShapes.Capsule(0.05f, 0.4f, 0, 0.2f), SKColors.White.WithAlpha(200), 0.06f, larger: 0.03f);
            pen.Fill(NoteShapes.Capsule(0.05f, 0.4f, 0, 0.2f), SKColors.White);
        }
    );

    /// <summary>
    /// Adds two or three drawings of the same shape that differ in color. The locked sprite keeps
    /// the rim of a twin, so twins stay recognizable while types are hidden. The inactive sprite
    /// gets the same pale rim with or without a twin.
    /// </summary>
    static NoteSprites CreateHead(
        SKPath shape,
        SKPath icon,
        NoteColors colors,
        bool isTwin = false,
        bool hasInactiveSprite = false,
        SKColor? iconColor = null
    )
    {
        var rim = isTwin ? Theme.Notes.TwinRim : SKColors.White;
        return new(
            Draw(colors, rim, iconColor),
            Draw(NoteColors.Locked, rim),
            hasInactiveSprite ? Draw(NoteColors.Inactive, NoteColors.Inactive.Light) : null
        );

        NoteSprite Draw(NoteColors noteColors, SKColor rimColor, SKColor? customIconColor = null)
        {
            // SKRect is a struct, so inflating this copy leaves the shape unchanged.
            var box = shape.Bounds;
            box.Inflate(GlowMargin, GlowMargin);
            // The callback holds on to the paths until Image is first read, so they must not be
            // changed or disposed before then.
            return AddDrawing(
                box,
                pen =>
                {
                    const float thickness = Theme.Notes.HeadThickness;
                    // Painted from back to front: shadow, glow, lower edge, surface, rim, icon.
                    // Each step covers parts of the earlier ones, so the order matters. The shadow
                    // lies 0.07 lower than the lowest copy of the edge and shows below it.
                    pen.Fill(shape, shadow, down: thickness + 0.07f);
                    pen.Glow(shape, noteColors.Color.WithAlpha(190), blur: 0.09f, larger: 0.05f);
                    // The visible edge of the note consists of copies, the lowest first.
                    for (float down = thickness; down > 0.01f; down -= thickness / 8)
                        pen.Fill(shape, noteColors.Dark, down);
                    // Stops count from the upper edge: Light for the first 10% of the height, a
                    // blend to Color at the middle, and plain Color below.
                    pen.Shade(shape, (0.1f, noteColors.Light), (0.5f, noteColors.Color), (1, noteColors.Color));
                    pen.Rim(shape, rimColor, Theme.Notes.HeadRimWidth);
                    pen.Fill(icon, customIconColor ?? SKColors.White);
                }
            );
        }
    }

    /// <summary>
    /// Joints have neither rim variants nor icons, and their inactive sprite is always present.
    /// </summary>
    static NoteSprites CreateJoint(NoteColors colors)
    {
        return new(Draw(colors), Draw(NoteColors.Locked), Draw(NoteColors.Inactive));

        static NoteSprite Draw(NoteColors noteColors) =>
            AddDrawing(
                SKRect.Create(-0.35f, -0.23f, 0.7f, 0.4f),
                pen =>
                {
                    // This copy reaches down to -0.12 - 0.07 = -0.19, which is why the box extends
                    // further down (-0.23) than up (0.17).
                    pen.Fill(NoteShapes.Capsule(0.62f, 0.24f), noteColors.Dark, down: 0.07f);
                    pen.Fill(
                        NoteShapes.Capsule(0.62f, 0.24f),
                        noteColors == NoteColors.Inactive ? noteColors.Light : SKColors.White
                    );
                    // Smaller than the capsule below it by 0.1 in both directions, which leaves a
                    // border 0.05 wide.
                    pen.Fill(NoteShapes.Capsule(0.52f, 0.14f), noteColors.Color);
                }
            );
    }
}
