using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests with the real server when lessons and tours are possible, and how long they take.</summary>
public sealed class LessonAndTourTests : IDisposable
{
    // Inventory IDs of the teachers. Lessons with Marlo or Petra take 1 minute, with Tessa 4 and with Bram 5.
    const int Marlo = 1;
    const int OtherMarlo = 2;
    const int Tessa = 3;
    const int Bram = 5;
    const int Petra = 10;

    // Inventory IDs of the stars. Only Cosmo is in the deck.
    const int Cosmo = 1;
    const int Poppy = 5;
    const int Fern = 6;
    const int Mira = 7;
    const int Noa = 8;

    // Each tour is only open on its weekday. The tests begin on a Friday.
    const int Friday = 5;
    const int Saturday = 6;

    readonly AccountGame game = new();

    public LessonAndTourTests() => game.Enter();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("an unknown teacher", 99)]
    [InlineData("the same teacher twice", Marlo, Marlo)]
    [InlineData("a teacher who is busy", Marlo, Petra)]
    [InlineData("not enough gold", Bram, Tessa)]
    [InlineData("no teacher")]
    public void Rejected_lessons_change_nothing(string reason, params int[] teachers)
    {
        Assert.True(game.StartLessons(Poppy, Petra));
        int gold = game.Player.User.Asset.Gold;
        Assert.False(game.StartLessons(Fern, teachers), reason);
        game.Enter();
        Assert.Equal(
            (gold, 1),
            (
                game.Player.User.Asset.Gold,
                game.Player.StaffManager.StaffList.Count(static teacher => teacher.CharacterInvenId != 0)
            )
        );
    }

    /// <summary>The server tolerates small differences between the clocks.</summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(1, true)]
    public void Results_can_be_received_once_the_time_is_over(int secondsEarly, bool isAccepted)
    {
        Assert.True(game.StartLessons(Poppy, Marlo, Petra) && game.StartTour(Friday, Mira));
        // The tour takes one minute, and the lessons with both teachers take two.
        game.ReturnAfter(60 - secondsEarly);
        Assert.Equal(isAccepted, game.CompleteTour(Friday));
        game.ReturnAfter(60);
        Assert.Equal(isAccepted, game.CompleteLessons(Poppy));
    }

    [Fact]
    public void Only_the_tour_of_the_day_can_start()
    {
        Assert.Equal([Friday], GetOpenTours());
        Assert.False(game.StartTour(Saturday, Mira));
        game.ReturnAfter(24 * 3600);
        Assert.Equal([Saturday], GetOpenTours());
        Assert.False(game.StartTour(Friday, Mira));
        Assert.True(game.StartTour(Saturday, Mira));

        IEnumerable<int> GetOpenTours() =>
            game
                .Player.TourManager.MakeTourDatas()
                .Where(static tour => !tour.UserTour.Locked)
                .Select(static tour => tour.Tour.TourId);
    }

    [Fact]
    public void Stars_and_teachers_stay_busy_until_the_results_have_been_received()
    {
        Assert.True(game.StartLessons(Cosmo, Marlo) && game.StartTour(Friday, Mira, Noa));
        game.Online.Restart();
        game.Enter();
        game.ReturnAfter(24 * 3600);
        Assert.False(
            game.StartTour(Saturday, Cosmo)
                || game.StartTour(Saturday, Mira)
                || game.StartLessons(Noa, OtherMarlo)
                || game.StartLessons(Cosmo, OtherMarlo)
                || game.SellTeachers(Marlo)
        );
        // Cosmo is in the deck and still busy, so no song can be played.
        Assert.NotEmpty(game.Online.Preview(1).ErrorCodes);

        Assert.True(game.CompleteLessons(Cosmo) && game.CompleteTour(Friday));
        Assert.False(game.CompleteLessons(Cosmo) || game.CancelLessons(Cosmo));
        Assert.False(game.TrySend(WebProtocol.finishTour, static request => request.finishTour(Friday, 2)));
        Assert.Empty(game.Online.Preview(1).ErrorCodes);
        Assert.True(game.StartTour(Saturday, Cosmo, Mira));
    }

    /// <summary>The game saves the deck without the star, because she can't take part in the song.</summary>
    [Fact]
    public void A_star_on_tour_keeps_her_empty_slot_in_the_saved_deck()
    {
        Assert.True(game.StartTour(Friday, Cosmo));
        Assert.Equal([Cosmo, 0, 0, 0], SaveDeck(0, 0, 0, 0));
        Assert.Equal([Poppy, 0, 0, 0], SaveDeck(Poppy, 0, 0, 0));

        SaveDeck(Cosmo, 0, 0, 0);
        game.ReturnAfter(60);
        Assert.True(game.CompleteTour(Friday));
        Assert.Equal([0, Poppy, 0, 0], SaveDeck(0, Poppy, 0, 0));

        int[] SaveDeck(params int[] stars)
        {
            game.Online.Send(request =>
                request.setCharacterDeckInfo("tour", 1, stars, 1).getCharacterDeckInfo("tour", 1)
            );
            return [.. game.Player.DeckManager.GetDeck().Select(static item => item?.InvenId ?? 0)];
        }
    }

    /// <summary>
    /// While the leader of the deck is away, the game lets the next star lead. The player can choose another one.
    /// </summary>
    [Theory]
    [InlineData(2, 1)]
    [InlineData(3, 3)]
    public void A_leader_on_tour_only_loses_the_lead_if_the_player_chooses_another_one(int leader, int expected)
    {
        game.Online.Send(static request => request.setCharacterDeckInfo("tour", 1, [Cosmo, Mira, Poppy, 0], 1));
        Assert.True(game.StartTour(Friday, Cosmo));
        game.Online.Send(request =>
            request.setCharacterDeckInfo("tour", 1, [0, Mira, Poppy, 0], leader).getCharacterDeckInfo("tour", 1)
        );
        Assert.Equal((StatType)expected, game.Player.DeckManager.GetLeaderType());
    }

    /// <summary>The clock is one year ahead when the waiting times start, and is corrected afterwards.</summary>
    [Fact]
    public void Correcting_a_clock_that_is_ahead_does_not_extend_waiting_times()
    {
        const int year = 365 * 86_400;
        game.ReturnAfter(year);
        Assert.True(game.StartLessons(Poppy, Marlo, Petra) && game.StartTour(Saturday, Mira));
        Assert.Empty(game.Online.Send(static request => request.performRoulette()).ErrorCodes);
        game.Online.Server.UpdateAccounts(static player =>
        {
            player.PayDuelStamina(1);
            player.SetDuelRating(2000, hasPlayed: true);
        });

        game.ReturnAfter(-year);
        game.Online.Server.UpdateAccounts(static player =>
            player.SetDuelRating(player.DuelRating + 10, hasPlayed: true)
        );
        game.ReturnAfter(30 * 60);

        Assert.True(game.CompleteLessons(Poppy) && game.CompleteTour(Saturday));
        var account = game.Player.User;
        Assert.Equal((account.Asset.MaxStamina, account.Asset.MaxPvpStamina), (account.Stamina, account.PvpStamina));
        Assert.Empty(game.Online.Send(static request => request.performRoulette()).ErrorCodes);
        game.Online.Server.UpdateAccounts(static player => Assert.Equal(1010, player.DuelRating));
    }

    /// <summary>After a journey to the west, the clock is set back by one hour.</summary>
    [Fact]
    public void A_change_of_the_time_zone_does_not_extend_waiting_times()
    {
        Assert.True(game.StartLessons(Poppy, Marlo, Petra) && game.StartTour(Friday, Mira));
        Assert.Empty(game.Online.Send(static request => request.performRoulette()).ErrorCodes);
        game.Online.Server.UpdateAccounts(static player => player.Account.ClockAhead = TimeSpan.FromHours(1));

        game.ReturnAfter(0);

        Assert.True(game.CompleteLessons(Poppy) && game.CompleteTour(Friday));
        Assert.Equal(game.Player.User.Asset.MaxStamina, game.Player.User.Stamina);
        Assert.Empty(game.Online.Send(static request => request.performRoulette()).ErrorCodes);
    }

    /// <summary>
    /// A booster has half an hour left when the clock is set forward by one hour, after a journey to the east or at the
    /// start of daylight saving time.
    /// </summary>
    [Fact]
    public void A_change_of_the_time_zone_does_not_shorten_boosters()
    {
        game.Online.Server.UpdateAccounts(static player =>
        {
            player.Account.ClockAhead = TimeSpan.FromHours(-1);
            player.Account.BoostEnd = player.Now.AddMinutes(-30);
            player.Account.BoostPercent = 50;
        });
        game.ReturnAfter(0);
        game.Online.Server.UpdateAccounts(static player =>
            Assert.Equal((player.Now.AddMinutes(30), 50), (player.Account.BoostEnd, player.ExpBoostPercent))
        );
    }

    /// <summary>
    /// The two teachers cost 2,000 gold, and ending their lessons early costs another 1,000.
    /// </summary>
    [Fact]
    public void Lessons_can_be_finished_for_gold_and_canceled_lessons_are_refunded()
    {
        Assert.True(game.StartLessons(Poppy, Marlo, Petra) && game.CompleteLessonsEarly(Poppy));
        var star = game.Player.CharacterManager.GetCharacterDataByInvenId(Poppy)!.UserCharacter;
        Assert.Equal((10_000 - 2_000 - 1_000, 2), (game.Player.User.Asset.Gold, star.SkillLevel));
        Assert.True(game.StartLessons(Poppy, OtherMarlo) && game.CancelLessons(Poppy));
        Assert.Equal((7_000, 10), (game.Player.User.Asset.Gold, game.Player.StaffManager.GetStaffCount()));
    }
}
