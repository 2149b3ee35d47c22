using Orrik.Foundation;
using Velmora.Data;
using static Velmora.Data.AdventureStageType;

namespace Velmora.Tests;

public sealed class AdventureTests : IDisposable
{
    readonly ServerFixture fixture = ServerFixture.WithTables();
    readonly VLUAdventureManager adventure = new();

    public AdventureTests()
    {
        VLMAdvantureManager tables = new(PlayerFixture.Tables.SongManager, PlayerFixture.Tables.SongManager);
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

    public void Dispose() => fixture.Dispose();

    void SetRecords(params AdventureStageRecord[] records) =>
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

    static AdventureStageRecord CreateBoss(int stage, int position, int hp, int stars = 0) =>
        new()
        {
            SeasonId = 1,
            StageId = stage,
            PosStageId = position,
            RemainHp = hp,
            StarCount = stars,
        };

    AdventureStageRecord GetRecord(int stage) => (AdventureStageRecord)adventure.GetStageRecord(stage)!;

    static SeasonInfo CreateSeason(int id, int startSeconds, int? endSeconds) =>
        new()
        {
            SeasonID = id,
            StartDate = ServerTimeHelper.GetTime().AddSeconds(startSeconds),
            EndDate = endSeconds is { } end ? ServerTimeHelper.GetTime().AddSeconds(end) : default,
        };

    void Advance(int seconds)
    {
        for (; seconds > 0; seconds--)
            fixture.Advance(1);
    }

    [Fact]
    public void The_legend_appears_once_all_rivals_are_beaten()
    {
        SetRecords(
            CreateBoss(51, position: 11, hp: 40),
            CreateBoss(52, position: 12, hp: 40),
            CreateBoss(90, position: 13, hp: 100),
            CreateBoss(91, position: 13, hp: 100)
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
    public void The_stages_of_a_legend_share_HP_attempts_and_position()
    {
        SetRecords(CreateBoss(90, position: 13, hp: 100, stars: 1), CreateBoss(91, position: 13, hp: 100, stars: 2));
        adventure.UpdateStageRecord(
            new AdventureStageRecord(GetRecord(91))
            {
                Score = 500,
                StarCount = 3,
                PrevHp = 100,
                RemainHp = 70,
            },
            calculateClearCount: false
        );
        Assert.Equal(
            (0, 1, 100, 70),
            (GetRecord(90).Score, GetRecord(90).StarCount, GetRecord(90).PrevHp, GetRecord(90).RemainHp)
        );
        Assert.Equal(
            (500, 3, 100, 70),
            (GetRecord(91).Score, GetRecord(91).StarCount, GetRecord(91).PrevHp, GetRecord(91).RemainHp)
        );

        adventure.IncreaseStagePlayCount(90);
        adventure.SetAdventureRecordBossStageId(1, 90, 12);
        Assert.Equal((1, 1, 12), (GetRecord(91).PlayCount, GetRecord(91).TotalPlayCount, GetRecord(91).PosStageId));
        adventure.SetAdventureRecordInitializeCount(1, 91);
        Assert.Equal((0, 1), (GetRecord(90).PlayCount, GetRecord(90).TotalPlayCount));
    }

    [Fact]
    public void HP_never_fall_below_zero_and_a_new_record_shows_no_damage()
    {
        SetRecords(CreateBoss(51, position: 11, hp: 30));
        Assert.Equal(30, GetRecord(51).PrevHp);
        adventure.setAdventureResultComplete(1, 51);
        Assert.Equal((30, 0, 1), (GetRecord(51).PrevHp, GetRecord(51).RemainHp, GetRecord(51).PlayCount));
    }

    [Fact]
    public void Stars_and_clears_are_counted_by_stage_type()
    {
        SetRecords(
            new()
            {
                StageId = 11,
                StarCount = 2,
                ClearYN = true,
            },
            CreateBoss(51, 11, 1, stars: 3),
            CreateBoss(90, 11, 1, stars: 1),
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
        SetRecords(new AdventureStageRecord { StageId = 12, ClearYN = true });
        Assert.True(adventure.CheckCurrentSeasonStageAllClear());

        var asset = adventure.UpdateCurrentSeasonAsset(3, 1, 0)!;
        Assert.Equal((0, 1, 0), (asset.TotalStarCount, asset.RivalKillCount, asset.LegendKillCount));
    }

    [Fact]
    public void Without_a_season_all_values_are_empty()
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
    public void The_data_of_a_season_are_requested_once_when_it_opens()
    {
        fixture.Replies[WebProtocol.getAdventureInfo] = """{"adventureAsset":{"remain_time":3600}}""";
        adventure.ApplyAdventureSeason(CreateSeason(2, startSeconds: 90, endSeconds: 200));
        Advance(88);
        Assert.Empty(fixture.Sent);
        Advance(10);
        Assert.Single(fixture.Sent);
        Assert.Equal(
            [
                "game.getStaminaInfo",
                "adventure.getAdventureInfo",
                "adventure.getAdventureRecordList",
                "mission.getAdventureMissionRecord",
                "mission.getAdventureMissionRewardRecord",
            ],
            fixture.GetCommands().Select(static command => command.Split('[')[0])
        );
    }

    [Fact]
    public void Only_the_end_of_the_current_season_is_reported()
    {
        var closedCount = 0;
        adventure.OnSeasonClosed += () => closedCount++;
        foreach (
            var season in (SeasonInfo[])[CreateSeason(2, -10, 5), CreateSeason(1, -10, 5), CreateSeason(3, -10, null)]
        )
            adventure.ApplyAdventureSeason(season);
        Advance(4);
        Assert.Equal(0, closedCount);
        Advance(6);
        Assert.Equal(1, closedCount);
    }

    [Fact]
    public void A_screen_that_shows_action_points_requests_new_ones_itself()
    {
        Action? request = null;
        adventure.OnSeasonAssetRefreshed += action => request = action;
        adventure.ApplyAdventureInfo(
            new()
            {
                SeasonInfos = [CreateSeason(1, -10, null)],
                AdventureAsset = new() { RemainTime = 5 },
            }
        );
        Advance(8);
        Assert.Empty(fixture.Sent);
        request!();
        fixture.Step();
        Assert.Equal(3, fixture.GetCommands().Count);
    }

    [Fact]
    public void New_action_points_are_requested_in_the_background_if_no_screen_shows_them()
    {
        adventure.ApplyAdventureInfo(
            new()
            {
                SeasonInfos = [CreateSeason(1, -10, null)],
                AdventureAsset = new() { RemainTime = 5 },
            }
        );
        Advance(8);
        Assert.Equal(3, fixture.GetCommands().Count);
    }

    /// <summary>Scene 39 plays the intro, and scene 55 is the map of the adventure.</summary>
    [Fact]
    public void The_intro_of_a_season_is_repeated_until_it_has_been_watched()
    {
        AdventureTalkPlayProcessor talks = new();
        talks.StartIntro(2);
        talks.StartIntro(2);
        var intro = (StoryPlayerSceneParam)fixture.UI.SceneParam[0]!;
        Assert.Equal("adventure_intro_s2", intro.ScenarioResourceKey);
        intro.ScenarioPlayEndEvent!();
        talks.StartIntro(2);
        talks.StartIntro(1);
        Assert.Equal(["scene 39", "scene 39", "scene 55", "scene 55", "scene 39"], fixture.UI.Shown);
    }

    [Fact]
    public void Intros_are_repeated_after_their_state_was_cleared()
    {
        GameStateManager.Instance.GetState<AdventureTalkPlayProcessor.AdventureIntroHolder>().Set(2, true);
        new AdventureTalkPlayProcessor().ClearState();
        Assert.False(GameStateManager.Instance.GetState<AdventureTalkPlayProcessor.AdventureIntroHolder>().Get(2));
    }

    [Fact]
    public void Players_can_turn_off_dialogues()
    {
        var previousPlayTalk = AdventureTalkPlayProcessor.PlayTalk;
        List<AdventureTalk> played = [];
        var endedCount = 0;
        try
        {
            AdventureTalkPlayProcessor.PlayTalk = (talk, _) => played.Add(talk);
            new AdventureTalkPlayProcessor().StartTalk(1, 90, Legend, AdventureTalkType.Run, () => endedCount++);
            new UserPrefsWrapBool("ADVENTURE_NO_DIALOG").Set(true);
            new AdventureTalkPlayProcessor().StartTalk(1, 90, Legend, AdventureTalkType.Die, () => endedCount++);
        }
        finally
        {
            AdventureTalkPlayProcessor.PlayTalk = previousPlayTalk;
            new UserPrefsWrapBool("ADVENTURE_NO_DIALOG").Reset();
        }
        Assert.Equal([new(1, 90, Legend, AdventureTalkType.Run)], played);
        Assert.Equal(1, endedCount);
    }
}
