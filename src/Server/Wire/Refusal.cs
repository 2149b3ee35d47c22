namespace Velmora.Server;

/// <summary>A command isn't done. The code tells the game what to show, and the message is for testers.</summary>
public sealed class Refusal(string code, string message) : Exception(message)
{
    public const string Login = "AUTH.00001";
    public const string Failure = "SVC.00001";
    public const string Malformed = "SVC.00005";
    public const string NotYet = "SVC.00007"; // the game shows nothing, and goes on as before
    public const string NoStamina = "SVC.01003";
    public const string NoActionPoints = "SVC.01004";
    public const string WrongTransferCode = "SVC.01022";
    public const string BadNickname = "SVC.01032";
    public const string FullRegion = "SVC.01034";
    public const string SeasonOver = "SVC.01043";
    public const string NoMoreGift = "SVC.01044";
    public const string ListClosed = "SVC.01045";
    public const string NoRoom = "SVC.05001";
    public const string FriendsAlready = "SVC.05008";
    public const string NoRequest = "SVC.05009";
    public const string UnknownCode = "SVC.07001";
    public const string UsedCode = "SVC.07002";
    public const string LateCode = "SVC.07003";
    public const string SpentCode = "SVC.07004";
    public const string NoMoreTries = "SVC.07107";
    public const string NotPaid = "SVC.06001";

    public string Code => code;

    /// <summary>For what no honest game would send.</summary>
    public static Refusal Impossible(string message) => new(Malformed, message);
}
