using Velmora.Data.Charts;

namespace Velmora.Gallery;

/// <summary>
/// A play that plays itself, with notes of every kind on six lines. At the moment that the tests draw, one note is hit
/// and another one is held.
/// </summary>
class PlayPage : Page
{
    const int TicksPerBeat = 48;

    readonly SampleGame game = new();
    readonly TestPlayScene scene = new();
    VLScorePlayer player = null!;

    /// <summary>The chart starts when the page opens, so this is also the position in the chart.</summary>
    protected internal override double SecondsBeforeScreenshot => 3.13;

    protected virtual int Lines => 6;

    /// <summary>
    /// The notes as "track:tick:attribute:length". The last two values are optional. The length of a lane corresponds
    /// to 200 ticks.
    /// </summary>
    protected virtual string Notes =>
        "7:290 10:250:0:150 6:326 8:354 9:354 6:382:10 11:410:50 6:426:1:36 7:462:2:36 8:498:2:36 9:436 11:456 10:476:30 9:492 10:554:40";

    protected override void Build()
    {
        VLHostRenderer.DestroyRenderer(immediate: true);
        VLHostRenderer.CreateRenderer();
        VLHostRenderer.PreplayAllNow();
        var renderer = VLHostRenderer.GetInstance()!;
        renderer.m_InGameHostScene = scene;
        renderer.m_InGameCamera.Order = 200; // In front of the night sky of the gallery.
        renderer.SetupIngame(eInGameMode.Quick);
        player = new(
            new SilentScore(),
            new TestPlayConfig { IsAuto = true },
            renderer,
            new() { m_JudgementList = TestJudgement.All },
            new VLInputBase(0, 6),
            new VLInputBase(1, 4)
        )
        {
            m_JudgementList = TestJudgement.All,
        };
        player.Open(new() { Name = "gallery", Score = CreateChart(Notes, Lines) });
        int[] deck = [1, 2, 5, 70];
        renderer.m_CharacterSystem.SetUpCharacters(
            [.. deck.Select(id => new GalleryStar(game.Tables.CharacterManager.GetCharacterBase(id)!))],
            leaderIdx: 0
        );
    }

    protected override void Started()
    {
        player.Play(0);
        VLHostRenderer.GetInstance()!.PlayIntroSequence();
        VLHostRenderer.GetInstance()!.OnStartSong();
    }

    protected override void Frame()
    {
        if (player.State == ScorePlayerBase.STATE.Playing)
        {
            player.Update(mainLoop: true);
            return;
        }
        player.Reset(); // Repeat the chart.
        player.Play(0);
    }

    protected override void Destroyed()
    {
        VLHostRenderer.DestroyRenderer(immediate: false);
        game.Dispose();
    }

    /// <summary>The horizontal position of a note that is hit or held when the page is drawn.</summary>
    protected virtual float HitX => PlayField.TouchX[10];

    protected internal override void Check(Pixels pixels)
    {
        Assert.True(pixels[HitX, PlayField.HitY].Red > 230);
        Assert.True(pixels[-HitX, PlayField.LaneEndY - 60].Red < 230); // No flash covers the notes.
    }

    /// <summary>Creates a chart from notes in the format of <see cref="Notes"/>.</summary>
    internal static MasterScore CreateChart(string notes, int lines)
    {
        var chart = new MasterScore
        {
            InitialTempo = 120,
            PlayTick = 20 * TicksPerBeat,
            PlayTime = 10,
        };
        Add(
            16,
            0,
            new()
            {
                Vel = 127,
                Pan = 64,
                Attr = (byte)lines,
                Dur = 6,
            }
        );
        foreach (string note in notes.Split(' '))
        {
            int[] parts = [.. note.Split(':').Select(int.Parse)];
            Add(
                parts[0],
                parts[1],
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

        void Add(int track, int tick, EventData data)
        {
            if (!chart.Tracks.TryGetValue(track, out var events))
                chart.Tracks[track] = events = new();
            events.Events.Add(
                new()
                {
                    Tick = tick,
                    Type = EventType.Note,
                    Data = data,
                }
            );
        }
    }

    sealed class SilentScore : VLScore
    {
        protected override ScoreSoundBase OnAllocSound() => new ScoreSound();

        protected override void OnOpen(ScoreLoadData loadData) { }

        protected override void OnReset() { }

        protected override void OnClose() { }

        protected override void OnUpdate(long currentTimeMs) { }
    }
}

/// <summary>A play with four lines in the center.</summary>
sealed class PlayCenterPage : PlayPage
{
    protected override int Lines => 4;
    protected override float HitX => PlayField.TouchX[14];
    protected override string Notes =>
        "12:290:10 14:260:1:94 15:354:2:44 13:333 12:368 13:402:30 12:435:0:60 15:435:0:60 14:465 13:524 14:524";
}

/// <summary>A play with two lines, each of which has one circle.</summary>
sealed class PlayForwardPage : PlayPage
{
    protected override int Lines => 2;
    protected override string Notes => "4:290 1:335:9:66 4:344:50 4:390 1:446 4:446 1:490:10 4:510:40";
}
