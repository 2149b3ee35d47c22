using Orrik.Foundation;
using Velmora.Data;
using static Velmora.Data.StageGoal.StageGoalType;

namespace Velmora.Tests;

public sealed class PlayResultTests
{
    static DeckListItem CreateStar(int invenId, ElementType element = ElementType.EL_VOCAL) =>
        new()
        {
            CharacterData = new()
            {
                UserCharacter = new UserCharacter { CharacterInvenId = invenId },
                CharacterBase = new() { Element = element },
            },
        };

    static readonly DeckListItem?[] deck =
    [
        CreateStar(1, ElementType.EL_DANCE),
        null,
        CreateStar(2, ElementType.EL_DANCE),
        CreateStar(3, ElementType.EL_SUPPORT),
    ];

    [Theory]
    [InlineData(GL_NONE, 999, null)] // A finished play always meets these two goals.
    [InlineData(GL_CLEAR, 999, null)]
    [InlineData(GL_ALL_COMBO, null, 0)]
    [InlineData(GL_PERFECT, null, 0)]
    [InlineData(GL_CLEAR_MORE, null, -1)]
    [InlineData(GL_AWESOME_MORE, 450, 451)]
    [InlineData(GL_AWESOME_PLUS_MORE, 300, 301)]
    [InlineData(GL_GOOD_MORE, -1, 41)]
    [InlineData(GL_BREAK_LESS, 10, 9)]
    [InlineData(GL_BREAK_LESS, 10, -1)]
    [InlineData(GL_COMBO_MORE, 250, 251)]
    [InlineData(GL_COMBO_LESS, 250, 249)]
    [InlineData(GL_DANCE_CHARACTER_MORE, 2, 3)]
    [InlineData(GL_VOCAL_CHARACTER_MORE, 0, 1)]
    [InlineData(GL_BOOSTER_MORE, 2, 3)]
    [InlineData(GL_HP_MORE, 50, 51)]
    [InlineData(GL_SCORE_MORE, 500_000, 500_001)]
    [InlineData(GL_SCORE_LESS, 500_000, 499_999)]
    [InlineData(GL_AWESOME_MORE_PERCENT, 90, 91)]
    [InlineData(GL_AWESOME_PLUS_MORE_PERCENT, 60, 61)]
    [InlineData(GL_GOOD_MORE_PERCENT, 8, 9)]
    [InlineData(GL_AWESOME_LESS, 450, 449)]
    [InlineData(GL_BREAK_MORE, 10, 11)]
    public void A_goal_is_met_up_to_its_exact_limit(StageGoal.StageGoalType type, int? met, int? missed)
    {
        var play = new PlayedStage();
        bool[] Check(int value) =>
            new StageGoalChecker(
                play,
                new StageBase { Goals = [new(type, value)] },
                deck,
                play.Judgments
            ).CalculateStarCount();
        if (met is { } metValue)
            Assert.Equal([true], Check(metValue));
        if (missed is { } missedValue)
            Assert.Equal([false], Check(missedValue));
    }

    [Fact]
    public void A_stage_is_cleared_by_its_first_goal_but_a_quest_only_by_all_goals()
    {
        var play = new PlayedStage { HP = 0, HPMax = 0 };
        StageGoalChecker CreateChecker(params StageGoal[] goals) =>
            new(play, new StageBase { Goals = goals }, deck, play.Judgments);
        var mixed = CreateChecker(new(GL_CLEAR, 0), new(GL_HP_MORE, 1));
        Assert.Equal((true, false), (mixed.CheckStageClear(all: false), mixed.CheckStageClear(all: true)));
        Assert.Equal(
            (true, true),
            (CreateChecker().CheckStageClear(all: false), CreateChecker().CheckStageClear(all: true))
        );
    }

    /// <summary>A misspelt goal in the table would become one that no play can meet.</summary>
    [Fact]
    public void Each_quest_with_a_song_has_only_valid_goals() =>
        Assert.All(
            PlayerFixture
                .Tables.MainQuestManager.GetMainQuestList()
                .Where(static quest => quest.MainQuestType == MainQuestType.INGAME),
            static quest =>
                Assert.All(
                    quest.StageGoal,
                    goal => Assert.True(Enum.IsDefined(goal.GoalType), $"quest {quest.MainQuestID}")
                )
        );

