using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Loads songs, atlases and voices from the patch list. Updates leave most of them out, so they are downloaded on
// demand.
partial class DownloadManager
{
    /// <summary>
    /// Called when a file is available, with the number of downloaded bytes (0 if the file already existed) and the
    /// download time in ticks of 100 ns.
    /// </summary>
    public delegate void DownloadMeasured(long downloadedSize, long downloadTime);

    static PatchManager Patches => PatchManager.Instance;

    /// <summary>Loads the song of the next play, and downloads it first if necessary.</summary>
    public IEnumerator<object?> LoadMusicFile(string name, DownloadMeasured? measured, Action? complete, Action? error)
    {
        KDDebug.LogC("LoadToABSoundFile", "white");
        string path = GetSongPath("Music", name);
        bool isAvailable = false;
        yield return Download(path, measured, () => isAvailable = true);
        yield return Load(isAvailable, path, name, static music => music.LoadIngameMusicAsync, complete, error);
    }

    /// <summary>
    /// Loads the preview of a song, and downloads it first if necessary. The download is not measured, so that it
    /// doesn't distort the figures of a song that is downloaded at the same time.
    /// </summary>
    public IEnumerator<object?> LoadPreviewMusicFile(string name, Action? complete, Action? error)
    {
        PreviewRequested?.Invoke(name);
        string path = GetSongPath("Preview", name);
        bool isAvailable = false;
        yield return Patches.StartPatchSingleFile(
            Patches.GetPatchEntry(path),
            _ => isAvailable = true,
            static () => { },
            isMeasured: false
        );
        yield return Load(isAvailable, path, name, static music => music.LoadPreviewMusicAsync, complete, error);
    }

    /// <summary>Downloads the bundle of an atlas. Afterwards, <see cref="OnDemandAtlasLoader"/> can open it.</summary>
    public IEnumerator<object?> DownloadOnDemandAtlasFromPatch(
        string atlasName,
        DownloadMeasured? measured,
        Action? complete,
        Action? error
    )
    {
        KDDebug.LogC("LoadToABFile", "white");
        var platform = PatchPlatformHelper.Current;
        string folder = $"{PatchPlatformHelper.GetPlatformPath(platform)}Atlases/OnDemand";
        string path = $"{folder}/{atlasName}{PatchPlatformHelper.GetPlatformExtension(platform)}";
        bool isAvailable = false;
        yield return Download(path, measured, () => isAvailable = true);
        (isAvailable ? complete : error)?.Invoke();
        yield return null;
    }

    /// <summary>Mounts the pack with the voices of a story. Updates download these packs in advance.</summary>
    /// <param name="mounted">Called with the ID of the mounted pack, or -1 if the pack is damaged.</param>
    /// <param name="error">Called if the pack does not exist or can't be read.</param>
    public IEnumerator<object?> LoadScenarioVoicePackageFile(string packageName, Action<int> mounted, Action? error)
    {
        yield return null;
        string file = GetLocalPath($"Voice/{Lanugage}/Scenario/{packageName}{GroupFiles.PackExtension}");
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

    /// <summary>
    /// Returns the path of the song's version for the player's country, or of the common version if there is none.
    /// </summary>
    static string GetSongPath(string folder, string name)
    {
        string path = $"{folder}/{RegNation}/{name}.opus";
        return Patches.GetPatchEntry(path) != null ? path : $"{folder}/{name}.opus";
    }

    /// <summary>Downloads a file if necessary, and measures the download.</summary>
    static IEnumerator<object?> Download(string path, DownloadMeasured? measured, Action success)
    {
        bool isAvailable = false;
        Patches.BeginProfile();
        yield return Patches.StartPatchSingleFile(
            Patches.GetPatchEntry(path),
            _ => isAvailable = true,
            static () => { }
        );
        Patches.EndProfile(out _, out long downloadTime, out _, out long downloadSize);
        if (!isAvailable)
            yield break;
        measured?.Invoke(downloadSize, downloadTime);
        success();
    }

    /// <summary>Loads a song or a preview after its download.</summary>
    /// <param name="isAvailable">Whether the download has succeeded.</param>
    /// <param name="selectMethod">Selects the method that loads the file.</param>
    static IEnumerator<object?> Load(
        bool isAvailable,
        string path,
        string name,
        Func<IMusicLoader, Action<string, string, Action, Action>> selectMethod,
        Action? complete,
        Action? error
    )
    {
        bool? isLoaded = false; // Null while the file is being loaded.
        if (isAvailable && Music is { } music)
        {
            isLoaded = null;
            var load = selectMethod(music);
            load(GetLocalPath(path), name, () => isLoaded = true, () => isLoaded = false);
        }
        while (isLoaded == null)
            yield return null;
        (isLoaded == true ? complete : error)?.Invoke();
        yield return null;
    }
}
