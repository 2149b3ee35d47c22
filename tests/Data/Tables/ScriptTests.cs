using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests tables that are loaded only when they are needed.</summary>
public sealed class ScriptTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly GameHost host = GameHost.CreateForTests(() => Template.Create<RoutineTaskManager>());
    readonly ScenarioTableManager scripts = new("Scenario", "Scenario");

    public ScriptTests()
    {
        TableSource.Current = new(TableFormat.Csv, folder.Path);
        foreach (var script in new[] { "outer", "inner", "lesson" })
            TestTables.Write(folder, $"Scenario/Sequence/{script}_seq", $"ACTION,PARAM_1\nTALK,{script}\nWAIT,1\n");
        foreach (var script in new[] { "outer", "inner" })
            TestTables.Write(folder, $"Scenario/Talk_cn/{script}_script", $"KEY,CONTEXT\n7,This is\\n{script}\n");
    }

    public void Dispose()
    {
        TableSource.Current = null!;
        host.Dispose();
        folder.Dispose();
    }

    string Current =>
        $"{scripts.GetSequenceInfoList().FirstOrDefault()?.Param1} {scripts.GetTalkInfoList().GetValueOrDefault(7)?.Context[8..]}";

    void Run(IEnumerator<object?> loading)
    {
        var routine = Routine.Start(loading);
        for (int i = 0; i < 10 && !routine.IsDone; i++)
            host.Step();
        Assert.True(routine.IsDone);
        // On a slow computer, the routine fails in a later frame, whose errors are only logged.
        if (routine.Error != null)
            throw routine.Error;
    }

    [Fact]
    public void Unloading_a_nested_script_restores_the_outer_one()
    {
        Assert.Equal(" ", Current);
        Run(scripts.LoadScenario("outer"));
        Assert.Equal("This is\nouter", scripts.GetTalkInfoList()[7].Context);
        Run(scripts.LoadScenario("inner"));
        Assert.Equal("inner inner", Current);
        Assert.Throws<TableException>(() => Run(scripts.LoadScenario("missing")));
        Assert.Equal("inner inner", Current);

        scripts.UnloadScenario();
        Assert.Equal("outer outer", Current);
        Run(scripts.CR_LoadSequence("lesson"));
        Assert.Equal("lesson outer", Current);
        scripts.UnloadScenario();
        Assert.Equal("outer ", Current);
        scripts.UnloadScenario();
        scripts.UnloadScenario();
        Assert.Equal(" ", Current);
    }

    [Fact]
    public void The_first_scenario_with_a_key_is_found()
    {
        scripts.With(("Scenario/Scenario", "SCENARIO_NO,RESOURCE_KEY\n2,outer\n1,outer\n"));
        Assert.Equal(2, scripts.GetScenarioInfo("outer")!.ScenarioNo);
        Assert.Null(scripts.GetScenarioInfo("Outer"));
    }

    [Fact]
    public void Loading_a_theater_script_always_calls_back()
    {
        TestTables.Write(folder, "Theater/theater_cn/party", "speaker,talk,position1\n1,Hello,3\n99,Later,0\n");
        var theaters = new VLMTheaterManager().With(
            ("Theater/theater_installation", "theater_id,script_name,character1\n1,party,70\n2,lost,1\n")
        );
        Assert.Equal([70, 0, 0, 0], theaters.GetTheater(1)!.Characters);

        var received = new List<string>();
        foreach (int id in new[] { 1, 2, 3 })
            theaters.LoadTheaterScriptAsync(
                id,
                lines => received.Add($"{id}: {string.Join(' ', lines.Select(line => line.Talk))}")
            );
        host.Step();
        host.Step();
        Assert.Equal(["1: Hello Later", "2: ", "3: "], received);
    }

    [Fact]
    public void The_map_of_a_season_can_be_loaded_and_unloaded()
    {
        var songs = new VLMSongManager();
        var adventure = new VLMAdvantureManager(songs, songs);
        Assert.Empty(adventure.GetSeasonMap());

        TestTables.Write(folder, "Adventure/Map/map_s1", "stage_id,pos,linked_stage_id\n1,\"10,20\",3|5|8\n");
        Run(adventure.CR_LoadSeasonMap(1));
        Assert.Equal([3, 5, 8], Assert.Single(adventure.GetSeasonMap()).LinkedStageIdArr);

        TestTables.Write(folder, "Adventure/Map/map_s2", "stage_id,linked_stage_id\n1,3|x\n");
        Assert.Equal(
            "Adventure/Map/map_s2, stage_id 1: '3|x' is not a valid list of stages",
            Assert.Throws<TableException>(() => Run(adventure.CR_LoadSeasonMap(2))).Message
        );

        adventure.UnloadSeasonMap();
        Assert.Empty(adventure.GetSeasonMap());
    }
}
