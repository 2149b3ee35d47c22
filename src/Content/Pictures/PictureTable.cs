using System.Text.RegularExpressions;
using Orrik.Foundation;

namespace Velmora.Content.Pictures;

/// <summary>
/// Finds out which pictures the game needs, and how to draw them. There is no list of pictures: they follow from the
/// names in the columns of the tables, so that a new row brings its pictures with it.
/// </summary>
public sealed partial class PictureTable
{
    /// <summary>A rule for the rows of one table, each of which names a picture.</summary>
    /// <param name="Table">Path of the table in the content folder, without extension.</param>
    /// <param name="Path">
    /// Path of the picture, in which a column in braces stands for its cell. Rows with an empty cell there need no
    /// picture.
    /// </param>
    /// <param name="Sprite">Name of the sprite in the atlas, written like the path. Null for a texture.</param>
    /// <param name="Draw">Draws the picture. Null if another rule does that, so that it only has to exist.</param>
    sealed record PictureRule(string Table, string Path, string? Sprite, Func<Sheet.Row, Picture>? Draw)
    {
        /// <summary>Selects the rows to which the rule applies.</summary>
        public Func<Sheet.Row, bool> Condition { get; init; } = _ => true;
    }

    /// <summary>Start of the paths of all images that the server offers by URL.</summary>
    public const string ImagesPrefix = "images/";

    readonly string folder;

    /// <summary>The rows of the tables that were read so far, by path.</summary>
    readonly Dictionary<string, IReadOnlyList<Sheet.Row>> sheets = [];
    readonly Looks looks;
    readonly Dictionary<string, Sheet.Row> mascots;
    readonly Dictionary<string, Jacket> jackets;

    /// <summary>The rows of the stars by their IDs.</summary>
    readonly Dictionary<string, Sheet.Row> stars;

    /// <param name="folder">The content folder, with the tables in "tables" and the looks in "pictures".</param>
    public PictureTable(string folder)
    {
        this.folder = folder;
        looks = new Looks(Path.Combine(folder, "pictures"));
        mascots = ReadRows("pictures/mascots").ToDictionary(row => row["sprite"]);
        jackets = ReadRows("pictures/jackets").Select(Jacket.Read).ToDictionary(jacket => jacket.Sprite);
        stars = ReadRows("tables/character/vl2_bt_character").ToDictionary(row => row["character_id"]);
    }

    /// <summary>All files and folders that the pictures depend on, relative to the content folder.</summary>
    public IEnumerable<string> Inputs =>
        [.. GetRules().Select(static rule => rule.Table + ".csv"), "tables/Costume/vl2_bt_costume.csv", "pictures"];

    /// <summary>Returns the jobs that draw all pictures, sorted by path.</summary>
    /// <exception cref="InvalidDataException">
    /// A table names a picture that no rule draws, or two rows draw the same picture.
    /// </exception>
    public IReadOnlyList<PictureJob> CreateJobs()
    {
        // The pictures to draw by path and sprite. The name of the sprite is empty for a texture.
        var files = new SortedDictionary<string, Dictionary<string, Picture>>(StringComparer.Ordinal);
        var references = new List<(string Table, string Path, string Sprite)>();
        foreach (var rule in GetRules())
        foreach (var row in ReadRows(rule.Table).Where(rule.Condition))
        {
            if (FillPattern(rule.Path, row) is not { } path || FillPattern(rule.Sprite ?? "", row) is not { } sprite)
                continue;
            if (rule.Draw == null)
            {
                references.Add((rule.Table, path, sprite));
                continue;
            }
            if (!files.GetOrAdd(path, static _ => []).TryAdd(sprite, rule.Draw(row)))
                throw new InvalidDataException(
                    $"{rule.Table}: another row already draws the picture '{path}' {sprite}. Change one of the names."
                );
        }

        var missing = references
            .Where(reference =>
                !files.TryGetValue(reference.Path, out var sprites) || !sprites.ContainsKey(reference.Sprite)
            )
            .Select(static reference => $"\n{reference.Table} names '{reference.Path}' {reference.Sprite}")
            .Distinct()
            .ToArray();
        if (missing.Length > 0)
            throw new InvalidDataException(
                "These pictures don't exist. Add a row for each to pictures/scenes.csv or pictures/marks.csv:"
                    + string.Concat(missing)
            );

        return [.. files.Select(static file => CreateJob(file.Key, file.Value))];
    }

