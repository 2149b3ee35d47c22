using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Tests the animations of events: the points after a song, the stamp in the calendar and the pieces of a puzzle.
/// </summary>
public sealed class EventShowTests : IDisposable
{
    readonly PopupGame game = new();

    public void Dispose() => game.Dispose();

    static bool IsRewardShown => BootedGame.Popups is [.., NewCommonRewardPopup];

    /// <summary>
    /// There are rewards for 50, 100 and 150 points. The player may already have received all of them.
    /// </summary>
    /// <param name="shown">The gained points, all points, and the points that are missing for the next reward.</param>
    [Theory]
    [InlineData(30, 30, "+0|30|20", false)]
    [InlineData(30, 45, "+15|45|5", false)]
    [InlineData(30, 50, "+20|50|50", true)]
    [InlineData(30, 80, "+50|80|20", true)] // The remaining points are those to the reward at 100.
    [InlineData(30, 120, "+90|120|30", true)]
    [InlineData(130, 160, "+30|160|0", true)]
    public void Points_count_up_to_the_next_reward(int before, int after, string shown, bool isReached)
    {
        PlayEventStruct[] steps =
        [
            .. ((int[])[50, 100, 150]).Select(static goal => new PlayEventStruct
            {
                GoalCount = goal,
                RewardType = RewardType.RT_ITEM,
                RewardId = 1,
                RewardValue = 1,
            }),
        ];
        var popup = Popup.CreatePopup<PlayEventResultPopup>();
        popup.Initialize(
            new PlayEventResultPopupParam
            {
                ClearClass = ClassType.ClassA,
                PlayEventResultProc = new()
                {
                    BeforeTotalPoint = before,
                    AfterTotalPoint = after,
                    BeforeNextStep = steps.First(step => step.GoalCount > before),
                    AfterNextStep = steps.FirstOrDefault(step => step.GoalCount > after),
                },
            }
        );
        game.Show(popup);
        game.Advance(3);

        string[] numbers =
        [
            .. popup
                .Object.FindAllInChildren<VL2NumberScrollDirection>()
                .Select(static counter => counter.Object.Get<Label>()!.Text),
        ];
        Assert.Equal((shown, isReached), (string.Join('|', numbers), IsRewardShown));
    }

    /// <summary>
    /// The reward is shown once, after today's stamp. If the player closes the calendar earlier, it is only in the
    /// mailbox.
    /// </summary>
    [Theory]
    [InlineData(1, true, true, true)]
    [InlineData(28, true, true, true)]
    [InlineData(28, false, true, false)]
    [InlineData(29, true, true, false)] // There are rewards for 28 days.
    [InlineData(3, true, false, false)]
    public void The_calendar_shows_the_reward_of_today_only_once(int day, bool isNew, bool staysOpen, bool isShown)
    {
        var visits = VL2Util.userDataManager!.AttendManager;
        game.Await(() => visits.GetAttendRewardList().Count > 0);
        visits.SetUserAttend(new() { Status = isNew, Count = day });
        var popup = Popup.CreatePopup<DailyeventPopup>();
        popup.Initialize(null);
        game.Show(popup);
        if (!staysOpen)
            popup.Close();
        game.Advance(2);
        Assert.Equal((isShown, false), (IsRewardShown, visits.JustTriggered));
    }

    [Theory]
    [InlineData("1,0,0,0,0,0,1", "0 6")]
    [InlineData("", "")]
    [InlineData("00000000000000000000000011111", "24")]
    public void A_puzzle_shows_the_state_that_the_server_sends(string state, string openPieces)
    {
        List<int> clickedPieces = [];
        var puzzle = new UIPuzzle(500, 500, clickedPieces.Add);
        WidgetScreen.Inst.CameraTrans.With(puzzle);
        var covers = puzzle.Object.Children.Where(static child => child.Get<Trigger>() != null).ToList();
        puzzle.UpdatePos(state, directUpdateUI: true);
        var inactiveCovers = covers.Index().Where(static cover => !cover.Item.Active);
        Assert.Equal(openPieces, string.Join(' ', inactiveCovers.Select(static cover => cover.Index)));

        covers[12].Get<Trigger>()!.Click();
        puzzle.UpdatePos(12, open: true, directUpdateUI: false);
        puzzle.OpenPuzzle(12);
        covers[12].Get<Trigger>()!.Click(); // Its cover is still flying off.
        game.Advance(1);
        Assert.Equal((12, false), (clickedPieces.Single(), covers[12].Active));

        puzzle.UpdatePos("", directUpdateUI: true); // Another puzzle is shown, in which the piece is closed.
        Assert.Equal((true, 1f), (covers[12].Active, covers[12].FindInChildren<Shape>()!.Alpha));
        puzzle.Object.Destroy();
    }

    /// <summary>The server sends amounts in hundredths. A value below the goal is red.</summary>
    [Theory]
    [InlineData(12345, 50000, "[FF0909]123.45[-] / 500", 0.2469f)]
    [InlineData(64800, 60000, "648 / 600", 1.08f)]
    [InlineData(0, 0, "0 / 0", 1)]
    public void Purchases_are_shown_as_amounts_of_money(int paid, int goal, string text, float progress)
    {
        game.Await(static () => ChargeEvent != null);
        var total = ChargeEvent!.Payment!.DayList!.Single(static day => day.Day == 0);
        total.CurrentCount = paid;
        total.GoalCount = goal;
        var popup = Popup.CreatePopup<HalvexEventPopup>();
        popup.Initialize(new HalvexEventPopupParam { MoveEventId = ChargeEvent.EventId });
        game.Show(popup);
        game.Advance();
        var page = popup.Object.FindInChildren<HalvexEventPanelCharge>()!;
        Assert.Contains(text, page.Object.FindAllInChildren<Label>().Select(static label => label.Text));
        Assert.Equal(progress, page.Object.FindAllInChildren<Bar>().Single().Value, 0.001f);
    }

    static HXEvent? ChargeEvent
    {
        get
        {
            var events = VL2Util.userDataManager!.EventManager;
            var entry = events.GetEventList().FirstOrDefault(static entry => entry.EventType == PlayEventType.CHARGE);
            return entry == null ? null : events.GetEvent(entry.EventId);
        }
    }
}
