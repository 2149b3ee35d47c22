/*
 * Guards the deletion of the account with a phrase that the player must type exactly. Show opens
 * at most one popup at a time, Build displays the phrase, and the OK button compares it with the
 * input before it sends the request. Only a confirmed deletion leads to the message whose callback
 * restarts the game.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Deletes the account after the player has typed the displayed words.</summary>
public sealed class GameLeavePopup : CodeInputPopup
{
    const string ErrorKey = "OPTION_DATA_RESET_ERROR";

    string requiredText = "";

    /// <summary>The open popup, or null if there is none.</summary>
    public static GameLeavePopup? Inst
    {
        get => field is { IsAlive: true } ? field : null;
        private set;
    }

    public static void Show()
    {
        if (Inst != null)
            return;
        Inst = CreatePopup<GameLeavePopup>();
        Inst.Open();
    }

    protected override string Icon => "warn";

    protected override void Build()
    {
        requiredText = "OPTION_DATA_RESET_WORDS".UiLocalize();
        SetDescription("OPTION_ITEM_DATARESET".UiLocalize(), "OPTION_DATA_RESET_TEXT".UiLocalize());
        // Must follow SetDescription, which destroys all children of Lines.
        Lines.With(Text(requiredText, Theme.FontSizes.Title, Theme.TextColors.Red));
        base.Build();
    }

    protected override void OnClickOKButton()
    {
        // The comparison is case-sensitive, but Code has already lost the spaces at both ends.
        if (Code != requiredText)
        {
            NestedTrack.Show(NewCommonPopup.CreateOneEx(ErrorKey));
            return;
        }
        // The setter also keeps the value in memory, so it outlasts the reset of local data in
        // RestartGame.
        LoginSNSType.SNSType = LoginSNSType.Type.LST_GUEST;
        new WebRequest2()
            .signOutUser()
            .SendWithReply(
                static isDeleted =>
                {
                    if (isDeleted)
                        WebRequest2.UI.ShowMessage("OPTION_DATA_RESET_SUCCESS", RestartGame);
                },
                rejectedPopupKey: ErrorKey
            );
    }

    static void RestartGame()
    {
        VL2AudioPlayer.StopBGM();
        VL2Util.RestartGame(resetAllLocalData: true, clearLocalCache: true);
    }
}
