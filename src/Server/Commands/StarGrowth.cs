/*
 * Spends gold, items and other stars to improve a star, and also sells and combines stars. The
 * commands share a pattern: find the star and her table row, fetch the helpers, check the
 * conditions, take the payment, release the helpers, then change and store the star. Refusals are
 * exceptions thrown by Require and the lookup methods. Failed super boosts are counted in a record
 * of their own, which is read before each attempt and rewritten after it.
 */
using Velmora.Data;
using static Velmora.Data.NewCharacterBase;

namespace Velmora.Server;

/// <summary>Counts the failed attempts at a star's next super boost.</summary>
public sealed class SuperBoost : IAccountRecord
{
    static string IAccountRecord.Kind => "super boost";
    /// <summary>
    /// The record shares its id with the star, so each star has her own count and can be looked up
    /// directly by starId.
    /// </summary>
    long IAccountRecord.Id => CharacterInvenId;

    public int CharacterInvenId { get; set; }
    public int Failed { get; set; }
}

/// <summary>
/// Commands that improve, combine and sell stars. Most of them use up other stars, the helpers. If a command fails,
/// nothing changes.
/// </summary>
static class StarGrowthCommands
{
    /// <summary>The highest grade that a star can reach before she is awakened.</summary>
    internal const int MaxUnawakenedGrade = 5;

    /// <summary>The minimum grade of stars who can be combined into a new one.</summary>
    const int MinCombinationGrade = 5;

    /// <summary>
    /// The price of a combination in gold. The game receives it with the options that the server controls.
    /// </summary>
    internal const int CombinationCost = 20_000;

    [Command("character.levelUpCharacter")]
    static LevelUpCharacterResponse LevelUpCharacter(Player player, int starId, int[] helperIds)
    {
        // GetAvailableStar is stricter than the GetStar used for super boosts, which accepts a
        // star who is taking lessons.
        var (star, row, growth) = GetDetails(player, player.GetAvailableStar(starId));
        var leaving = player.GetRemovableStars(helperIds, starId);
        Require(
            star.Level < growth.GetMaxLevel(star.Grade)
                && leaving.TrueForAll(helper => GetBaseData(player, helper).CanGiveExp()),
            $"The star {starId} has reached the highest level of her grade, or a helper gives no experience."
        );
        // The price depends on the star's grade and on the grade of each helper, so it is taken
        // while the list of helpers is at hand.
        PayGold(player, growth.GetTrainingCost(star.Grade, leaving.Select(static helper => helper.Grade)));
        // Each helper's share is worked out from both table rows and her own grade and level. The
        // sum goes to Teach and into the reply.
        int exp = leaving.Sum(helper =>
            growth.GetTrainingExp(row, GetBaseData(player, helper), helper.Grade, helper.Level)
        );
        player.Release(leaving);
        player.Teach(star, exp);
        player.Report(QuestEvents.TrainingCompleted(leaving.Count));
        return new() { Exp = exp };
    }

    [Command("character.statUpCharacter")]
    static StatusResponse StatUpCharacter(Player player, int starId, int[] helperIds)
    {
        var (star, row, growth) = GetDetails(player, player.GetAvailableStar(starId));
        var leaving = player.GetRemovableStars(helperIds, starId);
        // Each helper adds one level: a star at level 2 with 3 helpers goes to 5. If that exceeds
        // StatUpCount, the whole request is refused rather than using only some helpers.
        int newLevel = star.StatUpLevel + leaving.Count;
        Require(
            CanBeBoosted(row)
                && newLevel <= row.StatUpCount
                && leaving.TrueForAll(helper => GetBaseData(player, helper).CanBoost(row)),
            $"The star {starId} can't be boosted to level {newLevel} by these helpers."
        );
        // Needs the old level as well as the new one, so StatUpLevel may only be changed
        // afterwards.
        PayGold(player, growth.GetCharacterStatUpCost(row.DefaultGrade, star.StatUpLevel, newLevel));
        player.Release(leaving);
        star.StatUpLevel = newLevel;
        player.Put(star);
        player.Report(QuestEvents.StarBoosted(star.CharacterId, newLevel));
        return new() { Status = true };
    }

    /// <summary>
    /// Only reads the state of the attempts: it costs nothing, so the gold in the reply is 0.
    /// </summary>
    [Command("character.getSuperStatUpCharacter")]
    static SuperStatUpCharacterResponse GetSuperStatUpCharacter(Player player, int starId) =>
        CreateBoostReply(player, GetStar(player, starId), status: true, gold: 0);

