/*
 * Checks the data prepared for a play, without running one. InGameDataMaker combines a stage key,
 * a stage, a score rate and a JSON string into play data, whose mode, rate, difficulty and
 * opponent history are compared here. The last test follows stars from CharacterDataFactory
 * through NewCharacter.CreateList, where the position in the deck decides which notes a star
 * scores with.
 */
using Velmora.Data;
using static Velmora.Data.StageSubModeType;

namespace Velmora.Tests;

public sealed class PlayDataTests : IDisposable
{
    readonly PlayerFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// Autoplay is switched on here so that a play without it shows that the mode overrode the
    /// stage. Stage 15 must exist in the tables.
    /// </summary>
    static StageData CreateStage() =>
        new(new UserStage(), PlayerFixture.Tables.QuickPlayManager.GetQuickPlayStageBaseByStageId(15)!)
        {
            UseAutoplay = true,
        };

    [Theory]
    [InlineData(Quick_Dungeon, eInGameMode.Quick, 5000, true)]
    [InlineData(LivePvp_Normal, eInGameMode.LivePvp_Normal, 5000, true)]
    [InlineData(MainQuest_Normal, eInGameMode.MainQuest, 5000, true)]
    [InlineData(Adventure_Normal, eInGameMode.Adventure, 5000, true)]
    [InlineData(Tutorial_Normal, eInGameMode.Tutorial, 10_000, false)]
    [InlineData(Calibration_Normal, eInGameMode.Calibration, 10_000, false)]
    public void Plays_with_built_in_charts_ignore_the_settings_of_the_stage(
        StageSubModeType subMode,
        eInGameMode mode,
        int rate,
        bool auto
    )
    {
        // The rate passed in is 5000, so the rows that expect 10,000 prove that tutorial and
        // calibration replace it.
        var data = InGameDataMaker.GetInGameData(InGameFixture.CreateStageKey(subMode), CreateStage(), 5000, "");
        Assert.Equal((mode, rate, auto), (data.inGameMode, data.NoteScoreRate, data.isAutoPlay));
        Assert.Equal(data.isAutoPlay ? CreateStage().StageBase.Difficulty : StageDifficulty.SD_NORMAL, data.difficulty);
    }

    [Theory]
    [InlineData("", false)]
    [InlineData("{\"scores\":\"nonsense\"}", false)]
    [InlineData(null, true)]
    public void An_invalid_score_history_of_the_opponent_is_ignored(string? json, bool isKnown)
    {
        // A null row stands for a valid history, encoded here from two ticks and two scores. The
        // other rows must leave both lists null, not just one.
        var data = InGameDataMaker.GetInGameData(
            InGameFixture.CreateStageKey(GhostPvp_Normal),
            CreateStage(),
            1,
            json ?? ScoreLogger.EncodeJson([10, 20], [100, 300])
        );
        Assert.Equal((isKnown, isKnown), (data.OpponentTickList != null, data.OpponentScoreList != null));
    }

    [Fact]
    public void A_star_scores_with_the_notes_of_her_slot()
    {
        var star = CharacterDataFactory.Create(
            new UserCharacter
            {
                CharacterId = 5,
                CharacterInvenId = 7,
                Grade = 4,
                Level = 10,
                CostumeId = 1,
            },
            PlayerFixture.Tables
        );
        // Unlike the star above, this one has no CharacterInvenId, and its slot must come out
        // empty.
        var deletedStar = new DeckListItem
        {
            CharacterData = CharacterDataFactory.Create(
                new UserCharacter
                {
                    CharacterId = 5,
                    Grade = 4,
                    Level = 1,
                    CostumeId = 1,
                },
                PlayerFixture.Tables
            ),
        };
        var deck = NewCharacter.CreateList([null, deletedStar, new() { CharacterData = star }, null]);
        // Positions are kept: four slots go in, and only index 2 is filled afterwards.
        Assert.Equal([true, true, false, true], deck.Select(static slot => slot == null));
        StatType[] types = [StatType.TapNote, StatType.LongNote, StatType.SlideNote, StatType.FlickNote];
        // Index 2 matches SlideNote in the array above, so the star adds her value there and 0 for
        // the other three types.
        Assert.Equal([0, 0, star.GetNote(), 0], types.Select(deck[2]!.GetPerformanceValue));
    }
}
