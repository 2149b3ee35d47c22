using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Tests the packages of the shop with the real server. The sample account has all currencies, and it is a Friday.
/// </summary>
public sealed class ShopCommandTests : IDisposable
{
    /// <summary>The character ID of a star.</summary>
    const int Mira = 1;

    /// <summary>The ID of a costume for Mira, which is in <see cref="LanternPackage"/>.</summary>
    const int LanternCostume = 101;

    // Package IDs.
    const int LanternPackage = 1101;
    const int Snack = 203;
    const int MonthlyGems = 401;
    const int CastingBox = 413;
    const int Oblivion = 903;
    const int OwnedSong = 901;
    const int Weekend = 411;
    const int TicketOfTheWeek = 803;
    const int StudyLamp = 502;

    readonly AccountGame game = new();

    public ShopCommandTests()
    {
        game.Online.Server.AddAccount(SampleAccount.Login, SampleAccount.Fill);
        Platform.Publisher = new LocalPublisher();
        Enter();
    }

    public void Dispose() => game.Dispose();

    GameAsset Balance => game.Player.User.Asset;

    void Enter() => game.Enter(SampleAccount.Login);

    void AdvanceDays(double days) => game.Online.Clock.Time += TimeSpan.FromDays(days);

    bool Buy(int package) =>
        game.TrySend(
            WebProtocol.buyPackage,
            request =>
                request
                    .buyPackage(package)
                    .getPackageCycleStatus()
                    .getFlatRateRecord()
                    .getGameAsset()
                    .getGameAssetCash()
        );

    bool Wear(int costume, int star) =>
        game.TrySend(WebProtocol.setCharacterCostume, request => request.setCharacterCostume(star, costume));

    [Theory]
    [InlineData(Snack, 3, 0.49, 0.51)] // Until midnight.
    [InlineData(TicketOfTheWeek, 2, 2.49, 2.51)] // Until Monday.
    [InlineData(CastingBox, 2, 30.49, 30.51)] // Until June.
    [InlineData(Oblivion, 1, 400, null)]
    public void A_purchase_limit_applies_until_its_period_ends(
        int package,
        int times,
        double daysWithin,
        double? daysAfter
    )
    {
        game.Online.Server.UpdateAccounts(static player => player.Account.PeakPoint = 5000); // For the tickets.
        for (int i = 0; i < times; i++)
            Assert.True(Buy(package), $"{i}");
        var before = Balance;
        Assert.False(Buy(package));
        Assert.Equal((before.Gold, before.PrismPoint), (Balance.Gold, Balance.PrismPoint));
        AdvanceDays(daysWithin);
        Enter();
        Assert.False(Buy(package));
        if (daysAfter is not { } end)
            return;
        AdvanceDays(end - daysWithin);
        Enter();
        Assert.True(Buy(package));
    }

    /// <summary>Each lamp raises the experience by 50 % for one hour.</summary>
    [Fact]
    public void Study_lamps_give_stars_more_experience()
    {
        // The songs are played with the stars of a new account. The sample account doesn't have them.
        game.Enter("somebody");
        game.Online.Server.UpdateAccounts(static player => player.Account.Gold = 16_000);
        Assert.Equal((false, 0), (PlaySong(out int normal), GetBoosterSeconds()));
        Assert.True(Buy(StudyLamp) && Buy(StudyLamp));
        Assert.InRange(GetBoosterSeconds(), 7190, 7200);
        AdvanceDays(1.9 / 24);
        Assert.True(PlaySong(out int boosted));
        Assert.Equal(normal * 3 / 2, boosted);
        AdvanceDays(0.2 / 24);
        Assert.False(PlaySong(out int after));
        Assert.Equal(normal, after);

        int GetBoosterSeconds() => game.Player.User.ExpBoostRemainSeconds;

        bool PlaySong(out int exp)
        {
            var play = game.Online.Play(1, new() { Score = 50_000 });
            exp = play.GetProperty("character_exp_list")[0].GetProperty("exp").GetInt32();
            return play.GetProperty("character_exp_booster").GetBoolean();
        }
    }

    /// <summary>Two costumes have these effects. The reply shows the same amounts as the player receives.</summary>
    [Fact]
    public void Costumes_increase_gold_and_experience()
    {
        const int gold = 203;
        const int exp = 202;
        // The songs are played with the stars of a new account. The sample account doesn't have them.
        game.Enter("somebody");
        game.Online.Send(static request => request.getRankStatus());
        // The first play also completes missions of the song, which would add gold to the result.
        game.Online.Play(1, new() { Score = 50_000 });
        var normal = PlaySong();
        int normalRank = PlayRank();
        game.Online.Server.UpdateAccounts(static player =>
        {
            foreach (var (star, costume) in player.GetAll<Server.Star>().Zip([gold, exp]))
            {
                star.CostumeId = costume;
                player.Put(star);
            }
        });
        Assert.Equal(
            (normal.Gold * 11 / 10, normal.Exp * 6 / 5, normalRank * 11 / 10),
            (PlaySong().Gold, PlaySong().Exp, PlayRank())
        );

        (int Gold, int Exp) PlaySong()
        {
            int before = LoadGold();
            var play = game.Online.Play(1, new() { Score = 50_000 });
            int gained = play.GetProperty("gold").GetInt32();
            Assert.Equal(before + gained, LoadGold());
            return (gained, play.GetProperty("character_exp_list")[0].GetProperty("exp").GetInt32());
        }

        int PlayRank()
        {
            int before = LoadGold();
            game.PlayRank(game.Player.RankPlayManager.GetCurrentDay(), 10_000);
            int gained = Balance.Gold - before;
            Assert.Equal(before + gained, LoadGold());
            return gained;
        }

        int LoadGold()
        {
            game.Online.Send(static request => request.getGameAsset());
            return Balance.Gold;
        }
    }

