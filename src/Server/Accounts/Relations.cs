using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// How another player stands to this one: nothing is between them, she was asked, she asks, or they are friends.
/// </summary>
public enum Standing
{
    None,
    RequestSent,
    RequestReceived,
    Friend,
}

/// <summary>
/// What is between a player and another one. Both accounts keep their side of it; who is invented has none.
/// </summary>
public sealed class Relation : IAccountRecord
{
    static string IAccountRecord.Kind => "relation";
    long IAccountRecord.Id => Other;

    public int Other { get; set; }
    public Standing Standing { get; set; }
    public DateTime Since { get; set; }
}

// Who is a friend, and who wants to be one.
partial class Player
{
    int MaxFriends => GameData.Tables.ConfigManager.GetConfigValue("SNS_MAX_FRIEND_COUNT", 100);

    /// <summary>Another account; null when there is none.</summary>
    Player? FindAccount(int otherId) =>
        store.QueryValue<long>($"SELECT count(*) FROM accounts WHERE guid = {otherId}") > 0
            ? new(server, store, otherId)
            : null;

    /// <summary>
    /// With all whom she has ever had to do with, and those who were invented for her. These answer requests by the
    /// time that has gone by.
    /// </summary>
    public List<Relation> GetRelations()
    {
        var relations = GetAll<Relation>();
        var others = relations.Select(static relation => relation.Other).ToHashSet();
        relations.AddRange(
            GameData
                .Players.Where(invented => !others.Contains(invented.Guid))
                .Select(static invented => new Relation { Other = invented.Guid, Standing = invented.FirstStanding })
        );
        int freePlaces = MaxFriends - relations.Count(static relation => relation.Standing == Standing.Friend);
        foreach (
            var asked in relations
                .Where(static relation => relation.Standing == Standing.RequestSent)
                .OrderBy(static relation => relation.Since)
        )
        {
            if (freePlaces <= 0 || GameData.FindPlayer(asked.Other)?.HasAccepted(asked.Since, Now) != true)
                continue;
            freePlaces--;
            (asked.Standing, asked.Since) = (Standing.Friend, Now);
            Put(asked);
        }
        return relations;
    }

    public bool IsFriend(int other) => GetStanding(other) == Standing.Friend;

    /// <summary>Asks somebody to be her friend. Who has asked first is one at once.</summary>
    public void RequestFriend(int other)
    {
        if (other == guid)
            throw Refusal.Impossible("Nobody is her own friend.");
        var standing = GetStanding(other);
        if (standing == Standing.Friend)
            throw new Refusal(Refusal.AlreadyFriends, "They are friends.");
        if (GameData.FindPlayer(other) == null && FindAccount(other) == null)
            throw new Refusal(Refusal.FriendRequestNotFound, "She has gone.");
        CheckFriendLimit(other);
        if (standing != Standing.RequestSent)
            SetStanding(other, standing == Standing.RequestReceived ? Standing.Friend : Standing.RequestSent);
    }

    public void AcceptFriend(int other)
    {
        CheckRequest(other, Standing.RequestReceived);
        CheckFriendLimit(other);
        SetStanding(other, Standing.Friend);
    }

    /// <summary>Says no to a request, or takes back her own.</summary>
    /// <param name="request">Which of the two.</param>
    public void CancelFriendRequest(int other, Standing request)
    {
        CheckRequest(other, request);
        SetStanding(other, Standing.None);
    }

    /// <summary>The other one may have done it already.</summary>
    public void EndFriendship(int other)
    {
        if (IsFriend(other))
            SetStanding(other, Standing.None);
    }

    Standing GetStanding(int other) =>
        GetRelations().Find(relation => relation.Other == other)?.Standing ?? Standing.None;

    void CheckRequest(int other, Standing request)
    {
        var standing = GetStanding(other);
        if (standing == Standing.Friend)
            throw new Refusal(Refusal.AlreadyFriends, "They are friends.");
        if (standing != request || GameData.FindPlayer(other) == null && FindAccount(other) == null)
            throw new Refusal(Refusal.FriendRequestNotFound, "The request is gone.");
    }

    void CheckFriendLimit(int other)
    {
        if (HasMaxFriends || FindAccount(other) is { HasMaxFriends: true })
            throw new Refusal(Refusal.LimitReached, "One of them has too many friends.");
    }

    bool HasMaxFriends => GetRelations().Count(static relation => relation.Standing == Standing.Friend) >= MaxFriends;

    void SetStanding(int other, Standing standing)
    {
        Put(
            new Relation
            {
                Other = other,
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
        FindAccount(other)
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
