using Velmora.Data;

namespace Velmora;

/// <summary>What there is to know of a star, whoever owns her.</summary>
public interface IUserCharacterBase
{
    int CharacterId { get; }
    int Grade { get; }
    int Level { get; }
    int SkillLevel { get; }
    int StatUpLevel { get; }
    int SuperStatUpLevel { get; }
    int TypeLevel { get; }
    bool IsAwaken { get; }
    int CostumeId { get; }
}

/// <summary>One copy of a star that the player owns.</summary>
public interface IUserCharacter : IUserCharacterBase
{
    /// <summary>-1 for a star that is only shown.</summary>
    int CharacterInvenId { get; }
    int Exp { get; }
    int SkillExp { get; }
    int TypeExp { get; }
    bool IsLocked { get; }
    string? StaffTrainingStartDate { get; }
    string? StaffTrainingEndDate { get; }

    CostumeBase? GetCurrentCostume();

    /// <summary>When the staff is done with her; null while nobody trains her.</summary>
    string? GetTrainingEnd() =>
        StaffTrainingEndDate is "" or Velmora.UserCharacter.NoDate ? null : StaffTrainingEndDate;
}
