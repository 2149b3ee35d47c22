using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>The one patch system of the game: keeps the files of this machine in line with the server's list.</summary>
public sealed class PatchManager
{
    readonly PatchSystem patchSystem = new();
    readonly FileEncryptionExtension encryption = new();

    public static PatchManager Instance { get; } = new();

    /// <summary>
    /// The address of the file server, without a slash at its end. Counts from the next <see cref="Initialize"/> on.
    /// </summary>
    public string FileServerUrl { get; set; } = "";

    /// <summary>The folder of the patch files on that server.</summary>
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

    /// <summary>Forgets the list.</summary>
    public void Clear() => patchSystem.Clear();

    public void AddExcludeList(string path) => patchSystem.AddExcludeList(path.ToLowerInvariant());

    public Routine StartCheckPatchList(bool makeExistingEntry) => patchSystem.StartCheckPatchList(makeExistingEntry);

    public Routine StartPatch() => patchSystem.StartPatch();

    /// <summary>Fetches one file, unless it is here already. One of the two is called, once.</summary>
    /// <param name="isMeasured">It belongs to what the profile measures.</param>
    public Routine StartPatchSingleFile(
        PatchFileEntry? changedEntry,
        Action<WebDownloader.LoadedFileEntry> successCallback,
        Action failCallback,
        bool isMeasured = true
    ) => patchSystem.StartPatchSingleFile(changedEntry, successCallback, (_, _) => failCallback(), isMeasured);

    public void MakePatchListCSVFile() => patchSystem.MakePatchListCSVFile();

    /// <summary>For whoever finds a file damaged: the next start reads and compares every file, and mends it.</summary>
    public void DeletePatchList() => patchSystem.DeletePatchList();

    /// <summary>The list's entry of exactly this path, null when it isn't listed.</summary>
    public PatchFileEntry? GetPatchEntry(string path) => patchSystem.GetPatchEntry(path);

    public void BeginProfile() => patchSystem.BeginProfile();

    public void EndProfile(out long totalTime, out long downloadTime, out long overheadTime, out long downloadSize) =>
        patchSystem.EndProfile(out totalTime, out downloadTime, out overheadTime, out downloadSize);

    /// <summary>The keystream over the files of this key source.</summary>
    public PrngEncryptionProvider<XRSR> MakeEncryptionProvider(string keySrc) =>
        encryption.MakeEncryptionProvider(keySrc);
}
