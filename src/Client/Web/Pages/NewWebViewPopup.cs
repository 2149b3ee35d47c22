using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Shows a page of the web. The player's own browser shows it with all that belongs to it.</summary>
public sealed partial class NewWebViewPopup : Popup
{
    string url = "";
    bool hasLoadFailed;
    Action? onCloseCallback;
    Action<NewWebViewPopup>? onLoadCallback;

    /// <summary>Made ahead, so that its page is there at once.</summary>
    public static NewWebViewPopup? CachedPopup { get; set; }

    /// <param name="parameters">Go behind the address, in their order.</param>
    /// <param name="title">Without one it says what such popups always say.</param>
    /// <param name="loaded">Told once, when the page is there.</param>
    public static NewWebViewPopup Create(
        string? url,
        IEnumerable<KeyValuePair<string, string>>? parameters = null,
        string? title = null,
        Action? closed = null,
        Action<NewWebViewPopup>? loaded = null
    )
    {
        var popup = CreatePopup<NewWebViewPopup>();
        popup.onLoadCallback = loaded;
        popup.Initialize(AddQuery(url ?? "", parameters ?? []), title, closed);
        return popup;
    }

    protected override void Created()
    {
        base.Created();
        openButton.Clicked.Add(OpenPage);
        backButtonObj.Clicked.Add(() => GoBack(webview.GoBack));
        forwardButtonObj.Clicked.Add(() => GoBack(webview.GoForward));
        refreshButton.Clicked.Add(webview.Refresh);
        (webview.OnMessageFromJS, webview.OnError, webview.OnLoaded) = (
            OnMessageFromJS,
            _ => OnLoadError(),
            _ => OnPageLoaded()
        );
        closeButton.Clicked.Add(Close);
    }

    /// <summary>Takes touches even while the screen below is locked.</summary>
    protected override void OnOpen()
    {
        InputLock.OverrideLockInputState(true);
        if (hasLoadFailed)
            webview.Refresh(); // nobody answered when it was made ahead
    }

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
        addressLabel.Text = WebLog.RemoveQuery(address);
        openButton.SetEnabled(address.Length > 0);
        webview.Url = address;
        if (address.Length > 0)
            webview.Open();
        UpdateButtons();
    }

    void GoBack(Action GoForward)
    {
        GoForward();
        UpdateButtons();
    }

    void UpdateButtons()
    {
        backButtonObj.SetEnabled(webview.CanGoBack);
        forwardButtonObj.SetEnabled(webview.CanGoForward);
    }

    void OnPageLoaded()
    {
        (url, hasLoadFailed) = (webview.Url, false);
        addressLabel.Text = WebLog.RemoveQuery(url);
        UpdateButtons();
        onLoadCallback?.Invoke(this);
        onLoadCallback = null;
    }

    /// <summary>The page before stays.</summary>
    void OnLoadError()
    {
        hasLoadFailed = true;
        UpdateButtons();
        if (IsOpen)
            Toast.Instance.ShowMiddleToast(StringAccessor.UI.GetText("WEB_PAGE_FAILED"));
    }

    /// <summary>A link of the page speaks to the game.</summary>
    void OnMessageFromJS(string message)
    {
        Debug.Log($"Message from JS: {message}");
        NestedTrack.Show(
            NewCommonPopup.CreateOneEx(
                "DEBUG - Message from webview",
                $"Message from JS: {message}",
                "OK",
                enableCloseButton: false,
                _ => Close()
            )
        );
    }

    void OpenPage()
    {
        if (Platform.Device.OpenUrl(url))
            Close();
        else
            Toast.Instance.ShowMiddleToast(StringAccessor.UI.GetText("WEB_PAGE_FAILED"));
    }

    static string AddQuery(string url, IEnumerable<KeyValuePair<string, string>> parameters)
    {
        var encoded = string.Join(
            '&',
            parameters.Select(static entry => $"{entry.Key}={Uri.EscapeDataString(entry.Value)}")
        );
        return encoded.Length > 0 ? $"{url}?{encoded}" : url;
    }
}
