using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// csharpier-ignore-start

/// <summary>How exactly notes must be hit in the coming play.</summary>
public sealed class GetJudgementResponse
{
    [JsonPropertyName("judgementList")] public List<StageJudgement>? JudgementList { get; set; }
}

/// <summary>A deck: the star of each slot, 0 for none, and the slot that leads, from 1.</summary>
[SnakeCase]
public class GetCharacterDeckInfoResponse
{
    [JsonPropertyName("character_inven_id_1")] public int CharacterInvenId1 { get; set; }
    [JsonPropertyName("character_inven_id_2")] public int CharacterInvenId2 { get; set; }
    [JsonPropertyName("character_inven_id_3")] public int CharacterInvenId3 { get; set; }
    [JsonPropertyName("character_inven_id_4")] public int CharacterInvenId4 { get; set; }
    public int LeaderCharacter { get; set; }
    public int HpRate { get; set; }
}

/// <summary>The decks that the player has put aside.</summary>
[SnakeCase]
public sealed class GetPresetListResponse
{
    public List<PresetInfo>? PresetList { get; set; }
}

/// <summary>One of them, counted from 1.</summary>
public sealed class PresetInfo : GetCharacterDeckInfoResponse
{
    [JsonPropertyName("sequence")] public int PresetId { get; set; }
    [JsonPropertyName("name")] public string? PresetName { get; set; }
}
// csharpier-ignore-end
