/*
 * Checks tokens and logs players in. Both commands work without a session, so they open the
 * account themselves, and only after Sessions has supplied or confirmed its guid.
 */
namespace Velmora.Server;

/// <summary>Opens accounts.</summary>
static class LoginCommands
{
    const string Nation = "CN";

    [Command("common.checkApiToken", Open = true)]
    static object CheckApiToken(Call call, int guid, string token)
    {
        // The account is opened and the visit counted only if the token belongs to this guid.
        bool status = Sessions.Belongs(call.Store, token, guid);
        if (status) call.Open(guid).Visit();
        return new { status };
    }

    /// <summary>Of all that the game tells of its machine, only the publisher's token matters.</summary>
    [Command("user.authLogin", Open = true)]
    static object AuthLogin(
        Call call, string accessToken, string epid, string displayName, string profileImage, string device, string clientVersion, string systemVersion,
        string adid, string regNation, string publicKey, string channelId, string uuid, string hardwareAddress, string phoneId)
    {
        // Login supplies the guid for all later steps. A new account is filled before Visit runs
        // on it.
        var keys = Sessions.Login(call.Store, accessToken);
        call.Server.Sockets.Later(TimeSpan.Zero, () => call.Server.Sockets.Chat.Drop(keys.Guid));
        var player = call.Open(keys.Guid);
        if (keys.IsNew) NewAccounts.Fill(player);
        player.Visit();
        return new
        {
            API_TOKEN = keys.Token,
            SECRET_KEY = keys.Secret,
            SECRET_VER = "1",
            guid = keys.Guid,
            reg_nation = Nation,
            isNewYN = keys.IsNew ? "Y" : "N",
        };
    }
}