    /// <summary>
    /// Tries to boost a star. The helper and the gold are lost even if the attempt fails. The star may be taking
    /// lessons meanwhile.
    /// </summary>
    [Command("character.superStatUpCharacter")]
    static SuperStatUpCharacterResponse SuperStatUpCharacter(Player player, int starId, int helperId)
    {
        var (star, row, growth) = GetDetails(player, GetStar(player, starId));
        var leaving = player.GetRemovableStars([helperId], starId);
        // Super boosts begin only when the normal boosts are complete, and end at
        // SuperStatUpCount. The helper must be of the type made for this purpose.
        Require(
            CanBeBoosted(row)
                && star.StatUpLevel >= row.StatUpCount
                && star.SuperStatUpLevel < row.SuperStatUpCount
                && GetBaseData(player, leaving[0]).Type == CharacterType.SuperStatUp,
            $"The star {starId} can't get a super boost from the helper {helperId}."
        );
        // The price covers one step, from the current super boost level to the next.
        int gold = growth.GetCharacterSuperStatUpCost(
            row.DefaultGrade,
            star.SuperStatUpLevel,
            star.SuperStatUpLevel + 1
        );
        PayGold(player, gold);
        player.Release(leaving);

        // The earlier failures are an input of the roll, so they must be read before the record is
        // replaced below.
        int failed = GetFailedBoosts(player, star);
        bool isSuccessful = StarGrowth.RollSuperBoost(failed, Random.Shared);
        if (isSuccessful)
            star.SuperStatUpLevel++;
        player.Put(star);
        // After 2 failures, a third stores 3, while a success stores 0. This must precede
        // CreateBoostReply, which reads the count back from the record.
        player.Put(new SuperBoost { CharacterInvenId = starId, Failed = isSuccessful ? 0 : failed + 1 });
        return CreateBoostReply(player, star, isSuccessful, gold);
    }

    /// <summary>Raises a star's grade. She starts again at level 1 and keeps her boosts.</summary>
    [Command("character.classUpCharacter")]
    static StatusResponse ClassUpCharacter(Player player, int starId, int[] helperIds)
    {
        var (star, row, growth) = GetDetails(player, player.GetAvailableStar(starId));
        var leaving = player.GetRemovableStars(helperIds, starId);
        // The smaller limit wins, so the configuration can lower a star's own maximum but not
        // raise it: 6 in the row and 5 in the configuration give 5.
        int maxGrade = Math.Min(
            row.MaxGrade,
            player.Server.GameData.Tables.ConfigManager.GetConfigValue("MAX_CHARACTER_GRADE", row.MaxGrade)
        );
        // The star must be at the top level of her grade, and needs as many helpers as that grade,
        // all of the same grade. At grade 3 that means three helpers of grade 3. From grade 5 on,
        // she must also be awake.
        Require(
            star.Level >= growth.GetMaxLevel(star.Grade)
                && star.Grade < maxGrade
                && (star.Grade < MaxUnawakenedGrade || star.IsAwaken)
                && leaving.Count == star.Grade
                && leaving.TrueForAll(helper =>
                    helper.Grade == star.Grade && GetBaseData(player, helper).CanRaiseGrade()
                ),
            $"The star {starId} can't be raised above grade {star.Grade} by these helpers."
        );
        // Uses the grade before the raise, so it has to stay above the increment.
        PayGold(player, growth.GetEveolutionCost(star.Grade, star.StatUpLevel));
        player.Release(leaving);
        // Has to run before grade, level and experience are overwritten, while the star still has
        // her old values.
        player.SaveHighestValues(star);
        star.Grade++;
        star.Level = 1;
        star.Exp = 0;
        player.Put(star);
        player.Report(QuestEvents.ClassUp);
        return new() { Status = true };
    }

    /// <summary>Awakens a star. If she wears her default costume, she gets the awakened one.</summary>
    [Command("character.awakeUpCharacter")]
    static StatusResponse AwakeUpCharacter(Player player, int starId)
    {
        var (star, row, growth) = GetDetails(player, player.GetAvailableStar(starId));
        // Both the type and the element must match; supporting stars, for example, are excluded by
        // their element.
        bool canAwaken =
            row is
            {
                Type: CharacterType.Basic or CharacterType.Awake,
                Element: ElementType.EL_VOCAL or ElementType.EL_DANCE or ElementType.EL_SESSION
            };
        Require(canAwaken && !star.IsAwaken, $"The star {starId} is already awake or can't be awakened.");
        PayGold(player, growth.GetAwakeningCost(row.DefaultGrade));
        // Only items are accepted as material. For any other cost type the check fails before
        // TakeItem is called. TakeItem both tests and takes, so it must run once per material.
        foreach (var material in growth.GetAwakeningMaterialList(row))
            Require(
                material.CostType == RewardType.RT_ITEM && player.TakeItem(material.CostId, material.CostValue),
                $"The player doesn't have {material.CostValue} of the item {material.CostId}."
            );
        star.IsAwaken = true;
        // A star in any other costume keeps it.
        if (star.CostumeId == Star.DefaultCostumeId)
            star.CostumeId = GameData.AwakenedCostumeId;
        player.Put(star);
        player.Report(QuestEvents.StarAwakened(star.CharacterId));
        return new() { Status = true };
    }

