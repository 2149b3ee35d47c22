using System.Text.Json;
using Velmora.Data;
using static Velmora.WebProtocol;
using Attack = Velmora.Server.Attack;

namespace Velmora.Tests;

/// <summary>Duels and rank play as the real server runs them. The clock begins on a Friday.</summary>
public sealed class ContestServerTests : IDisposable
{
    const int Record = 150_000;

    readonly ContestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The rehearsal of one is the rival of the other, who wins with the same score. Then comes the revenge.
    /// </summary>
    [Theory]
    [InlineData(StageDifficulty.SD_EASY, 10)]
    [InlineData(StageDifficulty.SD_EXPERT, 40)]
    public void TwoAccountsDuel(StageDifficulty difficulty, int points)
    {
        game.Login("first");
        int first = ClientAuthInfo.Instance.Guid;
        game.Rehearse(1, Record, difficulty);
        game.Login("second");
        game.Online.Ask(request => request.setPreferDifficulty(difficulty));
        var rival = game.Rivals.EnumerateArray().Single(rival => Number(rival, "match_guid") == first);
        int sequence = Number(rival, "sequence");
        Assert.Equal((6, Record), (game.Rivals.GetArrayLength(), Number(rival, "match_score")));

        Assert.Equal(
            "a log",
            game.Preview(pvpPreview, sequence)[pvpPreview].GetProperty("match_play_data").GetString()
        );
        Assert.Equal(["SVC.00005"], game.Online.Finish(Number(rival, "song_id"), new() { Score = Record }).Refused); // a token of another kind
        Assert.Equal(["SVC.00005"], game.Finish(pvpRevengeResult, sequence, Record).Refused);
        var won = game.Finish(pvpResult, sequence, Record);
        Assert.Equal(
            (1000, 1016, 984, points),
            (
                Number(won[pvpResult], "pre_elo"),
                Number(won[pvpResult], "elo"),
                Number(won[pvpResult], "match_elo"),
                Number(won[pvpResult], "peak_point")
            )
        );
        Assert.Equal(won.Text, game.Finish(pvpResult, sequence, 2 * Record).Text); // told twice
        Assert.Equal((1016, points), (game.Rating, game.PeakPoints));
        Assert.Equal(["SVC.00005"], game.Preview(pvpPreview, sequence).Refused); // she is beaten

        game.Login("first");
        Assert.Equal(984, game.Rating);
        var attack = Assert.Single(game.Attacks.EnumerateArray());
        int number = Number(attack, "pvp_defense_sequence");
        Assert.Equal((Record, false), (Number(attack, "match_score"), attack.GetProperty("win_status").GetBoolean()));
        Assert.Empty(game.Preview(pvpRevengePreview, number).Refused);
        Assert.Empty(game.Finish(pvpRevengeResult, number, Record - 1).Refused);
        Assert.Equal(
            (true, false),
            (
                game.Attacks[0].GetProperty("revenge_status").GetBoolean(),
                game.Attacks[0].GetProperty("revenge_win").GetBoolean()
            )
        );
        Assert.Equal(["SVC.00005"], game.Preview(pvpRevengePreview, number).Refused);
        Assert.True(game.Rating < 984);
    }

    /// <summary>
    /// Also somebody invented, who has no account that would know: wherever the player meets her, and until the week is
    /// over.
    /// </summary>
    [Fact]
    public void ARivalKeepsWhatADuelHasMadeOfHer()
    {
        game.Login("somebody");
        game.Rehearse(1, Record); // which others attack
        var rival = game.Rivals[0];
        int guid = Number(rival, "match_guid");
        int sequence = Number(rival, "sequence");
        int before = Number(rival, "match_elo");
        Assert.Equal(before, Ranking()[guid]);
        game.Preview(pvpPreview, sequence);
        int after = Number(game.Finish(pvpResult, sequence, 3_000_000)[pvpResult], "match_elo");
        Assert.True(after < before);
        Assert.Equal(after, Ranking()[guid]);

        for (int round = 0; round < 4; round++)
        {
            Assert.True(
                game[refreshPvpMatchList, static request => request.refreshPvpMatchList()]
                    .GetProperty("status")
                    .GetBoolean()
            );
            if (round == 0)
                Assert.Equal(after, Ranking()[guid]);
            game.Online.Clock.Time += TimeSpan.FromHours(13);
            var (attacks, rivals, ranking) = (game.Attacks, game.Rivals, Ranking());
            Assert.Equal(2 * (round + 1), attacks.GetArrayLength());
            foreach (var one in attacks.EnumerateArray().Concat(rivals.EnumerateArray()))
                Assert.Equal(ranking[Number(one, "match_guid")], Number(one, "match_elo"));
        }
        int place = Number(game[getMyPvpRanking, static request => request.getMyPvpRanking()], "ranking");
        game.Online.Clock.Time += TimeSpan.FromDays(2);
        Assert.Equal(
            (before, place),
            (
                Ranking()[guid],
                Number(game[getPvpRankingReward, static request => request.getPvpRankingReward()], "ranking")
            )
        );

        Dictionary<int, int> Ranking() =>
            game[getPvpRankingList, static request => request.getPvpRankingList(0, 100)]
                .GetProperty("pvpRankingList")
                .EnumerateArray()
                .ToDictionary(static row => Number(row, "guid"), static row => Number(row, "elo"));
    }

