/*
 * Records the callbacks of components as lines of frame number, name and callback, and compares
 * them with the expected order. Tests make objects with CreateRecorder, put them into the scene by
 * setting Parent to null, advance the host with Step and check the log with AssertEvents or a
 * query. The log is static so that recorders and static helpers can reach it, and the constructor
 * empties it because xUnit makes a new instance for each test. An OnEvent handler lets a test act
 * from inside a callback.
 */
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Tests which callbacks components receive, and in which frame.</summary>
public sealed class LifeCycleTests : IDisposable
{
    static readonly List<string> events = [];
    readonly GameHost host = GameHost.CreateForTests();

    public LifeCycleTests() => events.Clear();

    public void Dispose() => host.Dispose();

    sealed class Recorder : Component
    {
        public string Name = "";
        public Action<Recorder, string>? OnEvent;

        /// <summary>
        /// The line is logged before OnEvent runs, so a handler that throws or destroys the
        /// component still leaves its event in the list.
        /// </summary>
        void Record(string callback)
        {
            events.Add($"{Clock.FrameCount} {Name} {callback}");
            OnEvent?.Invoke(this, callback);
        }

        protected override void Build() => Record("build");

        protected override void Created() => Record("created");

        protected override void Started() => Record("started");

        protected override void Enabled() => Record("on");

        protected override void Disabled() => Record("off");

        protected override void Frame() => Record("frame");

        protected override void LateFrame() => Record("late");

        protected override void Destroyed() => Record("destroyed");
    }

    /// <summary>
    /// Nothing is recorded yet when this returns: name, handler and active state are set while the
    /// object is outside the scene, and its callbacks begin once it joins.
    /// </summary>
    static Recorder CreateRecorder(string name, Action<Recorder, string>? onEvent = null, bool active = true)
    {
        var recorder = new Recorder { Name = name, OnEvent = onEvent };
        recorder.Object.Active = active;
        return recorder;
    }

    void AssertEvents(params string[] messages)
    {
        Assert.Equal(messages, events);
        events.Clear();
    }

    [Fact]
    public void Children_are_created_and_started_before_their_parent()
    {
        // Setting Parent to null puts the object at the top level of the scene. Within this
        // assignment, build runs from the parent down, then created and on run from the child up;
        // started waits for the first step.
        CreateRecorder("parent").With(CreateRecorder("child")).Object.Parent = null;
        AssertEvents(
            "0 parent build",
            "0 child build",
            "0 child created",
            "0 parent created",
            "0 child on",
            "0 parent on"
        );
        host.Step();
        AssertEvents(
            "1 child started",
            "1 parent started",
            "1 child frame",
            "1 parent frame",
            "1 child late",
            "1 parent late"
        );
    }

    [Theory]
    [InlineData("build"), InlineData("created")]
    public void A_component_added_by_another_one_receives_each_callback_once(string when)
    {
        CreateRecorder(
            "a",
            (self, callback) =>
            {
                // The added recorder has no handler and raises the count to 2, so exactly one is
                // added. Its name is empty, which is why the checks below match only the line
                // endings.
                if (callback == when && self.Object.Components.Count == 1)
                    self.Object.Add<Recorder>();
            }
        ).Object.Parent = null;
        foreach (string callback in new[] { "build", "created", "on" })
            Assert.Equal(2, events.Count(line => line.EndsWith(callback)));
    }

    [Theory]
    [InlineData("build"), InlineData("created"), InlineData("on"), InlineData("off")]
    public void A_component_that_destroys_itself_does_not_affect_the_next_one(string when)
    {
        var first = CreateRecorder(
            "first",
            (self, callback) =>
            {
                if (callback == when)
                    self.Destroy();
            }
        );
        // The second component shares the object and is named before the object joins the scene,
        // so its build line already carries the name. Destroying `first` removes only that
        // component, so `next` must still get its four callbacks.
        first.Object.Add<Recorder>().Name = "next";
        first.Object.Parent = null;
        first.Object.Active = false;
        Assert.False(first.IsAlive);
        Assert.Equal(
            ["0 next build", "0 next created", "0 next on", "0 next off"],
            events.Where(line => line.Contains("next"))
        );
    }

