/*
 * Holds the reward list and the latest visit reply, each overwritten when a new reply is applied.
 */
using Velmora.Data;

namespace Velmora;

/// <summary>Manages the calendar that rewards daily visits.</summary>
public sealed class VLUAttendManager : IUserAttendMapper
{
    /// <summary>
    /// Null until a list is set, which makes ShouldRequestRewardList() ask for it; an empty list
    /// counts as loaded.
    /// </summary>
    List<AttendReward>? rewards;

    public int AttendCount { get; private set; }
    public bool JustTriggered { get; private set; }

    public bool ShouldRequestRewardList() => rewards == null;

    public void ClearJustTriggered() => JustTriggered = false;

    public AttendReward? GetAttendReward(int day) => rewards?.Find(reward => reward.Day == day);

    public IReadOnlyList<AttendReward> GetAttendRewardList() => rewards ?? [];

    public void SetAttendRewardList(GetAttendRewardListResponse reply) => rewards = reply.AttendRewardList;

    public void SetUserAttend(SetUserAttendResponse reply)
    {
        // A later reply with a false status also clears the flag.
        JustTriggered = reply.Status;
        AttendCount = reply.Count;
    }
}
