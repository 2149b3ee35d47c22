using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>The account: its balances and items, and the name and the region of its player.</summary>
static class AccountCommands
{
    [Command("game.getGameAsset")]
    internal static object GetGameAsset(Player player)
    {
        var account = player.Refilled();
        var (nickname, region) = player.Identity;
        return new
        {
            guid = player.Guid,
            nickname,
            level = account.Level,
            exp = account.Exp,
            max_exp = player.Server.World.Tables.UserExpLoader.GetUserExp(account.Level),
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
            exp_booster_expire_date = player.Boost > 0 ? account.BoostEnd.ToDateDigits() : "",
            exp_booster_expire_time = player.Boost > 0
                ? (int)Math.Ceiling((account.BoostEnd - player.Now).TotalSeconds)
                : 0,
            day_remain_time = player.SecondsToTomorrow,
            character_inven_buy_count = account.StarPlacesBought,
            staff_inven_buy_count = 0,
            advertisement_watch_count = 0,
            gacha_asset_normal = account.NormalGacha,
            gacha_asset_super = account.SuperGacha,
            last_login = account.LastLogin.ToDateDigits(),
            tutorial = 0,
            tutorial_sub = 0,
            tutorial_pvp = 0,
            quick_clear_count = account.QuickClearCount,
            peak_point = account.PeakPoint,
            region_id = region,
            theme_id = 0,
            ap_max = account.ActionPoint.Max,
            ap_exchange_count = player.PointTrades,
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
        var account = player.Refilled();
        return new
        {
            stamina = account.Stamina.Value,
            charged_stamina = 0,
            remain_time = account.Stamina.Remaining(player.Now),
            stamina_max = account.Stamina.Max,
            pvp_stamina = account.PvpStamina.Value,
            charged_pvp_stamina = 0,
            pvp_remain_time = account.PvpStamina.Remaining(player.Now),
            pvp_stamina_max = account.PvpStamina.Max,
            ap = account.ActionPoint.Value,
            ap_remain_time = account.ActionPoint.Remaining(player.Now),
            ap_max = account.ActionPoint.Max,
        };
    }

    [Command("game.getItemInvenList")]
    static object GetItemInvenList(Player player) => new { itemInvenList = player.All<Item>() };

    [Command("game.getCharacterPieceInvenList")]
    static object GetCharacterPieceInvenList(Player player) => new { characterPieceInvenList = player.All<Piece>() };

    /// <summary>Makes other items of some, as often as the player asks for.</summary>
    [Command("item.exchangeItem")]
    static object ExchangeItem(Player player, int rule, int times)
    {
        var trade = player
            .Server.World.Tables.ItemManager.GetItemExchangeList()
            .FirstOrDefault(trade => trade.Id == rule);
        if (trade is not { FromItemCount: > 0 } || times < 1)
            throw Refusal.Impossible("Nobody exchanges items like that.");
        int from = All(trade.FromItemCount);
        int to = All(trade.ToItemCount);
        int gold = All(trade.Cost);
        if (
            player.Find<Item>(trade.FromItemId) is not { } item
            || item.Count < from
            || !player.Pay(AssetType.Gold, gold)
        )
            return new { status = false };
        player.TakeItem(trade.FromItemId, from);
        player.Earn(RewardType.RT_ITEM, trade.ToItemId, to);
        return new { status = true };

        int All(int each) =>
            (long)each * times is <= int.MaxValue and var all
                ? (int)all
                : throw Refusal.Impossible("Nobody has so many.");
    }

    /// <summary>Without a name only the region changes, and without a region only the name.</summary>
    [Command("user.setUserNickname")]
    static object SetUserNickname(Player player, string nickname, int regionId)
    {
        bool status = nickname == "" || player.Rename(nickname);
        if (status && regionId != 0)
            player.MoveTo(regionId);
        return new { status };
    }

    [Command("game.setRegion")]
    static object SetRegion(Player player, int regionId)
    {
        player.MoveTo(regionId);
        return new { status = true };
    }

    [Command("game.getRegionCountList")]
    static object GetRegionCountList(Call call)
    {
        var regions = call.Player.Regions();
        return new
        {
            total_count = regions.Values.Sum(),
            region_list = regions.Select(static region => new { region_id = region.Key, count = region.Value }),
        };
    }
}
