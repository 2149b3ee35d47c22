/*
 * Lists the codes that group songs by country; Common and Tutorial stand beside the real
 * countries, and Max is the value for texts that aren't listed.
 */
using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The countries in which songs are available.</summary>
[TypeConverter(typeof(SongCountryCodeConverter)), TableTexts(unknownValue: SongCountryCode.Max, Case = LetterCase.Upper)]
public enum SongCountryCode
{
    [Text("COMMON")] Common,
    [Text("EN")] En,
    [Text("KR")] Kr,
    [Text("TW")] Tw,
    [Text("CN")] Cn,
    [Text("TUTORIAL")] Tutorial,
    Max,
}
// csharpier-ignore-end

public sealed class SongCountryCodeConverter : TableTextConverter<SongCountryCode>;
