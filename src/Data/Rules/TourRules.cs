namespace Velmora.Data;

/// <summary>
/// The expected result of a tour with a given line-up. Without a tier, the tour has neither a duration nor a price.
/// </summary>
public sealed record TourForecast(int Performance, int Bonus, int Stamina, int Exp, IAwakeTourTier? Tier);

/// <summary>The rules of tours. Shared by the game and the server.</summary>
public static class TourRules
{
    public const int SlotCount = 4;

    /// <summary>Returns the duration of a tour of this tier in seconds.</summary>
    public static int GetDurationSeconds(this IAwakeTourTier tier) => tier.TimeMinutes * 60;

    /// <summary>Calculates the performance, costs and rewards of a tour.</summary>
    /// <param name="tourId">ID of the tour, or 0 for none in particular.</param>
    /// <param name="stars">
    /// Character IDs of the stars in the four slots, or 0 for empty slots. Without any star, the costs are those for
    /// one.
    /// </param>
    /// <param name="friend">
    /// Character ID of a friend's star who takes part, or 0 for none. She only adds her performance.
    /// </param>
    public static TourForecast GetForecast(
        this VL2DataManager tables,
        int tourId,
        IReadOnlyCollection<int> stars,
        int friend = 0
    )
    {
        int bonus = tables.CharacterManager.GetTourBonus([.. stars]);
        int performance = stars.Sum(GetPerformance) + bonus + GetPerformance(friend);
        var costs = tables
            .AwakeTourManager.GetTourCharacterCountInfo()
            .GetValueOrDefault(Math.Max(1, stars.Count(static star => star != 0)));
        return new(
            performance,
            bonus,
            costs?.UseStamina ?? 0,
            costs?.TotalExp ?? 0,
            tables.AwakeTourManager.GetTourTier(tourId, performance)
        );

        int GetPerformance(int star) => tables.CharacterManager.GetCharacterBase(star)?.TourPerformance ?? 0;
    }
}
