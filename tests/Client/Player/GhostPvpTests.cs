using Velmora.Data;
using static Velmora.Tests.PlayerWorld;

namespace Velmora.Tests;

public sealed class GhostPvpTests : IDisposable
{
    readonly PlayerWorld world = new();
    readonly OpenMenu menu = new();
    readonly VLUGhostPVPManager duels = new();

    public GhostPvpTests()
    {
        var tables = PlayerWorld.Tables;
        duels.Initialize(
            tables.SongManager,
            tables.SongManager,
            tables.CharacterManager,
            tables.GhostPVPManager,
            tables.ConfigManager,
            world.Player.DeckManager,
            world.Player.CharacterManager,
            menu
        );
    }

    public void Dispose() => world.Dispose();

    static PvpMatchInfo Match(int sequence = 7, int played = 0) =>
        new()
        {
            Sequence = sequence,
            SongId = 1,
            Difficulty = StageDifficulty.SD_EASY,
            Nickname = "Ann",
            CharacterId = 5,
            CostumeId = 1,
            PlayCount = played,
            PlayStatus = played > 0,
        };

    static DeckInfoResponse Deck(int leader, params int[] stars) =>
        new()
        {
            LeaderCharacter = leader,
            CharacterInfoList =
            [
                .. stars.Select(static id =>
                    id == 0
                        ? null
                        : new CharacterInfoResponse
                        {
                            CharacterId = id,
                            Grade = 3,
                            Level = 1,
                            SkillLevel = 1,
                            TypeLevel = 1,
                            CostumeId = 1,
                        }
                ),
            ],
        };

    [Fact]
    public void Duels_revenges_and_rehearsals_of_one_number_are_three_stages()
    {
        duels.ReceivePvpMatchList(new() { MatchList = [Match()] });
        duels.ReceivePvpDefenseList(
            new()
            {
                PvpDefenseList =
                [
                    new()
                    {
                        PvpDefenseSequence = 7,
                        SongId = 2,
                        Difficulty = StageDifficulty.SD_HARD,
                    },
                ],
            }
        );
        duels.ReceiveRehearsalInfo(
            new()
            {
                Record =
                [
                    new()
                    {
                        Sequence = 7,
                        SongId = 3,
                        Difficulty = "HARD",
                        PlayYN = true,
                    },
                ],
            }
        );
        var (revenge, rehearsal) = (7 | 1 << 29, 7 | 2 << 29);

        Assert.Equal(
            (revenge, rehearsal),
            (duels.GetPvpDefenseList()[0].StageId, duels.GetPvpRehersalList()[0].StageId)
        );
        Assert.Equal(
            [
                (7, 1, StageDifficulty.SD_EASY, 1, false),
                (7, 2, StageDifficulty.SD_HARD, 1, false),
                (7, 3, StageDifficulty.SD_NONE, 0, true),
            ],
            new[] { 7, revenge, rehearsal }
                .Select(id => duels.GetStageData(id)!)
                .Select(static stage =>
                    (
                        stage.StageBase.Sequence,
                        stage.StageBase.SongId,
                        stage.StageBase.Difficulty,
                        stage.UserStage.RequiredTicketCount,
                        stage.UserStage.IsCleared
                    )
                )
        );

        duels.SelectRehearsalStageDifficulty(rehearsal, StageDifficulty.SD_NORMAL);
        duels.SelectRehearsalStageDifficulty(7, StageDifficulty.SD_NORMAL);
        Assert.Equal(
            (StageDifficulty.SD_NORMAL, StageDifficulty.SD_EASY),
            (duels.GetStageBase(rehearsal)!.Difficulty, duels.GetStageBase(7)!.Difficulty)
        );
        Assert.Null(duels.GetStage(8 | 3 << 29));
    }

    [Theory]
    [InlineData(2, 1, 5, 0, 0, 0)]
    [InlineData(2, 3, 5, 0, 1, 107)]
    [InlineData(2, 2, 5, 1, 0, 0)]
    [InlineData(2, 2, 0, 0)]
    [InlineData(99, 1, 5, 1, 0, 0)]
    [InlineData(4, 1, 5)]
    public void Where_nobody_leads_the_next_star_does(int sent, int leads, params int[] stars)
    {
        var match = Match();
        match.OpponentDeckInfo = Deck(sent, stars);
        duels.ReceivePvpMatchList(new() { MatchList = [match] });
        Assert.Equal(leads, duels.GetMatchUserDeck(match)!.LeaderCharacter);
    }

