using Velmora.Data;

namespace Velmora;

// Telling what the player has got.
partial class PopupTrack
{
    /// <summary>One after another.</summary>
    /// <param name="destination">Where they are now.</param>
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
