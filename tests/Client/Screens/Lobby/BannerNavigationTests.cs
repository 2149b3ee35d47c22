using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests the targets of banners.</summary>
public sealed class BannerNavigationTests : IDisposable
{
    const string Server = "https://play.velmora.example/VL2/rpc";

    readonly HeadlessWebUI ui = new();
    readonly MemoryDevice device = new();
    readonly IDevice originalDevice = Platform.Device;

    public BannerNavigationTests()
    {
        WebRequest2.UI = ui;
        Platform.Device = device;
        ClientAuthInfo.Instance.URL = Server;
        SDKManager.GetInstance().SetSDKInfo("a&b");
    }

    public void Dispose()
    {
        WebRequest2.UI = new HeadlessWebUI();
        Platform.Device = originalDevice;
        ClientAuthInfo.Instance.URL = "";
        SDKManager.GetInstance().ClearSDKInfolist();
    }

    [Theory]
    [InlineData("MusicShop", GameDefine.ENUM_SCENE_MUSIC_SHOP)]
    [InlineData("costumeshop", GameDefine.ENUM_SCENE_COSTUME_SHOP)]
    [InlineData("prismshop", GameDefine.ENUM_SCENE_SHOP)]
    [InlineData("STAMINASHOP", GameDefine.ENUM_SCENE_SHOP)]
    [InlineData("nowhere", null)]
    public void Links_open_scenes_regardless_of_case(string link, int? scene)
    {
        BannerNavigation.Open(new() { Type = ScrollEventType.MoveScene, Link = link });
        Assert.Equal(scene == null ? [] : [$"scene {scene}"], ui.Shown);
    }

    /// <summary>The access token is only sent to the game's own server, and only over HTTPS.</summary>
    [Theory]
    [InlineData("https://play.velmora.example/event", "https://play.velmora.example/event?access_token=a%26b")]
    [InlineData(
        "https://play.velmora.example/event?id=3",
        "https://play.velmora.example/event?id=3&access_token=a%26b"
    )]
    [InlineData("http://play.velmora.example/event", "http://play.velmora.example/event")]
    [InlineData("https://elsewhere.example/event", "https://elsewhere.example/event")]
    [InlineData("no address", "no address")]
    public void The_access_token_is_only_added_to_secure_links_to_the_game_server(string link, string address) =>
        Assert.Equal(address, BannerNavigation.AddAccessToken(link));

    [Fact]
    public void External_links_open_outside_the_game_and_invalid_banners_do_nothing()
    {
        BannerNavigation.Open(new() { Type = ScrollEventType.External, Link = "https://elsewhere.example/" });
        BannerNavigation.Open(new() { Type = ScrollEventType.External });
        BannerNavigation.Open(new() { Type = ScrollEventType.Package, Content = "3,four" });
        BannerNavigation.Open(
            new()
            {
                Type = ScrollEventType.Popup,
                Link = "clientevent",
                EndDate = new(2020, 1, 1),
            }
        );
        Assert.Equal(["https://elsewhere.example/"], device.OpenedUrls);
        Assert.Empty(ui.Shown);
    }
}
