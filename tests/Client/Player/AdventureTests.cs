using Orrik.Foundation;
using Velmora.Data;
using static Velmora.Data.AdventureStageType;

namespace Velmora.Tests;

public sealed class AdventureTests : IDisposable
{
    readonly ServerWorld world = ServerWorld.WithTables();
    readonly VLUAdventureManager adventure = new();

    public AdventureTests()
    {
        VLMAdvantureManager tables = new(PlayerWorld.Tables.SongManager, PlayerWorld.Tables.SongManager);
        adventure.Initialize(
            tables.With(
                (
                    "Adventure/vl2_bt_adventure_stage",
                    """
                    season_id,stage_id,stage_type,song_id,difficulty,max_hp,damage_hp
                    1,11,s,1,EASY,0,0
                    1,12,s,2,EASY,0,0
                    1,51,r,1,EASY,100,40
                    1,52,r,1,EASY,100,40
                    1,90,l,1,EASY,100,20
                    1,91,l,1,EASY,100,30
                    2,11,s,1,EASY,0,0

                    """
                )
            )
        );
        adventure.SetCurrentSeason(1);
    }

    public void Dispose() => world.Dispose();

    void Records(params AdventureStageRecord[] records) =>
        adventure.ApplyAdventureRecordList(
            new()
            {
                SeasonAsset = new()
                {
                    SeasonID = 1,
                    LegendStageId = 90,
                    MyStageId = 11,
                },
                AdventureRecord = [.. records],
            }
        );

    static AdventureStageRecord Boss(int stage, int at, int hp, int stars = 0) =>
        new()
        {
            SeasonId = 1,
            StageId = stage,
            PosStageId = at,
            RemainHp = hp,
            StarCount = stars,
        };

    AdventureStageRecord Record(int stage) => (AdventureStageRecord)adventure.GetStageRecord(stage)!;

    static SeasonInfo Season(int id, int opens, int? closes) =>
        new()
        {
            SeasonID = id,
            StartDate = ServerTimeHelper.GetTime().AddSeconds(opens),
            EndDate = closes is { } end ? ServerTimeHelper.GetTime().AddSeconds(end) : default,
        };

    void Pass(int seconds)
    {
        for (; seconds > 0; seconds--)
            world.Pass(1);
    }

    [Fact]
    public void The_legend_comes_out_once_all_rivals_are_beaten()
    {
        Records(
            Boss(51, at: 11, hp: 40),
            Boss(52, at: 12, hp: 40),
            Boss(90, at: 13, hp: 100),
            Boss(91, at: 13, hp: 100)
        );
        Assert.Equal(
            (51, -1, false, true),
            (
                adventure.GetBossFromStageId(11),
                adventure.GetBossFromStageId(13),
                adventure.IsAliveBoss(90),
                adventure.IsAliveBoss(52)
            )
        );
        Assert.Equal([13, 11, 12], adventure.GetAliveBossStageList());

        adventure.setAdventureResultComplete(1, 51);
        adventure.setAdventureResultComplete(1, 52);
        Assert.Equal(
            (-1, 90, true, false),
            (
                adventure.GetBossFromStageId(11),
                adventure.GetBossFromStageId(13),
                adventure.IsAliveBoss(90),
                adventure.IsAliveBoss(52)
            )
        );
        Assert.Equal([13], adventure.GetAliveBossStageList());
    }

    [Fact]
    public void All_stages_of_the_legend_are_one_boss()
    {
        Records(Boss(90, at: 13, hp: 100, stars: 1), Boss(91, at: 13, hp: 100, stars: 2));
        adventure.UpdateStageRecord(
            new AdventureStageRecord(Record(91))
            {
                Score = 500,
                StarCount = 3,
                PrevHp = 100,
                RemainHp = 70,
            },
            calculateClearCount: false
        );
        Assert.Equal((0, 1, 100, 70), (Record(90).Score, Record(90).StarCount, Record(90).PrevHp, Record(90).RemainHp));
        Assert.Equal(
            (500, 3, 100, 70),
            (Record(91).Score, Record(91).StarCount, Record(91).PrevHp, Record(91).RemainHp)
        );

        adventure.IncreaseStagePlayCount(90);
        adventure.SetAdventureRecordBossStageId(1, 90, 12);
        Assert.Equal((1, 1, 12), (Record(91).PlayCount, Record(91).TotalPlayCount, Record(91).PosStageId));
        adventure.SetAdventureRecordInitializeCount(1, 91);
        Assert.Equal((0, 1), (Record(90).PlayCount, Record(90).TotalPlayCount));
    }

    [Fact]
    public void Health_never_falls_below_nothing_and_a_fresh_record_has_lost_none()
    {
        Records(Boss(51, at: 11, hp: 30));
        Assert.Equal(30, Record(51).PrevHp);
        adventure.setAdventureResultComplete(1, 51);
        Assert.Equal((30, 0, 1), (Record(51).PrevHp, Record(51).RemainHp, Record(51).PlayCount));
    }

