using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The rewards for a play.</summary>
[SnakeCase]
public class UserStageRewardBase : IDataRewardProcess
{
    public List<Reward> RewardList { get; set; } = [];
    public int UserExp { get; set; }
    public List<UserCharacterExp> CharacterExpList { get; set; } = [];
    public bool LevelUp { get; set; }
    public int Level { get; set; }
    public int IncExp { get; set; }
    public Reward? FirstAllClearReward { get; set; }
    public int BonusGold { get; set; }
    public int ClearRewardGold { get; set; }
    public int ScoreRewardGold { get; set; }
    public int StaffSubStatGold { get; set; }
    public int CharacterRewardCash { get; set; }
    public bool UnlockAutoPlay { get; set; }
}

/// <summary>The rewards for a play of a channel stage.</summary>
public class ChannelReward : UserStageRewardBase;
