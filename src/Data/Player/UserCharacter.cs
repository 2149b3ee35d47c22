using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// A star in the player's inventory. The times of her lessons have 14 digits, or are <see cref="NoDate"/> if she has
/// none.
/// </summary>
[SnakeCase]
public class UserCharacter : IUserCharacter
{
    public const string NoDate = "0";

    // csharpier-ignore-start
    public int CharacterInvenId { get; set; }
    public int CharacterId { get; set; }
    public int Grade { get; set; }
    public int Level { get; set; }
    public int Exp { get; set; }
    public int SkillLevel { get; set; }
    public int SkillExp { get; set; }
    public int TypeLevel { get; set; }
    public int TypeExp { get; set; }
    public int StatUpLevel { get; set; }
    public int SuperStatUpLevel { get; set; }
    [JsonPropertyName("is_awakening"), YesNo] public bool IsAwaken { get; set; }
    [JsonPropertyName("is_locking"), YesNo] public bool IsLocked { get; set; }
    public string StaffTrainingStartDate { get; set; } = NoDate;
    public string StaffTrainingEndDate { get; set; } = NoDate;
    public int CostumeId { get; set; }

    /// <summary>Table row of <see cref="CostumeId"/>. Only the game sets it.</summary>
    [JsonIgnore] public CostumeBase? CostumeBase { get; set; }
    // csharpier-ignore-end

    public CostumeBase? GetCurrentCostume() => CostumeBase;
}
