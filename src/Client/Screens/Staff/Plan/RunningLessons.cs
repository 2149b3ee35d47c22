using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Calculates the progress of the consecutive lessons that a star is taking. If their dates are missing or
/// invalid, the lessons count as completed.
/// </summary>
public sealed class RunningLessons
{
    readonly DateTime start;
    readonly int[] endSeconds;

    public RunningLessons(CharacterData star, IUserStaffMapper staff)
    {
        Teachers =
        [
            .. staff.GetStaffListByCharacterInvenID(star.UserCharacter.CharacterInvenId).Take(SchedulePlan.Days),
        ];
        var startDate = star.UserCharacter.StaffTrainingStartDate.TryParseDateTime();
        var endDate = star.UserCharacter.GetTrainingEnd().TryParseDateTime();
        if (startDate < endDate)
        {
            start = startDate.Value;
            End = endDate.Value;
        }
        endSeconds = new int[Teachers.Count];
        int totalSeconds = 0;
        foreach (var (index, teacher) in Teachers.Index())
        {
            totalSeconds += teacher.StaffBase.CompleteTime;
            endSeconds[index] = totalSeconds;
        }
    }

    public IReadOnlyList<StaffData> Teachers { get; }
    public DateTime End { get; }

    /// <summary>Returns the remaining seconds of all lessons together, or 0 if they are over.</summary>
    public double GetSecondsLeft(DateTime now) => Math.Max(0, (End - now).TotalSeconds);

    /// <summary>
    /// Returns the remaining seconds of one lesson. This is its full duration if it has not begun yet.
    /// </summary>
    public double GetSecondsLeft(DateTime now, int lesson) =>
        Math.Clamp(endSeconds[lesson] - (now - start).TotalSeconds, 0, Teachers[lesson].StaffBase.CompleteTime);

    /// <summary>Returns the index of the current lesson, or the number of lessons if all are over.</summary>
    public int GetCurrentIndex(DateTime now)
    {
        int current = 0;
        while (current < endSeconds.Length && GetSecondsLeft(now, current) <= 0)
            current++;
        return current;
    }

    /// <summary>Returns the progress of all lessons together, from 0 to 1.</summary>
    public float GetProgress(DateTime now) =>
        End > start ? (float)(1 - GetSecondsLeft(now) / (End - start).TotalSeconds) : 1;
}
