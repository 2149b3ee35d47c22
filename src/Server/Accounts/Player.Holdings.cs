using Velmora.Data;

namespace Velmora.Server;

// What the player has. No mission hears of it here.
partial class Player
{
    const string StaminaMailTitle = "_stamina_later";

    static readonly TimeSpan oneDay = TimeSpan.FromDays(1);
    static readonly TimeSpan boostDuration = TimeSpan.FromHours(1);

    /// <summary>How much more the stars learn from songs just now, in percent.</summary>
    public int ExpBoostPercent => Account.BoostEnd > Now ? Account.BoostPercent : 0;

    /// <summary>Brings the balances that refill by themselves to the moment.</summary>
    public Account GetRefilledAccount()
    {
        var config = GameData.Tables.ConfigManager;
        Account.Stamina.AddDueCharges(Now, config.GetConfigValue("STAMINA_COOLTIME", 0) * 60);
        Account.PvpStamina.AddDueCharges(Now, config.GetConfigValue("PVP_STAMINA_COOLTIME", 0) * 60);
        Account.ActionPoint.AddDueCharges(Now, (int)oneDay.TotalSeconds, Account.ActionPoint.Max).NextCharge =
            Now.Date + oneDay; // all at midnight
        return Account;
    }

    /// <summary>
    /// Gives what a table promises, and answers it as the game reads it: a currency is told by the number that the
    /// table of currencies has for it.
    /// </summary>
    public Reward Give(RewardType type, int id, int amount)
    {
        var tables = GameData.Tables;
        var reward = CreateReward(type, id, amount);
        switch (reward.Type)
        {
            case RewardType.RT_ASSET:
                Give(GetCurrency(reward), amount);
                break;
            case RewardType.RT_ITEM when tables.ItemManager.GetItem(id) is { Type: ItemType.IMT_EXP } booster: // begins at once, or lasts longer
                (Account.BoostEnd, Account.BoostPercent) = (
                    (ExpBoostPercent > 0 ? Account.BoostEnd : Now) + amount * boostDuration,
                    booster.Value
                );
                break;
            case RewardType.RT_ITEM:
                Put(new Item { ItemId = id, Count = (Find<Item>(id)?.Count ?? 0) + amount });
                break;
            case RewardType.RT_CHARACTER:
            case RewardType.RT_CHARACTER_DETAIL:
                reward.CharacterValue = new()
                {
                    InvenId =
                    [
                        .. Enumerable
                            .Range(0, Math.Max(1, amount))
                            .Select(_ =>
                                AddStar(
                                    type == RewardType.RT_CHARACTER
                                        ? GameData.CreateStar(id)
                                        : GameData.CreateDevelopedStar(id)
                                )
                            ),
                    ],
                };
                break;
            case RewardType.RT_CHARACTER_PIECE:
                Put(new StarPieces { CharacterId = id, Count = (Find<StarPieces>(id)?.Count ?? 0) + amount });
                break;
            case RewardType.RT_STAFF: // always one
                var teacher = new Teacher
                {
                    StaffInvenId = ++Account.LastTeacher,
                    StaffId =
                        tables.StaffManager.GetStaffBase(id)?.StaffId
                        ?? throw new InvalidDataException($"There is no teacher {id}."),
                };
                Put(teacher);
                reward.StaffValue = new() { InvenId = teacher.StaffInvenId };
                break;
            case RewardType.RT_SONG:
                Put(new OwnedSong { SongId = id });
                break;
            case RewardType.RT_COSTUME:
                Put(new Costume { CostumeId = id });
                break;
            case RewardType.RT_EXP:
                AddAccountExp(amount);
                break;
            default:
                throw new NotSupportedException($"Nobody can be given {type} yet.");
        }
        return reward;
    }

    /// <summary>How the game is told of it.</summary>
    public Reward CreateReward(RewardType type, int id, int value) =>
        RewardTypeConverter.ToAssetType(type) is not AssetType.MaxAssetType and var currency
            ? new()
            {
                Type = RewardType.RT_ASSET,
                Id = GameData.Tables.AssetLoader.GetAssetId(currency),
                Value = value,
            }
            : new()
            {
                Type = type,
                Id = id,
                Value = value,
            };

    /// <summary>False when there are too few.</summary>
    public bool TakeItem(int id, int count)
    {
        if (Find<Item>(id) is not { } item || item.Count < count)
            return false;
        item.Count -= count;
        if (item.Count > 0)
            Put(item);
        else
            Remove<Item>(id);
        return true;
    }

