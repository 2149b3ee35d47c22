/*
 * Checks the server's rules for rehearsals, duels, revenges, weekly rank play and rewards by
 * sending the client's commands and comparing the JSON replies. A play takes two steps through
 * ContestGame: a preview command starts it, and a result command reports the score. Tests stop
 * between the two steps to check plays that were never finished. They move Online.Clock by hand
 * from Friday noon, so the order of clock steps and requests decides to which day and week a reply
 * belongs. Where playing would be laborious, they change the stored accounts directly through
 * Server.UpdateAccounts.
 */
using System.Text.Json;
using Velmora.Data;
using static Velmora.WebProtocol;
using Attack = Velmora.Server.Attack;

namespace Velmora.Tests;

/// <summary>Plays duels and rank play with the real game server. The clock starts on a Friday.</summary>
public sealed class ContestServerTests : IDisposable
{
    /// <summary>The player's score in rehearsals, against which others play.</summary>
    const int RehearsalScore = 150_000;

    /// <summary>
    /// xUnit creates a new instance of this class for each test case, so accounts, ratings and the
    /// clock don't carry over from one case to the next.
    /// </summary>
    readonly ContestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The second player plays against the rehearsal of the first one. An equal score is enough to win. Then the first
    /// player tries to take revenge.
    /// </summary>
    [Theory]
    [InlineData(StageDifficulty.SD_EASY, 10)]
    [InlineData(StageDifficulty.SD_EXPERT, 40)]
    public void Two_players_can_play_duels_against_each_other(StageDifficulty difficulty, int points)
    {
        game.Login("first");
        // Has to be read before the second login, since ClientAuthInfo.Instance is shared and
        // describes whoever is logged in.
        int firstGuid = ClientAuthInfo.Instance.Guid;
        game.Rehearse(1, RehearsalScore, difficulty);
        game.Login("second");
        // The first player rehearsed at this difficulty. The second one has to prefer the same one
        // to find that rehearsal among the opponents.
        game.Online.Send(request => request.setPreferDifficulty(difficulty));
        var opponent = game.Opponents.EnumerateArray().Single(entry => GetInt32(entry, "match_guid") == firstGuid);
        int sequence = GetInt32(opponent, "sequence");
        // The list has four entries, of which one is the first player. Single has already proved
        // that this player is not listed twice.
        Assert.Equal((4, RehearsalScore), (game.Opponents.GetArrayLength(), GetInt32(opponent, "match_score")));

        Assert.Equal(
            "a log",
            game.Preview(pvpPreview, sequence)[pvpPreview].GetProperty("match_play_data").GetString()
        );
        // The token of a duel is not valid for other plays, nor is a duel a revenge.
        Assert.Equal(
            [ErrorCodes.InvalidValues],
            game.Online.Finish(GetInt32(opponent, "song_id"), new() { Score = RehearsalScore }).ErrorCodes
        );
        // Both rejected reports must leave the duel open, because the correct report below still
        // has to succeed with the same sequence.
        Assert.Equal([ErrorCodes.InvalidValues], game.Finish(pvpRevengeResult, sequence, RehearsalScore).ErrorCodes);
        var result = game.Finish(pvpResult, sequence, RehearsalScore);
        // Both players start at 1000, and 16 points move from the loser to the winner: 1000 + 16 =
        // 1016 and 1000 - 16 = 984. The peak points depend on the difficulty, 10 for easy and 40
        // for expert.
        Assert.Equal(
            (1000, 1016, 984, points),
            (
                GetInt32(result[pvpResult], "pre_elo"),
                GetInt32(result[pvpResult], "elo"),
                GetInt32(result[pvpResult], "match_elo"),
                GetInt32(result[pvpResult], "peak_point")
            )
        );
        // Reporting another result returns the first reply again, and changes nothing.
        Assert.Equal(result.Text, game.Finish(pvpResult, sequence, 2 * RehearsalScore).Text);
        // Loads both values from the server again, as the repeated reply alone would not show that
        // nothing was counted twice. The second player has not rehearsed, so the peak points come
        // from this duel alone.
        Assert.Equal((1016, points), (game.Rating, game.PeakPoints));
        Assert.Equal([ErrorCodes.InvalidValues], game.Preview(pvpPreview, sequence).ErrorCodes); // The opponent is already defeated.

        game.Login("first");
        // The loss was stored for the first player, who was not logged in during the duel.
        Assert.Equal(984, game.Rating);
        var attack = Assert.Single(game.Attacks.EnumerateArray());
        int attackSequence = GetInt32(attack, "pvp_defense_sequence");
        // The entry is seen from the defender's side: the score is the attacker's, and win_status
        // is false because the attacker won.
        Assert.Equal(
            (RehearsalScore, false),
            (GetInt32(attack, "match_score"), attack.GetProperty("win_status").GetBoolean())
        );
        Assert.Empty(game.Preview(pvpRevengePreview, attackSequence).ErrorCodes);
        // An equal score would be enough to win, so 149,999 against 150,000 is the closest
        // possible defeat.
        Assert.Empty(game.Finish(pvpRevengeResult, attackSequence, RehearsalScore - 1).ErrorCodes);
        Assert.Equal(
            (true, false),
            (
                game.Attacks[0].GetProperty("revenge_status").GetBoolean(),
                game.Attacks[0].GetProperty("revenge_win").GetBoolean()
            )
        );
        // A revenge can be taken once, even if it was lost.
        Assert.Equal([ErrorCodes.InvalidValues], game.Preview(pvpRevengePreview, attackSequence).ErrorCodes);
        Assert.True(game.Rating < 984);
    }

