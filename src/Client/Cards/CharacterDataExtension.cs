using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the player's stars in widgets, with their current progress and costume. Widgets for properties from the tables
/// stay unchanged if the tables don't contain the star.
/// </summary>
public static class CharacterDataExtension
{
    // Properties from the tables

    public static void ApplyName(this Label? label, CharacterData star) => star.UseBase(label.ApplyName);

    public static void ApplyFullImage(TextureTarget texture, CharacterData star, Action? completeCallback = null) =>
        star.UseBase(row => CharacterBaseExtension.ApplyFullImage(texture, row, star.CostumeBase, completeCallback));

    public static void ApplyThumbnail(this Image sprite, CharacterData star, Action? completeCallback = null) =>
        star.UseBase(row => sprite.ApplyThumbnail(row, star.CostumeBase, completeCallback));

    public static void ApplyDotAniImage(this Image sprite, VL2SpriteAnimation animation, CharacterData star) =>
        star.UseBase(row => sprite.ApplyDotAniImage(animation, row, star.CostumeBase));

    public static void ApplyDotImage(this Image sprite, CharacterData star) =>
        star.UseBase(row => sprite.ApplyDotImage(row, star.CostumeBase));

    public static void ApplyElementIcon(this Image? sprite, CharacterData star, IReadOnlyList<string> names) =>
        star.UseBase(row => sprite.ApplyElementIcon(row, names));

    public static void ApplyElementLabelColor(this Label? label, CharacterData star, IReadOnlyList<SKColor> colors) =>
        star.UseBase(row => label.ApplyElementLabelColor(row, colors));

    public static void ApplyElementLabelColor(this Label? label, CharacterData star, VL2LabelColorSet? colorSet) =>
        star.UseBase(row => label.ApplyElementLabelColor(row, colorSet));

    public static void ApplyElementSpriteColor(
        this Widget? sprite,
        CharacterData star,
        IReadOnlyList<SKColor> colors
    ) => star.UseBase(row => sprite.ApplyElementSpriteColor(row, colors));

    public static void ApplyElementSpriteColor(this Widget? sprite, CharacterData star, VL2LabelColorSet? colorSet) =>
        star.UseBase(row => sprite.ApplyElementSpriteColor(row, colorSet));

    public static void ApplyElementName(this Label? label, CharacterData star, string format) =>
        star.UseBase(row => label.ApplyElementName(row, format));

    public static void ApplyProperty(this Image? sprite, CharacterData star, IReadOnlyList<string> names) =>
        star.UseBase(row => sprite.ApplyProperty(row, names));

    public static void ApplyProperty(this Label? label, CharacterData star, IReadOnlyList<string> names) =>
        star.UseBase(row => label.ApplyProperty(row, names));

    public static void ApplyTourPerformance(this Label? label, CharacterData star) =>
        star.UseBase(label.ApplyTourPerformance);

    // Levels and grade

    public static void ApplyLevelOrMax(this StarLevelComponent component, CharacterData star, int maxLevel) =>
        component.Show(star, star.GetLevel(), star.IsMaxLevel(), maxLevel);

    public static void ApplySkillLevelOrMax(this StarLevelComponent component, CharacterData star) =>
        component.Show(star, star.GetSkillLevel(), star.IsMaxSkillLevel());

    public static void ApplyTypeLevelOrMax(this StarLevelComponent component, CharacterData star) =>
        component.Show(star, star.GetTypeLevel(), star.IsMaxTypeLevel());

    /// <summary>Returns the level as cards show it, with "MAX" for the maximum level.</summary>
    public static string GetLevelText(this CharacterData star) => LevelText.Format(star.GetLevel(), star.IsMaxLevel());

    public static void ApplyLevelOrMax(this Label? label, CharacterData star) => label?.Text = star.GetLevelText();

    public static void ApplyMaxLevel(
        this Label? label,
        CharacterData star,
        string format,
        ICharacterReinforceMapper mapper
    ) => label?.Text = format.Fill(mapper.GetMaxLevel(star.UserCharacter.Grade));

    public static void ApplyGrade(
        this Image? sprite,
        CharacterData star,
        IReadOnlyList<string> normalNames,
        IReadOnlyList<string> awakenNames
    ) =>
        sprite?.SpriteName =
            (star.UserCharacter.IsAwaken ? awakenNames : normalNames).GetOption(star.UserCharacter.Grade, "grade")
            ?? "";

    public static void ApplyNewMark(this SceneObject? mark, CharacterData star) =>
        mark?.Active = NewMaker.character.IsNew(star.UserCharacter.CharacterInvenId);

    public static void ApplyStatUpLevel(this StarStatUpLevelComponent component, CharacterData star) =>
        component.UpdateUI(star.UserCharacter);

    public static void ApplyTypeLevel(this StarTypeLevelComponent component, CharacterData star) =>
        component.UpdateUI(star.GetTypeLevel());

