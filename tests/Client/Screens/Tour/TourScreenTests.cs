using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.Tests.AwayGame;

namespace Velmora.Tests;

/// <summary>Tours as players send them, and how they come back.</summary>
public sealed class TourScreenTests : IDisposable
{
    const string Start = "LET'S GO";
    const string Refused = """{"result":{"status":false}}""";

    /// <summary>Some minutes before midnight.</summary>
    readonly AwayGame game = new(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE, TimeSpan.FromHours(11.9));

    public void Dispose() => game.Dispose();

    static int Stones(int item) => Player.ItemManager.GetItem(item).Count;

    static string[] Results =>
        [
            .. BootedGame
                .Popups.OfType<AwakeTourResultPopup>()
                .Select(static popup =>
                    popup
                        .Object.AllBelow<Label>()
                        .Select(static label => label.Text)
                        .First(static text => text.EndsWith("day"))
                ),
        ];

    void Plan(int day, params int[] stars)
    {
        foreach (var (place, star) in stars.Index())
            AwakeTourRecentCharInvenIdHolder.Instance.SetInvenId(day, place, star == 0 ? 0 : StarOf(star));
        AwakeTourRecentCharInvenIdHolder.Instance.SelectDay(day);
        game.Go(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE); // a scene that is opened once more keeps its day
        game.Go(GameDefine.ENUM_SCENE_AWAKE_TOUR);
    }

    void Send(int day, params int[] stars)
    {
        Plan(day, stars);
        game.Press(Start);
        game.CloseAll();
    }

    /// <summary>Each reason is told only when those before it are gone.</summary>
    [Fact]
    public void A_tour_begins_when_all_is_there()
    {
        Plan(3);
        Player.User.UseStamina(Player.User.Stamina - 9);
        Player.User.UseGold(Gold - 399);
        Ask("An empty bus");
        Plan(3, 1, 2);
        Ask("Out of stamina");
        Player.User.AddStamina(1);
        Ask("Not enough gold");
        Player.User.AddGold(1);
        Assert.DoesNotContain("startTour", game.Line.Asked);
        game.Line.Answers["startTour"] = Refused;
        game.Press(Start);
        Assert.Equal(("", 400, 10), (Told, Gold, Player.User.Stamina));
        game.Press(Start);
        Assert.Contains("400 gold", Told);
        Assert.True(game.IsJumping());
        Assert.Equal((0, 0, 2), (Gold, Player.User.Stamina, Player.TourManager.GetFilteredCharacterInvenIds().Count));

        void Ask(string answer)
        {
            game.Press(Start);
            Assert.Contains(answer, Told);
            game.Press("OK");
        }
    }

    /// <summary>Monday's takes two minutes as well; both end while the player is somewhere else.</summary>
    [Fact]
    public void Two_tours_that_end_together_bring_two_results()
    {
        Send(1, 107, 146); // who don't have their highest level yet
        Send(2, 3, 5);
        var (vocal, dance) = (Stones(1002), Stones(1005));
        game.Go(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE);
        game.Wait(130);
        WebRequest2.Front.OpenScene(GameDefine.ENUM_SCENE_AWAKE_TOUR);
        game.AwaitInView<AwakeTourResultPopup>();
        game.Settle();
        Assert.Equal(["Monday"], Results);
        var first = BootedGame.Popups.OfType<AwakeTourResultPopup>().Single();
        game.Game.Pass(6);
        Assert.Contains("On the road you learn|+300", Told);
        first.CloseAndDestroy();
        game.Settle();
        Assert.True(
            Results is ["Tuesday"],
            string.Join(",", game.Line.Asked)
                + "|"
                + Told
                + "|"
                + string.Join(";", BootedGame.Popups.Select(p => p.GetType().Name))
        );
        game.CloseAll();
        Assert.Equal(
            (vocal + 1, dance + 1, 0),
            (Stones(1002), Stones(1005), Player.TourManager.GetFilteredCharacterInvenIds().Count)
        );
        Assert.Equal(2, game.Line.Asked.Count(static command => command == "finishTour"));
    }

    [Fact]
    public void The_card_in_the_lobby_counts_down_and_lights_its_badge()
    {
        var badge = TickerManager.Instance.FindNode("SOLOPLAY_TOUR_COMPLETE");
        Send(1, 1);
        game.Go(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE);
        var card = new StarTourSummaryComponent();
        BootedGame.Screen<TotalScheduleSceneConfig>().Object.With(card);
        card.Init(Player.TourManager);
        game.Settle();
        Assert.StartsWith("00:00:", Words());
        Assert.False(badge.NeedTicker());
        game.Wait(60);
        Assert.Equal(("Done!", true), (Words(), badge.NeedTicker()));

        string Words() => string.Join('|', card.Object.AllBelow<Label>().Select(static label => label.Text));
    }

    /// <summary>The server's word counts: until then they are on their way. Another day begins meanwhile.</summary>
    [Fact]
    public void A_tour_that_isnt_given_yet_is_asked_for_later()
    {
        Send(1, 1, 2);
        game.Line.Answers["finishTour"] = Refused;
        game.Wait(130);
        Assert.Equal(
            ("", 2, false),
            (Told, Player.TourManager.GetFilteredCharacterInvenIds().Count, InputLock.LockInputState)
        );
        game.Game.Pass(20);
        Assert.Single(game.Line.Asked, "finishTour");
        game.Line.Answers["finishTour"] = null;
        game.Wait(15);
        Assert.StartsWith("Connection", Told);
        Assert.InRange(Player.TourManager.RemainingSeconds, 1, 250);
        game.Wait(250);
        game.Press("Try again");
        Assert.Equal(["Monday"], Results);
        game.CloseAll();
        Assert.InRange(Player.TourManager.RemainingSeconds, 23 * 3600, 24 * 3600);
        Assert.InRange(game.Line.Asked.Count(static command => command == "getTourInfo"), 1, 3);
    }
}
