using Velmora.Data;

namespace Velmora.Server;

// What the player does, and what it brings her. Missions hear of all of it.
partial class Player
{
    /// <summary>She is here, with a new login or an old one. The first time of a day counts.</summary>
    public void Visit()
    {
        CatchUp();
        if (Account.LastLogin.Date != Now.Date)
            Report(new QuestCondition(GoalType.GT_DAILY_LOGIN));
        (Account.LastLogin, Account.ClockAhead) = (Now, server.ClockAhead);
    }

    /// <summary>Gives it for something that the player did.</summary>
    /// <param name="isCast">It came out of a casting.</param>
    public Reward Earn(RewardType type, int id, int value, bool isCast = false)
    {
        int level = Account.Level;
        int collected = Collected();
        var reward = Give(type, id, value);
        ReportLevelsSince(level);
        if (reward.Type == RewardType.RT_ASSET)
            Report(Deeds.Earn(CurrencyOf(reward), value));
        collected = Collected() - collected;
        foreach (var star in (reward.CharacterValue?.InvenId ?? []).Select(number => Find<Star>(number)!))
        {
            Report(Deeds.Meet(star.CharacterId, star.Grade, isCast, collected));
            collected = 0; // all are of one kind
        }
        return reward;

        int Collected() =>
            type is RewardType.RT_CHARACTER or RewardType.RT_CHARACTER_DETAIL ? All<CollectedStar>().Count : 0;
    }

    /// <summary>True when it led to another level.</summary>
    public bool AddExp(int gained)
    {
        int before = Account.Level;
        Earn(RewardType.RT_EXP, 0, gained);
        return Account.Level > before;
    }

    /// <summary>
    /// False when there is too little. Free gems go before bought ones, unless only bought ones will do.
    /// </summary>
    public bool Pay(AssetType type, int price)
    {
        ref int balance = ref Account.Of(type);
        if (price < 0 || balance < price)
            return false;
        balance -= price;
        if (type == AssetType.ChargedCash)
            Account.Cash -= price;
        Account.ChargedCash = Math.Min(Account.ChargedCash, Account.Cash);
        Report(Deeds.Spend(type, price));
        return true;
    }

    /// <summary>She learns, and may reach another level. At her highest one she learns nothing more.</summary>
    /// <returns>How the game is told of it.</returns>
    public StarExp Teach(Star star, int exp)
    {
        int before = star.Level;
        (star.Level, star.Exp) = World.Tables.CharacterManager.AddStarExp(star.Grade, star.Level, star.Exp, exp);
        Put(star);
        if (star.Level > before)
            Report(
                Deeds.Raise(
                    star.CharacterId,
                    World.Tables.CharacterManager.GetCharacterBase(star.CharacterId)?.Element ?? ElementType.EL_NONE,
                    star.Grade,
                    star.Level
                )
            );
        return new()
        {
            CharacterInvenId = star.CharacterInvenId,
            Exp = before < World.Tables.CharacterManager.GetMaxLevel(star.Grade) ? exp : 0,
        };
    }

    /// <summary>Gives a mission's reward, once; null when it isn't due.</summary>
    public List<Reward>? Claim(QuestType type, int missionId)
    {
        if (TakeClaim(type, missionId) is not { } rewards)
            return null;
        var given = Earn(rewards);
        if (type == QuestType.DailyMission)
            Report(Deeds.TakeDailyReward);
        return given;
    }

    // What a table has for a mission; some of its places may be empty.
    public List<Reward> Earn(IEnumerable<RewardBaseList> rewards) =>
        [.. Filled(rewards).Select(reward => Earn(reward.RewardType, reward.Id, reward.Value))];

    public List<Reward> Give(IEnumerable<RewardBaseList> rewards) =>
        [.. Filled(rewards).Select(reward => Give(reward.RewardType, reward.Id, reward.Value))];

    static IEnumerable<RewardBaseList> Filled(IEnumerable<RewardBaseList> rewards) =>
        rewards.Where(static reward => reward.RewardType != RewardType.RT_NONE);
}
