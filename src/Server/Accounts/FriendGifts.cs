using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// The gifts of stamina between the player and friends on one day. The lists contain the friends' account IDs.
/// </summary>
public sealed class FriendGifts : IAccountRecord
{
    static string IAccountRecord.Kind => "friends' gifts";
    long IAccountRecord.Id => 0;

    public DateTime Day { get; set; }

    /// <summary>Friends to whom the player has sent a gift.</summary>
    public HashSet<int> Given { get; set; } = [];

    /// <summary>Friends whose gift the player has taken.</summary>
    public HashSet<int> Taken { get; set; } = [];

    /// <summary>Friends who have sent the player a gift.</summary>
    public HashSet<int> Got { get; set; } = [];
}

// Gifts of stamina between friends.
partial class Player
{
    /// <summary>Returns today's gifts.</summary>
    public FriendGifts GetTodaysGifts() =>
        Find<FriendGifts>(0) is { } gifts && gifts.Day == Now.Date ? gifts : new() { Day = Now.Date };

    /// <summary>Returns the friends whose gifts the player can take now.</summary>
    public List<int> GetFriendsWithGifts()
    {
        var gifts = GetTodaysGifts();
        return
        [
            .. from relation in GetRelations()
            where relation.Standing == Standing.Friend
            let friendId = relation.Other
            where !gifts.Taken.Contains(friendId) && HasGift(friendId)
            select friendId,
        ];

        bool HasGift(int friendId) =>
            gifts.Got.Contains(friendId) || GameData.FindInventedPlayer(friendId)?.WasOnlineToday(Now) == true;
    }

    /// <summary>
    /// Sends a friend a gift of stamina. Returns false if the other player isn't a friend or has already got a gift
    /// today.
    /// </summary>
    public bool GiveStamina(int friendId)
    {
        var gifts = GetTodaysGifts();
        if (!IsFriend(friendId) || !gifts.Given.Add(friendId))
            return false;
        Put(gifts);
        if (FindAccount(friendId) is { } other)
        {
            var friendGifts = other.GetTodaysGifts();
            friendGifts.Got.Add(guid);
            other.Put(friendGifts);
        }
        return true;
    }

    /// <summary>
    /// Takes a friend's gift of stamina. Returns false if there is none, if the player has no room for it, or if the
    /// player has reached the limit of the day.
    /// </summary>
    public bool TakeStamina(int friendId)
    {
        var gifts = GetTodaysGifts();
        if (gifts.Taken.Count >= GiftRules.MaxGiftsPerDay)
            return false;
        if (!GetFriendsWithGifts().Contains(friendId) || !HasRoomForStamina(GiftRules.StaminaPerGift))
            return false;
        gifts.Taken.Add(friendId);
        Put(gifts);
        Give(RewardType.RT_STAMINA, 0, GiftRules.StaminaPerGift);
        return true;
    }
}
