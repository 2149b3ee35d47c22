/*
 * Connects a star of the player with the widgets that show her. Methods that need her table row go
 * through UseBase, which skips the write when there is no row, and pass the row on together with
 * her costume where a picture is wanted. Methods for level, skill and exp read her current state
 * directly, without that check. Level components and the exp bar also pass ShowIfStarCanGrow,
 * which hides them for stars that do not level. Nothing is remembered here, so callers must apply
 * again after a star has changed.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Writes one of the player's stars into widgets, as she is now and in what she wears. Of a star without tables nothing
/// is written.
/// </summary>
public static class CharacterDataExtension
{
    // What the tables say of her.
    public static void ApplyName(this Label? label, CharacterData star) => star.UseBase(label.ApplyName);

    /// <summary>
    /// Without a table row the callback is not called either. A caller that hides the picture until
    /// it has arrived, as DeckCard does by setting Alpha to 0, has to check CharacterBase first, or
    /// the picture stays hidden.
    /// </summary>
    public static void ApplyFullImage(TextureTarget texture, CharacterData star, Action? completeCallback = null) =>
        star.UseBase(row => CharacterBaseExtension.ApplyFullImage(texture, row, star.CostumeBase, completeCallback));

    /// <summary>
    /// As with the full image, a star without a row leaves the sprite as it was and
    /// completeCallback uncalled.
    /// </summary>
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

    // What she has reached.
    public static void ApplyLevelOrMax(this StarLevelComponent component, CharacterData star, int maxLevel) =>
        component.Show(star, star.GetLevel(), star.IsMaxLevel(), maxLevel);

    /// <summary>
    /// Passes no highest level, so Show hands NoMaximum to the component; ApplyLevelOrMax for her
    /// own level is the one that names it.
    /// </summary>
    public static void ApplySkillLevelOrMax(this StarLevelComponent component, CharacterData star) =>
        component.Show(star, star.GetSkillLevel(), star.IsMaxSkillLevel());

    public static void ApplyTypeLevelOrMax(this StarLevelComponent component, CharacterData star) =>
        component.Show(star, star.GetTypeLevel(), star.IsMaxTypeLevel());

    /// <summary>As cards write it.</summary>
    public static string GetLevelText(this CharacterData star) => LevelText.Format(star.GetLevel(), star.IsMaxLevel());

    /// <summary>
    /// With a null label the right side is not evaluated, so the star's level is not read at all.
    /// The same holds for the other null-conditional assignments here.
    /// </summary>
    public static void ApplyLevelOrMax(this Label? label, CharacterData star) => label?.Text = star.GetLevelText();

    /// <summary>
    /// The maximum depends on her grade and not on her present level, so it has to be written again
    /// when her grade changes.
    /// </summary>
    public static void ApplyMaxLevel(
        this Label? label,
        CharacterData star,
        string format,
        ICharacterReinforceMapper mapper
    ) => label?.Text = format.Fill(mapper.GetMaxLevel(star.UserCharacter.Grade));

    /// <summary>
    /// Awakened stars take their name from awakenNames, others from normalNames, both looked up by
    /// grade. When the lookup yields null, the sprite gets an empty name, so that of an earlier
    /// star does not stay.
    /// </summary>
    public static void ApplyGrade(
        this Image? sprite,
        CharacterData star,
        IReadOnlyList<string> normalNames,
        IReadOnlyList<string> awakenNames
    ) =>
        sprite?.SpriteName =
            (star.UserCharacter.IsAwaken ? awakenNames : normalNames).GetOption(star.UserCharacter.Grade, "grade")
            ?? "";

    /// <summary>
    /// Asks by inventory id, so the mark belongs to the star the player owns and not to her table
    /// row.
    /// </summary>
    public static void ApplyNewMark(this SceneObject? mark, CharacterData star) =>
        mark?.Active = NewMaker.character.IsNew(star.UserCharacter.CharacterInvenId);

    /// <summary>
    /// Does not go through Show, so the component's object is neither shown nor hidden here,
    /// whatever her type.
    /// </summary>
    public static void ApplyStatUpLevel(this StarStatUpLevelComponent component, CharacterData star) =>
        component.UpdateUI(star.UserCharacter);

    public static void ApplyTypeLevel(this StarTypeLevelComponent component, CharacterData star) =>
        component.UpdateUI(star.GetTypeLevel());

    // Her skill.
    public static void ApplyLeaderSkillName(this Label? label, CharacterData star) =>
        label.ApplyLeaderSkillName(star.SkillData);

    /// <summary>
    /// The skill methods hand on SkillData without asking for the table row, so the methods they
    /// call are reached for stars without one too.
    /// </summary>
    public static void ApplyLeaderSkillIcon(this Image? sprite, CharacterData star) =>
        sprite.ApplyLeaderSkillIcon(star.SkillData);

    public static void ApplyLeaderSkillRootObject(this SceneObject? root, CharacterData star) =>
        root.ApplyLeaderSkillRootObject(star.SkillData);

    public static void ApplySkillIcon(this Image? sprite, CharacterData star) => sprite.ApplySkillIcon(star.SkillData);

    /// <summary>
    /// The text depends on the skill's level as well as on the skill, so it must be applied again
    /// after the skill has risen.
    /// </summary>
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

    /// <summary>There are no such effects.</summary>
    public static void ApplySetEffectDesc(this Label? label, CharacterData star) => label?.Text = "";

    // Her way to the next level.
    public static void ApplyExpPerMaxExp(this Label? label, CharacterData star, ICharacterReinforceMapper mapper) =>
        label?.Text = $"{star.UserCharacter.Exp:N0}/{mapper.GetMaxExp(star.GetLevel()):N0}";

    /// <summary>Counts from what the level before needs.</summary>
    public static void ApplyExpPercent(
        this Label? label,
        CharacterData star,
        ICharacterReinforceMapper mapper,
        string format
    )
    {
        int needed = mapper.GetMaxExp(star.GetLevel());
        // At level 1 this asks the mapper for level 0.
        int previous = mapper.GetMaxExp(star.GetLevel() - 1);
        // A needed exp of 0 leaves the label unchanged. Otherwise, with 100 for the level before,
        // 300 needed and 150 reached, the result is (150 - 100) / (300 - 100) * 100 = 25. Equal
        // borders give 0 instead of a division by zero.
        if (needed != 0)
            label?.Text = format.Fill(
                needed == previous ? 0f : (float)(star.UserCharacter.Exp - previous) / (needed - previous) * 100
            );
    }

    /// <summary>
    /// Fills the bar with her whole exp over what is needed, counted from zero and not from the
    /// level before: 150 of 300 gives 0.5.
    /// </summary>
    public static void ApplyExp(this Bar? bar, CharacterData star, ICharacterReinforceMapper mapper)
    {
        // The null test must come first, because ShowIfStarCanGrow sets the bar's object active or
        // inactive as well as answering.
        if (bar == null || !ShowIfStarCanGrow(bar, star))
            return;
        int needed = mapper.GetMaxExp(star.GetLevel());
        // At the highest level the bar is full whatever her exp is. Below it, a needed exp of 0
        // keeps the bar's earlier value.
        if (star.IsMaxLevel())
            bar.Value = 1;
        else if (needed != 0)
            bar.Value = (float)star.UserCharacter.Exp / needed;
    }

    /// <summary>False, and no change, when there is no next level.</summary>
    public static bool ApplyRemainExp(
        this Label? label,
        CharacterData star,
        ICharacterReinforceMapper mapper,
        string format
    )
    {
        // A null label also answers false, so false alone does not prove that she is at her
        // highest level.
        if (label == null || star.IsMaxLevel())
            return false;
        // Needs the same running total as Exp: with 300 needed and 150 reached, 150 remain.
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
        // The question also switches the component's object on or off. A star without a row, or of
        // a type other than Basic and ClassUp, hides it and leaves its levels uninitialized, so an
        // earlier star's numbers are not seen.
        if (ShowIfStarCanGrow(component, star))
            component.Initialize(level, isMax, maxLevel);
    }

    /// <summary>Stars that are made to be used up have no levels worth showing.</summary>
    static bool ShowIfStarCanGrow(Component component, CharacterData star) =>
        component.Object.Active =
            star.CharacterBase
                is { Type: NewCharacterBase.CharacterType.Basic or NewCharacterBase.CharacterType.ClassUp };

    /// <summary>
    /// Runs the action at once, before returning, and gives it a row that is not null, so the
    /// lambdas above need no check of their own.
    /// </summary>
    static void UseBase(this CharacterData star, Action<NewCharacterBase> action)
    {
        if (star.CharacterBase is { } row)
            action(row);
    }
}
