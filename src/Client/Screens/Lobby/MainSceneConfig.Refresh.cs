using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// What the lobby asks the server each time that the player comes to it, and on each new day.
partial class MainSceneConfig
{
    /// <summary>After news that didn't come.</summary>
    const double SecondsToNextTry = 60;

    /// <summary>Adds what every visit asks.</summary>
    public static WebRequest2 AskForNews(WebRequest2 request) =>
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
        bool? isTold = null;
        var request = AskForNews(new());
        var showCalendar = new ShowAttendPopupProcessor(
            player.MenuContentsManager,
            player.AttendManager,
            request
        ).Process(useScenePopupTrack: true);
        var noteSnack = new WebRequest2Conditional(request).getAccessEventReward(null);
        bool hasBanners = AskForBanners(request);
        request.getMailCount();
        view.UpdatePlayEvent(Data);
        request.Request(
            reply =>
            {
                noteSnack?.Invoke(reply);
                if (!Alive)
                    return;
                if (!AskForPlayEvents(player.EventManager, isAnswered => isTold = isAnswered))
                    isTold = true;
                player.ShopManager.EvaluateTicker();
                view.UpdatePlayEvent(Data);
                view.UpdateFirstPayment(player.EventManager.GetFirstPaymentEvent());
                if (hasBanners)
                    ShowEventBanners(player.EventManager);
                if (showCalendar != null)
                    ShowUncovered(() => showCalendar(reply));
            },
            () => isTold = false
        );
        yield return Wait.Until(() => isTold != null);

        yield return isTold == true
            ? Wait.Until(() => ServerTimeHelper.GetTime().Date != today)
            : Wait.RealSeconds(SecondsToNextTry);
        yield return Silence; // the events of an open popup must not change below it
        Run(CR_RequestCommonInfo());
    }

    /// <summary>
    /// How far the player is in the events that are open, and what she has for them: what was left last month is gone.
    /// False when there are none.
    /// </summary>
    internal static bool AskForPlayEvents(IUserEventMapper events, Action<bool> over)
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
                is { } marble
            && events.GetEvent(marble.EventId) is { Marble: null }
        )
            request.getMarbleInfo(marble.EventId);
        return request.getTradeEventList().getItemInvenList().Request(_ => over(true), () => over(false));
    }

    /// <summary>The missions of the day come by themselves, as soon as it begins.</summary>
    IEnumerator<object?> CR_ShowMissionsOfDay()
    {
        var missions = Data.Player.QuestManager;
        while (true)
        {
            var day = missions.GetQuestListValidTimer(QuestType.DailyMission);
            yield return Wait.Until(() => missions.GetQuestListValidTimer(QuestType.DailyMission) != day);
            view.UpdateQuest(Data);
        }
    }

    bool AskForBanners(WebRequest2 request)
    {
        bool isOpen = Data.Player.MenuContentsManager.GetMenuContentsState("SCROLL_BANNER") == MenuState.ST_UNLOCK;
        if (isOpen)
            request.getScrollEventList();
        else
            banners.Object.Active = false;
        return isOpen;
    }

    void ShowEventBanners(IUserEventMapper events) =>
        banners.UpdateItemData(
            events.ScrollEventList.Where(static banner =>
                banner.Type != ScrollEventType.Package || !PurchaseProcess.IsIosPurchaseBlock
            )
        );
}
