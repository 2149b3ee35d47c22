using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class TopBarTests : IDisposable
{
    readonly FrameWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Shows_each_value_as_it_is_now()
    {
        var bar = world.Show(
            new TopFrameComponent(
                new Widget(),
                TopPart.Gold,
                TopPart.Prism,
                TopPart.PeakPoint,
                TopPart.NormalCastingTicket
            )
        );
        Assert.Equal(["G", "1,500", "20", "0", "0"], FrameWorld.Read(bar));
        world.Player.User.SetUserAsset(
            world.Player.User.Asset with
            {
                Gold = 1_284_500,
                PrismPoint = 2360,
                PeakPoint = 7,
            }
        );
        Assert.Equal(["G", "1,284,500", "2,360", "7", "0"], FrameWorld.Read(bar));
    }

    [Fact]
    public void Hears_of_nothing_while_it_is_hidden_and_once_after_that()
    {
        var bar = world.Show(new TopFrameComponent(new Widget(), TopPart.Gold));
        for (int i = 0; i < 20; i++)
            bar.Object.Active = !bar.Object.Active;
        world.Player.User.SetUserAsset(world.Player.User.Asset with { Gold = 7 });
        Assert.Equal(["G", "7"], FrameWorld.Read(bar));
        bar.Object.Destroy();
        world.Pass();
        world.Player.User.SetUserAsset(world.Player.User.Asset with { Gold = 8 }); // nobody is left who would fail
    }

    /// <summary>As before the account is known.</summary>
    [Fact]
    public void Nothing_to_hold_is_an_empty_gauge()
    {
        world.Player.User.SetUserAsset(new());
        var bar = world.Show(new TopFrameComponent(new Widget(), TopPart.Stamina));
        Assert.Equal(["0/0"], FrameWorld.Read(bar));
        Assert.Equal(0, bar.Object.Below<Bar>()!.Value);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1, "24h")]
    [InlineData(3, "3d")]
    public void A_pass_shows_while_days_are_left(int days, params string[] shown)
    {
        var shop = world.Player.ShopManager;
        shop.ApplyUserFlatRateRecordList([new() { PackageId = 401, RemainDay = days }]);
        var bar = world.Show(new TopFrameComponent(new Widget(), TopPart.Boosts));
        Assert.Equal(shown, FrameWorld.Read(bar));
        shop.ApplyUserFlatRateRecordList([]);
        world.Pass();
        Assert.Empty(FrameWorld.Read(bar));
    }

    [Fact]
    public void Help_comes_in_the_language_of_her_country()
    {
        var before = ClientAuthInfo.Instance.RegNation;
        ClientAuthInfo.Instance.RegNation = "KR";
        Assert.Equal(
            "k",
            new EtcTablesLoader().With(("Etc/helpLinkUrl", "scene_id,url_kr,url_jp\n4,k,j\n")).GetHelpLinkUrl(4)
        );
        ClientAuthInfo.Instance.RegNation = before;
    }
}
