using Orrik.Foundation;

namespace Velmora;

/// <summary>Remembers which opponents and attacks the player has seen in ghost PVP.</summary>
public sealed class GhostPvpTickerHolder : PersistentState
{
    /// <summary>The week whose opponents the player has seen.</summary>
    public int BeforeYearWeek { get; set; }

    /// <summary>Number of the latest attack that the player has seen.</summary>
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

/// <summary>Remembers the day on which the player last looked at the songs of rank play.</summary>
public sealed class RankTickerHolder : PersistentState
{
    public int BeforeYearWeek { get; set; }
    public int BeforeDay { get; set; }

    public void SetBeforeData(int yearWeek, int day)
    {
        BeforeYearWeek = yearWeek;
        BeforeDay = day;
        Save();
    }
}
