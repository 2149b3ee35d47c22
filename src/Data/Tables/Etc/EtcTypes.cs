using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The kinds of things that have an icon.</summary>
[TypeConverter(typeof(IconTypeConverter)), TableTexts(unknownValue: IconType.MaxIconType, Case = LetterCase.Lower, IsReadOnly = true)]
public enum IconType
{
    [Text("item")] Item,
    [Text("asset")] Asset,
    [Text("contents")] Contents,
    [Text("song")] Song,
    [Text("exp")] Exp,
    MaxIconType,
}

public sealed class IconTypeConverter : TableTextConverter<IconType>;

/// <summary>The sizes of icons.</summary>
[TypeConverter(typeof(IconSizeTypeConverter)), TableTexts(unknownValue: IconSizeType.MaxIconSizeType, IsReadOnly = true)]
public enum IconSizeType
{
    [Text("small")] Small,
    [Text("normal")] Normal,
    [Text("big")] Big,
    MaxIconSizeType,
}
// csharpier-ignore-end

public sealed class IconSizeTypeConverter : TableTextConverter<IconSizeType>;

/// <summary>The kinds of conditions that unlock a part of the game.</summary>
public enum ConditionType
{
    CT_Level,
    CT_ClearCount,
    CT_ClearStoryEpisodeNo,
    CT_QuickPlayMissionCompleteSongId,
    CT_Max,
}
