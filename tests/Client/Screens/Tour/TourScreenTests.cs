using Orrik.Foundation;
using Orrik.Host;
using static Velmora.Tests.SharedClockGame;

namespace Velmora.Tests;

/// <summary>Tests how players start tours and receive their results.</summary>
public sealed class TourScreenTests : IDisposable
{
    const string StartButton = "LET'S GO";
    const string Rejected = """{"result":{"status":false}}""";

    // Each tour is only open on its weekday.
    const int Friday = 5;
    const int Saturday = 6;

    /// <summary>Starts on a Friday, six minutes before midnight.</summary>
    readonly SharedClockGame game = new(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE, TimeSpan.FromHours(11.9));

    public void Dispose() => game.Dispose();

    static int GetStoneCount(int item) => Player.ItemManager.GetItem(item).Count;

    static string[] ResultWeekdays =>
        [
            .. BootedGame
                .Popups.OfType<AwakeTourResultPopup>()
                .Select(static popup =>
                    popup
                        .Object.FindAllInChildren<Label>()
                        .Select(static label => label.Text)
                        .First(static text => text.EndsWith("day"))
                ),
        ];

    void OpenTour(int day, params int[] stars)
    {
        foreach (var (slot, star) in stars.Index())
            AwakeTourRecentCharInvenIdHolder.Instance.SetInvenId(day, slot, star == 0 ? 0 : GetStarId(star));
        AwakeTourRecentCharInvenIdHolder.Instance.SelectDay(day);
        // If the tour screen stayed open, it would keep its selection.
        game.OpenScene(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE);
        game.OpenScene(GameDefine.ENUM_SCENE_AWAKE_TOUR);
    }

    void StartTour(int day, params int[] stars)
    {
        OpenTour(day, stars);
        game.Press(StartButton);
        game.CloseAll();
    }

    /// <summary>Only the first reason that prevents a tour is shown.</summary>
    [Fact]
    public void A_tour_only_starts_if_all_conditions_are_met()
    {
        OpenTour(Friday);
        Player.User.UseStamina(Player.User.Stamina - 9);
        Player.User.UseGold(Gold - 399);
        AssertNotStarted("An empty bus");
        OpenTour(Friday, 1, 2);
        AssertNotStarted("Out of stamina");
        Player.User.AddStamina(1);
        AssertNotStarted("Not enough gold");
        Player.User.AddGold(1);
        Assert.DoesNotContain("startTour", game.Connection.SentCommands);
        game.Connection.Replies["startTour"] = Rejected;
        game.Press(StartButton);
        Assert.Equal(("", 400, 10), (PopupText, Gold, Player.User.Stamina));
        game.Press(StartButton);
        Assert.Contains("400 gold", PopupText);
        Assert.True(game.IsJumping());
        Assert.Equal((0, 0, 2), (Gold, Player.User.Stamina, Player.TourManager.GetFilteredCharacterInvenIds().Count));

        void AssertNotStarted(string reason)
        {
            game.Press(StartButton);
            Assert.Contains(reason, PopupText);
            game.Press("OK");
        }
    }

    /// <summary>
    /// Both tours take two minutes. One starts before midnight and the other one after it, and both end while the
    /// player is on another screen.
    /// </summary>
    [Fact]
    public void Two_tours_that_have_ended_show_two_results()
    {
        game.Wait(330);
        StartTour(Friday, 107, 146); // These stars can still gain experience.
        game.Wait(60);
        StartTour(Saturday, 3, 5);
        int danceStones = GetStoneCount(1005);
        int sessionStones = GetStoneCount(1008);
        game.OpenScene(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE);
        game.Wait(130);
        WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_AWAKE_TOUR);
        game.AwaitInView<AwakeTourResultPopup>();
        game.Settle();
        Assert.Equal(["Friday"], ResultWeekdays);
        var firstResult = BootedGame.Popups.OfType<AwakeTourResultPopup>().Single();
        game.Game.Advance(6);
        Assert.Contains("Learned on the road|+300", PopupText);
        firstResult.CloseAndDestroy();
        game.Settle();
        Assert.Equal(["Saturday"], ResultWeekdays);
        game.CloseAll();
        Assert.Equal(
            (danceStones + 1, sessionStones + 1, 0),
            (GetStoneCount(1005), GetStoneCount(1008), Player.TourManager.GetFilteredCharacterInvenIds().Count)
        );
        Assert.Equal(2, game.Connection.SentCommands.Count(static command => command == "finishTour"));
    }

    [Fact]
    public void The_tour_card_in_the_lobby_counts_down_and_then_shows_a_badge()
    {
        var badge = TickerManager.Instance.FindNode("SOLOPLAY_TOUR_COMPLETE");
        StartTour(Friday, 1);
        game.OpenScene(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE);
        var card = new StarTourSummaryComponent();
        BootedGame.GetConfig<TotalScheduleSceneConfig>().Object.With(card);
        card.Init(Player.TourManager);
        game.Settle();
        Assert.StartsWith("00:00:", GetTexts());
        Assert.False(badge.NeedTicker());
        game.Wait(60);
        Assert.Equal(("Done!", true), (GetTexts(), badge.NeedTicker()));

        string GetTexts() =>
            string.Join('|', card.Object.FindAllInChildren<Label>().Select(static label => label.Text));
    }

    /// <summary>
    /// The stars stay on tour until the server has accepted the request. Meanwhile, a new day begins.
    /// </summary>
    [Fact]
    public void A_rejected_request_to_finish_a_tour_is_repeated_later()
    {
        StartTour(Friday, 1, 2);
        game.Connection.Replies["finishTour"] = Rejected;
        game.Wait(130);
        Assert.Equal(
            ("", 2, false),
            (PopupText, Player.TourManager.GetFilteredCharacterInvenIds().Count, InputLock.LockInputState)
        );
        game.Game.Advance(20);
        Assert.Single(game.Connection.SentCommands, "finishTour");
        game.Connection.Replies["finishTour"] = null;
        game.Wait(15);
        Assert.StartsWith("Connection", PopupText);
        Assert.InRange(Player.TourManager.RemainingSeconds, 1, 250);
        game.Wait(250);
        game.Press("Try again");
        Assert.Equal(["Friday"], ResultWeekdays);
        game.CloseAll();
        Assert.InRange(Player.TourManager.RemainingSeconds, 23 * 3600, 24 * 3600);
        Assert.InRange(game.Connection.SentCommands.Count(static command => command == "getTourInfo"), 1, 3);
    }
}
