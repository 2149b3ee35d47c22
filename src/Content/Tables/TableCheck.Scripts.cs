using System.Globalization;

namespace Velmora.Content.Tables;

/// <summary>Each script has files of its own, so that no rule can name their columns.</summary>
partial class TableCheck
{
    const string Moods = "character/character_scenario_expression", Scenes = "../pictures/scenes.path", Textures = "Textures/";

    const string Whole = "whole number", Seconds = "number", Any = "";

    const string
        Calls = "WAIT_INTRO_END GO_TO_PLAY WAIT_RESULT NICKNAME DECK_CLEAR DECK_SET SHOW_BOSS_SEQ SHOW_ME WAIT_SELECT_SONG",
        Messages = "CONTENTS_COMPLETE INGAME_CLEAR_RESULT",
        Lessons = "Prefabs/IngameTutorial/LessonTap Prefabs/IngameTutorial/LessonLong Prefabs/IngameTutorial/LessonFlick",
        Sides = "1 2 3 4 5 6 7 8",
        Sources = "texture video";

    /// <summary>All steps, and what their cells must hold: a number, one of some words, or a cell of another column.</summary>
    static readonly Dictionary<string, string[]> Actions = new()
    {
        ["CALL"] = [Calls], ["BREAK"] = [], ["CHECK_POINT"] = [Whole],
        ["WAIT_FOR_CLICK"] = [], ["WAIT_FOR_SECOND"] = [Seconds], ["WAIT_FOR_SECOND_OR_CLICK"] = [Seconds], ["WAIT_FOR_END_OF_FRAME"] = [],
        ["WAIT_FOR_SCENE"] = [Whole], ["WAIT_FOR_POPUP"] = [Any], ["WAIT_FOR_MESSAGE"] = [Messages], ["GO_SCENE"] = [Whole], ["CLEAR_SCENE_WHITELIST"] = [],
        ["PLAY_INGAME"] = [], ["SETUP_DUMMY_DECK"] = [Any, Any], ["PLAY_INGAME_TUTORIAL"] = [Lessons],
        ["PLAY_TALK"] = [Whole, Lines], ["CLOSE"] = [], ["END_TALK"] = [], ["FADE_CLOSE"] = [],
        ["START_SUB"] = [], ["END_SUB"] = [], ["PLAY_SUB_TEXT"] = [Whole, Lines, Seconds],
        ["SHOW_BACKGROUND"] = [Sources, Any, Any], ["HIDE_BACKGROUND"] = [], ["HIDE_AND_DESTROY_BACKGROUND"] = [], ["SET_BACKGROUND_TO_WHITE"] = [], ["SET_BACKGROUND_TO_DEFAULT"] = [],
        ["LOAD_PREFAB"] = [Any, Any], ["LOAD_PREFAB_ATTACH"] = [Any, Any, Any], ["LOAD_PREFAB_SET_POSITION"] = [Any, Any, Any], ["SET_PREFAB_ANIMATION"] = [Any, Any], ["UNLOAD_PREFAB"] = [Any],
        ["CLEAR_RESOURCE"] = [], ["SHOW_GAMEOBJECT"] = [Any], ["HIDE_GAMEOBJECT"] = [Any],
        ["OPEN_POPUP"] = [Popups], ["OPEN_UNLOCKPOPUP"] = [Popups, Any], ["PLAY_BGM"] = [Any, Any], ["STOP_BGM"] = [], ["FADE_OUT_BGM"] = [Seconds],
        ["BUTTON_MARK"] = [Any, Sides, Any], ["BUTTON_MARK_2"] = [Any, Any, Any], ["LOCK_BUTTON"] = [Any], ["UNLOCK_BUTTON"] = [Any],
        ["SHOW_DUDE_GUIDE_LEFT"] = [Any, Texts], ["SHOW_DUDE_GUIDE_RIGHT"] = [Any, Texts], ["SHOW_DUDE_GUIDE_TOP"] = [Any, Texts], ["SHOW_DUDE_GUIDE_BOTTOM"] = [Any, Texts],
    };

    void CheckScripts()
    {
        foreach (var script in Tables("Scenario/Sequence"))
            foreach (var step in Rows(script))
            {
                var action = step["ACTION"];
                if (action.StartsWith('#')) continue;
                if (!Actions.TryGetValue(action, out var cells)) findings.Add($"{script}, row {step.Line}, ACTION: no step is called '{action}'");
                else for (int i = 0; i < cells.Length; i++) CheckCell(script, step, $"PARAM_{i + 1}", cells[i]);
                if (action == "SHOW_BACKGROUND" && step["PARAM_1"] == "texture") Demand(script, step, "PARAM_2", Scenes, step["PARAM_2"].Replace(Textures, ""));
            }

        var moods = Rows(Moods).Select(row => (row["character_id"], row["expression"])).ToHashSet();
        foreach (var script in Tables("Scenario/Talk_cn").Concat(Tables("Adventure/Talk_cn")))
            foreach (var line in Rows(script))
                if (line["CHARACTER_ID"] != "0" && !moods.Contains((line["CHARACTER_ID"], line["TENSION"])))
                    findings.Add($"{script}, row {line.Line}, TENSION: star {line["CHARACTER_ID"]} has no mood '{line["TENSION"]}'");
    }

    void CheckCell(string script, Sheet.Row step, string column, string holds)
    {
        var cell = step[column];
        if (holds == Lines) Demand(script, step, column, script.Replace("Sequence", "Talk_cn").Replace("_seq", "_script") + ".KEY");
        else if (holds is Popups or Texts) Demand(script, step, column, holds);
        else if (holds == Whole ? !int.TryParse(cell, out _) : holds == Seconds ? !float.TryParse(cell, CultureInfo.InvariantCulture, out _) : holds != Any && !holds.Split(' ').Contains(cell))
            findings.Add($"{script}, row {step.Line}, {column}: '{cell}' is no {(holds is Whole or Seconds ? holds : $"word for {step["ACTION"]}")}");
    }
}
