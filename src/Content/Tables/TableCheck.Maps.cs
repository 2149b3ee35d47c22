namespace Velmora.Content.Tables;

// Checks the maps of the adventures: each place needs a stage, and each path must lead to another place on the map.
partial class TableCheck
{
    const string Maps = "Adventure/Map";
    const string Stages = "Adventure/vl2_bt_adventure_stage";

    void CheckMaps()
    {
        foreach (var map in GetTables(Maps))
        {
            string season = map[(map.LastIndexOf("_s", StringComparison.Ordinal) + 2)..];
            var stages = GetRows(Stages)
                .Where(stage => stage["season_id"] == season)
                .Select(static stage => stage["stage_id"])
                .ToHashSet();
            var places = new HashSet<string>();
            foreach (var place in GetRows(map))
            {
                if (!stages.Contains(place["stage_id"]))
                    faults.Add($"{map}, row {place.Line}: season {season} has no stage '{place["stage_id"]}'");
                if (!places.Add(place["stage_id"]))
                    faults.Add($"{map}, row {place.Line}: the stage '{place["stage_id"]}' is there twice");
            }
            foreach (var place in GetRows(map))
            foreach (var linked in place["linked_stage_id"].Split('|', StringSplitOptions.RemoveEmptyEntries))
                if (!places.Contains(linked))
                    faults.Add($"{map}, row {place.Line}: the link to '{linked}' leads nowhere");
        }
    }
}
