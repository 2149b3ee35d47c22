/*
 * Checks the manager of the duels without a server, by passing reply objects straight to its
 * Receive methods and reading back the stages, opponents, prices, times and badges it derives. The
 * manager under test is separate from the one of the fixture's player, but uses that player's
 * decks and stars and the shared sample tables. Time moves only through the fixture's Advance, and
 * the menu state is set by the test. CreateMatch and CreateDeck build valid data that single tests
 * then spoil.
 */
using Velmora.Data;
using static Velmora.Tests.PlayerFixture;

namespace Velmora.Tests;

public sealed class GhostPvpTests : IDisposable
{
    readonly PlayerFixture fixture = new();
    readonly TestMenuContents menu = new();
    readonly VLUGhostPVPManager duels = new();

    public GhostPvpTests()
    {
        var tables = PlayerFixture.Tables;
        duels.Initialize(
            tables.SongManager,
            tables.SongManager,
            tables.CharacterManager,
            tables.GhostPVPManager,
            tables.ConfigManager,
            fixture.Player.DeckManager,
            fixture.Player.CharacterManager,
            menu
        );
    }

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// The defaults refer to a song and a star that the sample tables know. The play status follows
    /// from the play count, so the two cannot contradict each other.
    /// </summary>
    static PvpMatchInfo CreateMatch(int sequence = 7, int playCount = 0) =>
        new()
        {
            Sequence = sequence,
            SongId = 1,
            Difficulty = StageDifficulty.SD_EASY,
            Nickname = "Ann",
            CharacterId = 5,
            CostumeId = 1,
            PlayCount = playCount,
            PlayStatus = playCount > 0,
        };

    /// <summary>
    /// The position of a number in the list is the slot of the star, and 0 stands for an empty
    /// slot, which becomes null. The leader is passed on unchecked so that tests can send invalid
    /// ones.
    /// </summary>
    static DeckInfoResponse CreateDeck(int leader, params int[] stars) =>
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
    public void Duels_revenges_and_rehearsals_with_the_same_number_are_different_stages()
    {
        duels.ReceivePvpMatchList(new() { MatchList = [CreateMatch()] });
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
        // The highest bits of a stage ID contain the kind of the stage.
        int revenge = 7 | 1 << 29;
        // The shift binds more tightly than the bitwise or, so the number 7 stays in the low bits:
        // the revenge gets 536,870,919 and the rehearsal 1,073,741,831. Both still fit into a
        // positive int.
        int rehearsal = 7 | 2 << 29;

        Assert.Equal(
            (revenge, rehearsal),
            (duels.GetPvpDefenseList()[0].StageId, duels.GetPvpRehersalList()[0].StageId)
        );
        // The rehearsal was sent as HARD but starts without a difficulty, because the player has
        // to choose one. It needs no ticket, and its cleared flag comes from the reply.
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
        // The number 7 without kind bits is a duel, whose difficulty is fixed, so this call must
        // leave it at easy.
        duels.SelectRehearsalStageDifficulty(7, StageDifficulty.SD_NORMAL);
        Assert.Equal(
            (StageDifficulty.SD_NORMAL, StageDifficulty.SD_EASY),
            (duels.GetStageBase(rehearsal)!.Difficulty, duels.GetStageBase(7)!.Difficulty)
        );
        // Kind 3 does not belong to any of the lists received above, so the lookup returns null
        // instead of throwing.
        Assert.Null(duels.GetStage(8 | 3 << 29));
    }

    /// <summary>
    /// Leaders are slots counted from 1. If slot 2 is empty, the search goes on to slot 3 before
    /// slot 1, and wraps around to slot 1 if 3 and 4 are empty too. A leader beyond the deck, such
    /// as 99, or 4 in a deck of one, becomes 1. If no slot is filled, the sent leader stays.
    /// </summary>
    [Theory]
    [InlineData(2, 1, 5, 0, 0, 0)]
    [InlineData(2, 3, 5, 0, 1, 107)]
    [InlineData(2, 2, 5, 1, 0, 0)]
    [InlineData(2, 2, 0, 0)]
    [InlineData(99, 1, 5, 1, 0, 0)]
    [InlineData(4, 1, 5)]
    public void If_the_slot_of_the_leader_is_empty_the_next_star_leads(
        int sentLeader,
        int expectedLeader,
        params int[] stars
    )
    {
        var match = CreateMatch();
        match.OpponentDeckInfo = CreateDeck(sentLeader, stars);
        duels.ReceivePvpMatchList(new() { MatchList = [match] });
        Assert.Equal(expectedLeader, duels.GetMatchUserDeck(match)!.LeaderCharacter);
    }

