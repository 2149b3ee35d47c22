using Velmora.Data;
using Velmora.Data.Packets;
using Velmora.Server;

namespace Velmora.Tests;

public sealed class PlayerTests : AccountTests
{
    const int NameTicketId = 9;

    /// <summary>Players can unlock these stars.</summary>
    [Fact]
    public void Locked_stars_of_new_accounts_cannot_be_used_up()
    {
        const int lotte = 6;
        const int milo = 7;
        Server.GameData.NewAccount =
        [
            new NewAccountRow
            {
                Type = RewardType.RT_CHARACTER,
                Id = 1,
                Value = 1,
                DeckSlot = 1,
            },
            new NewAccountRow
            {
                Type = RewardType.RT_CHARACTER,
                Id = lotte,
                Value = 1,
                IsLocked = true,
            },
            new NewAccountRow
            {
                Type = RewardType.RT_CHARACTER,
                Id = milo,
                Value = 1,
            },
        ];
        var player = CreatePlayer();

        Assert.Throws<CommandException>(() => Use(lotte));
        Assert.Equal(milo, Use(milo).CharacterId);

        Star Use(int character) =>
            player
                .GetRemovableStars([
                    player.GetAll<Star>().Single(star => star.CharacterId == character).CharacterInvenId,
                ])
                .Single();
    }

    /// <summary>
    /// Only the reward of the last level is given. It can exceed the maximum up to which stamina recharges.
    /// </summary>
    /// <param name="levels">The number of levels for which the experience is enough.</param>
    /// <param name="rest">The experience beyond that.</param>
    [Theory]
    [InlineData(1, -1, 1, 98, 98)]
    [InlineData(1, 0, 2, 100, 98 + 22)]
    [InlineData(2, 7, 3, 102, 98 + 23)]
    public void Experience_raises_the_level_and_the_stamina(
        int levels,
        int rest,
        int level,
        int staminaMax,
        int stamina
    )
    {
        var player = CreatePlayer();
        int gained = GetExpForLevels(levels) + rest;

        player.AddExp(gained);

        var account = player.Account;
        Assert.Equal(
            (level, rest < 0 ? gained : rest, staminaMax, stamina),
            (account.Level, account.Exp, account.Stamina.Max, account.Stamina.Value)
        );
    }

    /// <summary>
    /// The quests of the story required these levels before they were spread over more levels. What an account could
    /// play then stays open, and a second visit changes nothing more.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 19, 20, 21)]
    [InlineData(3, 22, 23)]
    [InlineData(4, 31, 33, 34, 35)]
    [InlineData(8, 101)]
    [InlineData(12, 32)]
    [InlineData(16, 102)]
    public void Quests_that_were_open_stay_open(int formerLevel, params int[] quests)
    {
        var player = CreatePlayer();
        const int exp = 150;
        (player.Account.Level, player.Account.Exp) = (formerLevel, exp);
        player.Remove<AppliedRules>(0);

        player.OnVisit();

        var story = Server.GameData.Tables.MainQuestManager;
        Assert.All(
            quests,
            quest => Assert.InRange(player.Account.Level, story.GetMainQuest(quest)!.StartConditionValue, 60)
        );
        Assert.InRange(player.Account.Exp, 0, Server.GameData.Tables.UserExpLoader.GetUserExp(player.Account.Level));
        var state = (player.Account.Level, player.Account.Exp, player.Account.Stamina.Value);
        player.OnVisit();
        Assert.Equal(state, (player.Account.Level, player.Account.Exp, player.Account.Stamina.Value));
    }

    [Fact]
    public void The_level_of_a_new_account_stays_the_same()
    {
        var player = CreatePlayer();
        player.AddExp(GetExpForLevels(1));
        player.OnVisit();
        Assert.Equal((2, 0), (player.Account.Level, player.Account.Exp));
    }