    [Fact]
    public void Judgments_are_counted_as_percentages_of_all_notes()
    {
        var judgments = new PlayedStage().Judgments;
        Assert.Equal(
            (60, 30, 8, 2, 50, "60%"),
            (
                judgments.PerfectPlusPercent,
                judgments.PerfectPercent,
                judgments.GoodPercent,
                judgments.MissPercent,
                judgments.MaxComboPercent,
                judgments.PerfectPlusPercentS
            )
        );
        Assert.Equal(
            (0, 0f),
            (
                new JudgmentResultProcessor(0, 0, 0, 0, 0).PerfectPercent,
                new JudgmentResultProcessor(0, 0, 0, 0, 0).MaxComboPercentF
            )
        );
    }

    /// <summary>The existing record has 400,000 points, class A and no breaks.</summary>
    [Theory]
    [InlineData(StageModeType.Quick, 500_000, ClassType.ClassSS, 500_000, ClassType.ClassSS, 4, true)]
    [InlineData(StageModeType.Quick, 400_000, ClassType.ClassB, 400_000, ClassType.ClassA, 4, false)]
    [InlineData(StageModeType.Quick, 400_001, ClassType.MaxClassType, 400_001, ClassType.ClassA, 4, true)]
    [InlineData(StageModeType.Rank, 500_000, ClassType.ClassSS, 500_000, ClassType.ClassA, 3, true)]
    [InlineData(StageModeType.MainQuest, 1, ClassType.ClassSS, 400_000, ClassType.ClassSS, 4, false)]
    public void The_best_results_of_a_stage_never_get_worse(
        StageModeType mode,
        int score,
        ClassType newClass,
        int best,
        ClassType bestClass,
        int clears,
        bool isNew
    )
    {
        GameStageRecord before = mode switch
        {
            StageModeType.Rank => new RankStageRecord(0, 0),
            StageModeType.MainQuest => new StageRecord(),
            _ => new QuickStageRecord { SongId = 1 },
        };
        before.Score = 400_000;
        before.Class = ClassType.ClassA;
        before.ClearCount = 3;
        before.ClearType = 1;
        var play = new PlayedStage
        {
            StageMode = mode,
            Score = score,
            CurrentStage = new StageBase { SongId = 7, Difficulty = StageDifficulty.SD_HARD },
        };
        var processor = new StageRecordProcessor(play, new UserStage { StageId = 5, Record = before }, play.Judgments);
        processor.UpdateClearCount();
        processor.UpdateStageRecord(newClass);

        var after = processor.ExportStageRecord()!;
        Assert.Equal((best, bestClass, clears, 1), (after.Score, after.Class, after.ClearCount, after.ClearType));
        Assert.Equal((isNew, isNew, 400_000), (processor.IsNewRecord, play.IsHighScore, before.Score));
        if (after is QuickStageRecord quick)
            Assert.Equal((7, StageDifficulty.SD_HARD), (quick.SongId, quick.Difficulty));
        if (after is RankStageRecord rank)
            Assert.Equal(5, rank.Sequence);
    }

    [Theory]
    [InlineData(true, 100, 1, 2)]
    [InlineData(false, 500_000, 2, 3)]
    public void Auto_play_in_an_adventure_changes_only_the_HP_of_the_boss(
        bool auto,
        int score,
        int clearType,
        int stars
    )
    {
        var play = new PlayedStage
        {
            StageMode = StageModeType.Adventure,
            BreakCount = 0,
            GoodCount = 0,
        };
        var before = new AdventureStageRecord
        {
            StageId = 90,
            Score = 100,
            ClearType = 1,
            StarCount = 2,
            ClearYN = true,
            RemainHp = 100,
        };
        var processor = new StageRecordProcessor(
            play with
            {
                CurrentStage = new AdventureStageBase { StageId = 90, SeasonId = 4 },
            },
            new UserStage { Record = before },
            play.Judgments
        );
        Assert.Equal(2, processor.UpdateAdventureStageRecord(3, clear: false, 100, 80, auto));
        var after = (AdventureStageRecord)processor.ExportStageRecord()!;
        Assert.Equal(
            (score, clearType, stars, true, 100, 80),
            (after.Score, after.ClearType, after.StarCount, after.ClearYN, after.PrevHp, after.RemainHp)
        );
    }

