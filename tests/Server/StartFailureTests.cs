using System.Net;
using System.Net.Sockets;

namespace Velmora.Tests;

/// <summary>Tests the message with which the server's program ends if it can't start.</summary>
public sealed class StartFailureTests
{
    [Fact]
    public async Task A_chat_port_in_use_is_reported_as_such()
    {
        using var other = new TcpListener(IPAddress.Loopback, 0);
        other.Start();
        int port = ((IPEndPoint)other.LocalEndpoint).Port;

        string? message = await Start($"--ChatPort={port - 30}"); // The chat's last port is the one in use.

        Assert.Contains($"{port}, and one of them is in use", message);
        Assert.Contains("'--ChatPort'", message);
    }

    /// <summary>The chat uses four ports, which are ten apart.</summary>
    [Theory]
    [InlineData("--ChatPort", -1)]
    [InlineData("--ChatPort", 65506)]
    [InlineData("--Port", 70000)]
    public async Task A_port_that_does_not_exist_is_reported_with_its_setting(string setting, int port)
    {
        string? message = await Start($"{setting}={port}");

        Assert.Contains($"port {port}", message);
        Assert.Contains($"'{setting}'", message);
    }

    /// <summary>
    /// Runs the server's program with a setting with which it can't start, and returns the first line of its output.
    /// The complete exception has to be in the file for bug reports.
    /// </summary>
    static async Task<string?> Start(string setting)
    {
        using var folder = new TestFolder();
        using var server = ServerProgram.Start(
            $"--Data={folder.Path}",
            $"--Errors={folder.File("errors.txt")}",
            setting
        );
        string? message = await server.StandardOutput.ReadLineAsync();
        server.StandardInput.Close();
        await server.WaitForExitAsync();

        Assert.Equal(1, server.ExitCode);
        Assert.Contains("   at Velmora.Server.", File.ReadAllText(folder.File("errors.txt")));
        return message;
    }
}