    static PictureJob CreateJob(string path, Dictionary<string, Picture> sprites) =>
        sprites.TryGetValue("", out var texture)
            ? new PictureJob(path, texture)
            : new PictureJob(path, [.. sprites.Select(static sprite => (sprite.Key, sprite.Value))]);

    /// <summary>
    /// Replaces the columns in braces by the cells of a row. Returns null if one of these cells is empty.
    /// </summary>
    static string? FillPattern(string pattern, Sheet.Row row)
    {
        bool hasEmptyCell = false;
        string name = ColumnPattern().Replace(pattern, GetCell);
        return hasEmptyCell ? null : name;

        string GetCell(Match column)
        {
            string cell = row[column.Groups[1].Value];
            hasEmptyCell |= cell == "";
            return cell;
        }
    }

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex ColumnPattern();

    /// <summary>Returns the rows of a table, or none if the table doesn't exist.</summary>
    IReadOnlyList<Sheet.Row> ReadRows(string table)
    {
        string file = Path.Combine(folder, table + ".csv");
        if (!File.Exists(file))
            return [];
        return sheets.GetOrAdd(file, static name => Sheet.Read(name).Rows);
    }

    IEnumerable<PictureRule> GetRules()
    {
        const string star = "tables/character/vl2_bt_character";
        const string costume = "tables/Costume/costumeUI_cn";
        const string staff = "tables/Staff/vl2_bt_staff_cn";
        const string people = "Atlases/Character/";
        const string marks = "Atlases/Atlas_ZQ3_NewMainScene";

        // csharpier-ignore-start
        yield return new(star, people + "Thumbnail/{atlas_name}", "{sprite_name}", row => DrawStarThumbnail(row, isAwakened: false));
        yield return new(star, people + "Thumbnail_a/{atlas_name}_a", "{sprite_name}_a", row => DrawStarThumbnail(row, isAwakened: true)) { Condition = IsPerson };
        yield return new(star, people + "Full/{sprite_name}_full", null, row => DrawFullPicture(row["sprite_name"], isAwakened: false));
        yield return new(star, people + "Full_a/{sprite_name}_full_a", null, row => DrawFullPicture(row["sprite_name"], isAwakened: true)) { Condition = IsPerson };
        yield return new(star, people + "Star_Dot/Atlas_dot_character", "{sprite_name}_dot", row => DrawPixelArt(row["sprite_name"], 0));
        yield return new("tables/character/character_scenario_expression", people + "Scenario/{texture_name}", null, DrawExpression);

        yield return new(costume, people + "Thumbnail_c/{atlas_name}", "{sprite_name}", DrawCostumeThumbnail) { Condition = IsCostume };
        yield return new(costume, people + "Full_c/{sprite_name}_full", null, row => DrawFullPicture(row["sprite_name"], isAwakened: false)) { Condition = IsCostume };
        yield return new(costume, people + "Star_Dot/Atlas_dot_character", "{sprite_name}_dot", row => DrawPixelArt(row["sprite_name"], 0)) { Condition = IsCostume };
        // csharpier-ignore-end

        for (int i = 0; i < PixelPortrait.Frames; i++)
        {
            int frame = i; // The function below needs a variable that doesn't change.
            string sprite = "{sprite_name}_dot_0" + (frame + 1);
            Func<Sheet.Row, Picture> draw = row => DrawPixelArt(row["sprite_name"], frame);
            yield return new(star, people + "Star_Dot_Ani/{sprite_name}_dot_ani", sprite, draw);
            yield return new(costume, people + "Star_Dot_Ani_c/{sprite_name}_dot_ani", sprite, draw)
            {
                Condition = IsCostume,
            };
        }

        foreach (var theme in ReadRows(costume).Where(row => !IsCostume(row)))
        {
            var themeCostumes = ReadRows("tables/Costume/vl2_bt_costume")
                .Where(row => row["theme_id"] == theme["id"])
                .Select(row => row["costume_id"])
                .ToHashSet();
            string shopAtlas = people + "Costume_Shop_Thumbnail/" + theme["atlas_name"];
            yield return new(costume, shopAtlas, "{sprite_name}", DrawCostumeThumbnail)
            {
                Condition = row => IsCostume(row) && themeCostumes.Contains(row["id"]),
            };
            yield return new(costume, shopAtlas, "{sprite_name}", _ => DrawThemeThumbnail(themeCostumes))
            {
                Condition = row => row == theme,
            };
        }

        // csharpier-ignore-start
        yield return new(staff, people + "Staff_Thumbnail/{thumbnail_name}", "{atlas_name}", DrawStaffThumbnail);
        yield return new(staff, people + "Staff_Full/{sprite_name}", null, row => DrawFullPicture(row["sprite_name"], isAwakened: false));

        yield return new("tables/Song/vl2_bt_song_cn", "Textures/Album/{sprite_name}", null, DrawCover);

        yield return new("pictures/scenes", "Textures/{path}", null, row => Scene.Read(row).Draw(looks));
        yield return new("pictures/banners", ImagesPrefix + "{path}", null, row => Scene.Read(row).Draw(looks));
        yield return new("tables/Shop/shopUI_cn", ImagesPrefix + "common/shop/package_{package_id}", null, DrawPackage)
            { Condition = static row => row["shop_tab_type"] is "PACKAGE" or "SPECIAL" };
        yield return new("pictures/marks", "Atlases/{atlas}", "{sprite}", row => Mark.Read(row).Draw(looks));

        // These tables only refer to pictures that scenes.csv and marks.csv define.
        yield return new("tables/MainQuest/vl2_bt_main_quest", "Textures/StoryCover/{image_name}", null, null);
        yield return new("tables/MainQuest/mainquest_quest_pos", marks, "{planet_sprite_name}", null);
        yield return new("tables/Adventure/adventureUI_cn", "{legend_star_texture_name}", null, null);
        yield return new("tables/Adventure/adventureUI_cn", "{planet_texture_name}", null, null);
        yield return new("tables/Adventure/adventureUI_cn", "{map_bg_texture_name}", null, null);
        yield return new("tables/Etc/icon_path", "{atlas_name}", "{sprite_name}", null);
        yield return new("tables/Shop/shopUI_cn", "Atlases/{atlas_name}", "{sprite_name}", null);
        yield return new("tables/Shop/packageUI_cn", "Atlases/{atlas_name}", "{sprite_name}", null);
        yield return new("tables/Gacha/gacha_ui", "Atlases/{ticket_atlas_name}", "{ticket_sprite_name}", null);
        yield return new("tables/Skill/vl2_bt_skill", marks, "{sprite_name}", null);
        // csharpier-ignore-end
    }

