using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Receives daily rewards and mails from the real game server.</summary>
public sealed class DailyGiftTests : IDisposable
{
    // IDs of rewards in the mails that a new account receives: gold, two items, and a star.
    const int GoldAsset = 2;
    const int NameTicket = 9;
    const int StarBox = 31;
    const int Wren = 107;

    const int FreeCasting = 103;

    readonly OnlineGame game = new();

    public DailyGiftTests()
    {
        game.Login("somebody");
        game.Send(static request => LoginBatch.Add(request));
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_mail_can_only_be_received_once()
    {
        var mails = GetMails();
        var goldMails = mails
            .Where(static mail => mail is { RewardType: RewardType.RT_ASSET, RewardId: GoldAsset })
            .ToList();
        Assert.Equal(mails.OrderByDescending(static mail => mail.MailId), mails);
        int goldBefore = Gold;

        Assert.Equal(
            [ErrorCodes.GiftNotFound],
            game.Send(request =>
                request.getMailReward(goldMails[0].MailId).getMailReward(goldMails[0].MailId)
            ).ErrorCodes
        );
        game.Send(static request => request.getMailRewardAllInPage(0, 100).getGameAsset().getCharacterInvenList());

        Assert.Equal(goldBefore + goldMails.Sum(static mail => mail.RewardValue), Gold);
        // The box remains, because the player has to open it.
        Assert.Equal([StarBox], GetMails().Select(static mail => mail.RewardId));
        game.Server.UpdateAccounts(static player => Assert.NotNull(player.Find<Server.Item>(NameTicket)));
    }

    /// <summary>All other mails are still received.</summary>
    [Fact]
    public void A_star_stays_in_the_mailbox_until_there_is_space()
    {
        int mailId = GetMails()
            .Single(static mail => mail is { RewardType: RewardType.RT_CHARACTER, RewardId: Wren })
            .MailId;
        game.Server.UpdateAccounts(static player => player.Account.StarPlaces = player.GetAll<Server.Star>().Count);

        Assert.Equal([ErrorCodes.NotAvailable], game.Send(request => request.getMailReward(mailId)).ErrorCodes);
        game.Send(static request => request.getMailRewardAllInPage(0, 100));

        Assert.Contains(GetMails(), mail => mail.MailId == mailId);
        Assert.All(
            GetMails(),
            static mail =>
                Assert.True(
                    mail.RewardType is RewardType.RT_CHARACTER or RewardType.RT_CHARACTER_DETAIL
                        || mail.RewardId == StarBox
                )
        );
    }

    [Fact]
    public void A_ticket_in_the_mailbox_pays_for_a_new_name()
    {
        bool Rename(string name) =>
            game.Send(request => request.setUserNickname(name, 0))[WebProtocol.setUserNickname]
                .GetProperty("status")
                .GetBoolean();
        int mailId = GetMails()
            .Single(static mail => mail is { RewardType: RewardType.RT_ITEM, RewardId: NameTicket })
            .MailId;

        Assert.True(Rename("Lumi"));
        Assert.True(Rename("Mira"));

        Assert.Equal(
            0,
            game.Send(request => request.getMailReward(mailId))[WebProtocol.getMailReward]
                .GetProperty("reward_list")
                .GetArrayLength()
        );
        Assert.DoesNotContain(GetMails(), mail => mail.MailId == mailId);
        Assert.False(Rename("Noa"));
    }

    [Fact]
    public void Each_day_gives_one_reward()
    {
        (bool, int) Attend()
        {
            var result = game.Send(static request => request.setUserAttend())[WebProtocol.setUserAttend];
            return (result.GetProperty("status").GetBoolean(), result.GetProperty("count").GetInt32());
        }

        int initialMails = GetMails().Count;

        Assert.Equal([(true, 1), (false, 1)], [Attend(), Attend()]);
        for (int day = 2; day <= 28; day++)
        {
            game.Clock.Time += TimeSpan.FromDays(1);
            Assert.Equal((true, day), Attend());
        }
        game.Clock.Time += TimeSpan.FromDays(1);
        Assert.Equal((true, 1), Attend());

        Assert.Equal(initialMails + 29, GetMails().Count);
        game.Clock.Time += TimeSpan.FromDays(2);
        // The first daily reward has expired. The initial mails stay.
        Assert.Equal(initialMails + 28, GetMails().Count);
    }

    /// <summary>The server's clock is ahead for a while, and is then corrected.</summary>
    [Fact]
    public void A_wrong_clock_deletes_no_mails()
    {
        game.Send(static request => request.setUserAttend()); // The mail with the reward of the day expires.
        int[] before = GetMailIds();
        game.Clock.Time += TimeSpan.FromDays(400);
        Assert.InRange(GetMailIds().Length, 1, before.Length - 1);
        game.Clock.Time -= TimeSpan.FromDays(400);
        Assert.Equal(before, GetMailIds());

        int[] GetMailIds() => [.. GetMails().Select(static mail => mail.MailId)];
    }

    [Fact]
    public void Each_mealtime_gives_one_reward_a_day()
    {
        bool ClaimReward(int mealtime) =>
            game.Send(request => request.getAccessEventReward(mealtime))[WebProtocol.getAccessEventReward]
                .GetProperty("status")
                .GetBoolean();

        Assert.Equal([true, false, true], [ClaimReward(1), ClaimReward(1), ClaimReward(2)]);
        game.Clock.Time += TimeSpan.FromDays(1);
        Assert.True(ClaimReward(1));
        Assert.Equal(
            [ErrorCodes.InvalidValues],
            game.Send(static request => request.getAccessEventReward(3)).ErrorCodes
        );
    }

    /// <summary>
    /// After each box, the player has to wait for ten minutes. The sixth one is only available on the next day.
    /// </summary>
    [Fact]
    public void Five_lucky_boxes_can_be_opened_a_day()
    {
        int initialMails = GetMails().Count;
        for (int i = 0; i < 5; i++)
        {
            Assert.Equal(
                600,
                game.Send(static request => request.performRoulette())[WebProtocol.performRoulette]
                    .GetProperty("cooltime")
                    .GetInt32()
            );
            Assert.Equal([ErrorCodes.NotAvailable], game.Send(static request => request.performRoulette()).ErrorCodes);
            game.Clock.Time += TimeSpan.FromMinutes(10);
        }

        Assert.Equal([ErrorCodes.NotAvailable], game.Send(static request => request.performRoulette()).ErrorCodes);
        // The first box was opened at noon, the next ones are available at midnight.
        int secondsToMidnight = 12 * 3600 - 3000;
        Assert.Equal((0, secondsToMidnight, 0), GetBoxStatus());
        Assert.Equal(initialMails + 5, GetMails().Count);
        game.Clock.Time += TimeSpan.FromSeconds(secondsToMidnight - 1);
        Assert.Equal(0, GetBoxStatus().Count);
        game.Clock.Time += TimeSpan.FromSeconds(1);
        Assert.Equal(5, GetBoxStatus().Count);
    }

    /// <summary>
    /// The waiting time of older accounts ends 24 hours after the first use. They don't have to wait that long anymore.
    /// </summary>
    /// <param name="hoursUntilCharge">The stored waiting time at noon.</param>
    /// <param name="hoursWaited">How long the player waits from noon on.</param>
    /// <param name="isFree">Whether the player can then open boxes and cast for free.</param>
    [Theory]
    [InlineData(23, 11, false)]
    [InlineData(23, 12, true)]
    [InlineData(10, 0, true)]
    [InlineData(12, 11, false)]
    [InlineData(12, 12, true)]
    public void Used_free_turns_come_back_at_midnight(int hoursUntilCharge, int hoursWaited, bool isFree)
    {
        game.Server.UpdateAccounts(player =>
        {
            var left = new Server.RechargingBalance { Max = 1, NextCharge = player.Now.AddHours(hoursUntilCharge) };
            player.Put(new Server.LuckyBoxes { Left = left });
            player.Put(new Server.FreeDraws { CastingId = FreeCasting, Left = left });
        });
        game.Clock.Time += TimeSpan.FromHours(hoursWaited);
        Assert.Equal((isFree ? 5 : 0, isFree ? 1 : 0), (GetBoxStatus().Count, GetFreeCastings()));
    }

    /// <summary>The clock is set back by some hours or days, for example after a journey to the west.</summary>
    [Theory]
    [InlineData(3, 15)]
    [InlineData(24 * 40, 12)]
    [InlineData(24 * 40 + 14, 2)]
    public void An_earlier_clock_brings_free_turns_at_the_next_midnight(int hours, int hoursToMidnight)
    {
        game.Send(static request => request.performGacha(FreeCasting, 1, true));
        game.Clock.Time -= TimeSpan.FromHours(hours);
        game.Login("somebody");
        game.Clock.Time += TimeSpan.FromHours(hoursToMidnight) - TimeSpan.FromSeconds(1);
        Assert.Equal(0, GetFreeCastings());
        game.Clock.Time += TimeSpan.FromSeconds(1);
        Assert.Equal(1, GetFreeCastings());
    }

    /// <summary>
    /// Two players complete the same daily missions. One of them claims the rewards. The other one forgets them, gets
    /// them by mail, and is as close to the next song.
    /// </summary>
    /// <param name="hours">
    /// How long both are absent. Afterwards, the clock is set back by the same time, and then forward again.
    /// </param>
    [Theory]
    [InlineData(12)]
    [InlineData(24 * 9)]
    [InlineData(-24)]
    public void Forgotten_rewards_of_daily_missions_come_by_mail_once(int hours)
    {
        int forgetful = ClientAuthInfo.Instance.Guid;
        game.Login("somebody else");
        Dictionary<(RewardType, int), int> claimed = [];
        game.Server.UpdateAccounts(player =>
        {
            var chain = player.GetSongChain();
            chain.Count = GetSongMission(player).Goal.GoalCount - 1; // The next reward unlocks a song.
            player.Put(chain);
            player.Report(
                new(GoalType.GT_CLEAR_QUICK, 3),
                new(GoalType.GT_TRAINING),
                new(GoalType.GT_GACHA),
                new(GoalType.GT_USE_STAMINA) // Not enough.
            );
            if (player.Guid == forgetful)
                return;
            foreach (var mission in player.Server.GameData.Tables.QuestManager.DailyMissionMapper.GetMissionBaseList())
            foreach (var reward in player.ClaimMission(QuestType.DailyMission, mission.Id) ?? [])
                claimed[(reward.Type, reward.Id)] = claimed.GetValueOrDefault((reward.Type, reward.Id)) + reward.Value;
        });
        Assert.Equal(3, claimed.Count); // Gold, gems and a ticket.

        foreach (int passed in (int[])[hours, -hours, hours])
        {
            game.Clock.Time += TimeSpan.FromHours(passed);
            foreach (string player in (string[])["somebody", "somebody else"])
            {
                game.Login(player);
                game.Send(static request => LoginBatch.Add(request));
            }
        }

        List<(int Mission, int Count, int Songs)> progress = [];
        game.Server.UpdateAccounts(player =>
        {
            var mails = player.GetMails().FindAll(static mail => mail.Title == "_daily_mission_reward");
            var songs = mails.FindAll(static mail => mail.RewardType == RewardType.RT_SONG);
            if (player.Guid == forgetful)
            {
                Assert.Equivalent(
                    claimed,
                    mails.Except(songs).ToDictionary(mail => (mail.RewardType, mail.RewardId), mail => mail.RewardValue)
                );
                Assert.NotEmpty(songs);
                Assert.All(songs, song => Assert.True(player.Has<Server.OwnedSong>(song.RewardId)));
            }
            else
                Assert.Empty(mails);
            progress.Add(
                (player.GetSongChain().QuestId, player.GetSongChain().Count, player.GetAll<Server.OwnedSong>().Count)
            );
        });
        Assert.Equal(progress[0], progress[1]);

        static SongUnlockMission GetSongMission(Server.Player player) =>
            player.Server.GameData.Tables.QuestManager.SongUnlockMissionMapper.GetMissionBase(
                player.GetSongChain().QuestId
            )!;
    }

    int GetFreeCastings()
    {
        var result = game.Send(static request => request.getGachaFreeStatus())[WebProtocol.getGachaFreeStatus];
        return Json.Read<GetGachaFreeStatusResponse>(result)!.GachaFreeStatusList.Single().Count;
    }

    /// <summary>
    /// Returns the number of remaining boxes, the seconds until the next day's boxes, and those until the next box.
    /// </summary>
    (int Count, int Remaining, int Cooltime) GetBoxStatus()
    {
        var result = game.Send(static request => request.getRouletteFreeStatus())[WebProtocol.getRouletteFreeStatus];
        return (
            result.GetProperty("count").GetInt32(),
            result.GetProperty("remain_time").GetInt32(),
            result.GetProperty("cooltime").GetInt32()
        );
    }

    int Gold =>
        game.Send(static request => request.getGameAsset())[WebProtocol.getGameAsset].GetProperty("gold").GetInt32();

    List<UserMailItem> GetMails()
    {
        var result = game.Send(static request => request.getMailPageList(0, 100))[WebProtocol.getMailPageList];
        return Json.Read<GetMailListResponse>(result)!.UserMailItemList!;
    }
}
