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

    public ShownDeck(IEnumerable<Star?> stars, int leader) =>
        (Stars, LeaderCharacter) = (
            [
                .. stars.Select(static star =>
                    star == null
                        ? null
                        : new ShownStar
                        {
                            CharacterId = star.CharacterId,
                            Grade = star.Grade,
                            Level = star.Level,
                            StatUpLevel = star.StatUpLevel,
                            SuperStatUpLevel = star.SuperStatUpLevel,
                            SkillLevel = star.SkillLevel,
                            TypeLevel = star.TypeLevel,
                            IsAwakening = star.IsAwakening,
                            CostumeId = star.CostumeId,
                        }
                ),
            ],
            leader
        );

    [JsonPropertyName("character_info")]
    public List<ShownStar?> Stars { get; set; } = [];
    public int LeaderCharacter { get; set; }
}

/// <summary>A star of such a deck, as she was then.</summary>
[SnakeCase]
public sealed class ShownStar
{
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
