using Orrik.Foundation;

namespace Velmora;

/// <summary>Asks some players, once, how well they play: their first song has a difficulty that fits.</summary>
public sealed class RhythmGamePlayExpPopup : MessagePopup<RhythmGamePlayExpPopup.POPUP_RESULT>
{
    const string Test = "SURVEY_COMPETENCE";
    const string Question = "SURVEY_SELECT";
    const float ButtonWidth = 240;
    const float ButtonGap = 24;

    public enum POPUP_RESULT
    {
        RESULT_EASY,
        RESULT_NORMAL,
        RESULT_HARD,
    }

    /// <summary>Every second player is part of the test.</summary>
    static bool IsDue =>
        ClientAuthInfo.Instance.Guid % 2 != 0
        && ServiceInfo.Instance.GetABTestInfoValue(Test, "") == "1"
        && string.IsNullOrEmpty(ServiceInfo.Instance.GetABTestUserDataValue(Test));

    /// <param name="over">Told when there is nothing more to ask, also when there never was.</param>
    public static void TryOpenRhythmGamePlayExpPopup(PopupTrack popupTrack, Action over)
    {
        if (!IsDue)
        {
            over();
            return;
        }
        var popup = Create(null);
        popup.OnClosing = (_, _) => popup.Keep(over);
        popupTrack.Show(popup);
    }

    public static RhythmGamePlayExpPopup Create(Action<POPUP_RESULT>? callback)
    {
        var popup = CreatePopup<RhythmGamePlayExpPopup>();
        popup.onResultCallback = callback;
        return popup;
    }

    public void OnClickEasy() => Answer(POPUP_RESULT.RESULT_EASY);

    public void OnClickNormal() => Answer(POPUP_RESULT.RESULT_NORMAL);

    public void OnClickHard() => Answer(POPUP_RESULT.RESULT_HARD);

    protected override void Build()
    {
        CloseableByBackButton = false;
        var words = StringAccessor.Popup.GetPopupString(Question);
        var card = PopupCard(
            "session",
            Column(TextDown, Title(words.Title), Message(words.Text.WithLines(), InnerWidth)),
            Row(
                ButtonGap,
                Choice("EASY").Then(OnClickEasy),
                Choice("NORMAL").Then(OnClickNormal),
                Choice("HARD").Then(OnClickHard)
            )
        );
        card.Gap = ButtonsDown;
        Dress(card);
    }

    static VL2ButtonDirection Choice(string name) => Button($"SURVEY_{name}".UiLocalize(), width: ButtonWidth);

    /// <summary>
    /// The question stays until the answer is kept, so that the thanks come before whatever else waits to be shown.
    /// </summary>
    bool Keep(Action over)
    {
        if (WentUnread)
            return false; // she is asked another time
        OnClosing = static (popup, _) => !popup.WentUnread; // the first answer counts
        var answer = selectedResult switch
        {
            POPUP_RESULT.RESULT_EASY => "EASY",
            POPUP_RESULT.RESULT_NORMAL => "NORMAL",
            POPUP_RESULT.RESULT_HARD => "HARD",
            _ => "",
        };
        new WebRequest2()
            .setAbTestUserData(Test, answer)
            .LoadingRequest(
                _ =>
                {
                    OnClosing = null;
                    GiveWayTo(NewCommonPopup.CreateOneEx("SURVEY_COMPLETE", _ => over()));
                },
                () =>
                {
                    OnClosing = null;
                    Close();
                    over();
                }
            );
        return true;
    }
}
