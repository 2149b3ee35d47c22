using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// What the lobby asks the server each time that the player comes to it.
partial class MainSceneConfig
{
    /// <summary>Adds what every visit asks.</summary>
    public static WebRequest2 AskForNews(WebRequest2 request) => request
        .getAbTestList().getAbTestUserDataList().sendReceiveStaminaList().getPickupGachaList().getGachaProbUpEvent().getPvpTickerInfo()
        .getTextNoticeList().getPlayEventList().getMarbleEvent().getDayPaymentEvent().getAttendanceEvent().getFirstPaymentRewardList();

    IEnumerator<object?> CR_RequestCommonInfo()
    {
        var (player, isOver) = (Data.Player, false);
        var request = AskForNews(new());
        var showCalendar = new ShowAttendPopupProcessor(player.MenuContentsManager, player.AttendManager, request).Process(useScenePopupTrack: true);
        var noteSnack = new WebRequest2Conditional(request).getAccessEventReward(null);
        bool hasBanners = AskForBanners(request);
        request.getMailCount();
        view.UpdatePlayEvent(Data);
        request.Request(reply =>
        {
            noteSnack?.Invoke(reply);
            if (!Alive) return;
            if (!AskForPlayEvents(player.EventManager, () => isOver = true)) isOver = true;
            player.ShopManager.EvaluateTicker();
            view.UpdatePlayEvent(Data);
            view.UpdateFirstPayment(player.EventManager.GetFirstPaymentEvent());
            if (hasBanners) ShowEventBanners(player.EventManager);
            if (showCalendar != null) ShowUncovered(() => showCalendar(reply));
        }, () => isOver = true);
        yield return Wait.Until(() => isOver);

        // The month may end while the player stands here. The next visit brings its successors.
        while (player.EventManager.IsOpenPlayEvent(PlayEventType.NONE)) yield return Wait.Seconds(1);
        view.UpdatePlayEvent(Data);
    }

    /// <summary>How far the player is in the events that are open, and what she has for them: what was left last month is gone. False when there are none.</summary>
    internal static bool AskForPlayEvents(IUserEventMapper events, Action over)
    {
        if (!events.IsOpenPlayEvent(PlayEventType.NONE)) return false;
        var type = events.OpenPlayEventType();
        var request = new WebRequest2().getPlayEventRecord(0, type).getPlayEventRewardRecord(0, type).getUserPuzzleEventValue();
        if (events.IsOpenPlayEvent(PlayEventType.MARBLE) && events.GetEventList().FirstOrDefault(static entry => entry.EventType == PlayEventType.MARBLE) is { } marble
            && events.GetEvent(marble.EventId) is { Marble: null }) request.getMarbleInfo(marble.EventId);
        return request.getTradeEventList().getItemInvenList().Request(_ => over(), over);
    }

    bool AskForBanners(WebRequest2 request)
    {
        bool isOpen = Data.Player.MenuContentsManager.GetMenuContentsState("SCROLL_BANNER") == MenuState.ST_UNLOCK;
        if (isOpen) request.getScrollEventList();
        else banners.Object.Active = false;
        return isOpen;
    }

    void ShowEventBanners(IUserEventMapper events) =>
        banners.UpdateItemData(events.ScrollEventList.Where(static banner => banner.Type != ScrollEventType.Package || !PurchaseProcess.IsIosPurchaseBlock));
}