    /// <summary>
    /// Whether a star is a person. The others are mascots, which serve as material for upgrades and can't be awakened.
    /// </summary>
    bool IsPerson(Sheet.Row star) => !mascots.ContainsKey(star["sprite_name"]);

    /// <summary>Whether a row of the costume display stands for a costume, not for a theme.</summary>
    static bool IsCostume(Sheet.Row display) => display["ui_type"] == "COSTUME";

    Picture DrawStarThumbnail(Sheet.Row star, bool isAwakened)
    {
        var color = Palette.GetElementColor(star["element"]);
        if (!mascots.TryGetValue(star["sprite_name"], out var mascot))
            return CreateThumbnail(
                Portrait.DrawThumbnail(looks[star["sprite_name"]] with { IsAwakened = isAwakened }, color)
            );

        var face = Mascot.Draw(mascot.GetColor("color") ?? color, mascot["icon"]);
        return CreateThumbnail(Portrait.DrawThumbnail(Shape.None, face, color));
    }

    Picture DrawStaffThumbnail(Sheet.Row staff) =>
        CreateThumbnail(Portrait.DrawThumbnail(looks[staff["sprite_name"]], Palette.GetElementColor(staff["type"])));

    Picture DrawCostumeThumbnail(Sheet.Row display)
    {
        var costume = ReadRows("tables/Costume/vl2_bt_costume").First(row => row["costume_id"] == display["id"]);
        var star = stars[costume["character_id"]];
        return CreateThumbnail(
            Portrait.DrawThumbnail(looks[display["sprite_name"]], Palette.GetElementColor(star["element"]))
        );
    }

