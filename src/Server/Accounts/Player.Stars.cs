namespace Velmora.Server;

// Which stars are available, and how stars leave the account.
partial class Player
{
    /// <summary>Allowed difference between the clocks of the game and the server.</summary>
    static readonly TimeSpan clockTolerance = TimeSpan.FromSeconds(2);

    /// <summary>Whether something with this end time counts as finished.</summary>
    public bool HasEnded(DateTime end) => end <= Now + clockTolerance;

    /// <summary>Whether a star is taking lessons or is on tour. Ends when the player collects the result.</summary>
    public bool IsBusy(Star star) =>
        star.IsInClass || GetAll<ActiveTour>().Exists(tour => tour.Stars.Contains(star.CharacterInvenId));

    /// <summary>Returns a star that is neither taking lessons nor on tour.</summary>
    /// <exception cref="CommandException">The player has no such star, or it is busy.</exception>
    public Star GetAvailableStar(int starId) =>
        Find<Star>(starId) is { } star && !IsBusy(star)
            ? star
            : throw CommandException.InvalidRequest($"The star {starId} is busy or doesn't belong to the player.");

    /// <summary>
    /// Returns stars that the player wants to exchange for gold or use up to improve another star. Locked stars, busy
    /// stars and the player's representative star can't leave.
    /// </summary>
    /// <param name="improvedStarId">Inventory ID of the star to improve; 0 for none.</param>
    /// <exception cref="CommandException">One of the stars can't leave.</exception>
    public List<Star> GetRemovableStars(int[] starIds, int improvedStarId = 0)
    {
        var stars = GetAll<Star>().ToDictionary(static star => star.CharacterInvenId);
        if (starIds.Length < 1 || starIds.Length > stars.Count || starIds.Distinct().Count() != starIds.Length)
            throw CommandException.InvalidRequest(
                $"The list of stars that leave is invalid: {string.Join(", ", starIds)}."
            );
        return [.. starIds.Select(GetRemovableStar)];

        Star GetRemovableStar(int starId)
        {
            bool isInUse = starId == improvedStarId || starId == Account.RepresentativeStar;
            return !isInUse && stars.GetValueOrDefault(starId) is { IsLocked: false } star && !IsBusy(star)
                ? star
                : throw CommandException.InvalidRequest(
                    $"The star {starId} is locked, busy, in use or doesn't belong to the player."
                );
        }
    }

    /// <summary>Removes stars from the account. Decks ignore missing stars, so they stay unchanged.</summary>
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
