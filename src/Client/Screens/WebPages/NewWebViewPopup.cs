using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows the text and the images of a web page. A button opens the complete page in the player's browser.
/// </summary>
public sealed partial class NewWebViewPopup : Popup
{
    string url = "";
    bool hasLoadFailed;
    Action? onCloseCallback;
    Action<NewWebViewPopup>? onLoadCallback;

    /// <summary>A popup that was created in advance, so that its page has already been loaded when it opens.</summary>
    public static NewWebViewPopup? CachedPopup { get; set; }

    /// <summary>Creates a popup and starts to load its page.</summary>
    /// <param name="parameters">The query parameters to add to the URL.</param>
    /// <param name="title">The title of the popup. If it is null or empty, the default title is used.</param>
    /// <param name="closed">Called when the popup closes.</param>
    /// <param name="loaded">Called when the first page has been loaded.</param>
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
        backButtonObj.Clicked.Add(GoBack);
        forwardButtonObj.Clicked.Add(GoForward);
        refreshButton.Clicked.Add(webview.Refresh);
        webview.OnMessageFromJS = OnMessageFromJS;
        webview.OnError = _ => OnLoadError();
        webview.OnLoaded = _ => OnPageLoaded();
        closeButton.Clicked.Add(Close);
    }

    /// <summary>Allows input while the popup is open, even if the screen below has locked it.</summary>
    protected override void OnOpen()
    {
        InputLock.OverrideLockInputState(true);
        if (hasLoadFailed)
            webview.Refresh(); // The page could not be loaded in advance, so try again.
    }

    protected override void OnClose()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Cancel);
        InputLock.OverrideLockInputState(false);
        onCloseCallback?.Invoke();
    }

    void Initialize(string initialUrl, string? title, Action? closed)
    {
        url = initialUrl;
        onCloseCallback = closed;
        titleLabel.Text = string.IsNullOrEmpty(title) ? StringAccessor.UI.GetText("WEB_PAGE_TITLE") : title;
        addressLabel.Text = WebLog.RemoveQuery(url);
        openButton.SetEnabled(url.Length > 0);
        webview.Url = url;
        if (url.Length > 0)
            webview.Open();
        UpdateButtons();
    }

    void GoBack()
    {
        webview.GoBack();
        UpdateButtons();
    }

    void GoForward()
    {
        webview.GoForward();
        UpdateButtons();
    }

    void UpdateButtons()
    {
        backButtonObj.SetEnabled(webview.CanGoBack);
        forwardButtonObj.SetEnabled(webview.CanGoForward);
    }

    void OnPageLoaded()
    {
        url = webview.Url;
        hasLoadFailed = false;
        addressLabel.Text = WebLog.RemoveQuery(url);
        UpdateButtons();
        onLoadCallback?.Invoke(this);
        onLoadCallback = null;
    }

    /// <summary>Shows that a page could not be loaded. The previous page stays visible.</summary>
    void OnLoadError()
    {
        hasLoadFailed = true;
        UpdateButtons();
        if (IsOpen)
            Toast.Instance.ShowMiddleToast(StringAccessor.UI.GetText("WEB_PAGE_FAILED"));
    }

    /// <summary>Called when the player clicks a link that contains a message for the game.</summary>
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

    static string AddQuery(string address, IEnumerable<KeyValuePair<string, string>> parameters)
    {
        var encoded = parameters.Select(static entry => $"{entry.Key}={Uri.EscapeDataString(entry.Value)}");
        string query = string.Join('&', encoded);
        return query.Length > 0 ? $"{address}?{query}" : address;
    }
}
