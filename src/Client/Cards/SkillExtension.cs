using System.Diagnostics.CodeAnalysis;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>How a label combines the name of a skill with its level.</summary>
public enum SkillNameType
{
    Base,
    A,
    B,
    C,
    MaxSkillNameType,
}

/// <summary>
/// Shows the skills of stars in widgets, with a placeholder if the star has no skill or no leader skill.
/// </summary>
public static class SkillExtension
{
    const string NoSkill = "leader_none";

    static bool CanLead([NotNullWhen(true)] SkillData? skill) => skill?.LeaderSkillPossible == true;

    public static void ApplyLeaderSkillName(this Label? label, SkillData? skill) =>
        label?.Text = CanLead(skill) ? skill.SkillName : "NOTHING".UiLocalize();

    public static void ApplyLeaderSkillDesc(this Label? label, SkillData? skill, int level) =>
        label?.SetMarkup(CanLead(skill) ? skill.GetLeaderSkillDescription(level) : "");

    /// <summary>
    /// Describes what the leader skill does in a game mode. Returns whether it has a special effect in that mode.
    /// </summary>
    public static bool ApplyLeaderSkillDesc(this Label label, SkillData? skill, int level, StageModeType mode)
    {
        if (CanLead(skill) && HasEffectInMode(skill, mode))
        {
            label.Text = skill.GetModeSkillDescription(level).UnescapeNewLines();
            return true;
        }
        label.ApplyLeaderSkillDesc(skill, level);
        return false;
    }

    public static void ApplyModeLeaderSkillDesc(this Label? label, SkillData? skill, int level) =>
        label?.SetMarkup(CanLead(skill) ? $"[F6BF19FF]{skill.GetModeSkillDescription(level)}[-]" : "");

    public static void ApplyLeaderSkillIcon(this Image? sprite, SkillData? skill) =>
        sprite?.SpriteName = CanLead(skill) ? skill.SpriteName : NoSkill;

    public static void ApplyLeaderSkillRootObject(this SceneObject? root, SkillData? skill) =>
        root?.Active = CanLead(skill);

    public static void ApplySkillIcon(this Image? sprite, SkillData? skill) =>
        sprite?.SpriteName = skill is { SpriteName: not "" } ? skill.SpriteName : NoSkill;

    public static void ApplySkillName(this Label? label, SkillData? skill, int level, SkillNameType type)
    {
        if (skill == null)
        {
            label?.Text = "NOTHING".UiLocalize();
            return;
        }
        switch (type)
        {
            case SkillNameType.Base:
                label?.Text = skill.SkillName;
                break;
            case SkillNameType.A:
                label.ApplySkillNameAType(skill.SkillName, level);
                break;
            case SkillNameType.B:
                label.ApplySkillNameBType(skill.SkillName, level);
                break;
            case SkillNameType.C:
                label.ApplySkillNameCType(skill.SkillName, level, skill.MaxLevel);
                break;
        }
    }

    public static void ApplySkillNameAType(this Label? label, string name, int level) =>
        label?.SetMarkup($"{name} [80FF80]Lv.{level:00}[-]");

    public static void ApplySkillNameBType(this Label? label, string name, int level) =>
        label?.Text = $"Lv.{level:00} {name}";

    public static void ApplySkillNameCType(this Label? label, string name, int level, int maxLevel) =>
        label?.SetMarkup($"{name} [b2fb42]Lv.{level:00} [ffffff](MAX Lv.{maxLevel:00})");

    public static void ApplySkillLevel(this Label? label, SkillData? skill, int level) =>
        label?.Text = skill == null ? "" : LevelText.Format(level, isMaxLevel: level >= skill.MaxLevel);

    public static void ApplySkillDesc(this Label? label, SkillData? skill, int level) =>
        label?.SetMarkup(skill?.GetSkillDescription(level).UnescapeNewLines() ?? "");

    /// <summary>
    /// Describes the special effect of the leader skill and the game mode in which it works, without line breaks.
    /// Clears the label if the skill has none.
    /// </summary>
    public static void ApplySpecialSkillDesc(this Label? label, SkillData? skill, int level)
    {
        string mode = CanLead(skill) ? GetModeName(skill.PlayType) : "";
        if (skill == null || mode == "")
        {
            label?.SetMarkup("");
            return;
        }
        string description = skill.GetModeSkillDescription(level).ReplaceLineEndings(" ");
        label?.SetMarkup("STAR_INFO_MODE_EFFECT_TXT".UiLocalize(mode, description));
    }

    static bool HasEffectInMode(SkillData skill, StageModeType mode) =>
        skill.IsForMode(mode) || mode == StageModeType.Adventure && skill.PlayType == SkillPlayType.ADVENTURE;

    /// <summary>Returns the localized name of a game mode, or an empty string if the type stands for none.</summary>
    static string GetModeName(SkillPlayType type) =>
        type switch
        {
            SkillPlayType.SOLO => "LOBBY_MENU_QUICKPLAY".UiLocalize(),
            SkillPlayType.RANK => "COMMON_TEXT_RANK".UiLocalize(),
            SkillPlayType.PVP_SEMI => "COMMON_TEXT_GHOSTPVP".UiLocalize(),
            SkillPlayType.ADVENTURE => "LOBBY_MENU_ADVENTURE".UiLocalize(),
            _ => "",
        };
}
