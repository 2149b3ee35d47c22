using Velmora.Data;

namespace Velmora;

/// <summary>The free draws of a casting that are left now. Times are in seconds.</summary>
public interface IUserGachaFreeStatus
{
    int GachaId { get; }
    int Count { get; }

    /// <summary>Time until all free draws are available again, or 0 if none was used.</summary>
    int RemainTime { get; }

    /// <summary>Time until the next free draw may be used.</summary>
    int CoolTime { get; }

    /// <summary>
    /// Whether free draws were locked when the casting was last listed. Remains true until the server sends a new
    /// status.
    /// </summary>
    bool IsLocked { get; }
}

/// <summary>Recharges the free draws of a casting. All of them are recharged at the same time.</summary>
sealed class FreeCasting : IUserGachaFreeStatus
{
    const int HoursPerDay = 24;
    const int SecondsPerHour = 3600;
    const int SecondsPerMinute = 60;

    readonly RechargeTimer timer = new();

    public FreeCasting(UserGachaFreeStatus status, GachaBase casting, Action changed)
    {
        Status = status;
        timer.InitializeContext(
            new()
            {
                Getter = () => status.Count,
                Setter = count =>
                {
                    if (count == status.Count)
                        return;
                    status.Count = count;
                    changed();
                },
                MaxValue = casting.FreeCount,
                ChargeAmount = casting.FreeCount,
                ChargeIntervalSeconds = casting.FreeCycle * SecondsPerHour,
                RemainingTime = status.RemainTime,
                CooltimeSeconds = casting.FreeCooltime * SecondsPerMinute,
                RemainingCooltime = status.CoolTime,
                HasFixedChargeTimes = casting.FreeCycle == HoursPerDay, // Daily castings come at midnight.
            }
        );
    }

    /// <summary>The status that the server has sent. Only its count is updated afterwards.</summary>
    public UserGachaFreeStatus Status { get; }

    public int GachaId => Status.GachaId;
    public int Count => timer.Value;
    public int RemainTime => timer.GetRemainingTime();
    public int CoolTime => timer.GetRemainingCooltime();
    public bool IsLocked { get; set; }

    public void Recalc() => timer.Recalc();

    public bool Use(int count) => timer.Use(count);
}
