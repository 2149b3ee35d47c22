using BenchmarkDotNet.Attributes;
using Orrik.Host;
using SkiaSharp;
using Velmora.Tests;

namespace Velmora.Speed;

/// <summary>A frame of a play with so many notes in sight, without the filling of pixels: at most half of a 60th of a second, and no garbage.</summary>
[MemoryDiagnoser]
public class PlaySpeed
{
    const int Lanes = 6, TicksInSight = 310;

    readonly SKCanvas nowhere = new SKNoDrawCanvas(Screen.Width, Screen.Height);
    RealPlay play = null!;
    GameHost host = null!;

    [Params(60, 540)]
    public int Notes { get; set; }

    [GlobalSetup]
    public void Make()
    {
        host = GameHost.ForTests();
        play = new();
        play.Open(string.Join(' ', Enumerable.Range(0, Notes).Select(i => $"{6 + i % Lanes}:{960 + i * TicksInSight / Notes}:{(i % 4 == 0 ? 10 : 0)}")), Lanes).Play();
        play.To(9_990); // all of them have just come in sight
        play.Player.Pause();
    }

    /// <summary>Paused, so that each measures the same moment.</summary>
    [Benchmark]
    public void Frame()
    {
        host.Step();
        play.Player.Update(mainLoop: true);
        host.Draw(nowhere, Screen.Width, Screen.Height);
    }
}
