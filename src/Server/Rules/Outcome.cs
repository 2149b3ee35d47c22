using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// The result of a play, which all modes send in the same form, in the order of the game's record <c>PlayOutcome</c>.
/// The leader's slot counts from 1.
/// </summary>
[Flattened]
public sealed record Outcome(int[][] Deck, int Leader, Tally Tally, string Token, bool IsClear)
{
    /// <summary>Checks the result, and returns the stars who played, with null for an empty slot.</summary>
    /// <exception cref="CommandException">No play of the chart can have this result.</exception>
    public List<Star?> Check(Player player, SongPatternBase chart)
    {
        if (Leader is < 1 or > Server.Deck.SlotCount)
            throw CommandException.InvalidRequest($"The deck has no slot {Leader}.");
        var stars = player.CheckDeck(Deck).Select(id => id != 0 ? player.Find<Star>(id) : null).ToList();
        Tally.Check(player.Server.GameData, chart, stars);
        return stars;
    }
}
