/*
 * Checks the calculations of DeckDeployment and DeckEstimate on handmade data, without a started
 * game or a server. CreateStar builds a star whose skill comes from the small table in skills, and
 * Stage supplies the difficulty, notes, play time and grade limits. Decks are lists by slot, in
 * the order tap, long, slide, flick, with null for an empty slot. The expected numbers follow from
 * these tables, so a changed row or default changes the results of several tests.
 */
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests the automatic selection of a deck, and the estimate of what a deck achieves.</summary>
public sealed class DeckEstimateTests
{
    // IDs of the skills in the table below.
    const int HpSkill = 1;
    /// <summary>
    /// The only skill here with a trigger: every 25 seconds at level 10, while level 9 has the
    /// condition value 0.
    /// </summary>
    const int ScoreSkill = 2;
    const int SoloLeaderSkill = 3;
    /// <summary>
    /// Belongs to rank play, so it doesn't fit the SOLO mode that the leader tests ask for.
    /// </summary>
    const int RankLeaderSkill = 4;
    const int PerformanceSkill = 5;
    const int ComboSkill = 6;
    const int TapSkill = 7;
    /// <summary>
    /// Has the same values as HpSkill but belongs to solo play, which lets the HP test tell the
    /// leader value, 100, from the mode value, 120.
    /// </summary>
    const int SoloHpSkill = 8;

    /// <summary>
    /// The first table describes the skills, the second their values by level. Only skills 1, 2 and
    /// 8 have level rows, so the bonuses expected of skills 5 to 7 don't come from there. The IDs
    /// must agree with the constants above.
    /// </summary>
    static readonly VLMSkillManager skills = new VLMSkillManager().With(
        (
            "Skill/vl2_bt_skill",
            """
            skill_id,play_type,max_level,invoke_condition,invoke_object,invoke_effect,leader_skill_possible
            1,COMMON,10,none,hp,increase,Y
            2,COMMON,10,second,score,increase,N
            3,SOLO,10,none,gold,get,Y
            4,RANK,10,none,gold,get,Y
            5,COMMON,10,none,performance_all,increase,N
            6,COMMON,10,none,combo,increase,N
            7,COMMON,10,none,performance_tap,increase,N
            8,SOLO,10,none,hp,increase,Y

            """
        ),
        (
            "Skill/skill_level",
            "skill_id,level,invoke_condition_value,invoke_effect_value,leader_invoke_effect_value,mode_invoke_effect_value\n1,10,0,30,100,120\n2,10,25,1000,0,0\n2,9,0,1000,0,0\n8,10,0,30,100,120\n"
        )
    );

    /// <summary>
    /// The ID serves as both character and inventory ID, so FormatIds shows the number passed here.
    /// Skill 0 isn't in the table, which leaves the star without skill data.
    /// </summary>
    static DeckListItem CreateStar(int id, PropertyType notes, int note = 100, int skill = 0, int skillLevel = 10) =>
        new()
        {
            CharacterData = new()
            {
                UserCharacter = new UserCharacter
                {
                    CharacterId = id,
                    CharacterInvenId = id,
                    SkillLevel = skillLevel,
                },
                CharacterBase = new()
                {
                    Id = id,
                    Property = notes,
                    NoteValue = note,
                },
                SkillData = skills.GetSkill(skill) is { } row ? new(row, static () => null) : null,
            },
        };

    static string FormatIds(IEnumerable<DeckListItem?> deck) =>
        string.Join(' ', deck.Select(static item => item?.InvenId ?? 0));

    [Fact]
    public void The_best_star_is_selected_for_each_slot()
    {
        DeckListItem[] stars =
        [
            CreateStar(1, PropertyType.Tap, 100),
            CreateStar(2, PropertyType.Tap, 300),
            CreateStar(3, PropertyType.Tap, 300),
            CreateStar(4, PropertyType.Slide, 5),
            CreateStar(5, PropertyType.Balance, 900),
            CreateStar(6, PropertyType.Health, 900),
        ];
        // Stars 2 and 3 tie at 300, and star 3 is taken. Nobody fits the long and flick slots, so
        // they stay empty. Balance and health have no slot: stars 5 and 6 are passed over despite
        // their 900, and alone they give an empty deck.
        Assert.Equal("3 0 4 0", FormatIds(DeckDeployment.SelectStars(stars)));
        Assert.Equal("0 0 0 0", FormatIds(DeckDeployment.SelectStars(stars[4..])));
    }

