using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>How precisely the notes must be hit in the next play.</summary>
public sealed class GetJudgementResponse
{
    [JsonPropertyName("judgementList")] public List<StageJudgement> JudgementList { get; set; } = [];
}

/// <summary>A deck. The ID of an empty slot is 0.</summary>
[SnakeCase]
public class GetCharacterDeckInfoResponse
{
    [JsonPropertyName("character_inven_id_1")] public int CharacterInvenId1 { get; set; }
    [JsonPropertyName("character_inven_id_2")] public int CharacterInvenId2 { get; set; }
    [JsonPropertyName("character_inven_id_3")] public int CharacterInvenId3 { get; set; }
    [JsonPropertyName("character_inven_id_4")] public int CharacterInvenId4 { get; set; }

    /// <summary>The slot of the leader, counted from 1. Any other value means that there is none.</summary>
    public int LeaderCharacter { get; set; }
    public int HpRate { get; set; }
}

/// <summary>The decks that the player has saved as presets.</summary>
[SnakeCase]
public sealed class GetPresetListResponse
{
    public List<PresetInfo> PresetList { get; set; } = [];
}

/// <summary>A deck that the player has saved under a name.</summary>
public sealed class PresetInfo : GetCharacterDeckInfoResponse
{
    /// <summary>The number of the preset, counted from 1.</summary>
    [JsonPropertyName("sequence")] public int PresetId { get; set; }
    [JsonPropertyName("name")] public string PresetName { get; set; } = "";
}
// csharpier-ignore-end
