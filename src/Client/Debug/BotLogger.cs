using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Writes the log of the bot, with one file per hour.</summary>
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

    /// <summary>Opens the file of the current hour, unless it is open already. An existing file is continued.</summary>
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

    /// <summary>Closes the file. The next line opens it again.</summary>
    public void Dispose()
    {
        sw?.Dispose();
        sw = null;
    }
}
