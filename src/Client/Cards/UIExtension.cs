using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Basics of the extension methods that show data in widgets.</summary>
public static class UIExtension
{
    static readonly HashSet<string> reportedValues = [];

    public static void ApplyString(this Label? label, string text) => label?.Text = text;

    public static void ApplyString(this Label? label, Func<string> text) => label?.Text = text();

    /// <summary>Shows a sprite. Its atlas is either part of the game or downloaded on demand.</summary>
    public static void ApplySprite(this Image sprite, string atlasName, string spriteName)
    {
        sprite.Object.Get<OnDemandHandler>()?.Invalidate();
        sprite.Atlas = ResourcesLoader.LoadAtlas(atlasName) ?? OnDemandAtlasLoader.Instance.LoadAtlas(atlasName);
        if (sprite.Atlas == null)
            Debug.LogWarning($"There is no atlas named : \"{atlasName}\" in AssetBundle.");
        sprite.SpriteName = spriteName;
    }

    /// <summary>
    /// Returns the entry for a value from a list, such as the colors that a view has for each element. If the list is
    /// too short, returns the default value and logs a warning, once for each value.
    /// </summary>
    /// <param name="property">What the value stands for, such as "element". Only for the warning.</param>
    internal static T? GetOption<T>(this IReadOnlyList<T> entries, int value, string property)
    {
        if (value >= 0 && value < entries.Count)
            return entries[value];
        if (reportedValues.Add($"{property} {value}"))
            Debug.LogWarning(
                $"There is no entry for {property} {value}, because the list has only {entries.Count} entries. Add one."
            );
        return default;
    }
}

public static class UILabelExtension
{
    /// <summary>
    /// Applies the colors of this name from the <see cref="VL2LabelColorSet"/> on the label's own object. Returns
    /// false if there are none.
    /// </summary>
    public static bool ApplyColorSet(this Label label, string name) =>
        label.Object.Get<VL2LabelColorSet>()?.ApplyColorSet(label, name) == true;
}