    /// <summary>
    /// Invented opponents have no account that could store their rating. Yet all lists must show the same rating until
    /// the week ends.
    /// </summary>
    [Fact]
    public void A_duel_changes_the_rating_of_an_invented_opponent_for_the_week()
    {
        game.Login("somebody");
        game.Rehearse(1, RehearsalScore); // Without a rehearsal, nobody could attack the player.
        var opponent = game.Opponents[0];
        int guid = GetInt32(opponent, "match_guid");
        int sequence = GetInt32(opponent, "sequence");
        int initialRating = GetInt32(opponent, "match_elo");
        // GetRatings looks up accounts by ID. It throws if the ranking contains an account twice,
        // and the indexer throws if the opponent is missing from it.
        Assert.Equal(initialRating, GetRatings()[guid]);
        game.Preview(pvpPreview, sequence);
        // The score is 20 times that of the rehearsal, high enough to win against an invented
        // opponent, whose rating must then fall.
        int newRating = GetInt32(game.Finish(pvpResult, sequence, 3_000_000)[pvpResult], "match_elo");
        Assert.True(newRating < initialRating);
        Assert.Equal(newRating, GetRatings()[guid]);

        for (int round = 0; round < 4; round++)
        {
            // Replaces the opponents in each round, so that the comparison below covers more
            // invented players than the first four.
            Assert.True(
                game.GetResult(refreshPvpMatchList, static request => request.refreshPvpMatchList())
                    .GetProperty("status")
                    .GetBoolean()
            );
            // Compared only before the clock moves for the first time, because the ratings of
            // invented players also change from day to day.
            if (round == 0)
                Assert.Equal(newRating, GetRatings()[guid]);
            game.Online.Clock.Time += TimeSpan.FromHours(13);
            // All three lists are loaded at the same clock time. Otherwise a daily change of the
            // ratings could make them differ.
            var attacks = game.Attacks;
            var opponents = game.Opponents;
            var ratings = GetRatings();
            // After 13, 26, 39 and 52 hours, 2, 4, 6 and 8 intervals of six hours are complete.
            // This stays below the limit of ten attacks.
            Assert.Equal(2 * (round + 1), attacks.GetArrayLength()); // There is one every six hours.
            foreach (var entry in attacks.EnumerateArray().Concat(opponents.EnumerateArray()))
                Assert.Equal(ratings[GetInt32(entry, "match_guid")], GetInt32(entry, "match_elo"));
        }
        // The four rounds took 52 hours, so it is Sunday at 16:00 and the week is not over. Two
        // more days lead to Tuesday, when the reward must report the rank that the player had at
        // the end.
        int rank = GetInt32(game.GetResult(getMyPvpRanking, static request => request.getMyPvpRanking()), "ranking");
        game.Online.Clock.Time += TimeSpan.FromDays(2);
        Assert.Equal(
            rank,
            GetInt32(game.GetResult(getPvpRankingReward, static request => request.getPvpRankingReward()), "ranking")
        );
        // The duel was fought by the first account only. If its effect lasted beyond the week, an
        // account without duels would see another rating for the same opponent.
        int ratingInNextWeek = GetRatings()[guid];
        game.Login("a player without duels");
        Assert.Equal(GetRatings()[guid], ratingInNextWeek);
    }

