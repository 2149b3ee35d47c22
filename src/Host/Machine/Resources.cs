using System.Text;

namespace Orrik.Host;

/// <summary>
/// Reads the files of the game by relative path. A file that came with the program takes precedence over one of the
/// player. Paths can't leave these folders.
/// </summary>
public abstract class Resources
{
    readonly Dictionary<string, WeakReference<Texture>> textures = [];

    /// <summary>The full path of the folder with the game's own files, which are never changed.</summary>
    public abstract string ProgramFolder { get; }

    /// <summary>The full path of the player's folder, where the game stores its files.</summary>
    public abstract string PlayerFolder { get; }

    /// <summary>Returns the content of a file, or null if it doesn't exist or can't be read.</summary>
    public abstract byte[]? ReadBytes(string path);

    /// <summary>Returns the content of a file as UTF-8 text, or null if it doesn't exist or can't be read.</summary>
    public string? ReadText(string path) =>
        ReadBytes(path) is { } bytes ? Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF') : null;

    /// <summary>
    /// Returns the image in a file as a texture, or null if there is none. All callers share the texture while it is in
    /// use, so they must not dispose of it.
    /// </summary>
    public Texture? LoadTexture(string path)
    {
        if (textures.TryGetValue(path, out var reference) && reference.TryGetTarget(out var loaded) && loaded.IsAlive)
            return loaded;
        if (ReadBytes(path) is not { } bytes || Texture.FromBytes(bytes, path) is not { } texture)
            return null;
        textures[path] = new(texture);
        return texture;
    }

    /// <summary>Removes all textures that are no longer in use.</summary>
    public void ReleaseUnused()
    {
        GC.Collect();
        foreach (var (path, reference) in textures)
            if (!reference.TryGetTarget(out _))
                textures.Remove(path);
    }
}
