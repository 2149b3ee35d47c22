using System.Globalization;
using System.Text;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// The messages about locked features. They don't need a menu entry.
partial class VL2UnlockableMenuContents
{
    /// <summary>
    /// Returns whether the player has unlocked a feature. If not, shows the reason. Returns false without a message if
    /// the tables don't contain the name.
    /// </summary>
    public static bool CheckOpenContents(string contentsName)
    {
        var state = GetState(contentsName);
        ShowLockedReason(state, contentsName);
        return state == MenuState.ST_UNLOCK;
    }

    public static void ShowNotOpenPopup() => NewCommonPopup.CreateOneEx("LOCKED_NOT_OPEN").Open();

    public static void ShowLockedPopup(string contentsName)
    {
        if (ScreenMappers.MenuContentsMapper?.GetMenuContents(contentsName) is { } condition)
            ShowLockedPopup(condition);
    }

    /// <summary>Shows which conditions the player does not meet yet.</summary>
    public static void ShowLockedPopup(IMenuContentsBase condition)
    {
        var texts = StringAccessor.Popup.GetPopupString("LOCKED_NOT_ENOUGH_COMMON");
        var missing = new StringBuilder();
        AddIfMissing(ConditionType.CT_Level, "LOCKED_NOT_ENOUGH_USER_LEVEL", condition.ConditionUserLevel);
        AddIfMissing(ConditionType.CT_ClearCount, "LOCKED_NOT_ENOUGH_CLEAR_COUNT", condition.ConditionClearCount);
        AddIfMissing(
            ConditionType.CT_ClearStoryEpisodeNo,
            "LOCKED_NOT_ENOUGH_EPISODE_COMPLETE",
            condition.ConditionStoryEpisodeComplete
        );
        NewCommonPopup
            .CreateOneEx(texts.Title, $"{texts.Text}\n{missing}", texts.PositiveButtonText, enableCloseButton: false)
            .Open();

        void AddIfMissing(ConditionType type, string key, int value)
        {
            if (ScreenMappers.ConditionChecker?.CheckCondition(type, value) != false)
                return;
            missing
                .Append('\n')
                .Append(key.UiLocalize(type == ConditionType.CT_ClearStoryEpisodeNo ? GetEpisodeName(value) : value));
        }
    }

    static void ShowLockedReason(MenuState state, string contentsName)
    {
        if (state == MenuState.ST_NOT_OPEN)
            ShowNotOpenPopup();
        else if (state == MenuState.ST_LOCK)
            ShowLockedPopup(contentsName);
    }

    static string GetEpisodeName(int episode) =>
        ScreenMappers
            .UserMainQuestMapper?.GetMainQuestDataList()
            .FirstOrDefault(quest => quest.MainQuestBase.MainQuestID == episode)
            ?.FormattedQuestNumber
        ?? episode.ToString(CultureInfo.InvariantCulture);
}