    /// <summary>Draws the icon of a package of the shop, large and in front of rays in its color.</summary>
    Picture DrawPackage(Sheet.Row package)
    {
        var mark =
            ReadRows("pictures/marks")
                .Where(row => row["atlas"] == package["atlas_name"] && row["sprite"] == package["sprite_name"])
                .Select(Mark.Read)
                .FirstOrDefault()
            ?? throw new InvalidDataException(
                $"The package '{package["name"]}' needs '{package["sprite_name"]}'. Add it to pictures/marks.csv."
            );
        var background = new Scene(
            Path: "",
            Place: "rays",
            FromColor: Tint.Mix(mark.Color, Palette.Night, .6),
            ToColor: mark.Color,
            LightColor: Palette.Gold,
            Seed: (int)package.GetNumber("package_id"),
            Cast: [],
            Width: 1280
        ).Draw(looks);

        // The icon is a little above the center of the picture.
        const double iconSize = 435;
        var icon = mark.Draw(looks);
        var largeIcon = Shapes.Transform(
            icon.Drawing,
            Shapes.Translate((1280 - iconSize) / 2, (694 - iconSize) / 2),
            Shapes.Scale(iconSize / icon.Width)
        );
        return background with { Drawing = background.Drawing + largeIcon };
    }

    /// <summary>Draws stars who wear the costumes of a theme.</summary>
    Picture DrawThemeThumbnail(IReadOnlySet<string> costumes)
    {
        var costumeLooks = ReadRows("tables/Costume/costumeUI_cn")
            .Where(row => IsCostume(row) && costumes.Contains(row["id"]))
            .Select(row => looks[row["sprite_name"]]);
        return CreateThumbnail(Portrait.DrawGroup([.. costumeLooks]));
    }

    /// <summary>Draws a whole person or mascot.</summary>
    Picture DrawFullPicture(string sprite, bool isAwakened) =>
        CreateFullPicture(
            DrawMascot(sprite) is { } mascot
                ? Portrait.DrawMascot(mascot)
                : Portrait.DrawFigure(Figure.Draw(looks[sprite] with { IsAwakened = isAwakened }))
        );

    /// <summary>Draws a person or mascot as pixel art, in a frame of the walking animation.</summary>
    Picture DrawPixelArt(string sprite, int frame) =>
        new(
            PixelPortrait.Size,
            PixelPortrait.Size,
            DrawMascot(sprite) is { } mascot
                ? PixelPortrait.Draw(mascot, frame)
                : PixelPortrait.Draw(looks[sprite], frame)
        );

    /// <summary>Returns the drawing of a mascot, or null if there is none with this name.</summary>
    Shape? DrawMascot(string sprite) =>
        mascots.TryGetValue(sprite, out var mascot)
            ? Mascot.Draw(mascot.GetColor("color") ?? Palette.Violet, mascot["icon"])
            : null;

    /// <summary>Draws a star in one of her moods, for the dialogues of stories.</summary>
    Picture DrawExpression(Sheet.Row row)
    {
        int mood = Array.IndexOf(Figure.Moods, row["expression"].ToLowerInvariant());
        if (mood < 0)
            throw new InvalidDataException(
                $"There is no mood '{row["expression"]}'. Use one of these: {string.Join(", ", Figure.Moods)}."
            );
        var star = stars[row["character_id"]];
        return CreateFullPicture(Portrait.DrawFigure(Figure.Draw(looks[star["sprite_name"]] with { Mood = mood })));
    }

    Picture DrawCover(Sheet.Row song)
    {
        var jacket =
            jackets.GetValueOrDefault(song["sprite_name"])
            ?? throw new InvalidDataException(
                $"The song '{song["name"]}' needs the cover '{song["sprite_name"]}'. Add it to pictures/jackets.csv."
            );
        return new(600, 600, Shapes.Transform(jacket.Draw(), Shapes.Scale(600 / Jacket.Size)));
    }

    static Picture CreateThumbnail(Shape shape) => new(Portrait.ThumbnailSize, Portrait.ThumbnailSize, shape);

    static Picture CreateFullPicture(Shape shape) => new(Portrait.FullWidth, Portrait.FullHeight, shape);
}