    [Fact]
    public void Opponents_with_invalid_data_are_listed_with_defaults()
    {
        PvpMatchInfo good = CreateMatch();
        PvpMatchInfo unknown = CreateMatch(8, playCount: 3);
        PvpMatchInfo nameless = CreateMatch(9);
        unknown.SongId = 9999;
        unknown.CharacterId = 9999;
        unknown.Nickname = "Bob";
        unknown.OpponentDeckInfo = CreateDeck(1, 9999);
        nameless.Nickname = "";
        nameless.CharacterId = 0;
        // The last two matches share the number 9, and both must still be listed.
        duels.ReceivePvpMatchList(new() { MatchList = [good, unknown, nameless, CreateMatch(9)] });
        var rows = duels.GetPvpMatchList();

        // An empty name is replaced by a default name and star 0 by star 1. An unknown star stays
        // null and an unknown song has no table row, yet the opponent keeps a row of its own, with
        // a deck power of 0.
        Assert.Equal(["Ann", "Bob", "VELMORA PEAK", "Ann"], rows.Select(static row => row.PvpMatchListItem!.Nickname));
        Assert.Equal([5, null, 1, 5], rows.Select(static row => row.LeaderCharacter?.UserCharacter.CharacterId));
        Assert.Equal([true, false, true, true], rows.Select(static row => row.CanTry));
        Assert.Equal((true, 0, null), (rows[0].DeckPower > 0, rows[1].DeckPower, rows[1].SongBase));
        // This match came without a deck, so the manager supplies a default one of four stars.
        Assert.Equal(
            [5, 1, 135, 107],
            duels.GetMatchUserDeck(good)!.CharacterInfoList.Select(static star => star!.CharacterId)
        );

        duels.ReceivePvpRankingList(new() { PvpRankingList = [new() { CharacterId = 9999, Nickname = "Cy" }] });
        Assert.Equal(
            ("Cy", null),
            (duels.GetPvpRankingList()[0].PvpRankingItem.Nickname, duels.GetPvpRankingList()[0].CharacterData)
        );
        // A reply without a list empties the stored one; the old opponents must not remain.
        duels.ReceivePvpMatchList(new());
        Assert.Empty(duels.GetPvpMatchList());
    }

    /// <summary>
    /// The price follows the number of earlier refreshes: none is free, 2 lead to 10 and 5 to 20.
    /// With three of the four opponents played it drops to 0, even after 5 refreshes.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(2, 2, 10)]
    [InlineData(2, 5, 20)]
    [InlineData(3, 5, 0)]
    public void New_opponents_cost_more_each_time_but_nothing_after_three_duels(
        int playedCount,
        int refreshes,
        int expectedCost
    )
    {
        duels.ReceivePvpMatchList(
            new()
            {
                RefreshCount = refreshes,
                MatchList =
                [
                    .. Enumerable
                        .Range(1, 4)
                        .Select(sequence => CreateMatch(sequence, sequence <= playedCount ? 1 : 0)),
                ],
            }
        );
        Assert.Equal((true, expectedCost), (duels.GetRefreshCost(out _, out var cost), cost));
        // The tables have no price for so many refreshes, which the method reports by returning
        // false. This list has no played duels, so the free refresh does not apply either.
        duels.ReceivePvpMatchList(new() { RefreshCount = 10_000 });
        Assert.False(duels.GetRefreshCost(out _, out _));
    }

    [Fact]
    public void The_contest_closes_once_and_stays_closed_until_the_end_of_the_week()
    {
        var closedCount = 0;
        // No time is left before the first reply, so the listener is called at once. That is the
        // first of the two calls counted in this test.
        duels.SetRemainTimeOverListener(() => closedCount++);
        Assert.Equal((1, false, 0), (closedCount, duels.IsClosed(), duels.GetCloseRemainingSeconds()));

        duels.ReceivePvpInfo(new() { CalTime = 100, EndTime = 200 });
        Assert.Equal(
            (false, 100, 200),
            (duels.IsClosed(), duels.GetCloseRemainingSeconds(), duels.GetEndCycleRemainingSeconds())
        );
        // After 104 seconds the closing time of 100 has passed, and the further steps must not
        // call the listener again. Another 100 seconds pass the end of the cycle at 200, after
        // which the contest no longer counts as closed.
        fixture.Advance(100);
        fixture.Advance(2);
        fixture.Advance(2);
        Assert.Equal((2, true), (closedCount, duels.IsClosed()));
        fixture.Advance(100);
        Assert.False(duels.IsClosed());
    }

