using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Adds commands that are not due each time. Whoever sends them tells when the reply is there: until then they stay
/// due.
/// </summary>
public sealed class WebRequest2Conditional(WebRequest2 request)
{
    const int DefaultHours = 24;

    /// <summary>Set once the tables are loaded.</summary>
    public static IConfigMapper? ConfigMapper { get; set; }

    /// <summary>
    /// Asks for the gift of the hour. Without one due, the callback hears of it at once; else it is part of the answer,
    /// which gets the reply.
    /// </summary>
    public Action<string?>? getAccessEventReward(Action<string?>? callbackAlways)
    {
        var state = GameStateManager.Instance.GetState<GetAccessEventRewardRequestState>();
        var sequence = Clock.Now.Hour switch
        {
            >= 12 and <= 14 => 1,
            >= 18 and <= 20 => 2,
            _ => 0,
        };
        if (sequence == 0 || !state.CanRequest)
        {
            callbackAlways?.Invoke(null);
            return null;
        }
        request.getAccessEventReward(sequence);
        return reply =>
        {
            state.MarkRequested();
            callbackAlways?.Invoke(reply);
        };
    }

    /// <summary>Has the server count anew which groups of stars are complete, once in some hours.</summary>
    public WebRequest2 refreshCollectionGroupAchievement(out Action? callback)
    {
        callback = null;
        var state = GameStateManager.Instance.GetState<RefreshCollectionGroupAchiecementRequestState>();
        if (
            !state.CanRequest(
                ConfigMapper?.GetConfigValue("COLLECTION_GROUP_REFRESH_HOUR", DefaultHours) ?? DefaultHours
            )
        )
            return request;
        callback = state.MarkRequested;
        return request.refreshCollectionGroupAchievement();
    }
}

/// <summary>When something was last asked, by this device's clock.</summary>
public abstract class RequestState : PersistentState
{
    public DateTime LastRequestTime { get; set; }

    /// <summary>A clock that was ahead may have stamped it with a time that is still to come.</summary>
    protected bool HasElapsed(TimeSpan time) => (Clock.Now - LastRequestTime).Duration() >= time;

    public void MarkRequested()
    {
        LastRequestTime = Clock.Now;
        Save();
    }
}

public sealed class RefreshCollectionGroupAchiecementRequestState : RequestState
{
    public bool CanRequest(int hours) => HasElapsed(TimeSpan.FromHours(hours));
}

public sealed class GetAccessEventRewardRequestState : RequestState
{
    public bool CanRequest => HasElapsed(TimeSpan.FromMinutes(30));
}
