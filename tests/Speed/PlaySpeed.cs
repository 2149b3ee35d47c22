using BenchmarkDotNet.Attributes;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;
using Velmora.Data.Charts;

namespace Velmora.Speed;

/// <summary>
/// A frame of a song with 60 notes in sight and 24 hits a second, with all displays: less than 8 ms, half a 60th of a second.
/// The window draws with the graphics card; here a small picture is drawn without one.
/// </summary>
[MemoryDiagnoser]
public class PlaySpeed
{
    const int Width = Screen.Width / 4, Height = Screen.Height / 4, Step = 4, Length = 60_000;

    readonly SKSurface sheet = SKSurface.Create(new SKImageInfo(Width, Height));
    readonly UIInGame_PerformanceSet earned = new();
    readonly UIInGame_SkillSystem skills = new();
    readonly UIInGame_LeaderSkillGauge_Circle leaderRing = new();
    readonly UIInGame_Quest mission = new();
    GameHost host = null!;
    int frame;

    [GlobalSetup]
    public void Open()
    {
        var folder = Directory.CreateTempSubdirectory("velmora-").FullName;
        Machine.Resources = new FolderResources(folder, folder);
        Directory.CreateDirectory($"{ContentFolders.BuiltIn}/Tables");
        File.WriteAllText($"{ContentFolders.BuiltIn}/Tables/judgement.csv", "SCORE,LIFEGAUGE,LEADERSKILLGAUGE,JUDGMENT_MS_TIME_DELTA\n0,0,0,150\n0.3,0,0,110\n0.7,1,0,80\n1,2,0,50\n");
        var file = Path.Combine(folder, "dense.orrik");
        using (var stream = File.Create(file)) B2File.Write(stream, DenseChart());
        StandAloneScene.m_CommandLineArgs = ["", "dense", "0", file, folder];
        VL2Settings.StartScene = GameDefine.ENUM_SCENE_STANDALONE;

        host = GameHost.ForTests(StartupStandAlone.Begin);
        while (SceneManager.GetCurrentScene() is not PTFileViewerScene { m_ScorePlayer.State: ScorePlayerBase.STATE.Playing }) host.Step();
        host.Ui.With(earned, skills, leaderRing, mission); // the viewer has no stars
        for (int slot = 0; slot < 4; slot++) skills.SetSkillType(slot, null, null, isOneTime: false);
        mission.Initialize(visible: true);
        Keys.Press(Key.Space);
        Keys.Release(Key.Space);
        for (int i = 0; i < 600; i++) Frame();
    }

    [Benchmark]
    public void Rules()
    {
        frame++;
        earned.SetPerformance(frame % 4, frame);
        skills.SetSkillGauge(frame % 4, frame % 100 / 100f);
        leaderRing.SetLeaderSkillGauge(frame % 100, 0, 100);
        mission.SetCurrentCombo((uint)frame);
        host.Step();
    }

    [Benchmark]
    public void Frame()
    {
        Rules();
        host.Draw(sheet.Canvas, Width, Height);
    }

    static MasterScore DenseChart()
    {
        var chart = new MasterScore { InitialTempo = 120, PlayTick = Length, PlayTime = Length / 96f };
        chart.Instruments[1] = new() { InsNo = 1, Name = "dense.opus" };
        Add(16, 0, 6);
        for (int i = 0; i < 5000; i++) Add(6 + i % 6, 96 + i * Step, 0);
        return chart;

        void Add(int track, int tick, byte attribute)
        {
            if (!chart.Tracks.TryGetValue(track, out var events)) chart.Tracks[track] = events = new();
            events.Events.Add(new() { Tick = tick, Type = EventType.Note, Data = new() { Ins = (ushort)(track == 16 ? 1 : 0), Vel = 127, Pan = 64, Attr = attribute, Dur = 6 } });
        }
    }
}
