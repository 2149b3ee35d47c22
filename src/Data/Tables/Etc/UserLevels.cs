namespace Velmora.Data;

/// <summary>Calculates levels of the player's account from experience.</summary>
sealed class UserLevels(IReadOnlyDictionary<int, UserExp> rows)
{
    readonly UserExp[] byExp = [.. rows.Values.OrderBy(static row => row.Exp)];

    public int MaxLevel => byExp is [.., var last] ? last.Level : 0;

    /// <summary>Returns the experience that completes a level, or 0 at the highest level.</summary>
    public int GetRequiredExp(int level) => level == MaxLevel ? 0 : rows.GetValueOrDefault(level)?.Exp ?? 0;

    /// <summary>
    /// Returns the lowest level that requires at least this experience, or 0 if there is none.
    /// </summary>
    public int FindLevel(int exp) => Array.Find(byExp, row => row.Exp >= exp)?.Level ?? 0;
}
