namespace Velmora;

/// <summary>Finds the files of sounds by their keys. The name of most files is their key in lower case.</summary>
public static class SoundFiles
{
    const string MusicPrefix = "BGM_";
    const string EffectPrefix = "SFX_";

    /// <summary>The file names that differ from their keys.</summary>
    static readonly Dictionary<eSoundList, string> specialNames = new()
    {
        [eSoundList.BGM_Story01] = "Scenario/bgm_story01",
        [eSoundList.BGM_Story02] = "Scenario/bgm_story02",
        [eSoundList.BGM_Story04] = "Scenario/bgm_story04",
        [eSoundList.BGM_Story06] = "Scenario/bgm_story06",
        [eSoundList.BGM_Theater01] = "Theater/bgm_theater01",
        [eSoundList.BGM_Adventure_Main01] = "Adventure/bgm_adventure_main01",
        [eSoundList.SFX_Note_def_1] = "sfx_note_def_01",
        [eSoundList.SFX_Game_LineChange] = "sfx_game_change",
        [eSoundList.SFX_Buy_Cash] = "sfx_buy_cash_01",
        [eSoundList.SFX_Training_Effect] = "sfx_trainning_effect",
        [eSoundList.SFX_Training_Success] = "sfx_trainning_success",
        [eSoundList.SFX_Star_Awake] = "sfx_awake",
        [eSoundList.SFX_Whisper] = "sfx_whisper_01",
        [eSoundList.SFX_Adv_Char_Appear] = "sfx_adventure_char_appear",
        [eSoundList.SFX_Adv_Char_Disappear] = "sfx_adventure_char_disappear",
        [eSoundList.SFX_Adv_Char_Move_1] = "sfx_adventure_char_move_1",
        [eSoundList.SFX_Adv_Char_Move_2] = "sfx_adventure_char_move_2",
        [eSoundList.SFX_Adv_Legend_Clear] = "sfx_adventure_legend_clear",
    };

    /// <summary>The keys of all music.</summary>
    public static IReadOnlyList<eSoundList> Music { get; } = FindKeys(MusicPrefix);

    /// <summary>The keys of all sound effects.</summary>
    public static IReadOnlyList<eSoundList> Effects { get; } = FindKeys(EffectPrefix);

    /// <summary>
    /// Returns the path of a sound below the built-in assets, without its extension. Returns null if the key has no
    /// file.
    /// </summary>
    public static string? Find(eSoundList key)
    {
        string name = key.ToString();
        string file = specialNames.GetValueOrDefault(key) ?? name.ToLowerInvariant();
        if (name.StartsWith(MusicPrefix, StringComparison.Ordinal))
            return $"BGM/{file}";
        return name.StartsWith(EffectPrefix, StringComparison.Ordinal) ? GetEffectPath(file) : null;
    }

    /// <summary>Returns the path of a sound effect below the built-in assets.</summary>
    public static string GetEffectPath(string name) => $"SFX/{name}";

    static eSoundList[] FindKeys(string prefix) =>
        [.. Enum.GetValues<eSoundList>().Where(key => key.ToString().StartsWith(prefix, StringComparison.Ordinal))];
}
