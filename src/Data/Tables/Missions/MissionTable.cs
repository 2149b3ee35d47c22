namespace Velmora.Data;

/// <summary>The missions of one kind.</summary>
public sealed class MissionTable<T> : IMissionTableMapper<T> where T : class
{
    public T? GetMissionBase(int id) => null;
    public IReadOnlyList<T> GetMissionBaseList() => [];
    public IReadOnlyList<T> GetMissionListByGoalType(GoalType goalType) => [];
    public IReadOnlyList<T> GetMissionBaseListByGoalId(int goalId) => [];
    public int GetMissionCount() => 0;
}
