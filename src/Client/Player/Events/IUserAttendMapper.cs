namespace Velmora;

/// <summary>What screens ask about the days that the player came.</summary>
public interface IUserAttendMapper
{
    /// <summary>The server hasn't told the rewards yet.</summary>
    bool ShouldRequestRewardList();

    int AttendCount { get; }

    /// <summary>Today was just counted, and nobody has shown it yet.</summary>
    bool JustTriggered { get; }

    void ClearJustTriggered();
    AttendReward? GetAttendReward(int day);
    IReadOnlyList<AttendReward> GetAttendRewardList();
}
