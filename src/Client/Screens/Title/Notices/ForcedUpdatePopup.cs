using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>This version of the game is too old for the server: only a new one leads on.</summary>
public sealed class ForcedUpdatePopup : Popup
{
    /// <summary>Seconds for the browser: a local server, which may have the page, ends with the game.</summary>
    const double QuitDelaySeconds = 5;

    public static ForcedUpdatePopup Create() => CreatePopup<ForcedUpdatePopup>();

    /// <summary>Shows the publisher's page for new versions, and ends this one.</summary>
    public static void GetUpdate()
    {
        Platform.Device.OpenUrl(HalvexController.GetUpdateURL());
        InputLock.Acquire(); // to the end
        RoutineTaskManager.RunDeferred(Wait.RealSeconds(QuitDelaySeconds), Platform.Device.Quit);
    }

    protected override void Build()
    {
        CloseableByBackButton = false;
        var texts = StringAccessor.Popup.GetPopupString("FORCED_UPDATE");
        var card = PopupCard(
            "up",
            Column(TextGap, Title(texts.Title), Message(texts.Text.UnescapeNewLines(), ContentWidth)),
            Row(
                Theme.Popups.ButtonGap,
                Button(texts.NegativeButtonText, width: Theme.Popups.ButtonWidth).OnClick(ShowHelp),
                Button(texts.PositiveButtonText, ButtonStyles.Primary, Theme.Popups.ButtonWidth).OnClick(GetUpdate)
            )
        );
        card.Gap = GapAboveButtons;
        SetContent(card);
    }

    protected override void OnOpen() { }

    protected override void OnClose() { }

    void ShowHelp() => NestedTrack.Show(VL2WebViewPopupLauncher.Create(VL2WebViewPopupLauncher.WebViewType.StoreGuide));
}
