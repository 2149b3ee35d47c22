/*
 * Opens the popup with sample addresses in the static VL2Settings, which other pages share, and
 * restores the earlier values in Destroyed.
 */
namespace Velmora.Gallery;

/// <summary>The popup with links to the game's pages in social networks.</summary>
sealed class SocialNetworksPage() : PopupPage(nameof(EventWebViewPopup))
{
    /// <summary>
    /// Field initializers run on construction, so these hold the values from before Started
    /// overwrites them.
    /// </summary>
    readonly string facebookUrl = VL2Settings.FacebookUrl;
    readonly string weiboUrl = VL2Settings.WeiboUrl;
    readonly string twitterUrl = VL2Settings.TwitterUrl;

    protected override void Started()
    {
        const string url = "https://velmora.example/";
        VL2Settings.FacebookUrl = url;
        VL2Settings.WeiboUrl = url;
        VL2Settings.TwitterUrl = url;
        // Comes last, so that whatever the base class opens already finds the sample addresses.
        base.Started();
    }

    protected override void Destroyed()
    {
        VL2Settings.FacebookUrl = facebookUrl;
        VL2Settings.WeiboUrl = weiboUrl;
        VL2Settings.TwitterUrl = twitterUrl;
        base.Destroyed();
    }
}
