using Velmora.Data;

namespace Velmora;

/// <summary>
/// A star together with her table rows. All values are calculated when they are read, so they are always up to date.
/// </summary>
public sealed class CharacterData : IStatMapper
{
    public required IUserCharacter UserCharacter { get; init; }
    public NewCharacterBase? CharacterBase { get; init; }

    /// <summary>Null if the star has no skill.</summary>
    public SkillData? SkillData { get; init; }

    public IConfigMapper? ConfigMapper { get; init; }
    public ICharacterReinforceMapper? ReinforceMapper { get; init; }

    /// <summary>The costume that the star is wearing.</summary>
    public CostumeBase? CostumeBase => UserCharacter.GetCurrentCostume();

    public ElementType GetElement() => CharacterBase?.Element ?? ElementType.EL_NONE;

    public int GetLevel() => UserCharacter.Level;

    public int GetSkillLevel() => UserCharacter.SkillLevel;

    public int GetTypeLevel() => UserCharacter.TypeLevel;

    public bool IsMaxLevel() => CharacterBase?.IsMaxLevel(UserCharacter.Grade, UserCharacter.Level) == true;

    public bool IsMaxSkillLevel() => CharacterBase?.IsMaxSkillLevel(UserCharacter.SkillLevel) == true;

    public bool IsMaxTypeLevel() => CharacterBase?.IsMaxTypeLevel(UserCharacter.TypeLevel) == true;

    public bool IsMaxStatUpLevel() => CharacterBase?.StatUpCount == UserCharacter.StatUpLevel;

    /// <summary>
    /// Returns whether the star has lessons, or finished lessons that the player has not completed yet.
    /// </summary>
    public bool IsScheduled() => UserCharacter.GetTrainingEnd() != null;

    /// <summary>Returns the progress towards the next level, from 0 to 1.</summary>
    public float GetExpRate() =>
        CharacterBase?.GetExpRate(UserCharacter.Grade, UserCharacter.Level, UserCharacter.Exp) ?? 0;

    public int GetRemainExpToNextLevel() =>
        CharacterBase?.GetRemainExpToNextLevel(UserCharacter.Grade, UserCharacter.Level, UserCharacter.Exp) ?? 0;

    /// <summary>
    /// Returns the score value of the star's notes, including boosts and costume. It is the same for all kinds of
    /// notes.
    /// </summary>
    public int GetNote(StatType statType = StatType.None) => GetNoteAtLevel(UserCharacter.Level);

    /// <summary>Returns the score value that the star's notes would have at another level.</summary>
    public int GetNoteAtLevel(int level) =>
        (CharacterBase?.GetNote(UserCharacter.Grade, level, UserCharacter.IsAwaken) ?? 0)
        + GetNoteBonus()
        + GetCostumeNoteBonus();

    /// <summary>Returns the score value of the star's notes, without boosts and costume.</summary>
    public int GetRawNote(StatType statType = StatType.None) => GetRawNote(UserCharacter.IsAwaken);

    /// <summary>
    /// Returns the score value that the star's notes have before or after her awakening, without boosts and costume.
    /// </summary>
    /// <param name="awaken">Whether to return the value after the awakening.</param>
    public int GetRawNote(bool awaken) => CharacterBase?.GetNote(UserCharacter.Grade, UserCharacter.Level, awaken) ?? 0;

    /// <summary>Returns the part of the score value that comes from boosts and super boosts.</summary>
    public int GetNoteBonus(StatType statType = StatType.None) => GetStatUpNoteBonus() + GetSuperStatUpNoteBonus();

    public int GetStatUpNoteBonus() => (CharacterBase?.NoteStatUpValue ?? 0) * UserCharacter.StatUpLevel;

    public int GetSuperStatUpNoteBonus() => (CharacterBase?.NoteSuperStatUpValue ?? 0) * UserCharacter.SuperStatUpLevel;

    public int GetCostumeNoteBonus() => CostumeBase?.GetCostumeSkillValue(CostumeBuffType.IncreaseStat) ?? 0;

    /// <summary>Returns the bonus for songs of the star's element, as a fraction of the score value.</summary>
    public float GetElementMatchBonusRate() => GetElementMatchBonusRate(UserCharacter.TypeLevel);

    /// <summary>Returns the bonus for songs of the star's element, in points.</summary>
    public int GetElementMatchNoteBonus() => GetElementMatchNoteBonus(UserCharacter.TypeLevel);

    /// <summary>
    /// Returns the bonus for songs of the star's element at another type level, in points. The conversion to decimal
    /// rounds off floating-point errors, so that 184.99999 becomes 185 instead of 184.
    /// </summary>
    public int GetElementMatchNoteBonus(int typeLevel) =>
        (int)(decimal)(GetNote() * GetElementMatchBonusRate(typeLevel));

    float GetElementMatchBonusRate(int typeLevel) => (ReinforceMapper?.GetTypeStat(typeLevel) ?? 0) * 0.01f;
}

/// <summary>Provides the score value for each kind of notes.</summary>
public interface IStatMapper
{
    int GetNote(StatType statType);
    int GetRawNote(StatType statType);
    int GetNoteBonus(StatType statType);
}