    [Fact]
    public void A_new_week_and_a_new_attack_show_badges_until_they_have_been_seen()
    {
        duels.ReceiveYearWeekLastDefSeq(202_619, 40);
        Assert.Equal(
            (true, true),
            (IsBadgeVisible("GO_GHOSTPVP_MATCH_NEW"), IsBadgeVisible("GO_GHOSTPVP_DEFENCE_NEW"))
        );
        duels.ApplyGhostPvpMatchTickerHolder();
        duels.ApplyGhostPvpDefenceTickerHolder();
        // The week is the same, so the badge for matches stays hidden, while the higher number of
        // the last attack, 41 after 40, brings back the one for defenses. The shared badge is
        // visible as long as one of them is.
        duels.ReceiveYearWeekLastDefSeq(202_619, 41);
        Assert.Equal(
            (false, true, true),
            (
                IsBadgeVisible("GO_GHOSTPVP_MATCH_NEW"),
                IsBadgeVisible("GO_GHOSTPVP_DEFENCE_NEW"),
                IsBadgeVisible("GRANDPRIX_NEW")
            )
        );
        duels.ReceivePvpDefenseList(new());
        Assert.False(IsBadgeVisible("GO_GHOSTPVP_DEFENCE_NEW"));
        // With a locked menu even a new week and a new attack must not light the shared badge.
        menu.State = MenuState.ST_LOCK;
        duels.ReceiveYearWeekLastDefSeq(202_620, 42);
        Assert.False(IsBadgeVisible("GRANDPRIX_NEW"));
    }

    [Fact]
    public void A_duel_changes_both_ratings_and_the_weekly_reward_is_returned_once()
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
        // Without a result from the server, the stored ranking and the selected opponent supply
        // both the old and the new values, so nothing appears to change.
        ranks.ProcessNullResult();
        var unchanged = new PVPRankUpResult(
            NewElo: 1500,
            NewOpponentElo: 1600,
            PrevElo: 1500,
            PrevOpponentElo: 1600,
            PrevRankGrade: 3,
            NewRankGrade: 3,
            PrevOpponentRankGrade: 4,
            NewOpponentRankGrade: 4
        );
        Assert.Equal(unchanged, ranks.Result);
        // The previous grades are not among the arguments. The 3 and 4 expected as old grades come
        // from the ranking and the opponent set above.
        ranks.ProcessRankUp(
            elo: 1520,
            opponentElo: 1580,
            prevElo: 1500,
            prevOpponentElo: 1600,
            ranking: 8,
            rankingGrade: 4,
            opponentRankingGrade: 3
        );
        Assert.Equal(
            unchanged with
            {
                NewElo = 1520,
                NewOpponentElo = 1580,
                NewRankGrade = 4,
                NewOpponentRankGrade = 3,
            },
            ranks.Result
        );
        var ranking = duels.GetMyRankingInfo()!;
        // The duel updates rank, rating and grade in the stored ranking, but the number of
        // participants must survive, since the result does not contain it.
        Assert.Equal((50, 8, 1520, 4), (ranking.TotalParticipant, ranking.Ranking, ranking.Elo, ranking.RankingGrade));

        duels.ReceiveGetPvpRankingReward(new() { Status = true, RankingGrade = 2 });
        // Reading the reward also removes it. The tuple is evaluated from left to right, so the
        // first call gets tier 2 and the second gets null.
        Assert.Equal((2, null), (duels.GetMyPvpRankingReward()?.Tier, duels.GetMyPvpRankingReward()));
    }

    /// <summary>
    /// The deck arrives as JSON text inside the record. Truncated or empty text must give null
    /// rather than an exception, so that one bad record does not break the list.
    /// </summary>
    [Theory]
    [InlineData("""{"leader_idx":2}""", true)]
    [InlineData("{\"leader", false)]
    [InlineData("", false)]
    public void An_invalid_deck_of_a_defense_is_ignored(string text, bool isValid) =>
        Assert.Equal(isValid, new PvpRecord { DeckInfoString = text }.DeckInfo != null);
}
