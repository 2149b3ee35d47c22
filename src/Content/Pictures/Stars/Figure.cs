using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>
/// One idol, drawn as flat shapes. x = 200 is the middle of the face, y = 342 the chin, y = 1260 the floor.
/// </summary>
sealed partial class Figure
{
    public const int Smile = 0;
    public const int Laugh = 1;
    public const int Cool = 2;
    public const int Wink = 3;
    public const int Gentle = 4;
    public const int Joy = 5;
    public const int Worry = 6;
    public const int Surprise = 7;
    public const int Pout = 8;

    /// <summary>How tables call the moods, in their order.</summary>
    public static readonly string[] Moods =
    [
        "smile",
        "laugh",
        "cool",
        "wink",
        "gentle",
        "joy",
        "worry",
        "surprise",
        "pout",
    ];

    /// <summary>What the pictures show of the one drawing.</summary>
    public static readonly SKRect FullArea = SKRect.Create(-84, 0, 568, 1278);
    public static readonly SKRect FaceArea = SKRect.Create(38, 26, 324, 324);

    readonly StarLook look;
    readonly HairShape fringe;
    readonly HairShape backHair;
    readonly SKColor hairColor;
    readonly SKColor hairTipColor;
    readonly SKColor darkHairColor;
    readonly SKColor skinColor;
    readonly SKColor darkSkinColor;
    readonly SKColor lashColor;
    readonly SKColor mainColor;
    readonly SKColor trimColor;
    readonly SKColor secondColor;
    readonly SKColor capeColor;
    readonly Brush frontHairBrush;
    readonly Brush backHairBrush;

    Figure(StarLook look)
    {
        this.look = look;
        fringe = Haircuts.Fringes.GetValueOrDefault(look.Fringe) ?? throw CreateError("fringe", look.Fringe);
        backHair = Haircuts.Backs.GetValueOrDefault(look.Back) ?? throw CreateError("back", look.Back);

        // The awakened costume turns white and gold; its old colour goes into the cape.
        capeColor = look.MainColor;
        (mainColor, trimColor, secondColor) = look.IsAwakened
            ? (Lighten(look.MainColor, .84), Rgb("#ffc93d"), look.MainColor)
            : (look.MainColor, look.TrimColor, look.SecondColor);

        hairColor = look.HairColor;
        hairTipColor = look.HairTipColor ?? Darken(hairColor, .1);
        darkHairColor = Darken(hairColor, .3);
        skinColor = look.SkinColor;
        darkSkinColor = Mix(skinColor, Rgb("#d2416a"), .22);
        lashColor = Mix(Darken(hairColor, .75), Rgb("#1d0f33"), .5);
        frontHairBrush = VerticalGradient(50, 370, Lighten(hairColor, .1), hairColor, hairTipColor);
        backHairBrush = VerticalGradient(
            100,
            620,
            Darken(Mix(hairColor, hairTipColor, .3), .26),
            Darken(hairTipColor, .12)
        );
    }

    public static Shape Draw(StarLook look)
    {
        var parts = DrawLayers(look);
        return parts.Glory + parts.Hair + parts.Body + parts.Head;
    }

    /// <summary>
    /// The figure from back to front: the glory of an awakened star, the hair behind the body, the body, and the head
    /// with all that it wears.
    /// </summary>
    public static (Shape Glory, Shape Hair, Shape Body, Shape Head) DrawLayers(StarLook look)
    {
        var figure = new Figure(look);
        var hairOverShoulders =
            (figure.backHair.ShoulderHair is { } path ? BothSides(Fill(path, figure.frontHairBrush)) : Shape.None)
            + figure.Head()
            + (figure.backHair.HasBraid ? figure.Braid() : Shape.None)
            + figure.Accessory()
            + (look.IsAwakened ? figure.Crown() : Shape.None);
        return (
            look.IsAwakened ? figure.Aura() : Shape.None,
            figure.TiltHead(figure.BackHair()),
            figure.Body(),
            figure.TiltHead(hairOverShoulders)
        );
    }

    Shape TiltHead(Shape shape) => Transform(shape, Rotate(look.HeadTilt, 200, 370));

    InvalidDataException CreateError(string what, string name) =>
        new($"The look '{look.Sprite}' names the {what} '{name}', which nobody has drawn.");
}
