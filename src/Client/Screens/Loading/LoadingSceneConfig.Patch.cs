using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// How the update of the files goes.
partial class LoadingSceneConfig : IPatchReporter
{
    /// <summary>Seconds after which an update shows how far it is.</summary>
    const double ShortUpdate = 1;

    static readonly string[] units = ["Bytes", "KB", "MB", "GB", "TB"];

    double begunAt;
    bool isPatched;

    public override void OnUpdate() => progressRow.SetActive(progress.Value < 1 && Clock.Time - begunAt > ShortUpdate);

    public void SetProgress(float share)
    {
        if (share == 0 || progress.Value == 1)
            begunAt = Clock.Time;
        progress.Value = share;
        percentLabel.Text = $"{share:0%}";
    }

    public void OnPatchError(PatchSystem.ErrorType errorType)
    {
        Debug.Log("Patch Error");
        TellAndLeave(
            errorType == PatchSystem.ErrorType.InsufficientDiskSpace
                ? "BUNDLEALERT_NOT_ENOUGH_MEMORY"
                : "BUNDLEALERT_DOWNLOAD_FAIL"
        );
    }

    public void OnPatchSuccess() { }

    public void OnPatchProgress(float progress) => SetProgress(progress);

    public void OnPatchMessage(PatchProgressMessageType messageType, int step) { }

    public void OnPatchComplete() => isPatched = true;

    public void ShowStartPatchPopup(long downloadBytes, Action<bool> callback)
    {
        var words = StringAccessor.Popup.GetPopupString("BUNDLEALERT_DOWNLOAD");
        ScenePopupTrack.Show(
            NewCommonPopup.CreateTwoEx(
                words.Title,
                $"{words.Text}\n\nDownload Size: {SizeOf(downloadBytes)}",
                words.PositiveButtonText,
                words.NegativeButtonText,
                enableCloseButton: false,
                answer => callback(answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
            )
        );
    }

    internal static string SizeOf(long bytes)
    {
        int unit = 0;
        double value = bytes;
        for (; value >= 1024 && unit < units.Length - 1; unit++)
            value /= 1024;
        return $"{value:0.#} {units[unit]}";
    }
}
