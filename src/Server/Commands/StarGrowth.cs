using Velmora.Data;
using static Velmora.Data.NewCharacterBase;

namespace Velmora.Server;

/// <summary>How often a star's next super boost has failed.</summary>
public sealed class SuperBoost : IThing
{
    static string IThing.Kind => "super boost";
    long IThing.Id => CharacterInvenId;

    public int CharacterInvenId { get; set; }
    public int Failed { get; set; }
}

/// <summary>
/// Stars grow by others who leave for them, wake up, become another one, or leave for gold. Either all of it happens or
/// nothing.
/// </summary>
static class StarGrowthCommands
{
    /// <summary>From this grade on only awakened stars rise.</summary>
    const int LastSleepingGrade = 5;

    /// <summary>The kind of stars of whom two become a new one.</summary>
    const int DuetGrade = 5;

    /// <summary>Told to the game with the variants of its tests.</summary>
    internal const int DuetPrice = 20_000;

    [Command("character.levelUpCharacter")]
    static object LevelUpCharacter(Player player, int number, int[] helpers)
    {
        var (star, row, growth) = Open(player, player.AtHome(number));
        var leaving = player.Leaving(helpers, number);
        Require(
            star.Level < growth.GetMaxLevel(star.Grade)
                && leaving.TrueForAll(helper => RowOf(player, helper).CanTeach())
        );
        Charge(player, growth.PracticePrice(star.Grade, leaving.Select(static helper => helper.Grade)));
        int exp = leaving.Sum(helper => growth.ExpFor(row, RowOf(player, helper), helper.Grade, helper.Level));
        player.Release(leaving);
        player.Teach(star, exp);
        player.Report(Deeds.Practise(leaving.Count));
        return new { character_level_up_prob_id = 0, exp };
    }

    [Command("character.statUpCharacter")]
    static object StatUpCharacter(Player player, int number, int[] helpers)
    {
        var (star, row, growth) = Open(player, player.AtHome(number));
        var leaving = player.Leaving(helpers, number);
        int raised = star.StatUpLevel + leaving.Count;
        Require(
            CanBeBoosted(row)
                && raised <= row.StatUpCount
                && leaving.TrueForAll(helper => RowOf(player, helper).CanBoost(row))
        );
        Charge(player, growth.GetCharacterStatUpCost(row.DefaultGrade, star.StatUpLevel, raised));
        player.Release(leaving);
        star.StatUpLevel = raised;
        player.Put(star);
        player.Report(Deeds.Boost(star.CharacterId, raised));
        return new { status = true };
    }

    [Command("character.getSuperStatUpCharacter")]
    static object GetSuperStatUpCharacter(Player player, int number) =>
        Tell(player, Own(player, number), status: true, gold: 0);

    /// <summary>
    /// The helper and the gold go whether it works or not. A star in class can be boosted like this, too.
    /// </summary>
    [Command("character.superStatUpCharacter")]
    static object SuperStatUpCharacter(Player player, int number, int helper)
    {
        var (star, row, growth) = Open(player, Own(player, number));
        var leaving = player.Leaving([helper], number);
        Require(
            CanBeBoosted(row)
                && star.StatUpLevel >= row.StatUpCount
                && star.SuperStatUpLevel < row.SuperStatUpCount
                && RowOf(player, leaving[0]).Type == CharacterType.SuperStatUp
        );
        int gold = growth.GetCharacterSuperStatUpCost(
            row.DefaultGrade,
            star.SuperStatUpLevel,
            star.SuperStatUpLevel + 1
        );
        Charge(player, gold);
        player.Release(leaving);

        int failed = FailedBoosts(player, star);
        bool works = StarGrowth.SuperBoostWorks(failed, Random.Shared);
        if (works)
            star.SuperStatUpLevel++;
        player.Put(star);
        player.Put(new SuperBoost { CharacterInvenId = number, Failed = works ? 0 : failed + 1 });
        return Tell(player, star, works, gold);
    }

