using Orrik.Host;

namespace Velmora;

/// <summary>The one busy mark of the game. It stays as long as anybody still waits.</summary>
/// <example><code>using var busy = LoadingIndicator.Show(this, 1);</code></example>
public sealed partial class LoadingIndicator : Component
{
    static readonly List<Mark> waiting = [];

    public static LoadingIndicator? Inst
    {
        get => field is { Alive: true } ? field : null;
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
        var mark = new Mark(owner);
        if (owner is { Alive: false })
            return mark; // nobody would give it back
        waiting.Add(mark);
        owner?.Own(mark);
        if (IsClose)
            Open(delaySec);
        return mark;
    }

    static void Open(float delaySec)
    {
        Inst = Template.Create<LoadingIndicator>(WidgetScreen.Inst.RootTrans, active: false);
        Inst.m_indicator.f_WaitingTime = delaySec;
        Inst.Object.Active = true;
    }

    static void Close(Mark mark)
    {
        if (!waiting.Remove(mark) || waiting.Count > 0)
            return;
        Inst?.Object.Destroy();
    }

    sealed class Mark(Component? owner) : IDisposable
    {
        public void Dispose()
        {
            owner?.Disown(this);
            Close(this);
        }
    }
}
