using Velmora.Data;

namespace Velmora;

/// <summary>Gives screens access to the calendar that rewards daily visits.</summary>
public interface IUserAttendMapper
{
    /// <summary>Returns whether the rewards still have to be requested from the server.</summary>
    bool ShouldRequestRewardList();

    int AttendCount { get; }

    /// <summary>Whether today's visit was just counted and has not been shown to the player yet.</summary>
    bool JustTriggered { get; }

    void ClearJustTriggered();
    AttendReward? GetAttendReward(int day);
    IReadOnlyList<AttendReward> GetAttendRewardList();
}
