using Velmora.Data;
using static Velmora.Data.GoalType;

namespace Velmora;

/// <summary>
/// Knows which missions of events have a shortcut to the place where the player can work on them.
/// <see cref="MissionNavigation"/> opens that place.
/// </summary>
public static class ShortcutSupporter
{
    static readonly HashSet<GoalType> goalsWithShortcut =
    [
        GT_REPRESENTATIVE_CHARACTER,
        GT_CLASSUP,
        GT_AWAKENING,
        GT_LOCK_CHARACTER,
        GT_USE_STAFF_CHARACTER,
        GT_TRAINING,
        GT_CLEAR_QUICK_NO_MISS,
        GT_CLEAR_QUICK,
        GT_CLEAR_QUICK_PARTY,
        GT_USE_STAMINA,
        GT_CLEAR_RANK,
        GT_GHOSTBATTLE_CLEAR,
        GT_GHOSTBATTLE_LOSE,
        GT_GHOSTBATTLE_WIN,
        GT_GACHA,
        GT_ADV_USE_AP,
        GT_ADV_GET_STAR,
        GT_ADV_CLEAR_STAGE,
        GT_ADV_CLEAR_RIVAL,
        GT_ADV_CLEAR_LEGEND,
        GT_ADV_CLEAR_STAGE_ALL,
        GT_ADV_LEGEND_HP_ZERO,
        GT_ADV_GET_LEGEND_STAR,
        GT_ADV_CLEAR_ACHIEVEMENT,
    ];

    public static bool HaveShortcut(GoalType type) => goalsWithShortcut.Contains(type);
}
