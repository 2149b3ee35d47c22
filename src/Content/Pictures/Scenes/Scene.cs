using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>A wide picture: a place, and who stands in it. A row of scenes.csv; all are drawn 1920 x 1080.</summary>
sealed record Scene(
    string Path,
    string Place,
    SKColor FromColor,
    SKColor ToColor,
    SKColor LightColor,
    int Seed,
    string[] Cast,
    int Width
)
{
    public static Scene Read(Sheet.Row row) =>
        new(
            row["path"],
            row["place"],
            row.GetColor("from") ?? Palette.Night,
            row.GetColor("to") ?? Palette.Vocal,
            row.GetColor("ink") ?? Palette.Gold,
            (int)row.GetNumber("seed"),
            row["cast"].Split(' ', StringSplitOptions.RemoveEmptyEntries),
            row["width"] is "" ? 1280 : (int)row.GetNumber("width")
        );

    public Picture Draw(Looks looks)
    {
        var landscape = new Landscape(FromColor, ToColor, LightColor, new SeededRandom(Seed + 1));
        var place = Place switch
        {
            "stage" => Stage.Draw(),
            "gold" => Stage.Draw(isGolden: true),
            "casting" => Stage.Draw(isGolden: true, isEmpty: true),
            "glow" => Transform(Stage.Backlight(isGolden: true), Translate(134.4, 135.8), Scale(.86)), // all of it, around the middle
            "floor" => Transform(Stage.Floor(isGolden: true), Translate(0, -470)),
            "title" => landscape.Title(),
            "peak" => landscape.Peak(),
            "city" => landscape.City(),
            "space" => landscape.Space(),
            "trail" => landscape.Trail(),
            "room" => landscape.Room(),
            "practice" => PracticeRoom.Draw(),
            "rays" => landscape.Rays(),
            "fair" => landscape.Fair(),
            _ => throw new InvalidDataException(
                $"The scene '{Path}' names the place '{Place}', which nobody has drawn."
            ),
        };
        return new(
            Width,
            Width * 9 / 16,
            Transform(
                place + DrawCast(looks) + (Place == "title" ? TextBackground() : Shape.None),
                Scale(Width / 1920.0)
            )
        );
    }

    // Hides the feet of the cast, and lets words stand before them.
    static Shape TextBackground()
    {
        var dark = Rgb("#1a0a45");
        return Box(
            0,
            800,
            1920,
            280,
            0,
            VerticalGradient(800, 1080, (0, dark.WithAlpha(0)), (.5, dark.WithAlpha(219)), (1, dark))
        );
    }

    // Side by side from the waist up; who stands in the middle is largest and in front.
    Shape DrawCast(Looks looks)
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
                .Select(character => (Look: character.Item, Side: character.Index - (Cast.Length - 1) / 2.0))
                .OrderByDescending(character => Math.Abs(character.Side))
                .Select(character =>
                {
                    double width = size * (1 - .075 * Math.Abs(character.Side));
                    double x = 960 + character.Side * size * .59;
                    var figure = Transform(
                        Figure.Draw(GetLook(looks, character.Look)),
                        Translate(x - width / 2, 1080 - width * 1.34),
                        Scale(width / Figure.FullArea.Width),
                        Translate(-Figure.FullArea.Left, 0)
                    );
                    return Shadow(figure, 14, 18, Palette.Night.WithAlpha(120));
                })
        );
    }

    // "00001_mira_a:5" is Mira in the sixth of her moods.
    static StarLook GetLook(Looks looks, string name) =>
        name.Split(':') is [var sprite, var mood] ? looks[sprite] with { Mood = int.Parse(mood) } : looks[name];
}
