using System.Text.Json;
using System.Text.Json.Nodes;

namespace Velmora.Server;

/// <summary>Codes that bring gifts, and codes that bring accounts.</summary>
static class CodeCommands
{
    [Command("game.useCampaignCoupon")]
    static object UseCampaignCoupon(Player player, string coupon)
    {
        player.Redeem(CodeKind.Coupon, coupon);
        return new { status = true };
    }

    /// <summary>The game has words of its own for each outcome, so none is a refusal.</summary>
    [Command("user.migrationUserReward")]
    static object MigrationUserReward(Player player, string code)
    {
        try
        {
            return new { status = true, flg = "success", reward_list = player.Redeem(CodeKind.Migration, code) };
        }
        catch (Refusal refusal)
        {
            return new { status = false, flg = refusal.Code is Refusal.UsedCode or Refusal.SpentCode ? "fail" : "invalid", reward_list = Array.Empty<Reward>() };
        }
    }

    [Command("user.getMigrationCode")]
    static object GetMigrationCode(Player player) => new { status = true, migration_code = player.OwnMigrationCode() };

    [Command("user.getTransferCode")]
    static object GetTransferCode(Player player) => new { status = true, transfer_code = player.NewTransferCode() };

    /// <summary>Shows whose account it is before anything changes.</summary>
    [Command("game.getGameAssetByTransferCode")]
    static object GetGameAssetByTransferCode(Call call, string code)
    {
        var asset = JsonSerializer.SerializeToNode(AccountCommands.GetGameAsset(call.Player.FindByTransferCode(code)))!.AsObject();
        asset.Remove("last_stage_id");
        asset.Remove("total_star");
        asset["status"] = true;
        return asset;
    }

    [Command("user.trasferUser")]
    static object TransferUser(Player player, string code)
    {
        player.MoveInto(player.FindByTransferCode(code));
        return new { status = true };
    }

    [Command("user.mergeUser")]
    static object MergeUser(Player player, int kept, int given)
    {
        player.Merge(kept, given);
        return new { status = true };
    }

    /// <summary>The next login of the same player makes a new account.</summary>
    [Command("user.signOutUser")]
    static object SignOutUser(Player player)
    {
        player.Delete();
        return new { status = true };
    }
}
