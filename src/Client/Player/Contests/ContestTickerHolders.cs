using Orrik.Foundation;

namespace Velmora;

/// <summary>What the player last saw of ghost PVP.</summary>
public sealed class GhostPvpTickerHolder : PersistentState
{
    public int BeforeYearWeek { get; set; }
    public int BeforePvpDefenceLastSeq { get; set; }

    public void SetBeforeYearWeek(int yearWeek)
    {
        BeforeYearWeek = yearWeek;
        Save();
    }

    public void SetBeforePvpDefenceLastSeq(int pvpDefLastSeq)
    {
        BeforePvpDefenceLastSeq = pvpDefLastSeq;
        Save();
    }
}

/// <summary>The day on which the player last saw the songs of rank play.</summary>
public sealed class RankTickerHolder : PersistentState
{
    public int BeforeYearWeek { get; set; }
    public int BeforeDay { get; set; }

    public void SetBeforeData(int yearWeek, int day)
    {
        (BeforeYearWeek, BeforeDay) = (yearWeek, day);
        Save();
    }
}
