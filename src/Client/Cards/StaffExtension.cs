using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows teachers and the duration of their lessons in widgets.</summary>
public static class StaffExtension
{
    static readonly string[] rankNames = ["C", "B", "A", "S", "S+"];
    static readonly string[] classKeys = ["C", "B", "A", "S", "SS"];

    public static void SetRemainTimeHHMM(Label? hours, Label? minutes, int seconds)
    {
        seconds = Math.Max(0, seconds);
        hours?.Text = $"{seconds / 3600:00}";
        minutes?.Text = $"{seconds / 60 % 60:00}";
    }

    public static void SetRemainTimeHHMMSS_MiliSeconds(this Label? label, int milliseconds, bool useCompleteText) =>
        label.SetRemainTime(milliseconds / 1000, isOver: milliseconds <= 0, useCompleteText);

    public static void SetRemainTimeHHMMSS(this Label? label, float seconds, bool useCompleteText) =>
        label.SetRemainTime((int)seconds, isOver: seconds <= 0, useCompleteText);

    public static void SetStaffTime(this Label? label, int seconds) => label?.Text = SetStaffTime(seconds);

    /// <summary>
    /// Returns the duration of a lesson in hours and minutes, or in seconds if it takes less than a minute.
    /// </summary>
    public static string SetStaffTime(int seconds)
    {
        if (seconds < 1)
            return "STAFF_STAFF_LIST_TIMER_TXT_FREE".UiLocalize();
        if (seconds < 60)
            return $"{seconds}{"STAFF_STAFF_LIST_TIMER_TXT_SEC".UiLocalize()}";
        int hours = seconds / 3600;
        int minutes = seconds / 60 % 60;
        string text = hours > 0 ? $"{hours}{"STAFF_STAFF_LIST_TIMER_TXT_HR".UiLocalize()}" : "";
        if (minutes > 0)
            text += $" {minutes}{"STAFF_STAFF_LIST_TIMER_TXT_MIN".UiLocalize()}";
        return text.Trim();
    }

    public static void SetStaffRank(this Image? sprite, int rank, IReadOnlyList<string> names) =>
        sprite?.SpriteName = names.GetOption(rank, "staff rank") ?? "";

    /// <summary>Shows a rank from 1 to 5 as a letter. Other ranks leave the label unchanged.</summary>
    public static void SetStaffRank(this Label? label, int rank)
    {
        if (rank >= 1 && rank <= rankNames.Length)
            label?.Text = rankNames[rank - 1];
    }

    public static void ApplyStaffSkillRank(this Label? label, int rank) =>
        label.ApplyTextAt(classKeys, rank - 1, "STAFF_STAFF_LIST_CLASS_TXT_");

    public static void ApplyStaffExp(this Label? label, StaffExpType type)
    {
        string? key = type switch
        {
            StaffExpType.EXP => "STAFF_LEVEL_EXP_TITLE",
            StaffExpType.VOCAL_EXP or StaffExpType.DANCER_EXP or StaffExpType.SESSION_EXP => "STAFF_TYPE_EXP_TITLE",
            StaffExpType.SKILL_EXP => "STAFF_SKILL_EXP_TITLE",
            _ => null,
        };
        if (key != null)
            label?.Text = key.UiLocalize();
    }

    /// <summary>
    /// Shows the kind of teacher who gives a type of experience. Other types leave the label unchanged.
    /// </summary>
    public static void ApplyStaffType(this Label? label, StaffExpType type)
    {
        string? key = type switch
        {
            StaffExpType.EXP => "STAFF_STAFFTYPE_EXP_TXT",
            StaffExpType.VOCAL_EXP or StaffExpType.DANCER_EXP or StaffExpType.SESSION_EXP =>
                "STAFF_STAFFTYPE_ATTRIBUTE_EXP_TXT",
            StaffExpType.SKILL_EXP => "STAFF_STAFFTYPE_SKILL_EXP_TXT",
            _ => null,
        };
        if (key != null)
            label?.Text = key.UiLocalize();
    }

    public static void ApplySellCost(this Label? label, StaffData staff) =>
        label?.Text = $"{staff.StaffBase.SellCost:N0}";

    public static void ApplyTypeSpriteColor(this Widget sprite, StaffData staff, VL2LabelColorSet colorSet) =>
        colorSet.ApplyColorSet(sprite, GetColorSetName(staff));

    public static void ApplyTypeAnimatedColor(this ColorTween color, StaffData staff, VL2LabelColorSet colorSet) =>
        colorSet.ApplyColorSet(color, GetColorSetName(staff));

    /// <summary>Shows the element that the teacher trains. Hides the label if they train something else.</summary>
    public static void ApplyTypeLabel(this Label? label, StaffData staff)
    {
        string text = staff.StaffBase.Type switch
        {
            StaffExpType.VOCAL_EXP => CharacterBaseExtension.GetDisplayName(ElementType.EL_VOCAL),
            StaffExpType.DANCER_EXP => CharacterBaseExtension.GetDisplayName(ElementType.EL_DANCE),
            StaffExpType.SESSION_EXP => CharacterBaseExtension.GetDisplayName(ElementType.EL_SESSION),
            _ => "",
        };
        label?.Object.Active = text != "";
        if (text != "")
            label?.Text = text;
    }

    public static void ApplyThumbnail(this Image sprite, StaffBase staff, Action? completeCallback = null) =>
        VL2Util.SetStaffThumbnailSprite(sprite, new(staff), completeCallback);

    public static void ApplyFullImage(this Image texture, StaffBase staff, Action? completeCallback = null) =>
        VL2Util.SetStaffFullImage(texture, staff.StaffId, completeCallback);

    static string GetColorSetName(StaffData staff) => TableTexts<StaffExpType>.Format(staff.StaffBase.Type);

    static void SetRemainTime(this Label? label, int seconds, bool isOver, bool useCompleteText) =>
        label?.Text =
            isOver && useCompleteText
                ? "SONGMISSION_COMPLETE".UiLocalize()
                : TimeExtension.SecondsToTotalHMSString(Math.Max(0, seconds));

    /// <summary>
    /// Shows the localized text whose key consists of the prefix and one of the keys. If there is no key with this
    /// index, the label stays unchanged.
    /// </summary>
    internal static void ApplyTextAt(this Label? label, string[] keys, int index, string prefix)
    {
        if (index >= 0 && index < keys.Length)
            label?.Text = (prefix + keys[index]).UiLocalize();
    }
}
