/*
 * Feeds grades, scores, combos and an opponent's log to the rules of the stage and checks which
 * effects start. Where a rule is tested, it is connected to its effect or to a recorder through
 * AttachUIFeature and then called as a play would do. Effects are put under the UI root by Show,
 * and their end is reached by stepping the host.
 */
using Orrik.Host;
using Velmora.Data;
using static Velmora.eInGameMode;

namespace Velmora.Tests;

/// <summary>Tests when the course of a play triggers effects on the stage.</summary>
public sealed class StageRulesTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance for each test case, so modes and best scores set in one case do
    /// not reach another.
    /// </summary>
    readonly GameHost host = GameHost.CreateForTests();
    readonly VLProgram program = new();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(StageModeType.Quick, Quick, true)]
    [InlineData(StageModeType.GhostPvp, GhostPvp_Normal, false)]
    [InlineData(StageModeType.GhostPvp, GhostPvp_Rehearsal, true)]
    [InlineData(StageModeType.Adventure, Adventure, false)]
    public void Better_grades_are_not_celebrated_in_duels_and_adventures(
        StageModeType stage,
        eInGameMode mode,
        bool isSeen
    )
    {
        program.StageMode = stage;
        program.m_InGameMode = mode;
        var effect = Show(new IngameRankupFX());
        var rules = new IngameRankupFXFeature(program);
        rules.AttachUIFeature(new IngameRankupFXRendererFeature(effect));
        rules.OnGradeChange(ClassType.ClassB);
        Assert.Equal(isSeen, effect.spriteFxRunning);
    }

    [Theory]
    [InlineData(0, 900, false, true)] // The first score is celebrated at the last note.
    [InlineData(1000, 900, false, false)]
    [InlineData(1000, 1001, true, true)]
    public void A_new_best_score_is_celebrated_once(int best, int score, bool atOnce, bool atTheEnd)
    {
        program.m_BestScore = best;
        var effect = Show(new IngameHighscoreFX());
        var rules = new IngameHighscoreFXFeature(program);
        rules.AttachUIFeature(new IngameHighscoreFXRendererFeature(effect));
        // 1001 beats 1000 and starts the effect here. With a best score of 0, it has to wait for
        // the last note.
        rules.OnScoreChange(score);
        Assert.Equal(atOnce, effect.spriteFxRunning);
        rules.OnFinalNoteJudged(allCombo: false);
        Assert.Equal(atTheEnd, effect.spriteFxRunning);

        // Clears the flag, so that a second celebration would be noticed below.
        effect.DisableAll();
        rules.OnScoreChange(score + 1);
        rules.OnFinalNoteJudged(allCombo: false);
        Assert.False(effect.spriteFxRunning && (atOnce || atTheEnd));
    }

    [Fact]
    public void The_audience_cheers_for_a_moment()
    {
        var crowd = new Crowd();
        var lights = new StageLights();
        var audience = new IngameAudienceFX(crowd, lights);
        audience.UpdateFX(100);
        audience.OnGradeUp();
        audience.UpdateFX(0); // Ignored while the audience cheers.
        Assert.True(crowd.Level > 4);
        for (int i = 0; i < 180; i++)
            host.Step();
        Assert.Equal((2, 2), (crowd.Level, lights.Level));
    }

    [Fact]
    public void A_new_effect_replaces_the_last_one_and_ends_by_itself()
    {
        var miss = Show(new IngameMissFX());
        var grade = Show(new IngameRankupFX());
        miss.PlayMiss();
        grade.PlayAnimation();
        // No step lies between the two calls, so the first effect was stopped by the second and
        // did not run out.
        Assert.Equal((false, true), (miss.spriteFxRunning, grade.spriteFxRunning));
        for (int i = 0; i < 120; i++)
            host.Step();
        Assert.False(grade.spriteFxRunning);
    }

    [Theory]
    [InlineData("10 10 50", "100 200 300", 30, "300")]
    [InlineData("10 10 50", "100 200 300", 80, "300 600")]
    [InlineData("10 10", "100", 80, "")] // An invalid log is ignored.
    public void The_score_of_the_opponent_follows_their_log(string ticks, string scores, uint until, string expected)
    {
        // The only note is at tick 480, or 5 s, long after the last tick that is checked.
        using var play = new TestPlay("6:480").Play();
        var display = new ScoreRecorder();
        var rules = new IngameFGPVPOpponentScoreFXFeature(program);
        rules.AttachUIFeature(new IngameFGPVPOpponentScoreFXRendererFeature(new(), display));
        // Scores are gains that add up: by tick 25 both entries at tick 10 count, 100 + 200 = 300,
        // and tick 50 raises this to 600. Tick 30 brings nothing new, so 300 is displayed once.
        // Two ticks with one score do not match and display nothing.
        rules.SetOpponentData(ParseNumbers(ticks), ParseNumbers(scores));
        foreach (uint tick in (uint[])[25, until])
        {
            // The extra millisecond takes the player past the tick.
            play.AdvanceTo(play.Player.TimeSection.CalcTickToTime(tick) + 1);
            rules.OnRun(play.Player);
        }
        Assert.Equal(expected, string.Join(' ', display.Scores));

        static int[] ParseNumbers(string text) => [.. text.Split(' ').Select(int.Parse)];
    }

    T Show<T>(T effect)
        where T : Component
    {
        effect.Object.Parent = host.UiRoot;
        // Lets one frame pass with the effect attached before the test uses it.
        host.Step();
        return effect;
    }

    sealed class ScoreRecorder : IOpponentScore
    {
        /// <summary>
        /// Keeps each call, so a score that is sent twice would show up twice.
        /// </summary>
        public List<int> Scores { get; } = [];
        public bool useLogBasedOpponentScoreCalculation { get; set; }

        public void SetRivalScore(int score) => Scores.Add(score);
    }
}
