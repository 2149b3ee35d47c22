/*
 * Tests two small widgets against a player with known balances: the item with its amount, and the
 * badge that mirrors a counter. Items are built by CreateItem without their own initialization, so
 * each test decides what they show. Badges follow the tree of TickerManager, where the local
 * SetCount changes a node and then updates its ticker.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class SmallWidgetTests : IDisposable
{
    const int Ticket = 2;

    readonly FrameFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    /// <summary>An amount of -1 shows how much the player has.</summary>
    [Theory]
    [InlineData(12, 30, "30", false)]
    [InlineData(40, 30, "30", true)]
    [InlineData(12, -1, "12", null)]
    [InlineData(10_000, -1, "9999+", null)]
    public void An_item_shows_the_owned_or_required_amount(int held, int needed, string text, bool? isEnough)
    {
        fixture.Player.ItemManager.ItemList = [new() { Id = Ticket, Count = held }];
        var item = CreateItem();
        item.CustomInitialize(IconType.Item, Ticket, needed);
        Assert.Equal(text, item.CountLabel!.Text);
        // Without a required amount there is nothing to compare, so the color isn't checked.
        if (isEnough is { } enough)
            Assert.Equal(enough ? Theme.TextColor : Theme.ErrorColor, item.CountLabel.Color);
    }

    [Fact]
    public void An_unknown_item_is_hidden_until_a_known_one_replaces_it()
    {
        var item = CreateItem();
        item.CustomInitialize(IconType.Item, 987_654, 1);
        Assert.False(item.Object.Active);
        // No amount is required here, so the label shows the 1500 gold that the fixture gave to
        // the player.
        item.CustomInitialize(AssetType.Gold, -1);
        Assert.True(item.Object.Active);
        Assert.Equal("1500", item.CountLabel!.Text);
    }

    [Fact]
    public void A_badge_is_updated_only_while_it_is_visible()
    {
        var tree = TickerManager.Instance;
        var ticker = fixture
            .Show(new Widget().WithTickerBadge("LUCKYBOX", counted: true))
            .Object.Get<TickerComponent>()!;
        Assert.False(ticker.tickerObj!.Active);
        SetCount("LUCKYBOX", 3);
        Assert.Equal((true, "3"), (ticker.tickerObj.Active, ticker.tickerLabel!.Text));

        // A hidden badge keeps its old state although the count drops to 0. It catches up when it
        // is shown again.
        ticker.Object.Active = false;
        SetCount("LUCKYBOX", 0);
        Assert.True(ticker.tickerObj.Active);
        ticker.Object.Active = true;
        Assert.False(ticker.tickerObj.Active);

        ticker.RefreshTickerKey("CASTING_SUPER_COUNT");
        // The badge follows the new key now, so a count of 2 under the old one must not light it.
        SetCount("LUCKYBOX", 2);
        Assert.False(ticker.tickerObj.Active);
        SetCount("CASTING_SUPER_COUNT", 1);
        Assert.True(ticker.tickerObj.Active);
        ticker.RefreshTickerKey("NOBODY_KNOWS_IT");
        Assert.False(ticker.tickerObj.Active);

        void SetCount(string key, int count)
        {
            tree.FindNode(key).SetTerminalCount(count);
            tree.FindNode(key).UpdateNodeTicker();
        }
    }

    UserItemComponent CreateItem()
    {
        var count = new Label();
        count.Object.Add<VL2LabelColorSet>();
        var item = new Widget().With(count).Object.Add<UserItemComponent>();
        item.CountLabel = count;
        // Has to be set before Show, which runs a frame in which the item could otherwise
        // initialize itself.
        item.autoInit = false;
        return fixture.Show(item);
    }
}
