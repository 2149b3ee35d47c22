using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Data;

/// <summary>
/// The file library of this machine. Bytes of local files come at once; pictures and bundles are decoded beside the
/// frames, and one request is on the net at a time.
/// </summary>
public sealed class QFLU : QFL
{
    static bool isDownloading;

    /// <summary>The roots. The last one is the player's folder, or else the built-in assets.</summary>
    public enum PATH_T
    {
        BuiltInAssets,
        Cache,
        FPack,
        Custom,
        CacheOrSA,
        MaxNum,
    }

    public enum RES_T
    {
        Bytes,
        Texture,
        AssetBundle,
        MaxNum,
    }

    /// <summary>
    /// Loads a file below a root, also when the path names the root itself. The routine ends when the file has come or
    /// can't be had.
    /// </summary>
    public static Routine? LoadYield(PATH_T root, RES_T type, string subPath, Action<Result>? callback = null) =>
        LoadListYield([new(root, type, RemakeSubPath(root, subPath))], callback);

    public static Routine? LoadListYield(IEnumerable<List> files, Action<Result>? callback = null) =>
        RoutineTaskManager.AddTask(LoadFiles(files, callback));

    public static bool IsExist(PATH_T root, string subPath)
    {
        var path = MakePath(root, RemakeSubPath(root, subPath));
        bool exists = File.Exists(path);
        Debug.Log($"QFLU.IsExist [{path}] - {exists}");
        return exists;
    }

    public static string RemakeSubPath(PATH_T root, string subPath) =>
        root != PATH_T.BuiltInAssets && ExtractSubPathSafe(root, subPath, out var remainingPath)
            ? remainingPath
            : subPath;

    /// <summary>The path itself where there is a file, else the same file in the fallback language.</summary>
    public static string FallbackLanguage(string path) =>
        File.Exists(path) ? path : LanguageDefine.GetFallbackLanguageFilePath(path);

    /// <summary>Whether the player's folder has the file, in whichever language.</summary>
    public static bool CheckCacheOrSA(string subPath) => File.Exists(FallbackLanguage(MakePath(PATH_T.Cache, subPath)));

    protected override void OnMount()
    {
        Mount(PATH_T.BuiltInAssets, ContentFolders.BuiltIn + "/");
        Mount(PATH_T.Cache, PathHelper.DocumentRootPath + "/");
        SetRootPath(PATH_T.FPack, "", FPKFile.Protocol);
        SetRootPath(PATH_T.Custom, "", MakeFileUrl.Rebuild("/"));
        Mount(PATH_T.CacheOrSA, PathHelper.DocumentRootPath + "/");
    }

    // Addresses are decoded when they are read, so a '%' in a folder's name has to be written as one.
    void Mount(PATH_T root, string path) => SetRootPath(root, path, MakeFileUrl.Rebuild(path.Replace("%", "%25")));

    public override void OnLoad(Result result)
    {
        foreach (var data in result.Datas)
        {
            if (data.RootType == PATH_T.CacheOrSA && !CheckCacheOrSA(data.SubPath))
                data.RootType = PATH_T.BuiltInAssets;
            if (IsRemote(data))
                RoutineTaskManager.AddTask(Download(result, data));
            else if (data.ResourceType == RES_T.Bytes)
                result.Complete(data.Idx, Read(data));
            else
                RoutineTaskManager.AddTask(DecodeAndComplete(result, data, Read(data)));
        }
    }

    static IEnumerator<object?> LoadFiles(IEnumerable<List> files, Action<Result>? callback)
    {
        var library = Instance;
        var result = LoadList(files, callback);
        while (!result.IsDone && !result.IsCanceled && Instance == library)
            yield return null;
    }

    static bool IsRemote(Data data) =>
        data.Url.StartsWith("http://", StringComparison.OrdinalIgnoreCase)
        || data.Url.StartsWith("https://", StringComparison.OrdinalIgnoreCase);

    static byte[]? Read(Data data)
    {
        bool isInPack = data.RootType == PATH_T.FPack;
        var name = isInPack ? data.Url : FallbackLanguage(data.Path);
        return TryLoad(() => isInPack ? VirtualFileSystem.LoadFileBytesFromUri(name) : File.ReadAllBytes(name), name);
    }

    static T? TryLoad<T>(Func<T?> load, string name)
        where T : class
    {
        try
        {
            return load();
        }
        catch (Exception error)
        {
            Debug.LogWarning(error);
            Debug.LogWarning($"err path = {name}");
            return null;
        }
    }

    /// <summary>Completes the entry with what the bytes are.</summary>
    IEnumerator<object?> DecodeAndComplete(Result result, Data data, byte[]? bytes)
    {
        if (bytes == null || data.ResourceType == RES_T.Bytes)
        {
            result.Complete(data.Idx, bytes);
            yield break;
        }
        var decoding = Background.Run(() =>
            TryLoad<IDisposable>(
                () =>
                    data.ResourceType switch
                    {
                        RES_T.Texture => Texture.FromBytes(bytes, data.SubPath),
                        RES_T.AssetBundle => Bundle.Open(bytes, data.SubPath),
                        _ => null,
                    },
                data.SubPath
            )
        );
        yield return decoding;
        if (IsPending(result))
            result.Complete(data.Idx, decoding.Result);
        else
            decoding.Result?.Dispose();
    }

    IEnumerator<object?> Download(Result result, Data data)
    {
        byte[]? bytes = null;
        for (int attempt = 0; attempt < 2 && bytes == null; attempt++)
        {
            if (attempt > 0)
                data.SubPath = LanguageDefine.GetFallbackLanguageFilePath(data.SubPath);
            while (isDownloading)
                yield return null;
            if (!IsPending(result))
                yield break;

            isDownloading = true;
            HttpResponse? response = null;
            try
            {
                response = Platform.Http.Send(new(data.Url));
                while (!response.IsDone && IsPending(result))
                    yield return null;
            }
            finally
            {
                response?.Cancel();
                isDownloading = false;
            }
            if (!IsPending(result))
                yield break;
            if (response is { Error: null, Status: 200 })
                bytes = response.Bytes;
            else if (attempt > 0)
                Debug.LogWarning($"{response.Error ?? $"Status {response.Status}"}\nerr url = {data.Url}");
        }
        yield return DecodeAndComplete(result, data, bytes);
    }

    bool IsPending(Result result) => Instance == this && !result.IsCanceled;
}
