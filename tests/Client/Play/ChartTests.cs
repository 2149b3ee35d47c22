using Orrik.Host;
using Velmora.Content.Charts;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Plays every sample chart to its end, on the real field and before the real judges.</summary>
public sealed class ChartTests : IDisposable
{
    static readonly Dictionary<string, ChartFile> charts = new ChartFolder(Repository.Content)
        .All()
        .ToDictionary(static file => file.Name);

    readonly GameHost host = GameHost.ForTests();

    public void Dispose()
    {
        VLHostRenderer.DestroyRenderer(immediate: true);
        host.Dispose();
    }

    public static TheoryData<string> Names => [.. charts.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void A_chart_is_cleared_by_keys_alone_and_by_one_finger_a_side(string name)
    {
        var play = new RealPlay();
        play.Renderer.SetEffectorSet([
            .. Enumerable
                .Range(0, (int)EffectorType.Max)
                .Select(static type => new EffectorSet { type = (EffectorType)type }),
        ]);
        foreach (double frames in new[] { 24.0, 60, 144 })
        {
            Clear(play, name, frames, "keys", static play => new KeyHands(play.Player));
            Clear(play, name, frames, "fingers", static play => new FingerHands(play.Player));
        }
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void The_game_itself_plays_a_chart_without_a_fault(string name)
    {
        var play = new RealPlay();
        play.Config.IsAuto = true;
        Clear(play, name, 60, "the game", static _ => null);
        Assert.Equal(play.Player.m_OriginalTotalHitCount, play.Player.m_OriginalAwesomePerfectCount);
        Assert.Equal(ComboOf(name), play.Player.m_OriginalTotalHitCount);
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void Flawless_keys_score_the_same_at_any_frame_rate(string name)
    {
        var scores = new List<(int, uint)>();
        foreach (double frames in new[] { 24.0, 60, 144 })
        {
            var play = new RealPlay();
            play.Player.m_Program.SetCharacters(DeckOf(950), 0);
            Clear(play, name, frames, "exact keys", static play => new KeyHands(play.Player, unsureMs: 0));
            scores.Add((play.Player.m_Program.GetScore(), play.Player.m_OriginalAwesomePerfectCount));
            VLHostRenderer.DestroyRenderer(immediate: true);
        }
        Assert.Equal(ComboOf(name), scores[0].Item2);
        Assert.Single(scores.Distinct());
    }

    /// <summary>The stars of a new deck give 950 points a note, grown ones 2,400.</summary>
    [Theory]
    [InlineData("easy", 950, "S")]
    [InlineData("expert", 950, "C")]
    [InlineData("expert", 2400, "S")]
    public void Grades_ask_for_stars_that_fit_the_difficulty(string difficulty, int value, string grade)
    {
        var play = new RealPlay();
        play.Player.m_Program.SetCharacters(DeckOf(value), 0);
        Clear(play, $"oblivion_{difficulty}", 60, "keys", static play => new KeyHands(play.Player));
        var goals = File.ReadLines(Repository.File("content/tables/Song/vl2_bt_song_pattern.csv"))
            .Select(static line => line.Split(','))
            .Single(row => row[1] == "5" && row[2].Equals(difficulty, StringComparison.OrdinalIgnoreCase))[4..];
        Assert.Equal(
            grade,
            new[] { "none", "C", "B", "A", "S", "SS" }[
                goals.Count(goal => play.Player.m_Program.GetScore() >= int.Parse(goal))
            ]
        );
    }

    static List<IVLCharacter?> DeckOf(int value) =>
        [
            .. Enumerable
                .Range((int)StatType.TapNote, 4)
                .Select(own => new TestStar { Performance = stat => (int)stat == own ? value : 0 }),
        ];

    /// <summary>The tables reckon with this combo.</summary>
    static uint ComboOf(string name) =>
        (uint)ChartCount.Of(ChartBuilder.Build(charts[name].Chart, charts[name].Score)).Combo;

    void Clear(RealPlay play, string name, double frames, string who, Func<RealPlay, ChartHands?> handsOf)
    {
        var player = play.Player;
        if (player.State != ScorePlayerBase.STATE.Closed)
            player.Close();
        player.Open(new() { Name = name, Score = ChartBuilder.Build(charts[name].Chart, charts[name].Score) });
        for (int i = 0; i < 15; i++)
            host.Step(); // the gear turns to its lanes
        play.FramesASecond = frames;
        play.Play();
        var hands = handsOf(play);
        var faults = new List<string>();
        for (uint breaks = 0; player.State == ScorePlayerBase.STATE.Playing; breaks = player.m_OriginalBreakCount)
        {
            hands?.Do(player.CurMsTime + 1000 / frames);
            play.Step();
            if (player.m_OriginalBreakCount != breaks)
                faults.Add($"a break at {PlaceOf(player.CurTick)}");
        }
        faults.AddRange(
            ChartHands
                .NotesOf(player)
                .Where(static note => !note.IsHitEnd)
                .Select(static note => $"no hit at {PlaceOf(note.Tick)}")
        );
        Assert.True(
            faults.Count == 0,
            $"{name}, {who} at {frames} frames a second: {string.Join(", ", faults.Take(10))}"
        );
    }

    static string PlaceOf(uint tick) => ChartText.PlaceOf((int)tick / Chart.StepTicks);
}
