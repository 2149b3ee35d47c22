using Velmora.Data;

namespace Velmora.Tests;

public class RulesTests
{
    // A tap, a hold that adds nine to the combo, a flick, and a vibrato that adds five.
    const string Notes = "7:96 10:192:0:96 7:384:10 10:480:9:48";
    const int Steps = 1 + 9 + 1 + 5;

    [Theory]
    [InlineData(ElementType.EL_VOCAL, 100)]
    [InlineData(ElementType.EL_DANCE, 150)]
    public void The_score_of_a_song_is_the_same_in_each_attempt(ElementType song, int points)
    {
        var chart = TestPlay.CreateChart(Notes);
        chart.PlayTick = 700;
        using var play = new TestPlay(
            chart,
            60,
            rules =>
            {
                rules.m_songElement = song;
                rules.SetProducerHP(200);
                rules.SetCharacters([new TestStar(), null, null, null], 0);
                rules.SetStageScorePoint(1, 500, 1000, 1600, 100_000, 0);
            }
        );
        play.Config.IsAuto = true;
        string log = "";
        for (int i = 0; i < 2; i++)
        {
            play.Play().AdvanceTo(20_000);
            Assert.True(play.Player.End);
            Assert.Equal(points * Steps, play.Program.GetScore());
            Assert.Equal(play.Program.GetScore(), play.Program.characterSystemFeature.m_CharacterScore![0]);
            Assert.True(ScoreLogger.DecodeJson(play.Program.scoreLog, out var ticks, out var scores));
            Assert.Equal(play.Program.GetScore(), scores.Sum());
            Assert.All(ticks, static step => Assert.True(step >= 0));
            if (i > 0)
                Assert.Equal(log, play.Program.scoreLog);
            log = play.Program.scoreLog;
            play.Program.characterSystemFeature.m_ElementBonus![0] += 0.2f; // As if a skill was still active.
            play.Player.Reset();
        }
    }

    [Fact]
    public void Misses_cost_HP_unless_a_shield_is_active()
    {
        using var play = new TestPlay("7:96 7:192 7:288").Play();
        Assert.Equal((100, 100), (play.Program.GetHP(), play.Program.GetHPMax()));
        play.AdvanceTo(1_500);
        Assert.Equal(80, play.Program.GetHP());
        play.Program.EnableShield();
        play.AdvanceTo(2_500);
        Assert.Equal(80, play.Program.GetHP());
        play.Program.DisableShield();
        play.Tap(3_033, 7);
        Assert.Equal(82, play.Program.GetHP());
        play.Program.AddHP(-500);
        Assert.Equal(0, play.Program.GetHP());
        play.Program.AddHPPercent(30);
        Assert.Equal(30, play.Program.GetHP());
        play.Program.RechargeHP();
        Assert.Equal(100, play.Program.GetHP());
    }

    [Fact]
    public void Judgement_boosts_are_applied_one_after_the_other()
    {
        var rules = new VLProgram();
        var note = new VLScoreEvent { Judgement = 1 };
        Assert.False(rules.CheckJudgementBoost(note));
        rules.SetJudgementBoost(isBoost: true, SkillInvokeEffectType.GoodToAwesome);
        Assert.True(rules.CheckJudgementBoost(note));
        Assert.Equal((2, 0), (note.Judgement, rules.GetJudgementBoostCount()));
        rules.SetJudgementBoost(isBoost: true, SkillInvokeEffectType.AwesomeToAwesomePlus);
        note.Judgement = 1;
        rules.CheckJudgementBoost(note);
        Assert.Equal((3, 1), (note.Judgement, rules.GetJudgementBoostCount()));
        rules.SetJudgementBoost(isBoost: false, SkillInvokeEffectType.ToAwesomeplus);
        rules.SetJudgementBoost(isBoost: false, SkillInvokeEffectType.AwesomeToAwesomePlus);
        Assert.Equal(-1, rules.GetJudgementBoostCount());
    }

    [Theory]
    [InlineData(new[] { 100, 200, 300, 400, 500 }, "B A S SS")]
    [InlineData(new[] { 100, 200, 300 }, "A")] // If the goals are three stars, only the first one counts as a grade.
    [InlineData(new[] { 100, 200, 300, 400 }, "")]
    public void A_grade_is_reached_at_exactly_its_score(int[] goals, string expected)
    {
        using var host = Orrik.Host.GameHost.CreateForTests();
        var rules = new VLProgram();
        var recorder = new EventRecorder(rules);
        rules.AddFeature(recorder);
        rules.SetStageScorePoint(goals, 0);
        for (int i = 0; i < 6; i++)
            rules.AddScore(100);
        Assert.Equal(expected, string.Join(' ', recorder.Grades).Replace("Class", ""));
    }

    [Fact]
    public void The_last_goal_is_at_nine_tenths_of_the_gauge()
    {
        var rules = new VLProgram();
        Assert.Equal([0], rules.GetScorePointArray());
        rules.SetStageScorePoint([100_000, 400_000, 800_000], 0);
        Assert.Equal(888_888, rules.GetScoreMax());
        rules.SetStageScorePoint([100_000, 400_000, 800_000], 1_000_000);
        Assert.Equal(1_000_000, rules.GetScoreMax());
    }

