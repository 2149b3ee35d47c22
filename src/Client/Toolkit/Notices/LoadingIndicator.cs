using Orrik.Host;

namespace Velmora;

/// <summary>The one busy mark of the game. It stays as long as anybody still waits.</summary>
/// <example><code>using var busy = LoadingIndicator.Show(this, 1);</code></example>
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
    /// Asks for the mark until the answer is disposed of, or its owner is switched off or goes. It appears after the
    /// delay of whoever came first.
    /// </summary>
    public static IDisposable Show(Component? owner, float delaySec)
    {
        var request = new Request(owner);
        if (owner is { IsAlive: false })
            return request; // nobody would give it back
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
        if (!requests.Remove(request) || requests.Count > 0)
            return;
        Inst?.Object.Destroy();
    }

    sealed class Request(Component? owner) : IDisposable
    {
        public void Dispose()
        {
            owner?.Disown(this);
            Close(this);
        }
    }
}
