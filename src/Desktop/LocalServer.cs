using System.Diagnostics;
using System.Runtime.InteropServices;
using Velmora.Server;

namespace Velmora.Desktop;

/// <summary>The game server that comes with the game, as a process that ends with this one.</summary>
public sealed class LocalServer : IDisposable
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(5);

    readonly Process process;

    LocalServer(Process process, Uri address, byte[] webKey) => (this.process, Address, WebKey) = (process, address, webKey);

    public Uri Address { get; }

    /// <summary>What game and server share to hide what they tell each other.</summary>
    public byte[] WebKey { get; }

    /// <summary>Starts it and waits until it listens: the first line that it writes is its address.</summary>
    /// <param name="options">The game's own; the server understands those that concern it.</param>
    public static LocalServer Start(params string[] options)
    {
        var start = new ProcessStartInfo(DotNet, [Path.Combine(AppContext.BaseDirectory, "Velmora.Server.dll"), .. options, "--WithGame=true"])
        {
            RedirectStandardInput = true, // it ends when this closes, however we end
            RedirectStandardOutput = true,
        };
        var process = Process.Start(start)!;
        if (Uri.TryCreate(process.StandardOutput.ReadLine(), UriKind.Absolute, out var address)) return new(process, address, ServerSettings.Read(options).ReadKey());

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
