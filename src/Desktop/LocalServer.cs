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
    readonly Task<Uri> address;

    volatile bool isDisposed;

    LocalServer(string[] options)
    {
        this.options = options;
        Process = StartProcess(options);
        address = Task.Run(() => ReadAddress(Process));
        _ = Task.Run(KeepAlive);
    }

    /// <summary>Waits until the server accepts connections, and returns its address.</summary>
    /// <exception cref="StartException">The server can't start. Its own explanation is the message.</exception>
    public Uri Address => address.GetAwaiter().GetResult();

    /// <summary>The current server process.</summary>
    internal Process Process { get; private set; }

    /// <summary>
    /// The key with which the game and the server encrypt their messages. It exists once the server has an
    /// <see cref="Address"/>.
    /// </summary>
    public byte[] WebKey => ServerSettings.Read(options).ReadKey();

    /// <summary>Starts the server without waiting until it accepts connections.</summary>
    /// <param name="options">Command-line options of the game. The server uses those that it knows.</param>
    public static LocalServer Start(params string[] options) => new(options);

    public void Dispose()
    {
        Task.WaitAny(address); // Don't interrupt the start. Unlike Wait, this doesn't throw if it has failed.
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

    static Process StartProcess(IEnumerable<string> options)
    {
        var server = Path.Combine(AppContext.BaseDirectory, "Velmora.Server");
        // A game that was published with its own runtime has no "dotnet" command.
        string[] command = File.Exists(DotNet) ? [DotNet, $"{server}.dll"] : [server];
        var startInfo = new ProcessStartInfo(command[0], [.. command[1..], .. options, "--WithGame=true"])
        {
            // The server ends when its input is closed, which happens even if the game crashes.
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        };
        return Process.Start(startInfo)!;
    }

    /// <summary>
    /// Reads the first line of a server process: its address, or the reason why the server can't start.
    /// </summary>
    static Uri ReadAddress(Process process)
    {
        var line = process.StandardOutput.ReadLine();
        if (Uri.TryCreate(line, UriKind.Absolute, out var address) && address.Scheme == Uri.UriSchemeHttp)
            return address;
        throw new StartException(
            line ?? "The local server doesn't start. 'Velmora.Server' in the program's folder shows why."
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
        int port = (await address).Port;
        var portOption = string.Create(CultureInfo.InvariantCulture, $"--Port={port}");
        while (true)
        {
            await Process.WaitForExitAsync();
            // A signal often ends both processes: leave the game time to dispose this object.
            await Task.Delay(restartDelay);
            if (isDisposed)
                return;
            Log.Warn("The local server has ended and is being restarted.");
            var process = StartProcess([.. options, portOption]);
            try
            {
                ReadAddress(process);
                ReplaceProcess(process);
            }
            catch (StartException error)
            {
                Stop(process);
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
