/*
 * Tests the bar of balances, stamina and passes, and the choice of a help link. The tests of the
 * bar show it for chosen items, change the account or shop data of the fixture's player, and read
 * the visible labels. Changed balances are expected at once, without another frame, while a
 * removed pass is given one frame to disappear.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class TopBarTests : IDisposable
{
    readonly FrameFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void The_top_bar_shows_the_current_balances()
    {
        var bar = fixture.Show(
            new TopFrameComponent(
                new Widget(),
                TopBarItem.Gold,
                TopBarItem.Prism,
                TopBarItem.PeakPoint,
                TopBarItem.NormalCastingTicket
            )
        );
        Assert.Equal(["G", "1,500", "20", "0", "0"], FrameFixture.ReadTexts(bar));
        fixture.Player.User.SetUserAsset(
            fixture.Player.User.Asset with
            {
                Gold = 1_284_500,
                PrismPoint = 2360,
                PeakPoint = 7,
            }
        );
        Assert.Equal(["G", "1,284,500", "2,360", "7", "0"], FrameFixture.ReadTexts(bar));
    }

    [Fact]
    public void The_top_bar_subscribes_to_balances_only_while_it_is_visible()
    {
        var bar = fixture.Show(new TopFrameComponent(new Widget(), TopBarItem.Gold));
        // An even number of switches leaves the bar visible, so it must have subscribed again to
        // show the new amount.
        for (int i = 0; i < 20; i++)
            bar.Object.Active = !bar.Object.Active;
        fixture.Player.User.SetUserAsset(fixture.Player.User.Asset with { Gold = 7 });
        Assert.Equal(["G", "7"], FrameFixture.ReadTexts(bar));
        bar.Object.Destroy();
        // Gives the destruction a frame to take effect before the balance changes.
        fixture.Advance();
        // This would fail if the bar was still subscribed.
        fixture.Player.User.SetUserAsset(fixture.Player.User.Asset with { Gold = 8 });
    }

    /// <summary>The maximum is zero until the account is loaded.</summary>
    [Fact]
    public void The_gauge_is_empty_if_the_maximum_is_zero()
    {
        // Replaces the fixture's maximum of 98 with zero, so a plain division for the gauge would
        // be 0 / 0.
        fixture.Player.User.SetUserAsset(new());
        var bar = fixture.Show(new TopFrameComponent(new Widget(), TopBarItem.Stamina));
        Assert.Equal(["0/0"], FrameFixture.ReadTexts(bar));
        Assert.Equal(0, bar.Object.FindInChildren<Bar>()!.Value);
    }

    /// <summary>
    /// The last day is shown in hours. With 0 days, the array of texts is empty, so no label may be
    /// visible.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1, "24 h")]
    [InlineData(3, "3 d")]
    public void A_pass_is_visible_while_days_are_left(int days, params string[] texts)
    {
        const int monthlyGems = 401;
        var shop = fixture.Player.ShopManager;
        shop.ApplyUserFlatRateRecordList([new() { PackageId = monthlyGems, RemainDay = days }]);
        var bar = fixture.Show(new TopFrameComponent(new Widget(), TopBarItem.Boosts));
        Assert.Equal(texts, FrameFixture.ReadTexts(bar));
        shop.ApplyUserFlatRateRecordList([]);
        fixture.Advance();
        Assert.Empty(FrameFixture.ReadTexts(bar));
    }

    [Fact]
    public void The_help_page_depends_on_the_country_of_the_player()
    {
        // The country belongs to a shared instance, so it is remembered here and put back at the
        // end for other tests.
        var originalCountry = ClientAuthInfo.Instance.RegNation;
        ClientAuthInfo.Instance.RegNation = "KR";
        Assert.Equal(
            "k",
            new EtcTablesLoader().With(("Etc/helpLinkUrl", "scene_id,url_kr,url_jp\n4,k,j\n")).GetHelpLinkUrl(4)
        );
        ClientAuthInfo.Instance.RegNation = originalCountry;
    }
}
