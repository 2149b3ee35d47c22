using Orrik.Foundation;

namespace Velmora;

/// <summary>Opens the web pages that belong to the game.</summary>
public static class VL2WebViewPopupLauncher
{
    public enum WebViewType
    {
        Event,
        PrivacySummary,
        Policies,
        StoreGuide,
        CoolingOff,
    }

    /// <summary>Creates the popup for a page and starts to load the page.</summary>
    /// <param name="closed">Called when the popup closes.</param>
    /// <param name="loaded">Called when the page has been loaded.</param>
    public static NewWebViewPopup Create(
        WebViewType type,
        Action? closed = null,
        Action<NewWebViewPopup>? loaded = null
    )
    {
        if (type != WebViewType.Event)
            return NewWebViewPopup.Create(GetUrl(type), closed: closed, loaded: loaded);
        FA.LogScreen("Event");
        return NewWebViewPopup.Create(
            GetUrl(type),
            closed: () =>
            {
                SceneVL2.LogCurrentScreen();
                closed?.Invoke();
            },
            loaded: loaded
        );
    }

    public static void Open(WebViewType type) => Create(type).Open();

    /// <summary>Loads a page in advance for <see cref="TakeCached"/>.</summary>
    public static void CachePopup(WebViewType type)
    {
        if (!string.IsNullOrEmpty(GetUrl(type)))
            NewWebViewPopup.CachedPopup = Create(type);
    }

    /// <summary>
    /// Returns the popup that was loaded in advance, or a new one if there is none. Each is returned once.
    /// </summary>
    public static NewWebViewPopup TakeCached(WebViewType type)
    {
        var cached = NewWebViewPopup.CachedPopup;
        NewWebViewPopup.CachedPopup = null;
        return cached is { IsAlive: true } ? cached : Create(type);
    }

    static string? GetUrl(WebViewType type) =>
        type switch
        {
            WebViewType.Event => ServiceInfo.Instance.EventUrl,
            WebViewType.PrivacySummary => ServiceInfo.Instance.PrivacySummaryUrl,
            WebViewType.Policies => ServiceInfo.Instance.PoliciesUrl,
            WebViewType.StoreGuide => VL2Settings.StoreGuideUrl,
            WebViewType.CoolingOff => VL2Settings.CoolingOffUrl,
            _ => throw new ArgumentOutOfRangeException(nameof(type), "Invalid Parameter"),
        };
}
