using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Velmora.Desktop;

/// <summary>The game server that comes with the game, as a process that ends with this one.</summary>
public sealed class LocalServer : IDisposable
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(5);

    readonly Process process;

    LocalServer(Process process, Uri address) => (this.process, Address) = (process, address);

    public Uri Address { get; }

    /// <summary>Starts it and waits until it listens: the first line that it writes is its address.</summary>
    public static LocalServer Start()
    {
        var start = new ProcessStartInfo(DotNet, [Path.Combine(AppContext.BaseDirectory, "Velmora.Server.dll")])
        {
            RedirectStandardInput = true, // it ends when this closes, however we end
            RedirectStandardOutput = true,
        };
        var process = Process.Start(start)!;
        if (Uri.TryCreate(process.StandardOutput.ReadLine(), UriKind.Absolute, out var address)) return new(process, address);

        process.Dispose();
        throw new StartException("The local server doesn't start. 'dotnet Velmora.Server.dll' in the program's folder shows why.");
    }

    public void Dispose()
    {
        process.StandardInput.Close();
        if (!process.WaitForExit(patience)) process.Kill();
        process.Dispose();
    }

    /// <summary>The command that runs this very program, also where it isn't on the path.</summary>
    public static string DotNet => Path.GetFullPath(Path.Combine(RuntimeEnvironment.GetRuntimeDirectory(), "../../../dotnet"));
}