    /// <summary>
    /// The second level brings 22 stamina. An account with more than the limit keeps it, and gets no more until it is
    /// used up.
    /// </summary>
    [Theory]
    [InlineData(9977, 9999, 0)]
    [InlineData(9978, 9978, 22)]
    [InlineData(27_777, 27_777, 22)]
    public void Stamina_over_the_limit_stays_in_the_mailbox(int held, int kept, int waiting)
    {
        var player = CreatePlayer();
        player.Account.Stamina.Value = held;
        player.AddExp(GetExpForLevels(1));
        player.OpenAllMails();
        Assert.Equal((kept, waiting), (player.Account.Stamina.Value, GetWaitingStamina()));
        int gems = player.Account.Cash;
        Assert.Null(player.Buy(201)); // Stamina.
        Assert.Equal((kept, gems), (player.Account.Stamina.Value, player.Account.Cash));

        player.Account.Stamina.Value = 9999 - 22;
        player.OpenAllMails();
        Assert.Equal((9977 + waiting, 0), (player.Account.Stamina.Value, GetWaitingStamina()));

        int GetWaitingStamina() =>
            player.GetMails().Where(static mail => mail.Title == "_stamina_later").Sum(static mail => mail.RewardValue);
    }

    [Fact]
    public void Changing_the_nickname_costs_a_ticket()
    {
        var player = CreatePlayer();
        var other = CreatePlayer();
        Assert.True(player.Rename("Mira7"));
        Assert.True(player.Rename("Mira7")); // The same name costs nothing.
        Assert.True(player.Rename("Pearl")); // This uses the ticket in the mailbox of a new account.
        Assert.False(player.Rename("Zoé8"));
        player.Give(RewardType.RT_ITEM, NameTicketId, 1);

        Assert.True(player.Rename("Zoé8"));

        Assert.Equal("Zoé8", player.Identity.Nickname);
        Assert.Null(player.Find<Item>(NameTicketId));
        Assert.True(other.Rename("Mira7")); // The first player no longer uses this name.
        foreach (var name in (string[])["zoÉ8", "juniper", "N", "seventeen letters", "a b", "<b>"])
            Assert.Equal(ErrorCodes.InvalidNickname, Assert.Throws<CommandException>(() => other.Rename(name)).Code);
    }

    [Theory]
    [InlineData(3, 0, null)]
    [InlineData(4, 0, Frontend.DisplayType.StatUp)]
    [InlineData(5, 7, null)]
    [InlineData(5, 8, Frontend.DisplayType.SuperStatUp)]
    public void Only_the_last_boost_of_a_star_is_announced_in_the_chat(
        int boosts,
        int superBoosts,
        Frontend.DisplayType? news
    )
    {
        var row = Server.GameData.Tables.CharacterManager.GetCharacterBase(1)!;
        Assert.Equal(news, StarNews.FromImprovement(row, CreateStar(0), CreateStar(1))?.Type);

        Star CreateStar(int additionalBoosts)
        {
            var star = Server.GameData.CreateStar(1);
            star.StatUpLevel = superBoosts == 0 ? boosts + additionalBoosts : boosts;
            star.SuperStatUpLevel = superBoosts == 0 ? 0 : superBoosts + additionalBoosts;
            return star;
        }
    }

    /// <summary>A region is full if it has more than 100 players and more than a fifth of all players.</summary>
    [Theory]
    [InlineData(100, 0, false)]
    [InlineData(101, 0, true)]
    [InlineData(101, 404, false)]
    public void Players_cannot_move_to_a_full_region(int playersInRegion, int otherPlayers, bool isFull)
    {
        var player = CreatePlayer();
        using (var transaction = Store.BeginTransaction())
        {
            int invented = Server.GameData.InventedPlayers.Count(static other => other.Region == 1);
            for (int i = invented; i < playersInRegion + otherPlayers; i++)
                Store.Execute(
                    $"INSERT INTO accounts (owner, region) VALUES ({BitConverter.GetBytes(i)}, {(i < playersInRegion ? 1 : 2)})"
                );
            transaction.Commit();
        }

        if (isFull)
            Assert.Equal(ErrorCodes.RegionFull, Assert.Throws<CommandException>(() => player.MoveToRegion(1)).Code);
        else
            player.MoveToRegion(1);

        Assert.Equal(isFull ? 0 : 1, player.Identity.Region);
        Assert.Equal(ErrorCodes.InvalidValues, Assert.Throws<CommandException>(() => player.MoveToRegion(6)).Code);
    }

