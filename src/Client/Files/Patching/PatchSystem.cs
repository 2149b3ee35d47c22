using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Keeps the local files identical to those in the server's patch list: determines the differences, downloads changed
/// files and deletes those that are not listed anymore.
/// </summary>
public sealed partial class PatchSystem
{
    const string TempExtension = ".tmp";

    /// <summary>
    /// Names of local files that updates ignore, in lower case: the patch lists, and those that
    /// <see cref="AddExcludeList"/> adds.
    /// </summary>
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

    /// <summary>Called with the progress of the update, from 0 to 1.</summary>
    public Action<float>? OnProgress { get; set; }

    public WebDownloader WebDownloader { get; } = new();

    /// <summary>
    /// Whether the last check has failed. Possible reasons are a missing patch list, too little free space and local
    /// files that can't be accessed.
    /// </summary>
    public bool Error { get; private set; }

    public string FullRemotePath { get; private set; } = "";

    /// <summary>
    /// The paths of all files in the server's patch list. Empty until a check has downloaded the list.
    /// </summary>
    public IReadOnlyCollection<string> PatchEntries => patchEntries.Keys;

    public bool IsPatchRequired => maxProgress > 0;

    /// <summary>Whether there is no local patch list, for example because the game was never updated before.</summary>
    public bool IsFirstTimePatch
    {
        get
        {
            bool exists = File.Exists(PatchListFilePath);
            PatchLogger.Log($"IsFirstTimePatch : {PatchListFilePath} Exists {exists}");
            return !exists;
        }
    }

    /// <summary>Total size of all changed files in bytes.</summary>
    public long PatchSize => changedList.Sum(static entry => entry.FileSize);

    static string ListName => PatchList.FileName(PatchPlatformHelper.Current);
    static string PatchListFilePath => ResourceFolder.Find(ListName)!;
    static string TempPatchListFilePath => ResourceFolder.Find(ListName + TempExtension)!;

    /// <summary>
    /// Sets the URL of the patch files and creates the resource folder, whose name must have been set before.
    /// </summary>
    public void Initialize(string fileServerUrl, string remoteRoot)
    {
        FullRemotePath = $"{fileServerUrl}/{remoteRoot}/";
        WebDownloader.RemoteRootPath = FullRemotePath;
        FileSystemHelper.CreateDirectoryByFilePath(PatchListFilePath);
    }

    public void Clear() => patchEntries = [];

    /// <summary>
    /// Protects local files with this name (in lower case), in any folder: updates ignore them instead of deleting
    /// them.
    /// </summary>
    public void AddExcludeList(string name) => excludeList.Add(name);

    public PatchFileEntry? GetPatchEntry(string path) => patchEntries.GetValueOrDefault(path);

    public Routine StartCheckPatchList(bool makeExistingEntry) =>
        PatchTaskManager.Instance.AddTask(DoCheckPatchList(makeExistingEntry));

    public Routine StartPatch() => PatchTaskManager.Instance.AddTask(DoPatch());

    /// <summary>
    /// Downloads a file unless the local one is up to date. Exactly one of the callbacks is called, once.
    /// </summary>
    /// <param name="isMeasured">Whether the download is included in the figures of <see cref="EndProfile"/>.</param>
    public Routine StartPatchSingleFile(
        PatchFileEntry? entry,
        Action<WebDownloader.LoadedFileEntry> success,
        Action<PatchFileEntry?, ErrorType> fail,
        bool isMeasured = true
    ) => PatchTaskManager.Instance.AddTask(PatchSingleFile(entry, success, fail, isMeasured ? profile : new()));

    /// <summary>Replaces the local patch list by the one that was downloaded last, in a single step.</summary>
    public void MakePatchListCSVFile() => FileSystemHelper.ReplaceFile(TempPatchListFilePath, PatchListFilePath);

    /// <summary>Deletes the local patch list, so that the next start compares the contents of all files.</summary>
    public void DeletePatchList() => FileSystemHelper.DeleteFile(PatchListFilePath);

    public void BeginProfile() => profile.Begin();

    /// <summary>
    /// Returns the figures since <see cref="BeginProfile"/>. Times are in ticks of 100 ns. The overhead is the time
    /// during which nothing was downloaded.
    /// </summary>
    public void EndProfile(out long totalTime, out long downloadTime, out long overheadTime, out long downloadSize)
    {
        totalTime = profile.Total.Ticks;
        downloadTime = profile.Download.Ticks;
        overheadTime = totalTime - downloadTime;
        downloadSize = profile.Size;
    }
}
