using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Deletes the account, once the player has typed the words that are shown to her.</summary>
public sealed class GameLeavePopup : CodeInputPopup
{
    const string Wrong = "OPTION_DATA_RESET_ERROR";

    string compareTarget = "";

    /// <summary>The one that is open, if any.</summary>
    public static GameLeavePopup? Inst
    {
        get => field is { Alive: true } ? field : null;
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
        compareTarget = "OPTION_DATA_RESET_WORDS".UiLocalize();
        Describe("OPTION_ITEM_DATARESET".UiLocalize(), "OPTION_DATA_RESET_TEXT".UiLocalize());
        Lines.With(Text(compareTarget, Theme.Text.Title, Theme.Bad));
        base.Build();
    }

    protected override void OnClickOKButton()
    {
        if (Code != compareTarget)
        {
            NestedTrack.Show(NewCommonPopup.CreateOneEx(Wrong));
            return;
        }
        LoginSNSType.SNSType = LoginSNSType.Type.LST_GUEST;
        new WebRequest2()
            .signOutUser()
            .Ask(
                static isGone =>
                {
                    if (isGone)
                        WebRequest2.Front.ShowMessage("OPTION_DATA_RESET_SUCCESS", BeginAnew);
                },
                refusal: Wrong
            );
    }

    static void BeginAnew()
    {
        VL2AudioPlayer.StopBGM();
        VL2Util.RestartGame(resetAllLocalData: true, clearLocalCache: true);
    }
}
