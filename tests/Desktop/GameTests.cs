using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Orrik.Host;
using SkiaSharp;
using Velmora.Desktop;

namespace Velmora.Tests;

public sealed partial class GameTests : IDisposable
{
    const int Width = 1600;
    const int Height = 900;
    const int InterruptSignal = 2;
    const int TerminationSignal = 15;
    const int ContinueSignal = 18;
    const int StopSignal = 19;

    /// <summary>Allowed fraction of different pixels, for the edges of letters and the mouse pointer.</summary>
    const double Tolerance = 0.0005;

    static readonly TimeSpan timeout = TimeSpan.FromSeconds(60);

    readonly VirtualScreen screen = new(Width, Height);
    readonly DirectoryInfo playerFolder = Directory.CreateTempSubdirectory("player-");

    /// <summary>Whether the X server supports OpenGL 3.3 with GLX. Otherwise, programs need EGL.</summary>
    bool supportsGlx = true;

    string LogPath => Path.Combine(playerFolder.FullName, "log");

    public void Dispose()
    {
        screen.Dispose();
        playerFolder.Delete(recursive: true);
    }

    /// <summary>Compares the contents of the window with the same scene rendered without a window.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void A_window_shows_the_rendered_scene(bool withGlx)
    {
        supportsGlx = withGlx;
        using var expected = RenderExpected();
        using var program = Start("Desktop.Tests.dll", playerFolder.FullName);
        try
        {
            double difference = 1;
            WaitUntil(
                program,
                () =>
                {
                    using var actual = screen.ReadPixels();
                    difference = GetDifference(actual, expected);
                    return difference <= Tolerance;
                }
            );
            Save(screen.ReadPixels());
            Assert.True(
                difference <= Tolerance,
                $"{difference:P2} of the window's pixels are wrong: see artifacts/Window.png."
            );
        }
        finally
        {
            program.Kill();
        }
    }

    /// <summary>
    /// During a slow frame, the program reads key presses much later than they happen. The test presses the key several
    /// times, because the computer itself may delay some of the presses.
    /// </summary>
    [Fact]
    public void Keys_keep_the_time_at_which_they_were_pressed()
    {
        const int delayMs = 500;
        var delays = new ConcurrentQueue<int>();
        using var program = Start("Desktop.Tests.dll", playerFolder.FullName);
        program.OutputDataReceived += (_, line) => delays.Enqueue(int.Parse(line.Data ?? "0"));
        program.BeginOutputReadLine();
        try
        {
            WaitUntil(
                program,
                () =>
                {
                    screen.TapKey('a', delayMs);
                    return delays.Any(IsExpected);
                }
            );
            Assert.Contains(delays, IsExpected);
        }
        finally
        {
            program.Kill();
        }

        static bool IsExpected(int delay) => delay is >= delayMs and <= 2 * delayMs;
    }

    /// <summary>
    /// Starts the whole game as players do. It has to start its server, log in, pause after it was stopped for a while,
    /// and end after a termination signal.
    /// </summary>
    [Fact]
    public void The_game_starts_logs_in_pauses_and_quits_after_a_signal()
    {
        using var game = Start("Velmora.Desktop.dll", "--Log", LogPath);
        try
        {
            WaitUntil(game, () => ReadLog().Contains("LOGIN SUCCESS HANDLER"));
            Assert.Contains("LOGIN SUCCESS HANDLER", ReadLog());

            Assert.Equal(0, SendSignal(game.Id, StopSignal));
            Thread.Sleep(TimeSpan.FromSeconds(4));
            Assert.Equal(0, SendSignal(game.Id, ContinueSignal));
            WaitUntil(game, () => ReadLog().Contains("SetPause(False -> True)"));
            Assert.Contains("SetPause(False -> True)", ReadLog());

            Assert.Equal(0, SendSignal(game.Id, TerminationSignal));
            Assert.True(game.WaitForExit(timeout));
            Assert.Equal(0, game.ExitCode);
        }
        finally
        {
            if (!game.HasExited)
                game.Kill();
        }
    }

    /// <summary>
    /// Starts the game that "./release" has created. It has to bring its own runtime, server, content and decoder,
    /// because the computers of players may lack them.
    /// </summary>
    [Fact]
    public void The_release_contains_everything_that_the_game_needs()
    {
        var folder = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../release"));
        var program = Path.Combine(folder, "velmora-peak");
        Assert.True(File.Exists(program), "Create the release first: ./release");
        using var game = Start(new ProcessStartInfo(program, ["--Log", LogPath]));
        try
        {
            WaitUntil(game, () => ReadLog().Contains("LOGIN SUCCESS HANDLER"));
            Assert.Contains("LOGIN SUCCESS HANDLER", ReadLog());
            var loadedFiles = File.ReadAllText($"/proc/{game.Id}/maps");
            Assert.Contains(Path.Combine(folder, "game/libcoreclr.so"), loadedFiles);
            Assert.Contains(Path.Combine(folder, "game/libopusfile.so.0"), loadedFiles);
            Assert.Contains(Path.Combine(folder, "game/libicuuc.so."), loadedFiles);
        }
        finally
        {
            game.Kill();
        }
    }