    /// <summary>
    /// Tables name a currency by its reward type, but the game expects its ID in the table of currencies.
    /// </summary>
    [Fact]
    public void Given_rewards_are_added_to_the_account()
    {
        var player = CreatePlayer();
        int gems = player.Account.Cash;

        var reward = player.Give(RewardType.RT_PRISMPOINT, 0, 5);
        var star = player.Give(RewardType.RT_CHARACTER_DETAIL, 1, 1).RewardCharacter!.InvenIds.Single();

        Assert.Equal((RewardType.RT_ASSET, 1, 5), (reward.Type, reward.Id, reward.Value));
        Assert.Equal(gems + 5, player.Account.Cash);
        Assert.Equal((5, 30), (player.Find<Star>(star)!.CharacterId, player.Find<Star>(star)!.Level));
        Assert.False(player.Pay(AssetType.Cash, gems + 6));
        Assert.True(player.Pay(AssetType.Cash, gems + 5));
    }

    /// <summary>The balance of all gems includes bought ones, which are spent last.</summary>
    [Theory]
    [InlineData(AssetType.Cash, 310, true, 20, 20)]
    [InlineData(AssetType.ChargedCash, 10, true, 320, 20)]
    [InlineData(AssetType.ChargedCash, 31, false, 330, 30)]
    public void Bought_gems_are_spent_last(AssetType type, int price, bool isPaid, int left, int boughtLeft)
    {
        var player = CreatePlayer(); // A new account has 300 gems.
        player.Give(RewardType.RT_CHARGED_CASH, 0, 30);

        Assert.Equal(isPaid, player.Pay(type, price));

        Assert.Equal((left, boughtLeft), (player.Account.Cash, player.Account.ChargedCash));
    }

    [Fact]
    public void Completed_missions_unlock_songs_one_after_another()
    {
        var player = CreatePlayer();
        RemoveSongs(player);
        var missions = GetSongMissions();

        (int Mission, int Count, bool IsDone, int Won) GetSongMission() =>
            (
                player.GetSongChain().QuestId,
                player.GetSongChain().Count,
                player.GetSongChain().Status,
                player.GetAll<OwnedSong>().Count
            );

        Assert.Equal((1, 0, false, 0), GetSongMission());
        player.Report(new QuestCondition(GoalType.GT_GACHA, 100)); // Not the goal of this mission.
        player.Report(new QuestCondition(missions[0].Goal.goalType, missions[0].Goal.GoalCount - 1));
        Assert.Equal((1, missions[0].Goal.GoalCount - 1, false, 0), GetSongMission());
        player.Report(new QuestCondition(missions[0].Goal.goalType));
        Assert.Equal((2, 0, false, 1), GetSongMission());
        foreach (var goal in missions.Skip(1).Select(static mission => mission.Goal))
            player.Report(new QuestCondition(goal.goalType, goal.GoalCount + 1));
        var end = (missions[^1].Id, missions[^1].Goal.GoalCount + 1, true, missions.Count);
        Assert.Equal(end, GetSongMission());
        player.Report(new QuestCondition(missions[^1].Goal.goalType, 11));
        Assert.Equal(end, GetSongMission());
    }

    /// <summary>Players can also buy songs, or get them as rewards. The first mission is already completed.</summary>
    /// <param name="bought">The missions whose songs the player gets in another way.</param>
    /// <param name="state">The state afterwards. The player has collected one gift for the second mission.</param>
    /// <param name="nextState">The state after another gift.</param>
    [Theory]
    [InlineData(new[] { 3 }, "mission 2, count 1", "mission 2, count 2")]
    [InlineData(new[] { 2 }, "mission 3, count 0", "mission 3, count 1")]
    [InlineData(new[] { 4, 3, 2 }, "mission 5, count 0", "mission 5, count 1")]
    [InlineData(new[] { 2, 3, 4, 5, 6, 7, 8 }, "completed", "completed")]
    public void Missions_for_songs_that_the_player_has_are_skipped(int[] bought, string state, string nextState)
    {
        var player = CreatePlayer();
        RemoveSongs(player);
        var missions = GetSongMissions();
        player.Report(new QuestCondition(missions[0].Goal.goalType, missions[0].Goal.GoalCount));
        player.Report(QuestEvents.DailyRewardClaimed);

        foreach (int mission in bought)
            player.Give(RewardType.RT_SONG, missions[mission - 1].Reward.RewardId, 1);
        Assert.Equal(state, GetState());
        player.Report(QuestEvents.DailyRewardClaimed);
        Assert.Equal(nextState, GetState());

        string GetState()
        {
            var chain = player.GetSongChain();
            return chain.Status ? "completed" : $"mission {chain.QuestId}, count {chain.Count}";
        }
    }

