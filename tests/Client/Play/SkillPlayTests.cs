using Velmora.Data;
using static Velmora.LeaderSkillBooster;

namespace Velmora.Tests;

public class SkillPlayTests
{
    /// <summary>Creates a skill from the values of its table columns.</summary>
    /// <param name="levels">Columns of level 1 with their values: "invoke_count=2 invoke_second=5".</param>
    static SkillData CreateSkill(
        string type,
        string condition,
        string target,
        string effect = "get",
        string levels = "",
        CostumeBase? costume = null,
        string mode = "COMMON"
    )
    {
        var columns = levels
            .Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(static column => column.Split('='))
            .ToArray();
        string names = string.Concat(columns.Select(static column => "," + column[0]));
        string values = string.Concat(columns.Select(static column => "," + column[1]));
        var table = new VLMSkillManager().With(
            (
                "Skill/vl2_bt_skill",
                "skill_id,play_type,invoke_type,invoke_condition,invoke_object,invoke_effect,leader_skill_possible\n"
                    + $"7,{mode},{type},{condition},{target},{effect},Y\n"
            ),
            ("Skill/skill_level", $"skill_id,level{names}\n7,1{values}\n")
        );
        return new(table.GetSkill(7)!, () => costume);
    }

    static TestPlay CreatePlay(
        string notes,
        SkillData skill,
        int leader = 0,
        Action<VLProgram>? prepare = null,
        double rate = 1000
    ) =>
        new(
            notes,
            6,
            rate,
            rules =>
            {
                rules.m_songElement = ElementType.EL_DANCE;
                rules.SetProducerHP(100);
                prepare?.Invoke(rules);
                rules.SetCharacters(
                    [
                        new TestStar(),
                        new TestStar(skill: skill) { CharacterInvenIdx = 1 },
                        new TestStar { CharacterInvenIdx = 2 },
                        null,
                    ],
                    leader
                );
            }
        );

    /// <summary>
    /// Returns everything that skills change as a text: the percentage for each kind of note, the number of judgement
    /// boosts, both shields, the combo bonus, and the element bonus of each star.
    /// </summary>
    static string DescribeState(VLProgram rules)
    {
        var multipliers = Enum.GetValues<NotePerformanceType>()
            .Select(rules.skillSystemFeature.GetPerformanceMultiplier);
        return $"{string.Join(' ', multipliers)} | {rules.GetJudgementBoostCount()}"
            + $" {rules.CheckShieldBreak()} {rules.CheckGoodShieldBreak()}"
            + $" {rules.CheckCombo()} {rules.m_ComboMultiple}"
            + $" {string.Join(' ', rules.characterSystemFeature.m_ElementBonus!)}";
    }

    [Theory]
    [InlineData("judgement", "to_awesomeplus", "107 107 107 107 107 100 | 1 False False False 1 0 0 0 0")]
    [InlineData("performance_tap", "increase", "120 100 100 100 100 100 | 0 False False False 1 0 0 0 0")]
    [InlineData("performance_long", "increase", "100 120 100 100 120 100 | 0 False False False 1 0 0 0 0")]
    [InlineData("performance_slide", "increase", "100 100 120 100 100 100 | 0 False False False 1 0 0 0 0")]
    [InlineData("performance_flick", "increase", "100 100 100 120 100 100 | 0 False False False 1 0 0 0 0")]
    [InlineData("performance_all", "increase", "120 120 120 120 120 100 | 0 False False False 1 0 0 0 0")]
    [InlineData("element_bonus", "increase", "100 100 100 100 100 100 | 0 False False False 1 0.2 0.2 0.2 0.2")]
    [InlineData("combo", "multiplication", "100 100 100 100 100 100 | 0 False False True 20 0 0 0 0")]
    [InlineData("shield", "get", "100 100 100 100 100 100 | 0 True False False 1 0 0 0 0")]
    [InlineData("goodshield", "get", "100 100 100 100 100 100 | 0 False True False 1 0 0 0 0")]
    public void The_effect_of_a_skill_is_undone_when_it_ends(string target, string effect, string during)
    {
        // The skill starts with the second hit in a row, and lasts two notes.
        var skill = CreateSkill(
            "active",
            "combo",
            target,
            effect,
            "invoke_condition_value=2 invoke_effect_value=20 invoke_effect_value_2=7 invoke_count=2"
        );
        using var play = CreatePlay("7:96 7:192 7:288 7:384", skill).Play();
        string before = DescribeState(play.Program);
        play.Tap(1_033, 7);
        Assert.Equal(before, DescribeState(play.Program));
        play.Tap(2_033, 7);
        Assert.Equal(during, DescribeState(play.Program));
        play.Tap(3_033, 7);
        Assert.Equal(during, DescribeState(play.Program));
        play.Tap(4_033, 7);
        Assert.Equal(before, DescribeState(play.Program));
    }

