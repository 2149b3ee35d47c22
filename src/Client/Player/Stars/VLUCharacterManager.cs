using Velmora.Data;

namespace Velmora;

/// <summary>The stars that the player owns, and how they grow.</summary>
public sealed partial class VLUCharacterManager(
    IUserCharacterCollectionMapper characterCollecterMapper, IUserQuestMapper userQuestMapper, IUserMenuContentsMapper userMenuContentsMapper, IUserAwakeningMapper userAwakeningMapper)
    : IUserCharacterMapper, ILocalPushReserveDataMapper
{
    readonly IUserCharacterCollectionMapper characterCollecterMapper = characterCollecterMapper;
    readonly IUserQuestMapper userQuestMapper = userQuestMapper;
    readonly IUserMenuContentsMapper userMenuContentsMapper = userMenuContentsMapper;
    readonly IUserAwakeningMapper userAwakeningMapper = userAwakeningMapper;

    /// <summary>The account, for her level and how many stars she can hold.</summary>
    public GameAsset GameAsset { get; set; } = new();

    public CharacterData? GetCharacterDataByInvenId(int characterInvenId) => null;
    public void SetCharacterList(List<UserCharacter>? characters) { }
    public void AddCharacter(Reward reward, RewardCharacter payload) { }
    public void AddCharacter(int characterId, int invenId, bool fromGacha, CharacterDetail? detail = null) { }
    public void AddCharacterFromGacha(Reward reward) { }
    public void RemoveCharacter(int invenId) { }
    public AddExpToCharacterResult? AddExpToCharacter(int invenId, int exp) => null;
    public void AddSkillExpToCharacter(int invenId, int exp) { }
    public void AddTypeExpToCharacter(int invenId, int exp) { }
    public void LevelUpCharacter(int invenId, int exp, IReadOnlyList<int> materials) { }
    public void StatUpCharacter(int invenId, IReadOnlyList<int> materials) { }
    public void SuperStatUpCharacter(int invenId, int material) { }
    public void UpdateSuperStatUpTryCount(int invenId, int tryCount, int maxTryCount) { }
    public void evolutionCharacter(int invenId, IReadOnlyList<int> materials) { }
    public void awakeUpCharacter(int invenId) { }
    public void SetCharacterCostume(int invenId, int costumeId) { }
    public bool ToggleCharacterLock(int invenId) => false;
    public int GetSellCharacterCost(int invenId) => 0;
    public void SetTrainingStartDate(int invenId, string date) { }
    public void SetTrainingEndDate(int invenId, string date) { }
    public void RemoveTrainingComplete(int invenId) { }
    public void SetCharacterLikeInfo(int characterId, bool like) { }
    public void SetCharacterLikeInfoList(List<UserCharacterLikeInfo>? likes) { }
    public void ApplyAllHolderCount() { }
    public void ApplyStatUpHolderCount() { }
    public void ApplySuperStatUpHolderCount() { }
    public void ApplyClassUpHolderCount() { }
    public void ApplyAwakeHolderCount() { }
    public void EvaluateCharacterTicker() { }
}
