using System.Text;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Installs and updates the local files when the game starts. Each instance can only be used once.</summary>
public sealed partial class Patcher
{
    /// <summary>The number of the first step. The steps before it belong to the login.</summary>
    const int FirstStep = 12;

    /// <summary>Seconds for which a message stays visible that would otherwise disappear immediately.</summary>
    const double MessageSeconds = 0.5;

    PatchSystem.ErrorType? patchErrorType;

    public required IPatchReporter Reporter { get; init; }

    static PatchManager Patches => PatchManager.Instance;
    static string VersionFile => PathHelper.GetLocalPathForRemoteFile("Version.dat", isTempFile: false);
    static string CurrentVersion => $"{VL2Settings.BundleVersion}+{VL2Settings.VersionCode}";

    /// <summary>Sets the name of the resource folder. Paths of resources are wrong before this call.</summary>
    public static void SetupDocumentPath() => PathHelper.DocumentSubPath = "/vl2_res";

    public void StartPatch() => RoutineTaskManager.AddTask(StartPatchProcessCo());

    /// <summary>Returns whether the local files were installed by the current version of the game.</summary>
    public static bool CheckInstallPackVersion()
    {
        if (!File.Exists(VersionFile) || !FileSystemHelper.LoadLocalFile(VersionFile, out var bytes))
            return false;
        string stored = Encoding.UTF8.GetString(bytes!);
        Debug.Log($"Stored Verion : {stored}, Current Version : {CurrentVersion}");
        return stored == CurrentVersion;
    }

    public IEnumerator<object?> StartPatchProcessCo()
    {
        bool usePatch = DownloadManager.Inst?.m_useDownloadSystem ?? true;
        Reporter.OnPatchMessage(PatchProgressMessageType.CheckingVersion, FirstStep);
        SetupDocumentPath();
        Patches.OnSuccess = Reporter.OnPatchSuccess;
        Patches.OnError = OnPatchError;
        Patches.OnProgress = Reporter.OnPatchProgress;
        Patches.AddExcludeList(Path.GetFileName(VersionFile));
        Patches.Initialize();

        bool firstTime = Patches.IsFirstTimePatch;
        bool versionMatches = CheckInstallPackVersion();
        bool fullPatch = firstTime || !versionMatches;
        if (usePatch && fullPatch)
        {
            Debug.Log($"Should Copy InstallPack! [{usePatch} - {firstTime} - {versionMatches} - {fullPatch}]");
            yield return InstallPack(forceOverwrite: true);
            // Written last, so that an interrupted installation is repeated at the next start.
            FileSystemHelper.SaveLocalFile(VersionFile, Encoding.UTF8.GetBytes(CurrentVersion));
        }
        yield return Patches.StartCheckPatchList(makeExistingEntry: fullPatch);
        if (patchErrorType != null)
            yield break;

        if (usePatch && Patches.IsPatchRequired)
        {
            yield return Update();
            if (patchErrorType != null)
                yield break;
        }
        else
        {
            if (usePatch)
                yield return InstallPack(forceOverwrite: false);
            if (!Patches.IsPatchRequired)
                Patches.MakePatchListCSVFile();
            Reporter.OnPatchMessage(PatchProgressMessageType.LatestVersion, 0);
            yield return Wait.Seconds(MessageSeconds);
            Reporter.OnPatchMessage(PatchProgressMessageType.LoadingResource, 0); // Reported twice in this case.
        }
        Reporter.OnPatchMessage(PatchProgressMessageType.LoadingResource, 0);
        Reporter.OnPatchComplete();
    }

    IEnumerator<object?> Update()
    {
        if (Patches.PatchSize > 0)
        {
            bool isAccepted = false;
            Reporter.ShowStartPatchPopup(
                Patches.PatchSize,
                accepts =>
                {
                    isAccepted = accepts;
                    if (!accepts)
                        Platform.Device.Quit();
                }
            );
            while (!isAccepted)
                yield return null;
        }

        Reporter.OnPatchMessage(PatchProgressMessageType.UpdatingResource, 0);
        Patches.BeginProfile();
        yield return Patches.StartPatch();
        Patches.EndProfile(out _, out long downloadTime, out _, out long downloadSize);
        if (patchErrorType != null)
            yield break;

        PerformanceLogger.SendPerformanceLog(
            "_PATCH",
            isSecureConn: false,
            downloadSize,
            downloadTime / TimeSpan.TicksPerMillisecond
        );
        Reporter.OnPatchMessage(PatchProgressMessageType.UpdateComplete, 0);
        Reporter.OnPatchProgress(1);
        yield return Wait.Seconds(MessageSeconds);
    }

    void OnPatchError(PatchSystem.ErrorType errorType)
    {
        Debug.Log("Patch Error");
        patchErrorType = errorType;
        Reporter.OnPatchError(errorType);
    }
}
