using BenchmarkDotNet.Attributes;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora.Speed;

/// <summary>
/// Measures an idle frame with everything that runs in each frame. Target: at most 83 µs (0.5 % of a 60th of a second),
/// and nothing is allocated.
/// </summary>
[MemoryDiagnoser]
public class IdleFrameSpeed
{
    GameHost host = null!;

    [GlobalSetup]
    public void Open()
    {
        host = Lobby.Open();
        TaskScheduler.Instance.RegisterScheduledTask(static () => { }, 1);
    }

    [Benchmark]
    public void Frame() => host.Step();
}

/// <summary>
/// Measures ten seconds of the lobby, including drawing. Target: without input, it takes at most 40 % of the time at
/// the full frame rate.
/// </summary>
[ShortRunJob]
public class IdleLobbySpeed
{
    const int Width = Screen.Width / 4;
    const int Height = Screen.Height / 4;

    readonly SKSurface surface = SKSurface.Create(new SKImageInfo(Width, Height));
    GameHost host = null!;

    [GlobalSetup]
    public void Open() => host = Lobby.Open();

    [Benchmark(Baseline = true)]
    public void FullRate() => RunTenSeconds(fullRate: true);

    [Benchmark]
    public void Idle() => RunTenSeconds(fullRate: false);

    void RunTenSeconds(bool fullRate)
    {
        VariableFrameController.Current!.OverrideFrameRate(fullRate);
        host.Step();
        if (!fullRate)
            Lobby.Advance(host, 3); // The game stays at the full rate for the first seconds after a touch.
        for (double end = Clock.Time + 10; Clock.Time < end; )
        {
            host.Step(1 / host.FrameRate);
            host.Draw(surface.Canvas, Width, Height);
        }
    }
}

static class Lobby
{
    /// <summary>Starts the game and opens the lobby. Returns when all loading and animations have finished.</summary>
    public static GameHost Open()
    {
        var tables = Directory.CreateTempSubdirectory("velmora-");
        Directory.CreateDirectory(Path.Combine(tables.FullName, "String"));
        foreach (var name in (ReadOnlySpan<string>)["ui", "popup"])
            File.WriteAllText(Path.Combine(tables.FullName, $"String/{name}_strings_cn.csv"), "id\n");
        TableSource.Current = new(TableFormat.Csv, tables.FullName);
        VL2Settings.StartScene = GameDefine.ENUM_SCENE_MAIN;
        var host = GameHost.CreateForTests(Startup.Begin);
        Advance(host, 5);
        tables.Delete(recursive: true);
        return host;
    }

    public static void Advance(GameHost host, double seconds)
    {
        for (double end = Clock.Time + seconds; Clock.Time < end; )
            host.Step();
    }
}
