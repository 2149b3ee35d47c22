using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// What the lobby asks the server each time that the player comes to it, and on each new day.
partial class MainSceneConfig
{
    /// <summary>After news that didn't come.</summary>
    const double RetryDelaySeconds = 60;

    /// <summary>Adds what every visit asks.</summary>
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
        var (player, today) = (Data.Player, ServerTimeHelper.GetTime().Date);
        bool? hasSucceeded = null;
        var request = AddLobbyCommands(new());
        var showCalendar = new ShowAttendPopupProcessor(
            player.MenuContentsManager,
            player.AttendManager,
            request
        ).Process(useScenePopupTrack: true);
        var confirmAccessReward = new WebRequest2Conditional(request).getAccessEventReward(null);
        bool hasBanners = AddBannerRequest(request);
        request.getMailCount();
        view.UpdatePlayEvent(Data);
        request.Request(
            reply =>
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
            },
            () => hasSucceeded = false
        );
        yield return Wait.Until(() => hasSucceeded != null);

        yield return hasSucceeded == true
            ? Wait.Until(() => ServerTimeHelper.GetTime().Date != today)
            : Wait.RealSeconds(RetryDelaySeconds);
        yield return AllPopupsClosed; // the events of an open popup must not change below it
        Run(CR_RequestCommonInfo());
    }

    /// <summary>
    /// How far the player is in the events that are open, and what she has for them: what was left last month is gone.
    /// False when there are none.
    /// </summary>
    internal static bool RequestPlayEvents(IUserEventMapper events, Action<bool> completed)
    {
        if (!events.IsOpenPlayEvent(PlayEventType.NONE))
            return false;
        var type = events.OpenPlayEventType();
        var request = new WebRequest2()
            .getPlayEventRecord(0, type)
            .getPlayEventRewardRecord(0, type)
            .getUserPuzzleEventValue();
        if (
            events.IsOpenPlayEvent(PlayEventType.MARBLE)
            && events.GetEventList().FirstOrDefault(static entry => entry.EventType == PlayEventType.MARBLE)
                is { } boardGame
            && events.GetEvent(boardGame.EventId) is { Marble: null }
        )
            request.getMarbleInfo(boardGame.EventId);
        return request.getTradeEventList().getItemInvenList().Request(_ => completed(true), () => completed(false));
    }

    /// <summary>The missions of the day come by themselves, as soon as it begins.</summary>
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
        if (isUnlocked)
            request.getScrollEventList();
        else
            banners.Object.Active = false;
        return isUnlocked;
    }

    void ShowEventBanners(IUserEventMapper events) =>
        banners.UpdateItemData(
            events.ScrollEventList.Where(static banner =>
                banner.Type != ScrollEventType.Package || !PurchaseProcess.IsIosPurchaseBlock
            )
        );
}
