namespace Velmora;

/// <summary>The days that the player came.</summary>
public sealed partial class VLUAttendManager : IUserAttendMapper
{
    public void SetAttendRewardList(GetAttendRewardListResponse reply) { }
    public void SetUserAttend(SetUserAttendResponse reply) { }
}
