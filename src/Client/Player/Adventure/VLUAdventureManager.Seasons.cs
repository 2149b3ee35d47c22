namespace Velmora;

// When seasons open and close, and when there are new action points.
partial class VLUAdventureManager
{
    readonly OrderedDictionary<int, DefaultTimer> seasonOpenTimer = [];
    readonly OrderedDictionary<int, DefaultTimer> seasonCloseTimer = [];
    DefaultTimer? refreshTimer;

    /// <summary>The season that the player is in has ended.</summary>
    public event Action? OnSeasonClosed;

    /// <summary>
    /// There are new action points. Whoever shows them asks for them with what it is given; without anybody they come
    /// by themselves.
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
        foreach (var season in reply.SeasonInfos ?? [])
            ApplyAdventureSeason(season);
        if (reply.AdventureAsset is not { } asset)
            return;
        refreshTimer = new();
        refreshTimer.Initialize("REFERSH", asset.RemainTime);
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
        return GetCurrentSeasonId() is > 0 and var season ? request.getAdventureRecordList(season) : request;
    }

    static DefaultTimer CreateTimer(string name, DateTime expireTime, int seconds)
    {
        var timer = new DefaultTimer();
        timer.Initialize(name, expireTime, seconds);
        return timer;
    }

    /// <summary>
    /// Takes out the first countdown that is over, and answers its season. Others wait for the next second.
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
