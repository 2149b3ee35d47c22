namespace Velmora.Content.Pictures;

/// <summary>All figures by sprite name: the stars, their costumes and the staff.</summary>
sealed class Looks
{
    readonly Dictionary<string, StarLook> looks;

    public Looks(string folder)
    {
        looks = new[] { "stars.csv", "staff.csv" }
            .SelectMany(file => Sheet.Read(Path.Combine(folder, file)).Rows)
            .Select(StarLook.Read)
            .ToDictionary(look => look.Sprite);
        foreach (var row in Sheet.Read(Path.Combine(folder, "costumes.csv")).Rows)
            looks.Add(row["sprite"], WithCostume(this[row["star"]], row));
    }

    public StarLook this[string sprite] =>
        looks.GetValueOrDefault(sprite) ?? throw new InvalidDataException($"Nobody has the look '{sprite}'.");

    // A costume is the star's own look with another dress in its own colours.
    static StarLook WithCostume(StarLook star, Sheet.Row row) =>
        star with
        {
            Sprite = row["sprite"],
            Costume = row["costume"],
            MainColor = row.GetColor("top") ?? star.MainColor,
            TrimColor = row.GetColor("trim") ?? star.TrimColor,
            SecondColor = row.GetColor("cloth") ?? star.SecondColor,
            Accessory = row["extra"] is "" ? star.Accessory : row["extra"],
        };
}
