namespace Velmora.Server;

// Which of the player's stars are free for something.
partial class Player
{
    /// <summary>She is in class until her result was taken.</summary>
    public static bool IsAway(Star star) => star.StaffTrainingEndDate is not ("" or Star.NoDate);

    /// <summary>A star who is at home; any other is refused.</summary>
    public Star AtHome(int number) => Find<Star>(number) is { } star && !IsAway(star) ? star : throw Refusal.Impossible($"The star {number} isn't at home.");

    /// <summary>Stars who are to leave for another one, or for gold. Refuses those whom the player keeps, and those who aren't at home.</summary>
    /// <param name="other">The star for whom they leave; 0 for none.</param>
    public List<Star> Leaving(int[] numbers, int other = 0)
    {
        var stars = All<Star>().ToDictionary(static star => star.CharacterInvenId);
        if (numbers.Length < 1 || numbers.Length > stars.Count || numbers.Distinct().Count() != numbers.Length) throw Refusal.Impossible("Nobody can leave like that.");
        return [.. numbers.Select(number => stars.GetValueOrDefault(number) is { IsLocking: false } star && !IsAway(star) && number != other && number != Account.RepresentativeStar
            ? star : throw Refusal.Impossible($"The star {number} can't leave."))];
    }

    /// <summary>They are gone; decks leave them out by themselves.</summary>
    public void Release(List<Star> stars)
    {
        foreach (var star in stars) Remove<Star>(star.CharacterInvenId);
    }
}
