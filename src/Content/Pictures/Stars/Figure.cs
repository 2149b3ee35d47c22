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
    public static readonly SKRect Full = SKRect.Create(-84, 0, 568, 1278);
    public static readonly SKRect Face = SKRect.Create(38, 26, 324, 324);

    readonly StarLook look;
    readonly HairShape fringe;
    readonly HairShape back;
    readonly SKColor Hair;
    readonly SKColor HairTip;
    readonly SKColor HairDark;
    readonly SKColor Skin;
    readonly SKColor SkinDark;
    readonly SKColor Lash;
    readonly SKColor Top;
    readonly SKColor Trim;
    readonly SKColor Cloth;
    readonly SKColor Cape;
    readonly Ink front;
    readonly Ink behind;

    Figure(StarLook look)
    {
        this.look = look;
        fringe = Haircuts.Fringes.GetValueOrDefault(look.Fringe) ?? throw Unknown("fringe", look.Fringe);
        back = Haircuts.Backs.GetValueOrDefault(look.Back) ?? throw Unknown("back", look.Back);

        // The awakened costume turns white and gold; its old colour goes into the cape.
        Cape = look.Top;
        (Top, Trim, Cloth) = look.Awake
            ? (Light(look.Top, .84), Rgb("#ffc93d"), look.Top)
            : (look.Top, look.Trim, look.Cloth);

        Hair = look.Hair;
        HairTip = look.Tip ?? Shade(Hair, .1);
        HairDark = Shade(Hair, .3);
        Skin = look.Skin;
        SkinDark = Mix(Skin, Rgb("#d2416a"), .22);
        Lash = Mix(Shade(Hair, .75), Rgb("#1d0f33"), .5);
        front = Down(50, 370, Light(Hair, .1), Hair, HairTip);
        behind = Down(100, 620, Shade(Mix(Hair, HairTip, .3), .26), Shade(HairTip, .12));
    }

    public static Shape Draw(StarLook look)
    {
        var parts = Parts(look);
        return parts.Glory + parts.Hair + parts.Body + parts.Head;
    }

    /// <summary>
    /// The figure from back to front: the glory of an awakened star, the hair behind the body, the body, and the head
    /// with all that it wears.
    /// </summary>
    public static (Shape Glory, Shape Hair, Shape Body, Shape Head) Parts(StarLook look)
    {
        var figure = new Figure(look);
        var head =
            (figure.back.Over is { } over ? Both(Fill(over, figure.front)) : Shape.None)
            + figure.Head()
            + (figure.back.Braid ? figure.Braid() : Shape.None)
            + figure.Extra()
            + (look.Awake ? figure.Crown() : Shape.None);
        return (
            look.Awake ? figure.Glory() : Shape.None,
            figure.Leaning(figure.BackHair()),
            figure.Body(),
            figure.Leaning(head)
        );
    }

    Shape Leaning(Shape shape) => Move(shape, Turn(look.Lean, 200, 370));

    InvalidDataException Unknown(string what, string name) =>
        new($"The look '{look.Sprite}' names the {what} '{name}', which nobody has drawn.");
}
