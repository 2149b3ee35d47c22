using static Velmora.Data.QFLU;

namespace Velmora.Data;

/// <summary>
/// The file library: names each file by a root and the path below it, and fills in the results as they come.
/// </summary>
public abstract partial class QFL
{
    /// <summary>The open library, null while it is closed.</summary>
    public static QFL? Instance { get; private set; }
    public static bool IsOpen => Instance != null;

    readonly RootPathData?[] roots = new RootPathData?[(int)PATH_T.MaxNum];

    /// <summary>The text before every path, and before every address, of a root.</summary>
    public sealed record RootPathData(string RootPath, string RootUrl);

    /// <summary>One file of a longer request.</summary>
    public readonly record struct List(PATH_T RootType, RES_T ResourceType, string SubPath);

    static QFL Current => Instance ?? throw new InvalidOperationException("The file library is closed.");

    public static void Open<T>()
        where T : QFL, new()
    {
        Close();
        Instance = new T();
        Instance.OnMount();
    }

    /// <summary>Loads on their way end without calling back.</summary>
    public static void Close() => Instance = null;

    public static string GetRootPath(PATH_T root) => Current.roots[(int)root]?.RootPath ?? "";

    public static string GetRootUrl(PATH_T root) => Current.roots[(int)root]?.RootUrl ?? "";

    /// <summary>Empty for a root that was never set.</summary>
    public static string MakePath(PATH_T root, string subPath) =>
        Current.roots[(int)root] is { } rootPaths ? rootPaths.RootPath + subPath : "";

    public static string MakeUrl(PATH_T root, string subPath) =>
        Current.roots[(int)root] is { } rootPaths ? rootPaths.RootUrl + subPath : "";

    /// <summary>Cuts the root's length off, whatever the path begins with.</summary>
    public static string ExtractSubPath(PATH_T root, string path) =>
        Current.roots[(int)root] is { } rootPaths
            ? path[rootPaths.RootPath.Length..]
            : throw new ArgumentException("INVALID PATH TYPE");

    public static bool ExtractSubPathSafe(PATH_T root, string path, out string subPath)
    {
        bool isBelowRoot =
            Current.roots[(int)root] is { } rootPaths && path.StartsWith(rootPaths.RootPath, StringComparison.Ordinal);
        subPath = isBelowRoot ? ExtractSubPath(root, path) : "";
        return isBelowRoot;
    }

    /// <summary>The first root that the path lies below, or -1.</summary>
    public static PATH_T FindRootPathType(string path) =>
        (PATH_T)
            Array.FindIndex(
                Current.roots,
                root => root != null && path.StartsWith(root.RootPath, StringComparison.Ordinal)
            );

    public static PATH_T FindRootUrlType(string url) =>
        (PATH_T)
            Array.FindIndex(
                Current.roots,
                root => root != null && url.StartsWith(root.RootUrl, StringComparison.Ordinal)
            );

    /// <summary>
    /// Answers at once; the callback comes when the file is there or can't be had, perhaps before this returns.
    /// </summary>
    public static Result Load(PATH_T root, RES_T type, string subPath, Action<Result>? callback = null) =>
        LoadList([new(root, type, subPath)], callback);

    /// <summary>The same for several files: one callback when the last one has come.</summary>
    public static Result LoadList(IEnumerable<List> files, Action<Result>? callback = null)
    {
        var result = new Result(callback);
        foreach (var file in files)
            result.Add(file.RootType, file.ResourceType, file.SubPath);
        Current.OnLoad(result);
        return result;
    }

    protected abstract void OnMount();

    /// <summary>Starts the load of every entry.</summary>
    public abstract void OnLoad(Result result);

    protected void SetRootPath(PATH_T root, string path, string url) => roots[(int)root] = new(path, url);
}
