namespace Velmora.Server;

// Which of the player's stars are free for something.
partial class Player
{
    /// <summary>By so much the clocks of game and server may differ.</summary>
    static readonly TimeSpan tolerance = TimeSpan.FromSeconds(2);

    /// <summary>What ends then can be called done.</summary>
    public bool IsOver(DateTime end) => end <= Now + tolerance;

    /// <summary>She takes lessons or is on tour, until the result was taken.</summary>
    public bool IsAway(Star star) =>
        star.IsInClass || All<SentTour>().Exists(tour => tour.Stars.Contains(star.CharacterInvenId));

    /// <summary>A star who is at home; any other is refused.</summary>
    public Star AtHome(int number) =>
        Find<Star>(number) is { } star && !IsAway(star)
            ? star
            : throw Refusal.Impossible($"The star {number} isn't at home.");

    /// <summary>
    /// Stars who are to leave for another one, or for gold. Refuses those whom the player keeps, and those who aren't
    /// at home.
    /// </summary>
    /// <param name="other">The star for whom they leave; 0 for none.</param>
    public List<Star> Leaving(int[] numbers, int other = 0)
    {
        var stars = All<Star>().ToDictionary(static star => star.CharacterInvenId);
        if (numbers.Length < 1 || numbers.Length > stars.Count || numbers.Distinct().Count() != numbers.Length)
            throw Refusal.Impossible("Nobody can leave like that.");
        return
        [
            .. numbers.Select(number =>
                stars.GetValueOrDefault(number) is { IsLocking: false } star
                && !IsAway(star)
                && number != other
                && number != Account.RepresentativeStar
                    ? star
                    : throw Refusal.Impossible($"The star {number} can't leave.")
            ),
        ];
    }

    /// <summary>They are gone; decks leave them out by themselves.</summary>
    public void Release(List<Star> stars)
    {
        foreach (var star in stars)
        {
            Remember(star);
            Remove<Star>(star.CharacterInvenId);
            Remove<SuperBoost>(star.CharacterInvenId);
        }
    }
}
