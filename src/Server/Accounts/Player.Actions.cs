using Velmora.Data;

namespace Velmora.Server;

// What the player does, and what it brings her. Missions hear of all of it.
partial class Player
{
    /// <summary>She is here, with a new login or an old one. The first time of a day counts.</summary>
    public void OnVisit()
    {
        AdjustWaitingTimes();
        if (Account.LastLogin.Date != Now.Date)
            Report(new QuestCondition(GoalType.GT_DAILY_LOGIN));
        (Account.LastLogin, Account.ClockAhead) = (Now, server.ClockOffset);
    }

    /// <summary>Gives it for something that the player did.</summary>
    /// <param name="isCast">It came out of a casting.</param>
    public Reward Earn(RewardType type, int id, int value, bool isCast = false)
    {
        int previousLevel = Account.Level;
        int collected = CountCollectedStars();
        var reward = Give(type, id, value);
        ReportLevelsSince(previousLevel);
        if (reward.Type == RewardType.RT_ASSET)
            Report(QuestEvents.CurrencyEarned(GetCurrency(reward), value));
        collected = CountCollectedStars() - collected;
        foreach (var inventoryId in (reward.CharacterValue?.InvenId ?? []).Select(star => Find<Star>(star)!))
        {
            Report(QuestEvents.StarObtained(inventoryId.CharacterId, inventoryId.Grade, isCast, collected));
            collected = 0; // all are of one kind
        }
        return reward;

        int CountCollectedStars() =>
            type is RewardType.RT_CHARACTER or RewardType.RT_CHARACTER_DETAIL ? GetAll<CollectedStar>().Count : 0;
    }

    /// <summary>True when it led to another level.</summary>
    public bool AddExp(int gained)
    {
        int previousLevel = Account.Level;
        Earn(RewardType.RT_EXP, 0, gained);
        return Account.Level > previousLevel;
    }

    /// <summary>
    /// False when there is too little. Free gems go before bought ones, unless only bought ones will do.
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

    /// <summary>She learns, and may reach another level. At her highest one she learns nothing more.</summary>
    /// <returns>How the game is told of it.</returns>
    public StarExp Teach(Star star, int exp)
    {
        int previousLevel = star.Level;
        (star.Level, star.Exp) = GameData.Tables.CharacterManager.AddStarExp(star.Grade, star.Level, star.Exp, exp);
        Put(star);
        if (star.Level > previousLevel)
            Report(
                QuestEvents.StarLevelReached(
                    star.CharacterId,
                    GameData.Tables.CharacterManager.GetCharacterBase(star.CharacterId)?.Element ?? ElementType.EL_NONE,
                    star.Grade,
                    star.Level
                )
            );
        return new()
        {
            CharacterInvenId = star.CharacterInvenId,
            Exp = previousLevel < GameData.Tables.CharacterManager.GetMaxLevel(star.Grade) ? exp : 0,
        };
    }

    /// <summary>Gives a mission's reward, once; null when it isn't due.</summary>
    public List<Reward>? ClaimMission(QuestType type, int missionId)
    {
        if (MarkAsClaimed(type, missionId) is not { } rewards)
            return null;
        var earned = Earn(rewards);
        if (type == QuestType.DailyMission)
            Report(QuestEvents.DailyRewardClaimed);
        return earned;
    }

    // What a table has for a mission; some of its places may be empty.
    public List<Reward> Earn(IEnumerable<RewardBaseList> rewards) =>
        [.. SkipUnused(rewards).Select(reward => Earn(reward.RewardType, reward.Id, reward.Value))];

    public List<Reward> Give(IEnumerable<RewardBaseList> rewards) =>
        [.. SkipUnused(rewards).Select(reward => Give(reward.RewardType, reward.Id, reward.Value))];

    static IEnumerable<RewardBaseList> SkipUnused(IEnumerable<RewardBaseList> rewards) =>
        rewards.Where(static reward => reward.RewardType != RewardType.RT_NONE);
}
