namespace Velmora.Data;

/// <summary>The properties of a star that are also known for the stars of other players.</summary>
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

/// <summary>A star in the player's inventory. The same star can be in it several times.</summary>
public interface IUserCharacter : IUserCharacterBase
{
    /// <summary>
    /// Inventory ID, or a negative number if the player doesn't own the star.
    /// </summary>
    int CharacterInvenId { get; }
    int Exp { get; }
    int SkillExp { get; }
    int TypeExp { get; }
    bool IsLocked { get; }
    string StaffTrainingStartDate { get; }
    string StaffTrainingEndDate { get; }

    CostumeBase? GetCurrentCostume();

    /// <summary>Returns the time at which the lessons of the star end, or null if she has none.</summary>
    string? GetTrainingEnd() => StaffTrainingEndDate is "" or UserCharacter.NoDate ? null : StaffTrainingEndDate;
}
