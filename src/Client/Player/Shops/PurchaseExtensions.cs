using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Limits and passes as they are now. They also change while the server sends no new records.</summary>
public static class PurchaseExtensions
{
    extension(PurchaseCycle cycle)
    {
        /// <summary>Number of purchases in the current period. Becomes 0 when the period ends.</summary>
        public int CurrentCount =>
            cycle.RemainTime > 0 && ServerTimeHelper.GetTime() >= cycle.ReceivedTime.AddSeconds(cycle.RemainTime)
                ? 0
                : cycle.Count;

        public bool IsReached => cycle.LimitCount > 0 && cycle.CurrentCount >= cycle.LimitCount;
    }

    extension(UserFlatRateRecord pass)
    {
        /// <summary>Remaining days, including today.</summary>
        public int CurrentRemainDay
        {
            get
            {
                var today = ServerTimeHelper.GetTime().Date;
                int passedDays = pass.ReceivedTime == default ? 0 : (today - pass.ReceivedTime.Date).Days;
                return Math.Max(0, pass.RemainDay - passedDays);
            }
        }
    }
}
