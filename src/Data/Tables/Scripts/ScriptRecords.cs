using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>A script of a story or a tutorial.</summary>
public sealed class ScenarioInfo
{
    [CsvColumn("SCENARIO_NO")] public int ScenarioNo { get; set; }
    [CsvColumn("RESOURCE_KEY")] public string ResourceKey { get; set; } = "";
    [CsvColumn("TRIGGER_KEY")] public string TriggerKey { get; set; } = "";
    [CsvColumn("TRIGGER_PARAM1")] public int TriggerParam1 { get; set; }
    [CsvColumn("TRIGGER_PARAM2")] public int TriggerParam2 { get; set; }
}

/// <summary>One step of a script: a command and its parameters.</summary>
public sealed class SequenceInfo
{
    [CsvColumn("ACTION")] public string Action { get; set; } = "";
    [CsvColumn("PARAM_1")] public string Param1 { get; set; } = "";
    [CsvColumn("PARAM_2")] public string Param2 { get; set; } = "";
    [CsvColumn("PARAM_3")] public string Param3 { get; set; } = "";
}

/// <summary>One spoken line of a script.</summary>
public sealed class TalkInfo
{
    [CsvColumn("TAB")] public string Tab { get; set; } = "";
    [CsvColumn("KEY")] public int Key { get; set; }
    [CsvColumn("CHAR_PREFAB")] public string TemplatePath { get; set; } = "";
    [CsvColumn("CHAR_PREFAB_INDEX")] public int Position { get; set; }
    [CsvColumn("CHARACTER_ID")] public int CharacterId { get; set; }
    [CsvColumn("CHARACTER_AWAKEN")] public CustomBoolean IsAwaken { get; set; }
    [CsvColumn("TENSION")] public string Tension { get; set; } = "";
    [CsvColumn("NAME")] public string Name { get; set; } = "";
    [CsvColumn("CONTEXT")] public string Context { get; set; } = "";
    [CsvColumn("DIRECTION_PREFAB")] public string DirectionTemplate { get; set; } = "";
}

/// <summary>A theater scene: a short dialogue between up to four stars.</summary>
public sealed class TheaterBase
{
    [CsvColumn("theater_id")] public int TheaterId { get; set; }
    [CsvColumn("script_name")] public string ScriptName { get; set; } = "";
    [CsvColumn("background")] public string Background { get; set; } = "";
    [CsvList("character", 4)] public int[] Characters { get; set; } = [];
    [CsvColumn("music")] public string Music { get; set; } = "";
}

/// <summary>One line of a theater scene, with the positions of the stars and the screen effects.</summary>
public sealed class TheaterScript
{
    [CsvColumn("speaker")] public int Speaker { get; set; }
    [CsvColumn("name")] public string Name { get; set; } = "";
    [CsvColumn("talk")] public string Talk { get; set; } = "";
    [CsvList("layer", 4)] public int[] Layers { get; set; } = [];
    [CsvList("position", 4)] public int[] Positions { get; set; } = [];
    [CsvList("rotation", 4)] public float[] Rotations { get; set; } = [];
    [CsvColumn("efx_shake")] public CustomBoolean EFX_Shake { get; set; }
    [CsvColumn("efx_flash")] public CustomBoolean EFX_Flash { get; set; }
    [CsvColumn("efx_whiteout")] public CustomBoolean EFX_WhiteOut { get; set; }
    [CsvColumn("efx_blackout")] public CustomBoolean EFX_BlackOut { get; set; }
    [CsvColumn("efx_init")] public CustomBoolean EFX_Init { get; set; }
    [CsvColumn("sfx")] public string SFXName { get; set; } = "";
}
// csharpier-ignore-end
