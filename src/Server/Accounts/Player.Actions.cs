using Velmora.Data;

namespace Velmora.Server;

// What the player does. Missions count all of it.
partial class Player
{
    /// <summary>
    /// Called at each login, and when the game continues with an existing login. Missions count the first visit of a
    /// day.
    /// </summary>
    public void OnVisit()
    {
        AdjustWaitingTimes();
        AdaptFormerAccount();
        if (Account.LastLogin.Date != Now.Date)
            Report(new QuestCondition(GoalType.GT_DAILY_LOGIN));
        Account.LastLogin = Now;
        Account.ClockAhead = server.ClockOffset;
    }

    /// <summary>
    /// Adapts an account from before the story, the song missions, the levels or the classes changed, so that the
    /// player loses nothing. Later visits change nothing.
    /// </summary>
    void AdaptFormerAccount()
    {
        int version = Find<AppliedRules>(0)?.Version ?? 0;
        if (version >= AppliedRules.Current)
            return;
        Put(new AppliedRules());
        CompleteFormerSongMission(version);
        if (version == 0)
            RaiseFormerLevel();
        RaiseFormerClasses();
        // Some levels take less experience than before, so the player may have reached the next one.
        AddExp(0);
    }

    /// <summary>
    /// Gives the player the song of the current mission if they had begun it, because the missions have other goals
    /// now, which start from the beginning.
    /// </summary>
    /// <param name="version">The version of the rules that the account followed.</param>
    void CompleteFormerSongMission(int version)
    {
        int[] formerSongs = version == 0 ? [3, 4, 5, 7, 9] : [6, 2, 8, 3, 5, 7, 4, 9];
        if (Find<SongChain>(0) is { Status: false, Count: > 0 } chain && chain.QuestId <= formerSongs.Length)
            Give(RewardType.RT_SONG, formerSongs[chain.QuestId - 1], 1);
        // The IDs of the missions belong to other songs now.
        Remove<SongChain>(0);
    }

    /// <summary>
    /// Raises the level, because the quests of the story require higher ones now. All quests that were open stay open.
    /// </summary>
    void RaiseFormerLevel()
    {
        int level = Account.Level switch
        {
            1 => 1,
            2 => 4,
            3 => 6,
            < 8 => 10,
            < 12 => 12,
            _ => Account.Level,
        };
        var levels = Enumerable.Range(Account.Level, level - Account.Level);
        AddExp(levels.Sum(GameData.Tables.UserExpLoader.GetUserExp));
    }

    /// <summary>
    /// Raises the classes of the player's best scores and latest plays, because most classes require a lower score now.
    /// Otherwise, a later play with a lower score could get a better class than these.
    /// </summary>
    void RaiseFormerClasses()
    {
        foreach (var record in GetAll<ChartRecord>())
        {
            if (GameData.Tables.SongManager.GetSongPatternBase(record.SongId, record.Difficulty) is not { } chart)
                continue;
            record.Class = (ClassType)Math.Max((int)record.Class, (int)chart.GetClassType(record.Score));
            Put(record);
            if (Find<ChartHistory>(ChartRecord.GetId(record.SongId, record.Difficulty)) is not { } history)
                continue;
            foreach (var play in history.Plays.Append(history.Best).OfType<PlaySongHistory>())
                play.Grade = Math.Max(play.Grade, (int)chart.GetClassType(play.Score) + 1);
            Put(history);
        }
    }

