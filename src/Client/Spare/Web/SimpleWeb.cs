using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Downloads texts from the web. The player can't do anything else until the download has ended.</summary>
public static class SimpleWeb
{
    const float IndicatorDelaySeconds = 1;

    /// <param name="callback">Called with true and the text, or with false and an error message.</param>
    public static void Get(string url, Action<bool, string> callback) =>
        RoutineTaskManager.AddTask(Fetch(url, callback));

    static IEnumerator<object?> Fetch(string url, Action<bool, string> callback)
    {
        using var busy = LoadingIndicator.Show(null, IndicatorDelaySeconds);
        using var locked = InputLock.Acquire();
        Debug.Log($"SimpleWeb Get: {WebLog.RemoveQuery(url)}");
        var response = Platform.Http.Send(new(url));
        yield return response;
        bool hasSucceeded = !response.IsExtError();
        Debug.Log(hasSucceeded ? "SimpleWeb Recv" : $"SimpleWeb Error: {response.GetExtErrorString()}");
        callback(hasSucceeded, hasSucceeded ? response.Text : response.GetExtErrorString());
    }
}
