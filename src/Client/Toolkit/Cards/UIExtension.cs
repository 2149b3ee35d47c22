using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>What all functions have in common that write a part of a record into a widget.</summary>
public static class UIExtension
{
    static readonly HashSet<string> reportedValues = [];

    public static void ApplyString(this Label? label, string text) => label?.Text = text;

    public static void ApplyString(this Label? label, Func<string> text) => label?.Text = text();

    /// <summary>Shows a sprite of an atlas that came with the game, or else of one that is downloaded.</summary>
    public static void ApplySprite(this Image sprite, string atlasName, string spriteName)
    {
        sprite.Object.Get<OnDemandHandler>()?.Invalidate();
        sprite.Atlas = ResourcesLoader.LoadAtlas(atlasName) ?? OnDemandAtlasLoader.Instance.LoadAtlas(atlasName);
        if (sprite.Atlas == null)
            Debug.LogWarning($"There is no atlas named : \"{atlasName}\" in AssetBundle.");
        sprite.SpriteName = spriteName;
    }

    /// <summary>
    /// A view's text or colour for a value. It gets nothing for a value that it doesn't know; that is told once.
    /// </summary>
    internal static T? GetOption<T>(this IReadOnlyList<T> entries, int value, string property)
    {
        if (value >= 0 && value < entries.Count)
            return entries[value];
        if (reportedValues.Add($"{property} {value}"))
            Debug.LogWarning($"There is nothing to show for {property} {value}: the list has {entries.Count}.");
        return default;
    }
}

public static class UILabelExtension
{
    /// <summary>
    /// Takes the colours of this name from the palette on the label's own object. False when there are none.
    /// </summary>
    public static bool ApplyColorSet(this Label label, string name) =>
        label.Object.Get<VL2LabelColorSet>()?.ApplyColorSet(label, name) == true;
}
