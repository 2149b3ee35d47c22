using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Closes popups some time after they have opened.</summary>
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

    /// <summary>Starts the timer of a popup. Called when it opens.</summary>
    public void StartTimer(Popup popup)
    {
        foreach (var entry in popups)
            if (entry.Popup == popup)
                entry.DueTime = Clock.Time + entry.WaitTime;
    }

    public void Clear() => popups.Clear();

    IEnumerator<object?> WaitClose()
    {
        while (popups.Count > 0)
        {
            yield return Wait.EndOfFrame;
            while (popups.Find(static entry => Clock.Time >= entry.DueTime) is { } expired)
            {
                popups.Remove(expired);
                if (!expired.Popup.IsAlive)
                    continue;
                expired.Popup.Close();
                Log.TryRun(() => expired.Finished?.Invoke(), $"{expired.Popup}, closed by itself");
            }
        }
        running = false;
    }

    sealed record PopupData(Popup Popup, double WaitTime, Action? Finished)
    {
        /// <summary>The time at which the popup closes; infinite until it opens.</summary>
        public double DueTime { get; set; } = double.PositiveInfinity;
    }
}
