using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Opens the targets of banners. If the game does not know a target, it only writes a warning to the log.
/// </summary>
static class BannerNavigation
{
    const string ClientEvent = "clientevent";

    static readonly Dictionary<string, Action> targets = new(StringComparer.OrdinalIgnoreCase)
    {
        ["storyselect"] = static () =>
            UI.QueuePopup(nameof(MainSceneContentsPopupMainQuest), new MainSceneContentsPopupMainQuestParam()),
        ["musicshop"] = static () => OpenScene(GameDefine.ENUM_SCENE_MUSIC_SHOP),
        ["costumeshop"] = static () => OpenScene(GameDefine.ENUM_SCENE_COSTUME_SHOP),
        ["prismshop"] = static () => OpenScene(GameDefine.ENUM_SCENE_SHOP, ShopTabType.Prism),
        ["staminashop"] = static () => OpenScene(GameDefine.ENUM_SCENE_SHOP, ShopTabType.Stamina),
        ["casting"] = static () =>
            OpenIfUnlocked(
                "STAR_CASTING",
                static () => OpenScene(GameDefine.ENUM_SCENE_STAR_CASTING, new CastingSceneParam())
            ),
        ["casting-pickup"] = static () =>
            OpenIfUnlocked(
                "STAR_CASTING",
                static () =>
                    OpenScene(
                        GameDefine.ENUM_SCENE_STAR_CASTING,
                        new CastingSceneParam { InitialCastingPageType = CastingPageBase.PageType.Casting_PickUp }
                    )
            ),
        ["ghostbattle"] = static () =>
            OpenIfUnlocked(
                "GRANDPRIX_GHOSTPVP",
                static () => new GhostPVPEnterProcessor(VL2Util.User.GhostPVPManager).Enter(fromMainLobby: true)
            ),
        ["adventure"] = static () =>
            OpenIfUnlocked("ADVENTURE", static () => OpenScene(GameDefine.ENUM_SCENE_ADVENTURE_SELECT)),
        ["friend"] = static () => UserProfilePopup.Create().Open(),
    };

    static IWebUI UI => WebRequest2.UI;

    public static void Open(ScrollEvent banner)
    {
        bool isKnown = (banner.Type, banner.Link) switch
        {
            // The banner has no target.
            (ScrollEventType.Internal or ScrollEventType.External, "") => true,
            (ScrollEventType.Internal, var link) => OpenPage(AddAccessToken(link)),
            (ScrollEventType.External, var link) => banner.EventType == "webview"
                ? OpenPage(link)
                : Platform.Device.OpenUrl(link),
            (ScrollEventType.Package, _) => OpenPackages(banner.Content),
            (ScrollEventType.MoveScene, var link) => OpenTarget(banner, link),
            (ScrollEventType.Popup, var link) => link.Equals(ClientEvent, StringComparison.OrdinalIgnoreCase)
                && OpenEvent(banner, eventId: 0),
            _ => false,
        };
        if (!isKnown)
            Debug.LogWarning($"The banner {banner.EventId} has an unknown target: {banner.Type} '{banner.Link}'.");
    }

    static bool OpenPage(string address)
    {
        NewWebViewPopup.Create(address).Open();
        return true;
    }

    /// <summary>
    /// Adds the player's access token to a link if it leads to the game's own server. The token is only sent over HTTPS
    /// or to the local machine.
    /// </summary>
    internal static string AddAccessToken(string link)
    {
        if (
            !Uri.TryCreate(link, UriKind.Absolute, out var page)
            || !Uri.TryCreate(ClientAuthInfo.Instance.URL, UriKind.Absolute, out var server)
        )
            return link;

        bool isOwnServer = page.Host == server.Host;
        bool isSecure = page.Scheme == Uri.UriSchemeHttps || page.IsLoopback;
        var sdk = SDKManager.GetInstance();
        if (!isOwnServer || !isSecure || sdk.GetSDKInfolistCount() == 0)
            return link;

        char separator = page.Query == "" ? '?' : '&';
        string token = Uri.EscapeDataString(sdk.GetSDKInfo(0).Accesstoken);
        return $"{link}{separator}access_token={token}";
    }

    static bool OpenPackages(string content)
    {
        var packageIds = new List<int>();
        foreach (var text in content.Split(','))
        {
            if (!int.TryParse(text, CultureInfo.InvariantCulture, out int packageId))
                return false;
            packageIds.Add(packageId);
        }
        UI.OpenPopup("MultiPackagePopup", new MultiPackagePopupParam { PackageIdList = packageIds });
        return true;
    }

    static bool OpenTarget(ScrollEvent banner, string link)
    {
        if (targets.TryGetValue(link, out var openTarget))
        {
            openTarget();
            return true;
        }
        if (!link.Contains(ClientEvent, StringComparison.OrdinalIgnoreCase))
            return false;

        // The link may end with the ID of the event, for example "clientevent_12".
        int eventId = link.Split('_') is [_, var id] ? id.SafeParseInt(0) : 0;
        return OpenEvent(banner, eventId);
    }

    /// <summary>Opens the popup of events, unless the event of the banner has ended.</summary>
    static bool OpenEvent(ScrollEvent banner, int eventId)
    {
        if (banner.EndDate - ServerTimeHelper.GetTime() >= TimeSpan.FromSeconds(1))
            PlayEventPopupOpenProcessor.Open(VL2Util.User.EventManager, eventId);
        return true;
    }

    static void OpenIfUnlocked(string contentsName, Action open)
    {
        if (VL2UnlockableMenuContents.CheckOpenContents(contentsName))
            open();
    }

    static void OpenScene(int scene, params object?[] param) => UI.OpenScene(scene, param: param);
}
