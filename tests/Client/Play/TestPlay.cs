using Orrik.Host;
using Velmora.Data.Charts;

namespace Velmora.Tests;

/// <summary>
/// A play without graphics. Its chart is written as "track:tick:attribute:duration" for each note; the last two can be
/// omitted if they are 0 and 6. The tempo is 120 beats per minute, so a beat of 48 ticks takes half a second.
/// </summary>
/// <remarks>
/// Notes that last longer than 6 ticks are held. The attribute 1 starts a slide, 2 continues it, and 9 is a vibrato. 10,
/// 30 and 50 are flicks to the left, up and to the right. The super flicks 20 and 40 turn the left or the right side of
/// the field, and 60 and 70 turn both together.
/// </remarks>
sealed class TestPlay : IDisposable
{
    readonly double frameMs;
    double currentMs;

    public TestPlay(string notes, int lines = 6, double framesPerSecond = 1000, Action<VLProgram>? prepare = null)
        : this(CreateChart(notes, lines), framesPerSecond, prepare) { }

    /// <param name="prepare">Changes the rules before the chart is opened.</param>
    public TestPlay(MasterScore chart, double framesPerSecond = 1000, Action<VLProgram>? prepare = null)
    {
        frameMs = 1000 / framesPerSecond;
        Chart = chart;
        Player = new(Score, Config, Gear, Program, new VLInputBase(0, 6), new VLInputBase(1, 4))
        {
            m_JudgementList = TestJudgement.All,
        };
        // The music is always in sync with the play.
        Score.Song.Position = () => (Player.CurMsTime - ScoreSound.OutputLatencyMs) / 1000f;
        prepare?.Invoke(Program);
        Player.Open(new() { Name = "test", Score = chart });
    }

    public GameHost Host { get; } = GameHost.CreateForTests();
    public MasterScore Chart { get; }
    public TestScore Score { get; } = new();
    public TestPlayConfig Config { get; } = new();
    public TestGear Gear { get; } = new();
    public VLProgram Program { get; } = new() { m_JudgementList = TestJudgement.All };
    public VLScorePlayer Player { get; }

    /// <summary>All judgements in their order, as "track judgement combo".</summary>
    public string Judgements =>
        string.Join(", ", Gear.Judgements.Select(static hit => $"{hit.Track} {hit.Judgement} {hit.Combo}"));

    public static MasterScore CreateChart(string notes, int lines = 6, params (int Tick, float Tempo)[] tempos)
    {
        var chart = new MasterScore
        {
            InitialTempo = 120,
            PlayTick = 100_000,
            PlayTime = 1000,
        };
        chart.Instruments[1] = new() { InsNo = 1, Name = "song.opus" };
        Add(
            16,
            0,
            EventType.Note,
            new()
            {
                Ins = 1,
                Vel = 127,
                Pan = 64,
                Attr = (byte)lines,
                Dur = 6,
            }
        );
        foreach (var (tick, tempo) in tempos)
            Add(16, tick, EventType.Tempo, new() { Tempo = tempo });
        foreach (string note in notes.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            int[] parts = [.. note.Split(':').Select(int.Parse)];
            Add(
                parts[0],
                parts[1],
                EventType.Note,
                new()
                {
                    Vel = 127,
                    Pan = 64,
                    Attr = (byte)parts.ElementAtOrDefault(2),
                    Dur = (ushort)(parts.Length > 3 ? parts[3] : 6),
                }
            );
        }
        return chart;

        void Add(int track, int tick, EventType type, EventData data)
        {
            if (!chart.Tracks.TryGetValue(track, out var events))
                chart.Tracks[track] = events = new();
            events.Events.Add(
                new()
                {
                    Tick = tick,
                    Type = type,
                    Data = data,
                }
            );
        }
    }

    public TestPlay Play(uint tick = 0)
    {
        Player.Play(tick);
        currentMs = Player.CurMsTime;
        return this;
    }

    /// <summary>Runs the play up to a time in milliseconds. The last frame is shortened to end exactly there.</summary>
    public TestPlay AdvanceTo(double ms)
    {
        while (currentMs < ms && Player.State == ScorePlayerBase.STATE.Playing)
            Step(Math.Min(frameMs, ms - currentMs));
        return this;
    }

    public void Step(double ms)
    {
        currentMs += ms;
        Host.Step(ms / 1000);
        Player.Update(mainLoop: true);
    }

    /// <summary>Touches a lane in the frame at this time, and returns the ID of the finger.</summary>
    /// <param name="offsetX">Horizontal distance from the center of the lane.</param>
    public int Press(double ms, uint track, float offsetX = 0)
    {
        AdvanceTo(ms - frameMs);
        int finger = Touches.Press(TestGear.GetHitPosition(track) + new System.Numerics.Vector2(offsetX, 0));
        AdvanceTo(ms);
        return finger;
    }

    public void Move(double ms, int finger, uint track, float offsetX = 0)
    {
        AdvanceTo(ms - frameMs);
        Touches.Move(finger, TestGear.GetHitPosition(track) + new System.Numerics.Vector2(offsetX, 0));
        AdvanceTo(ms);
    }

    public void Release(double ms, int finger)
    {
        AdvanceTo(ms - frameMs);
        Touches.Release(finger);
        AdvanceTo(ms);
    }

    public void Tap(double ms, uint track) => Release(ms + 2 * frameMs, Press(ms, track));

    public void Dispose() => Host.Dispose();
}

sealed class TestScore : VLScore
{
    public TestSong Song { get; } = new();

    protected override ScoreSoundBase OnAllocSound() => new ScoreSound();

    protected override void OnOpen(ScoreLoadData loadData) =>
        (Sounds[ScoreSound.BGM_INS_ID] as ScoreSound)?.SetAudio(Song);

    protected override void OnReset() { }

    protected override void OnClose() { }

    protected override void OnUpdate(long currentTimeMs) { }
}

/// <summary>
/// Music whose position is set by the test. Records the positions at which it was started or to which it jumped.
/// </summary>
sealed class TestSong : IScoreAudio
{
    public List<float> StartPositions { get; } = [];
    public Func<float> Position { get; set; } = static () => 0;

    public bool IsValid => true;
    public bool IsPlaying { get; private set; }
    public bool IsPaused => !IsPlaying;
    public bool IsStopped => !IsPlaying;
    public float PlayTimeInSec => Position();

    public bool Play(float volume, float pan, float seekOffsetInSec, bool loop)
    {
        StartPositions.Add(seekOffsetInSec);
        IsPlaying = true;
        return true;
    }

    public bool Seek(float offsetInSec)
    {
        StartPositions.Add(offsetInSec);
        return true;
    }

    public void Pause() => IsPlaying = false;

    public void Resume() => IsPlaying = true;

    public void Stop() => IsPlaying = false;

    public void SetVolume(float volume) { }

    public void Close() { }
}
