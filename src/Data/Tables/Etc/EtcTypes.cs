using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start

/// <summary>What a picture shows.</summary>
[TypeConverter(typeof(IconTypeConverter)), TableTexts(IconType.MaxIconType, Case = LetterCase.Lower, IsReadOnly = true)]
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

/// <summary>The sizes of such pictures.</summary>
[TypeConverter(typeof(IconSizeTypeConverter)), TableTexts(IconSizeType.MaxIconSizeType, IsReadOnly = true)]
public enum IconSizeType
{
    [Text("small")] Small,
    [Text("normal")] Normal,
    [Text("big")] Big,
    MaxIconSizeType,
}
// csharpier-ignore-end

public sealed class IconSizeTypeConverter : TableTextConverter<IconSizeType>;

/// <summary>What a player must have reached to open a part of the game.</summary>
public enum ConditionType
{
    CT_Level,
    CT_ClearCount,
    CT_ClearStoryEpisodeNo,
    CT_QuickPlayMissionCompleteSongId,
    CT_Max,
}
