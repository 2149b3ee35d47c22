namespace Velmora.Server;

/// <summary>The codes with which the server rejects a command. They tell the game what to show to the player.</summary>
public sealed class Refusal(string code, string message) : Exception(message)
{
    public const string LoginRequired = "AUTH.00001";
    public const string ServerError = "SVC.00001";
    public const string InvalidValues = "SVC.00005";

    /// <summary>The game shows no message for this code and continues.</summary>
    public const string NotAvailable = "SVC.00007";

    /// <summary>The game is too old for the server and must be updated.</summary>
    public const string NoStamina = "SVC.01003";
    public const string NoActionPoints = "SVC.01004";
    public const string WrongTransferCode = "SVC.01022";
    public const string InvalidNickname = "SVC.01032";
    public const string RegionFull = "SVC.01034";
    public const string SeasonEnded = "SVC.01043";
    public const string GiftNotFound = "SVC.01044";
    public const string SongListClosed = "SVC.01045";

    /// <summary>The friend list is full, or another limit that depends on the command is reached.</summary>
    public const string LimitReached = "SVC.05001";
    public const string AlreadyFriends = "SVC.05008";
    public const string FriendRequestNotFound = "SVC.05009";
    public const string UnknownCoupon = "SVC.07001";
    public const string UsedCoupon = "SVC.07002";
    public const string ExpiredCoupon = "SVC.07003";
    public const string ExhaustedCoupon = "SVC.07004";
    public const string NoAttemptsLeft = "SVC.07107";
    public const string NotPaid = "SVC.06001";

    public string Code => code;

    /// <summary>Returns whether the login is missing or no longer valid, so that the player has to log in again.</summary>
    public static Refusal Impossible(string code) => new(InvalidValues, code);
}
