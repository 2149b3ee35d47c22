using System.Text;
using System.Text.Json;
using Velmora.Data;

namespace Velmora.Tests;

using Server = Velmora.Server;

/// <summary>Plays an adventure season with the real game server: moves, plays, bosses and trades.</summary>
public sealed class AdventureServerTests : IDisposable
{
    const int Season = 1;

    // The stage IDs of the bosses: two rivals, and the legend on its first two stages.
    const int Kit = 101;
    const int Rue = 102;
    const int Legend = 201;
    const int NextLegend = 202;

    // The item IDs of the tickets that can be traded for action points.
    const int Ticket = 11;
    const int SuperTicket = 12;

    readonly OnlineGame game = new();

    public AdventureServerTests()
    {
        foreach (
            var (song, difficulty) in new[]
            {
                ("saturn_sugar", "normal"),
                ("rooftop_signal", "normal"),
                ("oblivion", "hard"),
                ("oblivion", "expert"),
            }
        )
            game.Server.ReplaceChart(song, difficulty, Encoding.ASCII.GetBytes(song));
        game.Login("somebody");
        game.Send(static request => request.getGameAsset().getStaminaInfo().getItemInvenList().getAdventureSeason());
        game.Player.AdventureManager.SetCurrentSeason(Season);
        Refresh();
    }

    VLUAdventureManager Adventures => game.Player.AdventureManager;

    public void Dispose() => game.Dispose();

    /// <summary>Reloads the player's data from the server.</summary>
    void Refresh() =>
        game.Send(static request =>
            request.getAdventureRecordList(Season).getAdventureInfo().getGameAsset().getStaminaInfo().getItemInvenList()
        );

    AdventureStageRecord GetRecord(int stage) => (AdventureStageRecord)Adventures.GetStageRecord(stage)!;

    static AdventureStageBase GetStage(int id) =>
        PlayerFixture
            .Tables.AdventureManager.GetStageBase(AdventureStageType.MaxStageType)
            .First(stage => (stage.SeasonId, stage.StageId) == (Season, id));

    static string GetDifficulty(int stage) =>
        StageDifficultyConverter.ToDescriptionString(GetStage(stage).Difficulty).ToLowerInvariant();

    /// <summary>Moves the player to a stage, and marks stages as cleared with all stars.</summary>
    void SetPosition(int stageId, params int[] clearedStages) =>
        game.Server.UpdateAccounts(player =>
        {
            var state = player.Find<Server.Adventure>(Season)!;
            state.MyStageId = stageId;
            player.Put(state);
            foreach (int stage in clearedStages)
            {
                var record = player.Find<Server.AdventureRecord>(Server.AdventureRecord.GetId(Season, stage))!;
                record.ClearYN = true;
                record.StarCount = 3;
                player.Put(record);
            }
        });

    /// <summary>Sets the remaining health points of bosses, in percent.</summary>
    void SetHp(int hp, params int[] bosses) =>
        game.Server.UpdateAccounts(player =>
        {
            foreach (int boss in bosses)
            {
                var record = player.Find<Server.AdventureRecord>(Server.AdventureRecord.GetId(Season, boss))!;
                record.RemainHp = hp;
                player.Put(record);
            }
        });

    /// <summary>Starts a play. Returns the error code if the server rejects it, otherwise an empty text.</summary>
    string Preview(int stage) =>
        game.Send(
                WebProtocol.adventurePreview,
                new AdventurePreviewRequest(
                    Season,
                    stage,
                    GetStage(stage).SongId,
                    GetDifficulty(stage),
                    new(OnlineGame.CreateDeck(), 1)
                )
            )
            .ErrorCodes.SingleOrDefault()
        ?? "";

    /// <summary>Reports the result of a play that <see cref="Preview"/> has started.</summary>
    JsonElement Finish(int stage, int score) =>
        game.Send(
            WebProtocol.adventureResult,
            new AdventureResultRequest(
                Season,
                stage,
                "S",
                GetStage(stage).SongId,
                GetDifficulty(stage),
                new(
                    new(OnlineGame.CreateDeck(), 1),
                    WebRequest2.GatherInGameResult(new SamplePlay { Score = score }),
                    IngameBridgeData.m_GameToken,
                    Clear: true
                ),
                AutoPlay: false
            )
        )[WebProtocol.adventureResult];

    /// <summary>
    /// Moves to a boss and wins a play, which costs the boss a part of its health points. Returns the number of rewards
    /// for defeating the boss.
    /// </summary>
    int AttackBoss(int boss)
    {
        Refresh();
        SetPosition(GetRecord(boss).PosStageId);
        Assert.Equal("", Preview(boss));
        var result = Finish(boss, GetStage(boss).StarScore[0]);
        Refresh();
        return result.GetProperty("kill_reward_list").GetArrayLength();
    }

