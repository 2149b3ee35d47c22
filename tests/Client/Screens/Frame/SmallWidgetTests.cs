using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class SmallWidgetTests : IDisposable
{
    const int Ticket = 2;

    readonly FrameWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>An amount of -1 stands for what the player has.</summary>
    [Theory]
    [InlineData(12, 30, "30", false)]
    [InlineData(40, 30, "30", true)]
    [InlineData(12, -1, "12", null)]
    [InlineData(10_000, -1, "9999+", null)]
    public void Tells_how_much_of_an_item_is_there_or_needed(int held, int needed, string shown, bool? isEnough)
    {
        world.Player.ItemManager.ItemList = [new() { Id = Ticket, Count = held }];
        var item = Item();
        item.CustomInitialize(IconType.Item, Ticket, needed);
        Assert.Equal(shown, item.CountLabel!.Text);
        if (isEnough is { } enough)
            Assert.Equal(enough ? Theme.Ink : Theme.Bad, item.CountLabel.Color);
    }

    [Fact]
    public void What_no_table_knows_is_hidden_until_it_shows_something_else()
    {
        var item = Item();
        item.CustomInitialize(IconType.Item, 987_654, 1);
        Assert.False(item.Object.Active);
        item.CustomInitialize(AssetType.Gold, -1);
        Assert.True(item.Object.Active);
        Assert.Equal("1500", item.CountLabel!.Text);
    }

    [Fact]
    public void A_badge_follows_its_node_while_it_shows()
    {
        var tree = TickerManager.Instance;
        var ticker = world.Show(new Widget().Ticked("LUCKYBOX", counted: true)).Object.Get<TickerComponent>()!;
        Assert.False(ticker.tickerObj!.Active);
        Count("LUCKYBOX", 3);
        Assert.Equal((true, "3"), (ticker.tickerObj.Active, ticker.tickerLabel!.Text));

        ticker.Object.Active = false;
        Count("LUCKYBOX", 0);
        Assert.True(ticker.tickerObj.Active);
        ticker.Object.Active = true;
        Assert.False(ticker.tickerObj.Active);

        ticker.RefreshTickerKey("CASTING_SUPER_COUNT");
        Count("LUCKYBOX", 2);
        Assert.False(ticker.tickerObj.Active);
        Count("CASTING_SUPER_COUNT", 1);
        Assert.True(ticker.tickerObj.Active);
        ticker.RefreshTickerKey("NOBODY_KNOWS_IT");
        Assert.False(ticker.tickerObj.Active);

        void Count(string key, int count)
        {
            tree.FindNode(key).SetTerminalCount(count);
            tree.FindNode(key).UpdateNodeTicker();
        }
    }

    UserItemComponent Item()
    {
        var count = new Label();
        count.Object.Add<VL2LabelColorSet>();
        var item = new Widget().With(count).Object.Add<UserItemComponent>();
        (item.CountLabel, item.autoInit) = (count, false);
        return world.Show(item);
    }
}
