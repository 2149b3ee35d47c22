using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Orrik.Host;
using Velmora.Server;

namespace Velmora.Desktop;

/// <summary>
/// The game server that comes with the game, as a process that ends with this one. When it dies before, another takes
/// its place at the same address.
/// </summary>
public sealed class LocalServer : IDisposable
{
    static readonly TimeSpan exitTimeout = TimeSpan.FromSeconds(5);
    static readonly TimeSpan restartDelay = TimeSpan.FromSeconds(1);

    readonly string[] options;
    readonly Lock processLock = new();

    volatile bool isDisposed;

    LocalServer(string[] options)
    {
        this.options = options;
        (Process, Address) = StartProcess(options);
        WebKey = ServerSettings.Read(options).ReadKey();
        _ = Task.Run(KeepAlive);
    }

    public Uri Address { get; }

    /// <summary>The one that listens now.</summary>
    internal Process Process { get; private set; }

    /// <summary>What game and server share to hide what they tell each other.</summary>
    public byte[] WebKey { get; }

    /// <summary>Starts it and waits until it listens. Where it can't start, the exception has its own words.</summary>
    /// <param name="options">The game's own; the server understands those that concern it.</param>
    public static LocalServer Start(params string[] options) => new(options);

    public void Dispose()
    {
        lock (processLock)
        {
            isDisposed = true;
            Stop(Process);
        }
    }

    /// <summary>The command that runs this very program, also where it isn't on the path.</summary>
    public static string DotNet =>
        Path.GetFullPath(Path.Combine(RuntimeEnvironment.GetRuntimeDirectory(), "../../../dotnet"));

    /// <summary>The first line that it writes is its address, or why it has none.</summary>
    static (Process Process, Uri Address) StartProcess(IEnumerable<string> options)
    {
        var startInfo = new ProcessStartInfo(
            DotNet,
            [Path.Combine(AppContext.BaseDirectory, "Velmora.Server.dll"), .. options, "--WithGame=true"]
        )
        {
            RedirectStandardInput = true, // it ends when this closes, however we end
            RedirectStandardOutput = true,
        };
        var process = Process.Start(startInfo)!;
        var line = process.StandardOutput.ReadLine();
        if (Uri.TryCreate(line, UriKind.Absolute, out var address) && address.Scheme == Uri.UriSchemeHttp)
            return (process, address);

        Stop(process);
        throw new StartException(
            line ?? "The local server doesn't start. 'dotnet Velmora.Server.dll' in the program's folder shows why."
        )
        {
            IsShownInWindow = true,
        };
    }

    static void Stop(Process process)
    {
        process.StandardInput.Close();
        if (!process.WaitForExit(exitTimeout))
            process.Kill();
        process.Dispose();
    }

    async Task KeepAlive()
    {
        var port = string.Create(CultureInfo.InvariantCulture, $"--Port={Address.Port}");
        while (true)
        {
            await Process.WaitForExitAsync();
            await Task.Delay(restartDelay); // a signal often ends both
            if (isDisposed)
                return;
            Log.Warn("The local server has ended and is started anew.");
            try
            {
                ReplaceProcess(StartProcess([.. options, port]).Process);
            }
            catch (StartException error)
            {
                Log.Error(error.Message);
            }
        }
    }

    void ReplaceProcess(Process newProcess)
    {
        lock (processLock)
        {
            if (isDisposed)
                Stop(newProcess);
            else
                Process = newProcess;
        }
    }
}
