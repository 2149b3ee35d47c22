using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// The lessons of a star that are under way, one after another. Dates that make no sense are those of lessons that are
/// over.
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
        var (begin, startDate) = (
            star.UserCharacter.StaffTrainingStartDate.TryParseDateTime(),
            star.UserCharacter.GetTrainingEnd().TryParseDateTime()
        );
        if (begin < startDate)
            (start, End) = (begin.Value, startDate.Value);
        endSeconds = new int[Teachers.Count];
        int totalSeconds = 0;
        foreach (var (index, teacher) in Teachers.Index())
            endSeconds[index] = totalSeconds += teacher.StaffBase.CompleteTime;
    }

    public IReadOnlyList<StaffData> Teachers { get; }
    public DateTime End { get; }

    /// <summary>Of all lessons together, in seconds; 0 when they are over.</summary>
    public double GetSecondsLeft(DateTime now) => Math.Max(0, (End - now).TotalSeconds);

    /// <summary>Of one of them: all of it before it begins.</summary>
    public double GetSecondsLeft(DateTime now, int lesson) =>
        Math.Clamp(endSeconds[lesson] - (now - start).TotalSeconds, 0, Teachers[lesson].StaffBase.CompleteTime);

    /// <summary>Which one takes place; as many as there are when all are over.</summary>
    public int GetCurrentIndex(DateTime now)
    {
        int current = 0;
        while (current < endSeconds.Length && GetSecondsLeft(now, current) <= 0)
            current++;
        return current;
    }

    /// <summary>How much of all is done, from 0 to 1.</summary>
    public float GetProgress(DateTime now) =>
        End > start ? (float)(1 - GetSecondsLeft(now) / (End - start).TotalSeconds) : 1;
}
