using static Velmora.Data.AdventureStageType;
using static Velmora.Data.GoalSubType;
using static Velmora.Data.GoalType;

namespace Velmora.Data;

/// <summary>
/// What a player does, and what of it missions may count. Game and server pass it on alike; how a song went is told by
/// <see cref="PlayFacts"/>.
/// </summary>
public static class Deeds
{
    /// <summary>The last place of a week's board that counts.</summary>
    const int TopPlaces = 100;

    public static QuestCondition ClassUp => new(GT_CLASSUP);
    public static QuestCondition Lock => new(GT_LOCK_CHARACTER);
    public static QuestCondition Represent => new(GT_REPRESENTATIVE_CHARACTER);
    public static QuestCondition MasterSkill => new(GT_SKILL_MAX_LEVEL);
    public static QuestCondition MasterType => new(GT_TYPE_MAX_LEVEL);
    public static QuestCondition TakeDailyReward => new(GT_DAILY_MISSION_REWARD);
    public static QuestCondition CompleteDailyMission => new(GT_DAILY_MISSION);
    public static QuestCondition CompleteEventMission => new(GT_MG_ACHIEVE_COUNT);
    public static QuestCondition BuyForDuelPoints => new(GT_BUY_GPSHOP);
    public static QuestCondition OpenPuzzlePiece => new(GT_MG_PUZZLE_COUNT);

    public static QuestCondition LevelUp(int levels) => new(GT_PLAYER_LEVEL, levels);

    public static QuestCondition HaveFriends(int friends) => new(GT_FRIEND_COUNT, friends);

    public static QuestCondition ClearQuest(int questId) => new(GT_CLEAR_EPISODE, GoalId: questId);

    public static QuestCondition[] Earn(AssetType currency, int amount) =>
        currency == AssetType.Gold && amount > 0 ? [new(GT_GET_GOLD, amount)] : [];

    /// <param name="season">Of the adventure that takes action points.</param>
    public static QuestCondition[] Spend(AssetType currency, int amount, int season = 0) =>
        amount <= 0
            ? []
            : currency switch
            {
                AssetType.Gold => [new(GT_USE_GOLD, amount)],
                AssetType.Cash or AssetType.ChargedCash => [new(GT_USE_CASH, amount)],
                AssetType.Stamina => [new(GT_USE_STAMINA, amount)],
                AssetType.PvpStamina => [new(GT_USE_PVP_STAMINA, amount)],
                AssetType.ActionPoint => [new(GT_ADV_USE_AP, amount, GoalId: season)],
                _ => [],
            };

    /// <param name="isCast">She came out of a casting.</param>
    /// <param name="collected">How many kinds of star the player had never had before.</param>
    public static QuestCondition[] Meet(int characterId, int grade, bool isCast, int collected) =>
        [
            new(GT_GET_CHARACTER, GoalId: characterId, GoalGrade: grade),
            .. isCast ? [new QuestCondition(GT_GACHA, GoalGrade: grade)] : Array.Empty<QuestCondition>(),
            .. collected > 0 ? [new QuestCondition(GT_COLLECTION, collected)] : Array.Empty<QuestCondition>(),
        ];

    /// <summary>A star has another level. She counts once as any star, once by what she is.</summary>
    public static QuestCondition[] Raise(int characterId, ElementType element, int grade, int level)
    {
        var raised = new QuestCondition(GT_CHARACTER_LEVEL, GoalValue: level, GoalId: characterId, GoalGrade: grade);
        return [raised, raised with { SubType = element.Goal() ?? GST_NONE }];
    }

    public static QuestCondition Practise(int helpers) => new(GT_TRAINING, helpers);

    /// <param name="boosts">All that she has now, even if some were too many.</param>
    public static QuestCondition Boost(int characterId, int boosts) =>
        new(GT_CHARACTER_ENHANCE, GoalValue: boosts, GoalId: characterId);

    public static QuestCondition Awaken(int characterId) => new(GT_AWAKENING, GoalId: characterId);

    /// <param name="teachers">What each of them taught.</param>
    public static QuestCondition[] EndLessons(IReadOnlyCollection<StaffExpType> teachers) =>
        [
            .. from teacher in teachers
            let taught = teacher.Goal()
            where taught != GST_NONE
            select new QuestCondition(GT_USE_STAFF_CHARACTER, SubType: taught),
            new(GT_USE_STAFF_CHARACTER, teachers.Count),
        ];

    public static QuestCondition[] EndTour(int stars) =>
        [
            new(GT_CLEAR_STARTOUR, GoalValue: stars),
            new(GT_CLEAR_STARTOUR, SubType: GST_TOUR_STAR_COUNT, GoalValue: stars),
        ];

    public static QuestCondition[] BeginSong(bool isAutoPlay) => isAutoPlay ? [] : [new(GT_PLAY_QUICK_NOAUTO)];

    public static QuestCondition[] EndDuel(bool isWon, bool isRevenge)
    {
        var ended = new QuestCondition(isWon ? GT_GHOSTBATTLE_WIN : GT_GHOSTBATTLE_LOSE);
        return [ended, ended with { SubType = isRevenge ? GST_PVP_REVENGE : GST_PVP_NORMAL }];
    }

    public static QuestCondition ScoreInWeek(int total) => new(GT_RANK_TOTALSCORE, GoalValue: total);

    public static QuestCondition[] EndWeek(int place) => place <= TopPlaces ? [new(GT_RANK_WEEKLY_IN_TOP100)] : [];

    /// <summary>A place of an adventure was won, by a play or at once.</summary>
    /// <param name="moreStars">Than the player had there.</param>
    /// <param name="isBeaten">The boss has no HP left.</param>
    public static QuestCondition[] Win(AdventureStageBase stage, int moreStars, bool isBeaten)
    {
        (GoalType Goal, int Count, bool Counts)[] won = stage.StageType switch
        {
            Legend =>
            [
                (GT_ADV_CLEAR_LEGEND, 1, true),
                (GT_ADV_LEGEND_HP_ZERO, 1, isBeaten),
                (GT_ADV_GET_LEGEND_STAR, moreStars, moreStars > 0),
            ],
            Rival => [(GT_ADV_CLEAR_RIVAL, 1, true)],
            _ =>
            [
                (GT_ADV_CLEAR_STAGE, 1, true),
                (GT_ADV_CLEAR_STAGE_ALL, 0, true),
                (GT_ADV_GET_STAR, moreStars, moreStars > 0),
            ],
        };
        return
        [
            .. from goal in won
            where goal.Counts
            select new QuestCondition(goal.Goal, goal.Count, GoalId: stage.SeasonId),
        ];
    }

    /// <param name="won">The first thing that came out; null for an empty box.</param>
    public static QuestCondition[] OpenLuckyBox(AssetType? won) =>
        won == AssetType.Cash ? [new(GT_LUCKYBOX), new(GT_LUCKYBOX, SubType: GST_CASH)] : [new(GT_LUCKYBOX)];
}
