namespace Velmora.Data;

/// <summary>The table of the missions of one kind.</summary>
public sealed class MissionTable<T>(string name, DuplicateKeys duplicateKeys = DuplicateKeys.Fail)
    : GameTable<int, T>(name, static mission => mission.Id, duplicateKeys),
        IMissionTableMapper<T>
    where T : class, IMission, new()
{
    public T? GetMissionBase(int id) => Find(id);

    public IReadOnlyList<T> GetMissionBaseList() => Rows;

    public IReadOnlyList<T> GetMissionListByGoalType(GoalType goalType) =>
        [.. Rows.Where(mission => mission.Goal.goalType == goalType)];

    public IReadOnlyList<T> GetMissionBaseListByGoalId(int goalId) =>
        typeof(T) == typeof(Achievement)
            ? [.. Rows.Where(mission => mission.Goal.GoalId == goalId)]
            : throw new NotImplementedException(
                $"Only achievements can be searched by the ID of their goal, not {Name}."
            );

    public int GetMissionCount() => RowCount;
}
