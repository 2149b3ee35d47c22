using Velmora.Data;

namespace Velmora;

/// <summary>Provides the player's stars, and creates stars that are only displayed.</summary>
public interface IUserCharacterMapper
{
    IReadOnlyList<CharacterData> GetCharacterList();
    CharacterData? GetCharacterDataByListIdx(int index);

    /// <summary>Returns a star, or null if the player doesn't own her.</summary>
    CharacterData? GetCharacterDataByInvenId(int characterInvenId);

    int GetCharacterCount();

    /// <summary>
    /// Returns the free space for stars. It is negative if the player owns more stars than they have space for.
    /// </summary>
    int GetEmptyInvenCount();

    /// <summary>Creates a star of her default grade that is only displayed.</summary>
    /// <param name="costumeId">Costume of the star, or 0 for her default one.</param>
    /// <param name="level">Level of the star, or -1 for the highest one.</param>
    /// <param name="statUpLevel">Number of boosts, or -1 for all of them.</param>
    CharacterData GetDummyCharacterData(
        int charId,
        bool awaken = false,
        int costumeId = 0,
        int level = 1,
        int skillLevel = 1,
        int statUpLevel = 0,
        int superStatUpLevel = 0,
        int typeLevel = 0
    );

    /// <summary>Creates a star that is only displayed.</summary>
    /// <param name="costumeId">Costume of the star, or 0 for her default one.</param>
    /// <param name="level">Level of the star, or -1 for the highest one of her default grade.</param>
    /// <param name="statUpLevel">Number of boosts, or -1 for all of them.</param>
    CharacterData GetDummyGradeCharacterData(
        int charId,
        int grade,
        bool awaken = false,
        int costumeId = 0,
        int level = 1,
        int skillLevel = 1,
        int statUpLevel = 0,
        int superStatUpLevel = 0,
        int typeLevel = 0
    );

    /// <summary>Returns a copy of a star as she will be after awakening.</summary>
    CharacterData GetDummyAwakenCharacterData(CharacterData characterData);

    /// <summary>
    /// Creates a star at the highest level of her default grade or, if awakened, of the highest grade.
    /// </summary>
    CharacterData GetDummyCompletionCharacterData(int charId, bool awaken);

    CharacterData GetDummyRewardCharacterData(RewardData rewardData);

    /// <summary>Creates the star of another player. Returns a default star if it is null.</summary>
    CharacterData GetUserCharacterData(IUserCharacterBase? userCharacterBase);

    void LevelUpCharacter(int targetInvenId, int addExp, IReadOnlyList<int> materials);
    AddExpToCharacterResult? AddExpToCharacter(int invenId, int addExp);

    /// <summary>
    /// Returns the position of an amount of experience between the limits of the previous and the given level, from 0
    /// to 1.
    /// </summary>
    float GetExpRatio(int level, int grade, int exp);

    /// <summary>
    /// Returns the difference between two amounts of experience. The grade and the levels are not needed for it.
    /// </summary>
    int DiffExp(int grade, int lowLevel, int lowExp, int highLevel, int highExp);
    bool IsMaxLevel(int level, int grade);
    int GetMaxLevel(int grade);

    /// <summary>Returns the total experience that a star has gained since level 1.</summary>
    int GetCurrentAccumExp(CharacterData characterData);

    // These methods return whether a star would reach the highest level with additional experience.
    bool PreviewIsMaxLevel(CharacterData characterData, int addExp);
    bool PreviewIsMaxSkillLevel(CharacterData characterData, int addExp);
    bool PreviewIsMaxTypeLevel(CharacterData characterData, int addExp);

    // These methods return whether a star can currently be improved.
    bool IsEnableStatUp(CharacterData? characterData);
    bool IsEnableSuperStatUp(CharacterData? characterData);
    bool IsEnableSkillUp(CharacterData? characterData);
    bool IsEnableSkillUpTicker(CharacterData? characterData);
    bool IsEnableClassUp(CharacterData? characterData);

    bool IsAwaken(int invenId);

    /// <summary>
    /// Stores how often a super boost has failed, and after how many attempts it is certain to succeed.
    /// </summary>
    void UpdateSuperStatUpTryCount(int invenId, int tryCount, int maxTryCount);
    int GetSuperStatUpTryCount(int invenId);
    float GetSuperStatUpTryCountRate(int invenId);

    void SetTrainingStartDate(int invenId, string date);
    void SetTrainingEndDate(int invenId, string date);

    /// <summary>Returns whether lessons have ended since the last call. In that case, also updates the badge.</summary>
    /// <param name="showToast">Whether to notify the player of finished lessons.</param>
    bool CheckTrainingComplete(bool showToast);

    /// <summary>Removes a star from the list of those with finished lessons.</summary>
    void RemoveTrainingComplete(int invenId);

    /// <summary>Returns whether a star is in the list of those with finished lessons.</summary>
    bool ContainsCompleteList(int invenId);

    UserCharacterLikeInfo GetCharacterLikeInfo(int characterId);
    void SetCharacterCostume(int invenId, int costumeId);

    /// <summary>
    /// Raised with the inventory ID of a star after her costume has changed, which can also change her values.
    /// </summary>
    event Action<int>? CostumeChanged;

    // These methods hide the badges of possible improvements, because the player has seen them.
    void ApplySuperStatUpHolderCount();
    void ApplyStatUpHolderCount();
    void ApplyClassUpHolderCount();
    void ApplyAwakeHolderCount();

    /// <summary>Updates all badges of the star room.</summary>
    void EvaluateCharacterTicker();
}