    // Skill

    public static void ApplyLeaderSkillName(this Label? label, CharacterData star) =>
        label.ApplyLeaderSkillName(star.SkillData);

    public static void ApplyLeaderSkillIcon(this Image? sprite, CharacterData star) =>
        sprite.ApplyLeaderSkillIcon(star.SkillData);

    public static void ApplyLeaderSkillRootObject(this SceneObject? root, CharacterData star) =>
        root.ApplyLeaderSkillRootObject(star.SkillData);

    public static void ApplySkillIcon(this Image? sprite, CharacterData star) => sprite.ApplySkillIcon(star.SkillData);

    public static void ApplyLeaderSkillDesc(this Label? label, CharacterData star) =>
        label.ApplyLeaderSkillDesc(star.SkillData, star.GetSkillLevel());

    public static void ApplyModeLeaderSkillDesc(this Label? label, CharacterData star) =>
        label.ApplyModeLeaderSkillDesc(star.SkillData, star.GetSkillLevel());

    public static void ApplySkillDesc(this Label? label, CharacterData star) =>
        label.ApplySkillDesc(star.SkillData, star.GetSkillLevel());

    public static void ApplySpecialSkillDesc(this Label? label, CharacterData star) =>
        label.ApplySpecialSkillDesc(star.SkillData, star.GetSkillLevel());

    public static void ApplySkillLevel(this Label? label, CharacterData star) =>
        label.ApplySkillLevel(star.SkillData, star.GetSkillLevel());

    public static void ApplySkillName(this Label? label, SkillNameType type, CharacterData star) =>
        label.ApplySkillName(star.SkillData, star.GetSkillLevel(), type);

    /// <summary>Clears the label, because stars have no set effects.</summary>
    public static void ApplySetEffectDesc(this Label? label, CharacterData star) => label?.Text = "";

    // Experience

    public static void ApplyExpPerMaxExp(this Label? label, CharacterData star, ICharacterReinforceMapper mapper) =>
        label?.Text = $"{star.UserCharacter.Exp:N0}/{mapper.GetMaxExp(star.GetLevel()):N0}";

    /// <summary>
    /// Shows the progress in percent between the experience needed for the previous level and for the current one.
    /// Don't use it beside a star's bar, which <see cref="ApplyExp"/> fills: her experience starts at 0 on each level,
    /// and this formula expects the total of all levels.
    /// </summary>
    public static void ApplyExpPercent(
        this Label? label,
        CharacterData star,
        ICharacterReinforceMapper mapper,
        string format
    )
    {
        int needed = mapper.GetMaxExp(star.GetLevel());
        int previous = mapper.GetMaxExp(star.GetLevel() - 1);
        if (needed == 0)
            return;
        float percent = needed == previous ? 0 : (float)(star.UserCharacter.Exp - previous) / (needed - previous) * 100;
        label?.Text = format.Fill(percent);
    }

    public static void ApplyExp(this Bar? bar, CharacterData star, ICharacterReinforceMapper mapper)
    {
        if (bar == null || !ShowIfStarCanGrow(bar, star))
            return;
        int needed = mapper.GetMaxExp(star.GetLevel());
        if (star.IsMaxLevel())
            bar.Value = 1;
        else if (needed != 0)
            bar.Value = (float)star.UserCharacter.Exp / needed;
    }

    /// <summary>
    /// Shows the experience that the star still needs for the next level. Returns false, and leaves the label
    /// unchanged, if the star has the maximum level.
    /// </summary>
    public static bool ApplyRemainExp(
        this Label? label,
        CharacterData star,
        ICharacterReinforceMapper mapper,
        string format
    )
    {
        if (label == null || star.IsMaxLevel())
            return false;
        label.Text = format.Fill(mapper.GetMaxExp(star.GetLevel()) - star.UserCharacter.Exp);
        return true;
    }

    static void Show(
        this StarLevelComponent component,
        CharacterData star,
        int level,
        bool isMax,
        int maxLevel = StarLevelComponent.NoMaximum
    )
    {
        if (ShowIfStarCanGrow(component, star))
            component.Initialize(level, isMax, maxLevel);
    }

    /// <summary>
    /// Hides a component that shows progress if the star only serves as material for others. Returns whether it is
    /// visible.
    /// </summary>
    static bool ShowIfStarCanGrow(Component component, CharacterData star)
    {
        var type = star.CharacterBase?.Type;
        bool canGrow = type is NewCharacterBase.CharacterType.Basic or NewCharacterBase.CharacterType.ClassUp;
        component.Object.Active = canGrow;
        return canGrow;
    }

    /// <summary>Calls an action with the row of the star in the tables, if there is one.</summary>
    static void UseBase(this CharacterData star, Action<NewCharacterBase> action)
    {
        if (star.CharacterBase is { } row)
            action(row);
    }
}
