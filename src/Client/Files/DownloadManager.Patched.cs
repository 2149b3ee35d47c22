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
        var path = PathOfSong("Music", name);
        bool isHere = false;
        yield return Fetch(path, progress, () => isHere = true);
        yield return Load(isHere, path, name, static music => music.LoadIngameMusicAsync, complete, error);
    }

    /// <summary>The same for a preview. It may come beside a song, whose size and time it must not change.</summary>
    public IEnumerator<object?> LoadPreviewMusicFile(string name, Action? complete, Action? error)
    {
        PreviewWanted?.Invoke(name);
        var path = PathOfSong("Preview", name);
        bool isHere = false;
        yield return Patches.StartPatchSingleFile(
            Patches.GetPatchEntry(path),
            _ => isHere = true,
            static () => { },
            isMeasured: false
        );
        yield return Load(isHere, path, name, static music => music.LoadPreviewMusicAsync, complete, error);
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
        bool isHere = false;
        yield return Fetch(
            $"{PatchPlatformHelper.GetPlatformPath(platform)}Atlases/OnDemand/{atlasName}{PatchPlatformHelper.GetPlatformExtension(platform)}",
            progress,
            () => isHere = true
        );
        (isHere ? complete : error)?.Invoke();
        yield return null;
    }

    /// <summary>
    /// Mounts the voices of a story, which an update has brought, and tells the number of the pack: -1 when it is
    /// broken.
    /// </summary>
    public IEnumerator<object?> LoadScenarioVoicePackageFile(string packageName, Action<int> mounted, Action? error)
    {
        yield return null;
        var file = LocalPath($"Voice/{Lanugage}/Scenario/{packageName}{GroupFiles.Pack}");
        var reading = Background.Run(() =>
            File.Exists(file) && FileSystemHelper.LoadLocalFile(file, out var pack) ? pack : null
        );
        yield return reading;
        if (reading.Result is { } bytes)
            mounted(VirtualFileSystem.MountFpkFromMemory(bytes));
        else
            error?.Invoke();
    }

    static string LocalPath(string path) => PathHelper.GetLocalPathForRemoteFile(path, isTempFile: false);

    /// <summary>The file for the player's nation, or the one for all.</summary>
    static string PathOfSong(string folder, string name)
    {
        var path = $"{folder}/{RegNation}/{name}.opus";
        return Patches.GetPatchEntry(path) != null ? path : $"{folder}/{name}.opus";
    }

    static IEnumerator<object?> Fetch(string path, Fetched? progress, Action success)
    {
        bool isValid = false;
        Patches.BeginProfile();
        yield return Patches.StartPatchSingleFile(
            Patches.GetPatchEntry(path),
            _ => isValid = true,
            () => isValid = false
        );
        Patches.EndProfile(out _, out long downloadTime, out _, out long downloadSize);
        if (!isValid)
            yield break;
        progress?.Invoke(downloadSize, downloadTime);
        success();
    }

    static IEnumerator<object?> Load(
        bool isHere,
        string path,
        string name,
        Func<IMusicLoader, Action<string, string, Action, Action>> load,
        Action? complete,
        Action? error
    )
    {
        bool? loaded = isHere && Music != null ? null : false;
        if (loaded == null)
            load(Music!)(LocalPath(path), name, () => loaded = true, () => loaded = false);
        while (loaded == null)
            yield return null;
        (loaded == true ? complete : error)?.Invoke();
        yield return null;
    }
}
