using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// The requests that the lobby sends when the player enters it and when a new day begins.
partial class MainSceneConfig
{
    /// <summary>Seconds until a failed request is repeated.</summary>
    const double RetryDelaySeconds = 60;

    /// <summary>Adds the commands that every visit to the lobby sends, and returns the same request.</summary>
    public static WebRequest2 AddLobbyCommands(WebRequest2 request) =>
        request
            .getAbTestList()
            .getAbTestUserDataList()
            .sendReceiveStaminaList()
            .getPickupGachaList()
            .getGachaProbUpEvent()
            .getPvpTickerInfo()
            .getTextNoticeList()
            .getPlayEventList()
            .getMarbleEvent()
            .getDayPaymentEvent()
            .getAttendanceEvent()
            .getFirstPaymentRewardList();

    IEnumerator<object?> CR_RequestCommonInfo()
    {
        var player = Data.Player;
        var today = ServerTimeHelper.GetTime().Date;

        // Whether all requests have succeeded. Null until they are completed.
        bool? hasSucceeded = null;
        var request = AddLobbyCommands(new());
        var showCalendar = new ShowAttendPopupProcessor(
            player.MenuContentsManager,
            player.AttendManager,
            request
        ).Process(useScenePopupTrack: true);
        var confirmAccessReward = new WebRequest2Conditional(request).getAccessEventReward(callbackAlways: null);
        bool hasBanners = AddBannerRequest(request);
        request.getMailCount();
        view.UpdatePlayEvent(Data);
        request.Request(OnReply, () => hasSucceeded = false);
        yield return Wait.Until(() => hasSucceeded != null);

        yield return hasSucceeded == true
            ? Wait.Until(() => ServerTimeHelper.GetTime().Date != today)
            : Wait.RealSeconds(RetryDelaySeconds);
        // An open popup may show the events, so they must not change yet.
        yield return AllPopupsClosed;
        Run(CR_RequestCommonInfo());

        void OnReply(string reply)
        {
            confirmAccessReward?.Invoke(reply);
            if (!IsAlive)
                return;
            if (!RequestPlayEvents(player.EventManager, succeeded => hasSucceeded = succeeded))
                hasSucceeded = true;
            player.ShopManager.EvaluateTicker();
            view.UpdatePlayEvent(Data);
            view.UpdateFirstPayment(player.EventManager.GetFirstPaymentEvent());
            if (hasBanners)
                ShowEventBanners(player.EventManager);
            if (showCalendar != null)
                ShowAfterFadeOut(() => showCalendar(reply));
        }
    }

    /// <summary>
    /// Requests the player's progress and items for the open events. Items that were left from the last month have
    /// expired. Returns false if no event is open; then the callback is not called.
    /// </summary>
    /// <param name="completed">Called with whether the request has succeeded.</param>
    internal static bool RequestPlayEvents(IUserEventMapper events, Action<bool> completed)
    {
        if (!events.IsOpenPlayEvent(PlayEventType.NONE))
            return false;
        var type = events.OpenPlayEventType();
        var request = new WebRequest2()
            .getPlayEventRecord(eventId: 0, type)
            .getPlayEventRewardRecord(eventId: 0, type)
            .getUserPuzzleEventValue();
        if (events.IsOpenPlayEvent(PlayEventType.MARBLE))
        {
            var boardGame = events
                .GetEventList()
                .FirstOrDefault(static entry => entry.EventType == PlayEventType.MARBLE);
            if (boardGame != null && events.GetEvent(boardGame.EventId) is { Marble: null })
                request.getMarbleInfo(boardGame.EventId);
        }
        return request.getTradeEventList().getItemInvenList().Request(_ => completed(true), () => completed(false));
    }

    /// <summary>Updates the missions whenever a new day begins.</summary>
    IEnumerator<object?> CR_UpdateDailyMissions()
    {
        var missions = Data.Player.QuestManager;
        while (true)
        {
            var day = missions.GetQuestListValidTimer(QuestType.DailyMission);
            yield return Wait.Until(() => missions.GetQuestListValidTimer(QuestType.DailyMission) != day);
            view.UpdateQuest(Data);
        }
    }

    bool AddBannerRequest(WebRequest2 request)
    {
        bool isUnlocked = Data.Player.MenuContentsManager.GetMenuContentsState("SCROLL_BANNER") == MenuState.ST_UNLOCK;
        banners.Object.Active = isUnlocked; // The buttons below would jump if the banners needed space later.
        if (isUnlocked)
            request.getScrollEventList();
        return isUnlocked;
    }

    void ShowEventBanners(IUserEventMapper events) =>
        banners.UpdateItemData(
            events.ScrollEventList.Where(static banner =>
                banner.Type != ScrollEventType.Package || !PurchaseProcess.IsIosPurchaseBlock
            )
        );
}
