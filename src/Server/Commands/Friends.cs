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
    static GetFriendListResponse GetFriendList(Player player)
    {
        var friends = GetPlayers(player, Standing.Friend);
        if (friends.Count > 0)
            player.Report(QuestEvents.FriendCountReached(friends.Count)); // The game counts them at this moment, too.
        return new() { FriendList = friends };
    }

    [Command("user.getFriendRequestList")]
    static GetFriendRequestListResponse GetFriendRequestList(Player player) =>
        new() { FriendList = GetPlayers(player, Standing.RequestReceived) };

    [Command("user.getFriendMyRequestList")]
    static GetFriendMyRequestListResponse GetFriendMyRequestList(Player player) =>
        new() { FriendList = GetPlayers(player, Standing.RequestSent) };

    // These commands report failures as errors, because the game takes any other reply for a success.
    [Command("user.sendFriendRequest")]
    static StatusResponse SendFriendRequest(Player player, int otherId) => Execute(() => player.RequestFriend(otherId));

    [Command("user.cancelFriendRequest")]
    static StatusResponse CancelFriendRequest(Player player, int otherId) =>
        Execute(() => player.CancelFriendRequest(otherId, Standing.RequestSent));

    [Command("user.setFriendAllow")]
    static StatusResponse SetFriendAllow(Player player, int otherId) => Execute(() => player.AcceptFriend(otherId));

    [Command("user.setFriendDeny")]
    static StatusResponse SetFriendDeny(Player player, int otherId) =>
        Execute(() => player.CancelFriendRequest(otherId, Standing.RequestReceived));

    [Command("user.setFriendBreak")]
    static StatusResponse SetFriendBreak(Player player, int otherId) => Execute(() => player.EndFriendship(otherId));

    [Command("user.sendReceiveStaminaList")]
    static SendReceiveStaminaListResponse SendReceiveStaminaList(Player player)
    {
        var gifts = player.GetTodaysGifts();
        return new()
        {
            ReceivedCount = gifts.Taken.Count,
            RemainTime = player.SecondsToMidnight,
            CanReceiveGuidList = [.. player.GetFriendsWithGifts()],
            AlreadySentGuidList = [.. gifts.Given],
        };
    }

    [Command("user.sendStaminaUser")]
    static StatusResponse SendStaminaUser(Player player, int friendId) =>
        new() { Status = player.GiveStamina(friendId) };

    [Command("user.receiveStaminaUser")]
    static StatusResponse ReceiveStaminaUser(Player player, int friendId) =>
        new() { Status = player.TakeStamina(friendId) };

    /// <summary>
    /// Returns a page of the players whose nickname contains the text. If the page is full, there may be more.
    /// </summary>
    [Command("user.searchNickname")]
    static SearchNicknameResponse SearchNickname(Player player, string text, int start, int count)
    {
        if (text.Length is < MinSearchLength or > MaxSearchLength || start < 0 || count is < 1 or > MaxSearchResults)
            throw CommandException.InvalidRequest(
                "The text to search for, the start or the number of results is out of range."
            );
        var users = GetProfiles(player, player.FindByName(text).Skip(start).Take(count));
        return new()
        {
            UserList = users,
            StartIndex = start,
            RequestCount = count,
            SearchedCount = users.Count,
        };
    }

    [Command("user.getRecommendFriend")]
    static GetFriendListResponse GetRecommendFriend(Player player) =>
        new() { FriendList = GetProfiles(player, player.SuggestFriends(RecommendationCount)) };

    [Command("game.getGameUserInfo")]
    static FriendInfo GetGameUserInfo(Call call, int otherId) => GetProfile(call.Player, otherId).ToReply(Nation);

    [Command("user.getChatBlockList")]
    static GetChatBlockListResponse GetChatBlockList(Player player, int unused) =>
        new()
        {
            ChatBlockList =
            [
                .. from blocked in player.GetAll<BlockedPlayer>()
                orderby blocked.Since
                select new ChatBlockEntry { Guid = blocked.Guid, Nickname = blocked.Name },
            ],
        };

    [Command("user.addChatBlockList")]
    static StatusResponse AddChatBlockList(Player player, int otherId)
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
        return new() { Status = status };
    }

    [Command("user.delChatBlockList")]
    static StatusResponse DelChatBlockList(Player player, int otherId)
    {
        bool status = player.Has<BlockedPlayer>(otherId);
        player.Remove<BlockedPlayer>(otherId);
        return new() { Status = status };
    }

    [Command("user.addPolice")]
    static StatusResponse AddPolice(Player player, int otherId, int reason, string text)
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
        return new() { Status = true };
    }

    /// <summary>Returns the players to whom the player has the given relation. Deleted accounts are left out.</summary>
    static List<FriendInfo> GetPlayers(Player player, Standing standing)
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

    static StatusResponse Execute(Action action)
    {
        action();
        return new() { Status = true };
    }

    static List<FriendInfo> GetProfiles(Player player, IEnumerable<int> otherIds) =>
        [
            .. otherIds
                .Select(player.FindProfile)
                .OfType<PlayerProfile>()
                .Select(static person => person.ToReply(Nation)),
        ];

    static PlayerProfile GetProfile(Player player, int otherId) =>
        player.FindProfile(otherId)
        ?? throw new CommandException(ErrorCodes.NotAvailable, $"The player {otherId} doesn't exist.");
}
