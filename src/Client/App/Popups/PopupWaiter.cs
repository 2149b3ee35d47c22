using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Closes popups some time after they opened.</summary>
sealed class PopupWaiter
{
    readonly List<PopupData> popups = [];
    bool running;

    public void Add(Popup popup, double waitTime, Action? finished)
    {
        popups.Add(new(popup, waitTime, finished));
        if (running)
            return;
        running = true;
        RoutineTaskManager.AddTask(WaitClose());
    }

    /// <summary>From now on its time runs.</summary>
    public void StartTimer(Popup popup)
    {
        foreach (var one in popups)
            if (one.Popup == popup)
                one.Due = Clock.Time + one.WaitTime;
    }

    public void Clear() => popups.Clear();

    IEnumerator<object?> WaitClose()
    {
        while (popups.Count > 0)
        {
            yield return Wait.EndOfFrame;
            while (popups.Find(static one => Clock.Time >= one.Due) is { } due)
            {
                popups.Remove(due);
                if (!due.Popup.Alive)
                    continue;
                due.Popup.Close();
                Log.Guard(() => due.Finished?.Invoke(), $"{due.Popup}, closed by itself");
            }
        }
        running = false;
    }

    sealed record PopupData(Popup Popup, double WaitTime, Action? Finished)
    {
        /// <summary>Never, until it opens.</summary>
        public double Due { get; set; } = double.PositiveInfinity;
    }
}