    /// <summary>
    /// A game that was closed in the middle has lost, and its result comes too late. After three tries it is over.
    /// </summary>
    [Fact]
    public void ADuelLeftOpenIsLost()
    {
        game.Login("somebody");
        game.Rehearse(1, Record);
        int sequence = Number(game.Rivals[0], "sequence");
        for (int left = 3; left > 0; left--)
        {
            int before = game.Rating;
            Assert.Empty(game.Preview(pvpPreview, sequence).Refused);
            Assert.True(
                game[checkPvpResult, static request => request.checkPvpResult()].GetProperty("status").GetBoolean()
            );
            Assert.True(game.Rating < before);
            Assert.Equal(["SVC.00005"], game.Finish(pvpResult, sequence, 1_000_000).Refused);
        }
        Assert.False(
            game[checkPvpResult, static request => request.checkPvpResult()].GetProperty("status").GetBoolean()
        );
        Assert.Equal(["SVC.07107"], game.Preview(pvpPreview, sequence).Refused);
    }

    /// <summary>Also when its opponent would have gone meanwhile.</summary>
    [Fact]
    public void ARevengeLeftOpenIsLost()
    {
        game.Login("somebody");
        Suffer(1);
        Assert.Empty(game.Preview(pvpRevengePreview, 1).Refused);
        Suffer(Attack.Kept);
        Assert.True(IsLost());
        Suffer(1);
        Assert.Equal(Attack.Kept, game.Attacks.GetArrayLength());

        int rival = Number(game.Rivals[0], "sequence");
        int before = game.Rating;
        Assert.Empty(game.Preview(pvpPreview, rival).Refused);
        Assert.True(
            game[refreshPvpMatchList, static request => request.refreshPvpMatchList()]
                .GetProperty("status")
                .GetBoolean()
        );
        Assert.True(game.Rating < before);
        Assert.False(IsLost());

        bool IsLost() =>
            game[checkPvpResult, static request => request.checkPvpResult()].GetProperty("status").GetBoolean();

        void Suffer(int attacks) =>
            game.Online.Server.Change(player =>
            {
                for (int i = 0; i < attacks; i++)
                    player.Suffer(
                        new()
                        {
                            SongId = 1,
                            Difficulty = StageDifficulty.SD_HARD,
                            MatchScore = Record,
                            MatchElo = 1000,
                        }
                    );
            });
    }

    /// <summary>They cost what the game shows, unless the player has met three of the old ones.</summary>
    [Fact]
    public void NewRivalsHaveTheirPrice()
    {
        game.Login("somebody");
        var first = game.Rivals.ToString();
        int gems = game.Online.Player.User.PrismPoint;
        bool Refresh() =>
            game[refreshPvpMatchList, static request => request.refreshPvpMatchList().getPvpMatchList()]
                .GetProperty("status")
                .GetBoolean();

        Assert.True(Refresh());
        Assert.NotEqual(first, game.Rivals.ToString());
        Assert.True(Refresh());
        Assert.Equal(gems - 10, game.Online.Player.User.PrismPoint);
        foreach (var rival in game.Rivals.EnumerateArray().Take(3))
            game.Preview(pvpPreview, Number(rival, "sequence"));
        _ = game.Rivals; // the game counts whom she has met
        Assert.True(Refresh());
        Assert.Equal(gems - 10, game.Online.Player.User.PrismPoint);
        game.Online.Server.Change(static player => player.Account.Cash = player.Account.ChargedCash = 9);
        Assert.False(Refresh());
    }

    /// <summary>Those who were invented attack every six hours, up to ten times.</summary>
    [Theory]
    [InlineData(0, 5, 0)]
    [InlineData(0, 13, 2)]
    [InlineData(0, 200, 10)]
    [InlineData(1, 200, 0)] // without a record
    public void ThePlayerIsAttackedMeanwhile(int skipped, int hours, int attacks)
    {
        game.Login("somebody");
        if (skipped == 0)
            game.Rehearse(1, Record);
        game.Online.Clock.Time += TimeSpan.FromHours(hours);
        Assert.Equal(
            attacks,
            Number(game[getPvpTickerInfo, static request => request.getPvpTickerInfo()], "max_defense_sequence")
        );
        Assert.Equal(attacks, game.Attacks.GetArrayLength());
    }

