namespace Velmora.Content.Pictures;

/// <summary>The looks of all stars, of their costumes and of the staff, by sprite name.</summary>
sealed class Looks
{
    readonly Dictionary<string, StarLook> looks;

    /// <param name="folder">The folder with stars.csv, staff.csv and costumes.csv.</param>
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
        looks.GetValueOrDefault(sprite)
        ?? throw new InvalidDataException(
            $"There is no look '{sprite}' in pictures/stars.csv, staff.csv or costumes.csv."
        );

    /// <summary>Returns the look of a star in another costume. Empty cells keep the star's own colors.</summary>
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
