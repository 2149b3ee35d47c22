using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The difficulty of a chart. SD_SC is the hidden chart of a song.</summary>
[TypeConverter(typeof(StageDifficultyConverter)), TableTexts(unknownValue: StageDifficulty.SD_NONE, Case = LetterCase.Upper)]
public enum StageDifficulty
{
    [Text("NONE")] SD_NONE,
    [Text("EASY")] SD_EASY,
    [Text("NORMAL")] SD_NORMAL,
    [Text("HARD")] SD_HARD,
    [Text("EXPERT")] SD_EXPERT,
    [Text("NORMAL1")] SD_NORMAL1,
    [Text("NORMAL2")] SD_NORMAL2,
    [Text("NORMAL3")] SD_NORMAL3,
    [Text("SC")] SD_SC,
    MAX_STAGE_DIFFICULTY,
}
// csharpier-ignore-end

public sealed class StageDifficultyConverter : TableTextConverter<StageDifficulty>
{
    /// <summary>Returns the text for players, which doesn't reveal the hidden chart.</summary>
    public override string DoConvertTo(StageDifficulty value) =>
        value == StageDifficulty.SD_SC ? "??????" : ToDescriptionString(value);

    /// <summary>Returns the table text, also for the hidden chart.</summary>
    public static string ToDescriptionString(StageDifficulty value) => TableTexts<StageDifficulty>.Format(value);
}

// csharpier-ignore-start
/// <summary>What the player can't use in a stage.</summary>
[TypeConverter(typeof(HandicapTypeConverter)), TableTexts(unknownValue: HandicapType.NONE, Case = LetterCase.Lower)]
public enum HandicapType
{
    [Text("")] NONE,
    [Text("leaderskill")] LEADERSKILL,
    [Text("skill")] SKILL,
    [Text("perfectplus")] PERFECTPLUS,
}
// csharpier-ignore-end

public sealed class HandicapTypeConverter : TableTextConverter<HandicapType>;

/// <summary>The goals of songs' missions.</summary>
public enum QuickPlaySongMissionGoalType
{
    CLEAR,
    SSRANK,
    ALLCOMBO,
    PERFECT,
    FIRSTPLAY,
    BRANK,
    ARANK,
    SRANK,
    HIGHSCORE,
    SCOREMORE,
    MAX,
}
