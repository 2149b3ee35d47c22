/*
 * Starts scripts the way the rest of the game does, through the adventure, tutorial and main quest
 * processors, the back key and a server-backed play. A test writes a script if it needs one,
 * triggers the entry point, advances the game by frames and then sends a message or cancels. The
 * outcome is read from a callback count, the fixture's events, the scenes requested from its UI,
 * or the current scene. xUnit creates a new instance for each case, so each one gets its own
 * fixture.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>How other parts of the game start scripts and are notified of their end.</summary>
public sealed class EntryTests : IDisposable
{
    /// <summary>
    /// The initializer runs before the constructor body, so the tables, the player and the first
    /// scene are ready when the launcher connects.
    /// </summary>
    readonly ScenarioFixture fixture = new();

    public EntryTests() => ScenarioLauncher.Connect();

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// There are several variants for each occasion. One of them is played, with its lines in the order of their keys.
    /// </summary>
    [Theory]
    [InlineData(5, AdventureStageType.Rival, AdventureTalkType.Normal, "1 2|5|7")]
    [InlineData(5, AdventureStageType.Rival, AdventureTalkType.Run, "3")]
    [InlineData(90, AdventureStageType.Legend, AdventureTalkType.Die, "9")]
    [InlineData(6, AdventureStageType.Rival, AdventureTalkType.Normal, "")]
    public void One_variant_of_a_dialogue_is_played(
        int stage,
        AdventureStageType type,
        AdventureTalkType occasion,
        string variants
    )
    {
        TalkInfo[] lines =
        [
            .. "S3_R5_1=2 S3_R5_1=1 S3_RD5_1=3 S3_R55_1=4 S3_R5_2=5 S3_R5_3=7 S3_LF0_1=9"
                .Split(' ')
                .Select(static line => new TalkInfo { Tab = line[..^2], Key = line[^1] - '0' }),
        ];
        // The variant is drawn at random, so 60 draws collect all of them. If three variants are
        // equally likely, the chance of missing one is below one in a billion.
        var playedVariants = Enumerable
            .Range(0, 60)
            .Select(_ =>
                string.Join(
                    ' ',
                    ScenarioPlayer
                        .SelectTalk(new(3, stage, type, occasion), type == AdventureStageType.Legend ? "L" : "R", lines)
                        .Select(static line => line.Key)
                )
            );
        // Removing duplicates and sorting makes the result independent of the order of the draws.
        // Without a matching line, all 60 draws are empty strings, which collapse into one and
        // give "".
        Assert.Equal(variants, string.Join('|', playedVariants.Distinct().Order()));
    }

    [Fact]
    public void An_adventure_continues_without_a_dialogue()
    {
        int endCount = 0;
        // The callback has to run exactly once even though nothing is played, because the
        // adventure goes on from there.
        new AdventureTalkPlayProcessor().StartTalk(
            1,
            5,
            AdventureStageType.Normal,
            AdventureTalkType.Run,
            () => endCount++
        );
        fixture.Advance();
        Assert.Equal((1, false), (endCount, ScenarioPlayer.IsOpen));
    }

    /// <summary>
    /// A tutorial that the player has left is played again. A scene without a tutorial leaves no story player behind.
    /// </summary>
    [Fact]
    public void A_tutorial_is_repeated_until_it_was_seen_to_its_end()
    {
        // The waiting row keeps the tutorial open, so the test decides whether it ends by the
        // message or by a cancellation.
        fixture.Write(
            "Scenario/Sequence/tutorial_quickplay_seq.csv",
            "ACTION,PARAM_1,PARAM_2,PARAM_3",
            "WAIT_FOR_MESSAGE,GO"
        );
        OutGameTutorialProcessor tutorials = new();
        // Checked without advancing, so not even a briefly opened player would go unnoticed.
        tutorials.StartOutGameTutorial(GameDefine.ENUM_SCENE_MAIN);
        Assert.False(ScenarioPlayer.IsOpen);
        // The first round leaves the tutorial and the second finishes it. If leaving counted as
        // seen, the second round would find no player and fail at Inst.
        foreach (bool isSeen in (bool[])[false, true])
        {
            tutorials.StartOutGameTutorial(GameDefine.ENUM_SCENE_QUICK_PLAY);
            // These 12 frames let the script reach its waiting row before it gets the message.
            fixture.Advance(0.2);
            if (isSeen)
                ScenarioPlayer.Inst!.SendScenarioMessage("GO");
            else
                ScenarioPlayer.Inst!.CancelSequence();
            fixture.Advance();
            Assert.False(ScenarioPlayer.IsOpen);
        }
        // Only now has the tutorial been seen to its end, so a third start must not open a player.
        tutorials.StartOutGameTutorial(GameDefine.ENUM_SCENE_QUICK_PLAY);
        Assert.False(ScenarioPlayer.IsOpen);
    }

    [Theory]
    [InlineData(true, GameDefine.ENUM_SCENE_STORY_PLAYER)]
    [InlineData(false, GameDefine.ENUM_SCENE_MAIN_QUEST)]
    public void A_quest_opens_the_next_scene_after_its_dialogue(bool isSeen, int expectedScene)
    {
        // The names of both files have to match quest 2, which is started below. The dialogue file
        // only has its header, because the sequence contains no talk.
        fixture.Write("Scenario/Sequence/story_1_2_seq.csv", "ACTION,PARAM_1,PARAM_2,PARAM_3", "WAIT_FOR_MESSAGE,GO");
        fixture.Write(
            "Scenario/Talk_cn/story_1_2_script.csv",
            "TAB,KEY,CHAR_PREFAB,CHAR_PREFAB_INDEX,CHARACTER_ID,CHARACTER_AWAKEN,TENSION,NAME,CONTEXT,DIRECTION_PREFAB"
        );
        new MainQuestPlayProcessor(fixture.Player.MainQuestManager).StartMainQuest(2);
        fixture.Advance(0.2);
        if (isSeen)
            ScenarioPlayer.Inst!.SendScenarioMessage("GO");
        else
            ScenarioPlayer.Inst!.CancelSequence();
        fixture.Advance();
        // Comparing the whole list also proves that no second scene was requested.
        Assert.Equal([$"scene {expectedScene}"], fixture.UI.Shown);
    }

    /// <summary>
    /// The back key cancels the script. It only returns to the previous scene if the script hasn't opened another one.
    /// </summary>
    [Theory]
    [InlineData(true, GameDefine.ENUM_SCENE_STORY_PLAYER)]
    [InlineData(false, GameDefine.ENUM_SCENE_MAIN)]
    public void The_back_key_keeps_a_scene_that_the_script_opens(bool opensScene, int expectedScene)
    {
        fixture.Play("WAIT_FOR_MESSAGE,NOBODY");
        fixture.Advance(0.2);
        // The handler opens its scene during the cancellation, so the return to the previous scene
        // has to notice that and stay away.
        if (opensScene)
            ScenarioPlayer.Inst!.OnSequenceCancelEvent.Add(static () =>
                ((SceneHost)SceneManager.GetCurrentScene()!).OpenScene(GameDefine.ENUM_SCENE_STORY_PLAYER)
            );
        Keys.Press(Key.Escape);
        Keys.Release(Key.Escape);
        // Leaves enough time for the cancellation and the change of scenes to finish.
        fixture.Advance(4);
        Assert.Equal((expectedScene, false), (SceneManager.CurrentSceneId, ScenarioPlayer.IsOpen));
    }

    /// <summary>If the play can't start, the story is canceled instead of waiting for it.</summary>
    [Theory]
    [InlineData(
        """ "result":{"status":true,"pattern_url":["http://localhost/chart"]} """,
        "",
        GameDefine.ENUM_SCENE_INGAME_LOADING
    )]
    [InlineData(""" "result":{"status":false,"pattern_url":[]} """, "left", null)]
    [InlineData($$""" "error":{"code":"{{ErrorCodes.ServerError}}","message":"No."} """, "left", null)]
    public void A_story_is_canceled_if_its_play_cannot_start(string reply, string expectedEvents, int? expectedScene)
    {
        // Must be set before the row asks for the play, because the fixture doesn't reply while
        // this is empty. The text is inserted after the id of the preview response.
        fixture.PlayReply = reply;
        // The second row keeps the script waiting after a successful start, so that case expects
        // no event at all.
        fixture.Play(fixture.Player.MainQuestManager.GetMainQuestData(1), "PLAY_INGAME", "WAIT_FOR_SCENE,4");
        fixture.Advance();
        // A failed start may show a message first, and the story is only left once that is
        // accepted. If "left" was already recorded, there is nothing to accept.
        if (expectedScene == null && fixture.Events.Count == 0)
            fixture.UI.Accept();
        fixture.Advance();
        // Find returns null if no scene was requested, which is what the failing cases expect.
        Assert.Equal(
            (expectedEvents, expectedScene == null ? null : $"scene {expectedScene}"),
            (string.Join(", ", fixture.Events), fixture.UI.Shown.Find(static shown => shown.StartsWith("scene")))
        );
    }
}
