/*
 * Applies earned experience to the account and carries out what a new level brings. AddExp stores
 * the server's level with the summed experience and notifies subscribers. Only on a level-up does
 * LevelUp then run the callbacks, apply the level's stamina reward and record milestones, so
 * callbacks already see the new level in Asset.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Experience points and levels.
partial class VLUUserManager
{
    readonly List<Action<int>> levelupCallbacks = [];

    public void RegisterOnLevelUpCallback(Action<int> callback) => levelupCallbacks.Add(callback);

    /// <summary>Adds experience points. The server has decided which level the player has now.</summary>
    public AddExpToUserResult AddExp(int level, int exp, bool levelUp, int deltaExp)
    {
        int prevLevel = Asset.Level;
        int prevExp = Asset.Exp;
        int newExp = prevExp + deltaExp;
        // With 90 points and 30 earned, the mapper gets 120 and both levels to work out what is
        // left. Without a level-up, the sum is stored as it is.
        if (levelUp && userExpMapper != null)
            newExp = userExpMapper.GetExpAfterLevelUp(prevLevel, level, newExp);
        Asset = Asset with { Level = level, Exp = newExp, MaxExp = userExpMapper?.GetUserExp(level) ?? 0 };
        changeTracker.UpdateProperty("Level");
        changeTracker.UpdateProperty("Exp");
        if (levelUp)
        {
            LevelUp(level);
            ReportToMissions(QuestEvents.LevelUp(level - prevLevel));
        }
        return new(prevLevel, prevExp, level, newExp, deltaExp, Asset.MaxExp);
    }

    void LevelUp(int level)
    {
        foreach (var callback in levelupCallbacks)
            callback(level);
        if (userLevelRewardMapper?.GetUserLevelReward(level) is { } reward && reward.UserLevel == level)
        {
            Asset = Asset with { MaxStamina = reward.MaxStamia };
            // The timer received its maximum as a plain number in SetUserStamina, so it has to be
            // told about the new one too.
            staminaTimer.SetMaxValue(reward.MaxStamia);
            // ChangeBalance adds the bonus whole or, if it exceeds the remaining capacity, not at
            // all.
            AddStamina(reward.BonusStamia);
        }
        // Levels that the statistics of the publisher record.
        switch (level)
        {
            case 3:
                AppsflyerInstance.UserLv3Event();
                break;
            case 7 or 8:
                FA.LogScreen($"af_user_lv_{level}");
                AppsflyerInstance.TrackRichEvent($"af_user_lv_{level}");
                break;
            case 30:
                AppsflyerInstance.UserLv30Event();
                break;
        }
    }
}
