using Orrik.Host;

namespace Velmora;

/// <summary>
/// Short messages over every screen: several at once in the middle, and one after another at the bottom. While there is
/// none, it sleeps.
/// </summary>
public sealed partial class Toast : Component
{
    /// <summary>Who has seen one for as long as <see cref="ReadSeconds"/> knows what it says.</summary>
    const double VisibleSeconds = 2;
    const double ReadSeconds = 1.5;
    const double PauseSeconds = 0.5;
    const int MaxMiddleToasts = 8;

    static readonly List<(Component Show, Func<bool>? Runs)> suspensions = [];
    static Toast? instance;

    readonly Queue<ToastContext> middleToastQ = new();
    readonly Queue<BottomToastContext> bottomToastQ = new();
    Routine? bottomToastRoutine;

    /// <summary>Made when it is first asked for.</summary>
    public static Toast Instance =>
        instance is { IsAlive: true } ? instance : instance = Template.Create<Toast>(WidgetScreen.Inst.CameraTrans);

    /// <summary>
    /// As long as this one is on, toasts wait: they would lie over it, and tell too early what it shows.
    /// </summary>
    /// <param name="mustWait">Where it begins before it is on.</param>
    public static void SuspendWhile(Component component, Func<bool>? mustWait = null) =>
        suspensions.Add((component, mustWait));

    static bool IsSuspended
    {
        get
        {
            suspensions.RemoveAll(static suspension => !suspension.Show.IsAlive);
            return suspensions.Exists(static suspension => suspension.Runs?.Invoke() ?? suspension.Show.IsOn);
        }
    }

    public void ShowMiddleToast(string message) => ShowMiddleToast(new ToastContext { Message = message });

    public void ShowMiddleToast(ToastContext context)
    {
        Object.Active = true;
        middleToastQ.Enqueue(context); // a show may begin in this very frame
    }

    public void ShowBottomToast(string title, string message) =>
        ShowBottomToast(new BottomToastContext { Title = title, Message = message });

    public void ShowBottomToast(BottomToastContext context)
    {
        Object.Active = true;
        bottomToastQ.Enqueue(context);
        bottomToastRoutine ??= Run(CR_PresentBottomToast());
    }

    protected override void Frame()
    {
        while (!IsSuspended && middleToastQ.TryDequeue(out var next))
        {
            (FindMiddleToast(next.Message) ?? Template.Create<MiddleToast>(MiddleToastTable.Object)).Show(next);
            if (MiddleToastTable.Object.Children.Count > MaxMiddleToasts)
                MiddleToastTable.Object.Children[0].Destroy();
        }
        if (
            middleToastQ.Count > 0
            || BottomToast.Object.Active
            || bottomToastQ.Count > 0
            || MiddleToastTable.Object.Children.Count > 0
        )
            return;
        Object.Active = false;
    }

    /// <summary>Who presses on and on is told once, for as long as she does.</summary>
    MiddleToast? FindMiddleToast(string message) =>
        MiddleToastTable
            .Object.Children.Select(static child => child.Get<MiddleToast>())
            .FirstOrDefault(toast => toast is { IsAlive: true } && toast.Message == message);

    protected override void Disabled() => bottomToastRoutine = null; // it ends with that

    /// <summary>Switched off with toasts in view, it comes back with those that still wait.</summary>
    protected override void Enabled()
    {
        if (BottomToast.Object.Active)
            BottomToast.PlayOutro();
        if (bottomToastQ.Count > 0)
            bottomToastRoutine ??= Run(CR_PresentBottomToast());
    }

    /// <summary>Real seconds: the game's time may stand still.</summary>
    IEnumerator<object?> CR_PresentBottomToast()
    {
        while (true)
        {
            yield return Wait.Until(() => bottomToastQ.Count > 0 && !IsSuspended);
            var next = bottomToastQ.Dequeue();
            BottomToast.Show(next);
            double start = Clock.RealTime;
            yield return Wait.Until(() => Clock.RealTime >= start + VisibleSeconds || IsSuspended);
            if (Clock.RealTime < start + ReadSeconds)
                bottomToastQ.Enqueue(next); // it comes again after the show
            BottomToast.PlayOutro();
            yield return Wait.RealSeconds(PauseSeconds);
        }
    }
}
