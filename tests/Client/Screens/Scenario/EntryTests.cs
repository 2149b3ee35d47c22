using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>How the rest of the game starts scripts, and hears of their end.</summary>
public sealed class EntryTests : IDisposable
{
    readonly ScenarioWorld world = new();

    public EntryTests() => ScenarioEntries.Connect();

    public void Dispose() => world.Dispose();

    /// <summary>Each moment of a stage has variants, of which one is told, in the order of its keys.</summary>
    [Theory]
    [InlineData(5, AdventureStageType.Rival, AdventureTalkType.Normal, "1 2|5|7")]
    [InlineData(5, AdventureStageType.Rival, AdventureTalkType.Run, "3")]
    [InlineData(90, AdventureStageType.Legend, AdventureTalkType.Die, "9")]
    [InlineData(6, AdventureStageType.Rival, AdventureTalkType.Normal, "")]
    public void One_variant_of_a_talk_is_told(
        int stage,
        AdventureStageType type,
        AdventureTalkType moment,
        string variants
    )
    {
        TalkInfo[] lines =
        [
            .. "S3_R5_1=2 S3_R5_1=1 S3_RD5_1=3 S3_R55_1=4 S3_R5_2=5 S3_R5_3=7 S3_LF0_1=9"
                .Split(' ')
                .Select(static line => new TalkInfo { Tab = line[..^2], Key = line[^1] - '0' }),
        ];
        var told = Enumerable
            .Range(0, 60)
            .Select(_ =>
                string.Join(
                    ' ',
                    ScenarioPlayer
                        .ChooseTalk(new(3, stage, type, moment), type == AdventureStageType.Legend ? "L" : "R", lines)
                        .Select(static line => line.Key)
                )
            );
        Assert.Equal(variants, string.Join('|', told.Distinct().Order()));
    }

    [Fact]
    public void An_adventure_goes_on_also_where_nobody_talks()
    {
        int ended = 0;
        new AdventureTalkPlayProcessor().StartTalk(
            1,
            5,
            AdventureStageType.Normal,
            AdventureTalkType.Run,
            () => ended++
        );
        world.Pass();
        Assert.Equal((1, false), (ended, ScenarioPlayer.IsOpen));
    }

    /// <summary>Who leaves a lesson gets it again; a screen without one leaves no player behind.</summary>
    [Fact]
    public void A_lesson_counts_once_it_was_seen_to_its_end()
    {
        world.Write(
            "Scenario/Sequence/tutorial_quickplay_seq.csv",
            "ACTION,PARAM_1,PARAM_2,PARAM_3",
            "WAIT_FOR_MESSAGE,GO"
        );
        OutGameTutorialProcessor lessons = new();
        lessons.StartOutGameTutorial(4);
        Assert.False(ScenarioPlayer.IsOpen);
        foreach (bool isSeen in (bool[])[false, true])
        {
            lessons.StartOutGameTutorial(36);
            world.Pass(0.2);
            if (isSeen)
                ScenarioPlayer.Inst!.SendScenarioMessage("GO");
            else
                ScenarioPlayer.Inst!.CancelSequence();
            world.Pass();
            Assert.False(ScenarioPlayer.IsOpen);
        }
        lessons.StartOutGameTutorial(36);
        Assert.False(ScenarioPlayer.IsOpen);
    }

    [Theory]
    [InlineData(true, "scene 39")]
    [InlineData(false, "scene 43")]
    public void A_quest_leads_on_from_its_story(bool isSeen, string scene)
    {
        world.Write("Scenario/Sequence/story_1_2_seq.csv", "ACTION,PARAM_1,PARAM_2,PARAM_3", "WAIT_FOR_MESSAGE,GO");
        world.Write(
            "Scenario/Talk_cn/story_1_2_script.csv",
            "TAB,KEY,CHAR_PREFAB,CHAR_PREFAB_INDEX,CHARACTER_ID,CHARACTER_AWAKEN,TENSION,NAME,CONTEXT,DIRECTION_PREFAB"
        );
        new MainQuestPlayProcessor(world.Player.MainQuestManager).StartMainQuest(2);
        world.Pass(0.2);
        if (isSeen)
            ScenarioPlayer.Inst!.SendScenarioMessage("GO");
        else
            ScenarioPlayer.Inst!.CancelSequence();
        world.Pass();
        Assert.Equal([scene], world.Front.Shown);
    }

    /// <summary>The back key leaves a script, and goes back only if that leads nowhere itself.</summary>
    [Theory]
    [InlineData(true, 39)]
    [InlineData(false, 4)]
    public void The_way_back_ends_where_the_script_leads(bool leadsOn, int scene)
    {
        world.Play("WAIT_FOR_MESSAGE,NOBODY");
        world.Pass(0.2);
        if (leadsOn)
            ScenarioPlayer.Inst!.OnSequenceCancelEvent.Add(static () =>
                ((SceneHost)SceneManager.GetCurrentScene()!).OpenScene(39)
            );
        Keys.Press(Key.Escape);
        Keys.Release(Key.Escape);
        world.Pass(4);
        Assert.Equal((scene, false), (SceneManager.CurrentSceneId, ScenarioPlayer.IsOpen));
    }

    /// <summary>A play that can't begin doesn't leave the story waiting for it.</summary>
    [Theory]
    [InlineData(""" "result":{"status":true,"pattern_url":["http://localhost/chart"]} """, "", "scene 7")]
    [InlineData(""" "result":{"status":false,"pattern_url":[]} """, "left", "")]
    [InlineData(""" "error":{"code":"SVC.00001","message":"No."} """, "left", "")]
    public void A_story_waits_only_for_a_play_that_comes(string answer, string told, string scene)
    {
        world.Answer = answer;
        world.Play(world.Player.MainQuestManager.GetMainQuestData(1), "PLAY_INGAME", "WAIT_FOR_SCENE,4");
        world.Pass();
        if (scene == "" && world.Told.Count == 0)
            world.Front.Press();
        world.Pass();
        Assert.Equal(
            (told, scene),
            (string.Join(", ", world.Told), world.Front.Shown.Find(static shown => shown.StartsWith("scene")) ?? "")
        );
    }
}
