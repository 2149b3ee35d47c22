/*
 * Defines the pages, classes and specialties of castings, each with the texts that stand for its
 * values in the tables. The converters have no code of their own; they are the link between an
 * enum and the shared text conversion. The last value of each enum has no text and stands for an
 * unknown one.
 */
using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The pages of the casting screen.</summary>
[TypeConverter(typeof(GachaUITypeConverter)), TableTexts(unknownValue: GachaUIType.END, IsReadOnly = true)]
public enum GachaUIType
{
    [Text("CASTING")] CASTING,
    [Text("BONUS")] BONUS,
    [Text("STAR_SCOUT")] STAR_SCOUT,
    [Text("TICKET_SCOUT")] TICKET_SCOUT,
    [Text("STAFF_SCOUT")] STAFF_SCOUT,
    END,
}

public sealed class GachaUITypeConverter : TableTextConverter<GachaUIType>;

/// <summary>The classes of castings, by which a page can be filtered.</summary>
[TypeConverter(typeof(GachaGradeTypeConverter)), TableTexts(unknownValue: GachaGradeType.Max, Case = LetterCase.Upper)]
public enum GachaGradeType
{
    [Text("LEGEND")] Legend,
    [Text("SUPER")] Super,
    [Text("NORMAL")] Normal,
    [Text("PICKUP")] PickUp,
    [Text("TYPE")] Type,
    /// <summary>
    /// Has two roles: the value for an unknown class, and the filter that selects the entries of
    /// all classes. It isn't the enum's default, which is Legend, so code that wants no filter must
    /// pass it explicitly.
    /// </summary>
    Max,
}

public sealed class GachaGradeTypeConverter : TableTextConverter<GachaGradeType>;

/// <summary>The specialty of the stars in a casting.</summary>
[TypeConverter(typeof(GachaPropertyTypeConverter)), TableTexts(unknownValue: GachaPropertyType.Max, Case = LetterCase.Upper)]
public enum GachaPropertyType
{
    [Text("EXP")] Exp,
    [Text("SKILL")] Skill,
    [Text("ATTRIBUTE")] Attribute,
    [Text("TAP")] Tap,
    [Text("LONG")] Long,
    [Text("SLIDE")] Slide,
    [Text("FLICK")] Flick,
    Max,
}
// csharpier-ignore-end

public sealed class GachaPropertyTypeConverter : TableTextConverter<GachaPropertyType>;