    /// <summary>
    /// The first step of one hour stays within Friday, so nothing may change. The second one leads
    /// to Saturday.
    /// </summary>
    [Fact]
    public void Ratings_of_invented_players_change_a_little_from_day_to_day()
    {
        game.Login("somebody");
        var ratings = GetRatings();
        game.Online.Clock.Time += TimeSpan.FromHours(1);
        Assert.Equal(ratings, GetRatings());
        game.Online.Clock.Time += TimeSpan.FromDays(1);
        // The lookup by account ID also fails if an account appears that was not in the first
        // ranking.
        var changes = GetRatings().Select(entry => entry.Value - ratings[entry.Key]).ToList();
        Assert.All(changes, static change => Assert.InRange(change, -24, 24)); // Like one or two duels.
        // Excludes a drift in one direction, which the range above would allow.
        Assert.True(changes.Exists(static change => change > 0) && changes.Exists(static change => change < 0));
    }

    /// <summary>Returns the ratings in the ranking of duels, by account ID.</summary>
    Dictionary<int, int> GetRatings() =>
        game.GetResult(getPvpRankingList, static request => request.getPvpRankingList(0, 100))
            .GetProperty("pvpRankingList")
            .EnumerateArray()
            .ToDictionary(static row => GetInt32(row, "guid"), static row => GetInt32(row, "elo"));

    /// <summary>
    /// A duel during which the game was closed is lost, and its result is rejected afterwards. Each opponent can be
    /// attacked three times.
    /// </summary>
    [Fact]
    public void An_unfinished_duel_is_lost()
    {
        game.Login("somebody");
        game.Rehearse(1, RehearsalScore);
        int sequence = GetInt32(game.Opponents[0], "sequence");
        for (int remainingAttacks = 3; remainingAttacks > 0; remainingAttacks--)
        {
            int ratingBefore = game.Rating;
            Assert.Empty(game.Preview(pvpPreview, sequence).ErrorCodes);
            // This request settles the open duel as a defeat, and its status tells whether there
            // was one. The result is reported too late afterwards, even with a winning score.
            Assert.True(
                game.GetResult(checkPvpResult, static request => request.checkPvpResult())
                    .GetProperty("status")
                    .GetBoolean()
            );
            Assert.True(game.Rating < ratingBefore);
            Assert.Equal([ErrorCodes.InvalidValues], game.Finish(pvpResult, sequence, 1_000_000).ErrorCodes);
        }
        // The last defeat has been settled in the loop, so no play is open any more. Asking again
        // must not cost rating a second time.
        Assert.False(
            game.GetResult(checkPvpResult, static request => request.checkPvpResult())
                .GetProperty("status")
                .GetBoolean()
        );
        Assert.Equal([ErrorCodes.NoAttemptsLeft], game.Preview(pvpPreview, sequence).ErrorCodes);
    }