    /// <summary>
    /// The missions once unlocked the songs 3, 4, 5, 7 and 9 for players who had begun with 1, 2, 6 and 8, and later
    /// 6, 2, 8, 3, 5 and 7 for those who had begun with 1, 4 and 9. These players get the song of a mission that they
    /// had begun, and can still earn all others.
    /// </summary>
    /// <param name="version">The version of the rules that the account followed.</param>
    /// <param name="completed">The number of missions that the player had completed.</param>
    /// <param name="count">The progress in the current mission.</param>
    /// <param name="songs">The number of songs after the next visit.</param>
    [Theory]
    [InlineData(0, 0, 1, 5)]
    [InlineData(0, 1, 0, 5)]
    [InlineData(0, 1, 1, 6)]
    [InlineData(0, 2, 7, 7)]
    [InlineData(0, 3, 39, 8)]
    [InlineData(0, 4, 0, 8)]
    [InlineData(0, 4, 24, 9)]
    [InlineData(0, 5, 25, 9)]
    [InlineData(1, 0, 0, 3)]
    [InlineData(1, 0, 7, 4)]
    [InlineData(1, 2, 12, 6)]
    [InlineData(1, 5, 0, 8)]
    [InlineData(1, 5, 89, 9)]
    [InlineData(1, 6, 90, 9)]
    public void Players_of_the_former_missions_lose_no_songs(int version, int completed, int count, int songs)
    {
        int[] firstSongs = version == 0 ? [1, 2, 6, 8] : [1, 4, 9];
        int[] formerRewards = version == 0 ? [3, 4, 5, 7, 9] : [6, 2, 8, 3, 5, 7];
        var player = CreatePlayer();
        RemoveSongs(player);
        foreach (int song in (int[])[.. firstSongs, .. formerRewards.Take(completed)])
            player.Put(new OwnedSong { Id = song });
        int mission = Math.Min(completed + 1, formerRewards.Length);
        player.Put(
            new SongChain
            {
                QuestId = mission,
                Sequence = mission,
                Count = count,
                Status = completed == formerRewards.Length,
            }
        );
        if (version == 0)
            player.Remove<AppliedRules>(0);
        else
            player.Put(new AppliedRules { Version = version });

        player.OnVisit();
        player.OnVisit();

        Assert.Equal(songs, player.GetAll<OwnedSong>().Count);
        while (!player.GetSongChain().Status)
            player.Report(QuestEvents.DailyRewardClaimed);
        Assert.Equal(9, player.GetAll<OwnedSong>().Count);
    }

    /// <summary>
    /// The classes of older accounts required higher scores. The player sees them in the song list and the history.
    /// </summary>
    [Theory]
    [InlineData(ClassType.ClassB, ClassType.ClassA)]
    [InlineData(ClassType.ClassSS, ClassType.ClassSS)]
    public void Former_records_get_the_class_that_their_score_reaches_now(ClassType former, ClassType expected)
    {
        const int song = 1;
        var player = CreatePlayer();
        int score = player.Server.GameData.GetChart(song, StageDifficulty.SD_HARD).scoreBaseForA;
        var record = new ChartRecord { SongId = song, Difficulty = StageDifficulty.SD_HARD };
        (record.Score, record.Class) = (score, former);
        player.Put(record);
        var play = new PlaySongHistory { Score = score, Grade = (int)former + 1 };
        player.Put(
            new ChartHistory
            {
                SongId = song,
                Difficulty = record.Difficulty,
                Best = play,
                Plays = [play],
            }
        );
        player.Put(new AppliedRules { Version = 1 });
        player.OnVisit();
        Assert.Equal(expected, Assert.Single(player.GetAll<ChartRecord>()).Class);
        var history = Assert.Single(player.GetAll<ChartHistory>());
        Assert.All([history.Best!, .. history.Plays], shown => Assert.Equal((int)expected + 1, shown.Grade));
    }

