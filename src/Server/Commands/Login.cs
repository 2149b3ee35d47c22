using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands that open accounts, transfer them to other devices and editions, and delete them.</summary>
static class LoginCommands
{
    const string Nation = "CN";

    [Command("common.checkApiToken", AllowsAnonymous = true)]
    static StatusResponse CheckApiToken(Call call, int guid, string token)
    {
        bool status = Sessions.IsCurrentToken(call.Store, token, guid);
        if (status)
            call.OpenAccount(guid).OnVisit();
        return new() { Status = status };
    }

    /// <summary>
    /// Logs in, and creates the account at the first login. Only the access token of the publisher matters; the values
    /// about the device are ignored.
    /// </summary>
    [Command("user.authLogin", AllowsAnonymous = true)]
    static AuthLoginResponse AuthLogin(
        Call call,
        string accessToken,
        string epid,
        string displayName,
        string profileImage,
        string device,
        string clientVersion,
        string systemVersion,
        string adid,
        string regNation,
        string publicKey,
        string channelId,
        string uuid,
        string hardwareAddress,
        string phoneId
    )
    {
        var keys = Sessions.Login(call.Store, accessToken);
        // The chat may still be connected with the previous login.
        call.Server.Sockets.Post(() => call.Server.Sockets.Chat.Disconnect(keys.Guid));
        var player = call.OpenAccount(keys.Guid);
        if (keys.IsNew)
            NewAccounts.Fill(player);
        player.OnVisit();
        return new()
        {
            ApiToken = keys.Token,
            SecretKey = keys.Secret,
            SecretVer = "1",
            Guid = keys.Guid,
            RegNation = Nation,
            IsNew = keys.IsNew,
        };
    }

    [Command("user.getTransferCode")]
    static GetTransferCodeResponse GetTransferCode(Player player) =>
        new() { Status = true, TransferCode = player.CreateTransferCode() };

    /// <summary>
    /// Returns the account to which a transfer code belongs, so that the player can check it before the transfer.
    /// </summary>
    [Command("game.getGameAssetByTransferCode")]
    static GetGameAssetByTransferCodeResponse GetGameAssetByTransferCode(Call call, string code) =>
        AccountCommands.CreateAsset<GetGameAssetByTransferCodeResponse>(call.Player.FindByTransferCode(code)) with
        {
            Status = true,
        };

    [Command("user.trasferUser")]
    static StatusResponse TransferUser(Player player, string code)
    {
        player.SwitchTo(player.FindByTransferCode(code));
        return new() { Status = true };
    }

    [Command("user.mergeUser")]
    static StatusResponse MergeUser(Player player, int keptAccountId, int deletedAccountId)
    {
        player.MergeAccounts(keptAccountId, deletedAccountId);
        return new() { Status = true };
    }

    [Command("user.getMigrationCode")]
    static GetMigrationCodeResponse GetMigrationCode(Player player) =>
        new() { Status = true, MigrationCode = player.GetMigrationCode() };

    /// <summary>
    /// Gives the rewards of a migration code. The game has its own message for each outcome, so no outcome is reported
    /// as an error.
    /// </summary>
    [Command("user.migrationUserReward")]
    static MigrationUserRewardeResponse MigrationUserReward(Player player, string code)
    {
        try
        {
            var rewards = player.RedeemCode(CodeKind.Migration, code);
            return new()
            {
                Status = true,
                result = "success",
                RewardList = rewards,
            };
        }
        catch (CommandException error)
        {
            bool isUsed = error.Code is ErrorCodes.UsedCoupon or ErrorCodes.ExhaustedCoupon;
            return new() { result = isUsed ? "fail" : "invalid" };
        }
    }

    /// <summary>Deletes the account. The player's next login creates a new one.</summary>
    [Command("user.signOutUser")]
    static StatusResponse SignOutUser(Player player)
    {
        player.Delete();
        return new() { Status = true };
    }
}
