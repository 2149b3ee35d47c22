using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Velmora.Tests;

/// <summary>Runs the server's program as a process of its own, as the game does.</summary>
static class ServerProgram
{
    /// <summary>
    /// Starts the program. It ends when its input is closed. The first line of its output is its address, or the reason
    /// why it can't start.
    /// </summary>
    public static Process Start(params string[] options)
    {
        var startInfo = new ProcessStartInfo(
            Path.Combine(RuntimeEnvironment.GetRuntimeDirectory(), "../../../dotnet"),
            [Path.Combine(AppContext.BaseDirectory, "Velmora.Server.dll"), .. options, "--WithGame=true"]
        )
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        return Process.Start(startInfo)!;
    }
}
