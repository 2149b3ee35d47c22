using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>One small picture of an atlas, such as an item or a button's mark: a row of marks.csv.</summary>
sealed record Mark(string Atlas, string Sprite, string Form, string Icon, SKColor Color, int Level)
{
    public static Mark Read(Sheet.Row row) =>
        new(
            row["atlas"],
            row["sprite"],
            row["form"],
            row["icon"],
            row.Color("color") ?? Palette.Violet,
            (int)row.Number("level")
        );

    public Picture Draw(Looks looks) =>
        Form switch
        {
            "empty" => new(8, 8, Shape.None) { IsEmpty = true },
            "icon" => Boxed(Items.Plain(Icon, Color)),
            "disc" => Boxed(Items.Disc(Icon, Color)),
            "coin" => Boxed(Items.Coin(Icon, Color)),
            "gem" => Boxed(Items.Gem(Color)),
            "stone" => Boxed(Items.Stone(Icon, Color, Level)),
            "stones" => Boxed(Items.Stones()),
            "ticket" => Boxed(Items.Ticket(Icon, Color)),
            "bottle" => Boxed(Items.Bottle(Icon, Color)),
            "box" => Boxed(Items.Present(Icon, Color)),
            "large_box" => Boxed(Items.Present(Icon, Color), LargeSize),
            "open_box" => Boxed(Items.OpenPresent(Icon, Color), LargeSize),
            "heap" => Boxed(Items.Heap(Icon, Color, Level)),
            "sleeve" => Boxed(Items.Record(Color)),
            "skill" => Boxed(Badges.Skill(Icon, Color)),
            "grade" => Boxed(Letters.Grade(Icon)),
            "medal" => Boxed(Badges.Medal(Color, Level)),
            "shield" => Boxed(Badges.Shield(Icon, Color)),
            "planet" => new(
                PlanetSize,
                PlanetSize,
                Shapes.Move(Planets.Draw(Icon, Color), Shapes.Scale(PlanetSize / 400.0))
            ),
            "nobody" => Boxed(Badges.Nobody(Icon)),
            "stars" => Badges.Stars(Level, awake: Icon == "awake"),
            "panel" => Badges.Panel(Color),
            "ribbon" => Badges.Ribbon(Color),
            "lesson" => new(Lesson.Size, Lesson.Size, Lesson.Draw(Icon, Level)),
            "walker" => new(PixelPortrait.Size, PixelPortrait.Size, PixelPortrait.Draw(looks[LittleStar], Icon, Level)),
            _ => throw new InvalidDataException(
                $"The mark '{Sprite}' names the form '{Form}', which nobody has drawn."
            ),
        };

    const string LittleStar = "00220_ivy_a"; // walks about in the lobby

    const int Size = 128;
    const int LargeSize = 320;
    const int PlanetSize = 512;

    // Most marks are drawn in a box of 100.
    static Picture Boxed(Shape shape, int size = Size) =>
        new(size, size, Shapes.Move(shape, Shapes.Scale(size / 100.0)));
}
