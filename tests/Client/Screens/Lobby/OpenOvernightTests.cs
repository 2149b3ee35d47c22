using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Tests a lobby that stays open at midnight. It must show the same as one that is opened on the new day.
/// </summary>
public sealed class OpenOvernightTests : IDisposable
{
    const int Minute = 60;
    const int Day = 24 * 60 * Minute;
    const int EndOfMonth = 30;

    /// <summary>The first command of the request that the lobby sends.</summary>
    const string FirstCommand = "getAbTestList";

    /// <summary>The text of the button that opens the events.</summary>
    const string EventsButton = "Events";

    SharedClockGame game = null!;

    public OpenOvernightTests() => GameRandom.SetSource(new FirstOptionRandom());

    public void Dispose()
    {
        game.Dispose();
        GameRandom.SetSource(new());
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(0, 3)]
    [InlineData(EndOfMonth, 1)]
    public void An_open_lobby_is_updated_each_day(int day, int nights)
    {
        Open(day);
        var before = ReadLobby();

        game.Wait(2 * Minute, awake: true);
        for (int i = 1; i < nights; i++)
            game.Wait(Day, awake: true);

        Assert.Single(BootedGame.Popups.OfType<DailyeventPopup>());
        game.CloseAll();
        Assert.NotEqual(before, ReadLobby());
        AssertEqualsReopenedLobby();
    }

    /// <summary>The game's clock is ahead of the server's, so the first replies still belong to the old day.</summary>
    [Fact]
    public void A_lobby_that_was_updated_before_midnight_is_updated_again()
    {
        Open(EndOfMonth);
        game.Game.Time.Advance(Minute);
        game.Settle();
        Assert.Contains(FirstCommand, game.Connection.SentCommands);
        Assert.Empty(BootedGame.Popups);
        game.Wait(2 * Minute, awake: true);
        Assert.Single(BootedGame.Popups.OfType<DailyeventPopup>());
        game.CloseAll();
        AssertEqualsReopenedLobby();
    }

    /// <summary>
    /// The lobby restarts when the player closes a message from another screen that leads to the lobby.
    /// </summary>
    [Fact]
    public void A_restarted_lobby_sends_its_request_only_once()
    {
        Open(0);
        game.OpenScene(GameDefine.ENUM_SCENE_MAIN);
        Assert.Contains(FirstCommand, game.Connection.SentCommands);
        game.CloseAll();
        game.Connection.Reset();
        game.Wait(2 * Minute, awake: true);
        Assert.Single(game.Connection.SentCommands, FirstCommand);
        game.CloseAll();
        AssertEqualsReopenedLobby();
    }

    /// <summary>The player gets the rewards by mail, and other missions count them like claimed ones.</summary>
    [Fact]
    public void Forgotten_rewards_of_daily_missions_count_at_midnight()
    {
        Open(0);
        int before = GetCount();
        game.Server.UpdateAccounts(static player => player.Report(new QuestCondition(GoalType.GT_TRAINING)));
        game.Wait(2 * Minute, awake: true);
        Assert.NotEqual(before, GetCount());
        game.Server.UpdateAccounts(static player => Assert.Equal(player.GetSongChain().Count, GetCount()));
        Assert.True(HasBadge("MAIL_GIFT_PAGE"));

        static int GetCount() =>
            SharedClockGame
                .Player.QuestManager.CreateSongUnlockMissionData(SongUnlockMissionDisplayType.NEXT_SONG_LOBBY)!
                .CurrentCount;
    }

    [Fact]
    public void The_badge_of_the_free_casting_returns_at_midnight()
    {
        const int freeCasting = 103;
        Open(0);
        SharedClockGame.Player.GachaManager.RequestPerformGacha(freeCasting, 1, isFree: true);
        game.Settle();
        Assert.False(HasBadge("GACHA_PAGE"));
        game.Wait(2 * Minute, awake: true);
        game.CloseAll();
        game.Game.Advance(11); // The lobby updates the badges every ten seconds.
        Assert.True(HasBadge("GACHA_PAGE"));
    }

    /// <summary>When the player has closed the message, the lobby shows the events of the new month.</summary>
    [Fact]
    public void An_open_event_popup_reports_the_end_of_the_month()
    {
        Open(EndOfMonth);
        game.Press(EventsButton);
        game.Wait(2 * Minute, awake: true);
        Assert.Equal("This month's events have ended", SharedClockGame.PopupText.Split('|')[0]);
        game.Press("OK");
        game.CloseAll();
        AssertEqualsReopenedLobby();
    }

    /// <summary>The request at midnight fails because of the connection or because the server rejects it.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData(ErrorCodes.NotAvailable)]
    public void A_failed_request_at_midnight_is_repeated(string? reply)
    {
        Open(EndOfMonth);
        game.Connection.Replies[FirstCommand] = reply;
        game.Wait(2 * Minute, awake: true);
        Assert.DoesNotContain(EventsButton, ReadLobby());
        if (reply == null)
            game.Press("Try again");
        else
            game.Wait(Minute, awake: true);
        game.CloseAll();
        AssertEqualsReopenedLobby();
    }

    /// <summary>
    /// Opens the lobby one minute before midnight and closes all popups. The clock normally starts at noon.
    /// </summary>
    void Open(int day)
    {
        game = new(GameDefine.ENUM_SCENE_MAIN, TimeSpan.FromSeconds(day * Day + Day / 2 - Minute));
        game.Settle();
        game.CloseAll();
        game.Connection.Reset();
    }

    static bool HasBadge(string key) => TickerManager.Instance.FindNode(key).NeedTicker();

    void AssertEqualsReopenedLobby()
    {
        var updatedLobby = ReadLobby();
        game.OpenScene(GameDefine.ENUM_SCENE_SHOP);
        game.OpenScene(GameDefine.ENUM_SCENE_MAIN);
        game.CloseAll();
        Assert.Equal(ReadLobby(), updatedLobby);
        Assert.Contains(EventsButton, updatedLobby);
    }

    /// <summary>Returns all texts of the lobby except for countdowns, and the keys of all visible badges.</summary>
    static List<string> ReadLobby()
    {
        var lobby = BootedGame.GetConfig<MainSceneConfig>();
        return
        [
            .. lobby.GetTexts().Where(static text => !text.Contains(':')).Order(StringComparer.Ordinal),
            .. lobby
                .Object.FindAllInChildren<TickerComponent>(includeInactive: true)
                .Where(static ticker => ticker.tickerObj?.Active == true)
                .Select(static ticker => ticker.TickerKey)
                .Order(StringComparer.Ordinal),
        ];
    }

    /// <summary>Always selects the first option, so that two visits show the same.</summary>
    sealed class FirstOptionRandom : Random
    {
        public override int Next(int maxValue) => 0;
    }
}
