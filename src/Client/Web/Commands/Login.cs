using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// csharpier-ignore-start
/// <summary>
/// Logs in with the access token of the publisher's login. Some of the values are no longer used and always empty.
/// </summary>
public sealed record AuthLoginRequest(
    [SortOrder(0), Secret] string AccessToken,
    [SortOrder(4)] string ClientOperatingSystem,
    [SortOrder(5)] string ClientVersion,
    [SortOrder(6)] string OperatingSystemVersion,
    [SortOrder(8)] string RegNation,
    [SortOrder(10)] string ChannelId) : Request
{
    [SortOrder(1)] public string Epid => "";
    [SortOrder(2)] public string DisplayName => "";
    [SortOrder(3)] public string ProfileImgUrl => "";
    [SortOrder(7)] public string Adid => "";
    [SortOrder(9)] public string? DHPublicKey => null;
    [SortOrder(11)] public string UUID { get; } = System.Guid.NewGuid().ToString();

    // Hardware identifiers are never sent.
    [SortOrder(12)] public string MadAddr => "";
    [SortOrder(13)] public string IMEI => "";
}
// csharpier-ignore-end

/// <summary>Checks whether the stored keys of an earlier login are still valid.</summary>
public sealed record CheckApiTokenRequest([SortOrder(1), Secret] string ApiToken) : PerUserRequest;

public sealed record TransferUserRequest([SortOrder(1), Secret] string TransferCode) : PerUserRequest;

public sealed record SendEmailRequest(
    [SortOrder(1), Secret] string Address,
    [SortOrder(2)] string Subject,
    [SortOrder(3), Secret] string Body
) : PerUserRequest;

public sealed record MergeUserRequest([SortOrder(1)] int SelectGuid, [SortOrder(2)] int DiscardGuid) : PerUserRequest;

public sealed record MigrationUserRewardRequest([SortOrder(1), Secret] string MigrationCode) : PerUserRequest;

/// <summary>Requests the account for a publisher's member ID. The ID of the current account is not sent.</summary>
public sealed record GetGameAssetByPuidRequest([SortOrder(0)] string Puid) : Request;

/// <summary>Requests the account for a transfer code. The ID of the current account is not sent.</summary>
public sealed record GetGameAssetByTransferCodeRequest([SortOrder(0), Secret] string TransferCode) : Request;

// Commands for the login, and for moving, merging and deleting accounts.
partial class WebRequest2
{
    const int MaxNameLength = 64;

    public WebRequest2 authLogin() =>
        Add(
            WebProtocol.authLogin,
            new AuthLoginRequest(
                SDKManager.GetInstance().GetSDKInfo(0).Accesstoken,
                Truncate(Platform.Device.Model),
                buildVersion.Version,
                Truncate(Platform.Device.System),
                ClientAuthInfo.Instance.RegNation,
                HalvexController.Instance.User?.ChannelId ?? ""
            )
        );

    public WebRequest2 checkApiToken() =>
        Add(WebProtocol.checkApiToken, new CheckApiTokenRequest(ClientAuthInfo.Instance.ApiToken));

    public WebRequest2 signOutUser() => Add(WebProtocol.signOutUser);

    public WebRequest2 getTransferCode() => Add(WebProtocol.getTransferCode);

    public WebRequest2 getGameAssetByTransferCode(string transferCode) =>
        Add(WebProtocol.getGameAssetByTransferCode, new GetGameAssetByTransferCodeRequest(transferCode));

    public WebRequest2 getGameAssetByPuid(string memberId) =>
        Add(WebProtocol.getGameAssetByPuid, new GetGameAssetByPuidRequest(memberId));

    public WebRequest2 transferUser(string transferCode) =>
        Add(WebProtocol.transferUser, new TransferUserRequest(transferCode));

    public WebRequest2 getMigrationCode() => Add(WebProtocol.getMigrationCode);

    public WebRequest2 sendEmail(string address, string subject, string body) =>
        Add(WebProtocol.sendEmail, new SendEmailRequest(address, subject, body));

    /// <summary>Keeps one of the player's two accounts and deletes the other.</summary>
    /// <param name="selGUID">The ID of the account to keep.</param>
    /// <param name="delGUID">The ID of the account to delete.</param>
    public WebRequest2 mergeUser(int selGUID, int delGUID) =>
        Add(WebProtocol.mergeUser, new MergeUserRequest(selGUID, delGUID));

    public WebRequest2 migrationUserReward(string migrationCode) =>
        Add(WebProtocol.migrationUserReward, new MigrationUserRewardRequest(migrationCode));

    static string Truncate(string name) => name.Length > MaxNameLength ? name[..MaxNameLength] : name;
}

partial class WebResponseProcessor
{
    /// <summary>Stores the keys of the new session. If the account is blocked, the previous keys stay.</summary>
    static void authLogin(AuthLoginResponse reply)
    {
        var session = ClientAuthInfo.Instance;
        if (!string.IsNullOrEmpty(reply.BlockType))
        {
            session.BlockType = reply.BlockType;
            session.BlockEndDate = reply.BlockEndDate ?? "";
            return;
        }
        if (!string.IsNullOrEmpty(reply.RegNation))
            session.RegNation = reply.RegNation;
        session.IsNew = reply.IsNew;
        RawUserDataManager.Instance.GetObject<AuthData>().Set(reply.ApiToken, reply.SecretKey, reply.Guid);
        UserPrefsWrap.InitUserPrefsWrap(reply.Guid);
    }

    static void getTransferCode(GetTransferCodeResponse reply)
    {
        if (reply.Status)
            ClientAuthInfo.Instance.TransferCode = reply.TransferCode;
    }

    static void getMigrationCode(GetMigrationCodeResponse reply)
    {
        if (reply.Status)
            ClientAuthInfo.Instance.MigrationCode = reply.MigrationCode;
    }

    // The caller reads these results or restarts the game.
    static void checkApiToken() { }

    static void signOutUser() { }

    static void transferUser() { }

    static void getGameAssetByTransferCode() { }

    static void getGameAssetByPuid() { }

    static void sendEmail() { }

    static void mergeUser() { }

    static void migrationUserReward() { }
}
