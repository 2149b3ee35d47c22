using Velmora.Data;

namespace Velmora;

// Shows rewards that the player has received.
partial class PopupTrack
{
    /// <summary>Shows rewards in one popup after another.</summary>
    /// <param name="destination">Where the player finds the rewards.</param>
    public void ShowRewards(
        IEnumerable<RewardData> rewards,
        NewCommonRewardPopup.PopupTextType destination = NewCommonRewardPopup.PopupTextType.ToInbox
    )
    {
        foreach (var reward in rewards.Where(static reward => reward.RewardType != RewardType.RT_NONE))
            Show(NewCommonRewardPopup.Create(reward, destination));
    }

    public void ShowRewards(
        IEnumerable<Reward> rewards,
        NewCommonRewardPopup.PopupTextType destination = NewCommonRewardPopup.PopupTextType.ToInbox
    ) => ShowRewards(rewards.Select(VL2Util.MakeRewardData), destination);
}
