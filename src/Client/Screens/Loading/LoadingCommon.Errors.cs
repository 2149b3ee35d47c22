using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// What the player can do when something didn't arrive.
partial class LoadingCommon
{
    const string ErrorKey = "DOWNLOAD_ERROR";

    /// <summary>The answer to the last question: the player went back, or has left before she answered.</summary>
    public bool HasGivenUp { get; private set; }

    /// <summary>
    /// Asks whether to try again. Otherwise the player goes back to where she came from, and a story that runs ends.
    /// </summary>
    /// <param name="extraMsg">Only developers see it.</param>
    /// <param name="backAction">Called before the way back.</param>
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

    /// <summary>Asks where the chart of the chosen stage can be fetched now.</summary>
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
                    failed("The server gave no new address.");
                    isDone = true;
                }
            );
        yield return Wait.Until(() => isDone);
    }
}
