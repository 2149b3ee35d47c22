using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The mailbox and what comes into it, with the real server.</summary>
public sealed class DailyGiftTests : IDisposable
{
    readonly OnlineGame game = new();

    public DailyGiftTests()
    {
        game.Login("somebody");
        game.Ask(static request => LoginBatch.Add(request));
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void AMailIsTakenOnce()
    {
        var mails = Mails();
        var gold = mails.Where(static mail => mail is { RewardType: RewardType.RT_ASSET, RewardId: 2 }).ToList();
        Assert.Equal(mails.OrderByDescending(static mail => mail.MailId), mails);
        int before = Gold;

        Assert.Equal(
            ["SVC.01044"],
            game.Ask(request => request.getMailReward(gold[0].MailId).getMailReward(gold[0].MailId)).Refused
        );
        game.Ask(static request => request.getMailRewardAllInPage(0, 100).getGameAsset().getCharacterInvenList());

        Assert.Equal(before + gold.Sum(static mail => mail.RewardValue), Gold);
        Assert.Equal([31, 9], Mails().Select(static mail => mail.RewardId)); // a casting and the ticket for another name are asked for first
    }

    /// <summary>Nobody loses a star for whom there is no room, and all else still comes.</summary>
    [Fact]
    public void AStarWaitsUntilThereIsRoom()
    {
        int star = Mails().Single(static mail => mail is { RewardType: RewardType.RT_CHARACTER, RewardId: 107 }).MailId;
        game.Server.Change(static player => player.Account.StarPlaces = player.All<Server.Star>().Count);

        Assert.Equal(["SVC.00007"], game.Ask(request => request.getMailReward(star)).Refused);
        game.Ask(static request => request.getMailRewardAllInPage(0, 100));

        Assert.Contains(Mails(), mail => mail.MailId == star);
        Assert.All(
            Mails(),
            static mail =>
                Assert.True(
                    mail.RewardType is RewardType.RT_CHARACTER or RewardType.RT_CHARACTER_DETAIL
                        || mail.RewardId is 9 or 31
                )
        );
    }

    [Fact]
    public void ATicketInAMailPaysForAName()
    {
        bool Rename(string name) =>
            game.Ask(request => request.setUserNickname(name, 0))[WebProtocol.setUserNickname]
                .GetProperty("status")
                .GetBoolean();
        int ticket = Mails().Single(static mail => mail is { RewardType: RewardType.RT_ITEM, RewardId: 9 }).MailId;

        Assert.True(Rename("Lumi"));
        Assert.True(Rename("Mira"));

        Assert.Equal(
            0,
            game.Ask(request => request.getMailReward(ticket))[WebProtocol.getMailReward]
                .GetProperty("reward_list")
                .GetArrayLength()
        );
        Assert.DoesNotContain(Mails(), mail => mail.MailId == ticket);
        Assert.False(Rename("Noa"));
    }

    [Fact]
    public void EachDayBringsOneGift()
    {
        (bool, int) Attend() =>
            game.Ask(static request => request.setUserAttend())[WebProtocol.setUserAttend] is var reply
                ? (reply.GetProperty("status").GetBoolean(), reply.GetProperty("count").GetInt32())
                : default;
        int mails = Mails().Count;
        int lasting = File.ReadLines(Repository.File("content/server/mails.csv"))
            .Count(static line => line.EndsWith(",0"));

        Assert.Equal([(true, 1), (false, 1)], [Attend(), Attend()]);
        for (int day = 2; day <= 28; day++)
        {
            game.Clock.Time += TimeSpan.FromDays(1);
            Assert.Equal((true, day), Attend());
        }
        game.Clock.Time += TimeSpan.FromDays(1);
        Assert.Equal((true, 1), Attend());

        Assert.Equal(mails + 29, Mails().Count);
        game.Clock.Time += TimeSpan.FromDays(2);
        Assert.Equal(lasting + 28, Mails().Count); // the first gift is too old, as are most of the first mails
    }

    /// <summary>It was ahead for one start, and is right again.</summary>
    [Fact]
    public void AWrongClockCostsNoMail()
    {
        int[] before = Waiting();
        game.Clock.Time += TimeSpan.FromDays(400);
        Assert.InRange(Waiting().Length, 1, before.Length - 1);
        game.Clock.Time -= TimeSpan.FromDays(400);
        Assert.Equal(before, Waiting());

        int[] Waiting() => [.. Mails().Select(static mail => mail.MailId)];
    }

    [Fact]
    public void EachWindowBringsOneSnackADay()
    {
        bool Ask(int window) =>
            game.Ask(request => request.getAccessEventReward(window))[WebProtocol.getAccessEventReward]
                .GetProperty("status")
                .GetBoolean();

        Assert.Equal([true, false, true], [Ask(1), Ask(1), Ask(2)]);
        game.Clock.Time += TimeSpan.FromDays(1);
        Assert.True(Ask(1));
        Assert.Equal(["SVC.00005"], game.Ask(static request => request.getAccessEventReward(3)).Refused);
    }

    /// <summary>Each closes the others for ten minutes, and the sixth has to wait for another day.</summary>
    [Fact]
    public void FiveBoxesADay()
    {
        int mails = Mails().Count;
        for (int i = 0; i < 5; i++)
        {
            Assert.Equal(
                600,
                game.Ask(static request => request.performRoulette())[WebProtocol.performRoulette]
                    .GetProperty("cooltime")
                    .GetInt32()
            );
            Assert.Equal(["SVC.00007"], game.Ask(static request => request.performRoulette()).Refused);
            game.Clock.Time += TimeSpan.FromMinutes(10);
        }

        Assert.Equal(["SVC.00007"], game.Ask(static request => request.performRoulette()).Refused);
        Assert.Equal((0, 86_400 - 3_000, 0), Status());
        Assert.Equal(mails + 5, Mails().Count);
        game.Clock.Time += TimeSpan.FromHours(24);
        Assert.Equal(5, Status().Count);
    }

    (int Count, int Remaining, int Cooltime) Status() =>
        game.Ask(static request => request.getRouletteFreeStatus())[WebProtocol.getRouletteFreeStatus] is var reply
            ? (
                reply.GetProperty("count").GetInt32(),
                reply.GetProperty("remain_time").GetInt32(),
                reply.GetProperty("cooltime").GetInt32()
            )
            : default;

    int Gold =>
        game.Ask(static request => request.getGameAsset())[WebProtocol.getGameAsset].GetProperty("gold").GetInt32();

    List<UserMailItem> Mails() =>
        Orrik
            .Foundation.Json.Read<GetMailListResponse>(
                game.Ask(static request => request.getMailPageList(0, 100))[WebProtocol.getMailPageList]
            )!
            .UserMailItemList!;
}
