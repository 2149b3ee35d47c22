using Orrik.Host;
using Velmora.Content.Charts;
using Velmora.Data;
using Velmora.Data.Charts;
using static Velmora.VLScoreEvent;

namespace Velmora.Tests;

/// <summary>Plays every sample chart to its end on the real playing field, with the real judgement rules.</summary>
public sealed class ChartTests : IDisposable
{
    static readonly Dictionary<string, ChartFile> charts = new ChartFolder(Repository.Content)
        .ReadAll()
        .ToDictionary(static file => file.Name);

    readonly GameHost host = GameHost.CreateForTests();

    public void Dispose()
    {
        VLHostRenderer.DestroyRenderer(immediate: true);
        host.Dispose();
    }

    public static TheoryData<string> Names => [.. charts.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void Every_chart_can_be_played_with_keys_or_with_one_finger_per_side(string name)
    {
        var play = new RealPlay();
        play.Renderer.SetEffectorSet([
            .. Enumerable
                .Range(0, (int)EffectorType.Max)
                .Select(static type => new EffectorSet { type = (EffectorType)type }),
        ]);
        foreach (double frames in new[] { 24.0, 60, 144 })
        {
            PlayWithoutMiss(play, name, frames, "keys", static play => new KeyboardPlayer(play.Player));
            PlayWithoutMiss(play, name, frames, "fingers", static play => new TouchPlayer(play.Player));
        }
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void Auto_play_hits_every_note_of_a_chart_perfectly(string name)
    {
        var play = new RealPlay();
        play.Config.IsAuto = true;
        PlayWithoutMiss(play, name, 60, "auto play", static _ => null);
        Assert.Equal(play.Player.m_OriginalTotalHitCount, play.Player.m_OriginalAwesomePerfectCount);
        Assert.Equal(GetMaxCombo(name), play.Player.m_OriginalTotalHitCount);
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void Exact_key_presses_score_the_same_at_any_frame_rate(string name)
    {
        var scores = new List<(int, uint)>();
        foreach (double frames in new[] { 24.0, 60, 144 })
        {
            var play = new RealPlay();
            play.Player.m_Program.SetCharacters(CreateDeck(950), 0);
            PlayWithoutMiss(
                play,
                name,
                frames,
                "exact keys",
                static play => new KeyboardPlayer(play.Player, maxDeviationMs: 0)
            );
            scores.Add((play.Player.m_Program.GetScore(), play.Player.m_OriginalAwesomePerfectCount));
            VLHostRenderer.DestroyRenderer(immediate: true);
        }
        Assert.Equal(GetMaxCombo(name), scores[0].Item2);
        Assert.Single(scores.Distinct());
    }

    /// <summary>The stars of a new deck earn 950 points per note, fully trained ones 2,400.</summary>
    [Theory]
    [InlineData("easy", 950, "S")]
    [InlineData("expert", 950, "B")]
    [InlineData("expert", 2400, "SS")]
    public void Harder_charts_need_better_stars_for_the_same_grade(string difficulty, int value, string grade)
    {
        var play = new RealPlay();
        play.Player.m_Program.SetCharacters(CreateDeck(value), 0);
        PlayWithoutMiss(play, $"oblivion_{difficulty}", 60, "keys", static play => new KeyboardPlayer(play.Player));
        var goals = File.ReadLines(Repository.File("content/tables/Song/vl2_bt_song_pattern.csv"))
            .Select(static line => line.Split(','))
            .Single(row => row[1] == "5" && row[2].Equals(difficulty, StringComparison.OrdinalIgnoreCase))[4..];
        string[] grades = ["none", "C", "B", "A", "S", "SS"];
        int reachedGoals = goals.Count(goal => play.Player.m_Program.GetScore() >= int.Parse(goal));
        Assert.Equal(grade, grades[reachedGoals]);
    }

    /// <summary>
    /// The chart contains swings between all kinds of lanes. Notes only appear on the lanes that the player has.
    /// </summary>
    [Fact]
    public void Players_who_miss_a_swing_soon_see_notes_again()
    {
        const string name = "glass_weather_hard";
        var file = charts[name];
        var play = new RealPlay();
        play.Config.IsAuto = true;
        foreach (var swings in file.Chart.Notes.Where(static note => note.IsSwing).GroupBy(static note => note.Step))
        {
            Open(play, name, ChartBuilder.Build(file.Chart, file.Score));
            foreach (var note in SimulatedPlayer.GetNotes(play.Player))
                if (note.IsDirectionNote && note.Tick == swings.Key * Chart.StepTicks)
                    note.State = eNoteState.Broken;
            while (play.Player.State == ScorePlayerBase.STATE.Playing)
                play.Step();
            Assert.InRange(play.Player.m_OriginalTotalHitCount, 0.85 * GetMaxCombo(name), GetMaxCombo(name));
            play.Player.Close();
        }
    }

    static List<IVLCharacter?> CreateDeck(int value) =>
        [
            .. Enumerable
                .Range((int)StatType.TapNote, 4)
                .Select(ownStat => new TestStar { Performance = stat => (int)stat == ownStat ? value : 0 }),
        ];

    /// <summary>Returns the highest possible combo, from which the score goals in the tables are calculated.</summary>
    static uint GetMaxCombo(string name) =>
        (uint)NoteCounts.FromChart(ChartBuilder.Build(charts[name].Chart, charts[name].Score)).Combo;

    /// <summary>Plays a chart to its end, and fails if a note was missed.</summary>
    /// <param name="frames">Frames per second.</param>
    /// <param name="input">Kind of input, for the error message.</param>
    /// <param name="createPlayer">Creates the player who hits the notes. Returns null for auto play.</param>
    void PlayWithoutMiss(
        RealPlay play,
        string name,
        double frames,
        string input,
        Func<RealPlay, SimulatedPlayer?> createPlayer
    )
    {
        var scorePlayer = play.Player;
        if (scorePlayer.State != ScorePlayerBase.STATE.Closed)
            scorePlayer.Close();
        play.FramesPerSecond = frames;
        Open(play, name, ChartBuilder.Build(charts[name].Chart, charts[name].Score));
        var simulatedPlayer = createPlayer(play);
        var errors = new List<string>();
        uint missCount = 0;
        while (scorePlayer.State == ScorePlayerBase.STATE.Playing)
        {
            simulatedPlayer?.RunUntil(scorePlayer.CurMsTime + 1000 / frames);
            play.Step();
            if (scorePlayer.m_OriginalBreakCount != missCount)
                errors.Add($"a miss at {FormatPosition(scorePlayer.CurTick)}");
            missCount = scorePlayer.m_OriginalBreakCount;
        }
        errors.AddRange(
            SimulatedPlayer
                .GetNotes(scorePlayer)
                .Where(static note => !note.IsHitEnd && !VLPatternValidator.IsRepeatedSwing(note.RawEvent))
                .Select(static note => $"no hit at {FormatPosition(note.Tick)}")
        );
        Assert.True(
            errors.Count == 0,
            $"{name}, {input} at {frames} frames per second: {string.Join(", ", errors.Take(10))}"
        );
    }

    void Open(RealPlay play, string name, MasterScore chart)
    {
        play.Player.Open(new() { Name = name, Score = chart });
        // Wait until the field has turned to the lanes of the chart.
        for (int i = 0; i < 15; i++)
            host.Step();
        play.Play();
    }

    static string FormatPosition(uint tick) => ChartText.FormatPosition((int)tick / Chart.StepTicks);
}