    /// <summary>
    /// The revenge is lost even if so many new attacks have followed that the attack would normally have been removed
    /// from the list.
    /// </summary>
    [Fact]
    public void An_unfinished_revenge_is_lost()
    {
        game.Login("somebody");
        // The first attack gets sequence 1, which the revenge below refers to. The player has not
        // rehearsed, so no invented player adds attacks of its own.
        ReceiveAttacks(1);
        Assert.Empty(game.Preview(pvpRevengePreview, 1).ErrorCodes);
        // Now MaxCount newer attacks follow the one whose revenge is open. The server still needs
        // that attack to settle the revenge.
        ReceiveAttacks(Attack.MaxCount);
        Assert.True(LosesUnfinishedPlay());
        // With the revenge settled, the next attack must bring the list back to its normal limit.
        ReceiveAttacks(1);
        Assert.Equal(Attack.MaxCount, game.Attacks.GetArrayLength());

        int opponent = GetInt32(game.Opponents[0], "sequence");
        int ratingBefore = game.Rating;
        Assert.Empty(game.Preview(pvpPreview, opponent).ErrorCodes);
        // Asking for new opponents also settles an open duel as a defeat. That is why the check
        // for an unfinished play finds nothing afterwards.
        Assert.True(
            game.GetResult(refreshPvpMatchList, static request => request.refreshPvpMatchList())
                .GetProperty("status")
                .GetBoolean()
        );
        Assert.True(game.Rating < ratingBefore);
        Assert.False(LosesUnfinishedPlay());

        bool LosesUnfinishedPlay() =>
            game.GetResult(checkPvpResult, static request => request.checkPvpResult())
                .GetProperty("status")
                .GetBoolean();

        // Writes attacks straight into the stored accounts, which saves playing a duel with
        // another account for each of them.
        void ReceiveAttacks(int count) =>
            game.Online.Server.UpdateAccounts(player =>
            {
                for (int i = 0; i < count; i++)
                    player.ReceiveAttack(
                        new()
                        {
                            SongId = 1,
                            Difficulty = StageDifficulty.SD_HARD,
                            OpponentScore = RehearsalScore,
                            OpponentElo = 1000,
                        }
                    );
            });
    }

    /// <summary>
    /// The game deducts the price that it shows. After plays against three of the opponents, new ones are free.
    /// </summary>
    [Fact]
    public void New_opponents_have_a_price()
    {
        game.Login("somebody");
        // Kept as text, because each use of Opponents loads the list again.
        var firstOpponents = game.Opponents.ToString();
        int gems = game.Online.Player.User.PrismPoint;
        // Sends both commands together, so that the game also receives the new list, but returns
        // only whether the refresh was accepted.
        bool Refresh() =>
            game.GetResult(refreshPvpMatchList, static request => request.refreshPvpMatchList().getPvpMatchList())
                .GetProperty("status")
                .GetBoolean();

        Assert.True(Refresh());
        Assert.NotEqual(firstOpponents, game.Opponents.ToString());
        Assert.True(Refresh());
        // The two refreshes cost 10 gems in total.
        Assert.Equal(gems - 10, game.Online.Player.User.PrismPoint);
        // The duels are started but not finished. Starting them is enough to count as plays.
        foreach (var opponent in game.Opponents.EnumerateArray().Take(3))
            game.Preview(pvpPreview, GetInt32(opponent, "sequence"));
        _ = game.Opponents; // Updates the number of plays in the game.
        Assert.True(Refresh());
        Assert.Equal(gems - 10, game.Online.Player.User.PrismPoint);
        // With 9 left, one less than the price of 10, the refresh is refused. It is not free
        // either, as nobody has played against the newest opponents.
        game.Online.Server.UpdateAccounts(static player => player.Account.Cash = player.Account.ChargedCash = 9);
        Assert.False(Refresh());
    }

