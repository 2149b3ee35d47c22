using Orrik.Host;

namespace Velmora.Tests;

/// <summary>
/// A play with the real playing field and keyboard input, at 120 beats per minute. Charts are written as for
/// <see cref="TestPlay"/>.
/// </summary>
sealed class RealPlay
{
    readonly TestScore score = new();

    public RealPlay()
    {
        VLHostRenderer.CreateRenderer();
        VLHostRenderer.PreplayAllNow();
        Renderer = VLHostRenderer.GetInstance()!;
        Renderer.m_InGameHostScene = Scene;
        score.Song.Position = () => (Player!.CurMsTime - ScoreSound.OutputLatencyMs) / 1000f;
        Player = new(
            score,
            Config,
            Renderer,
            new() { m_JudgementList = TestJudgement.All },
            new VLInputBase(0, 6),
            new VLInputBase(1, 4)
        )
        {
            m_JudgementList = TestJudgement.All,
        };
        var keys = new KeyboardPlayInput { Player = Player, TouchAreas = Renderer.m_TouchUnit };
        keys.Object.Parent = Renderer.Object;
    }

    public GameHost Host => GameHost.Current!;
    public VLHostRenderer Renderer { get; }
    public TestPlayScene Scene { get; } = new();
    public TestPlayConfig Config { get; } = new();
    public VLScorePlayer Player { get; }
    public double FramesPerSecond { get; set; } = 60;

    public RealPlay Open(string notes, int lines)
    {
        Player.Open(new() { Name = "test", Score = TestPlay.CreateChart(notes, lines) });
        Renderer.PlayIntroSequence();
        // Wait until the field has opened and turned to the lanes of the chart.
        for (int i = 0; i < 15; i++)
            Host.Step(0.1);
        return this;
    }

    public void Play()
    {
        Renderer.OnStartSong();
        Player.Play(0);
    }

    public void Step()
    {
        Host.Step(1 / FramesPerSecond);
        Player.Update(mainLoop: true);
    }

    public void AdvanceTo(double ms)
    {
        while (Player.CurMsTime < ms)
            Step();
    }

    /// <summary>Presses keys in the frame that starts at this time.</summary>
    public void PressAt(double ms, params Key[] keys)
    {
        AdvanceTo(ms - 1000 / FramesPerSecond);
        foreach (var key in keys)
            Keys.Press(key);
        Step();
    }

    /// <summary>Presses a key at exactly this time, which may lie within a frame.</summary>
    public void PressWithin(double ms, Key key)
    {
        AdvanceTo(ms - 1000 / FramesPerSecond);
        Keys.Press(key, Clock.FrameStartTime + (ms - Player.CurMsTime) / 1000);
        Step();
    }

    public void Release(params Key[] keys)
    {
        foreach (var key in keys)
            Keys.Release(key);
    }
}
