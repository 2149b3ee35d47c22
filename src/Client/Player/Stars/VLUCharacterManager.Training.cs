using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// The lessons of the stars.
partial class VLUCharacterManager
{
    const int FirstTrainingPushId = 500;
    const int MaxTrainingPushes = 100;

    /// <summary>
    /// Inventory IDs of the stars whose lessons have ended, but whose results the player has not collected yet.
    /// </summary>
    readonly List<int> characterTrainingCompleteList = [];

    /// <summary>Stores the number of scheduled notifications, so that they can be canceled after a restart.</summary>
    public sealed class StaffTrainingCountHolder : PersistentState
    {
        public int CurrentPushCount { get; set; }
    }

    public void SetTrainingStartDate(int invenId, string date) => Find(invenId)?.Record.StaffTrainingStartDate = date;

    public void SetTrainingEndDate(int invenId, string date) => Find(invenId)?.Record.StaffTrainingEndDate = date;

    public bool ContainsCompleteList(int invenId) => characterTrainingCompleteList.Contains(invenId);

    public void RemoveTrainingComplete(int invenId)
    {
        characterTrainingCompleteList.Remove(invenId);
        TickerManager.Instance.FindNode("SCHEDULE_NEW").Refresh();
    }

    public bool CheckTrainingComplete(bool showToast)
    {
        int previousCount = characterTrainingCompleteList.Count;
        foreach (var (star, seconds) in GetTrainings())
            if (seconds < 1 && !ContainsCompleteList(star.Record.CharacterInvenId))
                characterTrainingCompleteList.Add(star.Record.CharacterInvenId);
        if (characterTrainingCompleteList.Count == previousCount)
            return false;

        TickerManager.Instance.FindNode("SCHEDULE_NEW").Refresh();
        if (showToast)
            WebRequest2.UI.ShowBottomToast(
                "STAFF_SCHEDULE_DONE_SUBTITLE".UiLocalize(),
                "STAFF_ALERT_TOAST_COMPLETE_MSG".UiLocalize()
            );
        return true;
    }

    public void ReserveLocalPush()
    {
        Debug.Log("VLUCharacterManager.ReserveLocalPush");
        int count = 0;
        var unfinishedTrainings = GetTrainings().Where(static training => training.Seconds > 0);
        foreach (var (star, seconds) in unfinishedTrainings.Take(MaxTrainingPushes))
        {
            WebRequest2.UI.ReservePush(
                FirstTrainingPushId + count,
                (int)seconds,
                "PUSH_CLIENT_STAFF_TRAINING_COMPLETE".UiLocalize(star.Row.Name)
            );
            count++;
        }
        SavePushCount(count);
    }

    public void CancelLocalPush()
    {
        Debug.Log("VLUCharacterManager.CancelLocalPush");
        int count = GameStateManager.Instance.GetState<StaffTrainingCountHolder>().CurrentPushCount;
        SavePushCount(0);
        for (int index = 0; index < count; index++)
            WebRequest2.UI.CancelPush(FirstTrainingPushId + index);
    }

    static void SavePushCount(int count)
    {
        var holder = GameStateManager.Instance.GetState<StaffTrainingCountHolder>();
        holder.CurrentPushCount = count;
        holder.Save();
    }

    /// <summary>
    /// Returns the stars with lessons, and the remaining seconds, which are negative if the lessons have ended.
    /// </summary>
    IEnumerable<(OwnedStar Star, double Seconds)> GetTrainings()
    {
        var now = ServerTimeHelper.GetTime();
        foreach (var star in stars.Values)
            if (((IUserCharacter)star.Record).GetTrainingEnd().TryParseDateTime() is { } end)
                yield return (star, (end - now).TotalSeconds);
    }
}
