using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Leads to the pages where players meet. Those that don't exist have no button.</summary>
public sealed class EventWebViewPopup : Popup
{
    protected override void Build()
    {
        var card = PopupCard(
            "people",
            Title("EVENT_PAGES_TITLE".UiLocalize()),
            Row(
                Theme.Popups.ButtonGap,
                Page("Facebook", VL2Settings.FacebookUrl),
                Page("Weibo", VL2Settings.WeiboUrl),
                Page("Twitter", VL2Settings.TwitterUrl)
            )
        );
        CloseButton(card).Then(Close);
        Dress(card);
    }

    protected override void OnOpen() { }

    protected override void OnClose() { }

    static VL2ButtonDirection Page(string name, string address)
    {
        var button = Button(name).Then(() => Machine.Device.Open(address));
        button.Object.Active = address != "";
        return button;
    }
}
