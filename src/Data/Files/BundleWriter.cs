using System.Text;
using Orrik.Foundation;
using SkiaSharp;

namespace Velmora.Data;

/// <summary>
/// Creates the file of a <see cref="Bundle"/>. The result does not depend on the order in which the images are added.
/// </summary>
public sealed class BundleWriter
{
    readonly PackWriter pack = new();
    readonly BundleIndex index = new();

    /// <summary>A sprite of an atlas.</summary>
    /// <param name="Area">Position and size of the sprite in the image.</param>
    /// <param name="Border">
    /// Widths of the left, top, right and bottom borders, which keep their size when the sprite is stretched.
    /// </param>
    public sealed record SpriteInfo(string Name, SKRectI Area, SKRectI Border = default);

    public void AddTexture(string name, byte[] png) => index.Textures.Add(name, AddImage(name, png));

    public void AddAtlas(string name, byte[] png, IEnumerable<SpriteInfo> sprites)
    {
        var atlas = new BundleIndex.AtlasIndex { ImageFile = AddImage(name, png) };
        foreach (var (sprite, area, border) in sprites)
            atlas.Sprites.Add(
                sprite,
                [area.Left, area.Top, area.Width, area.Height, border.Left, border.Top, border.Right, border.Bottom]
            );
        index.Atlases.Add(name, atlas);
    }

    /// <summary>Returns the finished file. Nothing can be added afterwards.</summary>
    public byte[] ToArray()
    {
        pack.Add(BundleIndex.FileName, Encoding.UTF8.GetBytes(Json.Write(index)));
        return pack.ToArray();
    }

    string AddImage(string name, byte[] png)
    {
        var file = name + ".png";
        pack.Add(file, png);
        return file;
    }
}