    /// <summary>
    /// A skill for the mode comes first, then a leader skill for another mode, then none; a tie
    /// goes to the earlier slot. ComboSkill can't be used by a leader, so it loses to HpSkill,
    /// which is for all modes.
    /// </summary>
    [Theory]
    [InlineData(0, 0, StatType.TapNote)]
    [InlineData(0, RankLeaderSkill, StatType.FlickNote)]
    [InlineData(RankLeaderSkill, SoloLeaderSkill, StatType.FlickNote)]
    [InlineData(SoloLeaderSkill, SoloLeaderSkill, StatType.TapNote)]
    [InlineData(ComboSkill, HpSkill, StatType.FlickNote)]
    public void A_star_with_a_leader_skill_for_the_mode_becomes_the_leader(
        int tapSkill,
        int flickSkill,
        StatType leader
    ) =>
        Assert.Equal(
            leader,
            DeckDeployment.SelectLeader(
                [
                    CreateStar(1, PropertyType.Tap, skill: tapSkill),
                    null,
                    null,
                    CreateStar(2, PropertyType.Flick, skill: flickSkill),
                ],
                SkillPlayType.SOLO
            )
        );

    [Fact]
    public void An_empty_deck_has_no_leader() =>
        Assert.Equal(StatType.None, DeckDeployment.SelectLeader([null, null, null, null], SkillPlayType.SOLO));

    /// <summary>
    /// The base is 30 taps x 100 = 3000. TapSkill equals PerformanceSkill because the chart has
    /// only taps. At level 9 the score skill never triggers, but its level still counts: 3000 x (1
    /// + 9 x 0.007) = 3189.
    /// </summary>
    [Theory]
    [InlineData(StageDifficulty.SD_HARD, PerformanceSkill, 10, 3270)] // 3000 x (1 + 0.02 + 10 x 0.007)
    [InlineData(StageDifficulty.SD_SC, PerformanceSkill, 10, 3510)]
    [InlineData(StageDifficulty.SD_NORMAL1, PerformanceSkill, 10, 3210)]
    [InlineData(StageDifficulty.SD_HARD, ComboSkill, 10, 3660)]
    [InlineData(StageDifficulty.SD_HARD, TapSkill, 10, 3270)]
    [InlineData(StageDifficulty.SD_HARD, ScoreSkill, 10, 5160)] // Triggered every 25 of 90 seconds: 3 times.
    [InlineData(StageDifficulty.SD_HARD, ScoreSkill, 9, 3189)] // A condition of 0 is never met.
    [InlineData(StageDifficulty.SD_HARD, 0, 0, 3000)]
    public void The_expected_score_depends_on_difficulty_and_skills(
        StageDifficulty difficulty,
        int skill,
        int skillLevel,
        float score
    ) =>
        Assert.Equal(
            score,
            DeckEstimate.GetScore(
                [CreateStar(1, PropertyType.Tap, 100, skill, skillLevel), null],
                new Stage(difficulty, 30)
            ),
            0.5f
        );

    [Fact]
    public void Skills_for_notes_that_the_chart_does_not_contain_add_nothing()
    {
        Assert.Equal(0, DeckEstimate.GetScore([null, null, null, null], new Stage(StageDifficulty.SD_HARD, 30)));
        // The chart has 30 long notes and no taps. The two decks differ only in the second star's
        // tap skill, so equal scores show that it adds nothing, not even for its level.
        Assert.Equal(
            DeckEstimate.GetScore(
                [CreateStar(1, PropertyType.Long), CreateStar(2, PropertyType.Tap)],
                new Stage(StageDifficulty.SD_HARD, 0, 30)
            ),
            DeckEstimate.GetScore(
                [CreateStar(1, PropertyType.Long), CreateStar(2, PropertyType.Tap, skill: TapSkill)],
                new Stage(StageDifficulty.SD_HARD, 0, 30)
            )
        );
    }

