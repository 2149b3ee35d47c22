using SkiaSharp;

namespace Orrik.Host;

/// <summary>A named part of a texture.</summary>
/// <param name="Area">The part of the texture, in pixels.</param>
/// <param name="Border">
/// The widths of the left, top, right and bottom border, which are not stretched when the sprite is.
/// </param>
public sealed record Sprite(string Name, Texture Texture, SKRectI Area, SKRectI Border = default);

/// <summary>
/// A texture with named sprites. If several sprites have the same name, only the first of them can be found.
/// </summary>
public sealed class Atlas(string name, Texture texture, IEnumerable<Sprite> sprites) : IDisposable
{
    readonly List<Sprite> sprites = [.. sprites];
    readonly Dictionary<string, Sprite> byName = sprites
        .DistinctBy(static sprite => sprite.Name)
        .ToDictionary(static sprite => sprite.Name);

    public string Name => name;
    public Texture Texture => texture;
    public IReadOnlyList<Sprite> Sprites => sprites;

    /// <summary>
    /// Returns a sprite by its name. Returns null if there is none, or if the name is empty or "none".
    /// </summary>
    public Sprite? Find(string? sprite) => sprite is null or "" or "none" ? null : byName.GetValueOrDefault(sprite);

    public void Dispose() => texture.Dispose();
}
