using System.Collections.Concurrent;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Data;

/// <summary>The log of everything that has to do with patches. As a component it shows how far the update is.</summary>
public sealed class PatchLogger : Component
{
    static readonly ConcurrentQueue<string> logs = []; // files are checked beside the frames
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

    /// <summary>Every line since the program began.</summary>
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
