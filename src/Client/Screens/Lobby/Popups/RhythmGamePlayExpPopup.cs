using Orrik.Foundation;

namespace Velmora;

/// <summary>Asks some players, once, how well they play: their first song has a difficulty that fits.</summary>
public sealed class RhythmGamePlayExpPopup : MessagePopup<RhythmGamePlayExpPopup.POPUP_RESULT>
{
    const string Test = "SURVEY_COMPETENCE", Question = "SURVEY_SELECT";
    const float ButtonWidth = 240, ButtonGap = 24;

    public enum POPUP_RESULT { RESULT_EASY, RESULT_NORMAL, RESULT_HARD }

    /// <summary>Every second player is part of the test.</summary>
    static bool IsDue => ClientAuthInfo.Instance.Guid % 2 != 0
        && ServiceInfo.Instance.GetABTestInfoValue(Test, "") == "1" && string.IsNullOrEmpty(ServiceInfo.Instance.GetABTestUserDataValue(Test));

    /// <param name="over">Told when there is nothing more to ask, also when there never was.</param>
    public static void TryOpenRhythmGamePlayExpPopup(PopupTrack popupTrack, Action over)
    {
        if (IsDue) popupTrack.Show(Create(answer => Keep(answer, popupTrack, over)));
        else over();
    }

    public static RhythmGamePlayExpPopup Create(Action<POPUP_RESULT> callback)
    {
        var popup = CreatePopup<RhythmGamePlayExpPopup>();
        popup.onResultCallback = callback;
        popup.CloseableByBackButton = false;
        return popup;
    }

    protected override void Build()
    {
        var words = StringAccessor.Popup.GetPopupString(Question);
        var card = PopupCard("session", Column(TextDown, Title(words.Title), Message(words.Text.WithLines(), InnerWidth)),
            Row(ButtonGap, Choice("EASY", POPUP_RESULT.RESULT_EASY), Choice("NORMAL", POPUP_RESULT.RESULT_NORMAL), Choice("HARD", POPUP_RESULT.RESULT_HARD)));
        card.Gap = ButtonsDown;
        Dress(card);
    }

    /// <summary>Whoever didn't answer is asked another time.</summary>
    protected override void OnClose()
    {
        if (!WentUnread) base.OnClose();
    }

    VL2ButtonDirection Choice(string name, POPUP_RESULT result) => Button($"SURVEY_{name}".UiLocalize(), width: ButtonWidth).Then(() => Answer(result));

    /// <summary>The thanks come before whatever else waits on the track.</summary>
    static void Keep(POPUP_RESULT answer, PopupTrack popupTrack, Action over)
    {
        var kept = answer switch
        {
            POPUP_RESULT.RESULT_EASY => "EASY",
            POPUP_RESULT.RESULT_NORMAL => "NORMAL",
            _ => "HARD",
        };
        new WebRequest2().setAbTestUserData(Test, kept).LoadingRequest(_ => popupTrack.ShowNext(NewCommonPopup.CreateOneEx("SURVEY_COMPLETE", _ => over())), over);
    }
}
