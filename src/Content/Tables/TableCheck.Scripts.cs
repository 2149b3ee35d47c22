using System.Globalization;
using Velmora.Content.Films;

namespace Velmora.Content.Tables;

// Checks the scripts of the stories. Each script has its own files, so the rules for columns can't cover them.
partial class TableCheck
{
    const string Expressions = "character/character_scenario_expression";
    const string Scenes = "../pictures/scenes.path";
    const string Textures = "Textures/";

    /// <summary>
    /// The commands of scripts, and the types of their parameters. Parameters with "?" are optional; all further cells
    /// must be empty.
    /// </summary>
    static readonly Dictionary<string, string> commandParameters = new()
    {
        ["BREAK"] = "",
        ["CHECK_POINT"] = "integer",
        ["CALL"] = "call",
        ["GO_SCENE"] = "integer",
        ["CLEAR_SCENE_WHITELIST"] = "",
        ["WAIT_FOR_CLICK"] = "",
        ["WAIT_FOR_SECOND"] = "duration",
        ["WAIT_FOR_SECOND_OR_CLICK"] = "duration",
        ["WAIT_FOR_END_OF_FRAME"] = "",
        ["WAIT_FOR_SCENE"] = "integer",
        ["WAIT_FOR_POPUP"] = "text",
        ["WAIT_FOR_MESSAGE"] = "message",
        ["PLAY_INGAME"] = "",
        ["SETUP_DUMMY_DECK"] = "text? text? level?",
        ["PLAY_INGAME_TUTORIAL"] = "template",
        ["PLAY_TALK"] = "integer line",
        ["END_TALK"] = "",
        ["CLOSE"] = "",
        ["FADE_CLOSE"] = "",
        ["START_SUB"] = "",
        ["PLAY_SUB_TEXT"] = "integer line duration",
        ["END_SUB"] = "",
        ["SHOW_BACKGROUND"] = "source text integer?",
        ["HIDE_BACKGROUND"] = "",
        ["HIDE_AND_DESTROY_BACKGROUND"] = "",
        ["SET_BACKGROUND_TO_WHITE"] = "",
        ["SET_BACKGROUND_TO_DEFAULT"] = "",
        ["LOAD_PREFAB"] = "text template",
        ["LOAD_PREFAB_ATTACH"] = "text template text",
        ["LOAD_PREFAB_SET_POSITION"] = "text template text",
        ["SET_PREFAB_ANIMATION"] = "text text",
        ["UNLOAD_PREFAB"] = "text",
        ["CLEAR_RESOURCE"] = "",
        ["SHOW_GAMEOBJECT"] = "text",
        ["HIDE_GAMEOBJECT"] = "text",
        ["OPEN_POPUP"] = "popup",
        ["OPEN_UNLOCKPOPUP"] = "popup text",
        ["PLAY_BGM"] = "text? music?",
        ["STOP_BGM"] = "",
        ["FADE_OUT_BGM"] = "duration",
        ["BUTTON_MARK"] = "text side text",
        ["BUTTON_MARK_2"] = "text template text",
        ["LOCK_BUTTON"] = "text",
        ["UNLOCK_BUTTON"] = "text",
        ["SHOW_DUDE_GUIDE_LEFT"] = "text textKey",
        ["SHOW_DUDE_GUIDE_RIGHT"] = "text textKey",
        ["SHOW_DUDE_GUIDE_TOP"] = "text textKey",
        ["SHOW_DUDE_GUIDE_BOTTOM"] = "text textKey",
    };

    /// <summary>The allowed values of parameter types that have a fixed list.</summary>
    static readonly Dictionary<string, string[]> allowedValues = new()
    {
        ["call"] =
        [
            "NICKNAME",
            "WAIT_INTRO_END",
            "GO_TO_PLAY",
            "WAIT_RESULT",
            "DECK_CLEAR",
            "DECK_SET",
            "SHOW_BOSS_SEQ",
            "SHOW_ME",
            "WAIT_SELECT_SONG",
        ],
        ["message"] = ["CONTENTS_COMPLETE", "INGAME_CLEAR_RESULT"],
        ["source"] = ["texture", "video"],
        ["level"] = ["INITIAL"],
        ["side"] = ["1", "2", "3", "4", "5", "6", "7", "8"],
        ["template"] =
        [
            "Prefabs/Scenario/TalkCharacter",
            "Prefabs/Scenario/FullCharacter",
            "Prefabs/Scenario/PhoneCharacter",
            "Prefabs/Scenario/EpisodeTitle",
            "Prefabs/Scenario/FallingLanterns",
            "Prefabs/Scenario/Lantern",
            "Prefabs/Scenario/HandLantern",
            "Prefabs/IngameTutorial/LessonTap",
            "Prefabs/IngameTutorial/LessonLong",
            "Prefabs/IngameTutorial/LessonFlick",
            "Prefabs/IngameTutorial/LessonLanes",
            .. Enumerable.Range(1, 8).Select(static side => $"Prefabs/Scenes/Common/Tutorial_PushButtonGuide{side}"),
        ],
    };

