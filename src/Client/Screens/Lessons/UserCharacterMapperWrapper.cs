/*
 * Forwards each member to the mapper passed to the constructor, so that a lesson only has to
 * override what differs. The members don't call each other here: overriding the list, for example,
 * changes neither the count nor the lookups. Calls that modify stars reach the player's own ones
 * unless a lesson overrides them.
 */
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Passes all calls on to the player's own stars. The lessons of the story override the members that they need to
/// change.
/// </summary>
public abstract class UserCharacterMapperWrapper(IUserCharacterMapper stars) : IUserCharacterMapper
{
    /// <summary>
    /// The lessons about awakening and teachers replace this with a list of one star, without
    /// asking the wrapped mapper.
    /// </summary>
    public virtual IReadOnlyList<CharacterData> GetCharacterList() => stars.GetCharacterList();

    /// <summary>
    /// The index refers to the wrapped mapper's order, not to an overridden GetCharacterList. The
    /// lesson about teachers therefore overrides this as well and accepts only index 0.
    /// </summary>
    public virtual CharacterData? GetCharacterDataByListIdx(int index) => stars.GetCharacterDataByListIdx(index);

    /// <summary>
    /// The wrapped mapper doesn't hold the star of a lesson. Lessons that show such a star compare
    /// the id with that star's and return null for others.
    /// </summary>
    public virtual CharacterData? GetCharacterDataByInvenId(int characterInvenId) =>
        stars.GetCharacterDataByInvenId(characterInvenId);

    /// <summary>
    /// The lesson about awakening adds its star to this count, so 12 own stars become 13, while the
    /// one about teachers returns 1.
    /// </summary>
    public virtual int GetCharacterCount() => stars.GetCharacterCount();

    /// <summary>
    /// The lesson about casting returns a fixed 5 instead, so a full inventory doesn't matter
    /// there.
    /// </summary>
    public virtual int GetEmptyInvenCount() => stars.GetEmptyInvenCount();

    /// <summary>
    /// All arguments are passed on explicitly, so the defaults declared here apply to calls through
    /// this class, and those of the wrapped mapper don't. Most are neighbouring ints: if two were
    /// swapped, the code would still compile.
    /// </summary>
    public virtual CharacterData GetDummyCharacterData(
        int charId,
        bool awaken = false,
        int costumeId = 0,
        int level = 1,
        int skillLevel = 1,
        int statUpLevel = 0,
        int superStatUpLevel = 0,
        int typeLevel = 0
    ) =>
        stars.GetDummyCharacterData(
            charId,
            awaken,
            costumeId,
            level,
            skillLevel,
            statUpLevel,
            superStatUpLevel,
            typeLevel
        );

    /// <summary>
    /// Takes the grade as its second argument, directly after the id. Both are ints, so their order
    /// needs the same care.
    /// </summary>
    public virtual CharacterData GetDummyGradeCharacterData(
        int charId,
        int grade,
        bool awaken = false,
        int costumeId = 0,
        int level = 1,
        int skillLevel = 1,
        int statUpLevel = 0,
        int superStatUpLevel = 0,
        int typeLevel = 0
    ) =>
        stars.GetDummyGradeCharacterData(
            charId,
            grade,
            awaken,
            costumeId,
            level,
            skillLevel,
            statUpLevel,
            superStatUpLevel,
            typeLevel
        );

    public virtual CharacterData GetDummyAwakenCharacterData(CharacterData characterData) =>
        stars.GetDummyAwakenCharacterData(characterData);

    public virtual CharacterData GetDummyCompletionCharacterData(int charId, bool awaken) =>
        stars.GetDummyCompletionCharacterData(charId, awaken);

    public virtual CharacterData GetDummyRewardCharacterData(RewardData rewardData) =>
        stars.GetDummyRewardCharacterData(rewardData);

    public virtual CharacterData GetUserCharacterData(IUserCharacterBase? userCharacterBase) =>
        stars.GetUserCharacterData(userCharacterBase);

    /// <summary>
    /// The ids refer to stars of the wrapped mapper, and the call acts on the player's own data.
    /// </summary>
    public virtual void LevelUpCharacter(int targetInvenId, int addExp, IReadOnlyList<int> materials) =>
        stars.LevelUpCharacter(targetInvenId, addExp, materials);

    public virtual AddExpToCharacterResult? AddExpToCharacter(int invenId, int addExp) =>
        stars.AddExpToCharacter(invenId, addExp);

    public virtual float GetExpRatio(int level, int grade, int exp) => stars.GetExpRatio(level, grade, exp);

