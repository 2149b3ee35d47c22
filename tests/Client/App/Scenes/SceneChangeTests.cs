/*
 * Checks scene changes from request to end: the order of calls, what is rejected, and how
 * failures, pauses and closing are handled. The tests request a change through the current scene
 * or the static SceneManager, run frames with the fixture, and then compare the recorded events or
 * the manager's state. Events are static and are cleared once the first scene is open, so a list
 * starts with the first change that a test requests.
 */
using Orrik.Host;
using static Velmora.SceneManager;

namespace Velmora.Tests;

public sealed class SceneChangeTests : IDisposable
{
    readonly SceneFixture fixture = new(4, 36, 33);

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void A_scene_change_calls_both_scenes_in_order()
    {
        fixture.OpenScene(36);

        // The old scene stops before the new one opens but closes only afterwards, so for a while
        // both exist. That overlap is what makes it possible to go back if the new scene cannot be
        // built.
        Assert.Equal(
            [
                "36 preload 0",
                "36 loads",
                "4 stop",
                "36 open",
                "4 close",
                "36 start",
                "36 screen starts",
                "4 gc True",
                "36 screen ready",
                "36 uncovered",
            ],
            SceneFixture.Events
        );
        Assert.Equal((4, 36, SCENEID_NONE), (PrevSceneId, CurrentSceneId, NextSceneId));
    }

    [Fact]
    public void The_new_layout_is_created_behind_the_transition_cover()
    {
        var old = fixture.Current.SceneObject!;
        fixture.Current.OpenScene(36);
        while (fixture.Scenes[36].SceneObject == null)
            fixture.Host.Step();

        // Checked in the first frame in which the new layout exists: the old one must still be
        // alive, the cover up and the input locked.
        Assert.True(old.IsAlive && InternalSceneTransition.IsFadeOut && InputLock.LockInputState);
        fixture.WaitForSceneChange();
        Assert.False(old.IsAlive || InputLock.LockInputState);
    }

    [Fact]
    public void The_current_scene_can_start_again_with_other_parameters()
    {
        var layout = fixture.Current.SceneObject;
        var sceneParam = new TestSceneParam();
        fixture.OpenScene(4, sceneParam);

        // A restart has no open or close event. The layout is therefore the same object
        // afterwards, and only the start parameters are new.
        Assert.Equal(
            [
                "4 preload 0",
                "4 loads",
                "4 stop",
                "4 start",
                "4 screen starts",
                "4 gc True",
                "4 screen ready",
                "4 uncovered",
            ],
            SceneFixture.Events
        );
        Assert.Same(layout, fixture.Current.SceneObject);
        Assert.Same(sceneParam, fixture.Current.StartParams[0]);
        Assert.Equal((4, 4), (PrevSceneId, CurrentSceneId));
    }

    [Fact]
    public void Requests_are_rejected_during_a_scene_change()
    {
        List<(string, CHANGE_STATE, bool)> requests = [];
        // The handler runs inside the scene's own callbacks, so each request arrives in the middle
        // of a change. The state is read first because an accepted request may alter it.
        SceneFixture.EventAdded = line =>
        {
            var state = ChangeState;
            if (line is "36 preload 0" or "4 stop" or "36 open" or "36 start")
                requests.Add((line, state, OpenScene(33, isUpdateGC: false)));
        };
        Assert.True(OpenScene(36, isUpdateGC: false));
        fixture.RunFrames(2);
        SceneFixture.EventAdded = null;

        // The first three requests come too early and return false. At "36 start" the change is
        // far enough along to accept the next one, which is why scene 33 is current in the end.
        Assert.Equal(
            [
                ("36 preload 0", CHANGE_STATE.Preload, false),
                ("4 stop", CHANGE_STATE.OpenStart, false),
                ("36 open", CHANGE_STATE.WaitEnd, false),
                ("36 start", CHANGE_STATE.EndAfter, true),
            ],
            requests
        );
        fixture.WaitForSceneChange();
        Assert.Equal(33, CurrentSceneId);
        Assert.DoesNotContain("4 gc False", SceneFixture.Events); // The next request came first.
    }

    [Fact]
    public void A_scene_opens_once_it_has_finished_preloading()
    {
        // OnPreload returns false until frameCount + 1 reaches 4, so it is called with 0, 1, 2 and
        // 3 before anything loads.
        fixture.OpenScene(36, new TestSceneParam { Preloads = 4 });

        Assert.Equal(
            ["36 preload 0", "36 preload 1", "36 preload 2", "36 preload 3", "36 loads", "4 stop"],
            SceneFixture.Events[..6]
        );
    }

