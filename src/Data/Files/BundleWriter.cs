using System.Text;
using Orrik.Foundation;
using SkiaSharp;

namespace Velmora.Data;

/// <summary>
/// Writes a <see cref="Bundle"/>. The same pictures give the same bytes, in whatever order they were added.
/// </summary>
public sealed class BundleWriter
{
    readonly PackWriter pack = new();
    readonly BundleIndex index = new();

    /// <summary>A part of an atlas' picture and its borders (left, top, right, bottom).</summary>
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

    /// <summary>Ends the bundle: nothing can be added afterwards.</summary>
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
