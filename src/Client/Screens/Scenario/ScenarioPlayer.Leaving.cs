namespace Velmora;

// Asks the player to confirm leaving the story.
partial class ScenarioPlayer
{
    NewCommonPopup? leaveConfirmation;

    /// <summary>
    /// Whether the player is being asked to confirm leaving the story. The story is paused until they answer.
    /// </summary>
    public bool IsShowCancelPopup => leaveConfirmation is { IsAlive: true };

    /// <summary>
    /// Handles <see cref="Popup.OnClosing"/> of popups that a story needs. During a story, they stay open until the
    /// player has confirmed leaving it.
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

    /// <summary>Creates the popup that asks for confirmation. The caller has to show it.</summary>
    /// <param name="leave">Called if the player confirms. Has to cancel the story.</param>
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
