using Orrik.Host;

namespace Velmora;

// Asynchronous requests. One of them is processed in each frame.
partial class ResourcesLoader
{
    /// <summary>
    /// The waiting requests, of which the last one is processed first. Replacing the list discards them all.
    /// </summary>
    static List<LoadInfo>? loadList;

    /// <summary>The result of an asynchronous request.</summary>
    public sealed class Result(string path, bool isExplicit)
    {
        public string Path => path;

        /// <summary>
        /// Whether the template must have exactly this path, and is not searched in the common folder.
        /// </summary>
        public bool Explicit => isExplicit;
        public Template? Data { get; private set; }
        public bool IsDone { get; private set; }
        public bool IsSucceed => Data != null;

        public void Open(Template? data)
        {
            IsDone = true;
            Data = data;
        }

        public void Close()
        {
            IsDone = false;
            Data = null;
        }
    }

    sealed record LoadInfo(Result Result, Action<Result>? Callback);

    /// <summary>
    /// Requests a template by its path, or by the same path in the common folder. The callback is called even if there
    /// is no such template, but not if the request is discarded by <see cref="Close"/>.
    /// </summary>
    /// <param name="foremost">Whether to process the request before all others that are waiting.</param>
    public static Result LoadAsync(string path, bool foremost, Action<Result>? callback) =>
        FireLoadAsync(new(path, isExplicit: false), foremost, callback);

    /// <summary>Requests a template by its exact path. Otherwise works like <see cref="LoadAsync"/>.</summary>
    public static Result LoadExplicitAsync(string path, bool foremost, Action<Result>? callback) =>
        FireLoadAsync(new(path, isExplicit: true), foremost, callback);

    /// <summary>Discards all waiting requests.</summary>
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