    [Fact]
    public void Records_of_different_modes_cannot_be_converted()
    {
        Assert.Throws<InvalidOperationException>(static () => new StageRecord(new QuickStageRecord()));
        Assert.Equal(0, new StageRecord(null).Score);
        var read = Json.Read<QuickStageRecord>(
            """{"score":900000,"judgment":3,"clear_type":2,"song_id":4,"difficulty":"HARD"}"""
        )!;
        Assert.Equal(
            (900_000, ClassType.ClassS, 2, 4, StageDifficulty.SD_HARD),
            (read.Score, read.Class, read.ClearType, read.SongId, read.Difficulty)
        );
    }

    [Fact]
    public void Each_slot_of_the_deck_shows_the_experience_of_its_own_star()
    {
        using var fixture = new StarFixture();
        fixture.SetStars(
            StarFixture.CreateStar(level: 10),
            StarFixture.CreateStar(level: 10),
            StarFixture.CreateStar(level: 10)
        );
        DeckListItem FindStar(int id) => new() { CharacterData = fixture.Stars.GetCharacterDataByInvenId(id) };
        var processor = new RewardProcessor(
            fixture.Stars,
            [FindStar(1), null, FindStar(2), FindStar(3)],
            fixture.Account
        );
        processor.ProcessStageReward(
            new QuickPlayStageReward
            {
                Level = 1,
                CharacterExpList = [new() { InvenId = 1, Exp = 150 }, new() { InvenId = 3, Exp = 20 }],
            }
        );
        Assert.Equal([11, null, null, 10], processor.ResChangedCharacterExp!.Select(static star => star?.NewLevel));
        Assert.Equal([150, null, null, 20], processor.ResChangedCharacterExp!.Select(static star => star?.ExpDelta));
    }

    [Theory]
    [InlineData(5, false)]
    [InlineData(6, true)]
    public void A_channel_stage_gives_experience_to_the_account_but_not_to_stars(int level, bool levelUp)
    {
        using var fixture = new StarFixture();
        fixture.SetStars(StarFixture.CreateStar());
        fixture.Account.SetUserAsset(new() { Level = 5, Exp = 250 });
        int? reachedLevel = null;
        fixture.Account.RegisterOnLevelUpCallback(newLevel => reachedLevel = newLevel);
        var reward = Json.Read<ChannelReward>(
            $$"""
            {
                "level": {{level}}, "level_up": {{Json.Write(levelUp)}}, "inc_exp": 300, "user_exp": 9999,
                "character_exp_list": [{ "character_inven_id": 1, "exp": 5 }]
            }
            """
        )!;
        var star = fixture.Stars.GetCharacterDataByInvenId(1)!;
        var processor = new RewardProcessor(fixture.Stars, [new() { CharacterData = star }], fixture.Account);

        processor.ProcessChannelStageReward(reward);

        Assert.Equal(new(5, 250, level, 550, 300, 0), processor.ResChangedUserExp);
        Assert.Equal(levelUp ? level : null, reachedLevel);
        Assert.Equal(5, Assert.Single(reward.CharacterExpList!).Exp);
        Assert.Equal((null, 0), (processor.ResChangedCharacterExp, star.UserCharacter!.Exp));
    }

    [Fact]
    public void Rewards_of_repeated_plays_are_added_up()
    {
        using var fixture = new PlayerFixture();
        RewardData CreateReward(RewardType type, int id, int value)
        {
            var data = new RewardData();
            data.SetRewardItem(new(type, id, value), PlayerFixture.Tables, fixture.Player);
            return data;
        }
        var loop = new AutoPlayOption { SettedLoopCount = 1 };
        loop.AddReward([CreateReward(RewardType.RT_ASSET, 2, 100), CreateReward(RewardType.RT_ITEM, 7, 1)]);
        loop.AddReward([
            CreateReward(RewardType.RT_ASSET, 2, 50),
            CreateReward(RewardType.RT_ITEM, 7, 2),
            CreateReward(RewardType.RT_ITEM, 9, 1),
        ]);
        loop.InCreasePlayCount();
        loop.InCreasePlayCount();
        loop.SetMAXLevelOpt(allStar: false, oneStar: true);
        var copy = loop.Clone();
        loop.RewardClear();
        Assert.Equal(
            [(2, 150), (7, 3), (9, 1)],
            copy.AccumulatedRewardList.Select(static reward => (reward.RewardId, reward.RewardValue))
        );
        Assert.Equal(
            (1, AutoPlayOption.AutoLoopExitOpt.MAXLEVEL_ONESTAR),
            (copy.CurrentPlayCount, copy.OptStarMaxLevel)
        );
    }
}