    [Theory]
    [InlineData(2, 5, 100, "True")]
    [InlineData(3, 10, 100, "True")]
    [InlineData(3, 9, 100, ErrorCodes.InvalidValues)] // The game sends a lower cost than that of the route.
    [InlineData(3, 10, 9, "False")]
    [InlineData(4, 15, 100, ErrorCodes.InvalidValues)] // The stage is not open yet.
    [InlineData(99, 5, 100, ErrorCodes.InvalidValues)]
    public void A_move_leads_over_open_stages_and_costs_action_points(
        int targetStage,
        int cost,
        int points,
        string expected
    )
    {
        SetPosition(1, clearedStages: [1, 2]);
        game.Server.UpdateAccounts(player => player.GetRechargedAccount().ActionPoint.Value = points);
        var reply = game.Send(request => request.setAdventureAssetMyStage(Season, targetStage, cost));
        Assert.Equal(
            expected,
            reply.ErrorCodes.SingleOrDefault()
                ?? $"{reply[WebProtocol.setAdventureAssetMyStage].GetProperty("status").GetBoolean()}"
        );
        Refresh();
        Assert.Equal(
            expected == "True" ? (targetStage, points - cost) : (1, points),
            (Adventures.GetUserPositionStage(), game.Player.User.ActionPoint)
        );
    }

    [Fact]
    public void A_play_costs_a_point_and_an_attempt_and_its_result_counts_once()
    {
        Assert.Equal(ErrorCodes.InvalidValues, Preview(2)); // The player stands on the first stage.
        Assert.Equal("", Preview(1));
        int score = GetStage(1).StarScore[1];
        var first = Finish(1, score);
        Assert.Equal(first.GetRawText(), Finish(1, 2 * score).GetRawText());
        Assert.Equal(
            (2, "Y", 1),
            (
                first.GetProperty("star_count").GetInt32(),
                first.GetProperty("clear_yn").GetString(),
                first.GetProperty("reward_list").GetArrayLength()
            )
        );
        Refresh();
        Assert.Equal(
            (1, 2, score, 99),
            (GetRecord(1).PlayCount, GetRecord(1).StarCount, GetRecord(1).Score, game.Player.User.ActionPoint)
        );

        for (int i = 0; i < 4; i++)
            Assert.Equal("", Preview(1));
        Assert.Equal(ErrorCodes.InvalidValues, Preview(1)); // A stage can be played five times a day.
        game.Send(static request => request.setAdventureRecordInitializeCount(Season, 1, 30));
        Assert.Equal("", Preview(1));
        game.Clock.Time += TimeSpan.FromDays(1);
        Refresh();
        Assert.Equal((0, 6, 100), (GetRecord(1).PlayCount, GetRecord(1).TotalPlayCount, game.Player.User.ActionPoint));

        game.Server.UpdateAccounts(static player => player.GetRechargedAccount().ActionPoint.Value = 0);
        Assert.Equal(ErrorCodes.NoActionPoints, Preview(1));
    }

    [Fact]
    public void The_legend_follows_both_rivals_and_then_all_bosses_return()
    {
        SetPosition(GetRecord(Legend).PosStageId);
        Assert.Equal(ErrorCodes.InvalidValues, Preview(Legend)); // The rivals have to be defeated first.
        Assert.Equal((0, 60), (AttackBoss(Kit), GetRecord(Kit).RemainHp));
        Assert.Equal((0, 20), (AttackBoss(Kit), GetRecord(Kit).RemainHp));
        Assert.Equal((2, 0), (AttackBoss(Kit), GetRecord(Kit).RemainHp));
        SetHp(20, Rue);
        AttackBoss(Rue);
        Assert.True(Adventures.IsAliveBoss(Legend));

        SetHp(20, Legend, NextLegend);
        Assert.Equal(3, AttackBoss(Legend));
        Assert.Equal(
            (NextLegend, 1, 2),
            (
                Adventures.GetCurrentSeasonAsset()!.LegendStageId,
                Adventures.GetCurrentSeasonAsset()!.LegendKillCount,
                Adventures.GetCurrentSeasonAsset()!.RivalKillCount
            )
        );
        Assert.All((int[])[Kit, Rue, Legend, NextLegend], boss => Assert.Equal(100, GetRecord(boss).RemainHp));
        Assert.Equal(3, Adventures.GetAliveBossStageList().Distinct().Count());

        SetHp(20, Kit, Rue, Legend, NextLegend);
        // The rewards for defeating a rival are given only once.
        Assert.Equal((0, 0, 3), (AttackBoss(Kit), AttackBoss(Rue), AttackBoss(NextLegend)));
        Assert.Equal(Legend, Adventures.GetCurrentSeasonAsset()!.LegendStageId);
    }

