using System.Text;

namespace Orrik.Host;

/// <summary>
/// Files by path: those that came with the program, then the player's own. A path never leaves its folder.
/// </summary>
public abstract class Resources
{
    readonly Dictionary<string, WeakReference<Texture>> textures = [];

    /// <summary>The folder beside the program, only read.</summary>
    public abstract string ProgramFolder { get; }

    /// <summary>The folder of this player, where the game writes.</summary>
    public abstract string PlayerFolder { get; }

    /// <summary>The file's content, null when there is none.</summary>
    public abstract byte[]? ReadBytes(string path);

    /// <summary>The file's content as UTF-8 text, null when there is none.</summary>
    public string? ReadText(string path) =>
        ReadBytes(path) is { } bytes ? Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF') : null;

    /// <summary>
    /// The picture in the file, null when there is none. All who ask share it as long as anybody holds it; nobody
    /// disposes it.
    /// </summary>
    public Texture? LoadTexture(string path)
    {
        if (textures.TryGetValue(path, out var reference) && reference.TryGetTarget(out var loaded) && loaded.IsAlive)
            return loaded;
        if (ReadBytes(path) is not { } bytes || Orrik.Host.Texture.FromBytes(bytes, path) is not { } texture)
            return null;
        textures[path] = new(texture);
        return texture;
    }

    /// <summary>Lets go of all that nobody uses any more.</summary>
    public void ReleaseUnused()
    {
        GC.Collect();
        foreach (var (path, reference) in textures)
            if (!reference.TryGetTarget(out _))
                textures.Remove(path);
    }
}
