using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Evaluates and updates the adventure seasons that the server has sent.</summary>
public static class SeasonExtensions
{
    extension(IAdventureSeasonInfo season)
    {
        public bool WillBeOpen => season.StartDate > ServerTimeHelper.GetTime();
        public bool IsClosed => season.EndDate <= ServerTimeHelper.GetTime();
        public bool IsOpen =>
            season.StartDate < ServerTimeHelper.GetTime() && (season.IsOpenPermanently || !season.IsClosed);

        /// <summary>Whether the season has no end.</summary>
        public bool IsOpenPermanently => season.EndDate == DateTime.MinValue;

        /// <summary>Returns the seconds until the season ends, or 0 if it is not open.</summary>
        public int GetRemainTime() =>
            season.IsOpen ? (int)(season.EndDate - ServerTimeHelper.GetTime()).TotalSeconds : 0;

        /// <summary>Returns the seconds until the season starts, or -1 if it has already started.</summary>
        public int GetRemainTimeToOpen() =>
            !season.IsOpen && season.WillBeOpen
                ? (int)(season.StartDate - ServerTimeHelper.GetTime()).TotalSeconds
                : -1;
    }

    extension(AdventureSeasonAsset season)
    {
        public void UpdateMyPosition(int stageId) => season.MyStageId = stageId;

        /// <summary>
        /// Adds the result of a play. The number of stars is ignored, because it is counted in the record of each
        /// stage.
        /// </summary>
        public void UpdateAsset(int addStarCount, int addRivalKillCount, int addLegendKillCount)
        {
            season.RivalKillCount += addRivalKillCount;
            season.LegendKillCount += addLegendKillCount;
        }
    }

    public static void UpdateRemainHp(this AdventureStageRecord boss, int hp)
    {
        boss.PrevHp = boss.RemainHp;
        boss.RemainHp = Math.Max(hp, 0);
    }
}
