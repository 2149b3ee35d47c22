/*
 * Plays a generated, very dense chart in the real game scene and measures single frames of it.
 * SetUp loads the tables, prepares a player, swaps the chart in the play data and steps the host
 * until the song is running. Both benchmarks then move that same song forward, one with the
 * drawing calls and one without, so their difference is the cost of drawing. Nothing rewinds the
 * song, which is why the chart must outlast all measured frames.
 */
using BenchmarkDotNet.Attributes;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;
using Velmora.Data.Charts;
using Velmora.Tests;

namespace Velmora.Speed;

/// <summary>
/// Measures a frame of a song in the story, with 60 visible notes, 24 hits per second, stars, skills and all displays.
/// Target: less than 8 ms, half of a 60th of a second. The drawing calls are only recorded, because a window executes
/// them on the graphics card.
/// </summary>
[MemoryDiagnoser]
// The number of frames is limited, because the measurement must end before the song does.
[SimpleJob(warmupCount: 3, iterationCount: 10, invocationCount: 640)]
public class PlaySpeed
{
    const int MusicTrack = 16;
    /// <summary>
    /// 96 / 4 gives 24 notes per second.
    /// </summary>
    const int TicksPerNote = 4;
    /// <summary>
    /// 120 beats per minute are 2 per second, so a beat has 48 ticks.
    /// </summary>
    const int TicksPerSecond = 96; // At 120 beats per minute.
    /// <summary>
    /// 60,000 / 96 = 625 s. The 13 iterations of 640 frames take about 139 s at 60 frames per
    /// second.
    /// </summary>
    const int ChartTicks = 60_000;

    GameHost host = null!;

    [GlobalSetup]
    public void SetUp()
    {
        Platform.Resources = new FolderResources(
            Repository.GeneratedContent,
            Directory.CreateTempSubdirectory("velmora-").FullName
        );
        // SceneDriver makes each host.Step run the scenes. Without it the loop below, which waits
        // for the song, would not end.
        host = GameHost.CreateForTests(static () =>
        {
            Template.Create<RoutineTaskManager>();
            Template.Create<ServerTimeHelper>();
            Template.Create<SceneDriver>();
        });
        var tables = new VL2DataManager();
        var player = new VL2UserManager();
        tables.Load(new(TableFormat.Csv, Repository.File("content/tables")));
        PlayerDependencySetup.Connect(player, tables);
        DependencySetup.Connect(tables, player);
        player.User.SetUserAsset(new() { Level = 1 });
        player.DeckManager.SetDummyCharacter(
            [1, 2, 220, 70],
            StatType.TapNote,
            useOriginalDeck: false,
            useMaxLevel: true
        );

        VLHostRenderer.CreateRenderer();
        VLHostRenderer.PreplayAllNow();
        // Nobody touches the screen here, so auto play must make the hits that the check at the
        // end of SetUp counts.
        VLHostRenderer.GetInstance()!.Config.SetAutoPlayModeDebug(true);
        var stage = new StageData(new UserStage(), tables.QuickPlayManager.GetAllStageList()[0]);
        var key = new StageKey
        {
            StageMode = StageModeType.MainQuest,
            StageSubMode = StageSubModeType.MainQuest_Normal,
            StageId = stage.StageBase.StageId,
        };
        var play = InGameDataMaker.GetInGameData(key, stage, 10_000, "");
        using var chart = new MemoryStream();
        B2File.Write(chart, CreateDenseChart());
        // Only the chart is replaced, and this must happen before the scene receives the play
        // data.
        play.PTData = chart.ToArray();
        SceneManager.Open(
            [new InGameScene()],
            GameDefine.ENUM_SCENE_INGAME,
            new InGameSceneParam
            {
                StageKey = key,
                InGameData = play,
                SelectedStageData = stage,
            }
        );
        // The pattern also fails while LD is still null, so the loop waits through loading.
        while (
            SceneManager.GetCurrentScene() is not InGameScene { LD.m_ScorePlayer.State: ScorePlayerBase.STATE.Playing }
        )
            host.Step();
        // At 60 frames per second this is 10 s. Notes start after 1 s, so about 9 × 24 = 216 are
        // due, well above the 100 that the check asks for.
        for (int i = 0; i < 600; i++)
            Frame();
        if (((InGameScene)SceneManager.GetCurrentScene()!).LD!.m_ScorePlayer.m_AwesomePerfectCount < 100)
            throw new InvalidOperationException("The song is not being played, so there is nothing to measure.");
    }

    [Benchmark]
    public void FrameWithoutDrawing() => host.Step();

    [Benchmark]
    public void Frame()
    {
        host.Step();
        using var recorder = new SKPictureRecorder();
        host.Draw(recorder.BeginRecording(SKRect.Create(Screen.Width, Screen.Height)), Screen.Width, Screen.Height);
        // The picture holds native memory, so it is released in each frame.
        recorder.EndRecording().Dispose();
    }

    static MasterScore CreateDenseChart()
    {
        var chart = new MasterScore
        {
            InitialTempo = 120,
            PlayTick = ChartTicks,
            PlayTime = ChartTicks / (float)TicksPerSecond,
        };
        chart.Instruments[1] = new() { InsNo = 1, Name = "dense.opus" };
        Add(MusicTrack, tick: 0, attribute: 6); // With six lines, which have the tracks 6 to 11.
        // Notes go to the six lines in turn, so each line gets one every 24 ticks, or 0.25 s. The
        // last is at tick 96 + 4,999 × 4 = 20,092, after about 209 s.
        for (int i = 0; i < 5000; i++)
            Add(6 + i % 6, TicksPerSecond + i * TicksPerNote, attribute: 0);
        return chart;

        void Add(int track, int tick, byte attribute)
        {
            // The first note of a track creates its list. Callers add notes in rising tick order,
            // so each list is sorted.
            if (!chart.Tracks.TryGetValue(track, out var events))
                chart.Tracks[track] = events = new();
            // Only the music event uses instrument 1, the entry set in Instruments above.
            events.Events.Add(
                new()
                {
                    Tick = tick,
                    Type = EventType.Note,
                    Data = new()
                    {
                        Ins = (ushort)(track == MusicTrack ? 1 : 0),
                        Vel = 127,
                        Pan = 64,
                        Attr = attribute,
                        Dur = 6,
                    },
                }
            );
        }
    }

    /// <summary>Updates the scenes in each frame, as the game does.</summary>
    sealed class SceneDriver : Component
    {
        protected override void Frame() => SceneManager.Run(SceneManager.RUN_T.Main);

        protected override void LateFrame() => SceneManager.Run(SceneManager.RUN_T.Post);
    }
}
