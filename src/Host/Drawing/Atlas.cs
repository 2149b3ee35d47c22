using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// A named part of a picture; the borders (left, top, right, bottom) keep their size when it is stretched.
/// </summary>
public sealed record Sprite(string Name, Texture Texture, SKRectI Area, SKRectI Border = default);

/// <summary>A picture with named sprites, in their order. Of two with one name the first is found.</summary>
public sealed class Atlas(string name, Texture texture, IEnumerable<Sprite> sprites) : IDisposable
{
    readonly List<Sprite> sprites = [.. sprites];
    readonly Dictionary<string, Sprite> byName = sprites
        .DistinctBy(static sprite => sprite.Name)
        .ToDictionary(static sprite => sprite.Name);

    public string Name => name;
    public Texture Texture => texture;
    public IReadOnlyList<Sprite> Sprites => sprites;

    /// <summary>Null for names that it doesn't have; "" and "none" are no names.</summary>
    public Sprite? Find(string? sprite) => sprite is null or "" or "none" ? null : byName.GetValueOrDefault(sprite);

    public void Dispose() => texture.Dispose();
}