    [Fact]
    public void New_song_missions_start_for_players_who_had_completed_all_others()
    {
        var player = CreatePlayer();
        RemoveSongs(player);
        var chain = player.GetSongChain();
        (chain.Count, chain.Status) = (2, true); // As if the first mission had been the last one.
        player.Put(chain);
        player.Give(RewardType.RT_SONG, GetSongMissions()[0].Reward.RewardId, 1);
        Assert.Equal(
            (2, 0, false),
            (player.GetSongChain().QuestId, player.GetSongChain().Count, player.GetSongChain().Status)
        );
        player.Report(new QuestCondition(GoalType.GT_DAILY_MISSION_REWARD));
        Assert.Equal(1, player.GetSongChain().Count);
    }

    /// <summary>
    /// The game takes the songs of all missions before the current one for unlocked. An older version of the server may
    /// have left some of them out, because its missions had another order.
    /// </summary>
    [Fact]
    public void The_current_song_mission_is_the_first_one_without_its_song()
    {
        var player = CreatePlayer();
        RemoveSongs(player);
        player.Put(
            new SongChain
            {
                QuestId = 5,
                Sequence = 5,
                Count = 1,
            }
        );
        player.Report(QuestEvents.DailyRewardClaimed);
        Assert.Equal((1, 1), (player.GetSongChain().QuestId, player.GetSongChain().Count));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2, 1, 2, 1)]
    public void Each_lap_of_the_board_brings_the_next_rewards_if_there_are_any(
        int rewardCount,
        params int[] expectedNumbers
    )
    {
        var board = new Board { Laps = 3 };
        List<int> numbers = [];
        while (board.MarkLapAsClaimed(rewardCount) is { } number)
            numbers.Add(number);
        Assert.Equal(expectedNumbers, numbers);
    }

    [Fact]
    public void Mission_rewards_can_be_claimed_once_and_only_when_due()
    {
        var player = CreatePlayer();
        int gems = player.Account.Cash;
        player.Report(new QuestCondition(GoalType.GT_CLEAR_QUICK, 9));
        Assert.Null(player.ClaimMission(QuestType.Achievement, 11));
        player.Report(new QuestCondition(GoalType.GT_CLEAR_QUICK, 41)); // Completes two steps.

        foreach (var (step, value) in new[] { (11, 20), (12, 50) })
            Assert.Equal(value, player.ClaimMission(QuestType.Achievement, step)!.Single().Value);

        Assert.Equal(gems + 70, player.Account.Cash);
        foreach (int step in (int[])[11, 12, 13, 99])
            Assert.Null(player.ClaimMission(QuestType.Achievement, step));
        Assert.Null(player.ClaimMission(QuestType.DailyMission, 2));
        Assert.Null(player.ClaimMission(QuestType.MAX, 1));
        Assert.Equal(2_000, player.ClaimMission(QuestType.DailyMission, 1)!.Single().Value);
        Assert.Null(player.ClaimMission(QuestType.DailyMission, 1));
    }

    /// <summary>Returns the experience that completes the first levels.</summary>
    int GetExpForLevels(int count) =>
        Enumerable.Range(1, count).Sum(level => Server.GameData.Tables.UserExpLoader.GetUserExp(level));

    /// <summary>Returns the missions that unlock songs, in their order.</summary>
    List<SongUnlockMission> GetSongMissions() =>
        [
            .. Server
                .GameData.Tables.QuestManager.SongUnlockMissionMapper.GetMissionBaseList()
                .OrderBy(static mission => mission.Sequence),
        ];

    static void RemoveSongs(Player player)
    {
        foreach (var song in player.GetAll<OwnedSong>())
            player.Remove<OwnedSong>(song.Id);
    }
}
