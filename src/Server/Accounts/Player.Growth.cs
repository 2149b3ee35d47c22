using Velmora.Data;

namespace Velmora.Server;

// What the player gains.
partial class Player
{
    static readonly TimeSpan day = TimeSpan.FromDays(1);

    /// <summary>Brings the balances that refill by themselves to the moment.</summary>
    public Account Refilled()
    {
        var config = World.Tables.ConfigManager;
        Account.Stamina.At(Now, config.GetConfigValue("STAMINA_COOLTIME", 0) * 60);
        Account.PvpStamina.At(Now, config.GetConfigValue("PVP_STAMINA_COOLTIME", 0) * 60);
        Account.ActionPoint.At(Now, (int)day.TotalSeconds, Account.ActionPoint.Max);
        return Account;
    }

    /// <summary>Gives it for something that the player did, so that missions count it.</summary>
    public Reward Earn(RewardType type, int id, int value)
    {
        int collected = Collected();
        var reward = Give(type, id, value);
        if (reward.Type == RewardType.RT_ASSET && World.Tables.AssetLoader.GetAssetBase(reward.Id)?.Type == AssetType.Gold && value > 0) Report(GoalType.GT_GET_GOLD, value);
        foreach (int number in reward.CharacterValue?.InvenId ?? [])
            if (Find<Star>(number) is { } star) Report(GoalType.GT_GET_CHARACTER, id: star.CharacterId, grade: star.Grade);
        if (Collected() - collected is > 0 and var more) Report(GoalType.GT_COLLECTION, more);
        return reward;

        int Collected() => type is RewardType.RT_CHARACTER or RewardType.RT_CHARACTER_DETAIL ? All<CollectedStar>().Count : 0;
    }

    /// <summary>Gives what a table promises, and answers it as the game reads it: a currency is told by the number that the table of currencies has for it.</summary>
    public Reward Give(RewardType type, int id, int value)
    {
        var tables = World.Tables;
        var reward = new Reward { Type = type, Id = id, Value = value };
        if (RewardTypeConverter.ToAssetType(type) is not AssetType.MaxAssetType and var currency)
            (reward.Type, reward.Id) = (RewardType.RT_ASSET, tables.AssetLoader.GetAssetId(currency));
        switch (reward.Type)
        {
            case RewardType.RT_ASSET:
                Give(tables.AssetLoader.GetAssetBase(reward.Id)?.Type ?? throw new InvalidDataException($"There is no currency {reward.Id}."), value);
                break;
            case RewardType.RT_ITEM:
                AddItem(id, value);
                break;
            case RewardType.RT_CHARACTER:
                reward.CharacterValue = new() { InvenId = [.. Enumerable.Range(0, Math.Max(1, value)).Select(_ => Add(World.NewStar(id)))] };
                break;
            case RewardType.RT_CHARACTER_DETAIL:
                reward.CharacterValue = new() { InvenId = [Add(World.GrownStar(id))] };
                break;
            case RewardType.RT_CHARACTER_PIECE:
                Put(new Piece { CharacterId = id, Count = (Find<Piece>(id)?.Count ?? 0) + value });
                break;
            case RewardType.RT_SONG:
                Put(new OwnedSong { SongId = id });
                break;
            case RewardType.RT_COSTUME:
                Put(new Costume { CostumeId = id });
                break;
            case RewardType.RT_EXP:
                AddExp(value);
                break;
            default:
                throw new NotSupportedException($"Nobody can be given {type} yet.");
        }
        return reward;
    }

    /// <summary>True when it led to another level. Only what the last one brings is given.</summary>
    public bool AddExp(int gained)
    {
        int before = Account.Level;
        (Account.Level, Account.Exp) = World.Tables.UserExpLoader.AddUserExp(before, Account.Exp, gained);
        if (Account.Level == before) return false;
        if (World.Tables.UserLevelRewardLoader.GetUserLevelReward(Account.Level) is { } level)
        {
            var stamina = Refilled().Stamina;
            stamina.Max = level.MaxStamia;
            stamina.Value += level.BonusStamia;
        }
        Report(GoalType.GT_PLAYER_LEVEL, Account.Level - before);
        return true;
    }

    public void AddItem(int id, int count) => Put(new Item { ItemId = id, Count = (Find<Item>(id)?.Count ?? 0) + count });

    /// <summary>False when there are too few.</summary>
    public bool TakeItem(int id, int count)
    {
        if (Find<Item>(id) is not { } item || item.Count < count) return false;
        item.Count -= count;
        if (item.Count > 0) Put(item);
        else Remove<Item>(id);
        return true;
    }

    /// <summary>False when there is too little. Free gems go before bought ones.</summary>
    public bool Pay(AssetType type, int price)
    {
        ref int balance = ref Account.Of(type);
        if (price < 0 || balance < price) return false;
        balance -= price;
        Account.ChargedCash = Math.Min(Account.ChargedCash, Account.Cash);
        if (price > 0 && type == AssetType.Gold) Report(GoalType.GT_USE_GOLD, price);
        if (price > 0 && type == AssetType.Cash) Report(GoalType.GT_USE_CASH, price);
        return true;
    }

    void Give(AssetType type, int value)
    {
        switch (type)
        {
            case AssetType.Stamina: Refilled().Stamina.Value += value; break;
            case AssetType.PvpStamina: Refilled().PvpStamina.Value += value; break;
            case AssetType.ActionPoint: Refilled().ActionPoint.Value += value; break;
            case AssetType.ChargedCash: // a part of all gems
                Account.ChargedCash += value;
                Account.Cash += value;
                break;
            default:
                ref int balance = ref Account.Of(type);
                balance = (int)Math.Min(int.MaxValue, (long)balance + value);
                break;
        }
    }

    int Add(Star star)
    {
        star.CharacterInvenId = ++Account.LastStar;
        Put(star);
        Put(new CollectedStar { CharacterId = star.CharacterId });
        return star.CharacterInvenId;
    }
}
