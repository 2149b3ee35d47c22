using Orrik.Foundation;

namespace Velmora;

/// <summary>Asks some players, once, how well they play: their first song has a difficulty that fits.</summary>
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

    /// <summary>Every second player is part of the test.</summary>
    static bool ShouldAsk =>
        ClientAuthInfo.Instance.Guid % 2 != 0
        && ServiceInfo.Instance.GetABTestInfoValue(TestName, "") == "1"
        && string.IsNullOrEmpty(ServiceInfo.Instance.GetABTestUserDataValue(TestName));

    /// <param name="completed">Told when there is nothing more to ask, also when there never was.</param>
    public static void TryOpenRhythmGamePlayExpPopup(PopupTrack popupTrack, Action completed)
    {
        if (!ShouldAsk)
        {
            completed();
            return;
        }
        var popup = Create(null);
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
    /// The question stays until the answer is kept, so that the thanks come before whatever else waits to be shown.
    /// </summary>
    bool SendAnswer(Action completed)
    {
        if (ClosedWithScene)
            return false; // she is asked another time
        OnClosing = static (popup, _) => !popup.ClosedWithScene; // the first answer counts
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
