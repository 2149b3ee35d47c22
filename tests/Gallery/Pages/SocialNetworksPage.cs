namespace Velmora.Gallery;

/// <summary>The ways to the pages where players meet.</summary>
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
