namespace Velmora;

// What a story asks before the player leaves it.
partial class ScenarioPlayer
{
    /// <summary>For popups in which a story needs the player: they stay until she has said that she wants to leave it.</summary>
    public static bool DefaultOnClosing(Popup popup, Popup.CloseReasons reason)
    {
        if (Inst is not { } story) return false;
        popup.NestedTrack.Show(NewCommonPopup.CreateTwoEx("MAINQUEST_CONFIIRM_LEAVE", answer =>
        {
            if (answer != NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK) return;
            popup.OnClosing = null;
            popup.Close();
            story.CancelSequence();
        }));
        return true;
    }
}
