using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// The gifts of stamina of one day: whom the player gave one, whose she took, and who gave her one. At midnight all
/// begins anew.
/// </summary>
public sealed class FriendGifts : IAccountRecord
{
    static string IAccountRecord.Kind => "friends' gifts";
    long IAccountRecord.Id => 0;

    public DateTime Day { get; set; }
    public HashSet<int> Given { get; set; } = [];
    public HashSet<int> Taken { get; set; } = [];
    public HashSet<int> Got { get; set; } = [];
}

// What friends give each other.
partial class Player
{
    public FriendGifts GetTodaysGifts() =>
        Find<FriendGifts>(0) is { } gifts && gifts.Day == Now.Date ? gifts : new() { Day = Now.Date };

    /// <summary>Whose gift can be taken now.</summary>
    public List<int> GetFriendsWithGifts()
    {
        var gifts = GetTodaysGifts();
        return
        [
            .. GetRelations()
                .Where(relation =>
                    relation.Standing == Standing.Friend
                    && !gifts.Taken.Contains(relation.Other)
                    && (
                        gifts.Got.Contains(relation.Other)
                        || GameData.FindPlayer(relation.Other)?.WasOnlineToday(Now) == true
                    )
                )
                .Select(static relation => relation.Other),
        ];
    }

    /// <summary>False for a stranger, and for a second gift on a day.</summary>
    public bool GiveStamina(int friend)
    {
        var gifts = GetTodaysGifts();
        if (!IsFriend(friend) || !gifts.Given.Add(friend))
            return false;
        Put(gifts);
        if (FindAccount(friend) is not { } other)
            return true;
        var friendGifts = other.GetTodaysGifts();
        friendGifts.Got.Add(guid);
        other.Put(friendGifts);
        return true;
    }

    /// <summary>False when there is none or no room for it, and when she has had enough for a day.</summary>
    public bool TakeStamina(int friend)
    {
        var gifts = GetTodaysGifts();
        if (
            gifts.Taken.Count >= GiftRules.MaxGiftsPerDay
            || !GetFriendsWithGifts().Contains(friend)
            || !HasRoomForStamina(GiftRules.StaminaPerGift)
        )
            return false;
        gifts.Taken.Add(friend);
        Put(gifts);
        Give(RewardType.RT_STAMINA, 0, GiftRules.StaminaPerGift);
        return true;
    }
}
