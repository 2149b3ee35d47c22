using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for the account: balances, items, nickname and region.</summary>
static class AccountCommands
{
    [Command("game.getGameAsset")]
    static GetGameAssetResponse GetGameAsset(Player player) => CreateAsset<GetGameAssetResponse>(player);

    /// <summary>Describes an account in the form that the game expects.</summary>
    internal static T CreateAsset<T>(Player player)
        where T : GameAsset, new()
    {
        var account = player.GetRechargedAccount();
        var (nickname, region) = player.Identity;
        return new()
        {
            Guid = player.Guid,
            NickName = nickname,
            Level = account.Level,
            Exp = account.Exp,
            MaxExp = player.Server.GameData.Tables.UserExpLoader.GetUserExp(account.Level),
            Gold = account.Gold,
            PrismPoint = account.Cash,
            PvpPoint = account.PvpPoint,
            Mileage = account.Mileage,
            SocialPoint = account.SocialPoint,
            RepresentiveCharacterInvenId = account.RepresentativeStar,
            CharacterInvenCount = account.StarPlaces,
            StaffInvenCount = account.StaffPlaces,
            MaxStamina = account.Stamina.Max,
            MaxPvpStamina = account.PvpStamina.Max,
            ExpBoosterExpireDate = player.ExpBoostPercent > 0 ? account.BoostEnd.FormatDateTime() : "",
            ExpBoosterExpireTime =
                player.ExpBoostPercent > 0 ? (int)Math.Ceiling((account.BoostEnd - player.Now).TotalSeconds) : 0,
            DayRemainTime = player.SecondsToMidnight,
            CharacterInvenBuyCount = account.StarPlacesBought,
            NormalCastingBonus = account.NormalGacha,
            SuperCastingBonus = account.SuperGacha,
            LastLoginTime = account.LastLogin.FormatDateTime(),
            QuickPlayClearCount = account.QuickClearCount,
            PeakPoint = account.PeakPoint,
            RegionId = region,
            MaxActionPoint = account.ActionPoint.Max,
            ActionPointExchangeCount = player.PointTradesToday,
        };
    }

    [Command("game.getGameAssetCash")]
    static GetGameAssetCashResponse GetGameAssetCash(Player player) =>
        new()
        {
            CurrentCashInfo = new()
            {
                Guid = player.Guid,
                Cash = player.Account.Cash,
                ChargedCash = player.Account.ChargedCash,
            },
        };

    [Command("game.getStaminaInfo")]
    static StaminaInfo GetStaminaInfo(Player player)
    {
        var account = player.GetRechargedAccount();
        return new()
        {
            Stamina = account.Stamina.Value,
            RemainTime = account.Stamina.GetSecondsToNextCharge(player.Now),
            StaminaMax = account.Stamina.Max,
            PvpStamina = account.PvpStamina.Value,
            PvpRemainTime = account.PvpStamina.GetSecondsToNextCharge(player.Now),
            PvpStaminaMax = account.PvpStamina.Max,
            ActionPoint = account.ActionPoint.Value,
            ActionPointRemainTime = account.ActionPoint.GetSecondsToNextCharge(player.Now),
            ActionPointMax = account.ActionPoint.Max,
        };
    }

    [Command("game.getItemInvenList")]
    static GetItemInvenListResponse GetItemInvenList(Player player) => new() { ItemList = [.. player.GetAll<Item>()] };

    [Command("game.getCharacterPieceInvenList")]
    static GetCharacterPieceInvenListResponse GetCharacterPieceInvenList(Player player) =>
        new() { CharacterPieceInvenList = [.. player.GetAll<StarPieces>()] };

    /// <summary>Exchanges items for others according to a rule, one or more times.</summary>
    [Command("item.exchangeItem")]
    static StatusResponse ExchangeItem(Player player, int ruleId, int times)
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
            return new() { Status = false };
        player.TakeItem(rule.FromItemId, fromCount);
        player.Earn(RewardType.RT_ITEM, rule.ToItemId, toCount);
        return new() { Status = true };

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
    static StatusResponse SetUserNickname(Player player, string nickname, int regionId)
    {
        bool status = nickname == "" || player.Rename(nickname);
        if (status && regionId != 0)
            player.MoveToRegion(regionId);
        return new() { Status = status };
    }

    [Command("game.setRegion")]
    static StatusResponse SetRegion(Player player, int regionId)
    {
        player.MoveToRegion(regionId);
        return new() { Status = true };
    }

    [Command("game.getRegionCountList")]
    static GetRegionCountListResponse GetRegionCountList(Call call)
    {
        var regions = call.Player.GetRegionPopulations();
        return new()
        {
            TotalCount = regions.Values.Sum(),
            RegionList =
            [
                .. regions.Select(static region => new RegionCountInfo { RegionId = region.Key, Count = region.Value }),
            ],
        };
    }
}
