using Velmora.Data;

namespace Velmora;

// Telling what the player has got.
partial class PopupTrack
{
    /// <summary>One after another.</summary>
    /// <param name="place">Where they are now.</param>
    public void ShowGifts(
        IEnumerable<RewardData> gifts,
        NewCommonRewardPopup.PopupTextType place = NewCommonRewardPopup.PopupTextType.ToInbox
    )
    {
        foreach (var gift in gifts.Where(static gift => gift.RewardType != RewardType.RT_NONE))
            Show(NewCommonRewardPopup.Create(gift, place));
    }

    public void ShowGifts(
        IEnumerable<Reward> gifts,
        NewCommonRewardPopup.PopupTextType place = NewCommonRewardPopup.PopupTextType.ToInbox
    ) => ShowGifts(gifts.Select(VL2Util.MakeRewardData), place);
}
