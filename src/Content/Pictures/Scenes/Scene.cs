using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>A wide picture: a place, and who stands in it. A row of scenes.csv; all are drawn 1920 x 1080.</summary>
sealed record Scene(
    string Path,
    string Place,
    SKColor From,
    SKColor To,
    SKColor Ink,
    int Seed,
    string[] Cast,
    int Width
)
{
    public static Scene Read(Sheet.Row row) =>
        new(
            row["path"],
            row["place"],
            row.Color("from") ?? Palette.Night,
            row.Color("to") ?? Palette.Vocal,
            row.Color("ink") ?? Palette.Gold,
            (int)row.Number("seed"),
            row["cast"].Split(' ', StringSplitOptions.RemoveEmptyEntries),
            row["width"] is "" ? 1280 : (int)row.Number("width")
        );

    public Picture Draw(Looks looks)
    {
        var land = new Land(From, To, Ink, new Dice(Seed + 1));
        var place = Place switch
        {
            "stage" => Stage.Draw(),
            "gold" => Stage.Draw(golden: true),
            "casting" => Stage.Draw(golden: true, empty: true),
            "glow" => Move(Stage.Light(golden: true), At(134.4, 135.8), Scale(.86)), // all of it, around the middle
            "floor" => Move(Stage.Floor(golden: true), At(0, -470)),
            "title" => land.Title(),
            "peak" => land.Peak(),
            "city" => land.City(),
            "space" => land.Space(),
            "trail" => land.Trail(),
            "room" => land.Room(),
            "practice" => PracticeRoom.Draw(),
            "rays" => land.Rays(),
            "fair" => land.Fair(),
            _ => throw new InvalidDataException(
                $"The scene '{Path}' names the place '{Place}', which nobody has drawn."
            ),
        };
        return new(
            Width,
            Width * 9 / 16,
            Move(place + Company(looks) + (Place == "title" ? Dusk() : Shape.None), Scale(Width / 1920.0))
        );
    }

    // Hides the feet of the cast, and lets words stand before them.
    static Shape Dusk()
    {
        var dark = Rgb("#1a0a45");
        return Box(0, 800, 1920, 280, 0, Down(800, 1080, (0, dark.WithAlpha(0)), (.5, dark.WithAlpha(219)), (1, dark)));
    }

    // Side by side from the waist up; who stands in the middle is largest and in front.
    Shape Company(Looks looks)
    {
        double size = Cast.Length switch
        {
            1 => 720,
            2 => 660,
            3 => 590,
            < 6 => 520,
            _ => 450,
        };
        return Shape.All(
            Cast.Index()
                .Select(c => (Look: c.Item, Side: c.Index - (Cast.Length - 1) / 2.0))
                .OrderByDescending(c => Math.Abs(c.Side))
                .Select(c =>
                {
                    double width = size * (1 - .075 * Math.Abs(c.Side));
                    double x = 960 + c.Side * size * .59;
                    var figure = Move(
                        Figure.Draw(Wearing(looks, c.Look)),
                        At(x - width / 2, 1080 - width * 1.34),
                        Scale(width / Figure.Full.Width),
                        At(-Figure.Full.Left, 0)
                    );
                    return Shadow(figure, 14, 18, Palette.Night.WithAlpha(120));
                })
        );
    }

    // "00001_mira_a:5" is Mira in the sixth of her moods.
    static StarLook Wearing(Looks looks, string name) =>
        name.Split(':') is [var sprite, var mood] ? looks[sprite] with { Mood = int.Parse(mood) } : looks[name];
}
