using Orrik.Host;

namespace Velmora;

/// <summary>Calendar and settings, and the places where players of the same country meet.</summary>
[LoadingBlockDefinition(typeof(MainSceneContentsPopupLoadingBlock))]
public sealed class MainSceneContentsPopupMenu : MainSceneContentsPopupBase
{
    protected override string Title => "LOBBY_MENU";

    protected override IEnumerable<VL2ButtonDirection> Cards() => [];

    protected override IEnumerable<VL2ButtonDirection> Entries() =>
        [
            Entry(
                    "LOBBY_ATTENDANCE",
                    "calendar",
                    Theme.Good,
                    static () => ShowAttendPopupProcessor.ShowAttendPopup(useScenePopupTrack: false)
                )
                .Opens("ATTENDANCE"),
            Entry("LOBBY_SETTINGS", "gear", Theme.Elements.None, static () => Front.OpenPopup("SettingPopup")),
            .. from place in Places(ClientAuthInfo.Instance.RegNation)
            where place.Url != ""
            select Entry(place.Key, "people", Theme.Elements.Dance, () => Machine.Device.Open(place.Url)),
        ];

    static (string Key, string Url)[] Places(string nation)
    {
        (string, string) messages = ("LOBBY_TWITTER", VL2Settings.TwitterUrl);
        return nation.ToLowerInvariant() switch
        {
            "cn" => [],
            "kr" => [("LOBBY_CAFE", VL2Settings.CafeUrl), messages],
            "jp" => [("LOBBY_BLOG", VL2Settings.BlogUrl), messages],
            _ => [("LOBBY_FACEBOOK", VL2Settings.FacebookUrl), messages],
        };
    }
}
