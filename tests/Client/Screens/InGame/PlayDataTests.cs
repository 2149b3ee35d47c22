using Velmora.Data;
using static Velmora.Data.StageSubModeType;

namespace Velmora.Tests;

public sealed class PlayDataTests : IDisposable
{
    readonly PlayerWorld world = new();

    public void Dispose() => world.Dispose();

    static StageData Stage() =>
        new(new UserStage(), PlayerWorld.Tables.QuickPlayManager.GetQuickPlayStageBaseByStageId(15)!)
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
    public void A_built_in_chart_knows_no_stage(StageSubModeType kind, eInGameMode mode, int rate, bool auto)
    {
        var data = InGameDataMaker.GetInGameData(InGameWorld.KeyOf(kind), Stage(), 5000, "");
        Assert.Equal((mode, rate, auto), (data.inGameMode, data.NoteScoreRate, data.isAutoPlay));
        Assert.Equal(data.isAutoPlay ? Stage().StageBase.Difficulty : StageDifficulty.SD_NORMAL, data.difficulty);
    }

    [Theory]
    [InlineData("", false)]
    [InlineData("{\"scores\":\"nonsense\"}", false)]
    [InlineData(null, true)]
    public void A_rival_s_log_counts_only_whole(string? log, bool isKnown)
    {
        var data = InGameDataMaker.GetInGameData(
            InGameWorld.KeyOf(GhostPvp_Normal),
            Stage(),
            1,
            log ?? ScoreLogger.EncodeJson([10, 20], [100, 300])
        );
        Assert.Equal((isKnown, isKnown), (data.OpponentTickList != null, data.OpponentScoreList != null));
    }

    [Fact]
    public void A_star_plays_the_notes_of_her_place()
    {
        var star = StarPreview.Of(
            new UserCharacter
            {
                CharacterId = 5,
                CharacterInvenId = 7,
                Grade = 4,
                Level = 10,
                CostumeId = 1,
            },
            PlayerWorld.Tables
        );
        var gone = new DeckListItem
        {
            CharacterData = StarPreview.Of(
                new UserCharacter
                {
                    CharacterId = 5,
                    Grade = 4,
                    Level = 1,
                    CostumeId = 1,
                },
                PlayerWorld.Tables
            ),
        };
        var deck = NewCharacter.ListOf([null, gone, new() { CharacterData = star }, null]);
        Assert.Equal([true, true, false, true], deck.Select(static slot => slot == null));
        Assert.Equal(
            [0, 0, star.GetNote(), 0],
            new[] { StatType.TapNote, StatType.LongNote, StatType.SlideNote, StatType.FlickNote }.Select(
                deck[2]!.GetPerformanceValue
            )
        );
    }
}
