namespace Velmora;

/// <summary>A message box that shows a reward.</summary>
public class RewardGuidePopup : NewCommonPopup
{
    public MissionRewardSlot? rewardSlot { get; set; }

    public void SetReward(RewardData? reward)
    {
        if (reward != null)
            rewardSlot?.OnPropertyChanged(reward);
    }
}