    sealed class ComponentWithFields : Component
    {
        /// <summary>
        /// Both fields create components while Add is still constructing the outer one, which must
        /// nevertheless end up on `owner`, and the inner ones on other objects.
        /// </summary>
        public readonly Component FirstField = new Recorder();
        public readonly Component SecondField = new SceneObject("other").Add<Recorder>();
    }

    [Fact]
    public void A_component_can_create_others_in_its_field_initializers()
    {
        var owner = new SceneObject("owner");
        var creator = owner.Add<ComponentWithFields>();
        Assert.Same(owner, creator.Object);
        Assert.NotSame(owner, creator.FirstField.Object);
        Assert.Equal("other", creator.SecondField.Object.Name);
    }

    [Fact]
    public void An_inactive_object_is_created_at_once_but_started_when_it_is_activated()
    {
        var recorder = CreateRecorder("a", active: false);
        recorder.Object.Parent = null;
        // Frame 1 passes without an event because the object is inactive. Activation then logs
        // `on` at once, still under frame 1, while `started` waits for frame 2 and is not repeated
        // after the later off and on.
        host.Step();
        AssertEvents("0 a build", "0 a created");
        recorder.Object.Active = true;
        AssertEvents("1 a on");
        host.Step();
        recorder.Object.Active = false;
        recorder.Object.Active = true;
        host.Step();
        AssertEvents("2 a started", "2 a frame", "2 a late", "2 a off", "2 a on", "3 a frame", "3 a late");
    }

    [Fact]
    public void A_component_that_is_created_during_a_frame_starts_in_the_next_one()
    {
        var creator = CreateRecorder(
            "creator",
            (_, callback) =>
            {
                if (callback == "frame" && Clock.FrameCount == 1)
                    CreateRecorder("inFrame").Object.Parent = null;
            }
        );
        creator.Object.Parent = null;
        // The coroutine resumes at the end of frame 1, after the frame callback that creates
        // inFrame. The log is cleared after that frame, so a component that started too early
        // would be missing from the two expected lines.
        creator.Run(CreateAfterDrawing());
        host.Step();
        events.Clear();
        host.Step();
        Assert.Equal(["2 inFrame started", "2 afterDrawing started"], events.Where(line => line.EndsWith("started")));

        static IEnumerator<object?> CreateAfterDrawing()
        {
            yield return Wait.EndOfFrame;
            CreateRecorder("afterDrawing").Object.Parent = null;
        }
    }

    [Fact]
    public void A_component_that_restarts_its_object_while_starting_continues()
    {
        CreateRecorder(
            "a",
            (self, callback) =>
            {
                if (callback != "started")
                    return;
                // Off and on are logged while `started` is still running. The component must
                // neither start twice nor lose the frame and late callbacks of this same frame.
                self.Object.Active = false;
                self.Object.Active = true;
            }
        ).Object.Parent = null;
        events.Clear();
        host.Step();
        AssertEvents("1 a started", "1 a off", "1 a on", "1 a frame", "1 a late");
    }

    [Fact]
    public void An_object_destroyed_during_a_frame_disappears_at_once_and_gets_its_last_callbacks_later()
    {
        var parent = CreateRecorder("parent");
        var victim = CreateRecorder(
            "victim",
            (self, callback) =>
            {
                if (callback != "frame")
                    return;
                // The object leaves its parent's children at once and gets no late callback, but
                // off and destroyed follow only after the parent's late.
                self.Object.Destroy();
                Assert.False(self.IsAlive);
                Assert.Empty(parent.Object.Children);
            }
        );
        parent.With(victim).Object.Parent = null;
        events.Clear();
        host.Step();
        AssertEvents(
            "1 victim started",
            "1 parent started",
            "1 victim frame",
            "1 parent frame",
            "1 parent late",
            "1 victim off",
            "1 victim destroyed"
        );
    }

