/*
 * Rebuilds the state of all tours from each server reply, and derives everything else from it.
 * ReceiveTourInfo refills the tours, the stars on tour and the tours by friend together, so these
 * three agree until the next reply. In between, only the timers move on, and HasFinishedTour
 * compares them with 0 for both the badge and CheckTourComplete. Notifications are reserved from
 * the running tours, and their IDs are saved so that CancelLocalPush doesn't depend on the tours
 * being loaded. Initialize has to come before ReceiveTourInfo and MakeTourDatas, which read the
 * tour table.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Stores the state of all tours, and schedules notifications for the end of running tours.</summary>
public sealed class VLUTourManager : IUserTourMapper, ILocalPushReserveDataMapper
{
    /// <summary>
    /// Added to the tour ID to form the notification ID, so tour 3 uses 603.
    /// </summary>
    const int FirstPushId = 600;

    readonly Dictionary<int, UserTour> tours = [];
    readonly HashSet<int> starsOnTour = [];
    readonly Dictionary<int, UserTour> toursByFriend = [];
    readonly DefaultTimer tourTimer = new();

    ITourMapper tourMapper = null!;

    public double RemainingSeconds
    {
        get
        {
            tourTimer.Update();
            return tourTimer.RemainTime;
        }
    }

    public void Initialize(ITourMapper tourMapper)
    {
        this.tourMapper = tourMapper;
        TickerManager.Instance.FindNode("SOLOPLAY_TOUR_COMPLETE").SetTerminalEvaluator((string _) => HasFinishedTour());
    }

    public IReadOnlyList<AwakeTourData> MakeTourDatas() =>
        [
            .. tourMapper
                .GetAllTourSets()
                .Where(tour => tours.ContainsKey(tour.TourId))
                .Select(tour => new AwakeTourData(tour, tours[tour.TourId])),
        ];

    /// <summary>
    /// Hands out the set itself, so its content changes with the next ReceiveTourInfo, whereas
    /// GetFilteredFriendIds returns a copy.
    /// </summary>
    public IReadOnlySet<int> GetFilteredCharacterInvenIds() => starsOnTour;

    public IReadOnlySet<int> GetFilteredFriendIds() => toursByFriend.Keys.ToHashSet();

    public bool IsFilteredCharacterInvenId(int invenId) => starsOnTour.Contains(invenId);

    public UserTour? FindTourByFriendId(int guid) => toursByFriend.GetValueOrDefault(guid);

    public void ReceiveTourInfo(GetTourInfoResponse reply)
    {
        tours.Clear();
        starsOnTour.Clear();
        toursByFriend.Clear();
        tourTimer.Initialize("TourTimer", reply.RemainingSeconds);
        // Goes through the table rather than the reply, so a tour that the reply leaves out still
        // gets a state, locked and not running.
        foreach (var tour in tourMapper.GetAllTourSets())
        {
            var running = reply.RunningTourList.Find(entry => entry.TourId == tour.TourId);
            bool isOpen = reply.OpenTourList.Contains(tour.TourId);
            var state = CreateTour(tour.TourId, isOpen, running);
            tours[tour.TourId] = state;
            // Slots of 12, 0, 7 and 0 add only 12 and 7. Otherwise, 0 would count as a star on
            // tour.
            starsOnTour.UnionWith(state.CharacterInvenIds.Where(static star => star != 0));
            if (state.Fuid != 0)
                toursByFriend[state.Fuid] = state;
        }
        // Has to follow the loop, because the evaluator set in Initialize reads the refilled
        // tours.
        EvaluateTicker();
    }

    /// <summary>
    /// A finished tour keeps Running set, so this returns true on each call until a new state
    /// arrives.
    /// </summary>
    public bool CheckTourComplete(bool showToast)
    {
        if (!HasFinishedTour())
            return false;
        EvaluateTicker();
        if (showToast)
            WebRequest2.UI.ShowBottomToast(
                "STARTOUR_COMPLETE_TOAST_TITLE".UiLocalize(),
                "STARTOUR_COMPLETE_TOAST_MSG".UiLocalize()
            );
        return true;
    }

    public void ReserveLocalPush()
    {
        var holder = GameStateManager.Instance.GetState<TourCompletePushIdHolder>();
        foreach (var (id, tour) in tours.Where(static entry => entry.Value.Running))
        {
            WebRequest2.UI.ReservePush(
                FirstPushId + id,
                (int)tour.GetRemainTime(),
                "PUSH_CLIENT_STARTOUR_COMPLETE".UiLocalize()
            );
            // Only the key matters, as CancelLocalPush never reads the value.
            holder.TourIdBool[FirstPushId + id] = true;
        }
        holder.Save();
    }

    /// <summary>Cancels all notifications, including those from earlier sessions of the game.</summary>
    public void CancelLocalPush()
    {
        var holder = GameStateManager.Instance.GetState<TourCompletePushIdHolder>();
        foreach (int pushId in holder.TourIdBool.Keys)
            WebRequest2.UI.CancelPush(pushId);
        // Cleared after the loop, since its keys are being enumerated there.
        holder.TourIdBool.Clear();
        holder.Save();
    }

    static UserTour CreateTour(int tourId, bool isOpen, RunningTour? running)
    {
        // Without a running entry there is no timer, and the remaining time reads as 0.
        if (running == null)
            return new() { TourId = tourId, Locked = !isOpen };
        DefaultTimer timer = new();
        timer.Initialize($"UserTour_Area{tourId}", running.RemainingSeconds);
        return new()
        {
            TourId = tourId,
            Locked = !isOpen,
            Running = true,
            Duration = running.DurationTime,
            RemainingTime = running.RemainingSeconds,
            RemainingTimer = timer,
            Fuid = running.Fuid,
            CharacterInvenIds =
            [
                running.CharacterInvenId1,
                running.CharacterInvenId2,
                running.CharacterInvenId3,
                running.CharacterInvenId4,
            ],
        };
    }

    /// <summary>
    /// The check of Running is essential, because a tour that hasn't started also reports 0 seconds
    /// and would otherwise count as finished.
    /// </summary>
    bool HasFinishedTour() => tours.Values.Any(static tour => tour.Running && tour.GetRemainTime() <= 0);

    static void EvaluateTicker()
    {
        TickerManager.Instance.FindNode("SOLOPLAY_TOUR_COMPLETE").EvaluateOnce();
        TickerManager.Instance.FindNode("SOLO_NEW").UpdateNodeTicker();
    }
}

/// <summary>Stores the IDs of the scheduled notifications, so that they can be canceled after a restart.</summary>
public sealed class TourCompletePushIdHolder : PersistentState
{
    /// <summary>
    /// Assigning null stores an empty dictionary, so the loops over it need no null check.
    /// </summary>
    public SerializableDictionary<int, bool> TourIdBool
    {
        get;
        set => field = value ?? [];
    } = [];
}
