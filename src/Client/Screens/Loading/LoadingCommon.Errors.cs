using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Error messages for failed downloads.
partial class LoadingCommon
{
    const string ErrorKey = "DOWNLOAD_ERROR";

    /// <summary>
    /// Whether the player chose to go back after the last error, or left the screen before answering.
    /// </summary>
    public bool HasGivenUp { get; private set; }

    /// <summary>
    /// Shows an error and lets the player choose whether to try again. Otherwise, cancels a running story and returns
    /// to the previous scene.
    /// </summary>
    /// <param name="extraMsg">Details for developers. Not shown on live servers.</param>
    /// <param name="backAction">Called before the scene is left.</param>
    public IEnumerator<object?> ErrorPopup(string extraMsg, Action? backAction)
    {
        var texts = StringAccessor.Popup.GetPopupString(ErrorKey);
        string text = ErrorKey.UiLocalize();
        if (VL2Settings.ServerType != GameDefine.ServerType.LIVE)
            text += $"\n--- Below msg will be not shown in LIVE ---\n{extraMsg}";
        var scene = SceneManager.GetCurrentScene() as SceneHost;
        NewCommonPopup.POPUP_RESULT? answer = null;
        NewCommonPopup
            .CreateTwoEx(
                texts.Title,
                text,
                texts.PositiveButtonText,
                texts.NegativeButtonText,
                enableCloseButton: false,
                result => answer = result
            )
            .Open();
        yield return Wait.While(() => answer == null);
        bool isLeft = scene != SceneManager.GetCurrentScene();
        HasGivenUp = isLeft || answer != NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK;
        if (isLeft || !HasGivenUp)
            yield break;

        backAction?.Invoke();
        if (ScenarioPlayer.Inst is { } story)
        {
            story.CancelSequence();
            yield return Wait.While(static () => ScenarioPlayer.Inst != null);
            SceneStack.Instance.Clear();
        }
        scene?.BackScene();
    }

    /// <summary>Requests a new one-time address for the chart of the selected stage.</summary>
    public static IEnumerator<object?> RefreshOneTimeUrl(Action<string> failed)
    {
        DownloadManager.Inst!.GetPatternLoadInfo(out int song, out var difficulty);
        bool isDone = false;
        new WebRequest2()
            .getPatternUrl(song, StageDifficultyConverter.ToDescriptionString(difficulty))
            .Request(
                _ => isDone = true,
                () =>
                {
                    failed("The server has not sent a new URL for the chart.");
                    isDone = true;
                }
            );
        yield return Wait.Until(() => isDone);
    }
}
