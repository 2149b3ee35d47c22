using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>
/// A deck as other players see it. Empty slots are null, and the number of the leading slot starts at 1.
/// </summary>
[SnakeCase]
public sealed class ShownDeck
{
    public ShownDeck() { }

    public ShownDeck(IEnumerable<Star?> stars, int leader)
    {
        Stars = [.. stars.Select(static star => star == null ? null : new ShownStar(star))];
        LeaderCharacter = leader;
    }

    [JsonPropertyName("character_info")]
    public List<ShownStar?> Stars { get; set; } = [];
    public int LeaderCharacter { get; set; }
}

/// <summary>A star in a <see cref="ShownDeck"/>, with the values that it had when it played.</summary>
[SnakeCase]
public sealed class ShownStar
{
    public ShownStar() { }

    public ShownStar(Star star)
    {
        CharacterId = star.CharacterId;
        Grade = star.Grade;
        Level = star.Level;
        StatUpLevel = star.StatUpLevel;
        SuperStatUpLevel = star.SuperStatUpLevel;
        SkillLevel = star.SkillLevel;
        TypeLevel = star.TypeLevel;
        IsAwakening = star.IsAwakening;
        CostumeId = star.CostumeId;
    }

    public int CharacterId { get; set; }
    public int Grade { get; set; }
    public int Level { get; set; }
    public int StatUpLevel { get; set; }
    public int SuperStatUpLevel { get; set; }
    public int SkillLevel { get; set; }
    public int TypeLevel { get; set; }

    [YesNo]
    public bool IsAwakening { get; set; }
    public int CostumeId { get; set; }
}
