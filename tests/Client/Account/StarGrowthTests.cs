/*
 * Drives each way to improve, use up or combine stars through real requests, and compares what the
 * client then knows with what the server has stored. The constructor writes gold, items and stars
 * into the account on the server and logs in again to load them. Tests pick stars by character ID
 * but send inventory IDs, which identify single copies. AssertSameAfterLogin is the central check
 * after successful steps: it compares the client's state before and after a new login. Rejected
 * requests are checked by their error codes and, for invalid helpers, also by an unchanged state.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Tests the growth of stars with the real server. Afterwards, the client has the same data as after a new login.
/// </summary>
public sealed class StarGrowthTests : IDisposable
{
    // Character IDs. The last four are helpers, who only improve other stars.
    const int Noa = 2;
    const int Suni = 5;
    const int Cosmo = 103;
    const int Wren = 107;
    /// <summary>
    /// Each helper serves one kind of growth here: Pep for training, Plum for boosts, Zap for super
    /// boosts and Crest for a higher grade.
    /// </summary>
    const int Pep = 901;
    const int Plum = 904;
    const int Zap = 906;
    const int Crest = 907;

    readonly AccountGame game = new();

    public StarGrowthTests()
    {
        game.Enter();
        game.Online.Server.UpdateAccounts(static player =>
        {
            player.Account.Gold = 5_000_000;
            foreach (int stone in (int[])[1001, 1002, 1003])
                player.Give(RewardType.RT_ITEM, stone, 400);
            foreach (var (star, count) in ((int, int)[])[(Pep, 16), (Plum, 4), (Zap, 6), (Wren, 1), (Noa, 2)])
                player.Give(RewardType.RT_CHARACTER, star, count);
            // Three Crests of grade 3.
            player.Give(RewardType.RT_CHARACTER_DETAIL, 8, 3);
        });
        // The gifts were written directly to the server, so the client learns of them only by
        // logging in again.
        game.Enter();
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Evaluated on each access, so it follows the player data that the latest login has loaded.
    /// </summary>
    VLUCharacterManager Stars => game.Player.CharacterManager;
    VLMCharacterManager Tables => PlayerFixture.Tables.CharacterManager;

    /// <summary>Returns the player's best copy of a star.</summary>
    IUserCharacter GetBest(int id) => GetAll(id)[^1];

    /// <summary>Returns the inventory IDs of the player's weakest copies of a star.</summary>
    int[] GetWeakest(int id, int count = 1) => [.. GetAll(id).Take(count).Select(static star => star.CharacterInvenId)];

    /// <summary>Returns all copies of a star, the weakest first.</summary>
    IUserCharacter[] GetAll(int id) =>
        [
            .. Stars
                .GetCharacterList()
                .Select(static star => star.UserCharacter)
                .Where(star => star.CharacterId == id)
                .OrderBy(static star => star.Grade)
                .ThenBy(static star => star.Level)
                .ThenBy(static star => star.CharacterInvenId),
        ];

    CommandResults Train(int star, int[] helpers)
    {
        // The client calculates the price from the grades of the star and all helpers, and sends
        // it with the request. The results are returned unchecked, so callers can also expect
        // errors.
        int cost = Tables.GetTrainingCost(GetGrade(star), helpers.Select(GetGrade));
        return game.Online.Send(request => request.levelUpCharacter(star, helpers, cost));

        // Some tests use invalid stars, for which any cost will do.
        int GetGrade(int invenId) => Stars.GetCharacterDataByInvenId(invenId)?.UserCharacter.Grade ?? 1;
    }

    /// <summary>Logs in again and checks that the data of the client are still the same.</summary>
    void AssertSameAfterLogin(string after)
    {
        var known = string.Join('\n', game.GetState());
        game.Enter();
        var loaded = string.Join('\n', game.GetState());
        // The state before the login was built from the replies to single commands, the other one
        // was loaded as a whole. The label is on both sides only to name the failed step in the
        // message.
        Assert.Equal((after, loaded), (after, known));
    }

    /// <summary>
    /// The steps build on each other and share one stock of helpers, so changing their order or
    /// number also affects the later ones.
    /// </summary>
    [Fact]
    public void Every_kind_of_growth_is_saved()
    {
        // Inventory IDs are kept instead of the star objects, because every login loads the data
        // again. GetStar looks up the current state.
        int cosmo = GetBest(Cosmo).CharacterInvenId;
        int suni = GetBest(Suni).CharacterInvenId;
        int wren = GetBest(Wren).CharacterInvenId;
        IUserCharacter GetStar(int star) => Stars.GetCharacterDataByInvenId(star)!.UserCharacter;

        // Helpers are used up, so the weakest ones are selected again in each round. Enough Peps
        // must remain for the rejected training and the sale below.
        while (GetStar(cosmo).Level < 30)
            Train(cosmo, GetWeakest(Pep, 3));
        AssertSameAfterLogin("training");
        // The star has reached the maximum level of her grade.
        Assert.NotEmpty(Train(cosmo, GetWeakest(Pep)).ErrorCodes);

        game.Online.Send(request =>
            request.evolutionCharacter(
                cosmo,
                GetWeakest(Crest, 3),
                Tables.GetEveolutionCost(3, GetStar(cosmo).StatUpLevel)
            )
        );
        // The level reached by training is not kept: the star goes from level 30 to level 1 of the
        // next grade.
        Assert.Equal((4, 1), (GetStar(cosmo).Grade, GetStar(cosmo).Level));
        AssertSameAfterLogin("a higher grade");

        var stones = Tables.GetAwakeningMaterialList(Tables.GetCharacterBase(Cosmo)!);
        game.Online.Send(request =>
            request.awakeUpCharacter(
                cosmo,
                Tables.GetAwakeningCost(3),
                [.. stones.Select(static stone => (stone.CostId, stone.CostValue))]
            )
        );
        // The awakening also changes her costume, so the client has to update both values.
        Assert.Equal((true, 2), (GetStar(cosmo).IsAwaken, GetStar(cosmo).CostumeId));
        AssertSameAfterLogin("an awakening");

        // The last two arguments of the cost are the boost levels before and after: 4 and 5 for
        // Suni, 0 and 1 for Wren. The second request needs two copies of Wren, as the weakest is
        // used up for the best.
        game.Online.Send(request =>
            request.statUpCharacter(suni, GetWeakest(Plum), Tables.GetCharacterStatUpCost(4, 4, 5))
        );
        // A star can also be boosted by a copy of herself.
        game.Online.Send(request =>
            request.statUpCharacter(wren, GetWeakest(Wren), Tables.GetCharacterStatUpCost(4, 0, 1))
        );
        Assert.Equal((5, 1), (GetStar(suni).StatUpLevel, GetStar(wren).StatUpLevel));
        AssertSameAfterLogin("boosts");

        int attempts = 0;
        while (GetStar(suni).SuperStatUpLevel == 0)
        {
            attempts++;
            // One attempt may not be enough, and each takes another Zap. The limit makes the test
            // fail instead of trying on.
            Assert.InRange(attempts, 1, StarGrowth.MaxSuperBoostAttempts);
            game.Online.Send(request => request.superStatUpCharacter(suni, GetWeakest(Zap)[0]));
        }
        AssertSameAfterLogin("a super boost");

        game.Online.Send(request => request.exchangeItem(2, 4));
        AssertSameAfterLogin("an item exchange");
        // The super boost may have used up all Zaps. GetWeakest then returns an empty array, and
        // only the Peps are sold.
        game.Online.Send(request => request.sellCharacter([.. GetWeakest(Pep, 2), .. GetWeakest(Zap)]));
        AssertSameAfterLogin("sold stars");

        var pair = GetWeakest(Noa, 2);
        int duetCost = ServiceInfo.Instance.GetABTestInfoValue("STAR_COMBINATION_GOLD_COST", 0);
        // The same request also asks for the inventory and the assets, so that the client learns
        // about the removed pair, the new star and the gold.
        var reply = game.Online.Send(request =>
            request.combineCharacter(pair[0], pair[1], duetCost).getCharacterInvenList().getGameAsset()
        );
        // The client cannot know the ID of the new star in advance, so it is read from the text of
        // the reply.
        var newStar = WebResponseProcessor
            .FindResult<CombineCharacterResponse>(WebProtocol.combineCharacter, reply.Text)!
            .CombineList![0]
            .RewardCharacter!.InvenIds![0];
        Assert.Equal(5, Stars.GetCharacterDataByInvenId(newStar)!.CharacterBase!.DefaultGrade);
        Assert.All(pair, star => Assert.Null(Stars.GetCharacterDataByInvenId(star)));
        AssertSameAfterLogin("a combination of two stars");
    }

    /// <summary>Rejected requests change nothing.</summary>
    [Theory]
    [InlineData("the same star twice")]
    [InlineData("the star herself")]
    [InlineData("a locked star")]
    [InlineData("the main star")]
    [InlineData("a star who has lessons")]
    [InlineData("an unknown star")]
    [InlineData("no star")]
    public void Stars_that_must_not_be_used_up_are_rejected_as_helpers(string invalidHelper)
    {
        int star = GetBest(Wren).CharacterInvenId;
        int pep = GetWeakest(Pep)[0];
        // Only these two cases need a change on the server. The others differ just in the list of
        // helpers.
        if (invalidHelper is "a locked star" or "a star who has lessons")
            game.Online.Server.UpdateAccounts(player =>
            {
                var helper = player.Find<Server.Star>(pep)!;
                if (invalidHelper == "a locked star")
                    helper.IsLocked = true;
                else
                {
                    helper.StaffTrainingStartDate = "20260501000000";
                    helper.StaffTrainingEndDate = "20260502000000";
                }
                player.Put(helper);
            });
        game.Enter();
        // The last arm serves the locked star and the one with lessons: both are the Pep that was
        // changed above.
        int[] helpers = invalidHelper switch
        {
            "the same star twice" => [pep, pep],
            "the star herself" => [star],
            "the main star" => [game.Player.User.Asset.RepresentiveCharacterInvenId],
            "an unknown star" => [99_999],
            "no star" => [],
            _ => [pep],
        };
        // Both states are taken right after a login, so the comparison covers what the server has
        // stored.
        var before = game.GetState();
        Assert.NotEmpty(Train(star, helpers).ErrorCodes);
        Assert.NotEmpty(game.Online.Send(request => request.statUpCharacter(star, helpers, 0)).ErrorCodes);
        Assert.NotEmpty(game.Online.Send(request => request.evolutionCharacter(star, helpers, 0)).ErrorCodes);
        // A sale has no star to improve, so a list with only this star is not invalid there.
        if (invalidHelper != "the star herself")
            Assert.NotEmpty(game.Online.Send(request => request.sellCharacter(helpers)).ErrorCodes);
        game.Enter();
        Assert.Equal(before, game.GetState());
    }

    /// <summary>
    /// Rule 2 is also used by the successful exchange, so the number of times is what is wrong in
    /// the first three cases. The largest int overflows as soon as it is multiplied by two or more.
    /// </summary>
    [Theory]
    [InlineData(2, 0)]
    [InlineData(2, -1)]
    [InlineData(2, int.MaxValue)]
    [InlineData(99, 1)]
    public void Invalid_item_exchanges_are_rejected(int rule, int times) =>
        Assert.NotEmpty(game.Online.Send(request => request.exchangeItem(rule, times)).ErrorCodes);

    /// <summary>
    /// In this account, only Wren is missing for the tasks 2 and 3 of the group. Task 4 requires that the rewards of
    /// all others have been claimed.
    /// </summary>
    [Fact]
    public void Each_reward_of_a_group_can_be_claimed_once()
    {
        var wren = GetBest(Wren).CharacterInvenId;
        // Each pair is a task ID and its status, which is false as no reward has been claimed yet.
        Assert.Equal([(1, false)], GetCompletedTasks());
        Assert.NotEmpty(Claim(2).ErrorCodes);
        // Level 10 and the boost that follows complete the tasks 2 and 3 together.
        while (GetBest(Wren).Level < 10)
            Train(wren, GetWeakest(Pep));
        game.Online.Send(request =>
            request.statUpCharacter(wren, GetWeakest(Plum), Tables.GetCharacterStatUpCost(4, 0, 1))
        );
        AssertSameAfterLogin("the tasks of a group");
        Assert.Equal([(1, false), (2, false), (3, false)], GetCompletedTasks());

        // Task 4 is tried before and after the other three claims, so only these can make the
        // difference.
        Assert.NotEmpty(Claim(4).ErrorCodes);
        foreach (int task in (int[])[1, 2, 3])
            Assert.Empty(Claim(task).ErrorCodes);
        Assert.NotEmpty(Claim(1).ErrorCodes);
        Assert.Empty(Claim(4).ErrorCodes);
        Assert.NotEmpty(Claim(4).ErrorCodes);
        AssertSameAfterLogin("the rewards of a group");

        CommandResults Claim(int task) => game.Online.Send(request => request.getCollectionGroupReward(1, task));
        // Sorted by task ID, so the expected lists do not depend on the order of the records.
        IEnumerable<(int, bool)> GetCompletedTasks() =>
            game
                .Player.QuestManager.GetCollectionGroupQuestRewardRecordList(1)
                .Select(static task => (task.QuestId, task.Status))
                .Order();
    }
}
