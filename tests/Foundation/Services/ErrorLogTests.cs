using Orrik.Foundation;
using Orrik.Host;
using Debug = Orrik.Foundation.Debug;

namespace Velmora.Tests;

public sealed class ErrorLogTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("errors-");

    string ErrorFile => Path.Combine(folder.FullName, "errors.txt");

    public void Dispose() => folder.Delete(recursive: true);

    sealed class UnavailableTerminal : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("No space left on device");
    }

    /// <summary>The log is off in this test.</summary>
    [Fact]
    public void Each_exception_is_written_once()
    {
        using (new ErrorLog(ErrorFile, usesTerminal: false))
        {
            for (int frame = 0; frame < 1000; frame++)
            {
                Log.TryRun(() => throw new InvalidOperationException($"Frame {frame}"), "the first screen");
                Log.TryRun(static () => throw new InvalidOperationException("Another place"), "the second screen");
                foreach (string name in (string[])["deck", "song"])
                    Log.TryRun(() => throw new KeyNotFoundException($"No {name}"), "a request");
            }
        }
        Log.Error(new InvalidOperationException("Too late"), "a closed log");

        string text = File.ReadAllText(ErrorFile);
        Assert.Equal(2, text.Split("InvalidOperationException: ").Length - 1);
        Assert.Contains("the first screen: System.InvalidOperationException: Frame 0\n   at ", text);
        Assert.Contains("the second screen: ", text);
        Assert.Equal(2, text.Split("KeyNotFoundException: No ").Length - 1);
    }

    /// <summary>The game starts its server again and again if it can't start.</summary>
    [Fact]
    public void A_program_that_fails_like_the_previous_one_writes_nothing()
    {
        for (int start = 0; start < 3; start++)
        {
            using var errorLog = new ErrorLog(ErrorFile, usesTerminal: false);
            errorLog.Write(new IOException("The port is in use"), "The server can't start");
        }

        Assert.Equal(1, File.ReadAllText(ErrorFile).Split("The port is in use").Length - 1);
    }

    /// <summary>The terminal may be closed while the game runs, or its output may go to a full disk.</summary>
    [Fact]
    public void An_unavailable_terminal_does_not_end_the_game()
    {
        var terminal = Console.Error;
        Console.SetError(new UnavailableTerminal());
        Log.Sink = static (_, text) => Console.Error.WriteLine(text);
        try
        {
            using var errorLog = new ErrorLog(ErrorFile);
            Log.TryRun(static () => throw new InvalidOperationException("A mistake"), "a frame");
        }
        finally
        {
            Log.Sink = null;
            Console.SetError(terminal);
        }
        Assert.Contains("A mistake", File.ReadAllText(ErrorFile));
    }

    [Fact]
    public void Logins_and_keys_are_hidden()
    {
        string token = Convert.ToHexStringLower(new byte[32]);
        using (new ErrorLog(ErrorFile, usesTerminal: false))
            Debug.LogException(new KeyNotFoundException($"The key '{token}' is missing."));

        Assert.Contains("The key '***' is missing.", File.ReadAllText(ErrorFile));
    }

    [Fact]
    public void The_file_keeps_the_latest_exceptions_and_stays_small()
    {
        for (int start = 0; start < 10; start++)
        {
            using var errorLog = new ErrorLog(ErrorFile, usesTerminal: false);
            for (int i = 0; i < 200; i++)
                errorLog.Write(new InvalidOperationException($"{start}-{i} {new string('x', 2000)}"), "a test");
        }

        string text = File.ReadAllText(ErrorFile);
        Assert.InRange(text.Length, 50_000, 110_000);
        Assert.StartsWith("\n--- ", text);
        Assert.Contains("9-99 ", text);
        Assert.DoesNotContain("0-0 ", text);
    }
}