    /// <summary>The server rejects the purchase without an error, because the client may have outdated data.</summary>
    [Theory]
    [InlineData(Weekend)] // Not sold today.
    [InlineData(OwnedSong)]
    [InlineData(302)] // Costs one gem more than the player has.
    public void Packages_that_are_not_available_now_cost_nothing(int package)
    {
        game.Online.Server.UpdateAccounts(static player =>
        {
            player.Account.Cash = 269;
            player.Account.ChargedCash = 269;
        });
        Enter();
        var before = game.GetState();
        Assert.False(Buy(package));
        Enter();
        Assert.Equal(before, game.GetState());
    }

    [Theory]
    [InlineData(101)] // Costs real money.
    [InlineData(9999)]
    public void Packages_that_cannot_be_bought_by_this_command_are_an_error(int package) =>
        Assert.Equal([ErrorCodes.InvalidValues], game.Online.Send(request => request.buyPackage(package)).ErrorCodes);

    /// <summary>The package costs 200 gems. The account has 2,360, of which 360 were purchased.</summary>
    [Fact]
    public void Some_packages_can_be_paid_only_with_purchased_gems()
    {
        AdvanceDays(1);
        Enter();
        Assert.True(Buy(Weekend));
        Assert.Equal((2_160, 160), (Balance.PrismPoint, game.Player.User.ChargedPrismPoint));
    }

    [Fact]
    public void A_package_bought_twice_in_one_request_is_delivered_once()
    {
        int before = Balance.PrismPoint;
        var reply = game.Online.Send(static request =>
            request.buyPackage(Oblivion).buyPackage(Oblivion).getGameAssetCash()
        );
        Assert.Equal(before - 200, Balance.PrismPoint);
        Assert.Equal(2, reply.Text!.Split("\"status\"").Length - 1);
    }

    /// <summary>
    /// The first gems are delivered at once. Those of later days also arrive if the game stays open.
    /// </summary>
    [Fact]
    public void A_pass_delivers_gems_on_each_of_its_days()
    {
        game.Online.Server.UpdateAccounts(static player =>
        {
            player.SaveOrder(new() { Name = "paid", PackageId = MonthlyGems });
            player.Deliver("paid", MonthlyGems);
        });
        RequestMailCount();
        RequestMailCount();
        Enter();
        Assert.Equal(
            (1, 30, 660),
            (
                DailyGemMails,
                Assert.Single(game.Player.ShopManager.GetUserFlatRateRecordList()).RemainDay,
                game.Player.User.ChargedPrismPoint
            )
        );
        Assert.True(game.Player.ShopManager.CreateShopItemData(MonthlyGems)!.IsSoldOut);
        AdvanceDays(29);
        RequestMailCount();
        Assert.Equal(2, DailyGemMails);
        Enter();
        Assert.Equal((2, 1), (DailyGemMails, game.Player.ShopManager.GetUserFlatRateRecordList()[0].RemainDay));
        AdvanceDays(1);
        Enter();
        Assert.Equal(2, DailyGemMails);
        Assert.Empty(game.Player.ShopManager.GetUserFlatRateRecordList());

        void RequestMailCount() => game.Online.Send(static request => request.getMailCount());
    }

    [Fact]
    public void A_star_can_wear_only_her_own_purchased_costumes()
    {
        var stars = game
            .Player.CharacterManager.GetCharacterList()
            .ToDictionary(
                static star => star.UserCharacter.CharacterId,
                static star => star.UserCharacter.CharacterInvenId
            );
        Assert.False(Wear(LanternCostume, stars[Mira]));
        Assert.True(Buy(LanternPackage));
        Assert.Equal(
            (true, false, false, true),
            (Wear(LanternCostume, stars[Mira]), Wear(LanternCostume, stars[2]), Wear(2, stars[2]), Wear(1, stars[2]))
        );
        Enter();
        Assert.Equal(
            LanternCostume,
            game.Player.CharacterManager.GetCharacterDataByInvenId(stars[Mira])!.UserCharacter.CostumeId
        );
        Assert.Equal(
            [ErrorCodes.InvalidValues],
            game.Online.Send(static request => request.setCharacterCostume(9999, 1)).ErrorCodes
        );
    }

    /// <summary>The number of mails with daily gems.</summary>
    int DailyGemMails
    {
        get
        {
            int count = 0;
            game.Online.Server.UpdateAccounts(player =>
                count = player.GetAll<Server.Mail>().Count(static mail => mail.Title == "_flat_rate_reward")
            );
            return count;
        }
    }
}
