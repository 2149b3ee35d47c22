using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// Commands for friends and their gifts, the search for players, blocked players, and reports about players.
/// </summary>
static class FriendCommands
{
    const string Nation = "CN";
    const int MinSearchLength = 2;
    const int MaxSearchLength = 16;
    const int MaxSearchResults = 100;
    const int RecommendationCount = 10;
    const int ReportReasonCount = 4;
    const int MaxReportLength = 200;
    const int MaxReports = 100;

    [Command("user.getFriendList")]
    static object GetFriendList(Player player)
    {
        var friends = GetPlayers(player, Standing.Friend);
        if (friends.Length > 0)
            player.Report(QuestEvents.FriendCountReached(friends.Length)); // The game counts them at this moment, too.
        return new { friendList = friends };
    }

    [Command("user.getFriendRequestList")]
    static object GetFriendRequestList(Player player) =>
        new { friendList = GetPlayers(player, Standing.RequestReceived) };

    [Command("user.getFriendMyRequestList")]
    static object GetFriendMyRequestList(Player player) =>
        new { friendList = GetPlayers(player, Standing.RequestSent) };

    // These commands report failures as errors, because the game takes any other reply for a success.
    [Command("user.sendFriendRequest")]
    static object SendFriendRequest(Player player, int otherId) => Execute(() => player.RequestFriend(otherId));

    [Command("user.cancelFriendRequest")]
    static object CancelFriendRequest(Player player, int otherId) =>
        Execute(() => player.CancelFriendRequest(otherId, Standing.RequestSent));

    [Command("user.setFriendAllow")]
    static object SetFriendAllow(Player player, int otherId) => Execute(() => player.AcceptFriend(otherId));

    [Command("user.setFriendDeny")]
    static object SetFriendDeny(Player player, int otherId) =>
        Execute(() => player.CancelFriendRequest(otherId, Standing.RequestReceived));

    [Command("user.setFriendBreak")]
    static object SetFriendBreak(Player player, int otherId) => Execute(() => player.EndFriendship(otherId));

    [Command("user.sendReceiveStaminaList")]
    static object SendReceiveStaminaList(Player player)
    {
        var gifts = player.GetTodaysGifts();
        return new
        {
            received_count = gifts.Taken.Count,
            remain_time = player.SecondsToMidnight,
            receive_list = player.GetFriendsWithGifts(),
            send_list = gifts.Given,
        };
    }

    [Command("user.sendStaminaUser")]
    static object SendStaminaUser(Player player, int friendId) => new { status = player.GiveStamina(friendId) };

    [Command("user.receiveStaminaUser")]
    static object ReceiveStaminaUser(Player player, int friendId) => new { status = player.TakeStamina(friendId) };

    /// <summary>
    /// Returns a page of the players whose nickname contains the text. If the page is full, there may be more.
    /// </summary>
    [Command("user.searchNickname")]
    static object SearchNickname(Player player, string text, int start, int count)
    {
        if (text.Length is < MinSearchLength or > MaxSearchLength || start < 0 || count is < 1 or > MaxSearchResults)
            throw CommandException.InvalidRequest(
                "The text to search for, the start or the number of results is out of range."
            );
        var users = player
            .FindByName(text)
            .Skip(start)
            .Take(count)
            .Select(player.FindProfile)
            .OfType<PlayerProfile>()
            .Select(static person => person.ToReply(Nation))
            .ToArray();
        return new
        {
            userList = users,
            startNo = start,
            requestCount = count,
            searchedCount = users.Length,
        };
    }

    [Command("user.getRecommendFriend")]
    static object GetRecommendFriend(Player player) =>
        new
        {
            friendList = player
                .SuggestFriends(RecommendationCount)
                .Select(player.FindProfile)
                .OfType<PlayerProfile>()
                .Select(static person => person.ToReply(Nation))
                .ToArray(),
        };

    [Command("game.getGameUserInfo")]
    static object GetGameUserInfo(Call call, int otherId) => GetProfile(call.Player, otherId).ToReply(Nation);

    [Command("user.getChatBlockList")]
    static object GetChatBlockList(Player player, int unused) =>
        new
        {
            chatBlockList = player
                .GetAll<BlockedPlayer>()
                .OrderBy(static blocked => blocked.Since)
                .Select(static blocked => new { guid = blocked.Guid, nickname = blocked.Name }),
        };

    [Command("user.addChatBlockList")]
    static object AddChatBlockList(Player player, int otherId)
    {
        if (otherId == player.Guid)
            throw CommandException.InvalidRequest("Players can't block themselves.");
        bool status = !player.Has<BlockedPlayer>(otherId);
        if (status)
            player.Put(
                new BlockedPlayer
                {
                    Guid = otherId,
                    Name = GetProfile(player, otherId).Name,
                    Since = player.Now,
                }
            );
        return new { status };
    }

    [Command("user.delChatBlockList")]
    static object DelChatBlockList(Player player, int otherId)
    {
        bool status = player.Has<BlockedPlayer>(otherId);
        player.Remove<BlockedPlayer>(otherId);
        return new { status };
    }

    [Command("user.addPolice")]
    static object AddPolice(Player player, int otherId, int reason, string text)
    {
        if (otherId == player.Guid || reason is < 1 or > ReportReasonCount || text.Length > MaxReportLength)
            throw CommandException.InvalidRequest(
                "The report is about the player who sends it, has an unknown reason or is too long."
            );
        var reports = player.GetAll<ReportedMessage>();
        foreach (var oldReport in reports.SkipLast(MaxReports - 1))
            player.Remove<ReportedMessage>(oldReport.Number);
        player.Put(
            new ReportedMessage
            {
                Number = 1 + (reports.LastOrDefault()?.Number ?? 0),
                Writer = GetProfile(player, otherId).Guid,
                Reason = reason,
                Line = text,
                Time = player.Now,
            }
        );
        return new { status = true };
    }

    /// <summary>Returns the players to whom the player has the given relation. Deleted accounts are left out.</summary>
    static object[] GetPlayers(Player player, Standing standing)
    {
        var secondsOnTour = player
            .GetAll<ActiveTour>()
            .Where(static tour => tour.Friend != 0)
            .ToDictionary(static tour => tour.Friend, tour => (int)Math.Ceiling((tour.End - player.Now).TotalSeconds));
        return
        [
            .. from relation in player.GetRelations()
            where relation.Standing == standing
            let other = player.FindProfile(relation.Other)
            where other != null
            select other.ToReply(Nation, relation.Since, secondsOnTour.GetValueOrDefault(relation.Other)),
        ];
    }

    static object Execute(Action action)
    {
        action();
        return new { status = true };
    }

    static PlayerProfile GetProfile(Player player, int otherId) =>
        player.FindProfile(otherId)
        ?? throw new CommandException(ErrorCodes.NotAvailable, $"The player {otherId} doesn't exist.");
}
