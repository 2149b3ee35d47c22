using Velmora.Data;

namespace Velmora.Server;

/// <summary>A play that is over, as the results of all kinds tell it. The slot that led counts from 1.</summary>
[Flattened]
public sealed record Outcome(int[][] Deck, int Leader, Tally Tally, string Token, bool IsClear)
{
    /// <summary>The stars who played, null for an empty slot. Refuses what no play of the chart can come to.</summary>
    public List<Star?> Check(Player player, SongPatternBase chart)
    {
        if (Leader is < 1 or > Server.Deck.SlotCount)
            throw Refusal.Impossible("There is no such slot.");
        var stars = player.CheckDeck(Deck).Select(id => id != 0 ? player.Find<Star>(id) : null).ToList();
        Tally.Check(player.Server.GameData, chart, stars);
        return stars;
    }
}
