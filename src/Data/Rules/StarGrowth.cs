using static Velmora.Data.NewCharacterBase;

namespace Velmora.Data;

/// <summary>
/// Which stars can help another one to grow, what she learns from them, and what that costs. Game and server count
/// alike.
/// </summary>
public static class StarGrowth
{
    /// <summary>The last try of a super boost always works.</summary>
    public const int MaxSuperBoostAttempts = 5;

    /// <summary>She can teach others; she may also be made for it.</summary>
    public static bool CanGiveExp(this NewCharacterBase helper) =>
        helper.Type is CharacterType.Basic or CharacterType.LevelUp;

    /// <summary>She can leave for another one's higher grade.</summary>
    public static bool CanRaiseGrade(this NewCharacterBase helper) =>
        helper.Type is CharacterType.Basic or CharacterType.ClassUp;

    /// <summary>Either another copy of the star, or one that is made to boost stars as rare as her.</summary>
    public static bool CanBoost(this NewCharacterBase helper, NewCharacterBase star) =>
        helper.Type == CharacterType.Basic
            ? helper.Id == star.Id
            : helper.Type == (star.Rarity == RarityType.RT_SUPERRARE ? CharacterType.StatUp2 : CharacterType.StatUp);

    /// <summary>What a star learns from a helper. Those who are made for it teach their own element better.</summary>
    public static int GetTrainingExp(
        this ICharacterReinforceMapper table,
        NewCharacterBase star,
        NewCharacterBase helper,
        int helperGrade,
        int helperLevel
    ) =>
        helper.Type switch
        {
            CharacterType.LevelUp => table.GetMetrialExpForLevelUpType(
                helperGrade,
                helperLevel,
                helper.Element == star.Element
            ),
            CharacterType.Basic => table.GetMetrialExp(helperGrade, helperLevel),
            _ => 0,
        };

    /// <summary>The gold for practice with helpers of these grades.</summary>
    public static int GetTrainingCost(
        this ICharacterReinforceMapper table,
        int starGrade,
        IEnumerable<int> helperGrades
    ) => helperGrades.Sum(grade => table.GetLevelUpCost(starGrade, grade));

    /// <summary>One try in as many as are left works.</summary>
    /// <param name="failed">How often it has failed since the last success.</param>
    public static bool RollSuperBoost(int failed, Random random) =>
        random.Next(Math.Max(1, MaxSuperBoostAttempts - failed)) == 0;
}
