/*
 * Checks that stages, exchange costs and season texts are read from tables and joined with the
 * song tables. The same song manager serves as both sources the adventure manager asks for. A
 * stage is identified by season and stage ID, so lookups by stage ID alone depend on the season
 * set last.
 */
using Velmora.Data;

namespace Velmora.Tests;

public class AdventureTests
{
    [Fact]
    public void Stages_exchanges_and_texts_depend_on_the_current_season()
    {
        var songs = new VLMSongManager().With(
            ("Song/vl2_bt_song_cn", "song_id\n7\n"),
            ("Song/vl2_bt_song_pattern", "song_pattern_id,song_id,difficulty,level\n73,7,HARD,9\n")
        );
        var adventure = new VLMAdvantureManager(songs, songs).With(
            (
                "Adventure/vl2_bt_adventure_stage",
                "season_id,stage_id,stage_type,song_id,difficulty,max_hp,star_1,star_2,star_3\n"
                    + "1,1,S,7,HARD,1,1000,2000,3000\n2,101,R,8,HARD,1,,,\n1,101,R,7,EASY,1,,,\n1,101,r,7,HARD,2,,,\n"
            ),
            ("Adventure/vl2_bt_adventure_exchange", "exchange_id,item_id,ap\n1,9,50\n2,9,70\n"),
            ("Adventure/adventureUI_cn", "season_id,stage_name\n1,Ring\n1,Twice\n")
        );

        // MaxStageType selects all types in all seasons, sorted. The two rows for stage 101 of
        // season 1 share a key, and only one remains.
        Assert.Equal(
            [(1, 1), (1, 101), (2, 101)],
            adventure.GetStageBase(AdventureStageType.MaxStageType).Select(stage => (stage.SeasonId, stage.StageId))
        );
        // The later row won, as its max_hp of 2 shows, and its lowercase "r" is accepted. Asking
        // for a type leaves out the rival stage of season 2.
        Assert.Equal(2, Assert.Single(adventure.GetStageBase(AdventureStageType.Rival)).MaxHp);

        var first = adventure.GetStageBase(1)!;
        // Level 9 and pattern 73 come from the pattern row with the stage's song and difficulty.
        Assert.Equal((7, 9, 73), (first.Song!.SongId, first.Level, first.CurrentPattern!.SongPatternId));
        Assert.Equal([1000, 2000, 3000], first.Goals.Select(goal => goal.GoalValue));
        // The goals are created once, so callers can rely on getting the same objects.
        Assert.Same(first.Goals, first.Goals);

        adventure.SetCurrentSeasonId(2);
        Assert.Null(adventure.GetStageBase(1));
        // Stage 101 of season 2 names song 8, which no song table contains.
        Assert.Null(adventure.GetStageBase(101)!.Song);
        // Season 0 leads back to the stages of season 1, as before any season was set.
        adventure.SetCurrentSeasonId(0);
        Assert.Same(first, adventure.GetStageBase(1));

        // Item 9 has two exchanges, and the first determines its value. An unknown item has the
        // value 0.
        Assert.Equal(
            (2, 50, 0),
            (
                adventure.GetAdventureExchanges().Count,
                adventure.GetAdventureExchangeValue(9),
                adventure.GetAdventureExchangeValue(8)
            )
        );
        Assert.Equal("Ring", adventure.GetAdventureUI(1)!.StageName);
    }
}