    [Fact]
    public void AWeekOfRankPlay()
    {
        game.Login("somebody");
        Assert.Equal(
            (int)StageDifficulty.SD_NONE,
            Number(game[getRankStatus, static request => request.getRankStatus()], "difficulty")
        );
        int Place(int score, int day = 5, bool isAuto = false) =>
            Number(game.PlayRank(day, score, isAuto: isAuto)[rankResult], "ranking");

        Assert.Equal(0, Place(900_000, isAuto: true));
        int place = Place(200_000);
        Assert.True(place > 1);
        Assert.Equal(["SVC.00005"], game.PlayRank(5, 1, StageDifficulty.SD_NORMAL).Refused);
        Assert.Equal(["SVC.00005"], game.PlayRank(6, 1).Refused);
        Assert.Equal(place, Place(100));
        int better = Place(5_000_000);
        Assert.Equal(1, better);
        Assert.Equal(better, Number(game[getMyRank, static request => request.getRankStatus().getMyRank()], "ranking"));

        var board = game[getMyRankList, static request => request.getMyRankList()];
        Assert.Equal(
            ("20260427", "20260503"),
            (board.GetProperty("start_day").GetString(), board.GetProperty("end_day").GetString())
        );
        Assert.Equal(
            [ClientAuthInfo.Instance.Guid, 5_000_000],
            [Number(board.GetProperty("rank_list")[0], "guid"), Number(board.GetProperty("rank_list")[0], "score")]
        );
        foreach (var row in board.GetProperty("rank_list").EnumerateArray())
        {
            int guid = Number(row, "guid");
            var week = game[getRankUserDeckInfoList, request => request.getRankUserDeckInfoList(guid)];
            Assert.Equal(
                Number(row, "score"),
                week.GetProperty("deck_list").EnumerateArray().Sum(static day => Number(day, "score"))
            );
            Assert.Equal(Number(row, "ranking"), Number(week, "ranking"));
        }
        game.Online.Clock.Time += TimeSpan.FromDays(2);
        Assert.Equal(["SVC.00007"], game.PlayRank(5, 1).Refused);
    }

    /// <summary>What last week earned comes once, and all begins anew.</summary>
    [Fact]
    public void ANewWeekBegins()
    {
        game.Login("somebody");
        Assert.Equal(50, Number(game.Rehearse(1, Record)[rehearsalResult], "peak_point"));
        Assert.Equal(0, Number(game.Rehearse(2, Record)[rehearsalResult], "peak_point"));
        Assert.Equal(["SVC.00005"], game.Rehearse(1, Record).Refused);
        game.PlayRank(5, 200_000);
        int sequence = Number(game.Rivals[0], "sequence");
        game.Preview(pvpPreview, sequence);
        game.Finish(pvpResult, sequence, 1);
        JsonElement Reward(WebProtocol command, Action<WebRequest2> add) => game[command, add];
        bool IsGiven(JsonElement reward) => reward.GetProperty("status").GetBoolean();
        Assert.False(IsGiven(Reward(getRankReward, static request => request.getRankReward())));

        game.Online.Clock.Time += TimeSpan.FromDays(2); // Sunday
        Assert.False(IsGiven(Reward(getRankReward, static request => request.getRankReward())));
        game.Online.Clock.Time += TimeSpan.FromHours(10);
        Assert.Equal(["SVC.00007"], game.Rehearse(3, Record).Refused);
        Assert.Equal(0, Number(game[getPvpInfo, static request => request.getPvpInfo()], "cal_time"));

        game.Online.Clock.Time += TimeSpan.FromHours(3);
        int points = game.PeakPoints;
        new GhostPVPEnterProcessor(game.Online.Player.GhostPVPManager).Enter(fromMainLobby: false);
        game.Online.Wait(() => game.Online.Front.Shown is [.., "GhostPVPGetRewardPopup"]);
        Assert.Equal(points + 100, game.Online.Player.User.GetAssetCount(AssetType.PeakPoint));
        Assert.Equal(points + 100, game.PeakPoints);
        Assert.False(IsGiven(Reward(getPvpRankingReward, static request => request.getPvpRankingReward())));

        var rank = Reward(getRankReward, static request => request.getRankReward());
        Assert.True(
            IsGiven(rank) && rank.GetProperty("reward_list").GetArrayLength() == 2 && Number(rank, "ranking") > 0
        );
        Assert.False(IsGiven(Reward(getRankReward, static request => request.getRankReward())));
        Assert.Equal(50, Number(game.Rehearse(1, Record)[rehearsalResult], "peak_point"));
        Assert.Empty(game.PlayRank(1, 1, StageDifficulty.SD_HARD).Refused);
    }

    static int Number(JsonElement from, string name) => from.GetProperty(name).GetInt32();
}
