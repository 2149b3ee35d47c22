using static Velmora.Data.NewCharacterBase;

namespace Velmora.Data;

/// <summary>
/// Defines which stars can be used to improve another one, what she gains from them and what it costs. Shared by the
/// game and the server.
/// </summary>
public static class StarGrowth
{
    /// <summary>Number of attempts until a super boost succeeds at the latest.</summary>
    public const int MaxSuperBoostAttempts = 5;

    /// <summary>Whether a star can be used up to give experience to another one.</summary>
    public static bool CanGiveExp(this NewCharacterBase helper) =>
        helper.Type is CharacterType.Basic or CharacterType.LevelUp;

    /// <summary>Whether a star can be used up to raise the grade of another one.</summary>
    public static bool CanRaiseGrade(this NewCharacterBase helper) =>
        helper.Type is CharacterType.Basic or CharacterType.ClassUp;

    /// <summary>
    /// Whether a star can be used up to boost another one. She has to be a duplicate of that star, or a star made for
    /// boosting others of that rarity.
    /// </summary>
    public static bool CanBoost(this NewCharacterBase helper, NewCharacterBase star)
    {
        if (helper.Type == CharacterType.Basic)
            return helper.Id == star.Id;
        var boosterType = star.Rarity == RarityType.RT_SUPERRARE ? CharacterType.StatUp2 : CharacterType.StatUp;
        return helper.Type == boosterType;
    }

    /// <summary>
    /// Returns the experience that a star gains from a helper. Helpers that are made for it give more to stars of their
    /// own element.
    /// </summary>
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

    /// <summary>Returns the gold that training with helpers of these grades costs.</summary>
    public static int GetTrainingCost(
        this ICharacterReinforceMapper table,
        int starGrade,
        IEnumerable<int> helperGrades
    ) => helperGrades.Sum(grade => table.GetLevelUpCost(starGrade, grade));

    /// <summary>
    /// Decides at random whether a super boost succeeds. The probability rises with each attempt, up to 100 % for the
    /// last one.
    /// </summary>
    /// <param name="failed">Number of failed attempts since the last success.</param>
    public static bool RollSuperBoost(int failed, Random random) =>
        random.Next(Math.Max(1, MaxSuperBoostAttempts - failed)) == 0;
}
