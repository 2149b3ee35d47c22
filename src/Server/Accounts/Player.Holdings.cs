using Velmora.Data;

namespace Velmora.Server;

// What the player has. Missions count the currencies that are paid here, but not the rewards that are given.
partial class Player
{
    const string StaminaMailTitle = "_stamina_later";

    static readonly TimeSpan oneDay = TimeSpan.FromDays(1);
    static readonly TimeSpan boostDuration = TimeSpan.FromHours(1);

    /// <summary>Additional experience that stars currently get from songs, in percent.</summary>
    public int ExpBoostPercent => Account.BoostEnd > Now ? Account.BoostPercent : 0;

    /// <summary>Returns the account after adding all due charges to the balances that recharge over time.</summary>
    public Account GetRechargedAccount()
    {
        var config = GameData.Tables.ConfigManager;
        Account.Stamina.AddDueCharges(Now, config.GetStaminaInterval());
        Account.PvpStamina.AddDueCharges(Now, config.GetDuelStaminaInterval());
        // Action points are recharged completely at midnight.
        Account.ActionPoint.AddDueCharges(Now, (int)oneDay.TotalSeconds, Account.ActionPoint.Max);
        Account.ActionPoint.NextCharge = Now.Date + oneDay;
        return Account;
    }

    /// <summary>
    /// Gives the player a reward, and returns it in the form that the game expects: a currency is identified by its ID
    /// in the table of currencies. Missions don't count the reward; see <see cref="Earn(RewardType, int, int, bool)"/>.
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
            // A booster starts at once, or extends the active one.
            case RewardType.RT_ITEM when tables.ItemManager.GetItem(id) is { Type: ItemType.IMT_EXP } booster:
                var boostStart = ExpBoostPercent > 0 ? Account.BoostEnd : Now;
                Account.BoostEnd = boostStart + amount * boostDuration;
                Account.BoostPercent = booster.Value;
                break;
            case RewardType.RT_ITEM:
                Put(new Item { Id = id, Count = (Find<Item>(id)?.Count ?? 0) + amount });
                break;
            case RewardType.RT_CHARACTER:
            case RewardType.RT_CHARACTER_DETAIL:
                reward.RewardCharacter = new() { InvenIds = AddStars(type, id, Math.Max(1, amount)) };
                break;
            case RewardType.RT_CHARACTER_PIECE:
                Put(new StarPieces { CharacterId = id, Count = (Find<StarPieces>(id)?.Count ?? 0) + amount });
                break;
            // The amount doesn't matter here: a reward contains a single teacher.
            case RewardType.RT_STAFF:
                reward.RewardStaff = new() { InvenId = AddTeacher(id) };
                break;
            case RewardType.RT_SONG:
                Put(new OwnedSong { Id = id });
                break;
            case RewardType.RT_COSTUME:
                Put(new Costume { CostumeId = id });
                break;
            case RewardType.RT_EXP:
                AddAccountExp(amount);
                break;
            default:
                throw new NotSupportedException($"The server can't give players rewards of the type {type} yet.");
        }
        return reward;
    }

    /// <summary>Describes a reward in the form that the game expects, without giving it to the player.</summary>
    public Reward CreateReward(RewardType type, int id, int value)
    {
        var currency = RewardTypeConverter.ToAssetType(type);
        bool isCurrency = currency != AssetType.MaxAssetType;
        return new()
        {
            Type = isCurrency ? RewardType.RT_ASSET : type,
            Id = isCurrency ? GameData.Tables.AssetLoader.GetAssetId(currency) : id,
            Value = value,
        };
    }

    /// <summary>Takes items from the player. Returns false, and takes none, if there are too few.</summary>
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

    /// <summary>
    /// Takes all parts of a price. Returns false, and takes nothing, if the player can't pay all of them. The parts
    /// must use different balances, because each is checked on its own.
    /// </summary>
    public bool Pay(params IReadOnlyCollection<Reward> price)
    {
        if (!price.All(cost => GetAmount(cost) >= cost.Value))
            return false;
        foreach (var cost in price)
            Take(cost);
        return true;
    }

    /// <summary>
    /// Checks that the slots of a deck contain only stars of the player, each at most once, and returns the slots.
    /// </summary>
    /// <param name="slots">Inventory IDs of the stars, 0 for an empty slot.</param>
    /// <exception cref="CommandException">The deck is invalid.</exception>
    public int[] CheckDeck(int[] slots)
    {
        var stars = slots.Where(static id => id != 0).ToList();
        bool isValid =
            slots.Length == Deck.SlotCount
            && stars.Distinct().Count() == stars.Count
            && stars.TrueForAll(id => Has<Star>(id));
        return isValid
            ? slots
            : throw CommandException.InvalidRequest($"The player can't use the deck {string.Join(", ", slots)}.");
    }

    /// <summary>
    /// Checks the deck for a play, whose stars all have to be available. Returns their inventory IDs, 0 for an empty
    /// slot.
    /// </summary>
    /// <param name="slots">The owner's account ID and the star's inventory ID for each slot.</param>
    /// <exception cref="CommandException">The deck is invalid or empty.</exception>
    public int[] CheckDeck(int[][] slots)
    {
        if (!Array.TrueForAll(slots, slot => slot is [0, 0] || slot is [var owner, > 0] && owner == guid))
            throw CommandException.InvalidRequest($"A star in the deck belongs to another player than {guid}.");
        int[] stars = CheckDeck([.. slots.Select(static slot => slot[1])]);
        if (Array.TrueForAll(stars, static id => id == 0))
            throw CommandException.InvalidRequest("The deck is empty.");
        foreach (int star in stars.Where(static id => id != 0))
            _ = GetAvailableStar(star); // Throws if the star is busy.
        return stars;
    }

    /// <summary>Returns the slots of a deck, with 0 in place of stars that the player no longer has.</summary>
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

    // CreateReward() finds the ID of a currency that has a reward type of its own, such as RT_GOLD.
    AssetType GetCurrency(Reward reward) =>
        GameData.Tables.AssetLoader.GetAssetBase(CreateReward(reward.Type, reward.Id, reward.Value).Id)?.Type
        ?? throw new InvalidDataException(
            $"The table of currencies contains no entry for {reward.Type} with the ID {reward.Id}."
        );

    void Give(AssetType type, int amount)
    {
        switch (type)
        {
            // Stamina that would exceed the limit is sent by mail, so that the player can take it later.
            case AssetType.Stamina when !HasRoomForStamina(amount):
                SendMail(RewardType.RT_STAMINA, 0, amount, StaminaMailTitle);
                break;
            case AssetType.Stamina:
                GetRechargedAccount().Stamina.Value += amount;
                break;
            case AssetType.PvpStamina:
                GetRechargedAccount().PvpStamina.Value += amount;
                break;
            case AssetType.ActionPoint:
                GetRechargedAccount().ActionPoint.Value += amount;
                break;
            default:
                ref int balance = ref Account.GetBalance(type);
                balance = (int)Math.Min(int.MaxValue, (long)balance + amount);
                // The balance of all gems includes the purchased ones.
                if (type == AssetType.ChargedCash)
                    Give(AssetType.Cash, amount);
                break;
        }
    }

    /// <summary>
    /// Adds experience to the account. If that reaches several levels at once, only the reward of the last one is
    /// given.
    /// </summary>
    void AddAccountExp(int exp)
    {
        int previousLevel = Account.Level;
        (Account.Level, Account.Exp) = GameData.Tables.UserExpLoader.AddUserExp(previousLevel, Account.Exp, exp);
        if (Account.Level == previousLevel)
            return;
        if (GameData.Tables.UserLevelRewardLoader.GetUserLevelReward(Account.Level) is not { } reward)
            return;
        GetRechargedAccount().Stamina.Max = reward.MaxStamia;
        Give(AssetType.Stamina, reward.BonusStamia);
    }

    /// <summary>Whether the player can receive this much stamina without exceeding the limit.</summary>
    bool HasRoomForStamina(int value)
    {
        int maxStamina = GameData.Tables.ConfigManager.GetConfigValue("MAX_STAMINA", 0);
        return value <= maxStamina - GetRechargedAccount().Stamina.Value;
    }

    bool HasRoomForStars(int count) => GetAll<Star>().Count + count <= Account.StarPlaces;

    bool HasRoomForTeachers(int count) => GetAll<Teacher>().Count + count <= Account.StaffPlaces;

    /// <summary>Adds new stars of one kind to the account and returns their inventory IDs.</summary>
    List<int> AddStars(RewardType type, int id, int count)
    {
        List<int> inventoryIds = [];
        for (int i = 0; i < count; i++)
            inventoryIds.Add(
                AddStar(type == RewardType.RT_CHARACTER ? GameData.CreateStar(id) : GameData.CreateDevelopedStar(id))
            );
        return inventoryIds;
    }

    /// <summary>Adds a new star to the account and returns its inventory ID.</summary>
    int AddStar(Star star)
    {
        star.CharacterInvenId = ++Account.LastStar;
        Put(star);
        if (!Has<CollectedStar>(star.CharacterId))
            Put(new CollectedStar { CharacterId = star.CharacterId });
        return star.CharacterInvenId;
    }

    /// <summary>Adds a new teacher to the account and returns the inventory ID.</summary>
    int AddTeacher(int staffId)
    {
        var teacher = new Teacher
        {
            StaffInvenId = ++Account.LastTeacher,
            StaffId =
                GameData.Tables.StaffManager.GetStaffBase(staffId)?.StaffId
                ?? throw new InvalidDataException($"The table of teachers contains no ID {staffId}."),
        };
        Put(teacher);
        return teacher.StaffInvenId;
    }
}