    [Fact]
    public void Rows_show_whatever_other_players_send()
    {
        PvpMatchInfo good = Match();
        PvpMatchInfo unknown = Match(8, played: 3);
        PvpMatchInfo nameless = Match(9);
        (unknown.SongId, unknown.CharacterId, unknown.Nickname, unknown.OpponentDeckInfo) = (
            9999,
            9999,
            "[ff0000]Bob",
            Deck(1, 9999)
        );
        (nameless.Nickname, nameless.CharacterId) = ("", 0);
        duels.ReceivePvpMatchList(new() { MatchList = [good, unknown, nameless, Match(9)] });
        var rows = duels.GetPvpMatchList();

        Assert.Equal(["Ann", "Bob", "VELMORA PEAK", "Ann"], rows.Select(static row => row.PvpMatchListItem!.Nickname));
        Assert.Equal([5, null, 1, 5], rows.Select(static row => row.LeaderCharacter?.UserCharacter.CharacterId));
        Assert.Equal([true, false, true, true], rows.Select(static row => row.CanTry));
        Assert.Equal((true, 0, null), (rows[0].DeckPower > 0, rows[1].DeckPower, rows[1].SongBase));
        Assert.Equal(
            [5, 1, 135, 107],
            duels.GetMatchUserDeck(good)!.CharacterInfoList.Select(static star => star!.CharacterId)
        );

        duels.ReceivePvpRankingList(new() { PvpRankingList = [new() { CharacterId = 9999, Nickname = "[u]Cy[/u]" }] });
        Assert.Equal(
            ("Cy", null),
            (duels.GetPvpRankingList()[0].PvpRankingItem.Nickname, duels.GetPvpRankingList()[0].CharacterData)
        );
        duels.ReceivePvpMatchList(new());
        Assert.Empty(duels.GetPvpMatchList());
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(2, 2, 10)]
    [InlineData(2, 5, 20)]
    [InlineData(3, 5, 0)]
    public void New_opponents_cost_more_each_time_unless_three_were_met(int met, int refreshes, int price)
    {
        duels.ReceivePvpMatchList(
            new()
            {
                RefreshCount = refreshes,
                MatchList = [.. Enumerable.Range(1, 4).Select(at => Match(at, at <= met ? 1 : 0))],
            }
        );
        Assert.Equal((true, price), (duels.GetRefreshCost(out _, out var cost), cost));
        duels.ReceivePvpMatchList(new() { RefreshCount = 10_000 });
        Assert.False(duels.GetRefreshCost(out _, out _));
    }

    [Fact]
    public void The_week_closes_once_and_is_settled_until_its_end()
    {
        var told = 0;
        duels.SetRemainTimeOverListener(() => told++);
        Assert.Equal((1, false, 0), (told, duels.IsClosed(), duels.GetCloseRemainingSeconds()));

        duels.ReceivePvpInfo(new() { CalTime = 100, EndTime = 200 });
        Assert.Equal(
            (false, 100, 200),
            (duels.IsClosed(), duels.GetCloseRemainingSeconds(), duels.GetEndCycleRemainingSeconds())
        );
        world.Pass(100);
        world.Pass(2);
        world.Pass(2);
        Assert.Equal((2, true), (told, duels.IsClosed()));
        world.Pass(100);
        Assert.False(duels.IsClosed());
    }

    [Fact]
    public void Badges_light_for_a_new_week_and_a_new_attack_until_they_were_seen()
    {
        duels.ReceiveYearWeekLastDefSeq(202_619, 40);
        Assert.Equal((true, true), (IsLit("GO_GHOSTPVP_MATCH_NEW"), IsLit("GO_GHOSTPVP_DEFENCE_NEW")));
        duels.ApplyGhostPvpMatchTickerHolder();
        duels.ApplyGhostPvpDefenceTickerHolder();
        duels.ReceiveYearWeekLastDefSeq(202_619, 41);
        Assert.Equal(
            (false, true, true),
            (IsLit("GO_GHOSTPVP_MATCH_NEW"), IsLit("GO_GHOSTPVP_DEFENCE_NEW"), IsLit("GRANDPRIX_NEW"))
        );
        duels.ReceivePvpDefenseList(new());
        Assert.False(IsLit("GO_GHOSTPVP_DEFENCE_NEW"));
        menu.State = MenuState.ST_LOCK;
        duels.ReceiveYearWeekLastDefSeq(202_620, 42);
        Assert.False(IsLit("GRANDPRIX_NEW"));
    }

    [Fact]
    public void A_duel_changes_both_ratings_and_a_reward_is_handed_out_once()
    {
        var ranks = new PVPRankUpProcessor(duels);
        duels.ReceiveMyPvpRanking(
            new()
            {
                Elo = 1500,
                Ranking = 9,
                RankingGrade = 3,
                TotalParticipant = 50,
            }
        );
        duels.SelectMatchItem(new PvpMatchInfo { OpponentElo = 1600, OpponentRankingGrade = 4 });
        ranks.ProcessNullResult();
        Assert.Equal(new(1500, 1600, 1500, 1600, 3, 3, 4, 4), ranks.Result);
        ranks.ProcessRankUp(1520, 1580, 1500, 1600, 8, 4, 3);
        Assert.Equal(new(1520, 1580, 1500, 1600, 3, 4, 4, 3), ranks.Result);
        Assert.Equal(
            (50, 8, 1520, 4),
            duels.GetMyRankingInfo() is { } own
                ? (own.TotalParticipant, own.Ranking, own.Elo, own.RankingGrade)
                : default
        );

        duels.ReceiveGetPvpRankingReward(new() { Status = true, RankingGrade = 2 });
        Assert.Equal((2, null), (duels.GetMyPvpRankingReward()?.Tier, duels.GetMyPvpRankingReward()));
    }

    [Theory]
    [InlineData("""{"leader_idx":2}""", true)]
    [InlineData("{\"leader", false)]
    [InlineData("", false)]
    public void A_damaged_deck_of_a_defence_is_none(string text, bool isThere) =>
        Assert.Equal(isThere, new PvpRecord { DeckInfoString = text }.DeckInfo != null);
}
