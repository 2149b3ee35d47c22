using System.Diagnostics;
using System.Runtime.InteropServices;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Desktop;

namespace Velmora.Tests;

public sealed partial class GameTests : IDisposable
{
    const int Width = 1600, Height = 900, Terminate = 15;
    const double Tolerance = 0.0005; // edges of letters, and the mouse

    static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    readonly VirtualScreen screen = new(Width, Height);
    readonly DirectoryInfo player = Directory.CreateTempSubdirectory("player-");

    public void Dispose()
    {
        screen.Dispose();
        player.Delete(recursive: true);
    }

    /// <summary>The whole game as a player starts it: what the screen shows is compared with the same picture drawn without a window.</summary>
    [Fact]
    public void Its_window_shows_that_the_server_answers()
    {
        using var expected = Draw();
        using var game = Start();
        try
        {
            double difference = 1;
            for (var waited = Stopwatch.StartNew(); difference > Tolerance && waited.Elapsed < patience && !game.HasExited; Thread.Sleep(200))
            {
                using var seen = screen.Read();
                difference = Difference(seen, expected);
            }
            Save(screen.Read());
            Assert.True(difference <= Tolerance, $"{difference:P2} of the window's pixels are wrong: see artifacts/Window.png.");

            Assert.Equal(0, Send(game.Id, Terminate));
            Assert.True(game.WaitForExit(patience));
            Assert.Equal(0, game.ExitCode);
        }
        finally
        {
            if (!game.HasExited) game.Kill();
        }
    }

    Process Start()
    {
        var start = new ProcessStartInfo(LocalServer.DotNet, [Path.Combine(AppContext.BaseDirectory, "Velmora.Desktop.dll")]);
        foreach (var (name, value) in (ReadOnlySpan<(string, string)>)
            [("DISPLAY", screen.Name), ("SDL_VIDEO_DRIVER", "x11"), ("SDL_AUDIO_DRIVER", "dummy"), ("XDG_DATA_HOME", player.FullName)])
            start.Environment[name] = value;
        return Process.Start(start)!;
    }

    static SKBitmap Draw()
    {
        using var host = GameHost.ForTests(width: Width, height: Height);
        Machine.Http = new ScriptedHttp { Reply = static _ => new HttpReply().Answer(200, []) };
        VL2Settings.ServerURL = "http://server/";
        SceneObject.Root.Add<RoutineTaskManager>();
        Template.Create<FirstPicture>(host.Ui);
        for (int i = 0; i < 3; i++) host.Step(); // it is created, starts, and hears of the server
        using var picture = host.Snapshot();
        return SKBitmap.FromImage(picture);
    }

    /// <summary>The share of pixels that anybody would see as another colour.</summary>
    static double Difference(SKBitmap a, SKBitmap b)
    {
        var (one, other) = (a.Pixels, b.Pixels);
        int wrong = 0;
        for (int i = 0; i < one.Length; i++)
            if (Math.Abs(one[i].Red - other[i].Red) + Math.Abs(one[i].Green - other[i].Green) + Math.Abs(one[i].Blue - other[i].Blue) > 90) wrong++;
        return (double)wrong / one.Length;
    }

    static void Save(SKBitmap picture)
    {
        using var file = File.Create(Path.Combine(AppContext.BaseDirectory, "../../../Window.png"));
        using (picture) picture.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    [LibraryImport("libc", EntryPoint = "kill")]
    private static partial int Send(int process, int signal);
}
