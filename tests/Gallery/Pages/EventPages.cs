using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>Base class of pages that show a popup about events, which the player is in the middle of.</summary>
abstract class EventPopupPage(Action open) : PopupPage(() => LoadEvents(open))
{
    protected EventPopupPage(string popupClass, Func<PopupParam?> param)
        : this(() => WebRequest2.UI.OpenPopup(popupClass, param())) { }

    protected static HXEvent Find(PlayEventType type)
    {
        var events = VL2Util.userDataManager!.EventManager;
        return events.GetEvent(events.GetEventList().First(entry => entry.EventType == type).EventId)!;
    }

    /// <summary>
    /// Loads what the popups need, as the lobby does: first the list of events, and then the progress of the player.
    /// </summary>
    static void LoadEvents(Action loaded) =>
        MainSceneConfig
            .AddLobbyCommands(new())
            .getAttendRewardList()
            .setUserAttend()
            .Request(_ =>
                new WebRequest2()
                    .getPlayEventRecord(0, PlayEventType.NONE)
                    .getPlayEventRewardRecord(0, PlayEventType.NONE)
                    .getUserPuzzleEventValue()
                    .getTradeEventList()
                    .getMarbleInfo(Find(PlayEventType.MARBLE).EventId)
                    .Request(_ => loaded())
            );
}

abstract class EventPage(PlayEventType type)
    : EventPopupPage(nameof(HalvexEventPopup), () => new HalvexEventPopupParam { MoveEventId = Find(type).EventId })
{
    protected internal override double SecondsBeforeScreenshot => 2.5;
}

/// <summary>Base class of pages that do something on the page of an event as soon as it is visible.</summary>
abstract class EventActionPage<T>(PlayEventType type, Action<T> action) : EventPage(type)
    where T : HalvexEventBase
{
    bool isDone;

    protected override void Frame()
    {
        base.Frame();
        if (isDone || WidgetScreen.Inst.CameraTrans.FindInChildren<T>() is not { } page)
            return;
        bool isVisible = page.Object.Get<Panel>()!.Alpha >= 1;
        if (!isVisible)
            return;
        isDone = true;
        action(page);
    }
}

/// <summary>The board game while the star moves, with a tooltip for the reward of a cell.</summary>
sealed class BoardEventMovePage()
    : EventActionPage<EventPanelMarble>(
        PlayEventType.MARBLE,
        static page =>
        {
            page.SetRewardButton(false);
            page.MoveCharacter(moveCount: 3, target: 10, static _ => { });
            page.Object.FindAllInChildren<MarbleSlot>()[3].Object.Get<Trigger>()!.Click();
        }
    );

/// <summary>The puzzle with a tooltip for one of its rewards.</summary>
sealed class PuzzleRewardsPage()
    : EventActionPage<HalvexEventPanelPuzzle>(PlayEventType.PUZZLE, static page => page.OnClickReward(3));

sealed class PurchaseRewardsPage()
    : EventActionPage<HalvexEventPanelCharge>(PlayEventType.CHARGE, static page => page.OnClicFinalRewardInfo());

/// <summary>
/// A puzzle without its event. All pieces were closed again, and then the one in the middle was opened. The text below
/// lists the numbers of all pieces.
/// </summary>
sealed class PuzzlePage : Page
{
    protected override void Build()
    {
        const float size = 700;
        UIPuzzle puzzle = null!;
        puzzle = new(
            size,
            size,
            index =>
            {
                puzzle.OpenPuzzle(index);
                puzzle.UpdatePos(index, open: true, directUpdateUI: false);
            }
        );
        puzzle.UpdatePos("1,1,1", directUpdateUI: true);
        puzzle.Clear();
        puzzle.UpdatePos(UIPuzzle.PieceCount / 2, open: true, directUpdateUI: true);
        Object.With(
            puzzle.At(0, 40),
            Text(UIPuzzle.GetAllString(), Theme.FontSizes.Small, SkiaSharp.SKColors.White).At(0, -size / 2)
        );
    }
}

sealed class PointsEventPage() : EventPage(PlayEventType.INGAME);

sealed class MissionsEventPage() : EventPage(PlayEventType.MARIGO);

/// <summary>The event with missions in its second layout.</summary>
sealed class SecondMissionsEventPage()
    : EventPopupPage(
        nameof(HalvexEventPopup),
        static () =>
        {
            var missions = Find(PlayEventType.MARIGO);
            missions.GetCurrentPlayEventList(GoalType.MAX_GOAL_TYPE)[0].DisplayType = 2;
            return new HalvexEventPopupParam { MoveEventId = missions.EventId };
        }
    );

sealed class MarketEventPage() : EventPage(PlayEventType.TRADE);

sealed class PuzzleEventPage() : EventPage(PlayEventType.PUZZLE);

sealed class VisitsEventPage() : EventPage(PlayEventType.ATTEND);

sealed class PurchasesEventPage() : EventPage(PlayEventType.CHARGE);

sealed class BoardEventPage() : EventPage(PlayEventType.MARBLE);

/// <summary>The calendar of daily visits, with today's stamp.</summary>
sealed class CalendarPage() : EventPopupPage(nameof(DailyeventPopup), static () => null);

/// <summary>The event for the first purchase. Its background image is downloaded first, as in the lobby.</summary>
sealed class FirstPurchasePage()
    : EventPopupPage(static () =>
        PlayEventPopupOpenProcessor.DownloadTexture(
            VL2Util.userDataManager!.EventManager.GetFirstPaymentEvent()!.BackgroundImageUrl!,
            static texture =>
                WebRequest2.UI.OpenPopup(
                    nameof(FirstChargeEventPopup),
                    new FirstChargeEventPopupParam { BackgroundTexture = texture }
                )
        )
    );

/// <summary>The event points that the player has earned with a song.</summary>
sealed class EventResultPage()
    : EventPopupPage(
        nameof(PlayEventResultPopup),
        static () =>
            new PlayEventResultPopupParam
            {
                ClearClass = ClassType.ClassS,
                PlayEventResultProc = new()
                {
                    BeforeTotalPoint = 420,
                    AfterTotalPoint = 460,
                    BeforeNextStep = Find(PlayEventType.INGAME).GetNextStep(GoalType.GT_EVENT_POINT_TOTAL),
                },
            }
    )
{
    protected internal override double SecondsBeforeScreenshot => 4;
}

sealed class EventStepsPage()
    : EventPopupPage(
        nameof(PlayEventRewardListPopup),
        static () => new PlayEventRewardListPopupParam { CurEvent = Find(PlayEventType.INGAME) }
    );

sealed class EventSongsPage()
    : EventPopupPage(static () => EventBonusPage.Create(Find(PlayEventType.INGAME), QuestType.PlayEventBonus).Open());

sealed class EventBonusMissionsPage()
    : EventPopupPage(static () => EventBonusPage.Create(Find(PlayEventType.MARIGO), QuestType.MarigoMission).Open());

sealed class LapRewardsPage()
    : EventPopupPage(
        nameof(EventCompleteRewardListPopup),
        static () => new EventCompleteRewardListPopupParam { EventBase = Find(PlayEventType.MARBLE) }
    );

sealed class PuzzlePiecesPage()
    : EventPopupPage(
        nameof(HalvexEventExchagePopup),
        static () => new HalvexEventExchagePopupParam { CurEvent = Find(PlayEventType.PUZZLE) }
    );
