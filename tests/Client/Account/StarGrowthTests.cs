using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Stars grow by the server's rules, and the game knows afterwards what a new login would tell it.</summary>
public sealed class StarGrowthTests : IDisposable
{
    const int Noa = 2;
    const int Suni = 5;
    const int Cosmo = 103;
    const int Wren = 107;
    const int Pep = 901;
    const int Plum = 904;
    const int Zap = 906;
    const int Crest = 907;

    readonly AccountGame game = new();

    public StarGrowthTests()
    {
        game.Enter();
        game.Online.Server.Change(static player =>
        {
            player.Account.Gold = 5_000_000;
            foreach (int stone in (int[])[1001, 1002, 1003])
                player.Give(RewardType.RT_ITEM, stone, 400);
            foreach (var (star, count) in ((int, int)[])[(Pep, 16), (Plum, 4), (Zap, 6), (Wren, 1), (Noa, 2)])
                player.Give(RewardType.RT_CHARACTER, star, count);
            player.Give(RewardType.RT_CHARACTER_DETAIL, 8, 3); // Crests of grade 3
        });
        game.Enter();
    }

    public void Dispose() => game.Dispose();

    VLUCharacterManager Stars => game.Player.CharacterManager;
    VLMCharacterManager Tables => PlayerWorld.Tables.CharacterManager;

    /// <summary>The best copy of a star, or so many of the worst.</summary>
    IUserCharacter Best(int id) => All(id)[^1];

    int[] Some(int id, int count = 1) => [.. All(id).Take(count).Select(static star => star.CharacterInvenId)];

    IUserCharacter[] All(int id) =>
        [
            .. Stars
                .GetCharacterList()
                .Select(static star => star.UserCharacter)
                .Where(star => star.CharacterId == id)
                .OrderBy(static star => star.Grade)
                .ThenBy(static star => star.Level)
                .ThenBy(static star => star.CharacterInvenId),
        ];

    Results Practise(int star, int[] helpers) =>
        game.Online.Ask(request =>
            request.levelUpCharacter(
                star,
                helpers,
                Tables.PracticePrice(
                    Stars.GetCharacterDataByInvenId(star)?.UserCharacter.Grade ?? 1,
                    helpers.Select(helper => Stars.GetCharacterDataByInvenId(helper)?.UserCharacter.Grade ?? 1)
                )
            )
        );

    /// <summary>Enough to know what it did: a new login tells the same.</summary>
    void AssertIsKept(string after)
    {
        var known = game.State();
        game.Enter();
        Assert.Equal((after, string.Join('\n', game.State())), (after, string.Join('\n', known)));
    }

    [Fact]
    public void Every_way_to_grow_is_kept()
    {
        var (cosmo, suni, wren) = (
            Best(Cosmo).CharacterInvenId,
            Best(Suni).CharacterInvenId,
            Best(Wren).CharacterInvenId
        );
        IUserCharacter Now(int star) => Stars.GetCharacterDataByInvenId(star)!.UserCharacter;

        while (Now(cosmo).Level < 30)
            Practise(cosmo, Some(Pep, 3));
        AssertIsKept("practice");
        Assert.NotEmpty(Practise(cosmo, Some(Pep)).Refused); // she has learned all

        game.Online.Ask(request =>
            request.evolutionCharacter(cosmo, Some(Crest, 3), Tables.GetEveolutionCost(3, Now(cosmo).StatUpLevel))
        );
        Assert.Equal((4, 1), (Now(cosmo).Grade, Now(cosmo).Level));
        AssertIsKept("a higher grade");

        game.Online.Ask(request =>
            request.awakeUpCharacter(cosmo, Tables.GetAwakeningCost(3), [(1001, 135), (1002, 80), (1003, 45)])
        );
        Assert.Equal((true, 2), (Now(cosmo).IsAwaken, Now(cosmo).CostumeId));
        AssertIsKept("an awakening");

        game.Online.Ask(request => request.statUpCharacter(suni, Some(Plum), Tables.GetCharacterStatUpCost(4, 4, 5)));
        game.Online.Ask(request => request.statUpCharacter(wren, Some(Wren), Tables.GetCharacterStatUpCost(4, 0, 1))); // by a twin
        Assert.Equal((5, 1), (Now(suni).StatUpLevel, Now(wren).StatUpLevel));
        AssertIsKept("boosts");

        int tries = 0;
        while (Now(suni).SuperStatUpLevel == 0)
        {
            Assert.InRange(++tries, 1, StarGrowth.SuperBoostTries);
            game.Online.Ask(request => request.superStatUpCharacter(suni, Some(Zap)[0]));
        }
        AssertIsKept("a super boost");

        game.Online.Ask(request => request.exchangeItem(2, 4));
        AssertIsKept("a trade");
        game.Online.Ask(request => request.sellCharacter([.. Some(Pep, 2), .. Some(Zap)]));
        AssertIsKept("a goodbye");

        var duet = Some(Noa, 2);
        var reply = game.Online.Ask(request =>
            request
                .combineCharacter(
                    duet[0],
                    duet[1],
                    ServiceInfo.Instance.GetABTestInfoValue("STAR_COMBINATION_GOLD_COST", 0)
                )
                .getCharacterInvenList()
                .getGameAsset()
        );
        var born = WebResponseProcessor
            .FindResult<CombineCharacterResponse>(WebProtocol.combineCharacter, reply.Text)!
            .CombineList![0]
            .RewardCharacter!.InvenIds![0];
        Assert.Equal(5, Stars.GetCharacterDataByInvenId(born)!.CharacterBase!.DefaultGrade);
        Assert.All(duet, star => Assert.Null(Stars.GetCharacterDataByInvenId(star)));
        AssertIsKept("a new duet");
    }

