using System.Collections.Concurrent;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Data;

/// <summary>
/// The log of all patch operations. As a component on a loading screen, it displays the progress of the update.
/// </summary>
public sealed class PatchLogger : Component
{
    static readonly ConcurrentQueue<string> logs = []; // Files are checked on background threads.
    static int maxProgress;
    static int currentProgress;

    readonly Label counter = new()
    {
        Width = 640,
        Height = 24,
        Size = 20,
        Pivot = Pivot.TopLeft,
        Align = TextAlign.Left,
    };

    /// <summary>All messages since the program started.</summary>
    public static IReadOnlyCollection<string> Logs => logs;

    public static void Log(object? message)
    {
        logs.Enqueue($"{message}");
        Debug.Log(message);
    }

    public static void LogWarning(object? message)
    {
        logs.Enqueue($"Warning: {message}");
        Debug.LogWarning(message);
    }

    public static void LogError(object? message)
    {
        logs.Enqueue($"Error: {message}");
        Debug.LogError(message);
    }

    public static void ReportMaxProgress(int max) => maxProgress = max;

    public static void ReportProgress(int current) => currentProgress = current;

    protected override void Build() => Object.With(counter.At(-Screen.Width / 2, Screen.Height / 2));

    protected override void Frame() => counter.Text = $"{currentProgress}/{maxProgress}";
}