    /// <summary>
    /// The limits come from Stage: B from 100, A from 200, S from 300 and SS from 400. Each limit
    /// belongs to the higher grade, so 99.9 is still C and 100 is B.
    /// </summary>
    [Theory]
    [InlineData(0, ClassType.ClassC)]
    [InlineData(99.9f, ClassType.ClassC)]
    [InlineData(100, ClassType.ClassB)]
    [InlineData(399, ClassType.ClassS)]
    [InlineData(400, ClassType.ClassSS)]
    public void A_score_that_just_reaches_the_limit_of_a_grade_gets_the_grade(float score, ClassType grade) =>
        Assert.Equal(grade, DeckEstimate.GetGrade(score, new Stage(StageDifficulty.SD_EASY, 1).CurrentPattern!));

    /// <summary>
    /// The second star always adds 30 unless skills are off. A leader adds 100 instead of her 30,
    /// or 120 if her skill is for this very mode: 120 + 30 = 150 in a quick play, 100 + 30 = 130 in
    /// rank play. LEADERSKILL removes the leader's part, leaving 30, but if the leader has no skill
    /// both others count: 30 + 30 = 60. SKILL leaves only the leader's 100.
    /// </summary>
    [Theory]
    [InlineData(HpSkill, StatType.TapNote, StageModeType.Quick, HandicapType.NONE, 130)]
    [InlineData(SoloHpSkill, StatType.TapNote, StageModeType.Quick, HandicapType.NONE, 150)]
    [InlineData(SoloHpSkill, StatType.TapNote, StageModeType.Rank, HandicapType.NONE, 130)]
    [InlineData(SoloHpSkill, StatType.TapNote, StageModeType.Quick, HandicapType.LEADERSKILL, 30)]
    [InlineData(HpSkill, StatType.FlickNote, StageModeType.Quick, HandicapType.LEADERSKILL, 60)]
    [InlineData(HpSkill, StatType.TapNote, StageModeType.Adventure, HandicapType.SKILL, 100)]
    public void Skills_increase_the_HP_at_the_start_of_a_play(
        int skill,
        StatType leader,
        StageModeType mode,
        HandicapType handicap,
        int hp
    ) =>
        Assert.Equal(
            hp,
            DeckEstimate.GetTotalHpBonus(
                new(
                    [
                        CreateStar(1, PropertyType.Tap, skill: skill),
                        CreateStar(2, PropertyType.Long, skill: HpSkill),
                        null,
                        CreateStar(3, PropertyType.Flick),
                    ],
                    leader
                ),
                mode,
                handicap
            )
        );

    /// <summary>
    /// A stage with just the values that the calculations need. Taps and longs set the note counts.
    /// </summary>
    sealed class Stage(StageDifficulty difficulty, int taps, int longs = 0) : ICommonStageBase
    {
        public StageDifficulty Difficulty => difficulty;
        /// <summary>
        /// In 90 seconds a skill with an interval of 25 triggers at 25, 50 and 75, so 3 times.
        /// </summary>
        public SongBase Song { get; } = new() { PlayTime = 90 };
        public SongPatternBase CurrentPattern { get; } =
            new()
            {
                scoreBaseForB = 100,
                scoreBaseForA = 200,
                scoreBaseForS = 300,
                scoreBaseForSS = 400,
                NoteCountBase = new() { TapNoteCount = taps, LongNoteCount = longs },
            };
        public int StageId => 1;
        public int Sequence => 1;
        public int SongId => 1;
        public int Level => 1;
        public StageGoal[] Goals => [];
        /// <summary>
        /// The HP test passes its handicap as an argument and doesn't take it from here.
        /// </summary>
        public HandicapType HandicapType => HandicapType.NONE;
        public string Comment => "";
    }
}
