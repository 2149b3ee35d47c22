/*
 * Translates game enums into icon names and theme colours by extension methods, which cards such
 * as ElementCorner call when they are given data. A value without a match gets a fallback look
 * instead of an exception, so a new enum member shows up as a star, a heart, a warning or a plain
 * colour until it has a case. Lessons borrow their icons from the elements they teach, but find
 * their colours by name in a colour set. Nothing here keeps state.
 */
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>The icon and colour by which players know an element, a kind of notes, a lesson or a difficulty.</summary>
public static class Looks
{
    /// <summary>
    /// The results are names for an Icon: ElementCorner assigns them to its icon's Name. A new case
    /// needs its colour in the method below too, or its icon stands on the colour for no element.
    /// </summary>
    public static string Icon(this ElementType element) =>
        element switch
        {
            ElementType.EL_VOCAL => "vocal",
            ElementType.EL_DANCE => "dance",
            ElementType.EL_SESSION => "session",
            ElementType.EL_SUPPORT => "support",
            _ => "star",
        };

    public static SKColor Color(this ElementType element) =>
        element switch
        {
            ElementType.EL_VOCAL => Theme.Elements.Vocal,
            ElementType.EL_DANCE => Theme.Elements.Dance,
            ElementType.EL_SESSION => Theme.Elements.Session,
            ElementType.EL_SUPPORT => Theme.Elements.Support,
            _ => Theme.Elements.None,
        };

    /// <summary>
    /// Must be kept in step with the colours below: an unlisted value is a heart here and has the
    /// colour Good there.
    /// </summary>
    public static string Icon(this PropertyType notes) =>
        notes switch
        {
            PropertyType.Tap => "tap",
            PropertyType.Long => "long",
            PropertyType.Slide => "slide",
            PropertyType.Flick => "flick",
            PropertyType.Balance => "chart",
            PropertyType.Health => "health",
            _ => "heart",
        };

    /// <summary>
    /// Balance has no colour of its own among the notes and borrows the one that stands for no
    /// element.
    /// </summary>
    public static SKColor Color(this PropertyType notes) =>
        notes switch
        {
            PropertyType.Tap => Theme.Notes.Tap,
            PropertyType.Long => Theme.Notes.Long,
            PropertyType.Slide => Theme.Notes.Slide,
            PropertyType.Flick => Theme.Notes.Flick,
            PropertyType.Balance => Theme.Elements.None,
            PropertyType.Health => Theme.Pink,
            _ => Theme.Good,
        };

    /// <summary>What teaches such a star more of her own element; nothing does for one without.</summary>
    public static StaffExpType Lesson(this ElementType element) =>
        element switch
        {
            ElementType.EL_VOCAL => StaffExpType.VOCAL_EXP,
            ElementType.EL_DANCE => StaffExpType.DANCER_EXP,
            ElementType.EL_SESSION => StaffExpType.SESSION_EXP,
            _ => StaffExpType.MAX,
        };

    /// <summary>
    /// Goes through the element for the three lessons that have one, so a changed element icon
    /// changes here as well. The way there and back is not even for all: EL_SUPPORT has the icon
    /// "support", but its Lesson is MAX, whose icon is "star".
    /// </summary>
    public static string Icon(this StaffExpType lesson) =>
        lesson switch
        {
            StaffExpType.VOCAL_EXP => ElementType.EL_VOCAL.Icon(),
            StaffExpType.DANCER_EXP => ElementType.EL_DANCE.Icon(),
            StaffExpType.SESSION_EXP => ElementType.EL_SESSION.Icon(),
            StaffExpType.SKILL_EXP => "wand",
            StaffExpType.LOVE_EXP => "heart",
            _ => "star",
        };

    /// <summary>
    /// Matches by text, not by enum value: the first default set whose name equals the lesson's
    /// table text gives the colour. If no name fits, Find returns null and SoftInk is used without
    /// any error, so the names of the sets and the table texts have to change together.
    /// </summary>
    public static SKColor Color(this StaffExpType lesson) =>
        Array.Find(Theme.ColorSets.Default, set => set.Name == TableTexts<StaffExpType>.TextOf(lesson))?.ColorTint
        ?? Theme.SoftInk;

    /// <summary>A currency that nobody pays with has a warning.</summary>
    public static (string Icon, SKColor Color) Look(this AssetType currency) =>
        currency switch
        {
            AssetType.Cash => ("gem", Theme.Gem),
            AssetType.ChargedCash => ("gem", Theme.Violet),
            AssetType.Gold => ("G", Theme.Gold),
            AssetType.PeakPoint => ("flag", Theme.Elements.Session),
            AssetType.SocialPoint => ("heart", Theme.Pink),
            AssetType.GachaAssetNormal or AssetType.GachaAssetSuper => ("gift", Theme.Good),
            _ => ("warn", Theme.Bad),
        };

    public static SKColor Color(this GachaGradeType castings) =>
        castings switch
        {
            GachaGradeType.Legend => Theme.Castings.Legend,
            GachaGradeType.Super => Theme.Castings.Super,
            GachaGradeType.PickUp => Theme.Pink,
            _ => Theme.Castings.Normal,
        };

    /// <summary>
    /// SD_NORMAL and its three numbered kinds share a colour, so the colour alone doesn't tell them
    /// apart.
    /// </summary>
    public static SKColor Color(this StageDifficulty difficulty) =>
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
            _ => Theme.SoftInk,
        };
}
