using Velmora.Data;

namespace Velmora.Server;

/// <summary>Opens accounts.</summary>
static class LoginCommands
{
    const string Nation = "CN";

    [Command("common.checkApiToken", Open = true)]
    static object CheckApiToken(Call call, int guid, string token) => new { status = Sessions.Belongs(call.Store, token, guid) };

    /// <summary>Of all that the game tells of its machine, only the publisher's token matters.</summary>
    [Command("user.authLogin", Open = true)]
    static object AuthLogin(
        Call call, string accessToken, string epid, string displayName, string profileImage, string device, string clientVersion, string systemVersion,
        string adid, string regNation, string publicKey, string channelId, string uuid, string hardwareAddress, string phoneId)
    {
        var keys = Sessions.Login(call.Store, accessToken);
        call.Server.Sockets.Later(TimeSpan.Zero, () => call.Server.Sockets.Chat.Drop(keys.Guid));
        var player = new Player(call.Server, call.Store, keys.Guid);
        if (keys.IsNew) NewAccounts.Fill(player);
        if (player.Account.LastLogin.Date != player.Now.Date) player.Report(GoalType.GT_DAILY_LOGIN);
        player.Account.LastLogin = player.Now;
        player.SaveAccount();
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