    /// <summary>Invented players attack every six hours, up to ten times.</summary>
    [Theory]
    [InlineData(0, 5, 0)]
    [InlineData(0, 13, 2)]
    [InlineData(0, 200, 10)]
    [InlineData(1, 200, 0)] // Without a rehearsal, there is nothing to attack.
    public void Invented_players_attack_while_the_player_is_away(int skippedRehearsals, int hours, int attacks)
    {
        game.Login("somebody");
        if (skippedRehearsals == 0)
            game.Rehearse(1, RehearsalScore);
        game.Online.Clock.Time += TimeSpan.FromHours(hours);
        // Only complete intervals count: 5 hours give no attack and 13 hours give two. 200 hours
        // would give 33, but the limit is ten. The highest sequence equals the number of attacks,
        // as they are numbered from 1.
        Assert.Equal(
            attacks,
            GetInt32(
                game.GetResult(getPvpTickerInfo, static request => request.getPvpTickerInfo()),
                "max_defense_sequence"
            )
        );
        Assert.Equal(attacks, game.Attacks.GetArrayLength());
    }

    /// <summary>
    /// The clock stays on Friday, day 5, until the last step. PlayRank uses the easy difficulty by
    /// default, which is therefore the one that the week is bound to.
    /// </summary>
    [Fact]
    public void A_week_of_rank_play_has_one_difficulty_and_counts_the_best_scores()
    {
        game.Login("somebody");
        Assert.Equal(
            (int)StageDifficulty.SD_NONE,
            GetInt32(game.GetResult(getRankStatus, static request => request.getRankStatus()), "difficulty")
        );
        int PlayForRank(int score, int day = 5, bool isAuto = false) =>
            GetInt32(game.PlayRank(day, score, isAuto: isAuto)[rankResult], "ranking");

        // A play in auto mode gets no rank, shown as 0, although its score is higher than that of
        // the next play.
        Assert.Equal(0, PlayForRank(900_000, isAuto: true));
        int firstRank = PlayForRank(200_000);
        Assert.True(firstRank > 1);
        Assert.Equal([ErrorCodes.InvalidValues], game.PlayRank(5, 1, StageDifficulty.SD_NORMAL).ErrorCodes);
        // Day 6 is Saturday, whose song can't be played yet.
        Assert.Equal([ErrorCodes.InvalidValues], game.PlayRank(6, 1).ErrorCodes);
        Assert.Equal(firstRank, PlayForRank(100));
        int betterRank = PlayForRank(5_000_000);
        Assert.Equal(1, betterRank);
        Assert.Equal(
            betterRank,
            GetInt32(game.GetResult(getMyRank, static request => request.getRankStatus().getMyRank()), "ranking")
        );

        var board = game.GetResult(getMyRankList, static request => request.getMyRankList());
        Assert.Equal(
            ("20260427", "20260503"),
            (board.GetProperty("start_day").GetString(), board.GetProperty("end_day").GetString())
        );
        // The best score of the day replaces the earlier ones. If plays were added up, 200,000 +
        // 100 + 5,000,000 would give 5,200,100.
        Assert.Equal(
            [ClientAuthInfo.Instance.Guid, 5_000_000],
            [GetInt32(board.GetProperty("rank_list")[0], "guid"), GetInt32(board.GetProperty("rank_list")[0], "score")]
        );
        // Each row, whether of the player or an invented one, must equal the sum of the daily
        // scores in that player's details.
        foreach (var row in board.GetProperty("rank_list").EnumerateArray())
        {
            int guid = GetInt32(row, "guid");
            var week = game.GetResult(getRankUserDeckInfoList, request => request.getRankUserDeckInfoList(guid));
            Assert.Equal(
                GetInt32(row, "score"),
                week.GetProperty("deck_list").EnumerateArray().Sum(static day => GetInt32(day, "score"))
            );
            Assert.Equal(GetInt32(row, "ranking"), GetInt32(week, "ranking"));
        }
        // On Sunday at noon the week on the board is still running, but rank play is already
        // closed.
        game.Online.Clock.Time += TimeSpan.FromDays(2);
        Assert.Equal([ErrorCodes.NotAvailable], game.PlayRank(5, 1).ErrorCodes);
    }

