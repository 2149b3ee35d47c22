using Orrik.Host;

namespace Velmora;

/// <summary>Finds what is built into the game by its path.</summary>
public static partial class ResourcesLoader
{
    public static Template? Load(string path) => Template.Find(path);

    /// <summary>Drops what still waits to be loaded.</summary>
    public static void Close() { }
}
