namespace Velmora.Server;

/// <summary>A command isn't done. The code tells the game what to show, and the message is for testers.</summary>
public sealed class Refusal(string code, string message) : Exception(message)
{
    public const string
        Login = "AUTH.00001",
        Failure = "SVC.00001",
        Malformed = "SVC.00005",
        NotYet = "SVC.00007", // the game shows nothing, and goes on as before
        NoStamina = "SVC.01003",
        NoActionPoints = "SVC.01004",
        WrongTransferCode = "SVC.01022",
        BadNickname = "SVC.01032",
        FullRegion = "SVC.01034",
        SeasonOver = "SVC.01043",
        NoMoreGift = "SVC.01044",
        ListClosed = "SVC.01045",
        NoRoom = "SVC.05001",
        FriendsAlready = "SVC.05008",
        NoRequest = "SVC.05009",
        UnknownCode = "SVC.07001",
        UsedCode = "SVC.07002",
        LateCode = "SVC.07003",
        SpentCode = "SVC.07004",
        NoMoreTries = "SVC.07107",
        NotPaid = "SVC.06001";

    public string Code => code;

    /// <summary>For what no honest game would send.</summary>
    public static Refusal Impossible(string message) => new(Malformed, message);
}
