using Velmora.Data;

namespace Velmora;

/// <summary>The free draws of a casting, as they are now. Times are seconds.</summary>
public interface IUserGachaFreeStatus
{
    int GachaId { get; }
    int Count { get; }

    /// <summary>Until all of them are back; 0 while none is used.</summary>
    int RemainTime { get; }

    /// <summary>Until the next one may be used.</summary>
    int CoolTime { get; }

    bool IsLocked { get; }
}

/// <summary>Refills the free draws of a casting, all at once.</summary>
sealed class FreeCasting : IUserGachaFreeStatus
{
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
            }
        );
    }

    /// <summary>As the server sent it; only its count is kept up.</summary>
    public UserGachaFreeStatus Status { get; }

    public int GachaId => Status.GachaId;
    public int Count => timer.Value;
    public int RemainTime => timer.GetRemainingTime();
    public int CoolTime => timer.GetRemainingCooltime();
    public bool IsLocked { get; set; }

    public void Recalc() => timer.Recalc();

    public bool Use(int count) => timer.Use(count);
}
