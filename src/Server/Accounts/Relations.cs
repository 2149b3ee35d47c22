using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// How another player stands to this one: nothing is between them, she was asked, she asks, or they are friends.
/// </summary>
public enum Standing
{
    None,
    Asked,
    Asks,
    Friend,
}

/// <summary>
/// What is between a player and another one. Both accounts keep their side of it; who is invented has none.
/// </summary>
public sealed class Relation : IThing
{
    static string IThing.Kind => "relation";
    long IThing.Id => Other;

    public int Other { get; set; }
    public Standing Standing { get; set; }
    public DateTime Since { get; set; }
}

// Who is a friend, and who wants to be one.
partial class Player
{
    int MostFriends => World.Tables.ConfigManager.GetConfigValue("SNS_MAX_FRIEND_COUNT", 100);

    /// <summary>Another account; null when there is none.</summary>
    Player? Other(int guid) =>
        store.One<long>($"SELECT count(*) FROM accounts WHERE guid = {guid}") > 0 ? new(server, store, guid) : null;

    /// <summary>
    /// With all whom she has ever had to do with, and those who were invented for her. These answer requests by the
    /// time that has gone by.
    /// </summary>
    public List<Relation> Relations()
    {
        var known = All<Relation>();
        var others = known.Select(static relation => relation.Other).ToHashSet();
        known.AddRange(
            World
                .Players.Where(somebody => !others.Contains(somebody.Guid))
                .Select(static somebody => new Relation { Other = somebody.Guid, Standing = somebody.FirstStanding })
        );
        int room = MostFriends - known.Count(static relation => relation.Standing == Standing.Friend);
        foreach (
            var asked in known
                .Where(static relation => relation.Standing == Standing.Asked)
                .OrderBy(static relation => relation.Since)
        )
        {
            if (room <= 0 || World.FindPlayer(asked.Other)?.HasAccepted(asked.Since, Now) != true)
                continue;
            room--;
            (asked.Standing, asked.Since) = (Standing.Friend, Now);
            Put(asked);
        }
        return known;
    }

    public bool IsFriend(int other) => StandingOf(other) == Standing.Friend;

    /// <summary>Asks somebody to be her friend. Who has asked first is one at once.</summary>
    public void Befriend(int other)
    {
        if (other == guid)
            throw Refusal.Impossible("Nobody is her own friend.");
        var standing = StandingOf(other);
        if (standing == Standing.Friend)
            throw new Refusal(Refusal.FriendsAlready, "They are friends.");
        if (World.FindPlayer(other) == null && Other(other) == null)
            throw new Refusal(Refusal.NoRequest, "She has gone.");
        CheckRoom(other);
        if (standing != Standing.Asked)
            Relate(other, standing == Standing.Asks ? Standing.Friend : Standing.Asked);
    }

    public void Accept(int other)
    {
        CheckRequest(other, Standing.Asks);
        CheckRoom(other);
        Relate(other, Standing.Friend);
    }

    /// <summary>Says no to a request, or takes back her own.</summary>
    /// <param name="request">Which of the two.</param>
    public void Drop(int other, Standing request)
    {
        CheckRequest(other, request);
        Relate(other, Standing.None);
    }

    /// <summary>The other one may have done it already.</summary>
    public void Part(int other)
    {
        if (IsFriend(other))
            Relate(other, Standing.None);
    }

    Standing StandingOf(int other) => Relations().Find(relation => relation.Other == other)?.Standing ?? Standing.None;

    void CheckRequest(int other, Standing request)
    {
        var standing = StandingOf(other);
        if (standing == Standing.Friend)
            throw new Refusal(Refusal.FriendsAlready, "They are friends.");
        if (standing != request || World.FindPlayer(other) == null && Other(other) == null)
            throw new Refusal(Refusal.NoRequest, "The request is gone.");
    }

    void CheckRoom(int other)
    {
        if (IsFull || Other(other) is { IsFull: true })
            throw new Refusal(Refusal.NoRoom, "One of them has too many friends.");
    }

    bool IsFull => Relations().Count(static relation => relation.Standing == Standing.Friend) >= MostFriends;

    void Relate(int other, Standing standing)
    {
        Put(
            new Relation
            {
                Other = other,
                Standing = standing,
                Since = Now,
            }
        );
        var back = standing switch
        {
            Standing.Asked => Standing.Asks,
            Standing.Asks => Standing.Asked,
            _ => standing,
        };
        Other(other)
            ?.Put(
                new Relation
                {
                    Other = guid,
                    Standing = back,
                    Since = Now,
                }
            );
    }
}
