using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Gives access to the game's patch system, which keeps the local files identical to those in the server's patch list.
/// </summary>
public sealed class PatchManager
{
    readonly PatchSystem patchSystem = new();
    readonly FileEncryptionExtension encryption = new();

    public static PatchManager Instance { get; } = new();

    /// <summary>
    /// URL of the file server, without a slash at its end. A change takes effect with the next
    /// <see cref="Initialize"/>.
    /// </summary>
    public string FileServerUrl { get; set; } = "";

    /// <summary>Folder of the patch files on the file server.</summary>
    public string RemoteRoot { get; set; } = "VL2/Patch";

    public Action<PatchSystem.ErrorType>? OnError
    {
        set => patchSystem.OnError = value;
    }
    public Action? OnSuccess
    {
        set => patchSystem.OnSuccess = value;
    }
    public Action<float>? OnProgress
    {
        set => patchSystem.OnProgress = value;
    }

    public bool IsPatchRequired => patchSystem.IsPatchRequired;
    public bool IsFirstTimePatch => patchSystem.IsFirstTimePatch;
    public long PatchSize => patchSystem.PatchSize;
    public IReadOnlyCollection<string> PatchEntries => patchSystem.PatchEntries;
    public WebDownloader WebDownloader => patchSystem.WebDownloader;
    public string FullRemotePath => patchSystem.FullRemotePath;

    public void Initialize() => patchSystem.Initialize(FileServerUrl, RemoteRoot);

    /// <summary>Discards the server's patch list.</summary>
    public void Clear() => patchSystem.Clear();

    /// <summary>
    /// Protects local files with this name, in any folder: updates ignore them instead of deleting them.
    /// </summary>
    public void AddExcludeList(string name) => patchSystem.AddExcludeList(name.ToLowerInvariant());

    /// <summary>
    /// Downloads the server's patch list and determines which local files have to be changed.
    /// </summary>
    /// <param name="makeExistingEntry">
    /// Whether to read all local files instead of trusting the local patch list.
    /// </param>
    public Routine StartCheckPatchList(bool makeExistingEntry) => patchSystem.StartCheckPatchList(makeExistingEntry);

    public Routine StartPatch() => patchSystem.StartPatch();

    /// <summary>
    /// Downloads a file unless the local one is up to date. Exactly one of the callbacks is called, once.
    /// </summary>
    /// <param name="isMeasured">Whether the download is included in the figures of <see cref="EndProfile"/>.</param>
    public Routine StartPatchSingleFile(
        PatchFileEntry? changedEntry,
        Action<WebDownloader.LoadedFileEntry> successCallback,
        Action failCallback,
        bool isMeasured = true
    ) => patchSystem.StartPatchSingleFile(changedEntry, successCallback, (_, _) => failCallback(), isMeasured);

    /// <summary>Replaces the local patch list by the one that was downloaded last.</summary>
    public void MakePatchListCSVFile() => patchSystem.MakePatchListCSVFile();

    /// <summary>
    /// Deletes the local patch list, for example because a file is damaged. The next start then compares the contents
    /// of all files, and downloads the damaged ones again.
    /// </summary>
    public void DeletePatchList() => patchSystem.DeletePatchList();

    /// <summary>Returns the entry with exactly this path in the server's patch list, or null.</summary>
    public PatchFileEntry? GetPatchEntry(string path) => patchSystem.GetPatchEntry(path);

    /// <summary>Starts to measure the time and the size of downloads.</summary>
    public void BeginProfile() => patchSystem.BeginProfile();

    /// <summary>Returns the figures since <see cref="BeginProfile"/>. Times are in ticks of 100 ns.</summary>
    public void EndProfile(out long totalTime, out long downloadTime, out long overheadTime, out long downloadSize) =>
        patchSystem.EndProfile(out totalTime, out downloadTime, out overheadTime, out downloadSize);

    /// <summary>Creates the keystream of a file that is encrypted with this key source.</summary>
    public PrngEncryptionProvider<XRSR> MakeEncryptionProvider(string keySrc) =>
        encryption.MakeEncryptionProvider(keySrc);
}
