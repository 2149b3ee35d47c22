using System.Text;
using System.Text.Json;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Data;

/// <summary>
/// A downloadable file with textures and atlases. Each load creates a new object that the caller has to dispose.
/// </summary>
public sealed class Bundle : IDisposable
{
    readonly FPKFile pack;
    readonly BundleIndex index;
    readonly string bundleName;

    Bundle(FPKFile pack, BundleIndex index, string bundleName)
    {
        this.pack = pack;
        this.index = index;
        this.bundleName = bundleName;
    }

    public IReadOnlyCollection<string> AtlasNames => index.Atlases.Keys;

    /// <summary>Opens a bundle file. Returns null and logs a warning if the file is missing or damaged.</summary>
    public static Bundle? Open(string file)
    {
        try
        {
            return Open(
                new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete, bufferSize: 0),
                file
            );
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Debug.LogWarning($"The bundle '{file}' can't be opened: {error.Message}");
            return null;
        }
    }

    /// <summary>Opens a bundle in memory. Returns null and logs a warning if it is damaged.</summary>
    /// <param name="name">Identifies the bundle in the log.</param>
    public static Bundle? Open(byte[] bytes, string name) => Open(new MemoryStream(bytes, writable: false), name);

    /// <summary>
    /// Decodes a texture, or the image of the atlas with this name. Returns null if there is none or if it is damaged.
    /// Can be called on any thread.
    /// </summary>
    public Texture? LoadTexture(string name)
    {
        var file = index.Textures.GetValueOrDefault(name) ?? index.Atlases.GetValueOrDefault(name)?.ImageFile;
        return file == null ? null : Decode(file, name);
    }

    /// <summary>
    /// Loads an atlas with its image. Returns null if there is none or if it is damaged. Can be called on any thread.
    /// </summary>
    public Atlas? LoadAtlas(string name)
    {
        if (!index.Atlases.TryGetValue(name, out var atlas) || Decode(atlas.ImageFile, name) is not { } texture)
            return null;
        var sprites = atlas.Sprites.Select(sprite => CreateSprite(texture, sprite.Key, sprite.Value)).ToList();
        if (!sprites.Contains(null))
            return new(name, texture, sprites!);
        texture.Dispose();
        Debug.LogWarning($"The atlas '{name}' in the bundle '{bundleName}' has sprites that exceed its image.");
        return null;
    }

    public void Dispose() => pack.Close();

    static Bundle? Open(Stream stream, string name)
    {
        var file = new FPKFile();
        if (file.Open(stream))
        {
            if (ReadIndex(file, name) is { } contents)
                return new(file, contents, name);
            file.Close();
        }
        stream.Dispose();
        Debug.LogWarning($"'{name}' is not a valid bundle.");
        return null;
    }

    static BundleIndex? ReadIndex(FPKFile file, string name)
    {
        if (file.GetFileData(file.FindFileFromPath(BundleIndex.FileName)) is not { } text)
            return null;
        try
        {
            return Json.Read<BundleIndex>(Encoding.UTF8.GetString(text)) is { IsComplete: true } contents
                ? contents
                : null;
        }
        catch (JsonException error)
        {
            Debug.LogWarning($"The index of the bundle '{name}' is broken: {error.Message}");
            return null;
        }
    }

    static Sprite? CreateSprite(Texture texture, string name, int[] values)
    {
        if (values is not [var x, var y, var width, var height, var left, var top, var right, var bottom])
            return null;
        bool isInside =
            x >= 0 && y >= 0 && width >= 0 && height >= 0 && width <= texture.Width - x && height <= texture.Height - y;
        return isInside ? new(name, texture, SKRectI.Create(x, y, width, height), new(left, top, right, bottom)) : null;
    }

    Texture? Decode(string file, string name)
    {
        if (pack.GetFileData(pack.FindFileFromPath(file)) is { } bytes)
            return Texture.FromBytes(bytes, name);
        Debug.LogWarning($"The bundle '{bundleName}' does not contain the image '{file}'.");
        return null;
    }
}
