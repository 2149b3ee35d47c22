using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>
/// A wide picture of a place with characters in front of it. Each is a row of scenes.csv or banners.csv.
/// </summary>
/// <param name="Place">The background, one of the names that <see cref="Draw"/> knows.</param>
/// <param name="FromColor">First color of the background. See <see cref="Landscape"/> for the three colors.</param>
/// <param name="ToColor">Second color of the background.</param>
/// <param name="LightColor">Color of lights in the background.</param>
/// <param name="Seed">Determines the random details.</param>
/// <param name="Cast">
/// The characters from left to right, by the names of their looks. A mood may follow: "00001_mira_a:5" has the mood
/// with index 5.
/// </param>
/// <param name="Width">Width in pixels. The height follows from the ratio of 16:9.</param>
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
        var background = Place switch
        {
            "stage" => Stage.Draw(),
            "gold" => Stage.Draw(isGolden: true),
            "casting" => Stage.Draw(isGolden: true, isEmpty: true),
            // Scaled down and moved so that the whole glow fits into the picture.
            "glow" => Transform(Stage.Backlight(isGolden: true), Translate(134.4, 135.8), Scale(.86)),
            // Moved from the lower edge to the center of the picture.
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
                $"The scene '{Path}' is at the place '{Place}'. Use one of those in Scene.cs, or add it there."
            ),
        };
        var gradient = Place == "title" ? TextBackground() : Shape.None;
        return new(Width, Width * 9 / 16, Transform(background + DrawCast(looks) + gradient, Scale(Width / 1920.0)));
    }

    /// <summary>
    /// Darkens the lower part of the picture, so that the text of the title screen is readable in front of the
    /// characters.
    /// </summary>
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

    /// <summary>
    /// Draws the characters side by side. Those near the center are larger and stand in front of the others.
    /// </summary>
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
        var figures = Cast.Index()
            .Select(character => (Name: character.Item, Offset: character.Index - (Cast.Length - 1) / 2.0))
            .OrderByDescending(static character => Math.Abs(character.Offset))
            .Select(character => DrawCharacter(character.Name, character.Offset));
        return Shape.All(figures);

        // The offset is the distance from the center, where 1 is that between two neighbors.
        Shape DrawCharacter(string name, double offset)
        {
            double figureWidth = size * (1 - .075 * Math.Abs(offset));
            double x = 960 + offset * size * .59;
            var figure = Transform(
                Figure.Draw(GetLook(looks, name)),
                Translate(x - figureWidth / 2, 1080 - figureWidth * 1.34),
                Scale(figureWidth / Figure.FullArea.Width),
                Translate(-Figure.FullArea.Left, 0)
            );
            return Shadow(figure, 14, 18, Palette.Night.WithAlpha(120));
        }
    }

    /// <summary>Returns the look of a character, with the mood that may follow the name after a colon.</summary>
    static StarLook GetLook(Looks looks, string name) =>
        name.Split(':') is [var sprite, var mood] ? looks[sprite] with { Mood = int.Parse(mood) } : looks[name];
}