    /// <summary>Failed plays count, too.</summary>
    [Fact]
    public void The_legend_flees_after_every_third_play()
    {
        SetHp(0, Kit, Rue);
        Refresh();
        List<bool> hasFled = [];
        for (int play = 1; play <= 5; play++)
        {
            int position = GetRecord(Legend).PosStageId;
            SetPosition(position);
            Assert.Equal("", Preview(Legend));
            if (play % 2 == 0)
                Finish(Legend, 0);
            else
                game.Send(static request =>
                    request.adventureResultFail(Season, Legend, AdventureStageType.Legend, 5, "hard")
                );
            Refresh();
            hasFled.Add(GetRecord(Legend).PosStageId != position);
        }
        Assert.Equal([false, false, true, false, false], hasFled);
    }

    [Theory]
    [InlineData(Kit, 7, true)]
    [InlineData(Kit, 10, false)] // The other rival is on this stage.
    [InlineData(Legend, 7, null)]
    [InlineData(Kit, 99, null)]
    public void A_rival_flees_only_to_a_free_stage(int boss, int targetStage, bool? expectedStatus)
    {
        game.Server.UpdateAccounts(player =>
        {
            foreach (var (bossId, position) in new[] { (Kit, 6), (Rue, 10), (Legend, 12), (NextLegend, 12) })
            {
                var record = player.Find<Server.AdventureRecord>(Server.AdventureRecord.GetId(Season, bossId))!;
                record.PosStageId = position;
                player.Put(record);
            }
        });
        var reply = game.Send(request => request.setAdventureRecordBossStageId(Season, boss, targetStage));
        Assert.Equal(
            expectedStatus,
            reply.ErrorCodes.Count > 0
                ? null
                : reply[WebProtocol.setAdventureRecordBossStageId].GetProperty("status").GetBoolean()
        );
        Refresh();
        Assert.Equal(expectedStatus == true ? targetStage : 6, GetRecord(Kit).PosStageId);
    }

    [Fact]
    public void A_stage_with_all_stars_can_be_cleared_without_a_play()
    {
        string Skip(int stage) =>
            game.Send(request =>
                    request.setAdventureResultComplete(
                        Season,
                        stage,
                        AdventureStageType.Normal,
                        GetStage(stage).SongId,
                        "easy",
                        10
                    )
                )
                .ErrorCodes.SingleOrDefault()
            ?? "";
        Assert.Equal(ErrorCodes.InvalidValues, Skip(1));
        SetPosition(1, clearedStages: [1]);
        Assert.Equal("", Skip(1));
        Refresh();
        Assert.Equal((1, 1, 90), (GetRecord(1).PlayCount, GetRecord(1).DirectUseCount, game.Player.User.ActionPoint));
        game.Server.UpdateAccounts(static player => player.GetRechargedAccount().ActionPoint.Value = 9);
        Assert.Equal(ErrorCodes.NoActionPoints, Skip(1));
    }

    [Theory]
    [InlineData(4, 0, 5, 0, "True")]
    [InlineData(0, 1, 0, 1, "True")]
    [InlineData(3, 0, 5, 0, ErrorCodes.InvalidValues)] // Not worth enough.
    [InlineData(4, 0, 3, 0, "False")]
    [InlineData(-1, 2, 5, 5, ErrorCodes.InvalidValues)]
    public void Tickets_can_be_traded_for_action_points(
        int offered,
        int offeredSuper,
        int owned,
        int ownedSuper,
        string expected
    )
    {
        game.Server.UpdateAccounts(player =>
        {
            player.Put(new Server.Item { Id = Ticket, Count = owned });
            player.Put(new Server.Item { Id = SuperTicket, Count = ownedSuper });
        });
        int[][] counts =
        [
            [Ticket, offered],
            [SuperTicket, offeredSuper],
        ];
        int[][] tickets = [.. counts.Where(static ticket => ticket[1] != 0)];
        var reply = game.Send(request => request.setAdventureExchange(tickets));
        Assert.Equal(
            expected,
            reply.ErrorCodes.SingleOrDefault()
                ?? $"{reply[WebProtocol.setAdventureExchange].GetProperty("status").GetBoolean()}"
        );
        Refresh();
        bool isDone = expected == "True";
        Assert.Equal(
            (isDone ? 150 : 100, isDone ? 1 : 0, isDone ? owned - offered : owned),
            (
                game.Player.User.ActionPoint,
                game.Player.User.Asset.ActionPointExchangeCount,
                game.Player.ItemManager.GetItem(Ticket).Count
            )
        );
    }

    [Fact]
    public void A_season_can_only_be_opened_in_its_time()
    {
        Assert.Equal(
            [(1, true), (2, false)],
            Adventures.GetAllSeasonInfo().Select(static season => (season!.SeasonID, season.IsOpen))
        );
        Assert.Equal(
            ErrorCodes.InvalidValues,
            game.Send(static request => request.getAdventureRecordList(2)).ErrorCodes.Single()
        );
        game.Clock.Time = new(2099, 5, 1, 0, 0, 0, TimeSpan.Zero);
        Assert.Equal(
            ErrorCodes.SeasonEnded,
            game.Send(static request => request.getAdventureRecordList(2)).ErrorCodes.Single()
        );
    }
}
