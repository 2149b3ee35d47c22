using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>One copy of a star that the player owns. Training dates are 14 digits, or "0" for none.</summary>
[SnakeCase]
public sealed class UserCharacter : IUserCharacter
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
    public string? StaffTrainingStartDate { get; set; } = NoDate;
    public string? StaffTrainingEndDate { get; set; } = NoDate;
    public int CostumeId { get; set; }

    /// <summary>What she wears, as her manager found it in the tables.</summary>
    [JsonIgnore] public CostumeBase? CostumeBase { get; set; }
    // csharpier-ignore-end

    public CostumeBase? GetCurrentCostume() => CostumeBase;
}
