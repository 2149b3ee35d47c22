/*
 * Gives fixed answers to questions about the player's stars, whatever the arguments are and
 * without reading any state. Lists are empty, numbers are zero and checks are false, so a caller
 * sees a player without stars. Initialize and the two push methods have empty bodies and leave no
 * trace. Methods that have to deliver a CharacterData throw NotImplementedException instead.
 */
using Velmora.Data;

namespace Velmora;

// What is still to come.
partial class VLUCharacterManager
{
    public void Initialize(VL2DataManager tables) { }
    public void ReserveLocalPush() { }
    public void CancelLocalPush() { }
    public IReadOnlyList<CharacterData> GetCharacterList() => [];
    /// <summary>
    /// Null for every index agrees with the count of 0 below, so callers must handle null.
    /// </summary>
    public CharacterData? GetCharacterDataByListIdx(int index) => null;
    public int GetCharacterCount() => 0;
    public int GetEmptyInvenCount() => 0;
    /// <summary>
    /// Throws on every call, like the other dummy methods and GetUserCharacterData, so a caller
    /// can't treat the result as optional.
    /// </summary>
    public CharacterData GetDummyCharacterData(int charId, bool awaken, int costumeId, int level, int skillLevel, int statUpLevel, int superStatUpLevel, int typeLevel) => throw new NotImplementedException();
    public CharacterData GetDummyGradeCharacterData(int charId, int grade, bool awaken, int costumeId, int level, int skillLevel, int statUpLevel, int superStatUpLevel, int typeLevel) => throw new NotImplementedException();
    public CharacterData GetDummyAwakenCharacterData(CharacterData characterData) => throw new NotImplementedException();
    public CharacterData GetDummyCompletionCharacterData(int charId, bool awaken) => throw new NotImplementedException();
    public CharacterData GetDummyRewardCharacterData(RewardData rewardData) => throw new NotImplementedException();
    public CharacterData GetUserCharacterData(IUserCharacterBase? userCharacterBase) => throw new NotImplementedException();
    public float GetExpRatio(int level, int grade, int exp) => 0;
    public int DiffExp(int grade, int lowLevel, int lowExp, int highLevel, int highExp) => 0;
    /// <summary>
    /// Doesn't compare with GetMaxLevel, so the answer is false even for level 0.
    /// </summary>
    public bool IsMaxLevel(int level, int grade) => false;
    public int GetMaxLevel(int grade) => 0;
    public int GetCurrentAccumExp(CharacterData characterData) => 0;
    public bool PreviewIsMaxLevel(CharacterData characterData, int addExp) => false;
    public bool PreviewIsMaxSkillLevel(CharacterData characterData, int addExp) => false;
    public bool PreviewIsMaxTypeLevel(CharacterData characterData, int addExp) => false;
    public bool IsEnableStatUp(CharacterData? characterData) => false;
    public bool IsEnableSuperStatUp(CharacterData? characterData) => false;
    public bool IsEnableSkillUp(CharacterData? characterData) => false;
    public bool IsEnableSkillUpTicker(CharacterData? characterData) => false;
    public bool IsEnableClassUp(CharacterData? characterData) => false;
    public bool IsAwaken(int invenId) => false;
    public int GetSuperStatUpTryCount(int invenId) => 0;
    public float GetSuperStatUpTryCountRate(int invenId) => 0;
    public bool CheckTrainingComplete(bool showToast) => false;
    public bool ContainsCompleteList(int invenId) => false;
    /// <summary>
    /// Each call creates a new object, so what a caller changes in it is not there at the next
    /// call.
    /// </summary>
    public UserCharacterLikeInfo GetCharacterLikeInfo(int characterId) => new();
}
