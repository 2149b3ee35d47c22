using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>What the server sells, to whom and how often. Lumi has all currencies; it is Friday.</summary>
public sealed class ShopCommandTests : IDisposable
{
    const int Mira = 1;
    const int Lantern = 101;
    const int Lanterns = 1101;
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
        Machine.Publisher = new LocalPublisher();
        Enter();
    }

    public void Dispose() => game.Dispose();

    GameAsset Purse => game.Player.User.Asset;

    void Enter() => game.Enter(SampleAccount.Login);

    void Wait(double days) => game.Online.Clock.Time += TimeSpan.FromDays(days);

    bool Buy(int package) =>
        Status(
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
        Status(WebProtocol.setCharacterCostume, request => request.setCharacterCostume(star, costume));

    bool Status(WebProtocol command, Action<WebRequest2> add) =>
        game.Online.Ask(add)[command].GetProperty("status").GetBoolean();

    [Theory]
    [InlineData(Snack, 3, 0.49, 0.51)] // until midnight
    [InlineData(TicketOfTheWeek, 1, 2.49, 2.51)] // until Monday; Peak Points reach for one
    [InlineData(CastingBox, 2, 30.49, 30.51)] // until June
    [InlineData(Oblivion, 1, 400, null)]
    public void A_limit_holds_for_its_time(int package, int times, double stillHolds, double? isOver)
    {
        for (int i = 0; i < times; i++)
            Assert.True(Buy(package), $"{i}");
        game.Online.Server.Change(static player => player.Account.PeakPoint = 5000);
        if (package == TicketOfTheWeek)
            Assert.True(Buy(package));
        var before = Purse;
        Assert.False(Buy(package));
        Assert.Equal((before.Gold, before.PrismPoint), (Purse.Gold, Purse.PrismPoint));
        Wait(stillHolds);
        Enter();
        Assert.False(Buy(package));
        if (isOver is not { } end)
            return;
        Wait(end - stillHolds);
        Enter();
        Assert.True(Buy(package));
    }

    /// <summary>Each lights an hour, and half as much again is learned by it.</summary>
    [Fact]
    public void Study_lamps_teach_the_stars_more()
    {
        game.Enter("somebody"); // whose stars are at home
        game.Online.Server.Change(static player => player.Account.Gold = 16_000);
        Assert.Equal((false, 0), (Learn(out int usual), Seconds()));
        Assert.True(Buy(StudyLamp) && Buy(StudyLamp));
        Assert.InRange(Seconds(), 7190, 7200);
        Wait(1.9 / 24);
        Assert.True(Learn(out int more));
        Assert.Equal(usual * 3 / 2, more);
        Wait(0.2 / 24);
        Assert.False(Learn(out int after));
        Assert.Equal(usual, after);

        int Seconds() => game.Player.User.ExpBoostRemainSeconds;

        bool Learn(out int exp)
        {
            var play = game.Online.Play(1, new() { Score = 50_000 });
            exp = play.GetProperty("character_exp_list")[0].GetProperty("exp").GetInt32();
            return play.GetProperty("character_exp_booster").GetBoolean();
        }
    }

    /// <summary>Two costumes promise it, and what the game is told is what she gets.</summary>
    [Fact]
    public void Costumes_bring_more_gold_and_teach_the_stars_more()
    {
        const int gold = 203;
        const int exp = 202;
        game.Enter("somebody"); // whose stars are at home
        game.Online.Ask(static request => request.getRankStatus());
        game.Online.Play(1, new() { Score = 50_000 }); // the song's missions bring gold, too
        var (usual, usualRank) = (Sing(), PlayRank());
        game.Online.Server.Change(static player =>
        {
            foreach (var (star, costume) in player.All<Server.Star>().Zip([gold, exp]))
            {
                star.CostumeId = costume;
                player.Put(star);
            }
        });
        Assert.Equal(
            (usual.Gold * 11 / 10, usual.Exp * 6 / 5, usualRank * 11 / 10),
            (Sing().Gold, Sing().Exp, PlayRank())
        );

        (int Gold, int Exp) Sing()
        {
            int before = Gold();
            var play = game.Online.Play(1, new() { Score = 50_000 });
            int told = play.GetProperty("gold").GetInt32();
            Assert.Equal(before + told, Gold());
            return (told, play.GetProperty("character_exp_list")[0].GetProperty("exp").GetInt32());
        }

        int PlayRank()
        {
            int before = Gold();
            game.PlayRank(game.Player.RankPlayManager.GetCurrentDay(), 10_000);
            int told = Purse.Gold - before;
            Assert.Equal(before + told, Gold());
            return told;
        }

        int Gold()
        {
            game.Online.Ask(static request => request.getGameAsset());
            return Purse.Gold;
        }
    }

    /// <summary>What is refused costs nothing: the player may not have known.</summary>
    [Theory]
    [InlineData(Weekend)] // not today
    [InlineData(OwnedSong)]
    [InlineData(302)] // one gem too dear
    public void What_cannot_be_had_now_is_not_paid(int package)
    {
        game.Online.Server.Change(static player => (player.Account.Cash, player.Account.ChargedCash) = (269, 269));
        Enter();
        var before = game.State();
        Assert.False(Buy(package));
        Enter();
        Assert.Equal(before, game.State());
    }

    [Theory]
    [InlineData(101)] // costs money
    [InlineData(9999)]
    public void What_nobody_sells_like_that_is_an_error(int package) =>
        Assert.Equal(["SVC.00005"], game.Online.Ask(request => request.buyPackage(package)).Refused);

    [Fact]
    public void Bought_gems_alone_pay_for_some_packages()
    {
        Wait(1);
        Enter();
        Assert.True(Buy(Weekend));
        Assert.Equal((2_160, 160), (Purse.PrismPoint, game.Player.User.ChargedPrismPoint));
    }

    [Fact]
    public void A_package_bought_twice_at_once_comes_once()
    {
        int before = Purse.PrismPoint;
        var reply = game.Online.Ask(static request =>
            request.buyPackage(Oblivion).buyPackage(Oblivion).getGameAssetCash()
        );
        Assert.Equal(before - 200, Purse.PrismPoint);
        Assert.Equal(2, reply.Text!.Split("\"status\"").Length - 1);
    }

    /// <summary>The first gems come at once, and those of another day also while the game stays open.</summary>
    [Fact]
    public void A_pass_brings_gems_on_each_of_its_days()
    {
        game.Online.Server.Change(static player =>
        {
            player.Keep(new() { Name = "paid", PackageId = MonthlyGems });
            player.Deliver("paid", MonthlyGems);
        });
        LookForMails();
        LookForMails();
        Enter();
        Assert.Equal(
            (1, 30, 660),
            (
                Gifts,
                Assert.Single(game.Player.ShopManager.GetUserFlatRateRecordList()).RemainDay,
                game.Player.User.ChargedPrismPoint
            )
        );
        Assert.True(game.Player.ShopManager.CreateShopItemData(MonthlyGems)!.IsSoldOut);
        Wait(29);
        LookForMails();
        Assert.Equal(2, Gifts);
        Enter();
        Assert.Equal((2, 1), (Gifts, game.Player.ShopManager.GetUserFlatRateRecordList()[0].RemainDay));
        Wait(1);
        Enter();
        Assert.Equal(2, Gifts);
        Assert.Empty(game.Player.ShopManager.GetUserFlatRateRecordList());

        void LookForMails() => game.Online.Ask(static request => request.getMailCount());
    }

    [Fact]
    public void A_star_wears_only_what_is_made_for_her_and_bought()
    {
        var stars = game
            .Player.CharacterManager.GetCharacterList()
            .ToDictionary(
                static star => star.UserCharacter.CharacterId,
                static star => star.UserCharacter.CharacterInvenId
            );
        Assert.False(Wear(Lantern, stars[Mira]));
        Assert.True(Buy(Lanterns));
        Assert.Equal(
            (true, false, false, true),
            (Wear(Lantern, stars[Mira]), Wear(Lantern, stars[2]), Wear(2, stars[2]), Wear(1, stars[2]))
        );
        Enter();
        Assert.Equal(
            Lantern,
            game.Player.CharacterManager.GetCharacterDataByInvenId(stars[Mira])!.UserCharacter.CostumeId
        );
        Assert.Equal(["SVC.00005"], game.Online.Ask(static request => request.setCharacterCostume(9999, 1)).Refused);
    }

    /// <summary>The mails with the gems of a day.</summary>
    int Gifts
    {
        get
        {
            int gifts = 0;
            game.Online.Server.Change(player =>
                gifts = player.All<Server.Mail>().Count(static mail => mail.Title == "_flat_rate_reward")
            );
            return gifts;
        }
    }
}