    [Fact]
    public void A_restart_keeps_only_surviving_objects_and_builds_the_scene_again()
    {
        int buildCount = 0;
        using var restarted = GameHost.CreateForTests(() =>
        {
            buildCount++;
            CreateRecorder("scene").Object.Parent = null;
        });
        var survivor = CreateRecorder("kept");
        survivor.Object.SurvivesRestart = true;
        survivor.Object.Parent = null;
        var screen = CreateRecorder("screen");
        screen.Object.Parent = restarted.UiRoot;
        restarted.Restart();
        restarted.Step();
        Assert.Equal(2, buildCount);
        Assert.True(survivor.IsAlive);
        Assert.False(screen.IsAlive);
        Assert.True(restarted.UiRoot.IsAlive);
        // A single match shows that the recorder of the first scene is gone. The null check passes
        // over children without a Recorder.
        Assert.Single(SceneObject.Root.Children, child => child.Get<Recorder>()?.Name == "scene");
    }

    [Fact]
    public void An_exception_in_Build_reaches_the_caller_and_the_object_is_destroyed()
    {
        var broken = CreateRecorder("broken", (_, callback) => throw new InvalidOperationException(callback));
        var parent = CreateRecorder("parent");
        parent.Object.Parent = null;
        // The parent is already in the scene, so With builds the new child at once, and the
        // exception from its first callback, build, comes out of this call.
        Assert.Throws<InvalidOperationException>(() => parent.With(broken));
        Assert.False(broken.IsAlive);
        Assert.Empty(parent.Object.Children);
    }

    [Fact]
    public void An_exception_in_one_callback_does_not_affect_others()
    {
        var messages = new List<string>();
        Log.Sink = (_, line) => messages.Add(line);
        CreateRecorder(
                "a",
                (_, callback) =>
                {
                    if (callback == "frame")
                        throw new InvalidOperationException("oh");
                }
            )
            .Named("Bad")
            .Object.Parent = null;
        CreateRecorder("b").Object.Parent = null;
        host.Step();
        // The sink is static, so it is reset before the asserts; if one failed first, later tests
        // would log into this list.
        Log.Sink = null;
        Assert.Contains("1 b frame", events);
        // The component that threw in `frame` still gets its late callback in the same frame.
        Assert.Contains("1 a late", events);
        Assert.Contains("Bad", Assert.Single(messages));
    }

    sealed class DisposableAction(Action dispose) : IDisposable
    {
        public void Dispose() => dispose();
    }

    [Fact]
    public void Owned_objects_are_disposed_of_when_the_object_is_deactivated_or_destroyed()
    {
        int disposeCount = 0;
        var recorder = CreateRecorder("a");
        recorder.Object.Parent = null;
        recorder.Own(new DisposableAction(() => disposeCount++));
        // Disabling the component alone releases nothing, but deactivating its object does. The
        // final count of 2 also shows that the first owned object is not disposed of again on
        // destruction.
        recorder.IsEnabled = false;
        Assert.Equal(0, disposeCount);
        recorder.Object.Active = false;
        Assert.Equal(1, disposeCount);
        recorder.Object.Active = true;
        recorder.Own(new DisposableAction(() => disposeCount++));
        recorder.Object.DestroyNow();
        Assert.Equal(2, disposeCount);
    }

    sealed class Frame : Widget
    {
        public readonly Component Inner = new SceneObject().Add<Widget>();
    }

    [Fact]
    public void A_component_created_in_a_field_initializer_has_its_own_object()
    {
        var frame = Template.Create<Frame>();
        // A second component on the frame's object, such as a misplaced Inner, would make
        // Assert.Single fail.
        Assert.Same(frame, Assert.Single(frame.Object.Components));
        Assert.NotNull(frame.Object.Template);
        Assert.NotSame(frame.Object, frame.Inner.Object);
    }
}
