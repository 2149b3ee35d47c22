/*
 * Checks lessons and tours through AccountGame, with a new game for each test case, since xUnit
 * creates the class anew for each one. The constructor logs in. A test then starts lessons or
 * tours, moves the clock with Pass, which counts in seconds, and tries to collect the results.
 * Some tests also set the clock back or forward, to check that running times follow it.
 */
namespace Velmora.Tests;

/// <summary>Lessons and tours at the real server: what it lets happen, and when.</summary>
public sealed class AwayTests : IDisposable
{
    /// <summary>
    /// Teachers and stars are numbered separately, so Marlo and Cosmo can both be 1. The IDs down
    /// to Petra belong to teachers, the rest to stars.
    /// </summary>
    const int Marlo = 1;
    const int OtherMarlo = 2;
    const int Tessa = 3;
    const int Bram = 5;
    const int Petra = 10; // 1, 4, 5 and 1 minutes
    const int Cosmo = 1;
    const int Poppy = 5;
    const int Fern = 6;
    const int Mira = 7;
    const int Noa = 8;

    readonly AccountGame game = new();

    public AwayTests() => game.Enter();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("a stranger", 99)]
    [InlineData("one of them twice", Marlo, Marlo)]
    [InlineData("somebody who teaches already", Marlo, Petra)]
    [InlineData("too little gold", Bram, Tessa)]
    [InlineData("nobody")]
    public void Lessons_that_cannot_be_change_nothing(string why, params int[] teachers)
    {
        Assert.True(game.Teach(Poppy, Petra));
        // Read after Petra has been paid, so that only the rejected lessons could still change it.
        int gold = game.Player.User.Asset.Gold;
        Assert.False(game.Teach(Fern, teachers), why);
        // Logging in again replaces the client's data, so the comparison uses what the server has
        // stored. The expected 1 is Petra, who still teaches Poppy.
        game.Enter();
        Assert.Equal(
            (gold, 1),
            (
                game.Player.User.Asset.Gold,
                game.Player.StaffManager.StaffList.Count(static teacher => teacher.CharacterInvenId != 0)
            )
        );
    }

    /// <summary>The clocks may differ a little.</summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(1, true)]
    public void A_result_can_be_taken_when_the_time_is_up(int early, bool isTold)
    {
        Assert.True(game.Teach(Poppy, Marlo, Petra) && game.SendOnTour(1, Mira));
        // With early = 3, 57 of the tour's 60 seconds and later 117 of the lessons' 120 have
        // passed, and both are refused. With early = 1, it is 59 and 119, and both are accepted.
        game.Pass(60 - early); // the tour takes half as long
        Assert.Equal(isTold, game.EndTour(1));
        game.Pass(60);
        Assert.Equal(isTold, game.EndLessons(Poppy));
    }

    [Fact]
    public void Who_is_away_can_do_nothing_else_until_she_is_fetched()
    {
        Assert.True(game.Teach(Cosmo, Marlo) && game.SendOnTour(1, Mira, Noa));
        // Who is away must survive a restart of the server and a new login.
        game.Online.Restart();
        game.Enter();
        game.Pass(3600);
        // The hour is longer than the lessons and the tour, but time alone frees nobody. The calls
        // are joined by ||, so a single one that succeeds fails the test.
        Assert.False(
            game.SendOnTour(2, Cosmo)
                || game.SendOnTour(2, Mira)
                || game.Teach(Noa, OtherMarlo)
                || game.Teach(Cosmo, OtherMarlo)
                || game.Sell(Marlo)
        );
        Assert.NotEmpty(game.Online.Preview(1).Refused); // she stands in the deck

        Assert.True(game.EndLessons(Cosmo) && game.EndTour(1));
        // The lessons have just been collected, so nothing is left to end or cancel.
        Assert.False(game.EndLessons(Cosmo) || game.CancelLessons(Cosmo));
        Assert.False(
            game.Online.Ask(static request => request.finishTour(1, 2))[WebProtocol.finishTour]
                .GetProperty("status")
                .GetBoolean()
        );
        Assert.Empty(game.Online.Preview(1).Refused);
        Assert.True(game.SendOnTour(2, Cosmo, Mira));
    }

    /// <summary>What she begins while the clock is a year ahead takes no longer once it is set right.</summary>
    [Fact]
    public void A_clock_that_is_set_right_keeps_nobody_waiting()
    {
        const int year = 365 * 86_400;
        game.Pass(year);
        Assert.True(game.Teach(Poppy, Marlo, Petra) && game.SendOnTour(1, Mira));
        Assert.Empty(game.Online.Ask(static request => request.performRoulette()).Refused);
        game.Online.Server.Change(static player =>
        {
            player.PayDuelStamina(1);
            player.Rate(2000, hasPlayed: true);
        });

        game.Pass(-year);
        // DuelRating has to read 1000 here, not the 2000 set while the clock was ahead, because
        // the last line expects 1010.
        game.Online.Server.Change(static player => player.Rate(player.DuelRating + 10, hasPlayed: true));
        // Half an hour covers the lessons and the tour, and must also be enough to refill both
        // kinds of stamina and allow the roulette again.
        game.Pass(30 * 60);

        Assert.True(game.EndLessons(Poppy) && game.EndTour(1));
        var account = game.Player.User;
        Assert.Equal((account.Asset.MaxStamina, account.Asset.MaxPvpStamina), (account.Stamina, account.PvpStamina));
        Assert.Empty(game.Online.Ask(static request => request.performRoulette()).Refused);
        game.Online.Server.Change(static player => Assert.Equal(1010, player.DuelRating));
    }

    /// <summary>The clock shows the same hour again after an hour's journey to the west.</summary>
    [Fact]
    public void A_journey_takes_no_longer_than_it_does()
    {
        Assert.True(game.Teach(Poppy, Marlo, Petra) && game.SendOnTour(1, Mira));
        Assert.Empty(game.Online.Ask(static request => request.performRoulette()).Refused);
        game.Online.Server.Change(static player => player.Account.ClockAhead = TimeSpan.FromHours(1));

        // No time passes, yet two minutes of lessons are expected to be over: when the clock goes
        // back by an hour, their end moves from 2 minutes ahead to 58 minutes ago.
        game.Pass(0);

        Assert.True(game.EndLessons(Poppy) && game.EndTour(1));
        Assert.Equal(game.Player.User.Asset.MaxStamina, game.Player.User.Stamina);
        Assert.Empty(game.Online.Ask(static request => request.performRoulette()).Refused);
    }

    /// <summary>
    /// A study lamp burns on for half an hour when the clock jumps ahead by one, to the east or into summer time.
    /// </summary>
    [Fact]
    public void A_lamp_burns_no_shorter_on_a_journey()
    {
        game.Online.Server.Change(static player =>
            (player.Account.ClockAhead, player.Account.BoostEnd, player.Account.BoostPercent) = (
                TimeSpan.FromHours(-1),
                player.Now.AddMinutes(-30),
                50
            )
        );
        // The boost ended 30 minutes ago on a clock that is an hour behind. Moving its end along
        // with the clock gives -30 + 60 = 30 minutes left.
        game.Pass(0);
        game.Online.Server.Change(static player =>
            Assert.Equal((player.Now.AddMinutes(30), 50), (player.Account.BoostEnd, player.Boost))
        );
    }

    /// <summary>Two minutes of lessons are paid for, and nothing else has changed.</summary>
    [Fact]
    public void Gold_ends_lessons_at_once_and_comes_back_after_a_cancel()
    {
        Assert.True(game.Teach(Poppy, Marlo, Petra) && game.FinishLessons(Poppy));
        var star = game.Player.CharacterManager.GetCharacterDataByInvenId(Poppy)!.UserCharacter;
        Assert.Equal((10_000 - 2_000 - 1_000, 2), (game.Player.User.Asset.Gold, star.SkillLevel));
        // The cancel returns the price of OtherMarlo, so the gold stays at the 7,000 left after
        // the first lessons.
        Assert.True(game.Teach(Poppy, OtherMarlo) && game.CancelLessons(Poppy));
        Assert.Equal((7_000, 10), (game.Player.User.Asset.Gold, game.Player.StaffManager.GetStaffCount()));
    }
}
