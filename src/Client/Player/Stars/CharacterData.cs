using Velmora.Data;

namespace Velmora;

/// <summary>
/// A star as screens show her: the player's copy with what her tables say. All values are those of the moment, since
/// the copy grows.
/// </summary>
public sealed class CharacterData : IStatMapper
{
    public required IUserCharacter UserCharacter { get; init; }
    public NewCharacterBase? CharacterBase { get; init; }

    /// <summary>Null for a star without one.</summary>
    public SkillData? SkillData { get; init; }

    public IConfigMapper? ConfigMapper { get; init; }
    public ICharacterReinforceMapper? ReinforceMapper { get; init; }

    /// <summary>What she wears.</summary>
    public CostumeBase? CostumeBase => UserCharacter.GetCurrentCostume();

    public ElementType GetElement() => CharacterBase?.Element ?? ElementType.EL_NONE;

    public int GetLevel() => UserCharacter.Level;

    public int GetSkillLevel() => UserCharacter.SkillLevel;

    public int GetTypeLevel() => UserCharacter.TypeLevel;

    public bool IsMaxLevel() => CharacterBase?.IsMaxLevel(UserCharacter.Grade, UserCharacter.Level) == true;

    public bool IsMaxSkillLevel() => CharacterBase?.IsMaxSkillLevel(UserCharacter.SkillLevel) == true;

    public bool IsMaxTypeLevel() => CharacterBase?.IsMaxTypeLevel(UserCharacter.TypeLevel) == true;

    public bool IsMaxStatUpLevel() => CharacterBase?.StatUpCount == UserCharacter.StatUpLevel;

    /// <summary>The staff trains her, or waits to be thanked for it.</summary>
    public bool IsScheduled() => UserCharacter.GetTrainingEnd() != null;

    /// <summary>How much of her level is done, 0 to 1.</summary>
    public float GetExpRate() =>
        CharacterBase?.GetExpRate(UserCharacter.Grade, UserCharacter.Level, UserCharacter.Exp) ?? 0;

    public int GetRemainExpToNextLevel() =>
        CharacterBase?.GetRemainExpToNextLevel(UserCharacter.Grade, UserCharacter.Level, UserCharacter.Exp) ?? 0;

    /// <summary>What one of her notes is worth; she is as good at all kinds.</summary>
    public int GetNote(StatType statType = StatType.None) => GetNoteAtLevel(UserCharacter.Level);

    /// <summary>The same at another level.</summary>
    public int GetNoteAtLevel(int level) =>
        (CharacterBase?.GetNote(UserCharacter.Grade, level, UserCharacter.IsAwaken) ?? 0)
        + GetNoteBonus()
        + GetCostumeNoteBonus();

    public int GetRawNote(StatType statType = StatType.None) => GetRawNote(UserCharacter.IsAwaken);

    /// <summary>The same as if she were awakened, or not.</summary>
    public int GetRawNote(bool awaken) => CharacterBase?.GetNote(UserCharacter.Grade, UserCharacter.Level, awaken) ?? 0;

    /// <summary>What her training has added.</summary>
    public int GetNoteBonus(StatType statType = StatType.None) => GetStatUpNoteBonus() + GetSuperStatUpNoteBonus();

    public int GetStatUpNoteBonus() => (CharacterBase?.NoteStatUpValue ?? 0) * UserCharacter.StatUpLevel;

    public int GetSuperStatUpNoteBonus() => (CharacterBase?.NoteSuperStatUpValue ?? 0) * UserCharacter.SuperStatUpLevel;

    public int GetCostumeNoteBonus() => CostumeBase?.GetCostumeSkillValue(CostumeBuffType.IncreaseStat) ?? 0;

    /// <summary>What a song of her own element adds, as a share.</summary>
    public float GetElementMatchBonusRate() => GetElementMatchBonusRate(UserCharacter.TypeLevel);

    /// <summary>The same in points.</summary>
    public int GetElementMatchNoteBonus() => GetElementMatchNoteBonus(UserCharacter.TypeLevel);

    /// <summary>
    /// The same at another level. As a decimal number, what is 185 but for the last bits counts as 185.
    /// </summary>
    public int GetElementMatchNoteBonus(int typeLevel) =>
        (int)(decimal)(GetNote() * GetElementMatchBonusRate(typeLevel));

    float GetElementMatchBonusRate(int typeLevel) => (ReinforceMapper?.GetTypeStat(typeLevel) ?? 0) * 0.01f;
}

/// <summary>Whatever has a value for each kind of notes.</summary>
public interface IStatMapper
{
    int GetNote(StatType statType);
    int GetRawNote(StatType statType);
    int GetNoteBonus(StatType statType);
}
