using System.Text;
using System.Text.Json;
using Velmora.Data;

namespace Velmora.Tests;

using Server = Velmora.Server;

/// <summary>The server's rules for the adventures: ways, plays, bosses, tries and trades.</summary>
public sealed class AdventureServerTests : IDisposable
{
    const int Season = 1;
    const int Kit = 101;
    const int Rue = 102;
    const int Legend = 201;
    const int NextLegend = 202;
    const int Ticket = 11;
    const int SuperTicket = 12;
    const string No = "SVC.00005";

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
            game.Server.PutChart(song, difficulty, Encoding.ASCII.GetBytes(song));
        game.Login("somebody");
        game.Ask(static request => request.getGameAsset().getStaminaInfo().getItemInvenList().getAdventureSeason());
        game.Player.AdventureManager.SetCurrentSeason(Season);
        Look();
    }

    VLUAdventureManager Adventures => game.Player.AdventureManager;

    public void Dispose() => game.Dispose();

    void Look() =>
        game.Ask(static request =>
            request.getAdventureRecordList(Season).getAdventureInfo().getGameAsset().getStaminaInfo().getItemInvenList()
        );

    AdventureStageRecord Record(int stage) => (AdventureStageRecord)Adventures.GetStageRecord(stage)!;

    static AdventureStageBase Stage(int id) =>
        PlayerWorld
            .Tables.AdventureManager.GetStageBase(AdventureStageType.MaxStageType)
            .First(stage => (stage.SeasonId, stage.StageId) == (Season, id));

    static string Difficulty(int stage) =>
        StageDifficultyConverter.ToDescriptionString(Stage(stage).Difficulty).ToLowerInvariant();

    /// <summary>The player's star on a place, and places that were cleared before.</summary>
    void Stand(int place, params int[] cleared) =>
        game.Server.Change(player =>
        {
            var state = player.Find<Server.Adventure>(Season)!;
            state.MyStageId = place;
            player.Put(state);
            foreach (int stage in cleared)
            {
                var record = player.Find<Server.AdventureRecord>(Server.AdventureRecord.IdOf(Season, stage))!;
                (record.IsCleared, record.StarCount) = (true, 3);
                player.Put(record);
            }
        });

    void SetHp(int hp, params int[] bosses) =>
        game.Server.Change(player =>
        {
            foreach (int boss in bosses)
            {
                var record = player.Find<Server.AdventureRecord>(Server.AdventureRecord.IdOf(Season, boss))!;
                record.RemainHp = hp;
                player.Put(record);
            }
        });

    /// <summary>The code of the refusal, or none.</summary>
    string Preview(int stage) =>
        game.Ask(
                WebProtocol.adventurePreview,
                new AdventurePreviewRequest(
                    Season,
                    stage,
                    Stage(stage).SongId,
                    Difficulty(stage),
                    new(OnlineGame.Deck(), 1)
                )
            )
            .Refused.SingleOrDefault()
        ?? "";

    JsonElement Finish(int stage, int score) =>
        game.Ask(
            WebProtocol.adventureResult,
            new AdventureResultRequest(
                Season,
                stage,
                "S",
                Stage(stage).SongId,
                Difficulty(stage),
                new(
                    new(OnlineGame.Deck(), 1),
                    WebRequest2.GatherInGameResult(new Figures { Score = score }),
                    IngameBridgeData.m_GameToken,
                    Clear: true
                ),
                AutoPlay: false
            )
        )[WebProtocol.adventureResult];

    /// <summary>Goes to the boss and wins; answers the gifts for the last blow.</summary>
    int Beat(int boss)
    {
        Look();
        Stand(Record(boss).PosStageId);
        Assert.Equal("", Preview(boss));
        var result = Finish(boss, Stage(boss).StarScore[0]);
        Look();
        return result.GetProperty("kill_reward_list").GetArrayLength();
    }

    [Theory]
    [InlineData(2, 5, 100, "True")]
    [InlineData(3, 10, 100, "True")]
    [InlineData(3, 9, 100, No)] // the server knows the price
    [InlineData(3, 10, 9, "False")]
    [InlineData(4, 15, 100, No)] // closed
    [InlineData(99, 5, 100, No)]
    public void A_way_leads_over_open_places_and_has_its_price(int to, int told, int points, string answer)
    {
        Stand(1, 1, 2);
        game.Server.Change(player => player.Refilled().ActionPoint.Value = points);
        var reply = game.Ask(request => request.setAdventureAssetMyStage(Season, to, told));
        Assert.Equal(
            answer,
            reply.Refused.SingleOrDefault()
                ?? $"{reply[WebProtocol.setAdventureAssetMyStage].GetProperty("status").GetBoolean()}"
        );
        Look();
        Assert.Equal(
            answer == "True" ? (to, points - told) : (1, points),
            (Adventures.GetUserPositionStage(), game.Player.User.ActionPoint)
        );
    }

    [Fact]
    public void A_play_takes_a_point_and_a_try_and_its_result_counts_once()
    {
        Assert.Equal(No, Preview(2)); // she stands on the first place
        Assert.Equal("", Preview(1));
        int score = Stage(1).StarScore[1];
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
        Look();
        Assert.Equal(
            (1, 2, score, 99),
            (Record(1).PlayCount, Record(1).StarCount, Record(1).Score, game.Player.User.ActionPoint)
        );

        for (int i = 0; i < 4; i++)
            Assert.Equal("", Preview(1));
        Assert.Equal(No, Preview(1));
        game.Ask(static request => request.setAdventureRecordInitializeCount(Season, 1, 30));
        Assert.Equal("", Preview(1));
        game.Clock.Time += TimeSpan.FromDays(1);
        Look();
        Assert.Equal((0, 6, 100), (Record(1).PlayCount, Record(1).TotalPlayCount, game.Player.User.ActionPoint));

        game.Server.Change(static player => player.Refilled().ActionPoint.Value = 0);
        Assert.Equal("SVC.01004", Preview(1));
    }

    [Fact]
    public void Rivals_first_then_the_legend_then_all_again()
    {
        int place = Record(Legend).PosStageId;
        Stand(place);
        if (Adventures.GetBossFromStageId(place) < 0)
            Assert.Equal(No, Preview(Legend)); // not her turn
        Assert.Equal((0, 60), (Beat(Kit), Record(Kit).RemainHp));
        Assert.Equal((0, 20), (Beat(Kit), Record(Kit).RemainHp));
        Assert.Equal((2, 0), (Beat(Kit), Record(Kit).RemainHp));
        SetHp(20, Rue);
        Beat(Rue);
        Assert.True(Adventures.IsAliveBoss(Legend));

        SetHp(20, Legend, NextLegend);
        Assert.Equal(3, Beat(Legend));
        Assert.Equal(
            (NextLegend, 1, 2),
            (
                Adventures.GetCurrentSeasonAsset()!.LegendStageId,
                Adventures.GetCurrentSeasonAsset()!.LegendKillCount,
                Adventures.GetCurrentSeasonAsset()!.RivalKillCount
            )
        );
        Assert.All((int[])[Kit, Rue, Legend, NextLegend], boss => Assert.Equal(100, Record(boss).RemainHp));
        Assert.Equal(3, Adventures.GetAliveBossStageList().Distinct().Count());

        SetHp(20, Kit, Rue, Legend, NextLegend);
        Assert.Equal((0, 0, 3), (Beat(Kit), Beat(Rue), Beat(NextLegend))); // a rival's gifts come once
        Assert.Equal(Legend, Adventures.GetCurrentSeasonAsset()!.LegendStageId);
    }

    /// <summary>Lost plays count as well.</summary>
    [Fact]
    public void The_legend_flees_after_every_third_play()
    {
        SetHp(0, Kit, Rue);
        Look();
        List<bool> fled = [];
        for (int play = 1; play <= 5; play++)
        {
            int place = Record(Legend).PosStageId;
            Stand(place);
            Assert.Equal("", Preview(Legend));
            if (play % 2 == 0)
                Finish(Legend, 0);
            else
                game.Ask(static request =>
                    request.adventureResultFail(Season, Legend, AdventureStageType.Legend, 5, "hard")
                );
            Look();
            fled.Add(Record(Legend).PosStageId != place);
        }
        Assert.Equal([false, false, true, false, false], fled);
    }

    [Theory]
    [InlineData(Kit, 7, true)]
    [InlineData(Kit, 0, false)] // where the other rival stands
    [InlineData(Legend, 7, null)]
    [InlineData(Kit, 99, null)]
    public void A_rival_flees_to_a_free_place(int boss, int to, bool? agrees)
    {
        int other = Record(Rue).PosStageId;
        game.Server.Change(player =>
        {
            foreach (var (who, place) in new[] { (Kit, 6), (Rue, 10), (Legend, 12), (NextLegend, 12) })
            {
                var record = player.Find<Server.AdventureRecord>(Server.AdventureRecord.IdOf(Season, who))!;
                record.PosStageId = place;
                player.Put(record);
            }
        });
        var reply = game.Ask(request => request.setAdventureRecordBossStageId(Season, boss, to == 0 ? 10 : to));
        Assert.Equal(
            agrees,
            reply.Refused.Count > 0
                ? null
                : reply[WebProtocol.setAdventureRecordBossStageId].GetProperty("status").GetBoolean()
        );
        Look();
        Assert.Equal(agrees == true ? to : 6, Record(Kit).PosStageId);
        Assert.NotEqual(0, other);
    }

    [Fact]
    public void A_stage_with_all_stars_is_cleared_without_a_play()
    {
        string Skip(int stage) =>
            game.Ask(request =>
                    request.setAdventureResultComplete(
                        Season,
                        stage,
                        AdventureStageType.Normal,
                        Stage(stage).SongId,
                        "easy",
                        10
                    )
                )
                .Refused.SingleOrDefault()
            ?? "";
        Assert.Equal(No, Skip(1));
        Stand(1, 1);
        Assert.Equal("", Skip(1));
        Look();
        Assert.Equal((1, 1, 90), (Record(1).PlayCount, Record(1).DirectUseCount, game.Player.User.ActionPoint));
        game.Server.Change(static player => player.Refilled().ActionPoint.Value = 9);
        Assert.Equal("SVC.01004", Skip(1));
    }

    [Theory]
    [InlineData(4, 0, 5, 0, "True")]
    [InlineData(0, 1, 0, 1, "True")]
    [InlineData(3, 0, 5, 0, No)] // worth too little
    [InlineData(4, 0, 3, 0, "False")]
    [InlineData(-1, 2, 5, 5, No)]
    public void Tickets_become_points(int given, int givenSuper, int held, int heldSuper, string answer)
    {
        game.Server.Change(player =>
        {
            player.Put(new Server.Item { ItemId = Ticket, Count = held });
            player.Put(new Server.Item { ItemId = SuperTicket, Count = heldSuper });
        });
        int[][] tickets =
        [
            .. new[] { new[] { Ticket, given }, [SuperTicket, givenSuper] }.Where(static ticket => ticket[1] != 0),
        ];
        var reply = game.Ask(request => request.setAdventureExchange(tickets));
        Assert.Equal(
            answer,
            reply.Refused.SingleOrDefault()
                ?? $"{reply[WebProtocol.setAdventureExchange].GetProperty("status").GetBoolean()}"
        );
        Look();
        bool isDone = answer == "True";
        Assert.Equal(
            (isDone ? 150 : 100, isDone ? 1 : 0, isDone ? held - given : held),
            (
                game.Player.User.ActionPoint,
                game.Player.User.Asset.ActionPointExchangeCount,
                game.Player.ItemManager.GetItem(Ticket).Count
            )
        );
    }

    [Fact]
    public void A_season_has_its_time()
    {
        Assert.Equal(
            [(1, true), (2, false)],
            Adventures.GetAllSeasonInfo().Select(static season => (season!.SeasonID, season.IsOpen))
        );
        Assert.Equal(No, game.Ask(static request => request.getAdventureRecordList(2)).Refused.Single());
        game.Clock.Time = new(2099, 5, 1, 0, 0, 0, TimeSpan.Zero);
        Assert.Equal("SVC.01043", game.Ask(static request => request.getAdventureRecordList(2)).Refused.Single());
    }
}