    [Fact]
    public void Stars_and_clears_count_by_kind()
    {
        Records(
            new()
            {
                StageId = 11,
                StarCount = 2,
                ClearYN = true,
            },
            Boss(51, 11, 1, stars: 3),
            Boss(90, 11, 1, stars: 1),
            new() { StageId = 777, StarCount = 50 }
        );
        Assert.Equal(
            [2, 3, 1, 6, 0],
            new[] { Normal, Rival, Legend, MaxStageType, (AdventureStageType)9 }.Select(
                adventure.GetCurrentSeasonTotalStarCount
            )
        );
        Assert.Equal(
            (1, false),
            (adventure.GetCurrentSeasonStageClearCount(), adventure.CheckCurrentSeasonStageAllClear())
        );
        Records(new AdventureStageRecord { StageId = 12, ClearYN = true });
        Assert.True(adventure.CheckCurrentSeasonStageAllClear());

        var asset = adventure.UpdateCurrentSeasonAsset(3, 1, 0)!;
        Assert.Equal((0, 1, 0), (asset.TotalStarCount, asset.RivalKillCount, asset.LegendKillCount));
    }

    [Fact]
    public void Without_a_season_there_is_nothing_to_tell()
    {
        adventure.SetCurrentSeason(99);
        Assert.NotNull(adventure.GetStage(51));
        adventure.SetCurrentSeason(0);
        adventure.UpdateUserPosition(5);
        adventure.ApplyAdventureRecordList(new() { SeasonAsset = new() { SeasonID = 99 } });
        Assert.Equal(
            (0, -1, false, 0, null, null),
            (
                adventure.GetUserPositionStage(),
                adventure.GetBossFromStageId(11),
                adventure.CheckCurrentSeasonStageAllClear(),
                adventure.GetCurrentSeasonId(),
                adventure.GetStageData(11),
                adventure.GetCurrentSeasonAsset()
            )
        );
    }

    [Fact]
    public void A_season_that_opens_is_asked_for_once()
    {
        adventure.ApplyAdventureSeason(Season(2, opens: 90, closes: 200));
        Pass(88);
        Assert.Empty(world.Sent);
        Pass(10);
        Assert.Single(world.Sent);
        Assert.Equal(
            [
                "game.getStaminaInfo",
                "adventure.getAdventureInfo",
                "adventure.getAdventureRecordList",
                "mission.getAdventureMissionRecord",
                "mission.getAdventureMissionRewardRecord",
            ],
            world.Commands().Select(static command => command.Split('[')[0])
        );
    }

    [Fact]
    public void Only_the_end_of_the_own_season_is_told()
    {
        var closed = 0;
        adventure.OnSeasonClosed += () => closed++;
        foreach (var season in (SeasonInfo[])[Season(2, -10, 5), Season(1, -10, 5), Season(3, -10, null)])
            adventure.ApplyAdventureSeason(season);
        Pass(4);
        Assert.Equal(0, closed);
        Pass(6);
        Assert.Equal(1, closed);
    }

    [Fact]
    public void New_action_points_are_asked_for_by_who_shows_them()
    {
        Action? ask = null;
        adventure.OnSeasonAssetRefreshed += given => ask = given;
        adventure.ApplyAdventureInfo(
            new()
            {
                SeasonInfos = [Season(1, -10, null)],
                AdventureAsset = new() { RemainTime = 5 },
            }
        );
        Pass(8);
        Assert.Empty(world.Sent);
        ask!();
        world.Step();
        Assert.Equal(3, world.Commands().Count);
    }

    [Fact]
    public void New_action_points_come_where_nobody_shows_them()
    {
        adventure.ApplyAdventureInfo(
            new()
            {
                SeasonInfos = [Season(1, -10, null)],
                AdventureAsset = new() { RemainTime = 5 },
            }
        );
        Pass(8);
        Assert.Equal(3, world.Commands().Count);
    }

    [Fact]
    public void The_intro_of_a_season_plays_until_it_was_seen()
    {
        AdventureTalkPlayProcessor talks = new();
        talks.StartIntro(2);
        talks.StartIntro(2);
        var intro = (StoryPlayerSceneParam)world.Front.SceneParam[0]!;
        Assert.Equal("adventure_intro_s2", intro.ScenarioResourceKey);
        intro.ScenarioPlayEndEvent!();
        talks.StartIntro(2);
        talks.StartIntro(1);
        Assert.Equal(["scene 39", "scene 39", "scene 55", "scene 55", "scene 39"], world.Front.Shown);
    }

    [Fact]
    public void Players_can_do_without_talks()
    {
        var usual = AdventureTalkPlayProcessor.PlayTalk;
        List<AdventureTalk> played = [];
        var ended = 0;
        try
        {
            AdventureTalkPlayProcessor.PlayTalk = (talk, _) => played.Add(talk);
            new AdventureTalkPlayProcessor().StartTalk(1, 90, Legend, AdventureTalkType.Run, () => ended++);
            new UserPrefsWrapBool("ADVENTURE_NO_DIALOG").Set(true);
            new AdventureTalkPlayProcessor().StartTalk(1, 90, Legend, AdventureTalkType.Die, () => ended++);
        }
        finally
        {
            AdventureTalkPlayProcessor.PlayTalk = usual;
            new UserPrefsWrapBool("ADVENTURE_NO_DIALOG").Reset();
        }
        Assert.Equal([new(1, 90, Legend, AdventureTalkType.Run)], played);
        Assert.Equal(1, ended);
    }
}