    /// <summary>
    /// The star in the profile of an invented player is the leader of the deck. As for all players, stars can only
    /// reach the last grade after they have been awakened.
    /// </summary>
    [Fact]
    public void Invented_players_have_possible_stars_and_show_the_same_ones_everywhere()
    {
        game.Login("somebody");
        // ToList sends the requests once. Without it, each pass over the profiles below would load
        // them again.
        var profiles = ContestRules
            .Difficulties.SelectMany(difficulty =>
                Get<GetMyRankListResponse>(getTopRankList, request => request.getTopRankList(difficulty)).RankList!
            )
            .Select(row =>
                (Row: row, Info: Get<FriendInfo>(getGameUserInfo, request => request.getGameUserInfo(row.Guid)))
            )
            .ToList();

        // Without an awakened star among the profiles, the check of the grades below could pass
        // without testing the rule.
        Assert.Contains(profiles, static profile => profile.Info.RepresentCharIsAwakening);
        foreach (var (row, info) in profiles)
        {
            var deck = Get<GetRankUserDeckInfoListResponse>(
                getRankUserDeckInfoList,
                request => request.getRankUserDeckInfoList(row.Guid)
            )
                .UserDeckInfoList![0]
                .DeckInfo!;
            // LeaderCharacter counts positions from 1, so leader 1 is at index 0.
            var leader = deck.CharacterInfoList![deck.LeaderCharacter - 1]!;
            Assert.Equal(
                (leader.CharacterId, leader.Grade, leader.Level, leader.IsAwaken, leader.CostumeId),
                (
                    info.RepresentCharId,
                    info.RepresentCharGrade,
                    info.RepresentCharLevel,
                    info.RepresentCharIsAwakening,
                    info.RepresentCharCostumeId
                )
            );
            Assert.Equal((leader.CharacterId, leader.CostumeId), (row.CharacterId, row.CostumeId));
            Assert.All(deck.CharacterInfoList, static star => Assert.True(star!.Grade <= 5 || star.IsAwaken));
        }

        T Get<T>(WebProtocol command, Action<WebRequest2> addCommand)
            where T : class => WebResponseProcessor.FindResult<T>(command, game.Online.Send(addCommand).Text)!;
    }

    /// <summary>
    /// A flawless play scores 1,050 points per note with the first stars, and about 1,700 after two months.
    /// </summary>
    [Theory]
    [InlineData(StageDifficulty.SD_EASY)]
    [InlineData(StageDifficulty.SD_NORMAL)]
    [InlineData(StageDifficulty.SD_HARD)]
    [InlineData(StageDifficulty.SD_EXPERT)]
    public void Invented_players_are_equally_good_at_all_difficulties(StageDifficulty difficulty)
    {
        game.Login("somebody");
        var week = game.GetResult(getRankStatus, static request => request.getRankStatus());
        // Adds up the notes of the songs from Monday to the current day, the ones that an invented
        // player can have played. Dividing the scores by this number makes difficulties with
        // different numbers of notes comparable.
        int notes = week.GetProperty("song_list")
            .EnumerateArray()
            .Take(GetInt32(week, "day"))
            .Sum(song => CountNotes(GetInt32(song, "song_id")));
        var scores = game.GetResult(getTopRankList, request => request.getTopRankList(difficulty))
            .GetProperty("rank_list")
            .EnumerateArray()
            .Select(row => GetInt32(row, "score") / notes)
            .ToList();
        // The list starts with the best player. The last one may not exceed 1050, a flawless play
        // with the first stars, and the first one must be clearly above that.
        Assert.InRange(scores[^1], 600, 1050);
        Assert.InRange(scores[0], 1200, 2600);

        int CountNotes(int songId)
        {
            var counts = PlayerFixture.Tables.SongManager.GetSongPatternBase(songId, difficulty)!.NoteCountBase!;
            return counts.TapNoteCount + counts.LongNoteCount + counts.SlideNoteCount + counts.FlickNoteCount;
        }
    }

