namespace Velmora;

/// <summary>The week of rank play.</summary>
public sealed partial class VLURankPlayManager
{
    public void ApplyRankStatus(GetRankStatusResponse reply) { }
    public void ApplyMyRank(GetMyRankResponse reply) { }
    public void ApplyRankReward(IRankRewardData? reward) { }
    public void ApplyRankYearWeekDay(int yearWeek, int day) { }
}
