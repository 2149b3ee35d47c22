using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Asks the player how well they play, which determines the difficulty that songs start with. The question is part of
/// an A/B test and only appears until it is answered.
/// </summary>
public sealed class RhythmGamePlayExpPopup : MessagePopup<RhythmGamePlayExpPopup.POPUP_RESULT>
{
    const string TestName = "SURVEY_COMPETENCE";
    const string QuestionKey = "SURVEY_SELECT";
    const float ButtonWidth = 240;
    const float ButtonGap = 24;

    public enum POPUP_RESULT
    {
        RESULT_EASY,
        RESULT_NORMAL,
        RESULT_HARD,
    }

    /// <summary>
    /// Whether to ask the player: only those with an odd ID take part in the test, and each of them answers once.
    /// </summary>
    public static bool ShouldAsk =>
        ClientAuthInfo.Instance.Guid % 2 != 0
        && ServiceInfo.Instance.GetABTestInfoValue(TestName, "") == "1"
        && string.IsNullOrEmpty(ServiceInfo.Instance.GetABTestUserDataValue(TestName));

    /// <param name="completed">Called after the answer was sent, or immediately if there is no question to ask.</param>
    public static void TryOpenRhythmGamePlayExpPopup(PopupTrack popupTrack, Action completed)
    {
        if (!ShouldAsk)
        {
            completed();
            return;
        }
        var popup = Create(callback: null);
        popup.OnClosing = (_, _) => popup.SendAnswer(completed);
        popupTrack.Show(popup);
    }

    public static RhythmGamePlayExpPopup Create(Action<POPUP_RESULT>? callback)
    {
        var popup = CreatePopup<RhythmGamePlayExpPopup>();
        popup.onResultCallback = callback;
        return popup;
    }

    public void OnClickEasy() => SetResult(POPUP_RESULT.RESULT_EASY);

    public void OnClickNormal() => SetResult(POPUP_RESULT.RESULT_NORMAL);

    public void OnClickHard() => SetResult(POPUP_RESULT.RESULT_HARD);

    protected override void Build()
    {
        CloseableByBackButton = false;
        var texts = StringAccessor.Popup.GetPopupString(QuestionKey);
        var card = PopupCard(
            "session",
            Column(TextGap, Title(texts.Title), Message(texts.Text.UnescapeNewLines(), ContentWidth)),
            Row(
                ButtonGap,
                CreateAnswerButton("EASY").OnClick(OnClickEasy),
                CreateAnswerButton("NORMAL").OnClick(OnClickNormal),
                CreateAnswerButton("HARD").OnClick(OnClickHard)
            )
        );
        card.Gap = GapAboveButtons;
        SetContent(card);
    }

    static VL2ButtonDirection CreateAnswerButton(string name) =>
        Button($"SURVEY_{name}".UiLocalize(), width: ButtonWidth);

    /// <summary>
    /// Sends the answer. The popup stays open until the reply has arrived, so that the thank-you message appears before
    /// all other waiting popups. Returns whether the popup stays open.
    /// </summary>
    bool SendAnswer(Action completed)
    {
        // The player has left without an answer and is asked again next time.
        if (ClosedWithScene)
            return false;
        // Ignore further answers while the first one is being sent.
        OnClosing = static (popup, _) => !popup.ClosedWithScene;
        var answer = selectedResult switch
        {
            POPUP_RESULT.RESULT_EASY => "EASY",
            POPUP_RESULT.RESULT_NORMAL => "NORMAL",
            POPUP_RESULT.RESULT_HARD => "HARD",
            _ => "",
        };
        new WebRequest2()
            .setAbTestUserData(TestName, answer)
            .LoadingRequest(
                _ =>
                {
                    OnClosing = null;
                    // The player may have tried a song before, on a difficulty that was too hard.
                    SongListPreferences.ResetDifficulty();
                    ReplaceWith(NewCommonPopup.CreateOneEx("SURVEY_COMPLETE", _ => completed()));
                },
                () =>
                {
                    OnClosing = null;
                    Close();
                    completed();
                }
            );
        return true;
    }
}
