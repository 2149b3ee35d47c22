/*
 * Builds a card with a button for each of three social networks, whose addresses come from
 * VL2Settings. Pressing a button passes its address to the device to open, and the popup itself
 * stays open.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Links to the game's pages on social networks. Networks without a page have no button.</summary>
public sealed class EventWebViewPopup : Popup
{
    protected override void Build()
    {
        var card = PopupCard(
            "people",
            Title("EVENT_PAGES_TITLE".UiLocalize()),
            Row(
                Theme.Popups.ButtonGap,
                CreateLinkButton("Facebook", VL2Settings.FacebookUrl),
                CreateLinkButton("Weibo", VL2Settings.WeiboUrl),
                CreateLinkButton("Twitter", VL2Settings.TwitterUrl)
            )
        );
        CloseButton(card).OnClick(Close);
        SetContent(card);
    }

    protected override void OnOpen() { }

    protected override void OnClose() { }

    static VL2ButtonDirection CreateLinkButton(string name, string address)
    {
        var button = Button(name).OnClick(() => Platform.Device.OpenUrl(address));
        // An empty address hides the button, since there would be nothing to open.
        button.Object.Active = address != "";
        return button;
    }
}
