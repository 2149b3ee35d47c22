using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Writes what the bot sees, to a file for each hour.</summary>
public sealed class BotLogger : IDisposable
{
    DateTime lastTime;
    StreamWriter? sw;

    public static BotLogger Instance { get; } = new();

    public void Log(string text)
    {
        BeginFile();
        sw?.WriteLine(string.Create(CultureInfo.InvariantCulture, $"[{Clock.Now:G}] {text}"));
        sw?.Flush();
        Debug.Log($"[BOT] {text}");
    }

    /// <summary>A start in the same hour goes on in its file.</summary>
    public void BeginFile()
    {
        var now = Clock.Now;
        if (sw != null && (now.Date, now.Hour) == (lastTime.Date, lastTime.Hour))
            return;
        lastTime = now;
        sw?.Dispose();
        Directory.CreateDirectory(PathHelper.DocumentRootPath);
        sw = new(
            string.Create(
                CultureInfo.InvariantCulture,
                $"{PathHelper.DocumentRootPath}/BotLog_{now:yyyy-MM-dd_HH}.txt"
            ),
            append: true
        );
    }

    /// <summary>The next line opens its file anew.</summary>
    public void Dispose()
    {
        sw?.Dispose();
        sw = null;
    }
}
