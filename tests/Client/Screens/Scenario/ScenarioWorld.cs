/*
 * Hosts a headless game in which tests play scenario scripts. The constructor replaces the web,
 * sound, log and table services, opens three test scenes and attaches one button. Play then writes
 * the script and its lines as CSV files, hooks callbacks that record progress in Told and Row, and
 * starts the player. Tests move time by hand with Pass, Step or Until and read what was recorded.
 * The replaced services are static, so two worlds at the same time would overwrite each other's.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Scripts that tests write, over scenes with one button.</summary>
sealed class ScenarioWorld : IDisposable
{
    /// <summary>
    /// Has to match the start of the file names in Play, because PlayTalkSequence gets it. The log
    /// filter looks for it too, as in "(test, row 2)".
    /// </summary>
    const string Name = "test";

    readonly PlayerWorld world = new();
    readonly TestFolder folder = new();
    /// <summary>
    /// Field initializers run before the constructor's body, so this still holds the value that
    /// Dispose puts back.
    /// </summary>
    readonly IHttp usualHttp = Machine.Http;
    readonly TableSource usualTables = TableSource.Current;

    public ScenarioWorld()
    {
        Template.RegisterAll(typeof(ScenarioPlayer).Assembly);
        var log = Log.Sink;
        // Messages still reach the previous sink. Those that name a row of the script are kept in
        // Complaints as well.
        Log.Sink = (level, text) =>
        {
            log?.Invoke(level, text);
            if (text.Contains($"({Name}, row"))
                Complaints.Add(text);
        };
        Machine.Sound = new SilentSoundDevice();
        VL2AudioPlayer.Init();
        // Answer is read at each request, so a test can set it after the constructor. It is pasted
        // in behind the id and must therefore consist of JSON members without braces around them.
        Machine.Http = new ScriptedHttp
        {
            Reply = _ =>
                Answer == ""
                    ? new()
                    : ServerWorld.Reply(
                        $$$"""[{"id":{{{(int)WebProtocol.mainQuestPreview}}},{{{Answer}}}},{"id":{{{(int)WebProtocol.getJudgment}}},"result":{"judgementList":[]}}]"""
                    ),
        };
        GameWiring.Connect(PlayerWorld.Tables, world.Player);
        TableSource.Current = new(TableForm.Texts, folder.Path);
        SceneStack.Restart();
        SceneObject.Root.Add<SceneWorld.Driver>();
        SceneManager.Open([new TestScene(4), new TestScene(36), new TestScene(39)], 36);
        Until(static () => SceneManager.IsStarted && !InternalSceneTransition.IsFadeOut);
        Button.Object.Parent = GameHost.Current!.Ui;
        Button.Then(() => Told.Add("pressed"));
        WebTaskManager.ClearTasks();
    }

    public VL2ButtonDirection Button { get; } = Layout.Button("Press").Named("Press");
    public List<string> Told { get; } = [];
    public VL2UserManager Player => world.Player;
    public HeadlessFront Front => world.Front;
    public IReadOnlyCollection<string> Logged => world.Logged;

    /// <summary>What the log says of rows.</summary>
    public List<string> Complaints { get; } = [];

    /// <summary>What the server says when a story asks for its play; nothing at all while this is empty.</summary>
    public string Answer { get; set; } = "";

    /// <summary>What can be said, as in the files but without a tab.</summary>
    public string[] Lines { get; set; } = ["1,Prefabs/Scenario/TalkCharacter,0,3,N,smile,Poppy,Hello!,"];

    /// <summary>The one that runs, from 0.</summary>
    public int Row { get; private set; }

    /// <summary>
    /// Plays these rows, with cells as in the files. What they tell stands in <see cref="Told"/>, and so does their
    /// end.
    /// </summary>
    public ScenarioPlayer Play(params string[] rows) => Play(quest: null, rows);

    public ScenarioPlayer Play(MainQuestData? quest, params string[] rows)
    {
        // The header is row 1 of the file. The first script row is therefore row 2 in log messages
        // but 0 in Row.
        Write("Scenario/Sequence/test_seq.csv", ["ACTION,PARAM_1,PARAM_2,PARAM_3", .. rows]);
        // "T" fills the TAB column, which brings the nine cells of a line to the ten of the
        // header.
        Write(
            "Scenario/Talk_cn/test_script.csv",
            [
                "TAB,KEY,CHAR_PREFAB,CHAR_PREFAB_INDEX,CHARACTER_ID,CHARACTER_AWAKEN,TENSION,NAME,CONTEXT,DIRECTION_PREFAB",
                .. Lines.Select(static line => "T," + line),
            ]
        );
        // Stays at -1 until the first row is about to act.
        Row = -1;
        var story = quest == null ? ScenarioPlayer.Init() : ScenarioPlayer.Init(quest);
        story.AddCall("TELL", Tell);
        story.AddCall("HANG", static () => Hang());
        story.AddCall("FAIL", static () => Fail());
        story.AddCall("STOP", static () => Stop());
        story.AllSequenceEndEvent.Add(() => Told.Add("end"));
        story.OnSequenceCancelEvent.Add(() => Told.Add("left"));
        story.PreActionEverySequence += row => Row = row;
        // Comes last, so that the files exist and the handlers are in place when the script
        // starts.
        story.PlayTalkSequence(Name);
        return story;

        IEnumerator<object?> Tell()
        {
            Told.Add("called");
            yield break;
        }

        // Yields once before it throws, so the error comes from a routine that is already running.
        static IEnumerator<object?> Fail()
        {
            yield return null;
            throw new InvalidOperationException("no call");
        }

        // The routine has been stopped before anyone waits for it. A script that waits for its
        // completion must still go on.
        static IEnumerator<object?> Stop()
        {
            var stopped = Routine.Start(Hang());
            stopped.Stop();
            yield return stopped;
        }

        static IEnumerator<object?> Hang()
        {
            yield return Wait.While(static () => true);
        }
    }

    public void Write(string file, params string[] lines)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(folder.File(file))!);
        File.WriteAllLines(folder.File(file), lines);
    }

    public ScenarioWorld Pass(double seconds = 1)
    {
        // The margin keeps rounding from adding a frame: one second gives 60 frames, zero gives
        // none.
        for (double passed = 0; passed < seconds - 1e-6; passed += 1 / 60.0)
            world.Pass();
        return this;
    }

    /// <summary>One frame of this length.</summary>
    public void Step(double seconds) => world.Pass(seconds);

    /// <summary>What loads takes real time, which frames by hand outrun.</summary>
    public void Until(Func<bool> isSo)
    {
        var limit = DateTime.UtcNow.AddSeconds(20);
        for (int frames = 0; !isSo(); frames++)
        {
            // Fails only when both limits are exceeded, 2000 frames and 20 seconds, so neither a
            // fast nor a slow machine gives up early.
            Assert.True(frames < 2000 || DateTime.UtcNow < limit, string.Join('\n', Logged.TakeLast(20)));
            world.Pass();
            if (frames > 200)
                Thread.Sleep(1);
        }
    }

    /// <summary>
    /// Ends the player and the scenes while the services they use are still in place, then restores
    /// those, and disposes the world and its folder last.
    /// </summary>
    public void Dispose()
    {
        ScenarioPlayer.DestroyInstance();
        SceneHost.CleanUp();
        SceneManager.Close();
        SceneStack.Restart();
        WebTaskManager.ClearTasks();
        VL2AudioPlayer.Cleanup();
        GameWiring.Disconnect();
        (TableSource.Current, Machine.Http) = (usualTables, usualHttp);
        world.Dispose();
        folder.Dispose();
    }
}
