namespace Velmora.Content.Tables;

/// <summary>Each script has files of its own, so that no rule can name their columns.</summary>
partial class TableCheck
{
    const string Moods = "character/character_scenario_expression", Scenes = "../pictures/scenes.path", Textures = "Textures/";

    void CheckScripts()
    {
        foreach (var script in Tables("Scenario/Sequence"))
        {
            var lines = script.Replace("Sequence", "Talk_cn").Replace("_seq", "_script") + ".KEY";
            foreach (var step in Rows(script))
                if (step["ACTION"] == "PLAY_TALK") Demand(script, step, "PARAM_2", lines);
                else if (step["ACTION"] == "OPEN_POPUP") Demand(script, step, "PARAM_1", Popups);
                else if (step["ACTION"] == "SHOW_BACKGROUND") Demand(script, step, "PARAM_2", Scenes, step["PARAM_2"].Replace(Textures, ""));
        }

        var moods = Rows(Moods).Select(row => (row["character_id"], row["expression"])).ToHashSet();
        foreach (var script in Tables("Scenario/Talk_cn").Concat(Tables("Adventure/Talk_cn")))
            foreach (var line in Rows(script))
                if (line["CHARACTER_ID"] != "0" && !moods.Contains((line["CHARACTER_ID"], line["TENSION"])))
                    findings.Add($"{script}, row {line.Line}, TENSION: star {line["CHARACTER_ID"]} has no mood '{line["TENSION"]}'");
    }
}
