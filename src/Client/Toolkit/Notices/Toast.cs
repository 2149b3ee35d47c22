using Orrik.Host;

namespace Velmora;

/// <summary>
/// Short messages above every screen: several at a time in the middle, and one after another at the bottom. The object
/// is inactive while there are none.
/// </summary>
public sealed partial class Toast : Component
{
    /// <summary>Seconds for which a toast at the bottom is visible.</summary>
    const double VisibleSeconds = 2;

    /// <summary>
    /// Seconds after which a toast at the bottom counts as read. If it has to be hidden earlier, it is shown again.
    /// </summary>
    const double ReadSeconds = 1.5;

    /// <summary>Seconds between two toasts at the bottom.</summary>
    const double PauseSeconds = 0.5;
    const int MaxMiddleToasts = 8;

    static readonly List<(Component Component, Func<bool>? MustWait)> suspensions = [];
    static Toast? instance;

    readonly Queue<ToastContext> middleToastQ = new();
    readonly Queue<BottomToastContext> bottomToastQ = new();
    Routine? bottomToastRoutine;

    /// <summary>The only instance, which is created on first use.</summary>
    public static Toast Instance
    {
        get
        {
            if (instance is not { IsAlive: true })
                instance = Template.Create<Toast>(WidgetScreen.Inst.CameraTrans);
            return instance;
        }
    }

    /// <summary>The object that contains all toasts, or null if there has not been a toast yet.</summary>
    public static SceneObject? ToastObject => instance is { IsAlive: true } toast ? toast.Object : null;

    /// <summary>
    /// Postpones all toasts while a component is active. They would cover what it shows, or reveal it too early.
    /// </summary>
    /// <param name="component">Usually a full-screen animation.</param>
    /// <param name="mustWait">
    /// Returns whether toasts have to wait. By default, they wait while the component is active.
    /// </param>
    public static void SuspendWhile(Component component, Func<bool>? mustWait = null) =>
        suspensions.Add((component, mustWait));

    static bool IsSuspended
    {
        get
        {
            suspensions.RemoveAll(static suspension => !suspension.Component.IsAlive);
            return suspensions.Exists(static suspension => suspension.MustWait?.Invoke() ?? suspension.Component.IsOn);
        }
    }

    public void ShowMiddleToast(string message) => ShowMiddleToast(new ToastContext { Message = message });

    public void ShowMiddleToast(ToastContext context)
    {
        Object.Active = true;
        // Wait for Frame() even if nothing postpones toasts now: an animation may start in this very frame.
        middleToastQ.Enqueue(context);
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
        bool isMiddleEmpty = middleToastQ.Count == 0 && MiddleToastTable.Object.Children.Count == 0;
        bool isBottomEmpty = bottomToastQ.Count == 0 && !BottomToast.Object.Active;
        if (isMiddleEmpty && isBottomEmpty)
            Object.Active = false;
    }

    /// <summary>
    /// Returns the visible toast with this message, if there is one. It is shown longer instead of adding the same
    /// message again.
    /// </summary>
    MiddleToast? FindMiddleToast(string message) =>
        MiddleToastTable
            .Object.Children.Select(static child => child.Get<MiddleToast>())
            .FirstOrDefault(toast => toast is { IsAlive: true } && toast.Message == message);

    // The routine ends together with its object.
    protected override void Disabled() => bottomToastRoutine = null;

    /// <summary>Continues with the waiting toasts if the object was made inactive while toasts were visible.</summary>
    protected override void Enabled()
    {
        if (BottomToast.Object.Active)
            BottomToast.PlayOutro();
        if (bottomToastQ.Count > 0)
            bottomToastRoutine ??= Run(CR_PresentBottomToast());
    }

    /// <summary>Waits in real time, because the clock of the game may be paused.</summary>
    IEnumerator<object?> CR_PresentBottomToast()
    {
        while (true)
        {
            yield return Wait.Until(() => bottomToastQ.Count > 0 && !IsSuspended);
            var next = bottomToastQ.Dequeue();
            BottomToast.Show(next);
            double start = Clock.RealTime;
            yield return Wait.Until(() => Clock.RealTime >= start + VisibleSeconds || IsSuspended);
            // The player could not read it, so show it again later.
            if (Clock.RealTime < start + ReadSeconds)
                bottomToastQ.Enqueue(next);
            BottomToast.PlayOutro();
            yield return Wait.RealSeconds(PauseSeconds);
        }
    }
}
