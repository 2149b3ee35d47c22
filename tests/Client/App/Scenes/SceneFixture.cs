/*
 * Runs a game with scripted scenes for the scene tests. The constructor creates the host, adds the
 * Driver that updates SceneManager each frame, opens the first scene and discards the events of
 * that start. TestScene and TestConfig report their callbacks through AddEvent, and a
 * TestSceneParam passed as the single parameter tells them where to wait or throw. Events,
 * EventAdded and the scene manager are static, so tests that use them must not run at the same
 * time, and each fixture has to be disposed.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>A running game whose scenes record what happens to them.</summary>
sealed class SceneFixture : IDisposable
{
    /// <param name="scenes">
    /// The IDs of the scenes. The first one opens at the start. Tests write the IDs as numbers, as they are in the
    /// recorded events: 4 is the lobby, to which the back key finally leads.
    /// </param>
    public SceneFixture(params int[] scenes)
    {
        Events = [];
        Host = GameHost.CreateForTests();
        SceneObject.Root.Add<RoutineTaskManager>();
        SceneObject.Root.Add<Driver>();
        SceneStack.Restart();
        // Set before the first scene opens, so errors during that start are collected too.
        Log.Sink = (level, text) =>
        {
            if (level >= LogLevel.Error)
                Errors.Add(text);
        };
        Scenes = scenes.ToDictionary(static id => id, static id => new TestScene(id));
        SceneManager.Open(Scenes.Values, scenes[0]);
        WaitForSceneChange();
        Events.Clear();
    }

    /// <summary>Everything that has happened to the scenes, in order.</summary>
    public static List<string> Events { get; private set; } = [];

    /// <summary>Called for each event, while it is happening.</summary>
    public static Action<string>? EventAdded { get; set; }

    public List<string> Errors { get; } = [];
    public GameHost Host { get; }
    public Dictionary<int, TestScene> Scenes { get; }
    public TestScene Current => (TestScene)SceneManager.GetCurrentScene()!;

    /// <summary>Runs frames until no scene change is in progress. Returns the seconds that this took.</summary>
    public double WaitForSceneChange()
    {
        double start = Clock.Time;
        for (int i = 0; i < 600; i++)
        {
            // Steps before it checks, so at least one frame runs and a change that was only just
            // requested can begin.
            Host.Step();
            if (!InternalSceneTransition.IsFadeOut && !SceneManager.IsChanging && SceneManager.IsStarted)
                return Clock.Time - start;
        }
        // Keeps a change that hangs from blocking the test run.
        throw new TimeoutException("The scene change did not end within 600 frames.");
    }

    public void OpenScene(int sceneId, params object?[] param)
    {
        Current.OpenScene(sceneId, param);
        WaitForSceneChange();
    }

    public static void AddEvent(string text)
    {
        Events.Add(text);
        // Called after the event is in the list, and before the scene's callback goes on. A
        // handler can therefore act in the middle of a change.
        EventAdded?.Invoke(text);
    }

    public void RunFrames(int frames)
    {
        for (int i = 0; i < frames; i++)
            Host.Step();
    }

    public void Dispose()
    {
        SceneHost.CleanUp();
        SceneManager.Close();
        // The static hooks outlive this object; left in place, they would call into a finished
        // test.
        SceneManager.ChangeFailed = null;
        EventAdded = null;
        SceneStack.Restart();
        Log.Sink = null;
        Host.Dispose();
    }

    /// <summary>Updates the scenes as the running game does.</summary>
    public sealed class Driver : Component
    {
        protected override void Frame()
        {
            SceneHost.UpdateBackBtn();
            SceneManager.Run(SceneManager.RUN_T.Main);
        }

        /// <summary>
        /// Runs in the late part of the frame, apart from the main update above.
        /// </summary>
        protected override void LateFrame() => SceneManager.Run(SceneManager.RUN_T.Post);
    }
}

/// <summary>Parameters that make a <see cref="TestScene"/> wait or fail.</summary>
sealed class TestSceneParam : SceneParam
{
    public int Preloads { get; init; } = 1;
    public bool FailsToPreload { get; init; }
    public bool FailsToBuild { get; init; }
    public bool FailsToStart { get; init; }

    /// <summary>The condition for which the start of the scene waits behind the transition cover.</summary>
    public Func<bool> Ready { get; init; } = static () => true;
}

[LoadingBlockDefinition(typeof(Block))]
sealed class TestScene(int id) : SceneVL2(id)
{
    public sealed class Data : SceneInitData;

    public sealed class Block : SceneLoadingBlock
    {
        public override SceneInitData MakeSceneInitData(object?[] param)
        {
            // Recorded before the possible throw, so a failed load is still visible in the events.
            SceneFixture.AddEvent($"{currentSceneId} loads");
            return param is [TestSceneParam { FailsToPreload: true }]
                ? throw new InvalidOperationException("no data")
                : new Data();
        }
    }

    public object?[] StartParams { get; private set; } = [];

    protected override Type ConfigType => typeof(TestConfig);

    protected override bool OnPreload(bool isChange, int frameCount, object?[] param)
    {
        SceneFixture.AddEvent($"{SceneId} preload {frameCount}");
        // With Preloads = 4, the counts 0, 1 and 2 give false without asking the base class; from
        // 3 on the base class decides. Without a TestSceneParam the first call is enough.
        return frameCount + 1 >= (param is [TestSceneParam sceneParam] ? sceneParam.Preloads : 1)
            && base.OnPreload(isChange, frameCount, param);
    }

    protected override void OnOpen(object?[] param)
    {
        SceneFixture.AddEvent($"{SceneId} open");
        // The layout gets no parameters of its own, so the wish to fail is passed through a static
        // property. It has to be set before the base call, and each opening sets it anew, so an
        // earlier failure does not carry over.
        TestConfig.Fails = param is [TestSceneParam { FailsToBuild: true }];
        base.OnOpen(param);
    }

    protected override void OnStart(object?[] param)
    {
        SceneFixture.AddEvent($"{SceneId} start");
        // Stored before the throw and before the base call, because TestConfig reads the
        // parameters from here when the screen starts.
        StartParams = param;
        if (param is [TestSceneParam { FailsToStart: true }])
            throw new InvalidOperationException("no start");
        base.OnStart(param);
    }

    protected override void OnStop()
    {
        SceneFixture.AddEvent($"{SceneId} stop");
        base.OnStop();
    }

    protected override void OnClose()
    {
        SceneFixture.AddEvent($"{SceneId} close");
        base.OnClose();
    }

    protected override void OnUpdateGC(bool isUpdateGC)
    {
        SceneFixture.AddEvent($"{SceneId} gc {isUpdateGC}");
        base.OnUpdateGC(isUpdateGC);
    }
}

sealed class TestConfig : SceneVL2Config
{
    public static bool Fails { get; set; }

    public override void OnStart() => SceneFixture.AddEvent($"{m_Scene!.SceneId} screen starts");

    /// <summary>
    /// Waits at least one step, then until Ready returns true if the scene was started with a
    /// TestSceneParam. "Screen ready" is recorded only after that.
    /// </summary>
    public override IEnumerator<object?> OnStart_Async()
    {
        yield return null;
        if (((TestScene)m_Scene!).StartParams is [TestSceneParam sceneParam])
            yield return Wait.Until(sceneParam.Ready);
        SceneFixture.AddEvent($"{m_Scene!.SceneId} screen ready");
    }

    public override void OnFadeOutComplete() => SceneFixture.AddEvent($"{m_Scene!.SceneId} uncovered");

    protected override void Build()
    {
        // Thrown before the shape is added, so a failed build adds nothing to the layout.
        if (Fails)
            throw new InvalidOperationException("no layout");
        Object.With(new Shape(100, 100, Theme.Pink));
    }
}
