using static Velmora.Data.QFLU;

namespace Velmora.Data;

/// <summary>
/// The file library. It identifies a file by a root and the path relative to this root, and loads files asynchronously.
/// </summary>
public abstract partial class QFL
{
    /// <summary>The open library, or null while it is closed.</summary>
    public static QFL? Instance { get; private set; }
    public static bool IsOpen => Instance != null;

    readonly RootPathData?[] roots = new RootPathData?[(int)PATH_T.MaxNum];

    /// <summary>The text that precedes every path and every URL below a root.</summary>
    public sealed record RootPathData(string RootPath, string RootUrl);

    /// <summary>A file to load with <see cref="LoadList"/>.</summary>
    public readonly record struct List(PATH_T RootType, RES_T ResourceType, string SubPath);

    /// <summary>The open library. Throws while the library is closed.</summary>
    static QFL Current => Instance ?? throw new InvalidOperationException("The file library is closed.");

    /// <summary>Closes the current library and opens another one.</summary>
    public static void Open<T>()
        where T : QFL, new()
    {
        Close();
        Instance = new T();
        Instance.OnMount();
    }

    /// <summary>Closes the library. Pending loads stop without calling back.</summary>
    public static void Close() => Instance = null;

    public static string GetRootPath(PATH_T root) => Current.roots[(int)root]?.RootPath ?? "";

    public static string GetRootUrl(PATH_T root) => Current.roots[(int)root]?.RootUrl ?? "";

    /// <summary>Returns the path of a file, or an empty string if the root was never set.</summary>
    public static string MakePath(PATH_T root, string subPath) =>
        Current.roots[(int)root] is { } rootPaths ? rootPaths.RootPath + subPath : "";

    /// <summary>Returns the URL of a file, or an empty string if the root was never set.</summary>
    public static string MakeUrl(PATH_T root, string subPath) =>
        Current.roots[(int)root] is { } rootPaths ? rootPaths.RootUrl + subPath : "";

    /// <summary>
    /// Removes the root from a path. Does not check that the path starts with the root;
    /// <see cref="ExtractSubPathSafe"/> does.
    /// </summary>
    public static string ExtractSubPath(PATH_T root, string path) =>
        Current.roots[(int)root] is { } rootPaths
            ? path[rootPaths.RootPath.Length..]
            : throw new ArgumentException("INVALID PATH TYPE");

    /// <summary>Removes the root from a path. Returns false if the path does not start with the root.</summary>
    public static bool ExtractSubPathSafe(PATH_T root, string path, out string subPath)
    {
        bool isBelowRoot =
            Current.roots[(int)root] is { } rootPaths && path.StartsWith(rootPaths.RootPath, StringComparison.Ordinal);
        subPath = isBelowRoot ? ExtractSubPath(root, path) : "";
        return isBelowRoot;
    }

    /// <summary>Returns the first root below which the path lies, or -1.</summary>
    public static PATH_T FindRootPathType(string path) =>
        (PATH_T)
            Array.FindIndex(
                Current.roots,
                root => root != null && path.StartsWith(root.RootPath, StringComparison.Ordinal)
            );

    /// <summary>Returns the first root below which the URL lies, or -1.</summary>
    public static PATH_T FindRootUrlType(string url) =>
        (PATH_T)
            Array.FindIndex(
                Current.roots,
                root => root != null && url.StartsWith(root.RootUrl, StringComparison.Ordinal)
            );

    /// <summary>
    /// Starts to load a file. The callback is called when the file is loaded or could not be loaded, possibly before
    /// this method returns.
    /// </summary>
    public static Result Load(PATH_T root, RES_T type, string subPath, Action<Result>? callback = null) =>
        LoadList([new(root, type, subPath)], callback);

    /// <summary>Starts to load several files. The callback is called once, after the last file.</summary>
    public static Result LoadList(IEnumerable<List> files, Action<Result>? callback = null)
    {
        var result = new Result(callback);
        foreach (var file in files)
            result.Add(file.RootType, file.ResourceType, file.SubPath);
        Current.OnLoad(result);
        return result;
    }

    protected abstract void OnMount();

    /// <summary>Starts to load all files of a request.</summary>
    public abstract void OnLoad(Result result);

    protected void SetRootPath(PATH_T root, string path, string url) => roots[(int)root] = new(path, url);
}