    [Command("character.sellCharacter")]
    static StatusResponse SellCharacter(Player player, int[] starIds)
    {
        var leaving = player.GetRemovableStars(starIds);
        player.Release(leaving);
        // The price is summed from the grade and level of each star in the list, which is still in
        // memory after the release. Gold needs no id, hence the 0.
        player.Earn(
            RewardType.RT_GOLD,
            0,
            leaving.Sum(star =>
                player.Server.GameData.Tables.CharacterManager.GetCharacterSellCost(star.Grade, star.Level)
            )
        );
        return new() { Status = true };
    }

    /// <summary>Combines two stars into a random one of the same kind.</summary>
    [Command("character.combineCharacter")]
    static CombineCharacterResponse CombineCharacter(Player player, int firstId, int secondId)
    {
        var leaving = player.GetRemovableStars([firstId, secondId]);
        // Both stars must pass the same test that selects the candidates below, so the result is
        // of the same kind as what was given up.
        Require(
            leaving.TrueForAll(star => CanBeCombined(GetBaseData(player, star))),
            $"The stars {firstId} and {secondId} can't be combined."
        );
        PayGold(player, CombinationCost);
        player.Release(leaving);
        // The two given stars aren't excluded, so the player can get the same character again.
        // Next returns an index from 0 to Count - 1, which gives each candidate the same chance.
        var candidates = player
            .Server.GameData.Tables.CharacterManager.GetReadOnlyCharacterBaseList()
            .Where(CanBeCombined)
            .ToList();
        return new()
        {
            Status = true,
            CombineList =
            [
                player.Earn(RewardType.RT_CHARACTER, candidates[Random.Shared.Next(candidates.Count)].Id, 1),
            ],
        };

        static bool CanBeCombined(NewCharacterBase row) =>
            row is { Type: CharacterType.Basic, DefaultGrade: >= MinCombinationGrade } && row.IsUse;
    }

    /// <summary>
    /// Bundles what most commands here need. The caller looks up the star, and thereby decides
    /// whether she has to be available.
    /// </summary>
    static (Star Star, NewCharacterBase Row, ICharacterReinforceMapper Growth) GetDetails(Player player, Star star) =>
        (star, GetBaseData(player, star), player.Server.GameData.Tables.CharacterManager);

    static Star GetStar(Player player, int starId) =>
        player.Find<Star>(starId) ?? throw CommandException.InvalidRequest($"The player has no star {starId}.");

    /// <summary>
    /// Throws for a star without a table row, so callers can use the result without a null check.
    /// </summary>
    static NewCharacterBase GetBaseData(Player player, Star star) =>
        player.Server.GameData.Tables.CharacterManager.GetCharacterBase(star.CharacterId)
        ?? throw CommandException.InvalidRequest($"The tables contain no star {star.CharacterId}.");

    static bool CanBeBoosted(NewCharacterBase row) =>
        row.Type == CharacterType.Basic && row.Element != ElementType.EL_SUPPORT;

    /// <summary>
    /// A star without a record has had no failed attempts counted, which gives 0.
    /// </summary>
    static int GetFailedBoosts(Player player, Star star) => player.Find<SuperBoost>(star.CharacterInvenId)?.Failed ?? 0;

    /// <summary>
    /// Looks up the failures itself, so a changed count must be stored before the call.
    /// </summary>
    static SuperStatUpCharacterResponse CreateBoostReply(Player player, Star star, bool status, int gold) =>
        new()
        {
            Status = status,
            UseGold = gold,
            CurrentTryCount = GetFailedBoosts(player, star),
            MaxTryCount = StarGrowth.MaxSuperBoostAttempts,
        };

    /// <summary>
    /// Pay runs while the arguments are evaluated, so this line takes the gold and doesn't merely
    /// check the balance. Call it once, after the other conditions.
    /// </summary>
    static void PayGold(Player player, int gold) =>
        Require(player.Pay(AssetType.Gold, gold), $"The player doesn't have {gold} gold.");

    /// <summary>
    /// Throws if a condition isn't met. The game checks the same conditions before it sends a command.
    /// </summary>
    /// <param name="message">Message of the exception.</param>
    static void Require(bool isMet, string message)
    {
        if (!isMet)
            throw CommandException.InvalidRequest(message);
    }
}
