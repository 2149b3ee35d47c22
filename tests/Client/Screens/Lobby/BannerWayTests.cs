using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Where a banner leads that the server names.</summary>
public sealed class BannerWayTests : IDisposable
{
    const string Server = "https://play.velmora.example/VL2/rpc";

    readonly HeadlessFront front = new();
    readonly MemoryDevice device = new();
    readonly IDevice usualDevice = Machine.Device;

    public BannerWayTests()
    {
        (WebRequest2.Front, Machine.Device) = (front, device);
        ClientAuthInfo.Instance.URL = Server;
        SDKManager.GetInstance().SetSDKInfo("a&b");
    }

    public void Dispose()
    {
        (WebRequest2.Front, Machine.Device) = (new HeadlessFront(), usualDevice);
        ClientAuthInfo.Instance.URL = "";
        SDKManager.GetInstance().ClearSDKInfolist();
    }

    [Theory]
    [InlineData("MusicShop", GameDefine.ENUM_SCENE_MUSIC_SHOP)]
    [InlineData("costumeshop", GameDefine.ENUM_SCENE_COSTUME_SHOP)]
    [InlineData("prismshop", GameDefine.ENUM_SCENE_SHOP)]
    [InlineData("STAMINASHOP", GameDefine.ENUM_SCENE_SHOP)]
    [InlineData("nowhere", null)]
    public void Scenes_are_found_by_their_word(string link, int? scene)
    {
        BannerWays.Open(new() { Type = ScrollEventType.MoveScene, Link = link });
        Assert.Equal(scene == null ? [] : [$"scene {scene}"], front.Shown);
    }

    /// <summary>The player's login goes to the game's own server alone, and not in the open.</summary>
    [Theory]
    [InlineData("https://play.velmora.example/event", "https://play.velmora.example/event?access_token=a%26b")]
    [InlineData(
        "https://play.velmora.example/event?id=3",
        "https://play.velmora.example/event?id=3&access_token=a%26b"
    )]
    [InlineData("http://play.velmora.example/event", "http://play.velmora.example/event")]
    [InlineData("https://elsewhere.example/event", "https://elsewhere.example/event")]
    [InlineData("no address", "no address")]
    public void Only_our_own_pages_know_the_player(string link, string address) =>
        Assert.Equal(address, BannerWays.WithLogin(link));

    [Fact]
    public void What_leads_outside_opens_outside()
    {
        BannerWays.Open(new() { Type = ScrollEventType.External, Link = "https://elsewhere.example/" });
        BannerWays.Open(new() { Type = ScrollEventType.External });
        BannerWays.Open(new() { Type = ScrollEventType.Package, Content = "3,four" });
        BannerWays.Open(
            new()
            {
                Type = ScrollEventType.Popup,
                Link = "clientevent",
                EndDate = new(2020, 1, 1),
            }
        );
        Assert.Equal(["https://elsewhere.example/"], device.Opened);
        Assert.Empty(front.Shown);
    }
}
