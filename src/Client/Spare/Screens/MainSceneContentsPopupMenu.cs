/*
 * Supplies the entries of a lobby menu: attendance, settings, and web links chosen by the nation
 * in the player's login data. It has no cards, only entries. GetCommunities picks the links for
 * the nation, and CreateEntries leaves out those without an address.
 */
using Orrik.Host;

namespace Velmora;

/// <summary>Menu with the calendar, the settings, and links to the communities of the player's country.</summary>
[LoadingBlockDefinition(typeof(MainSceneContentsPopupLoadingBlock))]
public sealed class MainSceneContentsPopupMenu : MainSceneContentsPopupBase
{
    protected override string Title => "LOBBY_MENU";

    protected override IEnumerable<VL2ButtonDirection> CreateCards() => [];

    protected override IEnumerable<VL2ButtonDirection> CreateEntries() =>
        [
            CreateEntry(
                    "LOBBY_ATTENDANCE",
                    "calendar",
                    Theme.SuccessColor,
                    static () => ShowAttendPopupProcessor.ShowAttendPopup(useScenePopupTrack: false)
                )
                .UnlockedBy("ATTENDANCE"),
            CreateEntry("LOBBY_SETTINGS", "gear", Theme.Elements.None, static () => UI.OpenPopup("SettingPopup")),
            .. from community in GetCommunities(ClientAuthInfo.Instance.RegNation)
            where community.Url != ""
            select CreateEntry(
                community.Key,
                "people",
                Theme.Elements.Dance,
                () => Platform.Device.OpenUrl(community.Url)
            ),
        ];

    static (string Key, string Url)[] GetCommunities(string nation)
    {
        (string, string) twitter = ("LOBBY_TWITTER", VL2Settings.TwitterUrl);
        // Lower-casing makes "KR" and "kr" equal. For "cn" there are no links, while an unlisted
        // nation gets the Facebook and Twitter entries.
        return nation.ToLowerInvariant() switch
        {
            "cn" => [],
            "kr" => [("LOBBY_CAFE", VL2Settings.CafeUrl), twitter],
            "jp" => [("LOBBY_BLOG", VL2Settings.BlogUrl), twitter],
            _ => [("LOBBY_FACEBOOK", VL2Settings.FacebookUrl), twitter],
        };
    }
}