    /// <summary>
    /// Gives the player a reward, and lets missions count it. Returns the reward in the form that the game expects.
    /// </summary>
    /// <param name="isCast">Whether the reward comes from a casting.</param>
    public Reward Earn(RewardType type, int id, int value, bool isCast = false)
    {
        int previousLevel = Account.Level;
        int previouslyCollected = CountCollectedStars();
        var reward = Give(type, id, value);
        ReportLevelsSince(previousLevel);
        if (reward.Type == RewardType.RT_ASSET)
            Report(QuestEvents.CurrencyEarned(GetCurrency(reward), value));
        int newlyCollected = CountCollectedStars() - previouslyCollected;
        foreach (int inventoryId in reward.RewardCharacter?.InvenIds ?? [])
        {
            var star = Find<Star>(inventoryId)!;
            Report(QuestEvents.StarObtained(star.CharacterId, star.Grade, isCast, newlyCollected));
            // All stars of a reward are of the same kind, so at most the first one is new.
            newlyCollected = 0;
        }
        return reward;

        int CountCollectedStars() =>
            type is RewardType.RT_CHARACTER or RewardType.RT_CHARACTER_DETAIL ? GetAll<CollectedStar>().Count : 0;
    }

    /// <summary>Adds experience to the account. Returns whether the account has reached a new level.</summary>
    public bool AddExp(int gained)
    {
        int previousLevel = Account.Level;
        Earn(RewardType.RT_EXP, 0, gained);
        return Account.Level > previousLevel;
    }

    /// <summary>
    /// Takes an amount of a currency. Returns false if the balance is too low. Free gems are spent before purchased
    /// ones, unless the price has to be paid in purchased gems.
    /// </summary>
    public bool Pay(AssetType type, int price)
    {
        ref int balance = ref Account.GetBalance(type);
        if (price < 0 || balance < price)
            return false;
        balance -= price;
        if (type == AssetType.ChargedCash)
            Account.Cash -= price;
        Account.ChargedCash = Math.Min(Account.ChargedCash, Account.Cash);
        Report(QuestEvents.CurrencySpent(type, price));
        return true;
    }

    /// <summary>
    /// Adds experience to a star, which may raise the star's level. Stars of the highest level gain nothing.
    /// </summary>
    /// <returns>The gained experience, in the form that the game expects.</returns>
    public UserCharacterExp Teach(Star star, int exp)
    {
        var characters = GameData.Tables.CharacterManager;
        int previousLevel = star.Level;
        (star.Level, star.Exp) = characters.AddStarExp(star.Grade, star.Level, star.Exp, exp);
        Put(star);
        if (star.Level > previousLevel)
        {
            var element = characters.GetCharacterBase(star.CharacterId)?.Element ?? ElementType.EL_NONE;
            Report(QuestEvents.StarLevelReached(star.CharacterId, element, star.Grade, star.Level));
        }
        bool couldLearn = previousLevel < characters.GetMaxLevel(star.Grade);
        return new() { InvenId = star.CharacterInvenId, Exp = couldLearn ? exp : 0 };
    }

    /// <summary>
    /// Gives the player the rewards of a mission. Returns null if the mission isn't completed or its rewards were
    /// already claimed.
    /// </summary>
    public List<Reward>? ClaimMission(QuestType type, int missionId)
    {
        if (MarkAsClaimed(type, missionId) is not { } rewards)
            return null;
        var earned = Earn(rewards);
        if (type == QuestType.DailyMission)
            Report(QuestEvents.DailyRewardClaimed);
        return earned;
    }

    /// <summary>Gives the player the rewards of a table row, and lets missions count them.</summary>
    public List<Reward> Earn(IEnumerable<RewardBaseList> rewards) =>
        [.. SkipUnused(rewards).Select(reward => Earn(reward.RewardType, reward.Id, reward.Value))];

    /// <summary>Gives the player the rewards of a table row. Missions don't count them.</summary>
    public List<Reward> Give(IEnumerable<RewardBaseList> rewards) =>
        [.. SkipUnused(rewards).Select(reward => Give(reward.RewardType, reward.Id, reward.Value))];

    /// <summary>Returns the rewards without the unused entries of the table row.</summary>
    static IEnumerable<RewardBaseList> SkipUnused(IEnumerable<RewardBaseList> rewards) =>
        rewards.Where(static reward => reward.RewardType != RewardType.RT_NONE);
}