    public virtual int DiffExp(int grade, int lowLevel, int lowExp, int highLevel, int highExp) =>
        stars.DiffExp(grade, lowLevel, lowExp, highLevel, highExp);

    public virtual bool IsMaxLevel(int level, int grade) => stars.IsMaxLevel(level, grade);

    public virtual int GetMaxLevel(int grade) => stars.GetMaxLevel(grade);

    public virtual int GetCurrentAccumExp(CharacterData characterData) => stars.GetCurrentAccumExp(characterData);

    public virtual bool PreviewIsMaxLevel(CharacterData characterData, int addExp) =>
        stars.PreviewIsMaxLevel(characterData, addExp);

    public virtual bool PreviewIsMaxSkillLevel(CharacterData characterData, int addExp) =>
        stars.PreviewIsMaxSkillLevel(characterData, addExp);

    public virtual bool PreviewIsMaxTypeLevel(CharacterData characterData, int addExp) =>
        stars.PreviewIsMaxTypeLevel(characterData, addExp);

    /// <summary>
    /// Receives the star itself instead of an id, so the star of a lesson can be checked too,
    /// although the wrapped mapper doesn't list it. Null is passed on as it is.
    /// </summary>
    public virtual bool IsEnableStatUp(CharacterData? characterData) => stars.IsEnableStatUp(characterData);

    public virtual bool IsEnableSuperStatUp(CharacterData? characterData) => stars.IsEnableSuperStatUp(characterData);

    public virtual bool IsEnableSkillUp(CharacterData? characterData) => stars.IsEnableSkillUp(characterData);

    public virtual bool IsEnableSkillUpTicker(CharacterData? characterData) =>
        stars.IsEnableSkillUpTicker(characterData);

    public virtual bool IsEnableClassUp(CharacterData? characterData) => stars.IsEnableClassUp(characterData);

    /// <summary>
    /// Asks the wrapped mapper by id and doesn't go through an overridden
    /// GetCharacterDataByInvenId.
    /// </summary>
    public virtual bool IsAwaken(int invenId) => stars.IsAwaken(invenId);

    public virtual void UpdateSuperStatUpTryCount(int invenId, int tryCount, int maxTryCount) =>
        stars.UpdateSuperStatUpTryCount(invenId, tryCount, maxTryCount);

    public virtual int GetSuperStatUpTryCount(int invenId) => stars.GetSuperStatUpTryCount(invenId);

    public virtual float GetSuperStatUpTryCountRate(int invenId) => stars.GetSuperStatUpTryCountRate(invenId);

    /// <summary>
    /// The lesson about teachers overrides this and the setter of the end date to write to its own
    /// record, which keeps the lesson's training away from the player's stars.
    /// </summary>
    public virtual void SetTrainingStartDate(int invenId, string date) => stars.SetTrainingStartDate(invenId, date);

    public virtual void SetTrainingEndDate(int invenId, string date) => stars.SetTrainingEndDate(invenId, date);

    public virtual bool CheckTrainingComplete(bool showToast) => stars.CheckTrainingComplete(showToast);

    public virtual void RemoveTrainingComplete(int invenId) => stars.RemoveTrainingComplete(invenId);

    public virtual bool ContainsCompleteList(int invenId) => stars.ContainsCompleteList(invenId);

    public virtual UserCharacterLikeInfo GetCharacterLikeInfo(int characterId) =>
        stars.GetCharacterLikeInfo(characterId);

    public virtual void SetCharacterCostume(int invenId, int costumeId) =>
        stars.SetCharacterCostume(invenId, costumeId);

    /// <summary>
    /// Handlers are attached to the wrapped mapper, and nothing is stored here, so this class can't
    /// raise the event itself. A handler outlives the wrapper until it is removed with an equal
    /// delegate, either here or on the wrapped mapper.
    /// </summary>
    public virtual event Action<int>? CostumeChanged
    {
        add => stars.CostumeChanged += value;
        remove => stars.CostumeChanged -= value;
    }

    public virtual void ApplySuperStatUpHolderCount() => stars.ApplySuperStatUpHolderCount();

    public virtual void ApplyStatUpHolderCount() => stars.ApplyStatUpHolderCount();

    public virtual void ApplyClassUpHolderCount() => stars.ApplyClassUpHolderCount();

    public virtual void ApplyAwakeHolderCount() => stars.ApplyAwakeHolderCount();

    /// <summary>
    /// Evaluates the wrapped mapper's stars, so a star that only a lesson's list contains isn't
    /// part of this.
    /// </summary>
    public virtual void EvaluateCharacterTicker() => stars.EvaluateCharacterTicker();
}