    /// <summary>Somebody who may not leave stays, and so does everything else.</summary>
    [Theory]
    [InlineData("twice")]
    [InlineData("herself")]
    [InlineData("locked")]
    [InlineData("main")]
    [InlineData("in class")]
    [InlineData("somebody else's")]
    [InlineData("nobody")]
    public void Who_may_not_leave_is_refused(string who)
    {
        int star = Best(Wren).CharacterInvenId;
        int pep = Some(Pep)[0];
        if (who is "locked" or "in class")
            game.Online.Server.Change(player =>
            {
                var helper = player.Find<Server.Star>(pep)!;
                if (who == "locked")
                    helper.IsLocking = true;
                else
                    (helper.StaffTrainingStartDate, helper.StaffTrainingEndDate) = ("20260501000000", "20260502000000");
                player.Put(helper);
            });
        game.Enter();
        int[] helpers = who switch
        {
            "twice" => [pep, pep],
            "herself" => [star],
            "main" => [game.Player.User.Asset.RepresentiveCharacterInvenId],
            "somebody else's" => [99_999],
            "nobody" => [],
            _ => [pep],
        };
        var before = game.State();
        Assert.NotEmpty(Practise(star, helpers).Refused);
        Assert.NotEmpty(game.Online.Ask(request => request.statUpCharacter(star, helpers, 0)).Refused);
        Assert.NotEmpty(game.Online.Ask(request => request.evolutionCharacter(star, helpers, 0)).Refused);
        if (who != "herself")
            Assert.NotEmpty(game.Online.Ask(request => request.sellCharacter(helpers)).Refused);
        game.Enter();
        Assert.Equal(before, game.State());
    }

    [Theory]
    [InlineData(2, 0)]
    [InlineData(2, -1)]
    [InlineData(2, int.MaxValue)]
    [InlineData(99, 1)]
    public void Trades_that_make_no_sense_are_refused(int rule, int times) =>
        Assert.NotEmpty(game.Online.Ask(request => request.exchangeItem(rule, times)).Refused);

    /// <summary>
    /// The new account has all but one star of the first group so far; the last gift comes after all others.
    /// </summary>
    [Fact]
    public void A_group_gives_each_gift_once()
    {
        var wren = Best(Wren).CharacterInvenId;
        Assert.Equal([(1, false)], Tasks());
        Assert.NotEmpty(Claim(2).Refused);
        while (Best(Wren).Level < 10)
            Practise(wren, Some(Pep));
        game.Online.Ask(request => request.statUpCharacter(wren, Some(Plum), Tables.GetCharacterStatUpCost(4, 0, 1)));
        AssertIsKept("the tasks of a group");
        Assert.Equal([(1, false), (2, false), (3, false)], Tasks());

        Assert.NotEmpty(Claim(4).Refused);
        foreach (int task in (int[])[1, 2, 3])
            Assert.Empty(Claim(task).Refused);
        Assert.NotEmpty(Claim(1).Refused);
        Assert.Empty(Claim(4).Refused);
        Assert.NotEmpty(Claim(4).Refused);
        AssertIsKept("the gifts of a group");

        Results Claim(int task) => game.Online.Ask(request => request.getCollectionGroupReward(1, task));
        IEnumerable<(int, bool)> Tasks() =>
            game
                .Player.QuestManager.GetCollectionGroupQuestRewardRecordList(1)
                .Select(static task => (task.QuestId, task.Status))
                .Order();
    }
}
