using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>A lobby that nobody leaves at midnight: it shows the same as one that was opened anew.</summary>
public sealed class OpenOvernightTests : IDisposable
{
    const int Minute = 60;
    const int Day = 24 * 60 * Minute;
    const int EndOfMonth = 30;
    const string News = "getAbTestList";
    const string Festival = "Festival"; // the first thing that the lobby asks

    AwayGame game = null!;

    public OpenOvernightTests() => Chance.Use(new Same());

    public void Dispose()
    {
        game.Dispose();
        Chance.Use(new());
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(0, 3)]
    [InlineData(EndOfMonth, 1)]
    public void Each_day_brings_all_that_another_visit_would(int day, int nights)
    {
        Open(day);
        var before = Read();

        game.Wait(2 * Minute, awake: true);
        for (int i = 1; i < nights; i++)
            game.Wait(Day, awake: true);

        Assert.Single(BootedGame.Popups.OfType<DailyeventPopup>());
        game.CloseAll();
        Assert.NotEqual(before, Read());
        AssertIsAsNew();
    }

    /// <summary>The game's clock is ahead of the server's: what it hears is still of yesterday.</summary>
    [Fact]
    public void A_day_that_begins_too_early_begins_again()
    {
        Open(EndOfMonth);
        game.Game.Time.Advance(Minute);
        game.Settle();
        Assert.Contains(News, game.Line.Asked);
        Assert.Empty(BootedGame.Popups);
        game.Wait(2 * Minute, awake: true);
        Assert.Single(BootedGame.Popups.OfType<DailyeventPopup>());
        game.CloseAll();
        AssertIsAsNew();
    }

    /// <summary>A message of another screen may lead to the lobby, and be read only there.</summary>
    [Fact]
    public void A_lobby_that_starts_again_asks_once()
    {
        Open(0);
        game.Go(GameDefine.ENUM_SCENE_MAIN);
        Assert.Contains(News, game.Line.Asked);
        game.CloseAll();
        game.Line.Reset();
        game.Wait(2 * Minute, awake: true);
        Assert.Single(game.Line.Asked, News);
        game.CloseAll();
        AssertIsAsNew();
    }

    /// <summary>Once she has read that, the new ones are there.</summary>
    [Fact]
    public void An_open_festival_ends_with_the_month()
    {
        Open(EndOfMonth);
        game.Press(Festival);
        game.Wait(2 * Minute, awake: true);
        Assert.Equal("This month's events have ended", AwayGame.Told.Split('|')[0]);
        game.Press("OK");
        game.CloseAll();
        AssertIsAsNew();
    }

    /// <summary>Nothing comes at midnight: the line breaks, or the server refuses.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData("""{"error":{"code":"SVC.00007","message":"Not now."}}""")]
    public void What_did_not_come_is_asked_for_again(string? answer)
    {
        Open(EndOfMonth);
        game.Line.Answers[News] = answer;
        game.Wait(2 * Minute, awake: true);
        Assert.DoesNotContain(Festival, Read());
        if (answer == null)
            game.Press("Try again");
        else
            game.Wait(Minute, awake: true);
        game.CloseAll();
        AssertIsAsNew();
    }

    /// <summary>A minute before midnight, after all greetings.</summary>
    void Open(int day)
    {
        game = new(GameDefine.ENUM_SCENE_MAIN, TimeSpan.FromSeconds(day * Day + Day / 2 - Minute));
        game.Settle();
        game.CloseAll();
        game.Line.Reset();
    }

    void AssertIsAsNew()
    {
        var stayed = Read();
        game.Go(GameDefine.ENUM_SCENE_SHOP);
        game.Go(GameDefine.ENUM_SCENE_MAIN);
        game.CloseAll();
        Assert.Equal(Read(), stayed);
        Assert.Contains(Festival, stayed);
    }

    /// <summary>All words of the lobby but countdowns, and which badges are lit.</summary>
    static List<string> Read()
    {
        var lobby = BootedGame.Screen<MainSceneConfig>();
        return
        [
            .. lobby.Words().Where(static text => !text.Contains(':')).Order(StringComparer.Ordinal),
            .. lobby
                .Object.AllBelow<TickerComponent>(inactive: true)
                .Where(static ticker => ticker.tickerObj?.Active == true)
                .Select(static ticker => ticker.TickerKey)
                .Order(StringComparer.Ordinal),
        ];
    }

    /// <summary>Of all that could come by chance always the first.</summary>
    sealed class Same : Random
    {
        public override int Next(int maxValue) => 0;
    }
}
