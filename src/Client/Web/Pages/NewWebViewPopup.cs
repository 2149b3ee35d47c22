using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Leads to a page of the web, which opens in the player's own browser.</summary>
public sealed partial class NewWebViewPopup : Popup
{
    string url = "";
    Action? onCloseCallback;

    /// <param name="parameters">Go behind the address, in their order.</param>
    /// <param name="title">Without one it says what such popups always say.</param>
    /// <param name="loaded">Told at once: there is nothing to wait for.</param>
    public static NewWebViewPopup Create(string? url, IEnumerable<KeyValuePair<string, string>>? parameters = null, string? title = null, Action? closed = null, Action<NewWebViewPopup>? loaded = null)
    {
        var popup = CreatePopup<NewWebViewPopup>();
        popup.Initialize(WithParameters(url ?? "", parameters ?? []), title, closed);
        loaded?.Invoke(popup);
        return popup;
    }

    protected override void Created()
    {
        base.Created();
        openButton.Clicked.Add(OpenPage);
        closeButton.Clicked.Add(Close);
    }

    /// <summary>Takes touches even while the screen below is locked.</summary>
    protected override void OnOpen() => InputLock.OverrideLockInputState(true);

    protected override void OnClose()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Cancel);
        InputLock.OverrideLockInputState(false);
        onCloseCallback?.Invoke();
    }

    void Initialize(string address, string? title, Action? closed)
    {
        (url, onCloseCallback) = (address, closed);
        titleLabel.Text = string.IsNullOrEmpty(title) ? StringAccessor.UI.GetText("WEB_PAGE_TITLE") : title;
        addressLabel.Text = WebLog.WithoutQuery(address);
        openButton.SetEnabled(address.Length > 0);
    }

    void OpenPage()
    {
        if (Machine.Device.Open(url)) Close();
        else Toast.Instance.ShowMiddleToast(StringAccessor.UI.GetText("WEB_PAGE_FAILED"));
    }

    static string WithParameters(string address, IEnumerable<KeyValuePair<string, string>> parameters)
    {
        var query = string.Join('&', parameters.Select(static entry => $"{entry.Key}={Uri.EscapeDataString(entry.Value)}"));
        return query.Length > 0 ? $"{address}?{query}" : address;
    }
}
