using Velmora.Data;

namespace Velmora;

// Timers for the start and end of seasons, and for new action points.
partial class VLUAdventureManager
{
    readonly OrderedDictionary<int, DefaultTimer> seasonOpenTimer = [];
    readonly OrderedDictionary<int, DefaultTimer> seasonCloseTimer = [];
    DefaultTimer? refreshTimer;

    /// <summary>Raised when the season that the player has selected has ended.</summary>
    public event Action? OnSeasonClosed;

    /// <summary>
    /// Raised when new action points are available. A handler has to call the given action, which requests them from
    /// the server. Without a handler they are requested in the background.
    /// </summary>
    public event Action<Action>? OnSeasonAssetRefreshed;

    public void ApplyAdventureSeason(SeasonInfo season)
    {
        GetOrAddSeason(season.SeasonID).SeasonInfo = season;
        if (season.WillBeOpen)
            seasonOpenTimer[season.SeasonID] = CreateTimer("OPEN", season.StartDate, season.GetRemainTimeToOpen());
        else if (season is { IsOpen: true, IsOpenPermanently: false })
            seasonCloseTimer[season.SeasonID] = CreateTimer("CLOSE", season.EndDate, season.GetRemainTime());
    }

    public void ApplyAdventureInfo(GetAdventureInfoResponse reply)
    {
        foreach (var season in reply.SeasonInfos)
            ApplyAdventureSeason(season);
        refreshTimer = new();
        refreshTimer.Initialize("REFERSH", reply.AdventureAsset.RemainTime);
    }

    void UpdateSeasonOpenTimer()
    {
        if (RemoveExpiredTimer(seasonOpenTimer) is { } season)
            new WebRequest2()
                .getStaminaInfo()
                .getAdventureInfo()
                .getAdventureRecordList(season)
                .getAdventureMissionRecord([season])
                .getAdventureMissionRewardRecord([season])
                .Request();
    }

    void UpdateSeasonCloseTimer()
    {
        if (RemoveExpiredTimer(seasonCloseTimer) is { } season && season == GetCurrentSeasonId())
            OnSeasonClosed?.Invoke();
    }

    void UpdateRefreshTimer()
    {
        refreshTimer?.Update();
        if (refreshTimer is not { RemainTime: <= 0 })
            return;
        refreshTimer = null;
        if (OnSeasonAssetRefreshed is { } handler)
            handler(() => CreateRefreshRequest().LoadingRequest());
        else
            CreateRefreshRequest().Request();
    }

    WebRequest2 CreateRefreshRequest()
    {
        var request = new WebRequest2().getStaminaInfo().getAdventureInfo();
        int season = GetCurrentSeasonId();
        return season > 0 ? request.getAdventureRecordList(season) : request;
    }

    static DefaultTimer CreateTimer(string name, DateTime expireTime, int seconds)
    {
        var timer = new DefaultTimer();
        timer.Initialize(name, expireTime, seconds);
        return timer;
    }

    /// <summary>
    /// Updates the timers until it finds one that has expired. Removes that timer and returns its season; the others
    /// are checked a second later.
    /// </summary>
    static int? RemoveExpiredTimer(OrderedDictionary<int, DefaultTimer> timers)
    {
        foreach (var (season, timer) in timers)
        {
            timer.Update();
            if (timer.RemainTime > 0)
                continue;
            timers.Remove(season);
            return season;
        }
        return null;
    }
}
