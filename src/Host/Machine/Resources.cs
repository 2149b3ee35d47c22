using System.Text;

namespace Orrik.Host;

/// <summary>
/// Files by path: those that came with the program, then the player's own. A path never leaves its folder.
/// </summary>
public abstract class Resources
{
    readonly Dictionary<string, WeakReference<Picture>> pictures = [];

    /// <summary>The folder beside the program, only read.</summary>
    public abstract string ProgramFolder { get; }

    /// <summary>The folder of this player, where the game writes.</summary>
    public abstract string PlayerFolder { get; }

    /// <summary>The file's content, null when there is none.</summary>
    public abstract byte[]? Bytes(string path);

    /// <summary>The file's content as UTF-8 text, null when there is none.</summary>
    public string? Text(string path) =>
        Bytes(path) is { } bytes ? Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF') : null;

    /// <summary>
    /// The picture in the file, null when there is none. All who ask share it as long as anybody holds it; nobody
    /// disposes it.
    /// </summary>
    public Picture? Picture(string path)
    {
        if (pictures.TryGetValue(path, out var known) && known.TryGetTarget(out var shared) && shared.Alive)
            return shared;
        if (Bytes(path) is not { } bytes || Orrik.Host.Picture.FromBytes(bytes, path) is not { } picture)
            return null;
        pictures[path] = new(picture);
        return picture;
    }

    /// <summary>Lets go of all that nobody uses any more.</summary>
    public void FreeUnused()
    {
        GC.Collect();
        foreach (var (path, known) in pictures)
            if (!known.TryGetTarget(out _))
                pictures.Remove(path);
    }
}
