using Velmora.Data;

namespace Velmora;

/// <summary>Tells whether casting events are open at the current time.</summary>
public static class CastingExtensions
{
    extension(GachaProbUpEvent casting)
    {
        public bool IsOpen => Period.IsOpen(casting.StartDate, casting.EndDate);

        public int GetRemainTime() => Period.GetRemainingSeconds(casting.StartDate, casting.EndDate);
    }

    extension(GetPickupGachaListResponse pickup)
    {
        public bool IsOpen =>
            pickup.PickUpGachaList is { Count: > 0 } && Period.IsOpen(pickup.StartDateTime, pickup.EndDateTime);

        public int GetRemainTime() =>
            pickup.IsOpen ? Period.GetRemainingSeconds(pickup.StartDateTime, pickup.EndDateTime) : 0;
    }
}
