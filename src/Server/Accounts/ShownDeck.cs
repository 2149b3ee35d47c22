using Velmora.Data;

namespace Velmora.Server;

/// <summary>Creates the descriptions of decks for other players.</summary>
public static class ShownDeck
{
    /// <summary>Describes a deck with the values that its stars have now. Empty slots are null.</summary>
    /// <param name="leader">Number of the leading slot, from 1.</param>
    public static DeckInfoResponse Create(IEnumerable<Star?> stars, int leader) =>
        new()
        {
            CharacterInfoList = [.. stars.Select(static star => star == null ? null : Create(star))],
            LeaderCharacter = leader,
        };

    static CharacterInfoResponse Create(Star star) =>
        new()
        {
            CharacterId = star.CharacterId,
            Grade = star.Grade,
            Level = star.Level,
            StatUpLevel = star.StatUpLevel,
            SuperStatUpLevel = star.SuperStatUpLevel,
            SkillLevel = star.SkillLevel,
            TypeLevel = star.TypeLevel,
            IsAwaken = star.IsAwaken,
            CostumeId = star.CostumeId,
        };
}
