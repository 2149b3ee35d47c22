using static Velmora.Data.AdventureStageType;
using static Velmora.Data.GoalSubType;
using static Velmora.Data.GoalType;

namespace Velmora.Data;

/// <summary>
/// Actions of the player that missions may count. The game and the server report the same conditions for an action.
/// <see cref="PlaySummary"/> does this for the results of plays.
/// </summary>
public static class QuestEvents
{
    /// <summary>The last place in the ranking of a week that missions count.</summary>
    const int MaxCountedRank = 100;

    public static QuestCondition ClassUp => new(GT_CLASSUP);
    public static QuestCondition StarLocked => new(GT_LOCK_CHARACTER);
    public static QuestCondition RepresentativeStarChanged => new(GT_REPRESENTATIVE_CHARACTER);
    public static QuestCondition MaxSkillLevelReached => new(GT_SKILL_MAX_LEVEL);
    public static QuestCondition MaxTypeLevelReached => new(GT_TYPE_MAX_LEVEL);
    public static QuestCondition DailyRewardClaimed => new(GT_DAILY_MISSION_REWARD);
    public static QuestCondition DailyMissionCompleted => new(GT_DAILY_MISSION);
    public static QuestCondition EventMissionCompleted => new(GT_MG_ACHIEVE_COUNT);
    public static QuestCondition DuelShopItemBought => new(GT_BUY_GPSHOP);
    public static QuestCondition PuzzlePieceOpened => new(GT_MG_PUZZLE_COUNT);

    public static QuestCondition LevelUp(int levels) => new(GT_PLAYER_LEVEL, levels);

    public static QuestCondition FriendCountReached(int friends) => new(GT_FRIEND_COUNT, friends);

    public static QuestCondition QuestCleared(int questId) => new(GT_CLEAR_EPISODE, GoalId: questId);

    public static QuestCondition[] CurrencyEarned(AssetType currency, int amount) =>
        currency == AssetType.Gold && amount > 0 ? [new(GT_GET_GOLD, amount)] : [];

    /// <param name="season">Season of the adventure in which action points were spent.</param>
    public static QuestCondition[] CurrencySpent(AssetType currency, int amount, int season = 0) =>
        currency switch
        {
            _ when amount <= 0 => [],
            AssetType.Gold => [new(GT_USE_GOLD, amount)],
            AssetType.Cash or AssetType.ChargedCash => [new(GT_USE_CASH, amount)],
            AssetType.Stamina => [new(GT_USE_STAMINA, amount)],
            AssetType.PvpStamina => [new(GT_USE_PVP_STAMINA, amount)],
            AssetType.ActionPoint => [new(GT_ADV_USE_AP, amount, GoalId: season)],
            _ => [],
        };

    /// <param name="isCast">Whether the star comes from a casting.</param>
    /// <param name="collected">Number of stars that are new to the player's collection.</param>
    public static QuestCondition[] StarObtained(int characterId, int grade, bool isCast, int collected) =>
        [
            new(GT_GET_CHARACTER, GoalId: characterId, GoalGrade: grade),
            .. isCast ? [new QuestCondition(GT_GACHA, GoalGrade: grade)] : Array.Empty<QuestCondition>(),
            .. collected > 0 ? [new QuestCondition(GT_COLLECTION, collected)] : Array.Empty<QuestCondition>(),
        ];

    /// <summary>
    /// Reports the new level of a star. The event is counted twice: for stars in general, and for stars of this
    /// element.
    /// </summary>
    public static QuestCondition[] StarLevelReached(int characterId, ElementType element, int grade, int level)
    {
        var raised = new QuestCondition(GT_CHARACTER_LEVEL, GoalValue: level, GoalId: characterId, GoalGrade: grade);
        return [raised, raised with { SubType = element.GetGoalSubType() ?? GST_NONE }];
    }

    public static QuestCondition TrainingCompleted(int helpers) => new(GT_TRAINING, helpers);

    /// <param name="boosts">Number of boosts after this one, even if it exceeds the maximum.</param>
    public static QuestCondition StarBoosted(int characterId, int boosts) =>
        new(GT_CHARACTER_ENHANCE, GoalValue: boosts, GoalId: characterId);

    public static QuestCondition StarAwakened(int characterId) => new(GT_AWAKENING, GoalId: characterId);

    /// <param name="teachers">The kind of lesson that each teacher gave.</param>
    public static QuestCondition[] LessonsCompleted(IReadOnlyCollection<StaffExpType> teachers) =>
        [
            .. from teacher in teachers
            let taught = teacher.GetGoalSubType()
            where taught != GST_NONE
            select new QuestCondition(GT_USE_STAFF_CHARACTER, SubType: taught),
            new(GT_USE_STAFF_CHARACTER, teachers.Count),
        ];

    public static QuestCondition[] TourCompleted(int stars) =>
        [
            new(GT_CLEAR_STARTOUR, GoalValue: stars),
            new(GT_CLEAR_STARTOUR, SubType: GST_TOUR_STAR_COUNT, GoalValue: stars),
        ];

    public static QuestCondition[] SongStarted(bool isAutoPlay) => isAutoPlay ? [] : [new(GT_PLAY_QUICK_NOAUTO)];

    public static QuestCondition[] DuelCompleted(bool isWon, bool isRevenge)
    {
        var ended = new QuestCondition(isWon ? GT_GHOSTBATTLE_WIN : GT_GHOSTBATTLE_LOSE);
        return [ended, ended with { SubType = isRevenge ? GST_PVP_REVENGE : GST_PVP_NORMAL }];
    }

    public static QuestCondition WeeklyScoreReached(int total) => new(GT_RANK_TOTALSCORE, GoalValue: total);

    public static QuestCondition[] WeeklyRankReached(int rank) =>
        rank <= MaxCountedRank ? [new(GT_RANK_WEEKLY_IN_TOP100)] : [];

    /// <summary>Reports that a stage of an adventure was won, either by playing or by skipping the play.</summary>
    /// <param name="additionalStars">
    /// Number of additional stars compared to the player's best result on this stage.
    /// </param>
    /// <param name="isBeaten">Whether the boss has no HP left.</param>
    public static QuestCondition[] AdventureStageCleared(AdventureStageBase stage, int additionalStars, bool isBeaten)
    {
        (GoalType Type, int Count, bool IsReached)[] goals = stage.StageType switch
        {
            Legend =>
            [
                (GT_ADV_CLEAR_LEGEND, 1, true),
                (GT_ADV_LEGEND_HP_ZERO, 1, isBeaten),
                (GT_ADV_GET_LEGEND_STAR, additionalStars, additionalStars > 0),
            ],
            Rival => [(GT_ADV_CLEAR_RIVAL, 1, true)],
            _ =>
            [
                (GT_ADV_CLEAR_STAGE, 1, true),
                (GT_ADV_CLEAR_STAGE_ALL, 0, true),
                (GT_ADV_GET_STAR, additionalStars, additionalStars > 0),
            ],
        };
        return
        [
            .. from goal in goals
            where goal.IsReached
            select new QuestCondition(goal.Type, goal.Count, GoalId: stage.SeasonId),
        ];
    }

    /// <param name="currency">The currency of the first reward, or null if the box was empty.</param>
    public static QuestCondition[] LuckyBoxOpened(AssetType? currency) =>
        currency == AssetType.Cash ? [new(GT_LUCKYBOX), new(GT_LUCKYBOX, SubType: GST_CASH)] : [new(GT_LUCKYBOX)];
}
