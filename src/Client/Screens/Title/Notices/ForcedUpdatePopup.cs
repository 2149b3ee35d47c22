using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Tells the player that the server no longer supports this version of the game. The player can't continue without an
/// update.
/// </summary>
public sealed class ForcedUpdatePopup : Popup
{
    /// <summary>
    /// Seconds until the game quits after the browser was opened. The page may come from a local server, which ends
    /// together with the game.
    /// </summary>
    const double QuitDelaySeconds = 5;

    public static ForcedUpdatePopup Create() => CreatePopup<ForcedUpdatePopup>();

    /// <summary>Opens the publisher's download page in the browser and quits the game.</summary>
    public static void GetUpdate()
    {
        Platform.Device.OpenUrl(HalvexController.GetUpdateURL());
        // Never released, because the game quits.
        InputLock.Acquire();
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
