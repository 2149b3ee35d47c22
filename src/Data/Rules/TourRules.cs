namespace Velmora.Data;

/// <summary>
/// What a line-up reaches on a tour, what that costs, and what it learns. Without a tier the tour has neither time nor
/// price.
/// </summary>
public sealed record TourForecast(int Performance, int Bonus, int Stamina, int Exp, IAwakeTourTier? Tier);

/// <summary>The rules of tours. Game and server count alike.</summary>
public static class TourRules
{
    public const int SlotCount = 4;

    /// <summary>How many seconds a reached tier takes.</summary>
    public static int GetDurationSeconds(this IAwakeTourTier tier) => tier.TimeMinutes * 60;

    /// <param name="tourId">0 for no tour in particular.</param>
    /// <param name="stars">
    /// The kinds of star in the four places, 0 for an empty one. Without any the tour counts as for one.
    /// </param>
    /// <param name="friend">
    /// The kind of a friend's star who comes along, 0 for none. She adds what she is worth, and nothing else.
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
