namespace Velmora.Data;

/// <summary>The codes with which the server rejects a command. They tell the game what to show to the player.</summary>
public static class ErrorCodes
{
    public const string LoginRequired = "AUTH.00001";
    public const string ServerError = "SVC.00001";
    public const string InvalidValues = "SVC.00005";

    /// <summary>The game shows no message for this code and continues.</summary>
    public const string NotAvailable = "SVC.00007";

    /// <summary>The game shows an error and quits.</summary>
    public const string QuitRequired = "SVC.00010";

    /// <summary>The game is too old for the server and must be updated.</summary>
    public const string UpdateRequired = "SVC.00021";

    public const string NoStamina = "SVC.01003";
    public const string NoActionPoints = "SVC.01004";
    public const string WrongTransferCode = "SVC.01022";
    public const string InvalidNickname = "SVC.01032";

    /// <summary>The game shows the same message as for <see cref="InvalidNickname"/>.</summary>
    public const string RejectedNickname = "SVC.01033";

    public const string RegionFull = "SVC.01034";
    public const string SeasonEnded = "SVC.01043";
    public const string GiftNotFound = "SVC.01044";
    public const string SongListClosed = "SVC.01045";

    /// <summary>The game shows no message for this code, as for <see cref="NotAvailable"/>.</summary>
    public const string Ignored = "SVC.02005";

    /// <summary>The friend list is full, or another limit that depends on the command is reached.</summary>
    public const string LimitReached = "SVC.05001";

    public const string AlreadyFriends = "SVC.05008";
    public const string FriendRequestNotFound = "SVC.05009";

    /// <summary>The publisher has not confirmed the payment of an order yet.</summary>
    public const string NotPaid = "SVC.06001";

    public const string UnknownCoupon = "SVC.07001";
    public const string UsedCoupon = "SVC.07002";
    public const string ExpiredCoupon = "SVC.07003";
    public const string ExhaustedCoupon = "SVC.07004";
    public const string NoAttemptsLeft = "SVC.07107";

    /// <summary>
    /// Returns whether the login is missing or no longer valid, so that the player has to log in again.
    /// </summary>
    public static bool IsLoginError(string code) =>
        code is LoginRequired or "AUTH.00002" or "AUTH.00003" or "AUTH.00004" or "AUTH.00005";
}
