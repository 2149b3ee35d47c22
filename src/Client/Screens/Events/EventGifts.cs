namespace Velmora;

/// <summary>What events give lies in the mailbox, and is shown all the same.</summary>
static class EventGifts
{
    /// <summary>Shows them one after another.</summary>
    public static void ShowGifts(this PopupTrack track, IEnumerable<RewardData> gifts)
    {
        foreach (var gift in gifts.Where(static gift => gift.RewardType != Data.RewardType.RT_NONE)) track.Show(NewCommonRewardPopup.Create(gift, NewCommonRewardPopup.PopupTextType.ToInbox));
    }
}