    [Fact]
    public void The_points_of_a_star_depend_on_the_kind_of_note_and_the_handicap()
    {
        var tapStar = new TestStar { Performance = static stat => stat == StatType.TapNote ? 1 : 0 };
        using var play = new TestPlay(
            "7:96 10:192:0:96",
            prepare: rules =>
            {
                rules.m_songElement = ElementType.EL_VOCAL;
                rules.SetCharacters([tapStar], 0);
                rules.GetFeature<HandicapFeature>()!.HandicapType = HandicapType.PERFECTPLUS;
            }
        );
        var tap = (VLScoreEvent)play.Player.Score.Events[1];
        var hold = (VLScoreEvent)play.Player.Score.Events[2];
        tap.Judgement = 3;
        hold.Judgement = 3;
        var stars = play.Program.characterSystemFeature;
        Assert.Equal(
            (1, 1, 0),
            (
                stars.Calc_CharacterNoteScoreAll(tap, 0.3f),
                stars.Calc_CharacterNoteScoreAll(tap, 1.7f),
                stars.Calc_CharacterNoteScoreAll(hold, 1.7f)
            )
        );
        tap.Judgement = 2;
        Assert.Equal(0, stars.Calc_CharacterNoteScoreAll(tap, 1.7f));
    }

    /// <summary>The player hits the first nine notes perfectly, and then two notes less precisely.</summary>
    [Theory]
    [InlineData(GoalType.GT_PERFECT_PERCENT, 90, "PERFECT 81%", "++++++++++-")]
    [InlineData(GoalType.GT_PERFECT, 9, "PERFECT {0}", "--------+++")]
    public void The_progress_of_a_mission_for_perfect_notes_is_shown(
        GoalType goal,
        int value,
        string name,
        string results
    )
    {
        var scene = new QuestScene(
            new DailyMission { Content = "PERFECT {0}", Goal = QuestGoal.CreateDummy(goal, value) }
        );
        using var play = new TestPlay(string.Join(' ', Enumerable.Range(1, 11).Select(static i => $"7:{96 * i}")));
        var quests = play.Program.GetFeature<QuestFeature>()!;
        var display = new QuestRendererFeature(play.Program, scene);
        quests.AttachUIFeature(display);
        display.OnReset();
        play.Play();
        for (int i = 1; i <= 11; i++)
            play.Tap(1000 * i + (i < 10 ? 33 : 120), 7);
        Assert.Equal((name, results), (scene.Name, scene.Results));
    }

    [Fact]
    public void A_story_song_shows_its_first_goal_besides_clearing_it()
    {
        var scene = new QuestScene(
            null,
            new(StageGoal.StageGoalType.GL_CLEAR, 0),
            new(StageGoal.StageGoalType.GL_COMBO_MORE, 2)
        );
        using var play = new TestPlay("7:96 7:192 7:288");
        var quests = play.Program.GetFeature<QuestFeature>()!;
        var display = new QuestRendererFeature(play.Program, scene);
        quests.AttachUIFeature(display);
        display.OnReset();
        Assert.True(scene.IsVisible);
        play.Play();
        for (int i = 1; i <= 3; i++)
            play.Tap(1000 * i + 33, 7);
        Assert.Equal("++", scene.Results);
        quests.Initialize((QuestBase?)null);
        Assert.False(scene.IsVisible);
    }

    sealed class QuestScene(QuestBase? mission, params StageGoal[] story) : TestPlayScene, IRulesScene, IQuestUI
    {
        public string Name { get; private set; } = "";
        public string Results { get; private set; } = "";
        public bool IsVisible { get; private set; }

        public IHandicapUI? m_handicapUI => null;
        public ISkillSystemUI? m_SkillSystemUI => null;
        public IQuestUI m_QuestUI => this;
        public MainQuestBase? StoryQuest => mission == null ? new() { StageGoal = story } : null;

        public QuestBase? GetCurrentSuddenMission() => mission;

        public void Initialize(bool visible) => IsVisible = visible;

        public void SetQuestName(string name) => Name = name;

        public void SetCurrentCombo(uint combo) { }

        public void PlayQuestCompleteAnimation() => Results += '+';

        public void PlayQuestFailAnimation() => Results += '-';

        public void PlayIntroAnimation() { }

        public void PlayOutroAnimation() { }
    }

    /// <summary>
    /// After the first two notes, both sides show other lanes. This must not count as the end of the song.
    /// </summary>
    [Fact]
    public void The_final_note_of_a_song_is_reported_once()
    {
        using var play = new TestPlay("7:96:20 10:96:40 1:480 1:672 4:672", framesPerSecond: 60);
        var recorder = new EventRecorder(play.Program);
        play.Program.AddFeature(recorder);
        play.Config.IsAuto = true;
        play.Play().AdvanceTo(6_900);
        Assert.Equal(0, recorder.FinalNotes);
        play.AdvanceTo(8_000);
        Assert.Equal((1, 5u), (recorder.FinalNotes, play.Player.m_MaxCombo));
    }

    [Theory]
    [InlineData("7:480:0:96")]
    [InlineData("7:480:9:96")]
    public void A_slow_frame_does_not_skip_the_end_of_the_last_hold(string hold)
    {
        using var play = new TestPlay(hold, framesPerSecond: 60);
        var recorder = new EventRecorder(play.Program);
        play.Program.AddFeature(recorder);
        play.Config.IsAuto = true;
        play.Play().AdvanceTo(5_900);
        play.Step(600);
        play.AdvanceTo(7_000);
        Assert.Equal((1, 0u), (recorder.FinalNotes, play.Player.m_BreakCount));
    }

    sealed class EventRecorder(VLProgram program) : VLProgramFeatureBase(program)
    {
        public List<ClassType> Grades { get; } = [];
        public int FinalNotes { get; private set; }

        public override void OnFinalNoteJudged(bool allCombo) => FinalNotes++;

        public override void OnGradeChange(ClassType grade) => Grades.Add(grade);
    }
}
