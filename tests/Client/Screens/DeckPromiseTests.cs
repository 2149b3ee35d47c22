using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Which deck the game would choose, and what it promises.</summary>
public sealed class DeckPromiseTests
{
    const int Heals = 1;
    const int Scores = 2;
    const int LeadsHere = 3;
    const int LeadsElsewhere = 4;
    const int ForAll = 5;
    const int Combos = 6;
    const int ForTaps = 7;
    const int HealsHere = 8;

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

    static DeckListItem Star(int id, PropertyType notes, int note = 100, int skill = 0, int skillLevel = 10) =>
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

    static string Ids(IEnumerable<DeckListItem?> deck) =>
        string.Join(' ', deck.Select(static item => item?.InvenId ?? 0));

    [Fact]
    public void The_best_star_for_each_place_is_chosen()
    {
        DeckListItem[] stars =
        [
            Star(1, PropertyType.Tap, 100),
            Star(2, PropertyType.Tap, 300),
            Star(3, PropertyType.Tap, 300),
            Star(4, PropertyType.Slide, 5),
            Star(5, PropertyType.Balance, 900),
            Star(6, PropertyType.Health, 900),
        ];
        Assert.Equal("3 0 4 0", Ids(DeckDeployment.Choose(stars)));
        Assert.Equal("0 0 0 0", Ids(DeckDeployment.Choose(stars[4..])));
    }

    [Theory]
    [InlineData(0, 0, StatType.TapNote)]
    [InlineData(0, LeadsElsewhere, StatType.FlickNote)]
    [InlineData(LeadsElsewhere, LeadsHere, StatType.FlickNote)]
    [InlineData(LeadsHere, LeadsHere, StatType.TapNote)]
    [InlineData(Combos, Heals, StatType.FlickNote)]
    public void Who_has_a_skill_for_this_mode_leads(int tapSkill, int flickSkill, StatType leader) =>
        Assert.Equal(
            leader,
            DeckDeployment.LeaderOf(
                [
                    Star(1, PropertyType.Tap, skill: tapSkill),
                    null,
                    null,
                    Star(2, PropertyType.Flick, skill: flickSkill),
                ],
                SkillPlayType.SOLO
            )
        );

    [Fact]
    public void Nobody_leads_an_empty_deck() =>
        Assert.Equal(StatType.None, DeckDeployment.LeaderOf([null, null, null, null], SkillPlayType.SOLO));

    [Theory]
    [InlineData(StageDifficulty.SD_HARD, ForAll, 10, 3270)] // 3000 x (1 + 0.02 + 10 x 0.007)
    [InlineData(StageDifficulty.SD_SC, ForAll, 10, 3510)]
    [InlineData(StageDifficulty.SD_NORMAL1, ForAll, 10, 3210)]
    [InlineData(StageDifficulty.SD_HARD, Combos, 10, 3660)]
    [InlineData(StageDifficulty.SD_HARD, ForTaps, 10, 3270)]
    [InlineData(StageDifficulty.SD_HARD, Scores, 10, 5160)] // 90 s: it comes three times
    [InlineData(StageDifficulty.SD_HARD, Scores, 9, 3189)] // a condition of 0 is never met
    [InlineData(StageDifficulty.SD_HARD, 0, 0, 3000)]
    public void A_score_is_expected(StageDifficulty difficulty, int skill, int skillLevel, float score) =>
        Assert.Equal(
            score,
            DeckPromise.ScoreOf([Star(1, PropertyType.Tap, 100, skill, skillLevel), null], new Stage(difficulty, 30)),
            0.5f
        );

    [Fact]
    public void Skills_for_notes_that_do_not_come_add_nothing()
    {
        Assert.Equal(0, DeckPromise.ScoreOf([null, null, null, null], new Stage(StageDifficulty.SD_HARD, 30)));
        Assert.Equal(
            DeckPromise.ScoreOf(
                [Star(1, PropertyType.Long), Star(2, PropertyType.Tap)],
                new Stage(StageDifficulty.SD_HARD, 0, 30)
            ),
            DeckPromise.ScoreOf(
                [Star(1, PropertyType.Long), Star(2, PropertyType.Tap, skill: ForTaps)],
                new Stage(StageDifficulty.SD_HARD, 0, 30)
            )
        );
    }

    [Theory]
    [InlineData(0, ClassType.ClassC)]
    [InlineData(99.9f, ClassType.ClassC)]
    [InlineData(100, ClassType.ClassB)]
    [InlineData(399, ClassType.ClassS)]
    [InlineData(400, ClassType.ClassSS)]
    public void A_bound_that_is_just_reached_counts(float score, ClassType grade) =>
        Assert.Equal(grade, DeckPromise.GradeOf(score, new Stage(StageDifficulty.SD_EASY, 1).CurrentPattern!));

    [Theory]
    [InlineData(Heals, StatType.TapNote, StageModeType.Quick, HandicapType.NONE, 130)]
    [InlineData(HealsHere, StatType.TapNote, StageModeType.Quick, HandicapType.NONE, 150)]
    [InlineData(HealsHere, StatType.TapNote, StageModeType.Rank, HandicapType.NONE, 130)]
    [InlineData(HealsHere, StatType.TapNote, StageModeType.Quick, HandicapType.LEADERSKILL, 30)]
    [InlineData(Heals, StatType.FlickNote, StageModeType.Quick, HandicapType.LEADERSKILL, 60)]
    [InlineData(Heals, StatType.TapNote, StageModeType.Adventure, HandicapType.SKILL, 100)]
    public void Skills_add_the_hp_that_the_play_begins_with(
        int skill,
        StatType leader,
        StageModeType mode,
        HandicapType handicap,
        int hp
    ) =>
        Assert.Equal(
            hp,
            DeckPromise.HpOf(
                new(
                    [
                        Star(1, PropertyType.Tap, skill: skill),
                        Star(2, PropertyType.Long, skill: Heals),
                        null,
                        Star(3, PropertyType.Flick),
                    ],
                    leader
                ),
                mode,
                handicap
            )
        );

    sealed class Stage(StageDifficulty difficulty, int taps, int longs = 0) : ICommonStageBase
    {
        public StageDifficulty Difficulty => difficulty;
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
        public HandicapType HandicapType => HandicapType.NONE;
        public string Comment => "";
    }
}
