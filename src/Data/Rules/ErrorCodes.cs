namespace Velmora.Server;

/// <summary>A command isn't done. The code tells the game what to show, and the message is for testers.</summary>
public sealed class Refusal(string code, string message) : Exception(message)
{
    public const string LoginRequired = "AUTH.00001";
    public const string ServerError = "SVC.00001";
    public const string InvalidValues = "SVC.00005";
    public const string NotAvailable = "SVC.00007"; // the game shows nothing, and goes on as before
    public const string NoStamina = "SVC.01003";
    public const string NoActionPoints = "SVC.01004";
    public const string WrongTransferCode = "SVC.01022";
    public const string InvalidNickname = "SVC.01032";
    public const string RegionFull = "SVC.01034";
    public const string SeasonEnded = "SVC.01043";
    public const string GiftNotFound = "SVC.01044";
    public const string SongListClosed = "SVC.01045";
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

    /// <summary>For what no honest game would send.</summary>
    public static Refusal Impossible(string code) => new(InvalidValues, code);
}
