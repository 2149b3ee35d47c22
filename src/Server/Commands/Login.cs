using System.Text.Json;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands that open accounts, transfer them to other devices and editions, and delete them.</summary>
static class LoginCommands
{
    const string Nation = "CN";

    [Command("common.checkApiToken", AllowsAnonymous = true)]
    static object CheckApiToken(Call call, int guid, string token)
    {
        bool status = Sessions.IsCurrentToken(call.Store, token, guid);
        if (status)
            call.OpenAccount(guid).OnVisit();
        return new { status };
    }

    /// <summary>
    /// Logs in, and creates the account at the first login. Only the access token of the publisher matters; the values
    /// about the device are ignored.
    /// </summary>
    [Command("user.authLogin", AllowsAnonymous = true)]
    static object AuthLogin(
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

    [Command("user.getTransferCode")]
    static object GetTransferCode(Player player) => new { status = true, transfer_code = player.CreateTransferCode() };

    /// <summary>
    /// Returns the account to which a transfer code belongs, so that the player can check it before the transfer.
    /// </summary>
    [Command("game.getGameAssetByTransferCode")]
    static object GetGameAssetByTransferCode(Call call, string code)
    {
        // This reply lacks two values of the other command, and has a status.
        var asset = JsonSerializer
            .SerializeToNode(AccountCommands.GetGameAsset(call.Player.FindByTransferCode(code)))!
            .AsObject();
        asset.Remove("last_stage_id");
        asset.Remove("total_star");
        asset["status"] = true;
        return asset;
    }

    [Command("user.trasferUser")]
    static object TransferUser(Player player, string code)
    {
        player.SwitchTo(player.FindByTransferCode(code));
        return new { status = true };
    }

    [Command("user.mergeUser")]
    static object MergeUser(Player player, int keptAccountId, int deletedAccountId)
    {
        player.MergeAccounts(keptAccountId, deletedAccountId);
        return new { status = true };
    }

    [Command("user.getMigrationCode")]
    static object GetMigrationCode(Player player) => new { status = true, migration_code = player.GetMigrationCode() };

    /// <summary>
    /// Gives the rewards of a migration code. The game has its own message for each outcome, so no outcome is reported
    /// as an error.
    /// </summary>
    [Command("user.migrationUserReward")]
    static object MigrationUserReward(Player player, string code)
    {
        try
        {
            return new
            {
                status = true,
                flg = "success",
                reward_list = player.RedeemCode(CodeKind.Migration, code),
            };
        }
        catch (CommandException error)
        {
            return new
            {
                status = false,
                flg = error.Code is ErrorCodes.UsedCoupon or ErrorCodes.ExhaustedCoupon ? "fail" : "invalid",
                reward_list = Array.Empty<Reward>(),
            };
        }
    }

    /// <summary>Deletes the account. The player's next login creates a new one.</summary>
    [Command("user.signOutUser")]
    static object SignOutUser(Player player)
    {
        player.Delete();
        return new { status = true };
    }
}
