using Orrik.Foundation;

namespace Velmora;

/// <summary>Asks some players, once, how well they play: their first song has a difficulty that fits.</summary>
public sealed class RhythmGamePlayExpPopup : Popup
{
    const string Test = "SURVEY_COMPETENCE", Question = "SURVEY_SELECT";
    const float ButtonWidth = 240, ButtonGap = 24;

    Action? over;

    /// <summary>Every second player is part of the test.</summary>
    static bool IsDue => ClientAuthInfo.Instance.Guid % 2 != 0
        && ServiceInfo.Instance.GetABTestInfoValue(Test, "") == "1" && string.IsNullOrEmpty(ServiceInfo.Instance.GetABTestUserDataValue(Test));

    /// <param name="over">Told when there is nothing more to ask, also when there never was.</param>
    public static void TryOpenRhythmGamePlayExpPopup(PopupTrack popupTrack, Action over)
    {
        if (!IsDue)
        {
            over();
            return;
        }
        var popup = CreatePopup<RhythmGamePlayExpPopup>();
        popup.over = over;
        popupTrack.Show(popup);
    }

    protected override void Build()
    {
        CloseableByBackButton = false;
        var words = StringAccessor.Popup.GetPopupString(Question);
        var card = PopupCard("session", Column(TextDown, Title(words.Title), Message(words.Text.WithLines(), InnerWidth)),
            Row(ButtonGap, Choice("EASY"), Choice("NORMAL"), Choice("HARD")));
        card.Gap = ButtonsDown;
        Dress(card);
    }

    protected override void OnOpen() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);

    /// <summary>Whoever didn't answer is asked another time.</summary>
    protected override void OnClose() { }

    VL2ButtonDirection Choice(string answer) => Button($"SURVEY_{answer}".UiLocalize(), width: ButtonWidth).Then(() => Keep(answer));

    /// <summary>The question stays until the answer is kept, so that the thanks come before whatever else waits to be shown.</summary>
    void Keep(string answer) => new WebRequest2().setAbTestUserData(Test, answer).LoadingRequest(
        _ => GiveWayTo(NewCommonPopup.CreateOneEx("SURVEY_COMPLETE", _ => over?.Invoke())),
        () =>
        {
            Close();
            over?.Invoke();
        });
}
