/*
 * Interrupts a script during each known action and compares a description of the game before and
 * after. Each round brings the script to the tested row, ends it in one of four ways, waits until
 * transitions are over and compares again. All rounds share one fixture and one baseline, so each
 * has to clean up its requests and events for the next. A second test covers the pause while the
 * player is asked whether to leave.
 */
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>The player can leave a script at any row. Afterwards, everything is as it was before.</summary>
public sealed class LeavingTests : IDisposable
{
    /// <summary>The parameters of the actions that don't start without them.</summary>
    static readonly Dictionary<string, string> parameters = new()
    {
        ["CALL"] = "HANG",
        ["WAIT_FOR_SECOND"] = "5",
        ["WAIT_FOR_SECOND_OR_CLICK"] = "5",
        ["WAIT_FOR_SCENE"] = "4",
        ["GO_SCENE"] = "36",
        ["WAIT_FOR_POPUP"] = "NoPopup",
        ["WAIT_FOR_MESSAGE"] = "NOBODY",
        ["SETUP_DUMMY_DECK"] = "",
        ["PLAY_TALK"] = "1,1",
        ["PLAY_SUB_TEXT"] = "1,1,5",
        ["SHOW_BACKGROUND"] = "texture,Textures/Scene/dawn",
        ["LOAD_PREFAB"] = "thing,Prefabs/Scenario/EpisodeTitle",
        ["LOAD_PREFAB_ATTACH"] = "thing,Prefabs/Scenario/EpisodeTitle,Press",
        ["LOAD_PREFAB_SET_POSITION"] = "thing,Prefabs/Scenario/EpisodeTitle,Press",
        ["SET_PREFAB_ANIMATION"] = "thing,clip",
        ["UNLOAD_PREFAB"] = "thing",
        ["SHOW_GAMEOBJECT"] = "Press",
        ["HIDE_GAMEOBJECT"] = "Nothing",
        ["OPEN_POPUP"] = "LESSON_SONG",
        ["OPEN_UNLOCKPOPUP"] = "LESSON_SONG,star",
        ["PLAY_BGM"] = ",BGM_Story01",
        ["FADE_OUT_BGM"] = "5",
        ["BUTTON_MARK"] = "mark,3,Press",
        ["BUTTON_MARK_2"] = "mark,Prefabs/Scenes/Common/Tutorial_PushButtonGuide1,Press",
        ["LOCK_BUTTON"] = "Press",
        ["UNLOCK_BUTTON"] = "Press",
        ["SHOW_DUDE_GUIDE_LEFT"] = "Press,TUTORIAL_TAP_EXPLAIN",
        ["SHOW_DUDE_GUIDE_RIGHT"] = "Press,TUTORIAL_TAP_EXPLAIN",
        ["SHOW_DUDE_GUIDE_TOP"] = "Press,TUTORIAL_TAP_EXPLAIN",
        ["SHOW_DUDE_GUIDE_BOTTOM"] = "Press,TUTORIAL_TAP_EXPLAIN",
        ["PLAY_INGAME_TUTORIAL"] = "Prefabs/IngameTutorial/LessonTap",
        ["CHECK_POINT"] = "1",
    };