    [Theory]
    [InlineData("score", "get", "1520 100 100")]
    [InlineData("hp", "recover", "1500 70 100")]
    [InlineData("hp", "increase", "1500 120 120")]
    public void Score_and_HP_from_a_skill_remain_when_it_ends(string target, string effect, string expected)
    {
        var skill = CreateSkill(
            "active",
            "tap_note",
            target,
            effect,
            "invoke_condition_value=5 invoke_effect_value=20"
        );
        using var play = CreatePlay(
                string.Join(' ', Enumerable.Range(1, 5).Select(static i => $"7:{96 * i}")),
                skill,
                prepare: rules => rules.m_NoteScoreRate = 6_667
            )
            .Play();
        if (target == "hp")
            play.Program.AddHP(-60);
        for (int i = 1; i <= 5; i++)
            play.Tap(1000 * i + 33, 7);
        play.AdvanceTo(6_000);
        Assert.Equal(expected, $"{play.Program.GetScore()} {play.Program.GetHP()} {play.Program.GetHPMax()}");
    }

    [Fact]
    public void A_periodic_skill_only_counts_the_time_after_its_end()
    {
        var skill = CreateSkill("active", "second", "shield", levels: "invoke_condition_value=10 invoke_second=5");
        using var play = CreatePlay("7:9600", skill, rate: 100);
        play.Program.OnStartSong();
        play.Play();
        List<int> changes = [];
        for (bool wasActive = false; play.Player.CurMsTime < 41_000; )
        {
            play.Step(10);
            if (play.Program.CheckShieldBreak() == wasActive)
                continue;
            wasActive = !wasActive;
            changes.Add((int)Math.Round(play.Player.CurMsTime / 1000.0));
        }
        Assert.Equal([10, 15, 25, 30, 40], changes);
    }

    /// <summary>Ten hits fill the gauge. The skill ends after three seconds, or with the third note.</summary>
    [Theory]
    [InlineData("leader_invoke_second=3")]
    [InlineData("leader_invoke_count=3")]
    public void The_leader_skill_starts_when_its_gauge_is_full(string duration)
    {
        var skill = CreateSkill(
            "active",
            "tap_note",
            "performance_all",
            levels: $"leader_invoke_effect_value=50 {duration}"
        );
        using var play = CreatePlay(
                string.Join(' ', Enumerable.Range(1, 15).Select(static i => $"7:{96 * i}")),
                skill,
                leader: 1
            )
            .Play();
        play.Program.skillSystemFeature.SetBoosterCallBack(static () => { }, static () => { });
        var booster = play.Program.skillSystemFeature.m_LeaderSkillBooster;
        int GetMultiplier() => play.Program.skillSystemFeature.GetPerformanceMultiplier(NotePerformanceType.Tap);

        for (int i = 1; i <= 13; i++)
        {
            play.Tap(1000 * i + 20, 7);
            play.AdvanceTo(1000 * i + 50);
            Assert.Equal(i is >= 10 and < 13 ? 150 : 100, GetMultiplier());
            if (i == 9)
                Assert.Equal((90f, 0f), (booster.GetChargeGaugeValue(), booster.GetBoostGaugeValue()));
            if (i == 10)
                Assert.Equal(100f, booster.GetChargeGaugeValue());
        }
        Assert.Equal(eBoosterMode.Normal, booster.m_BoosterState);
    }

    [Theory]
    [InlineData(HandicapType.NONE, "star_dance", 3, true)]
    [InlineData(HandicapType.NONE, "star_dance", 4, false)]
    [InlineData(HandicapType.SKILL, "star_dance", 3, false)]
    [InlineData(HandicapType.NONE, "stage_vocal", 1, false)]
    [InlineData(HandicapType.NONE, "leader_balance", 1, true)]
    [InlineData(HandicapType.NONE, "leader", 1, false)]
    public void A_passive_skill_is_active_for_the_whole_song_or_not_at_all(
        HandicapType handicap,
        string condition,
        int value,
        bool holds
    )
    {
        var skill = CreateSkill("passive", condition, "shield", levels: $"invoke_effect_value={value} invoke_second=1");
        using var play = CreatePlay(
            "7:96",
            skill,
            prepare: rules => rules.GetFeature<HandicapFeature>()!.HandicapType = handicap
        );
        play.AdvanceTo(100);
        play.Play().AdvanceTo(500);
        play.Program.OnStartSong(); // A start at 0.0 would count as not started.
        play.AdvanceTo(5_000);
        Assert.Equal(holds, play.Program.CheckShieldBreak());
    }

    [Fact]
    public void A_costume_only_raises_existing_values()
    {
        var costume = new CostumeBase
        {
            Skill = new() { CostumeBuffType = CostumeBuffType.IncreaseSkillEffectValue, CostumeBuffValue = 5 },
        };
        var skill = CreateSkill(
            "active",
            "combo",
            "score",
            levels: "invoke_condition_value=10 invoke_effect_value=20 invoke_second=0 invoke_count=3",
            costume: costume
        );
        Assert.Equal([10, "[00FFA2FF]25[-]", "[00FFA2FF]8[-]"], skill.GetSkillValueList(1));
        Assert.Empty(skill.GetSkillValueList(2));
        costume.Skill.CostumeBuffType = CostumeBuffType.DecreaseSkillInvokeConditionSecond;
        costume.Skill.CostumeBuffValue = 10;
        Assert.Equal([20, 3], skill.GetSkillValueList(1));
        skill = CreateSkill("active", "combo", "score", levels: "invoke_effect_value=0", costume: costume);
        costume.Skill.CostumeBuffType = CostumeBuffType.IncreaseSkillEffectValue;
        Assert.Equal(0, skill.GetInvokeEffectValue(1));
    }
}
