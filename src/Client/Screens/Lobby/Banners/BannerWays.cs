using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Where banners lead. What the server names and the game doesn't know leads nowhere, with a line in the log.
/// </summary>
static class BannerWays
{
    const string ClientEvent = "clientevent";

    static readonly Dictionary<string, Action> ways = new(StringComparer.OrdinalIgnoreCase)
    {
        ["storyselect"] = static () =>
            Front.QueuePopup(nameof(MainSceneContentsPopupMainQuest), new MainSceneContentsPopupMainQuestParam()),
        ["musicshop"] = static () => Go(GameDefine.ENUM_SCENE_MUSIC_SHOP),
        ["costumeshop"] = static () => Go(GameDefine.ENUM_SCENE_COSTUME_SHOP),
        ["prismshop"] = static () => Go(GameDefine.ENUM_SCENE_SHOP, ShopTabType.Prism),
        ["staminashop"] = static () => Go(GameDefine.ENUM_SCENE_SHOP, ShopTabType.Stamina),
        ["casting"] = static () =>
            IfOpen("STAR_CASTING", static () => Go(GameDefine.ENUM_SCENE_STAR_CASTING, new CastingSceneParam())),
        ["casting-pickup"] = static () =>
            IfOpen(
                "STAR_CASTING",
                static () =>
                    Go(
                        GameDefine.ENUM_SCENE_STAR_CASTING,
                        new CastingSceneParam { InitialCastingPageType = CastingPageBase.PageType.Casting_PickUp }
                    )
            ),
        ["ghostbattle"] = static () =>
            IfOpen(
                "GRANDPRIX_GHOSTPVP",
                static () => new GhostPVPEnterProcessor(VL2Util.User.GhostPVPManager).Enter(fromMainLobby: true)
            ),
        ["adventure"] = static () => IfOpen("ADVENTURE", static () => Go(GameDefine.ENUM_SCENE_ADVENTURE_SELECT)),
        ["friend"] = static () => UserProfilePopup.Create().Open(),
    };

    static IFront Front => WebRequest2.Front;

    public static void Open(ScrollEvent banner)
    {
        bool isKnown = (banner.Type, banner.Link ?? "") switch
        {
            (ScrollEventType.Internal or ScrollEventType.External, "") => true, // only a picture
            (ScrollEventType.Internal, var link) => OpenPage(WithLogin(link)),
            (ScrollEventType.External, var link) => banner.EventType == "webview"
                ? OpenPage(link)
                : Machine.Device.Open(link),
            (ScrollEventType.Package, _) => OpenPackages(banner.Content ?? ""),
            (ScrollEventType.MoveScene, var link) => Move(banner, link),
            (ScrollEventType.Popup, var link) => link.Equals(ClientEvent, StringComparison.OrdinalIgnoreCase)
                && OpenEvent(banner, 0),
            _ => false,
        };
        if (!isKnown)
            Debug.LogWarning($"The banner {banner.EventId} leads nowhere.");
    }

    static bool OpenPage(string address)
    {
        NewWebViewPopup.Create(address).Open();
        return true;
    }

    /// <summary>
    /// The game's own pages know the player. Nobody else gets her login, and it never travels in the open but on this
    /// machine.
    /// </summary>
    internal static string WithLogin(string link)
    {
        var sdk = SDKManager.GetInstance();
        bool isOwn =
            Uri.TryCreate(link, UriKind.Absolute, out var page)
            && Uri.TryCreate(ClientAuthInfo.Instance.URL, UriKind.Absolute, out var server)
            && page.Host == server.Host
            && (page.Scheme == Uri.UriSchemeHttps || page.IsLoopback);
        return !isOwn || sdk.GetSDKInfolistCount() == 0
            ? link
            : $"{link}{(page!.Query == "" ? '?' : '&')}access_token={Uri.EscapeDataString(sdk.GetSDKInfo(0).Accesstoken)}";
    }

    static bool OpenPackages(string content)
    {
        var packages = new List<int>();
        foreach (var part in content.Split(','))
        {
            if (!int.TryParse(part, CultureInfo.InvariantCulture, out int package))
                return false;
            packages.Add(package);
        }
        Front.OpenPopup("MultiPackagePopup", new MultiPackagePopupParam { PackageIdList = packages });
        return true;
    }

    static bool Move(ScrollEvent banner, string link)
    {
        if (ways.TryGetValue(link, out var way))
            way();
        else if (!link.Contains(ClientEvent, StringComparison.OrdinalIgnoreCase))
            return false;
        else
            return OpenEvent(banner, link.Split('_') is [_, var number] ? number.SafeParseInt(0) : 0);
        return true;
    }

    /// <summary>Nothing is left to see of one that is over.</summary>
    static bool OpenEvent(ScrollEvent banner, int eventId)
    {
        if (banner.EndDate - ServerTimeHelper.GetTime() >= TimeSpan.FromSeconds(1))
            PlayEventPopupOpenProcessor.Open(VL2Util.User.EventManager, eventId);
        return true;
    }

    static void IfOpen(string contentsName, Action go)
    {
        if (VL2UnlockableMenuContents.CheckOpenContents(contentsName))
            go();
    }

    static void Go(int scene, params object?[] param) => Front.OpenScene(scene, 0, param);
}
