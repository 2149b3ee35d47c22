using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Finds out which files of this machine differ from the server's list, and brings them in line with it.
/// </summary>
public sealed partial class PatchSystem
{
    const string TempExtension = ".tmp";

    readonly HashSet<string> excludeList =
    [
        .. Enum.GetValues<PatchPlatform>()
            .Select(PatchList.FileName)
            .SelectMany(static name => (string[])[name, name + TempExtension]),
    ];

    readonly PatchProfile profile = new();
    Dictionary<string, PatchFileEntry> patchEntries = [];
    List<PatchFileEntry> changedList = [];
    List<PatchFileEntry> deletedList = [];
    int maxProgress;

    public enum ErrorType
    {
        UnknownReason,
        InsufficientDiskSpace,
        InvalidEntry,
        NetworkError,
        NotWritable,
    }

    public Action<ErrorType>? OnError { get; set; }
    public Action? OnSuccess { get; set; }

    /// <summary>How far the update is, from 0 to 1.</summary>
    public Action<float>? OnProgress { get; set; }

    public WebDownloader WebDownloader { get; } = new();

    /// <summary>The last check found no list to compare with, or too little room.</summary>
    public bool Error { get; private set; }

    public string FullRemotePath { get; private set; } = "";

    /// <summary>All paths of the server's list; none until a check has read it.</summary>
    public IReadOnlyCollection<string> PatchEntries => patchEntries.Keys;

    public bool IsPatchRequired => maxProgress > 0;

    public bool IsFirstTimePatch
    {
        get
        {
            bool exists = File.Exists(PatchListFilePath);
            PatchLogger.Log($"IsFirstTimePatch : {PatchListFilePath} Exists {exists}");
            return !exists;
        }
    }

    /// <summary>The bytes of all changed files.</summary>
    public long PatchSize => changedList.Sum(static entry => entry.FileSize);

    static string ListName => PatchList.FileName(PatchPlatformHelper.Current);
    static string PatchListFilePath => ResourceFolder.Find(ListName)!;
    static string TempPatchListFilePath => ResourceFolder.Find(ListName + TempExtension)!;

    /// <summary>Takes up the server's address and makes the resource folder, whose name must be set.</summary>
    public void Initialize(string fileServerUrl, string remoteRoot)
    {
        WebDownloader.RemoteRootPath = FullRemotePath = $"{fileServerUrl}/{remoteRoot}/";
        FileSystemHelper.CreateDirectoryByFilePath(PatchListFilePath);
    }

    public void Clear() => patchEntries = [];

    /// <summary>Files of this name, in lower case, are nobody's business but ours.</summary>
    public void AddExcludeList(string name) => excludeList.Add(name);

    public PatchFileEntry? GetPatchEntry(string path) => patchEntries.GetValueOrDefault(path);

    public Routine StartCheckPatchList(bool makeExistingEntry) =>
        PatchTaskManager.Instance.AddTask(DoCheckPatchList(makeExistingEntry));

    public Routine StartPatch() => PatchTaskManager.Instance.AddTask(DoPatch());

    /// <summary>Fetches one file, unless it is here already. One of the two is called, once.</summary>
    /// <param name="isMeasured">It belongs to what the profile measures.</param>
    public Routine StartPatchSingleFile(
        PatchFileEntry? entry,
        Action<WebDownloader.LoadedFileEntry> success,
        Action<PatchFileEntry?, ErrorType> fail,
        bool isMeasured = true
    ) => PatchTaskManager.Instance.AddTask(PatchSingleFile(entry, success, fail, isMeasured ? profile : new()));

    /// <summary>The list that was fetched becomes this machine's, in one step.</summary>
    public void MakePatchListCSVFile() => FileSystemHelper.ReplaceFile(TempPatchListFilePath, PatchListFilePath);

    /// <summary>The next start reads and compares every file, and so mends those that are damaged.</summary>
    public void DeletePatchList() => FileSystemHelper.DeleteFile(PatchListFilePath);

    public void BeginProfile() => profile.Begin();

    /// <summary>All times in ticks of 100 ns. The overhead is the time without any download.</summary>
    public void EndProfile(out long totalTime, out long downloadTime, out long overheadTime, out long downloadSize)
    {
        (totalTime, downloadTime, downloadSize) = (profile.Total.Ticks, profile.Download.Ticks, profile.Size);
        overheadTime = totalTime - downloadTime;
    }
}