    /// <summary>
    /// Three points of failure: the loading block throws, the layout throws while it is built, or
    /// the ID belongs to none of the fixture's scenes.
    /// </summary>
    [Theory]
    [InlineData(36, "preload", "no data")]
    [InlineData(36, "build", "no layout")]
    [InlineData(99, "", "BAD SCENE ID = 99")]
    public void A_failed_change_leaves_the_current_scene_open(int target, string failingStep, string error)
    {
        fixture.OpenScene(33);
        fixture.Current.OpenScene(
            target,
            [new TestSceneParam { FailsToPreload = failingStep == "preload", FailsToBuild = failingStep == "build" }]
        );
        fixture.WaitForSceneChange();

        Assert.Contains(error, Assert.Single(fixture.Errors));
        Assert.Equal((33, CHANGE_STATE.None, false), (CurrentSceneId, ChangeState, InputLock.LockInputState));
        // A layout is built after the old scene has stopped, so in that case scene 33 has to be
        // brought back, not merely left alone.
        Assert.True(fixture.Current.IsStated && fixture.Current.SceneObject is { ActiveInHierarchy: true });
        Assert.Null(fixture.Scenes[36].SceneObject);

        // The failed target must not stay on the stack, or the way back would lead to it.
        Assert.Equal([4, 33], SceneStack.Instance.Save().Select(static entry => entry.SceneId));
        fixture.OpenScene(36); // Other scenes can still be opened.
        Assert.Equal(36, CurrentSceneId);
    }

    [Fact]
    public void The_cover_disappears_even_if_the_scene_fails_to_start()
    {
        // This failure comes after scene 36 has opened and scene 4 has closed, so there is no
        // going back: 36 stays current and must be usable.
        fixture.OpenScene(36, new TestSceneParam { FailsToStart = true });

        Assert.Contains("no start", Assert.Single(fixture.Errors));
        Assert.Equal((36, false), (CurrentSceneId, InputLock.LockInputState));
    }

    [Fact]
    public void A_failed_change_is_reported_if_there_is_no_scene_to_return_to()
    {
        Exception? reported = null;
        // Without this, the scene opened by the fixture would still be there to return to. The
        // manager is then opened with scene 4 alone and told to start with 31, which it does not
        // know.
        Close();
        ChangeFailed = error => reported = error;
        Open([new TestScene(4)], 31);
        fixture.RunFrames(3);

        Assert.Equal("ERROR: BAD SCENE ID = 31", reported?.Message);
        Assert.Single(fixture.Errors);
    }

    [Fact]
    public void A_scene_change_waits_while_the_program_is_paused()
    {
        fixture.Current.OpenScene(36);
        fixture.RunFrames(5);
        Suspend();
        Suspend(); // Another call changes nothing, so one call of Resume() is enough.
        // Far more than a change needs: 0.7 seconds of animation are 42 frames, plus at most about
        // six.
        fixture.RunFrames(100);
        Assert.Equal(4, CurrentSceneId);

        Resume();
        fixture.WaitForSceneChange();
        Assert.Equal((36, false), (CurrentSceneId, IsSuspended));
    }

    [Fact]
    public void Closing_the_scene_manager_during_a_change_closes_both_scenes()
    {
        // This request reaches WaitEnd after a single frame. Scene 36 is open by then and scene 4
        // not yet closed, so Close has two scenes to close, each exactly once.
        OpenScene(36, isUpdateGC: false);
        fixture.Host.Step();
        Assert.Equal(CHANGE_STATE.WaitEnd, ChangeState);
        Close();
        Close(); // The second call does nothing.

        Assert.Equal(
            (1, 1),
            (
                SceneFixture.Events.Count(static line => line == "4 close"),
                SceneFixture.Events.Count(static line => line == "36 close")
            )
        );
        Assert.Equal((null, false), (GetCurrentScene(), IsAlive));
    }

    [Fact]
    public void A_scene_change_takes_little_longer_than_its_animations()
    {
        // The cover fades in, stays for a moment, and fades out.
        const double animationSeconds = 0.25 + 0.1 + 0.35;
        // Six frames of tolerance, with a hundredth of a frame for rounding. The change must thus
        // take between 0.7 and about 0.8 seconds.
        const double sixFrames = 6.01 / 60;
        fixture.Current.OpenScene(36);
        Assert.InRange(fixture.WaitForSceneChange(), animationSeconds, animationSeconds + sixFrames);
    }

    [Fact]
    public void Scene_changes_leave_no_objects_behind()
    {
        int CountObjects() => SceneObject.Root.FindAllInChildren<Component>(includeInactive: true).Count;
        // Going there and back once first creates whatever is kept after a first visit. The loop
        // ends with i = 19, which opens scene 4 again, so both counts are taken in the same scene.
        fixture.OpenScene(36);
        fixture.OpenScene(4);
        int before = CountObjects();
        for (int i = 0; i < 20; i++)
            fixture.OpenScene(i % 2 == 0 ? 36 : 4);
        Assert.Equal(before, CountObjects());
    }

    [Fact]
    public void An_idle_frame_allocates_no_memory()
    {
        // Warms up first, so that memory allocated on first use is not counted.
        fixture.RunFrames(10);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            // The same three calls that the fixture's Driver makes per frame, made directly so
            // that the rest of the host's frame is not measured.
            SceneHost.UpdateBackBtn();
            Run(RUN_T.Main);
            Run(RUN_T.Post);
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
