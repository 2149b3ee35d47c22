using Velmora.Data;

namespace Velmora;

/// <summary>A reward as screens show it.</summary>
public sealed partial class RewardData
{
    public RewardType RewardType { get; private set; }
    public int RewardId { get; private set; }
    public int RewardValue { get; private set; }

    /// <summary>Takes the reward over and looks up what there is to show of it.</summary>
    public void SetRewardItem(Reward reward, VL2DataManager tables, VL2UserManager user) =>
        (RewardType, RewardId, RewardValue) = (reward.Type, reward.Id, reward.Value);
}