    /// <summary>
    /// Ctrl+C in a terminal ends the server, too. If the game still waits for its address, it must not report an error.
    /// </summary>
    [Fact]
    public void An_interrupt_ends_the_game_while_its_server_is_starting()
    {
        // The server waits for the content of this pipe, because it expects its key there.
        var keyFile = Path.Combine(playerFolder.FullName, "velmora-peak/server/server.json");
        Directory.CreateDirectory(Path.GetDirectoryName(keyFile)!);
        Assert.Equal(0, CreatePipe(keyFile, Convert.ToInt32("600", 8)));
        using var game = Start("Velmora.Desktop.dll");
        try
        {
            // The server is the first one. SDL may start others.
            string children = "";
            WaitUntil(game, () => (children = File.ReadAllText($"/proc/{game.Id}/task/{game.Id}/children")) != "");
            int server = int.Parse(children.Split(' ')[0]);
            Thread.Sleep(TimeSpan.FromSeconds(2)); // The time in which the window is created.

            Assert.Equal(0, SendSignal(game.Id, InterruptSignal));
            Assert.Equal(0, SendSignal(server, InterruptSignal));

            Assert.True(game.WaitForExit(TimeSpan.FromSeconds(10)));
            Assert.Equal(128 + InterruptSignal, game.ExitCode);
        }
        finally
        {
            if (!game.HasExited)
                game.Kill(entireProcessTree: true);
        }
    }

    /// <summary>Waits until the condition is met, the program has ended or the time is over.</summary>
    static void WaitUntil(Process program, Func<bool> condition)
    {
        var stopwatch = Stopwatch.StartNew();
        while (!condition() && stopwatch.Elapsed < timeout && !program.HasExited)
            Thread.Sleep(200);
    }

    string ReadLog()
    {
        if (!File.Exists(LogPath))
            return "";
        using var reader = new StreamReader(
            new FileStream(LogPath, FileMode.Open, FileAccess.Read, FileShare.ReadWrite)
        );
        return reader.ReadToEnd();
    }

    Process Start(string program, params string[] arguments) =>
        Start(
            new ProcessStartInfo(LocalServer.DotNet, [Path.Combine(AppContext.BaseDirectory, program), .. arguments])
        );

    Process Start(ProcessStartInfo startInfo)
    {
        startInfo.RedirectStandardOutput = true;
        startInfo.Environment["DISPLAY"] = screen.Name;
        startInfo.Environment["SDL_VIDEO_DRIVER"] = "x11";
        startInfo.Environment["SDL_AUDIO_DRIVER"] = "dummy";
        startInfo.Environment["XDG_DATA_HOME"] = playerFolder.FullName;
        if (!supportsGlx)
            startInfo.Environment["LIBGL_ALWAYS_INDIRECT"] = "1";
        return Process.Start(startInfo)!;
    }

    static SKBitmap RenderExpected()
    {
        using var host = GameHost.CreateForTests(StillPicture.Show, Width, Height);
        host.Step();
        using var picture = host.Snapshot();
        return SKBitmap.FromImage(picture);
    }

    /// <summary>Returns the fraction of pixels whose colors differ visibly.</summary>
    static double GetDifference(SKBitmap first, SKBitmap second)
    {
        // Sum of the differences between the red, green and blue components.
        const int maxInvisibleDistance = 90;
        var firstPixels = first.Pixels;
        var secondPixels = second.Pixels;
        int differentPixels = 0;
        for (int i = 0; i < firstPixels.Length; i++)
        {
            int distance =
                Math.Abs(firstPixels[i].Red - secondPixels[i].Red)
                + Math.Abs(firstPixels[i].Green - secondPixels[i].Green)
                + Math.Abs(firstPixels[i].Blue - secondPixels[i].Blue);
            if (distance > maxInvisibleDistance)
                differentPixels++;
        }
        return (double)differentPixels / firstPixels.Length;
    }

    static void Save(SKBitmap picture)
    {
        using var file = File.Create(Path.Combine(AppContext.BaseDirectory, "../../../Window.png"));
        using (picture)
            picture.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    [LibraryImport("libc", EntryPoint = "mkfifo", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int CreatePipe(string path, int mode);

    [LibraryImport("libc", EntryPoint = "kill")]
    private static partial int SendSignal(int process, int signal);
}
