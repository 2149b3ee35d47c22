namespace Velmora.Data;

/// <summary>How much an account needs for each of its levels.</summary>
sealed class UserLevels(IReadOnlyDictionary<int, UserExp> rows)
{
    readonly UserExp[] byExp = [.. rows.Values.OrderBy(static row => row.Exp)];

    public int MaxLevel => byExp is [.., var last] ? last.Level : 0;

    /// <summary>The highest level needs no more.</summary>
    public int GetRequiredExp(int level) => level == MaxLevel ? 0 : rows.GetValueOrDefault(level)?.Exp ?? 0;

    public int FindLevel(int exp) => Array.Find(byExp, row => row.Exp >= exp)?.Level ?? 0;
}
