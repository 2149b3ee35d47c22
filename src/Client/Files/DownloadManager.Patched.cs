using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Files of the patch list that no update fetches.
partial class DownloadManager
{
    /// <summary>Called with the bytes that came over the net and the time that it took, in ticks of 100 ns.</summary>
    public delegate void Fetched(long downloadedSize, long downloadTime);

    static PatchManager Patches => PatchManager.Instance;

    /// <summary>Fetches and loads the song of the next play.</summary>
    public IEnumerator<object?> LoadMusicFile(string name, Fetched? progress, Action? complete, Action? error)
    {
        KDDebug.LogC("LoadToABSoundFile", "white");
        var path = GetSongPath("Music", name);
        bool isAvailable = false;
        yield return Download(path, progress, () => isAvailable = true);
        yield return Load(isAvailable, path, name, static music => music.LoadIngameMusicAsync, complete, error);
    }

    /// <summary>The same for a preview. It may come beside a song, whose size and time it must not change.</summary>
    public IEnumerator<object?> LoadPreviewMusicFile(string name, Action? complete, Action? error)
    {
        PreviewRequested?.Invoke(name);
        var path = GetSongPath("Preview", name);
        bool isAvailable = false;
        yield return Patches.StartPatchSingleFile(
            Patches.GetPatchEntry(path),
            _ => isAvailable = true,
            static () => { },
            isMeasured: false
        );
        yield return Load(isAvailable, path, name, static music => music.LoadPreviewMusicAsync, complete, error);
    }

    /// <summary>Fetches a bundle that <see cref="OnDemandAtlasLoader"/> can open then.</summary>
    public IEnumerator<object?> DownloadOnDemandAtlasFromPatch(
        string atlasName,
        Fetched? progress,
        Action? complete,
        Action? error
    )
    {
        KDDebug.LogC("LoadToABFile", "white");
        var platform = PatchPlatformHelper.Current;
        bool folder = false;
        yield return Download(
            $"{PatchPlatformHelper.GetPlatformPath(platform)}Atlases/OnDemand/{atlasName}{PatchPlatformHelper.GetPlatformExtension(platform)}",
            progress,
            () => folder = true
        );
        (folder ? complete : error)?.Invoke();
        yield return null;
    }

    /// <summary>
    /// Mounts the voices of a story, which an update has brought, and tells the number of the pack: -1 when it is
    /// broken.
    /// </summary>
    public IEnumerator<object?> LoadScenarioVoicePackageFile(string packageName, Action<int> mounted, Action? error)
    {
        yield return null;
        var file = GetLocalPath($"Voice/{Lanugage}/Scenario/{packageName}{GroupFiles.PackExtension}");
        var reading = Background.Run(() =>
            File.Exists(file) && FileSystemHelper.LoadLocalFile(file, out var pack) ? pack : null
        );
        yield return reading;
        if (reading.Result is { } bytes)
            mounted(VirtualFileSystem.MountFpkFromMemory(bytes));
        else
            error?.Invoke();
    }

    static string GetLocalPath(string path) => PathHelper.GetLocalPathForRemoteFile(path, isTempFile: false);

    /// <summary>The file for the player's nation, or the one for all.</summary>
    static string GetSongPath(string folder, string name)
    {
        var path = $"{folder}/{RegNation}/{name}.opus";
        return Patches.GetPatchEntry(path) != null ? path : $"{folder}/{name}.opus";
    }

    static IEnumerator<object?> Download(string path, Fetched? progress, Action success)
    {
        bool isAvailable = false;
        Patches.BeginProfile();
        yield return Patches.StartPatchSingleFile(
            Patches.GetPatchEntry(path),
            _ => isAvailable = true,
            () => isAvailable = false
        );
        Patches.EndProfile(out _, out long downloadTime, out _, out long downloadSize);
        if (!isAvailable)
            yield break;
        progress?.Invoke(downloadSize, downloadTime);
        success();
    }

    static IEnumerator<object?> Load(
        bool isAvailable,
        string path,
        string name,
        Func<IMusicLoader, Action<string, string, Action, Action>> selectMethod,
        Action? complete,
        Action? error
    )
    {
        bool? isLoaded = isAvailable && Music != null ? null : false;
        if (isLoaded == null)
            selectMethod(Music!)(GetLocalPath(path), name, () => isLoaded = true, () => isLoaded = false);
        while (isLoaded == null)
            yield return null;
        (isLoaded == true ? complete : error)?.Invoke();
        yield return null;
    }
}