    /// <summary>She begins anew in the next grade, with all her boosts.</summary>
    [Command("character.classUpCharacter")]
    static object ClassUpCharacter(Player player, int number, int[] helpers)
    {
        var (star, row, growth) = Open(player, player.AtHome(number));
        var leaving = player.Leaving(helpers, number);
        int last = Math.Min(
            row.MaxGrade,
            player.Server.World.Tables.ConfigManager.GetConfigValue("MAX_CHARACTER_GRADE", row.MaxGrade)
        );
        Require(
            star.Level >= growth.GetMaxLevel(star.Grade)
                && star.Grade < last
                && (star.Grade < LastSleepingGrade || star.IsAwakening)
                && leaving.Count == star.Grade
                && leaving.TrueForAll(helper => helper.Grade == star.Grade && RowOf(player, helper).CanLift())
        );
        Charge(player, growth.GetEveolutionCost(star.Grade, star.StatUpLevel));
        player.Release(leaving);
        player.Remember(star);
        (star.Grade, star.Level, star.Exp) = (star.Grade + 1, 1, 0);
        player.Put(star);
        player.Report(Deeds.ClassUp);
        return new { status = true };
    }

    /// <summary>Her own look becomes the awakened one; a costume stays.</summary>
    [Command("character.awakeUpCharacter")]
    static object AwakeUpCharacter(Player player, int number)
    {
        var (star, row, growth) = Open(player, player.AtHome(number));
        Require(
            !star.IsAwakening
                && row
                    is {
                        Type: CharacterType.Basic or CharacterType.Awake,
                        Element: ElementType.EL_VOCAL or ElementType.EL_DANCE or ElementType.EL_SESSION
                    }
        );
        Charge(player, growth.GetAwakeningCost(row.DefaultGrade));
        foreach (var stone in growth.GetAwakeningMaterialList(row))
            Require(stone.CostType == RewardType.RT_ITEM && player.TakeItem(stone.CostId, stone.CostValue));
        (star.IsAwakening, star.CostumeId) = (
            true,
            star.CostumeId == Star.OwnLook ? World.AwakenedLook : star.CostumeId
        );
        player.Put(star);
        player.Report(Deeds.Awaken(star.CharacterId));
        return new { status = true };
    }

    [Command("character.sellCharacter")]
    static object SellCharacter(Player player, int[] numbers)
    {
        var leaving = player.Leaving(numbers);
        player.Release(leaving);
        player.Earn(
            RewardType.RT_GOLD,
            0,
            leaving.Sum(star =>
                player.Server.World.Tables.CharacterManager.GetCharacterSellCost(star.Grade, star.Level)
            )
        );
        return new { status = true };
    }

    /// <summary>Of all stars of their kind, any may come.</summary>
    [Command("character.combineCharacter")]
    static object CombineCharacter(Player player, int one, int other)
    {
        var leaving = player.Leaving([one, other]);
        Require(leaving.TrueForAll(star => IsForDuets(RowOf(player, star))));
        Charge(player, DuetPrice);
        player.Release(leaving);
        var stars = player
            .Server.World.Tables.CharacterManager.GetReadOnlyCharacterBaseList()
            .Where(IsForDuets)
            .ToList();
        return new
        {
            status = true,
            reward_list = new[] { player.Earn(RewardType.RT_CHARACTER, stars[Random.Shared.Next(stars.Count)].Id, 1) },
        };

        static bool IsForDuets(NewCharacterBase row) =>
            row is { Type: CharacterType.Basic, DefaultGrade: >= DuetGrade } && row.IsUse;
    }

    static (Star Star, NewCharacterBase Row, ICharacterReinforceMapper Growth) Open(Player player, Star star) =>
        (star, RowOf(player, star), player.Server.World.Tables.CharacterManager);

    static Star Own(Player player, int number) =>
        player.Find<Star>(number) ?? throw Refusal.Impossible("The player doesn't have this star.");

    static NewCharacterBase RowOf(Player player, Star star) =>
        player.Server.World.Tables.CharacterManager.GetCharacterBase(star.CharacterId)
        ?? throw Refusal.Impossible($"Nobody knows the star {star.CharacterId}.");

    static bool CanBeBoosted(NewCharacterBase row) =>
        row.Type == CharacterType.Basic && row.Element != ElementType.EL_SUPPORT;

    static int FailedBoosts(Player player, Star star) => player.Find<SuperBoost>(star.CharacterInvenId)?.Failed ?? 0;

    static object Tell(Player player, Star star, bool status, int gold) =>
        new
        {
            status,
            use_gold = gold,
            current_try_count = FailedBoosts(player, star),
            max_try_count = StarGrowth.SuperBoostTries,
        };

    static void Charge(Player player, int gold) => Require(player.Pay(AssetType.Gold, gold));

    /// <summary>The game has asked the same before.</summary>
    static void Require(bool isSo)
    {
        if (!isSo)
            throw Refusal.Impossible("This star can't grow like that.");
    }
}
