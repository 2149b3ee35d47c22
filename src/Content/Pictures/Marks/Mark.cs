using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>An icon in an atlas, such as an item or the symbol of a button. Each is a row of marks.csv.</summary>
/// <param name="Atlas">Name of the atlas.</param>
/// <param name="Sprite">Name of the icon in the atlas.</param>
/// <param name="Form">What to draw, one of the names that <see cref="Draw"/> knows.</param>
/// <param name="Icon">The symbol on it. Some forms use this column for a variant.</param>
/// <param name="Level">Size, rank or frame, depending on the form.</param>
sealed record Mark(string Atlas, string Sprite, string Form, string Icon, SKColor Color, int Level)
{
    public static Mark Read(Sheet.Row row) =>
        new(
            row["atlas"],
            row["sprite"],
            row["form"],
            row["icon"],
            row.GetColor("color") ?? Palette.Violet,
            (int)row.GetNumber("level")
        );

    public Picture Draw(Looks looks) =>
        Form switch
        {
            "empty" => new(8, 8, Shape.None),
            "icon" => CreateIcon(Items.Plain(Icon, Color)),
            "disc" => CreateIcon(Items.Disc(Icon, Color)),
            "coin" => CreateIcon(Items.Coin(Icon, Color)),
            "gem" => CreateIcon(Items.Gem(Color)),
            "stone" => CreateIcon(Items.Stone(Icon, Color, Level)),
            "stones" => CreateIcon(Items.Stones()),
            "ticket" => CreateIcon(Items.Ticket(Icon, Color)),
            "bottle" => CreateIcon(Items.Bottle(Icon, Color)),
            "lamp" => CreateIcon(Items.Lamp(Icon, Color)),
            "snacks" => CreateIcon(Items.Snacks(Icon, Color)),
            "box" => CreateIcon(Items.Present(Icon, Color)),
            "open_box" => CreateIcon(Items.OpenPresent(Icon, Color)),
            "heap" => CreateIcon(Items.Heap(Icon, Color, Level)),
            "sleeve" => CreateIcon(Items.Record(Color)),
            "skill" => CreateIcon(Badges.Skill(Icon, Color)),
            "grade" => CreateIcon(Letters.Grade(Icon)),
            "medal" => CreateIcon(Badges.Medal(Color, Level)),
            "shield" => CreateIcon(Badges.Shield(Icon, Color)),
            "planet" => new(
                PlanetSize,
                PlanetSize,
                Shapes.Transform(Planets.Draw(Icon, Color), Shapes.Scale(PlanetSize / 400.0))
            ),
            "nobody" => CreateIcon(Badges.EmptySlot(Icon)),
            "stars" => Badges.Stars(Level, isAwakened: Icon == "awake"),
            "panel" => Badges.Panel(Color),
            "ribbon" => Badges.Ribbon(Color),
            "lesson" => new(Lesson.Size, Lesson.Size, Lesson.Draw(Icon, Level)),
            "walker" => new(
                PixelPortrait.Size,
                PixelPortrait.Size,
                PixelPortrait.Draw(looks[LobbyCharacter], Icon, Level)
            ),
            _ => throw new InvalidDataException(
                $"The icon '{Sprite}' has the form '{Form}'. Use one of those in Mark.cs, or add it there."
            ),
        };

    /// <summary>The character who walks through the lobby as pixel art.</summary>
    const string LobbyCharacter = "00220_ivy_a";

    /// <summary>The atlas with the symbols of the user interface. Screens show almost all of them small.</summary>
    const string InterfaceAtlas = "Atlas_ZQ3_NewMainScene";

    const int SmallSize = 128;
    const int LargeSize = 320;
    const int PlanetSize = 512;

    /// <summary>
    /// Whether a screen shows the icon large: the medal of a new tier, the gem on the card of a casting, an item on a
    /// card of the shop, or a lucky box.
    /// </summary>
    bool IsLarge => Form is "medal" or "gem" || Atlas != InterfaceAtlas;

    /// <summary>Scales a drawing from a box of 100 x 100 to the size of the icon.</summary>
    Picture CreateIcon(Shape shape)
    {
        int size = IsLarge ? LargeSize : SmallSize;
        return new(size, size, Shapes.Transform(shape, Shapes.Scale(size / 100.0)));
    }
}
