/*
 * Decides whether the player meets the conditions of a piece of content. CheckAll goes through the
 * list and stops at the first failure, CheckCondition compares one value with the player's data,
 * and IsValidCondition tells it which values to compare at all.
 */
using Velmora.Data;
using static Velmora.Data.ConditionType;

namespace Velmora;

/// <summary>Checks conditions with the values of the other managers.</summary>
public sealed class UnlockConditionCheckProcessor(
    IUserStatusMapper userStatusMapper,
    IUserMainQuestMapper userMainQuestMapper,
    IUserQuickPlayMapper userQuickPlayMapper
) : IUnlockConditionChecker
{
    public bool IsValidCondition(ConditionType type, int value) =>
        type switch
        {
            CT_Max => false,
            CT_ClearCount => value >= 0,
            _ => value > 0,
        };

    /// <summary>
    /// A condition that isn't valid counts as met: CT_Level with 0 returns true without reading the
    /// level.
    /// </summary>
    public bool CheckCondition(ConditionType type, int value) =>
        !IsValidCondition(type, value)
        || type switch
        {
            CT_Level => userStatusMapper.Level >= value,
            CT_ClearCount => userStatusMapper.Asset.QuickPlayClearCount >= value,
            CT_ClearStoryEpisodeNo => userMainQuestMapper.GetMainQuestClear(value),
            CT_QuickPlayMissionCompleteSongId => userQuickPlayMapper.IsAllCompleteQuickPlayMission(value),
            _ => true,
        };

    public bool CheckAll(IUnlockCondition conditions, params ReadOnlySpan<ConditionType> excludes)
    {
        // A negative value blocks the content here, although CheckCondition alone would accept it.
        foreach (var (type, value) in conditions.UnlockConditions)
            if (!excludes.Contains(type) && (value < 0 || !CheckCondition(type, value)))
                return false;
        return true;
    }
}
