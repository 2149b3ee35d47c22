using Velmora.Data;

namespace Velmora.Server;

// The stars of a deck.
partial class Player
{
    /// <summary>Missions count her when that brought her to another level: once as any star, once by what she is.</summary>
    public void Teach(Star star, int exp)
    {
        int before = star.Level;
        (star.Level, star.Exp) = World.Tables.CharacterManager.AddStarExp(star.Grade, star.Level, star.Exp, exp);
        Put(star);
        if (star.Level == before) return;
        foreach (var kind in (GoalSubType[])[GoalSubType.GST_NONE, (World.Tables.CharacterManager.GetCharacterBase(star.CharacterId)?.Element ?? ElementType.EL_NONE).Goal() ?? GoalSubType.GST_NONE])
            Report(GoalType.GT_CHARACTER_LEVEL, subType: kind, value: star.Level, id: star.CharacterId, grade: star.Grade);
    }

    /// <summary>Refuses slots with somebody else's star, and stars in two slots at once.</summary>
    public int[] Own(int[] slots)
    {
        var stars = slots.Where(static id => id != 0).ToList();
        if (slots.Length != Deck.Slots || stars.Distinct().Count() != stars.Count || !stars.TrueForAll(id => Has<Star>(id)))
            throw Refusal.Impossible("The player doesn't have these stars.");
        return slots;
    }

    /// <summary>The deck of a play: for each slot the star's owner and her number.</summary>
    public int[] Own(int[][] slots)
    {
        if (!Array.TrueForAll(slots, slot => slot is [0, 0] || slot is [var owner, > 0] && owner == guid)) throw Refusal.Impossible("A star belongs to somebody else.");
        var stars = Own([.. slots.Select(static slot => slot[1])]);
        return stars.Any(static id => id != 0) ? stars : throw Refusal.Impossible("The deck is empty.");
    }

    /// <summary>Slots whose star is gone are empty.</summary>
    public int[] StillOwned(int[] slots) => [.. slots.Select(id => id != 0 && Has<Star>(id) ? id : 0)];
}
