namespace Velmora.Tests;

/// <summary>Everything that the lobby asks for each time that the player comes to it.</summary>
static class LobbyBatch
{
    public static void Add(WebRequest2 request) => request
        .getAbTestList().getAbTestUserDataList().sendReceiveStaminaList()
        .getPickupGachaList().getGachaProbUpEvent().getPvpTickerInfo().getTextNoticeList()
        .getPlayEventList().getMarbleEvent().getDayPaymentEvent().getAttendanceEvent().getFirstPaymentRewardList()
        .setUserAttend().getAttendanceEvent().getAttendRewardList()
        .getAccessEventReward(1).getScrollEventList().getMailCount();
}