    readonly ScenarioFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    [Theory]
    [InlineData("skips a part", "end")]
    [InlineData("skips all", "end")]
    [InlineData("leaves", "left")]
    [InlineData("is destroyed", "")]
    public void A_script_leaves_nothing_behind_whatever_its_row_was_doing(string end, string expectedEvents)
    {
        fixture.Advance();
        Assert.True(Toast.Instance.IsAlive); // Popups create it, and it stays.
        // Taken once, after the toast exists and before any script has run, so every round is held
        // to the same untouched state.
        var before = DescribeState();
        // A new action is covered as soon as it is in this list. If it needs parameters, it also
        // needs an entry above, or it is played with an empty one.
        foreach (var action in SequenceActions.Names)
        {
            // Some actions need an open dialogue window, a background or subtitles. The last row keeps the script
            // running after actions that end at once.
            var story = fixture.Play(
                fixture.Player.MainQuestManager.GetMainQuestData(1),
                "PLAY_TALK,1,1",
                "START_SUB",
                "SHOW_BACKGROUND,texture,Textures/Scene/dawn",
                $"{action},{parameters.GetValueOrDefault(action, "")}",
                "WAIT_FOR_MESSAGE,NOBODY"
            );
            fixture.Await(() =>
            {
                // Skips the dialogue only in the three preparing rows. The tested row has index 3
                // and may be a talk itself, which must still be running when the script is ended.
                if (fixture.CurrentRow < 3)
                    ScenarioDialog.Inst?.Skip();
                return fixture.CurrentRow >= 3;
            });
            // Six frames let the action begin, so that it is interrupted halfway.
            fixture.Advance(0.1);
            // Both ways of skipping count as a regular end, leaving reports "left", and destroying
            // the player reports nothing.
            if (end == "skips a part")
                story.SkipUntilEnd();
            else if (end == "skips all")
                story.SkipAllSequence();
            else if (end == "leaves")
                story.CancelSequence();
            else
                ScenarioPlayer.DestroyInstance();
            fixture.Advance(1);
            // Skipping a part doesn't end a row that waits for an event.
            if (end == "skips a part")
                story.SkipAllSequence();
            // Actions that change scenes or fade may outlast the script. A comparison before they
            // are done would see a state in between.
            fixture.Await(static () =>
                !ScenarioPlayer.IsOpen && !InternalSceneTransition.IsFadeOut && !SceneManager.IsChanging
            );
            // The server never replies here, as PlayReply is empty, so a started play would leave
            // its request pending for the next round.
            WebTaskManager.ClearTasks();
            fixture.Advance(0.5);
            // The action is on both sides only to name the culprit when the comparison fails.
            Assert.Equal(
                (action, before, expectedEvents),
                (action, DescribeState(), string.Join(", ", fixture.Events))
            );
            // Otherwise the second round would see "end, end" instead of "end".
            fixture.Events.Clear();
        }
    }

    /// <summary>Neither the next row nor a line at double speed continues while the player is being asked.</summary>
    [Theory]
    [InlineData("PLAY_TALK,1,1")]
    [InlineData("WAIT_FOR_SECOND,0.2")]
    public void The_story_is_paused_while_the_player_confirms_leaving(string row)
    {
        var story = fixture.Play(row, "CALL,TELL");
        // The row has to be running before the pause, or the test would only show that a script
        // can't start.
        fixture.Await(() => fixture.CurrentRow == 0);
        ScenarioDialog.IsDoubleSpeed = true;
        var confirmation = story.CreateLeaveConfirmation(story.CancelSequence);
        confirmation.Open();
        // Far longer than either row needs at double speed, so any progress would show up in the
        // events.
        fixture.Advance(3);
        Assert.Empty(fixture.Events);
        // This answer continues the story, as the events show: they hold the regular end and no
        // "left".
        confirmation.OnClickedLeft();
        fixture.Advance(3);
        Assert.Equal(["called", "end"], fixture.Events);
    }

    /// <summary>Describes everything that a script could leave changed.</summary>
    static string DescribeState()
    {
        var ui = GameHost.Current!.UiRoot;
        // Writes one sign per trigger, hidden ones included, so a trigger that was added or
        // removed shows as well as one that was switched.
        var triggers = ui.FindAllInChildren<Trigger>(includeInactive: true)
            .Select(static trigger => trigger.IsEnabled ? '+' : '-');
        // Sorted, because the order of the objects may change without harm. Duplicates are kept,
        // so a second copy of an object is noticed.
        var objects = ui.Children.Select(static child => child.Name).Order();
        return $"""
            input locked: {InputLock.LockInputState}
            loading indicator: {LoadingIndicator.IsOpen}
            music volume: {AudioManager.Instance.GetMixingGroupVolume(0)}
            voice: {VL2AudioPlayer.IsPlayingBGM(VL2MusicChannelType.Voice)}
            double speed: {ScenarioDialog.IsDoubleSpeed}
            enabled triggers: {string.Concat(triggers)}
            objects: {string.Join(", ", objects)}
            """;
    }
}