    void CheckScripts()
    {
        foreach (var script in GetTables("Scenario/Sequence"))
        foreach (var step in GetRows(script))
            if (!step["ACTION"].StartsWith('#'))
                CheckStep(script, step);

        var expressions = GetRows(Expressions).Select(row => (row["character_id"], row["expression"])).ToHashSet();
        foreach (var script in GetTables("Scenario/Talk_cn").Concat(GetTables("Adventure/Talk_cn")))
        foreach (var line in GetRows(script))
        {
            if (line["CHARACTER_ID"] != "0" && !expressions.Contains((line["CHARACTER_ID"], line["TENSION"])))
                faults.Add(
                    $"{script}, row {line.Line}, TENSION: star {line["CHARACTER_ID"]} has no mood '{line["TENSION"]}'"
                );
            CheckCell(script, line, "CHAR_PREFAB", "template?");
            CheckCell(script, line, "DIRECTION_PREFAB", "template?");
            if (line["CHAR_PREFAB_INDEX"] is not ("" or "0" or "1" or "2"))
                faults.Add(
                    $"{script}, row {line.Line}, CHAR_PREFAB_INDEX: there is no place '{line["CHAR_PREFAB_INDEX"]}'"
                );
        }
    }

    /// <summary>Checks one command of a script and its parameters.</summary>
    void CheckStep(string script, Sheet.Row step)
    {
        if (!commandParameters.TryGetValue(step["ACTION"], out var parameters))
        {
            faults.Add($"{script}, row {step.Line}, ACTION: there is no command '{step["ACTION"]}'");
            return;
        }
        var types = parameters.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        for (int i = 0; i < 3; i++)
            CheckCell(script, step, $"PARAM_{i + 1}", types.ElementAtOrDefault(i) ?? "");
        if (step["ACTION"] != "SHOW_BACKGROUND")
            return;
        if (step["PARAM_1"] == "texture")
            CheckReference(script, step, "PARAM_2", Scenes, step["PARAM_2"].Replace(Textures, ""));
        else if (!FilmMaker.Stories.ContainsKey(Path.ChangeExtension(step["PARAM_2"], null)))
            faults.Add($"{script}, row {step.Line}, PARAM_2: there is no film '{step["PARAM_2"]}'");
    }

    /// <summary>Checks that a cell has a valid value for its type.</summary>
    void CheckCell(string script, Sheet.Row row, string column, string type)
    {
        string cell = row[column];
        if (type.EndsWith('?'))
        {
            if (cell == "")
                return;
            type = type[..^1];
        }
        string? target = type switch
        {
            "line" => script.Replace("Sequence", "Talk_cn").Replace("_seq", "_script") + ".KEY",
            "popup" => Popups,
            "textKey" => Texts,
            _ => null,
        };
        if (cell != "" && target != null)
        {
            CheckReference(script, row, column, target);
            return;
        }
        bool fits = type switch
        {
            "" => cell == "",
            "integer" => int.TryParse(cell, CultureInfo.InvariantCulture, out _),
            "duration" => float.TryParse(cell, CultureInfo.InvariantCulture, out float seconds) && seconds >= 0,
            "music" => IsMusic(cell),
            _ => allowedValues.TryGetValue(type, out var allowed) ? allowed.Contains(cell) : cell != "",
        };
        if (fits)
            return;
        string fault = type == "" ? "one cell too many" : $"not a valid {type}";
        faults.Add($"{script}, row {row.Line}, {column}: '{cell}' is {fault}");
    }

    /// <summary>Whether there is a score for a piece of music.</summary>
    bool IsMusic(string name)
    {
        var music = Path.Combine(folder, "../sounds/music");
        return Directory.EnumerateFiles(music, $"{name.ToLowerInvariant()}.txt", SearchOption.AllDirectories).Any();
    }
}
