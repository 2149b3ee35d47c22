namespace Velmora.Server;

// Which of the player's stars are free for something.
partial class Player
{
    /// <summary>By so much the clocks of game and server may differ.</summary>
    static readonly TimeSpan clockTolerance = TimeSpan.FromSeconds(2);

    /// <summary>What ends then can be called done.</summary>
    public bool HasEnded(DateTime end) => end <= Now + clockTolerance;

    /// <summary>She takes lessons or is on tour, until the result was taken.</summary>
    public bool IsBusy(Star star) =>
        star.IsInClass || GetAll<ActiveTour>().Exists(tour => tour.Stars.Contains(star.CharacterInvenId));

    /// <summary>A star who is at home; any other is refused.</summary>
    public Star GetAvailableStar(int starId) =>
        Find<Star>(starId) is { } star && !IsBusy(star)
            ? star
            : throw Refusal.Impossible($"The star {starId} isn't at home.");

    /// <summary>
    /// Stars who are to leave for another one, or for gold. Refuses those whom the player keeps, and those who aren't
    /// at home.
    /// </summary>
    /// <param name="improvedStarId">The star for whom they leave; 0 for none.</param>
    public List<Star> GetRemovableStars(int[] starIds, int improvedStarId = 0)
    {
        var stars = GetAll<Star>().ToDictionary(static star => star.CharacterInvenId);
        if (starIds.Length < 1 || starIds.Length > stars.Count || starIds.Distinct().Count() != starIds.Length)
            throw Refusal.Impossible("Nobody can leave like that.");
        return
        [
            .. starIds.Select(starId =>
                stars.GetValueOrDefault(starId) is { IsLocking: false } star
                && !IsBusy(star)
                && starId != improvedStarId
                && starId != Account.RepresentativeStar
                    ? star
                    : throw Refusal.Impossible($"The star {starId} can't leave.")
            ),
        ];
    }

    /// <summary>They are gone; decks leave them out by themselves.</summary>
    public void Release(List<Star> stars)
    {
        foreach (var star in stars)
        {
            SaveHighestValues(star);
            Remove<Star>(star.CharacterInvenId);
            Remove<SuperBoost>(star.CharacterInvenId);
        }
    }
}
