using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// The gifts of stamina of one day: whom the player gave one, whose she took, and who gave her one. At midnight all
/// begins anew.
/// </summary>
public sealed class FriendGifts : IThing
{
    static string IThing.Kind => "friends' gifts";
    long IThing.Id => 0;

    public DateTime Day { get; set; }
    public HashSet<int> Given { get; set; } = [];
    public HashSet<int> Taken { get; set; } = [];
    public HashSet<int> Got { get; set; } = [];
}

// What friends give each other.
partial class Player
{
    public FriendGifts Gifts() =>
        Find<FriendGifts>(0) is { } gifts && gifts.Day == Now.Date ? gifts : new() { Day = Now.Date };

    /// <summary>Whose gift can be taken now.</summary>
    public List<int> WaitingGifts()
    {
        var gifts = Gifts();
        return
        [
            .. Relations()
                .Where(relation =>
                    relation.Standing == Standing.Friend
                    && !gifts.Taken.Contains(relation.Other)
                    && (gifts.Got.Contains(relation.Other) || World.FindPlayer(relation.Other)?.HasCome(Now) == true)
                )
                .Select(static relation => relation.Other),
        ];
    }

    /// <summary>False for a stranger, and for a second gift on a day.</summary>
    public bool GiveStamina(int friend)
    {
        var gifts = Gifts();
        if (!IsFriend(friend) || !gifts.Given.Add(friend))
            return false;
        Put(gifts);
        if (Other(friend) is not { } other)
            return true;
        var theirs = other.Gifts();
        theirs.Got.Add(guid);
        other.Put(theirs);
        return true;
    }

    /// <summary>False when there is none or no room for it, and when she has had enough for a day.</summary>
    public bool TakeStamina(int friend)
    {
        var gifts = Gifts();
        if (
            gifts.Taken.Count >= GiftRules.GiftsOfDay
            || !WaitingGifts().Contains(friend)
            || !HasRoomForStamina(GiftRules.Stamina)
        )
            return false;
        gifts.Taken.Add(friend);
        Put(gifts);
        Give(RewardType.RT_STAMINA, 0, GiftRules.Stamina);
        return true;
    }
}
