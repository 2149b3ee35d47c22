using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Orrik.Host;
using Velmora.Server;

namespace Velmora.Desktop;

/// <summary>
/// Runs the game server that comes with the game, as a process that ends together with the game. If the server ends
/// earlier, it is restarted at the same address.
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

    /// <summary>The current server process.</summary>
    internal Process Process { get; private set; }

    /// <summary>The key with which the game and the server encrypt their messages.</summary>
    public byte[] WebKey { get; }

    /// <summary>Starts the server and waits until it accepts connections.</summary>
    /// <param name="options">Command-line options of the game. The server uses those that it knows.</param>
    /// <exception cref="StartException">The server can't start. Its own explanation is the message.</exception>
    public static LocalServer Start(params string[] options) => new(options);

    public void Dispose()
    {
        lock (processLock)
        {
            isDisposed = true;
            Stop(Process);
        }
    }

    /// <summary>
    /// Full path of the "dotnet" command that runs this program, which need not be on the PATH. The runtime is in the
    /// folder "shared/Microsoft.NETCore.App/VERSION" beside the command.
    /// </summary>
    public static string DotNet =>
        Path.GetFullPath(Path.Combine(RuntimeEnvironment.GetRuntimeDirectory(), "../../../dotnet"));

    /// <summary>
    /// Starts a server process and reads its first line: the address, or the reason why the server can't start.
    /// </summary>
    static (Process Process, Uri Address) StartProcess(IEnumerable<string> options)
    {
        var startInfo = new ProcessStartInfo(
            DotNet,
            [Path.Combine(AppContext.BaseDirectory, "Velmora.Server.dll"), .. options, "--WithGame=true"]
        )
        {
            // The server ends when its input is closed, which happens even if the game crashes.
            RedirectStandardInput = true,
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

    /// <summary>Restarts the server whenever it has ended, until this object is disposed.</summary>
    async Task KeepAlive()
    {
        var port = string.Create(CultureInfo.InvariantCulture, $"--Port={Address.Port}");
        while (true)
        {
            await Process.WaitForExitAsync();
            // A signal often ends both processes: leave the game time to dispose this object.
            await Task.Delay(restartDelay);
            if (isDisposed)
                return;
            Log.Warn("The local server has ended and is being restarted.");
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
