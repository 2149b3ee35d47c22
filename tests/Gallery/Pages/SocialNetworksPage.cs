namespace Velmora.Gallery;

/// <summary>The popup with links to the game's pages in social networks.</summary>
sealed class SocialNetworksPage() : PopupPage(nameof(EventWebViewPopup))
{
    readonly (string, string, string) facebookUrl = (
        VL2Settings.FacebookUrl,
        VL2Settings.WeiboUrl,
        VL2Settings.TwitterUrl
    );

    protected override void Started()
    {
        VL2Settings.FacebookUrl = VL2Settings.WeiboUrl = VL2Settings.TwitterUrl = "https://velmora.example/";
        base.Started();
    }

    protected override void Destroyed()
    {
        (VL2Settings.FacebookUrl, VL2Settings.WeiboUrl, VL2Settings.TwitterUrl) = facebookUrl;
        base.Destroyed();
    }
}
