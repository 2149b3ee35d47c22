using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>This version of the game is too old for the server: only a new one leads on.</summary>
public sealed class ForcedUpdatePopup : Popup
{
    /// <summary>Seconds for the browser: a local server, which may have the page, ends with the game.</summary>
    const double PageTime = 5;

    public static ForcedUpdatePopup Create() => CreatePopup<ForcedUpdatePopup>();

    /// <summary>Shows the publisher's page for new versions, and ends this one.</summary>
    public static void GetUpdate()
    {
        Machine.Device.Open(HalvexController.GetUpdateURL());
        InputLock.Take(); // to the end
        RoutineTaskManager.RunDeferred(Wait.RealSeconds(PageTime), Machine.Device.Quit);
    }

    protected override void Build()
    {
        CloseableByBackButton = false;
        var words = StringAccessor.Popup.GetPopupString("FORCED_UPDATE");
        var card = PopupCard(
            "up",
            Column(TextDown, Title(words.Title), Message(words.Text.WithLines(), InnerWidth)),
            Row(
                Theme.Popups.ButtonGap,
                Button(words.NegativeButtonText, width: Theme.Popups.ButtonWidth).Then(ShowHelp),
                Button(words.PositiveButtonText, Look.Go, Theme.Popups.ButtonWidth).Then(GetUpdate)
            )
        );
        card.Gap = ButtonsDown;
        Dress(card);
    }

    protected override void OnOpen() { }

    protected override void OnClose() { }

    void ShowHelp() => NestedTrack.Show(VL2WebViewPopupLauncher.Create(VL2WebViewPopupLauncher.WebViewType.StoreGuide));
}
