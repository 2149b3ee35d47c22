using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Icons and colors of elements, kinds of notes, lessons, currencies, castings and difficulties.</summary>
public static class CategoryStyles
{
    public static string GetIcon(this ElementType element) =>
        element switch
        {
            ElementType.EL_VOCAL => "vocal",
            ElementType.EL_DANCE => "dance",
            ElementType.EL_SESSION => "session",
            ElementType.EL_SUPPORT => "support",
            _ => "star",
        };

    public static SKColor GetColor(this ElementType element) =>
        element switch
        {
            ElementType.EL_VOCAL => Theme.Elements.Vocal,
            ElementType.EL_DANCE => Theme.Elements.Dance,
            ElementType.EL_SESSION => Theme.Elements.Session,
            ElementType.EL_SUPPORT => Theme.Elements.Support,
            _ => Theme.Elements.None,
        };

    /// <summary>Returns the color of the element for texts on white cards.</summary>
    public static SKColor GetTextColor(this ElementType element) =>
        element switch
        {
            ElementType.EL_VOCAL => Theme.TextColors.Pink,
            ElementType.EL_DANCE => Theme.TextColors.Blue,
            ElementType.EL_SESSION => Theme.TextColors.Orange,
            ElementType.EL_SUPPORT => Theme.TextColors.Green,
            _ => Theme.TextColors.Violet,
        };

    public static string GetIcon(this PropertyType property) =>
        property switch
        {
            PropertyType.Tap => "tap",
            PropertyType.Long => "long",
            PropertyType.Slide => "slide",
            PropertyType.Flick => "flick",
            PropertyType.Balance => "chart",
            PropertyType.Health => "health",
            _ => "heart",
        };

    public static SKColor GetColor(this PropertyType property) =>
        property switch
        {
            PropertyType.Tap => Theme.Notes.Tap,
            PropertyType.Long => Theme.Notes.Long,
            PropertyType.Slide => Theme.Notes.Slide,
            PropertyType.Flick => Theme.Notes.Flick,
            PropertyType.Balance => Theme.Elements.None,
            PropertyType.Health => Theme.Pink,
            _ => Theme.SuccessColor,
        };

    /// <summary>
    /// Returns the kind of lesson that trains this element, or <see cref="StaffExpType.MAX"/> if there is none.
    /// </summary>
    public static StaffExpType GetLesson(this ElementType element) =>
        element switch
        {
            ElementType.EL_VOCAL => StaffExpType.VOCAL_EXP,
            ElementType.EL_DANCE => StaffExpType.DANCER_EXP,
            ElementType.EL_SESSION => StaffExpType.SESSION_EXP,
            _ => StaffExpType.MAX,
        };

    public static string GetIcon(this StaffExpType lesson) =>
        lesson switch
        {
            StaffExpType.VOCAL_EXP => ElementType.EL_VOCAL.GetIcon(),
            StaffExpType.DANCER_EXP => ElementType.EL_DANCE.GetIcon(),
            StaffExpType.SESSION_EXP => ElementType.EL_SESSION.GetIcon(),
            StaffExpType.SKILL_EXP => "wand",
            StaffExpType.LOVE_EXP => "heart",
            _ => "star",
        };

    public static SKColor GetColor(this StaffExpType lesson) =>
        Array.Find(Theme.ColorSets.Default, set => set.Name == TableTexts<StaffExpType>.Format(lesson))?.ColorTint
        ?? Theme.SecondaryTextColor;

    /// <summary>Returns the color of the lesson for texts on white cards.</summary>
    public static SKColor GetTextColor(this StaffExpType lesson) =>
        lesson switch
        {
            StaffExpType.VOCAL_EXP or StaffExpType.LOVE_EXP => Theme.TextColors.Pink,
            StaffExpType.DANCER_EXP => Theme.TextColors.Blue,
            StaffExpType.SESSION_EXP or StaffExpType.SKILL_EXP => Theme.TextColors.Orange,
            _ => Theme.TextColors.Violet,
        };

    /// <summary>
    /// Returns the icon and the color of a currency, or a warning sign for an asset with which nothing can be paid.
    /// </summary>
    public static (string Icon, SKColor Color) GetIconAndColor(this AssetType currency) =>
        currency switch
        {
            AssetType.Cash => ("gem", Theme.Gem),
            AssetType.ChargedCash => ("gem", Theme.Violet),
            AssetType.Gold => ("G", Theme.Gold),
            AssetType.PeakPoint => ("flag", Theme.Elements.Session),
            AssetType.SocialPoint => ("heart", Theme.Pink),
            AssetType.GachaAssetNormal or AssetType.GachaAssetSuper => ("gift", Theme.SuccessColor),
            _ => ("warn", Theme.ErrorColor),
        };

    public static SKColor GetColor(this GachaGradeType grade) =>
        grade switch
        {
            GachaGradeType.Legend => Theme.Castings.Legend,
            GachaGradeType.Super => Theme.Castings.Super,
            GachaGradeType.PickUp => Theme.Pink,
            _ => Theme.Castings.Normal,
        };

    public static SKColor GetColor(this StageDifficulty difficulty) =>
        difficulty switch
        {
            StageDifficulty.SD_EASY => Theme.Difficulties.Easy,
            StageDifficulty.SD_NORMAL
            or StageDifficulty.SD_NORMAL1
            or StageDifficulty.SD_NORMAL2
            or StageDifficulty.SD_NORMAL3 => Theme.Difficulties.Normal,
            StageDifficulty.SD_HARD => Theme.Difficulties.Hard,
            StageDifficulty.SD_EXPERT => Theme.Difficulties.Expert,
            StageDifficulty.SD_SC => Theme.Difficulties.Secret,
            _ => Theme.SecondaryTextColor,
        };

    /// <summary>Returns the color of the difficulty's name on white cards.</summary>
    public static SKColor GetTextColor(this StageDifficulty difficulty) =>
        difficulty switch
        {
            StageDifficulty.SD_EASY => Theme.TextColors.Green,
            StageDifficulty.SD_NORMAL
            or StageDifficulty.SD_NORMAL1
            or StageDifficulty.SD_NORMAL2
            or StageDifficulty.SD_NORMAL3 => Theme.TextColors.Blue,
            StageDifficulty.SD_HARD => Theme.TextColors.Orange,
            StageDifficulty.SD_EXPERT => Theme.TextColors.Red,
            StageDifficulty.SD_SC => Theme.TextColors.Violet,
            _ => Theme.SecondaryTextColor,
        };
}
