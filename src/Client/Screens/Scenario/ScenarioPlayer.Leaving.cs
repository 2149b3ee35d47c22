namespace Velmora;

// What a story asks before the player leaves it.
partial class ScenarioPlayer
{
    NewCommonPopup? leaveConfirmation;

    /// <summary>Whether the player is asked if she wants to leave the story. It waits for her answer.</summary>
    public bool IsShowCancelPopup => leaveConfirmation is { IsAlive: true };

    /// <summary>
    /// For popups in which a story needs the player: they stay until she has said that she wants to leave it.
    /// </summary>
    public static bool DefaultOnClosing(Popup popup, Popup.CloseReasons reason)
    {
        if (Inst is not { } story)
            return false;
        popup.NestedTrack.Show(
            story.CreateLeaveConfirmation(() =>
            {
                popup.OnClosing = null;
                popup.Close();
                story.CancelSequence();
            })
        );
        return true;
    }

    /// <summary>The question, for whoever shows it and leads her out.</summary>
    public NewCommonPopup CreateLeaveConfirmation(Action leave) =>
        leaveConfirmation = NewCommonPopup.CreateTwoEx(
            "MAINQUEST_CONFIIRM_LEAVE",
            answer =>
            {
                if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                    leave();
            }
        );
}
