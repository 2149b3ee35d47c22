namespace Velmora;

/// <summary>What screens ask about the player's stars.</summary>
public interface IUserCharacterMapper
{
    IReadOnlyList<CharacterData> GetCharacterList();
    CharacterData? GetCharacterDataByListIdx(int index);

    /// <summary>Null for a star that she doesn't own.</summary>
    CharacterData? GetCharacterDataByInvenId(int characterInvenId);

    int GetCharacterCount();

    /// <summary>Below 0 when she has more stars than places.</summary>
    int GetEmptyInvenCount();

    // Stars that are only shown. Without a costume they wear their own; level and stat-ups of -1 are all that she can
    // have.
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

    /// <summary>How she will be once she is awakened.</summary>
    CharacterData GetDummyAwakenCharacterData(CharacterData characterData);

    /// <summary>How she is when she can grow no more.</summary>
    CharacterData GetDummyCompletionCharacterData(int charId, bool awaken);

    CharacterData GetDummyRewardCharacterData(RewardData rewardData);

    /// <summary>The star of another player.</summary>
    CharacterData GetUserCharacterData(IUserCharacterBase? userCharacterBase);

    void LevelUpCharacter(int targetInvenId, int addExp, IReadOnlyList<int> materials);
    AddExpToCharacterResult? AddExpToCharacter(int invenId, int addExp);
    float GetExpRatio(int level, int grade, int exp);
    int DiffExp(int grade, int lowLevel, int lowExp, int highLevel, int highExp);
    bool IsMaxLevel(int level, int grade);
    int GetMaxLevel(int grade);
    int GetCurrentAccumExp(CharacterData characterData);
    bool PreviewIsMaxLevel(CharacterData characterData, int addExp);
    bool PreviewIsMaxSkillLevel(CharacterData characterData, int addExp);
    bool PreviewIsMaxTypeLevel(CharacterData characterData, int addExp);

    bool IsEnableStatUp(CharacterData? characterData);
    bool IsEnableSuperStatUp(CharacterData? characterData);
    bool IsEnableSkillUp(CharacterData? characterData);
    bool IsEnableSkillUpTicker(CharacterData? characterData);
    bool IsEnableClassUp(CharacterData? characterData);
    bool IsAwaken(int invenId);

    void UpdateSuperStatUpTryCount(int invenId, int tryCount, int maxTryCount);
    int GetSuperStatUpTryCount(int invenId);
    float GetSuperStatUpTryCountRate(int invenId);

    void SetTrainingStartDate(int invenId, string date);
    void SetTrainingEndDate(int invenId, string date);

    /// <summary>Whether a training has ended since the last time.</summary>
    bool CheckTrainingComplete(bool showToast);
    void RemoveTrainingComplete(int invenId);
    bool ContainsCompleteList(int invenId);

    UserCharacterLikeInfo GetCharacterLikeInfo(int characterId);
    void SetCharacterCostume(int invenId, int costumeId);

    /// <summary>Tells the inventory number of a star who wears something else now: she may be stronger.</summary>
    event Action<int>? CostumeChanged;

    // The player has seen how her stars can grow: those badges go.
    void ApplySuperStatUpHolderCount();
    void ApplyStatUpHolderCount();
    void ApplyClassUpHolderCount();
    void ApplyAwakeHolderCount();
    void EvaluateCharacterTicker();
}
