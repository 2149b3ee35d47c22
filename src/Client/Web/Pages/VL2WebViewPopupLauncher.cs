/*
 * Makes popups for a fixed set of pages, whose addresses come from the service info or the
 * settings. Create is the way to a new popup; Open shows one at once, while CachePopup and
 * TakeCached hand one over through NewWebViewPopup.CachedPopup.
 */
using Orrik.Foundation;

namespace Velmora;

/// <summary>The pages that the game itself leads to.</summary>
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
                // Sets the log back to the scene below, as the event page was logged as a screen
                // of its own.
                SceneVL2.LogCurrentScreen();
                closed?.Invoke();
            },
            loaded: loaded
        );
    }

    public static void Open(WebViewType type) => Create(type).Open();

    /// <summary>Loads a page ahead; <see cref="TakeCached"/> has it.</summary>
    public static void CachePopup(WebViewType type)
    {
        // Without an address there is nothing to load ahead, and an earlier cached popup stays.
        if (!string.IsNullOrEmpty(GetUrl(type)))
            NewWebViewPopup.CachedPopup = Create(type);
    }

    /// <summary>The page that was loaded ahead, once; otherwise a new one.</summary>
    public static NewWebViewPopup TakeCached(WebViewType type)
    {
        var cached = NewWebViewPopup.CachedPopup;
        NewWebViewPopup.CachedPopup = null;
        // The popup may have been destroyed while it waited, so a dead one is replaced.
        return cached is { IsAlive: true } ? cached : Create(type);
    }

    /// <summary>
    /// Null or empty addresses pass through here; a type without an entry throws.
    /// </summary>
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
