using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>
/// Draws a person from flat shapes. The face is centered on x = 200. The chin is at y = 342 and the floor at y = 1260.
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

    /// <summary>The names of the moods in the tables. Their indexes are the constants above.</summary>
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

    /// <summary>The part of the drawing that pictures of the whole person show.</summary>
    public static readonly SKRect FullArea = SKRect.Create(-84, 0, 568, 1278);

    /// <summary>The part of the drawing that portraits show.</summary>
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

        // An awakened star wears white and gold. The color of her costume becomes that of the cape.
        capeColor = look.MainColor;
        mainColor = look.IsAwakened ? Lighten(look.MainColor, .84) : look.MainColor;
        trimColor = look.IsAwakened ? Rgb("#ffc93d") : look.TrimColor;
        secondColor = look.IsAwakened ? look.MainColor : look.SecondColor;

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

    public static Shape Draw(StarLook starLook)
    {
        var parts = DrawLayers(starLook);
        return parts.Aura + parts.Hair + parts.Body + parts.Head;
    }

    /// <summary>
    /// Returns the layers of the drawing from back to front: halo and cape of an awakened star, the hair behind the
    /// body, the body, and the head with everything on it.
    /// </summary>
    public static (Shape Aura, Shape Hair, Shape Body, Shape Head) DrawLayers(StarLook starLook)
    {
        var figure = new Figure(starLook);
        var hairOverShoulders = figure.backHair.ShoulderHair is { } path
            ? BothSides(Fill(path, figure.frontHairBrush))
            : Shape.None;
        var braid = figure.backHair.HasBraid ? figure.Braid() : Shape.None;
        var crown = starLook.IsAwakened ? figure.Crown() : Shape.None;
        var head = hairOverShoulders + figure.Head() + braid + figure.Accessory() + crown;
        return (
            starLook.IsAwakened ? figure.Aura() : Shape.None,
            figure.TiltHead(figure.BackHair()),
            figure.Body(),
            figure.TiltHead(head)
        );
    }

    Shape TiltHead(Shape shape) => Transform(shape, Rotate(look.HeadTilt, 200, 370));

    InvalidDataException CreateError(string what, string name) =>
        new($"The look '{look.Sprite}' has an unknown {what}: '{name}'.");
}