    /// <summary>False when there is too little of any of it: then nothing is taken.</summary>
    public bool Pay(params IReadOnlyCollection<Reward> price)
    {
        if (!price.All(cost => GetAmount(cost) >= cost.Value))
            return false;
        foreach (var cost in price)
            Take(cost);
        return true;
    }

    /// <summary>Refuses slots with somebody else's star, and stars in two slots at once.</summary>
    public int[] CheckDeck(int[] slots)
    {
        var stars = slots.Where(static id => id != 0).ToList();
        if (
            slots.Length != Deck.SlotCount
            || stars.Distinct().Count() != stars.Count
            || !stars.TrueForAll(id => Has<Star>(id))
        )
            throw Refusal.Impossible("The player doesn't have these stars.");
        return slots;
    }

    /// <summary>The deck of a play: for each slot the star's owner and her number.</summary>
    public int[] CheckDeck(int[][] slots)
    {
        if (!Array.TrueForAll(slots, slot => slot is [0, 0] || slot is [var owner, > 0] && owner == guid))
            throw Refusal.Impossible("A star belongs to somebody else.");
        var stars = CheckDeck([.. slots.Select(static slot => slot[1])]);
        foreach (int star in stars.Where(static id => id != 0))
            GetAvailableStar(star);
        return stars.Any(static id => id != 0) ? stars : throw Refusal.Impossible("The deck is empty.");
    }

    /// <summary>Slots whose star is gone are empty.</summary>
    public int[] ClearMissingStars(int[] slots) => [.. slots.Select(id => id != 0 && Has<Star>(id) ? id : 0)];

    int GetAmount(Reward cost) =>
        cost.Type switch
        {
            RewardType.RT_NONE => 0,
            RewardType.RT_ITEM => Find<Item>(cost.Id)?.Count ?? 0,
            RewardType.RT_CHARACTER_PIECE => Find<StarPieces>(cost.Id)?.Count ?? 0,
            _ => Account.GetBalance(GetCurrency(cost)),
        };

    void Take(Reward cost)
    {
        if (cost.Type == RewardType.RT_ITEM)
            TakeItem(cost.Id, cost.Value);
        else if (cost.Type == RewardType.RT_CHARACTER_PIECE)
            Put(new StarPieces { CharacterId = cost.Id, Count = GetAmount(cost) - cost.Value });
        else if (cost.Type != RewardType.RT_NONE)
            Pay(GetCurrency(cost), cost.Value);
    }

    AssetType GetCurrency(Reward reward) =>
        GameData.Tables.AssetLoader.GetAssetBase(CreateReward(reward.Type, reward.Id, reward.Value).Id)?.Type
        ?? throw new InvalidDataException($"There is no currency {reward.Id}.");

    void Give(AssetType type, int amount)
    {
        switch (type)
        {
            case AssetType.Stamina when !HasRoomForStamina(amount):
                SendMail(RewardType.RT_STAMINA, 0, amount, StaminaMailTitle);
                break;
            case AssetType.Stamina:
                Account.Stamina.Value += amount;
                break;
            case AssetType.PvpStamina:
                GetRefilledAccount().PvpStamina.Value += amount;
                break;
            case AssetType.ActionPoint:
                GetRefilledAccount().ActionPoint.Value += amount;
                break;
            default:
                ref int balance = ref Account.GetBalance(type);
                balance = (int)Math.Min(int.MaxValue, (long)balance + amount);
                if (type == AssetType.ChargedCash)
                    Give(AssetType.Cash, amount); // bought gems are a part of all
                break;
        }
    }

    /// <summary>Only what the last level brings is given.</summary>
    void AddAccountExp(int exp)
    {
        int previousLevel = Account.Level;
        (Account.Level, Account.Exp) = GameData.Tables.UserExpLoader.AddUserExp(previousLevel, Account.Exp, exp);
        if (
            Account.Level == previousLevel
            || GameData.Tables.UserLevelRewardLoader.GetUserLevelReward(Account.Level) is not { } reward
        )
            return;
        GetRefilledAccount().Stamina.Max = reward.MaxStamia;
        Give(AssetType.Stamina, reward.BonusStamia);
    }

    /// <summary>Who holds more from before keeps it, and gets no more until it is used up.</summary>
    bool HasRoomForStamina(int value) =>
        value <= GameData.Tables.ConfigManager.GetConfigValue("MAX_STAMINA", 0) - GetRefilledAccount().Stamina.Value;

    int AddStar(Star star)
    {
        star.CharacterInvenId = ++Account.LastStar;
        Put(star);
        if (!Has<CollectedStar>(star.CharacterId))
            Put(new CollectedStar { CharacterId = star.CharacterId });
        return star.CharacterInvenId;
    }
}
