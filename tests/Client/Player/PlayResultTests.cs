using Orrik.Foundation;
using Velmora.Data;
using static Velmora.Data.StageGoal.StageGoalType;

namespace Velmora.Tests;

public sealed class PlayResultTests
{
    static DeckListItem Star(int invenId, ElementType element = ElementType.EL_VOCAL) =>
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
        Star(1, ElementType.EL_DANCE),
        null,
        Star(2, ElementType.EL_DANCE),
        Star(3, ElementType.EL_SUPPORT),
    ];

    [Theory]
    [InlineData(GL_NONE, 999, -999)]
    [InlineData(GL_CLEAR, 999, -999)]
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
    public void A_goal_is_met_up_to_its_edge(StageGoal.StageGoalType type, int? met, int? missed)
    {
        var play = new PlayedStage();
        bool[] Met(int value) =>
            new StageGoalChecker(
                play,
                new StageBase { Goals = [new(type, value)] },
                deck,
                play.Tally
            ).CalculateStarCount();
        if (met is { } enough)
            Assert.Equal([true], Met(enough));
        if (missed is { } less)
            Assert.Equal([type is GL_NONE or GL_CLEAR], Met(less));
    }

    [Fact]
    public void The_first_goal_clears_a_stage_and_all_of_them_a_quest()
    {
        var play = new PlayedStage { HP = 0, HPMax = 0 };
        StageGoalChecker Checker(params StageGoal[] goals) =>
            new(play, new StageBase { Goals = goals }, deck, play.Tally);
        var mixed = Checker(new(GL_CLEAR, 0), new(GL_HP_MORE, 1));
        Assert.Equal((true, false), (mixed.CheckStageClear(all: false), mixed.CheckStageClear(all: true)));
        Assert.Equal((true, true), (Checker().CheckStageClear(all: false), Checker().CheckStageClear(all: true)));
    }

    /// <summary>An empty cell is no goal that a play could meet.</summary>
    [Fact]
    public void Each_quest_with_a_song_can_be_won() =>
        Assert.All(
            PlayerWorld
                .Tables.MainQuestManager.GetMainQuestList()
                .Where(static quest => quest.MainQuestType == MainQuestType.INGAME),
            static quest =>
                Assert.All(
                    quest.StageGoal,
                    goal => Assert.True(Enum.IsDefined(goal.GoalType), $"quest {quest.MainQuestID}")
                )
        );

    [Fact]
    public void The_tally_has_shares_of_all_notes()
    {
        var tally = new PlayedStage().Tally;
        Assert.Equal(
            (60, 30, 8, 2, 50, "60%"),
            (
                tally.PerfectPlusPercent,
                tally.PerfectPercent,
                tally.GoodPercent,
                tally.MissPercent,
                tally.MaxComboPercent,
                tally.PerfectPlusPercentS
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

    // Before: 400 000 points, class A, no break.
    [Theory]
    [InlineData(StageModeType.Quick, 500_000, ClassType.ClassSS, 500_000, ClassType.ClassSS, 4, true)]
    [InlineData(StageModeType.Quick, 400_000, ClassType.ClassB, 400_000, ClassType.ClassA, 4, false)]
    [InlineData(StageModeType.Quick, 400_001, ClassType.MaxClassType, 400_001, ClassType.ClassA, 4, true)]
    [InlineData(StageModeType.Rank, 500_000, ClassType.ClassSS, 500_000, ClassType.ClassA, 3, true)]
    [InlineData(StageModeType.MainQuest, 1, ClassType.ClassSS, 400_000, ClassType.ClassSS, 4, false)]
    public void The_best_of_a_stage_only_rises(
        StageModeType mode,
        int score,
        ClassType reached,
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
        (before.Score, before.Class, before.ClearCount, before.ClearType) = (400_000, ClassType.ClassA, 3, 1);
        var play = new PlayedStage
        {
            StageMode = mode,
            Score = score,
            CurrentStage = new StageBase { SongId = 7, Difficulty = StageDifficulty.SD_HARD },
        };
        var processor = new StageRecordProcessor(play, new UserStage { StageId = 5, Record = before }, play.Tally);
        processor.UpdateClearCount();
        processor.UpdateStageRecord(reached);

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
    public void When_the_game_plays_an_adventure_only_its_boss_remembers(bool auto, int score, int clearType, int stars)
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
            play.Tally
        );
        Assert.Equal(2, processor.UpdateAdventureStageRecord(3, clear: false, 100, 80, auto));
        var after = (AdventureStageRecord)processor.ExportStageRecord()!;
        Assert.Equal(
            (score, clearType, stars, true, 100, 80),
            (after.Score, after.ClearType, after.StarCount, after.ClearYN, after.PrevHp, after.RemainHp)
        );
    }

    [Fact]
    public void Records_of_different_stages_do_not_mix()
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
    public void Each_slot_of_the_deck_shows_what_its_own_star_learned()
    {
        using var world = new StarWorld();
        world.Own(StarWorld.Star(level: 10), StarWorld.Star(level: 10), StarWorld.Star(level: 10));
        DeckListItem Owned(int id) => new() { CharacterData = world.Stars.GetCharacterDataByInvenId(id) };
        var processor = new RewardProcessor(world.Stars, [Owned(1), null, Owned(2), Owned(3)], world.Account);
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
    public void A_channel_teaches_the_player_but_not_her_stars(int level, bool levelUp)
    {
        using var world = new StarWorld();
        world.Own(StarWorld.Star());
        world.Account.SetUserAsset(new() { Level = 5, Exp = 250 });
        int? reached = null;
        world.Account.RegisterOnLevelUpCallback(newLevel => reached = newLevel);
        var reward = Json.Read<ChannelReward>(
            $$"""
            {
                "level": {{level}}, "level_up": {{Json.Write(levelUp)}}, "inc_exp": 300, "user_exp": 9999,
                "character_exp_list": [{ "character_inven_id": 1, "exp": 5 }]
            }
            """
        )!;
        var star = world.Stars.GetCharacterDataByInvenId(1)!;
        var processor = new RewardProcessor(world.Stars, [new() { CharacterData = star }], world.Account);

        processor.ProcessChannelStageReward(reward);

        Assert.Equal(new(5, 250, level, 550, 300, 0), processor.ResChangedUserExp);
        Assert.Equal(levelUp ? level : null, reached);
        Assert.Equal(5, Assert.Single(reward.CharacterExpList!).Exp);
        Assert.Equal((null, 0), (processor.ResChangedCharacterExp, star.UserCharacter!.Exp));
    }

    [Fact]
    public void Plays_in_a_row_gather_their_rewards()
    {
        using var world = new PlayerWorld();
        RewardData Reward(RewardType type, int id, int value)
        {
            var data = new RewardData();
            data.SetRewardItem(new(type, id, value), PlayerWorld.Tables, world.Player);
            return data;
        }
        var loop = new AutoPlayOption { SettedLoopCount = 1 };
        loop.AddReward([Reward(RewardType.RT_ASSET, 2, 100), Reward(RewardType.RT_ITEM, 7, 1)]);
        loop.AddReward([
            Reward(RewardType.RT_ASSET, 2, 50),
            Reward(RewardType.RT_ITEM, 7, 2),
            Reward(RewardType.RT_ITEM, 9, 1),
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
