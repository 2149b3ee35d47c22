using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for the account: balances, items, nickname and region.</summary>
static class AccountCommands
{
    [Command("game.getGameAsset")]
    internal static object GetGameAsset(Player player)
    {
        var account = player.GetRechargedAccount();
        var (nickname, region) = player.Identity;
        return new
        {
            guid = player.Guid,
            nickname,
            level = account.Level,
            exp = account.Exp,
            max_exp = player.Server.GameData.Tables.UserExpLoader.GetUserExp(account.Level),
            gold = account.Gold,
            cash = account.Cash,
            pvp_point = account.PvpPoint,
            mileage = account.Mileage,
            social_point = account.SocialPoint,
            staff_asset = 0,
            character_inven_id = account.RepresentativeStar,
            character_inven_count = account.StarPlaces,
            staff_inven_count = account.StaffPlaces,
            flat_rate_upd_day = "",
            flat_rate_end_day = "",
            refresh_shop_inven_count = 0,
            refresh_shop_refresh_time = 0,
            stamina_max = account.Stamina.Max,
            pvp_stamina_max = account.PvpStamina.Max,
            exp_booster_expire_date = player.ExpBoostPercent > 0 ? account.BoostEnd.FormatDateTime() : "",
            exp_booster_expire_time = player.ExpBoostPercent > 0
                ? (int)Math.Ceiling((account.BoostEnd - player.Now).TotalSeconds)
                : 0,
            day_remain_time = player.SecondsToMidnight,
            character_inven_buy_count = account.StarPlacesBought,
            staff_inven_buy_count = 0,
            advertisement_watch_count = 0,
            gacha_asset_normal = account.NormalGacha,
            gacha_asset_super = account.SuperGacha,
            last_login = account.LastLogin.FormatDateTime(),
            tutorial = 0,
            tutorial_sub = 0,
            tutorial_pvp = 0,
            quick_clear_count = account.QuickClearCount,
            peak_point = account.PeakPoint,
            region_id = region,
            theme_id = 0,
            ap_max = account.ActionPoint.Max,
            ap_exchange_count = player.PointTradesToday,
            last_stage_id = 0,
            total_star = 0,
        };
    }

    [Command("game.getGameAssetCash")]
    static object GetGameAssetCash(Player player) =>
        new
        {
            cashInfo = new
            {
                guid = player.Guid,
                cash = player.Account.Cash,
                charged_cash = player.Account.ChargedCash,
            },
        };

    [Command("game.getStaminaInfo")]
    static object GetStaminaInfo(Player player)
    {
        var account = player.GetRechargedAccount();
        return new
        {
            stamina = account.Stamina.Value,
            charged_stamina = 0,
            remain_time = account.Stamina.GetSecondsToNextCharge(player.Now),
            stamina_max = account.Stamina.Max,
            pvp_stamina = account.PvpStamina.Value,
            charged_pvp_stamina = 0,
            pvp_remain_time = account.PvpStamina.GetSecondsToNextCharge(player.Now),
            pvp_stamina_max = account.PvpStamina.Max,
            ap = account.ActionPoint.Value,
            ap_remain_time = account.ActionPoint.GetSecondsToNextCharge(player.Now),
            ap_max = account.ActionPoint.Max,
        };
    }

    [Command("game.getItemInvenList")]
    static object GetItemInvenList(Player player) => new { itemInvenList = player.GetAll<Item>() };

    [Command("game.getCharacterPieceInvenList")]
    static object GetCharacterPieceInvenList(Player player) =>
        new { characterPieceInvenList = player.GetAll<StarPieces>() };

    /// <summary>Exchanges items for others according to a rule, one or more times.</summary>
    [Command("item.exchangeItem")]
    static object ExchangeItem(Player player, int ruleId, int times)
    {
        var rule = player
            .Server.GameData.Tables.ItemManager.GetItemExchangeList()
            .FirstOrDefault(exchange => exchange.Id == ruleId);
        if (rule is not { FromItemCount: > 0 } || times < 1)
            throw CommandException.InvalidRequest(
                $"The exchange {ruleId} doesn't exist, or can't be made {times} times."
            );
        int fromCount = GetTotal(rule.FromItemCount);
        int toCount = GetTotal(rule.ToItemCount);
        int gold = GetTotal(rule.Cost);
        if (
            player.Find<Item>(rule.FromItemId) is not { } item
            || item.Count < fromCount
            || !player.Pay(AssetType.Gold, gold)
        )
            return new { status = false };
        player.TakeItem(rule.FromItemId, fromCount);
        player.Earn(RewardType.RT_ITEM, rule.ToItemId, toCount);
        return new { status = true };

        int GetTotal(int countPerExchange)
        {
            long total = (long)countPerExchange * times;
            return total <= int.MaxValue
                ? (int)total
                : throw CommandException.InvalidRequest($"{times} exchanges are too many.");
        }
    }

    /// <summary>
    /// Changes the nickname and the region. An empty nickname or the region 0 leaves the current one.
    /// </summary>
    [Command("user.setUserNickname")]
    static object SetUserNickname(Player player, string nickname, int regionId)
    {
        bool status = nickname == "" || player.Rename(nickname);
        if (status && regionId != 0)
            player.MoveToRegion(regionId);
        return new { status };
    }

    [Command("game.setRegion")]
    static object SetRegion(Player player, int regionId)
    {
        player.MoveToRegion(regionId);
        return new { status = true };
    }

    [Command("game.getRegionCountList")]
    static object GetRegionCountList(Call call)
    {
        var regions = call.Player.GetRegionPopulations();
        return new
        {
            total_count = regions.Values.Sum(),
            region_list = regions.Select(static region => new { region_id = region.Key, count = region.Value }),
        };
    }
}
