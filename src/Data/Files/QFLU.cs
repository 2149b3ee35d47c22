using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Data;

/// <summary>
/// The file library for desktops. Local files are read immediately if only their bytes are requested. Textures and
/// bundles are decoded in the background. Only one download runs at a time.
/// </summary>
public sealed class QFLU : QFL
{
    static bool isDownloading;

    /// <summary>The roots of file paths.</summary>
    public enum PATH_T
    {
        /// <summary>The files that are installed with the program.</summary>
        BuiltInAssets,

        /// <summary>The player's folder, which contains patched and downloaded files.</summary>
        Cache,

        /// <summary>The mounted packs. A sub-path starts with the ID of the pack, such as "3:/path".</summary>
        FPack,

        /// <summary>The root of the file system. A sub-path is a full path.</summary>
        Custom,

        /// <summary>The player's folder, or the built-in assets if a file is not there.</summary>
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
    /// Loads a file. The path may include the root. The returned routine ends when the file is loaded or could not be
    /// loaded.
    /// </summary>
    public static Routine? LoadYield(PATH_T root, RES_T type, string subPath, Action<Result>? callback = null) =>
        LoadListYield([new(root, type, RemakeSubPath(root, subPath))], callback);

    /// <summary>
    /// Loads several files. The returned routine ends when all of them are loaded or could not be loaded.
    /// </summary>
    public static Routine? LoadListYield(IEnumerable<List> files, Action<Result>? callback = null) =>
        RoutineTaskManager.AddTask(LoadFiles(files, callback));

    public static bool IsExist(PATH_T root, string subPath)
    {
        var path = MakePath(root, RemakeSubPath(root, subPath));
        bool exists = File.Exists(path);
        Debug.Log($"QFLU.IsExist [{path}] - {exists}");
        return exists;
    }

    /// <summary>Removes the root from a path that includes it.</summary>
    public static string RemakeSubPath(PATH_T root, string subPath) =>
        root != PATH_T.BuiltInAssets && ExtractSubPathSafe(root, subPath, out var remainingPath)
            ? remainingPath
            : subPath;

    /// <summary>
    /// Returns the path if the file exists; otherwise the path of the same file in the fallback language.
    /// </summary>
    public static string FallbackLanguage(string path) =>
        File.Exists(path) ? path : LanguageDefine.GetFallbackLanguageFilePath(path);

    /// <summary>Whether the player's folder contains the file, in the current or the fallback language.</summary>
    public static bool CheckCacheOrSA(string subPath) => File.Exists(FallbackLanguage(MakePath(PATH_T.Cache, subPath)));

    protected override void OnMount()
    {
        Mount(PATH_T.BuiltInAssets, ContentFolders.BuiltIn + "/");
        Mount(PATH_T.Cache, PathHelper.DocumentRootPath + "/");
        SetRootPath(PATH_T.FPack, "", FPKFile.Protocol);
        SetRootPath(PATH_T.Custom, "", MakeFileUrl.Rebuild("/"));
        Mount(PATH_T.CacheOrSA, PathHelper.DocumentRootPath + "/");
    }

    // URLs are decoded when they are read, so encode a '%' in the name of a folder.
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

    /// <summary>Calls a function that loads a file. If it fails, logs the error and returns null.</summary>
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

    /// <summary>
    /// Decodes the bytes in the background and completes the entry with the result. Null completes it as failed.
    /// </summary>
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

    /// <summary>Downloads a file. If that fails, tries the same file in the fallback language.</summary>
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

    /// <summary>Whether the result of a request is still needed.</summary>
    bool IsPending(Result result) => Instance == this && !result.IsCanceled;
}
