using Velmora.Data;

namespace Velmora.Server;

/// <summary>The relation of another player to this one.</summary>
public enum Standing
{
    /// <summary>There is neither a friendship nor an open request.</summary>
    None,

    /// <summary>This player has sent the other one a friend request.</summary>
    RequestSent,

    /// <summary>The other player has sent this one a friend request.</summary>
    RequestReceived,
    Friend,
}

/// <summary>
/// The relation of a player to another one. Both accounts contain a record of it, unless the other player is an
/// invented one.
/// </summary>
public sealed class Relation : IAccountRecord
{
    static string IAccountRecord.Kind => "relation";
    long IAccountRecord.Id => Other;

    public int Other { get; set; }
    public Standing Standing { get; set; }
    public DateTime Since { get; set; }
}

// Friends and friend requests.
partial class Player
{
    int MaxFriends => GameData.Tables.ConfigManager.GetConfigValue("SNS_MAX_FRIEND_COUNT", 100);

    /// <summary>Returns the account of another player, or null if there is none with this ID.</summary>
    Player? FindAccount(int otherId) =>
        store.QueryValue<long>($"SELECT count(*) FROM accounts WHERE guid = {otherId}") > 0
            ? new(server, store, otherId)
            : null;

    /// <summary>
    /// Returns the relations to all players with whom there ever was one, and to all invented players. Friend requests
    /// to invented players are accepted here, once enough time has passed.
    /// </summary>
    public List<Relation> GetRelations()
    {
        var relations = GetAll<Relation>();
        var others = relations.Select(static relation => relation.Other).ToHashSet();
        relations.AddRange(
            GameData
                .InventedPlayers.Where(invented => !others.Contains(invented.Guid))
                .Select(static invented => new Relation { Other = invented.Guid, Standing = invented.FirstStanding })
        );
        int freePlaces = MaxFriends - relations.Count(static relation => relation.Standing == Standing.Friend);
        var sentRequests = relations
            .Where(static relation => relation.Standing == Standing.RequestSent)
            .OrderBy(static relation => relation.Since);
        foreach (var request in sentRequests)
        {
            if (freePlaces <= 0 || GameData.FindInventedPlayer(request.Other)?.HasAccepted(request.Since, Now) != true)
                continue;
            freePlaces--;
            request.Standing = Standing.Friend;
            request.Since = Now;
            Put(request);
        }
        return relations;
    }

    public bool IsFriend(int otherId) => GetStanding(otherId) == Standing.Friend;

    /// <summary>
    /// Sends a friend request. If the other player has already sent one, both become friends at once.
    /// </summary>
    public void RequestFriend(int otherId)
    {
        if (otherId == guid)
            throw CommandException.InvalidRequest("Players can't be their own friends.");
        var standing = GetStanding(otherId);
        if (standing == Standing.Friend)
            throw new CommandException(ErrorCodes.AlreadyFriends, $"The player {otherId} is already a friend.");
        if (GameData.FindInventedPlayer(otherId) == null && FindAccount(otherId) == null)
            throw new CommandException(ErrorCodes.FriendRequestNotFound, $"The player {otherId} doesn't exist.");
        CheckFriendLimit(otherId);
        if (standing != Standing.RequestSent)
            SetStanding(otherId, standing == Standing.RequestReceived ? Standing.Friend : Standing.RequestSent);
    }

    /// <summary>Accepts the friend request of another player.</summary>
    public void AcceptFriend(int otherId)
    {
        CheckRequest(otherId, Standing.RequestReceived);
        CheckFriendLimit(otherId);
        SetStanding(otherId, Standing.Friend);
    }

    /// <summary>Rejects a friend request, or withdraws one that this player has sent.</summary>
    /// <param name="request">
    /// <see cref="Standing.RequestReceived"/> to reject a request, <see cref="Standing.RequestSent"/> to withdraw one.
    /// </param>
    public void CancelFriendRequest(int otherId, Standing request)
    {
        CheckRequest(otherId, request);
        SetStanding(otherId, Standing.None);
    }

    /// <summary>Ends a friendship. Does nothing if the other player has already ended it.</summary>
    public void EndFriendship(int otherId)
    {
        if (IsFriend(otherId))
            SetStanding(otherId, Standing.None);
    }

    Standing GetStanding(int otherId) =>
        GetRelations().Find(relation => relation.Other == otherId)?.Standing ?? Standing.None;

    void CheckRequest(int otherId, Standing request)
    {
        var standing = GetStanding(otherId);
        if (standing == Standing.Friend)
            throw new CommandException(ErrorCodes.AlreadyFriends, $"The player {otherId} is already a friend.");
        if (standing != request || GameData.FindInventedPlayer(otherId) == null && FindAccount(otherId) == null)
            throw new CommandException(
                ErrorCodes.FriendRequestNotFound,
                $"There is no friend request between the player and {otherId}."
            );
    }

    void CheckFriendLimit(int otherId)
    {
        if (HasMaxFriends || FindAccount(otherId) is { HasMaxFriends: true })
            throw new CommandException(
                ErrorCodes.LimitReached,
                $"The player or {otherId} already has {MaxFriends} friends."
            );
    }

    bool HasMaxFriends => GetRelations().Count(static relation => relation.Standing == Standing.Friend) >= MaxFriends;

    /// <summary>Saves the new relation in both accounts.</summary>
    void SetStanding(int otherId, Standing standing)
    {
        Put(
            new Relation
            {
                Other = otherId,
                Standing = standing,
                Since = Now,
            }
        );
        var reverseStanding = standing switch
        {
            Standing.RequestSent => Standing.RequestReceived,
            Standing.RequestReceived => Standing.RequestSent,
            _ => standing,
        };
        FindAccount(otherId)
            ?.Put(
                new Relation
                {
                    Other = guid,
                    Standing = reverseStanding,
                    Since = Now,
                }
            );
    }
}
