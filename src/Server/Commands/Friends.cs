using Velmora.Data;

namespace Velmora.Server;

/// <summary>Friends and their gifts, other players, and whom nobody wants to hear.</summary>
static class FriendCommands
{
    const string Nation = "CN";
    const int ShortestSearch = 2;
    const int LongestSearch = 16;
    const int MostFound = 100;
    const int Recommended = 10;
    const int Reasons = 4;
    const int LongestLine = 200;
    const int MostReports = 100;

    [Command("user.getFriendList")]
    static object GetFriendList(Player player)
    {
        var friends = Known(player, Standing.Friend);
        if (friends.Length > 0)
            player.Report(Deeds.HaveFriends(friends.Length)); // the game counts them now, too
        return new { friendList = friends };
    }

    [Command("user.getFriendRequestList")]
    static object GetFriendRequestList(Player player) => new { friendList = Known(player, Standing.Asks) };

    [Command("user.getFriendMyRequestList")]
    static object GetFriendMyRequestList(Player player) => new { friendList = Known(player, Standing.Asked) };

    // A refusal has a code of its own: the game takes any other answer for a success.
    [Command("user.sendFriendRequest")]
    static object SendFriendRequest(Player player, int other) => Done(() => player.Befriend(other));

    [Command("user.cancelFriendRequest")]
    static object CancelFriendRequest(Player player, int other) => Done(() => player.Drop(other, Standing.Asked));

    [Command("user.setFriendAllow")]
    static object SetFriendAllow(Player player, int other) => Done(() => player.Accept(other));

    [Command("user.setFriendDeny")]
    static object SetFriendDeny(Player player, int other) => Done(() => player.Drop(other, Standing.Asks));

    [Command("user.setFriendBreak")]
    static object SetFriendBreak(Player player, int other) => Done(() => player.Part(other));

    [Command("user.sendReceiveStaminaList")]
    static object SendReceiveStaminaList(Player player)
    {
        var gifts = player.Gifts();
        return new
        {
            received_count = gifts.Taken.Count,
            remain_time = player.SecondsToTomorrow,
            receive_list = player.WaitingGifts(),
            send_list = gifts.Given,
        };
    }

    [Command("user.sendStaminaUser")]
    static object SendStaminaUser(Player player, int friend) => new { status = player.GiveStamina(friend) };

    [Command("user.receiveStaminaUser")]
    static object ReceiveStaminaUser(Player player, int friend) => new { status = player.TakeStamina(friend) };

    /// <summary>A full page means that there may be more.</summary>
    [Command("user.searchNickname")]
    static object SearchNickname(Player player, string name, int start, int count)
    {
        if (name.Length is < ShortestSearch or > LongestSearch || start < 0 || count is < 1 or > MostFound)
            throw Refusal.Impossible("Nobody is looked for like that.");
        var found = player
            .FindByName(name)
            .Skip(start)
            .Take(count)
            .Select(player.Meet)
            .OfType<Person>()
            .Select(static person => person.Show(Nation))
            .ToArray();
        return new
        {
            userList = found,
            startNo = start,
            requestCount = count,
            searchedCount = found.Length,
        };
    }

    [Command("user.getRecommendFriend")]
    static object GetRecommendFriend(Player player) =>
        new
        {
            friendList = player
                .Strangers(Recommended)
                .Select(player.Meet)
                .OfType<Person>()
                .Select(static person => person.Show(Nation))
                .ToArray(),
        };

    [Command("game.getGameUserInfo")]
    static object GetGameUserInfo(Call call, int other) => Find(call.Player, other).Show(Nation);

    [Command("user.getChatBlockList")]
    static object GetChatBlockList(Player player, int unused) =>
        new
        {
            chatBlockList = player
                .All<BlockedPlayer>()
                .OrderBy(static blocked => blocked.Since)
                .Select(static blocked => new { guid = blocked.Guid, nickname = blocked.Name }),
        };

    [Command("user.addChatBlockList")]
    static object AddChatBlockList(Player player, int other)
    {
        if (other == player.Guid)
            throw Refusal.Impossible("Nobody blocks herself.");
        bool status = !player.Has<BlockedPlayer>(other);
        if (status)
            player.Put(
                new BlockedPlayer
                {
                    Guid = other,
                    Name = Find(player, other).Name,
                    Since = player.Now,
                }
            );
        return new { status };
    }

    [Command("user.delChatBlockList")]
    static object DelChatBlockList(Player player, int other)
    {
        bool status = player.Has<BlockedPlayer>(other);
        player.Remove<BlockedPlayer>(other);
        return new { status };
    }

    [Command("user.addPolice")]
    static object AddPolice(Player player, int other, int reason, string line)
    {
        if (other == player.Guid || reason is < 1 or > Reasons || line.Length > LongestLine)
            throw Refusal.Impossible("That can't be reported.");
        var reported = player.All<ReportedLine>();
        foreach (var old in reported.SkipLast(MostReports - 1))
            player.Remove<ReportedLine>(old.Number);
        player.Put(
            new ReportedLine
            {
                Number = 1 + (reported.LastOrDefault()?.Number ?? 0),
                Writer = Find(player, other).Guid,
                Reason = reason,
                Line = line,
                Time = player.Now,
            }
        );
        return new { status = true };
    }

    /// <summary>Whose account is gone is left out.</summary>
    static object[] Known(Player player, Standing standing)
    {
        var helpers = player
            .All<SentTour>()
            .Where(static tour => tour.Friend != 0)
            .ToDictionary(static tour => tour.Friend, tour => (int)Math.Ceiling((tour.End - player.Now).TotalSeconds));
        return
        [
            .. from relation in player.Relations()
            where relation.Standing == standing
            let other = player.Meet(relation.Other)
            where other != null
            select other.Show(Nation, relation.Since, helpers.GetValueOrDefault(relation.Other)),
        ];
    }

    static object Done(Action act)
    {
        act();
        return new { status = true };
    }

    static Person Find(Player player, int other) =>
        player.Meet(other) ?? throw new Refusal(Refusal.NotYet, "Nobody has that number.");
}
