/*
 * Turns the callbacks of the patch into what the player sees. Progress goes through SetProgress to
 * the bar, and OnUpdate shows the row only for slow updates. Errors end in a message and quitting,
 * and completion sets a flag.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// Shows the progress and the errors of the patch.
partial class LoadingSceneConfig : IPatchReporter
{
    /// <summary>Seconds after which the progress of an update is shown.</summary>
    const double ProgressDelaySeconds = 1;

    static readonly string[] units = ["Bytes", "KB", "MB", "GB", "TB"];

    double updateStartTime;
    bool isPatched;

    /// <summary>
    /// An update that reaches 1 within the delay never shows the row, which avoids a brief flicker.
    /// </summary>
    public override void OnUpdate() =>
        progressRow.SetActive(progress.Value < 1 && Clock.Time - updateStartTime > ProgressDelaySeconds);

    /// <summary>
    /// The old bar value is tested before it is overwritten: a full bar means that the last update
    /// had ended. Each report of 0 also restarts the delay.
    /// </summary>
    public void SetProgress(float fraction)
    {
        // A new update has begun.
        if (fraction == 0 || progress.Value == 1)
            updateStartTime = Clock.Time;
        progress.Value = fraction;
        percentLabel.Text = $"{fraction:0%}";
    }

    public void OnPatchError(PatchSystem.ErrorType errorType)
    {
        Debug.Log("Patch Error");
        ShowErrorAndQuit(
            errorType == PatchSystem.ErrorType.InsufficientDiskSpace
                ? "BUNDLEALERT_NOT_ENOUGH_MEMORY"
                : "BUNDLEALERT_DOWNLOAD_FAIL"
        );
    }

    public void OnPatchSuccess() { }

    public void OnPatchProgress(float fraction) => SetProgress(fraction);

    public void OnPatchMessage(PatchProgressMessageType messageType, int step) { }

    public void OnPatchComplete() => isPatched = true;

    /// <summary>
    /// Passes true to the callback only for the positive button.
    /// </summary>
    public void ShowStartPatchPopup(long downloadBytes, Action<bool> callback)
    {
        var texts = StringAccessor.Popup.GetPopupString("BUNDLEALERT_DOWNLOAD");
        ScenePopupTrack.Show(
            NewCommonPopup.CreateTwoEx(
                texts.Title,
                $"{texts.Text}\n\nDownload Size: {FormatSize(downloadBytes)}",
                texts.PositiveButtonText,
                texts.NegativeButtonText,
                enableCloseButton: false,
                answer => callback(answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
            )
        );
    }

    /// <summary>
    /// Divides by 1024 until the value is below it or the units run out: 1536 gives 1.5 KB, 1023
    /// stays in Bytes.
    /// </summary>
    internal static string FormatSize(long bytes)
    {
        int unit = 0;
        double value = bytes;
        while (value >= 1024 && unit < units.Length - 1)
        {
            value /= 1024;
            unit++;
        }
        return $"{value:0.#} {units[unit]}";
    }
}
