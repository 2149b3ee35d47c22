using Orrik.Host;

namespace Velmora;

// Requests that may take their time: one is served in a frame.
partial class ResourcesLoader
{
    /// <summary>Served from its end; dropped as a whole.</summary>
    static List<LoadInfo>? loadList;

    /// <summary>What a request will have brought.</summary>
    public sealed class Result(string path, bool isExplicit)
    {
        public string Path => path;

        /// <summary>The common folder doesn't count.</summary>
        public bool Explicit => isExplicit;
        public Template? Data { get; private set; }
        public bool IsDone { get; private set; }
        public bool IsSucceed => Data != null;

        public void Open(Template? data) => (IsDone, Data) = (true, data);

        public void Close() => (IsDone, Data) = (false, null);
    }

    sealed record LoadInfo(Result Result, Action<Result>? Callback);

    /// <summary>
    /// Foremost requests pass all others, the newest first. The callback runs in any case, unless all is dropped.
    /// </summary>
    public static Result LoadAsync(string path, bool foremost, Action<Result>? callback) =>
        FireLoadAsync(new(path, isExplicit: false), foremost, callback);

    public static Result LoadExplicitAsync(string path, bool foremost, Action<Result>? callback) =>
        FireLoadAsync(new(path, isExplicit: true), foremost, callback);

    /// <summary>Drops what still waits to be loaded.</summary>
    public static void Close() => loadList = null;

    static Result FireLoadAsync(Result result, bool foremost, Action<Result>? callback)
    {
        bool isFirst = loadList is not { Count: > 0 };
        loadList ??= [];
        loadList.Insert(foremost ? loadList.Count : 0, new(result, callback));
        if (isFirst)
            Routine.Start(ProcessRequests(loadList));
        return result;
    }

    static IEnumerator<object?> ProcessRequests(List<LoadInfo> list)
    {
        while (true)
        {
            yield return null;
            if (loadList != list || list.Count == 0)
                yield break;
            var (result, callback) = list[^1];
            result.Open(result.Explicit ? LoadExplicit(result.Path) : Load(result.Path));
            list.RemoveAt(list.Count - 1);
            if (callback != null)
                Log.TryRun(() => callback(result), result.Path);
        }
    }
}