    /// <summary>The rewards of the last week are given once.</summary>
    [Fact]
    public void Each_week_starts_anew_and_gives_the_rewards_of_the_last_one()
    {
        game.Login("somebody");
        // The first rehearsal of the week gives 50 points and the second one none. A song that has
        // been rehearsed is refused until the next week.
        Assert.Equal(50, GetInt32(game.Rehearse(1, RehearsalScore)[rehearsalResult], "peak_point"));
        Assert.Equal(0, GetInt32(game.Rehearse(2, RehearsalScore)[rehearsalResult], "peak_point"));
        Assert.Equal([ErrorCodes.InvalidValues], game.Rehearse(1, RehearsalScore).ErrorCodes);
        // One play in each contest gives the account a place in both rankings, which the rewards
        // on Monday depend on.
        game.PlayRank(5, 200_000);
        int sequence = GetInt32(game.Opponents[0], "sequence");
        game.Preview(pvpPreview, sequence);
        game.Finish(pvpResult, sequence, 1);
        bool HasReward(JsonElement reward) => reward.GetProperty("status").GetBoolean();
        Assert.False(HasReward(game.GetResult(getRankReward, static request => request.getRankReward())));

        game.Online.Clock.Time += TimeSpan.FromDays(2); // Sunday at noon.
        Assert.False(HasReward(game.GetResult(getRankReward, static request => request.getRankReward())));
        game.Online.Clock.Time += TimeSpan.FromHours(10); // Duels end on Sunday evening.
        Assert.Equal([ErrorCodes.NotAvailable], game.Rehearse(3, RehearsalScore).ErrorCodes);
        Assert.Equal(0, GetInt32(game.GetResult(getPvpInfo, static request => request.getPvpInfo()), "cal_time"));

        game.Online.Clock.Time += TimeSpan.FromHours(3); // Monday, when the next week begins.
        // Read on Monday before the reward is collected, so that the difference of 100 below comes
        // from the reward alone.
        int points = game.PeakPoints;
        // Entering the duel mode makes the game collect the reward itself. Wait returns when the
        // popup is the last one shown, and only then is the number of points in the game compared
        // with that on the server.
        new GhostPVPEnterProcessor(game.Online.Player.GhostPVPManager).Enter(fromMainLobby: false);
        game.Online.Wait(() => game.Online.UI.Shown is [.., "GhostPVPGetRewardPopup"]);
        Assert.Equal(points + 100, game.Online.Player.User.GetAssetCount(AssetType.PeakPoint));
        Assert.Equal(points + 100, game.PeakPoints);
        Assert.False(HasReward(game.GetResult(getPvpRankingReward, static request => request.getPvpRankingReward())));

        // Rank play has its own reward, which collecting the one for duels must not use up. The
        // first request gives it, and the second one finds nothing.
        var rankReward = game.GetResult(getRankReward, static request => request.getRankReward());
        Assert.True(HasReward(rankReward));
        Assert.Equal(2, rankReward.GetProperty("reward_list").GetArrayLength());
        Assert.True(GetInt32(rankReward, "ranking") > 0);
        Assert.False(HasReward(game.GetResult(getRankReward, static request => request.getRankReward())));
        // The new week allows the first song again, with its 50 points, and another difficulty in
        // rank play, here hard after easy.
        Assert.Equal(50, GetInt32(game.Rehearse(1, RehearsalScore)[rehearsalResult], "peak_point"));
        Assert.Empty(game.PlayRank(1, 1, StageDifficulty.SD_HARD).ErrorCodes);
    }

    /// <summary>
    /// Throws if the property is missing or not a number, so an incomplete reply fails the test
    /// instead of counting as 0.
    /// </summary>
    static int GetInt32(JsonElement element, string name) => element.GetProperty(name).GetInt32();
}
