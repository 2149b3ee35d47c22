using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The rarity of a star.</summary>
[TypeConverter(typeof(RarityTypeConverter)), TableTexts(unknownValue: RarityType.MAX_RARITY_TYPE)]
public enum RarityType
{
    [Text("NORMAL")] RT_NORMAL,
    [Text("RARE")] RT_RARE,
    [Text("SUPERRARE")] RT_SUPERRARE,
    [Text("NONE")] MAX_RARITY_TYPE,
}

public sealed class RarityTypeConverter : TableTextConverter<RarityType>;

/// <summary>The specialty of a star, usually a kind of note.</summary>
[TypeConverter(typeof(PropertyTypeConverter)), TableTexts(unknownValue: PropertyType.Support, IsReadOnly = true)]
public enum PropertyType
{
    [Text("TAP")] Tap,
    [Text("LONG")] Long,
    [Text("SLIDE")] Slide,
    [Text("FLICK")] Flick,
    [Text("BALANCE")] Balance,
    [Text("HEALTH")] Health,
    [Text("SUPPORT")] Support,
    MaxPropertyType,
}

public sealed class PropertyTypeConverter : TableTextConverter<PropertyType>;

/// <summary>The classes of teachers, and those that players reach with their score in a song.</summary>
[TypeConverter(typeof(ClassTypeConverter)), TableTexts(unknownValue: ClassType.MaxClassType)]
public enum ClassType
{
    [Text("C")] ClassC,
    [Text("B")] ClassB,
    [Text("A")] ClassA,
    [Text("S")] ClassS,
    [Text("SS")] ClassSS,
    MaxClassType,
}

public sealed class ClassTypeConverter : TableTextConverter<ClassType>;

/// <summary>The kinds of notes for which stars have a value.</summary>
[TypeConverter(typeof(StatTypeConverter)), TableTexts(unknownValue: StatType.MaxStatType)]
public enum StatType
{
    [Text("NONE_NOTE")] None,
    [Text("TAP_NOTE")] TapNote,
    [Text("LONG_NOTE")] LongNote,
    [Text("SLIDE_NOTE")] SlideNote,
    [Text("FLICK_NOTE")] FlickNote,
    MaxStatType,
}

public sealed class StatTypeConverter : TableTextConverter<StatType>;

/// <summary>What an additional value improves.</summary>
[TypeConverter(typeof(SubStatTypeConverter)), TableTexts(unknownValue: SubStatType.MaxSubStatType, IsReadOnly = true)]
public enum SubStatType
{
    [Text("TAP_NOTE")] TapNote,
    [Text("LONG_NOTE")] LongNote,
    [Text("SLIDE_NOTE")] SlideNote,
    [Text("FLICK_NOTE")] FlickNote,
    [Text("STARTSCORE_STORY")] StartScoreStory,
    [Text("STARTSCORE_PVP")] StartScorePvp,
    [Text("STARTLEADERGAUGE")] StartLeaderGauge,
    [Text("ADDITIONAL_GOLD")] AdditionalGold,
    [Text("ADDITIONAL_STAREXP")] AdditionalStarExp,
    MaxSubStatType,
}
// csharpier-ignore-end

public sealed class SubStatTypeConverter : TableTextConverter<SubStatType>;
