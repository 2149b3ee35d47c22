using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Extension methods that show the properties which all copies of a star have in common. Lists of sprite names, texts
/// and colors have one entry for each value of the property.
/// </summary>
public static class CharacterBaseExtension
{
    public static void ApplyName(this Label? label, NewCharacterBase star) => label?.Text = star.Name;

    public static void ApplyFullImage(
        TextureTarget texture,
        NewCharacterBase star,
        CostumeBase? costume,
        Action? completeCallback = null
    ) => VL2Util.SetCharacterFullImage(texture, star.Id, costume, completeCallback);

    public static void ApplyThumbnail(
        this Image sprite,
        NewCharacterBase star,
        CostumeBase? costume,
        Action? completeCallback = null
    ) => VL2Util.SetCharacterThumnailSprite(sprite, new(star, costume), completeCallback);

    public static void ApplyDotAniImage(
        this Image sprite,
        VL2SpriteAnimation animation,
        NewCharacterBase star,
        CostumeBase? costume
    ) => VL2Util.SetCharacterDotAniSprite(sprite, animation, new(star, costume));

    public static void ApplyDotImage(this Image sprite, NewCharacterBase star, CostumeBase? costume) =>
        VL2Util.SetCharacterDotSprite(sprite, new CharacterDotImageBase(star, costume));

    public static void ApplyElementIcon(this Image? sprite, NewCharacterBase star, IReadOnlyList<string> names) =>
        sprite?.SpriteName = names.GetOption((int)star.Element, "element") ?? "";

    public static void ApplyElementLabelColor(
        this Label? label,
        NewCharacterBase star,
        IReadOnlyList<SKColor> colors
    ) => label?.Color = colors.GetOption((int)star.Element, "element");

    public static void ApplyElementSpriteColor(
        this Widget? sprite,
        NewCharacterBase star,
        IReadOnlyList<SKColor> colors
    ) => sprite?.Color = colors.GetOption((int)star.Element, "element");

    public static void ApplyElementLabelColor(this Label? label, NewCharacterBase star, VL2LabelColorSet? colorSet)
    {
        if (label != null)
            colorSet?.ApplyColorSet(label, GetColorSetName(star.Element));
    }

    public static void ApplyElementSpriteColor(this Widget? sprite, NewCharacterBase star, VL2LabelColorSet? colorSet)
    {
        if (sprite != null)
            colorSet?.ApplyColorSet(sprite, GetColorSetName(star.Element));
    }

    public static void ApplyElementName(this Label? label, NewCharacterBase star, string format) =>
        label?.Text = format.Fill(GetDisplayName(star.Element));

    public static void ApplyProperty(this Image? sprite, NewCharacterBase star, IReadOnlyList<string> names) =>
        sprite?.SpriteName = names.GetOption((int)star.Property, "property") ?? "";

    public static void ApplyProperty(this Label? label, NewCharacterBase star, IReadOnlyList<string> names) =>
        label?.Text = names.GetOption((int)star.Property, "property") ?? "";

    public static void ApplyGrade(
        this Image? sprite,
        NewCharacterBase star,
        IReadOnlyList<string> normalNames,
        IReadOnlyList<string> awakenNames,
        bool awaken
    ) => sprite?.SpriteName = (awaken ? awakenNames : normalNames).GetOption(star.DefaultGrade, "grade") ?? "";

    public static void ApplyTourPerformance(this Label? label, NewCharacterBase star) =>
        label?.Text = $"{star.TourPerformance}%";

    public static string GetDisplayName(RarityType rarity) =>
        rarity switch
        {
            RarityType.RT_SUPERRARE => "STAR_RARITY_SUPERRARE_TXT".UiLocalize(),
            RarityType.RT_RARE => "STAR_RARITY_RARE_TXT".UiLocalize(),
            RarityType.RT_NORMAL => "STAR_RARITY_NORMAL_TXT".UiLocalize(),
            _ => "",
        };

    /// <summary>Returns the localized name of an element, or an empty string for stars without an element.</summary>
    public static string GetDisplayName(ElementType element) =>
        element switch
        {
            ElementType.EL_VOCAL => "STARINFO_ATTRIBUTE_VOCAL_ENG".UiLocalize(),
            ElementType.EL_DANCE => "STARINFO_ATTRIBUTE_DANCE_ENG".UiLocalize(),
            ElementType.EL_SESSION => "STARINFO_ATTRIBUTE_SESSION_ENG".UiLocalize(),
            ElementType.EL_SUPPORT => "STARINFO_ATTRIBUTE_SUPPORT_ENG".UiLocalize(),
            _ => "",
        };

    static string GetColorSetName(ElementType element) => TableTexts<ElementType>.Format(element);
}
