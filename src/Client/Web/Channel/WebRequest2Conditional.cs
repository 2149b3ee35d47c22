using System.Text.Json.Serialization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Adds commands that are only sent at certain times or intervals. Each method returns a callback that the caller
/// invokes after the reply. Only then does the next interval start, so a failed request is repeated next time.
/// </summary>
public sealed class WebRequest2Conditional(WebRequest2 request)
{
    const int DefaultHours = 24;

    /// <summary>Reads the intervals from the tables. Null until the tables are loaded.</summary>
    public static IConfigMapper? ConfigMapper { get; set; }

    /// <summary>
    /// Requests the reward for playing at noon or in the evening if it is available now and was not requested recently.
    /// </summary>
    /// <param name="callbackAlways">
    /// Called with the text of the reply, or immediately with null if no command was added.
    /// </param>
    /// <returns>The callback to invoke with the text of the reply, or null if no command was added.</returns>
    public Action<string?>? getAccessEventReward(Action<string?>? callbackAlways)
    {
        var state = GameStateManager.Instance.GetState<GetAccessEventRewardRequestState>();
        int sequence = Clock.Now.Hour switch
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

    /// <summary>
    /// Requests that the server checks which collection groups are complete, if the last check was some hours ago.
    /// </summary>
    /// <param name="callback">The callback to invoke after the reply, or null if no command was added.</param>
    public WebRequest2 refreshCollectionGroupAchievement(out Action? callback)
    {
        callback = null;
        var state = GameStateManager.Instance.GetState<RefreshCollectionGroupAchiecementRequestState>();
        int hours = ConfigMapper?.GetConfigValue("COLLECTION_GROUP_REFRESH_HOUR", DefaultHours) ?? DefaultHours;
        if (!state.CanRequest(hours))
            return request;
        callback = state.MarkRequested;
        return request.refreshCollectionGroupAchievement();
    }
}

/// <summary>Stores when a command was last sent, by the clock of this device.</summary>
public abstract class RequestState : PersistentState
{
    public DateTime LastRequestTime { get; set; }

    /// <summary>
    /// Returns whether enough time has passed since the last request. If the clock was set back, the last request may
    /// lie in the future. The time until then counts in the same way, so that the command is not blocked for long.
    /// </summary>
    protected bool HasElapsed(TimeSpan time) => (Clock.Now - LastRequestTime).Duration() >= time;

    /// <summary>Stores the current time as that of the last request.</summary>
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
    [JsonIgnore]
    public bool CanRequest => HasElapsed(TimeSpan.FromMinutes(30));
}
