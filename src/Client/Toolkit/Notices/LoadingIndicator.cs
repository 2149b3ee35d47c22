using Orrik.Host;

namespace Velmora;

/// <summary>The loading indicator of the game. It is visible as long as at least one caller needs it.</summary>
/// <example><code>using var busy = LoadingIndicator.Show(this, delaySec: 1);</code></example>
public sealed partial class LoadingIndicator : Component
{
    static readonly List<Request> requests = [];

    public static LoadingIndicator? Inst
    {
        get => field is { IsAlive: true } ? field : null;
        private set;
    }

    public static bool IsOpen => Inst != null;
    public static bool IsClose => !IsOpen;

    /// <summary>
    /// Shows the indicator until the returned object is disposed, or until the owner is disabled or destroyed.
    /// </summary>
    /// <param name="owner">
    /// Component that needs the indicator, or null if the caller always disposes the returned object.
    /// </param>
    /// <param name="delaySec">
    /// Seconds before the indicator appears. They have no effect while it is already open.
    /// </param>
    public static IDisposable Show(Component? owner, float delaySec)
    {
        var request = new Request(owner);
        // A destroyed owner would never release the indicator.
        if (owner is { IsAlive: false })
            return request;
        requests.Add(request);
        owner?.Own(request);
        if (IsClose)
            Open(delaySec);
        return request;
    }

    static void Open(float delaySec)
    {
        Inst = Template.Create<LoadingIndicator>(WidgetScreen.Inst.RootTrans, active: false);
        Inst.m_indicator.f_WaitingTime = delaySec;
        Inst.Object.Active = true;
    }

    static void Close(Request request)
    {
        bool wasLast = requests.Remove(request) && requests.Count == 0;
        if (wasLast)
            Inst?.Object.Destroy();
    }

    /// <summary>One caller that needs the indicator.</summary>
    sealed class Request(Component? owner) : IDisposable
    {
        public void Dispose()
        {
            owner?.Disown(this);
            Close(this);
        }
    }
}
