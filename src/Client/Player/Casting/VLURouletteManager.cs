using Orrik.Foundation;
using Velmora.Data;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora;

/// <summary>Manages the lucky box, which offers a few free draws a day with a waiting time after each.</summary>
public sealed class VLURouletteManager : IUserRouletteMapper, IUserRouletteFreeStatus, ILocalPushReserveDataMapper
{
    const int PushId = 200;
    const int SecondsPerDay = 86_400;

    /// <summary>Number of draws that are added each day.</summary>
    const int DailyDraws = 5;

    readonly RechargeTimer timer = new();

    IConfigMapper configMapper = null!;
    IUserMenuContentsMapper userMenuContentsMapper = null!;
    int freeCount;

    /// <summary>The possible rewards.</summary>
    public IReadOnlyList<RouletteList> RouletteList { get; private set; } = [];

    /// <summary>Seconds until the rewards change, counted from the reply of the server.</summary>
    public int NextCycleRemainingTime { get; private set; }

    public int Count => timer.Value;
    public int RemainingTime => timer.GetRemainingTime();
    public int Cooltime => timer.GetRemainingCooltime();

    public void Initialize(IConfigMapper configMapper, IUserMenuContentsMapper userMenuContentsMapper)
    {
        this.configMapper = configMapper;
        this.userMenuContentsMapper = userMenuContentsMapper;
        TaskScheduler.Instance.RegisterScheduledTask(UpdateTimer, 1);
    }

    public IUserRouletteFreeStatus GetRouletteStatus() => this;

    public void UpdateTimer() => timer.Recalc();

    public void RequestPerformRoulette(Action<string>? reply = null, Action? failed = null) =>
        new WebRequest2().performRoulette().getMailCount().LoadingRequest(reply, failed);

    public void ReceiveRouletteList(GetRouletteListResponse reply)
    {
        RouletteList = reply.RouletteList;
        NextCycleRemainingTime = reply.RemainingTime;
    }

    public void ReceiveRouletteFreeStatus(GetRouletteFreeStatusResponse reply)
    {
        freeCount = reply.Count;
        timer.InitializeContext(
            new()
            {
                Getter = () => freeCount,
                Setter = count =>
                {
                    freeCount = count;
                    UpdateTicker();
                },
                MaxValue = configMapper.GetConfigValue("FREE_ROULETTE_COUNT", 0),
                ChargeAmount = DailyDraws,
                ChargeIntervalSeconds = SecondsPerDay,
                RemainingTime = reply.RemainingTime,
                CooltimeSeconds = configMapper.GetConfigValue("ROULETTE_COOLTIME", 0),
                RemainingCooltime = reply.Cooltime,
                HasFixedChargeTimes = true, // At midnight.
            }
        );
        UpdateTicker();
    }

    /// <summary>Uses a draw and returns its reward, or null if the reply has none.</summary>
    public RewardData? ReceivePerformRoulette(PerformRouletteResponse reply)
    {
        timer.Use(1, forceUpdate: true);
        timer.UpdateCooltime(reply.Cooltime);
        UpdateTicker();
        return reply.RewardList is [{ } drawn, ..] ? VL2Util.MakeRewardData(drawn.Type, drawn.Id, drawn.Value) : null;
    }

    /// <summary>Shows the number of available draws on the badge. It is hidden during the waiting time.</summary>
    void UpdateTicker()
    {
        bool canDraw =
            userMenuContentsMapper.GetMenuContentsState("DAILY_MISSION") == MenuState.ST_UNLOCK && Cooltime <= 0;
        var badge = TickerManager.Instance.FindNode("LUCKYBOX");
        badge.SetTerminalCount(canDraw ? freeCount : 0);
        badge.UpdateNodeTicker();
    }

    public void ReserveLocalPush()
    {
        if (!timer.Initialized)
            return;
        int count = Count;
        if (count == DailyDraws)
            return;
        int seconds = count < 1 ? RemainingTime : Cooltime;
        WebRequest2.UI.ReservePush(PushId, seconds, "PUSH_CLIENT_LUCKYBOX".UiLocalize());
    }

    public void CancelLocalPush() => WebRequest2.UI.CancelPush(PushId);
}
