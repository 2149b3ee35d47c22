using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Plays scripts that are written by tests, in scenes that only contain one button.</summary>
sealed class ScenarioFixture : IDisposable
{
    const string ScriptName = "test";

    readonly PlayerFixture playerFixture = new();
    readonly TestFolder folder = new();
    readonly IHttpClient previousHttp = Platform.Http;
    readonly TableSource previousTables = TableSource.Current;

    public ScenarioFixture()
    {
        Template.RegisterAll(typeof(ScenarioPlayer).Assembly);
        var previousSink = Log.Sink;
        Log.Sink = (level, text) =>
        {
            previousSink?.Invoke(level, text);
            if (text.Contains($"({ScriptName}, row"))
                Warnings.Add(text);
        };
        Platform.Sound = new SilentSoundDevice();
        VL2AudioPlayer.Init();
        Platform.Http = new ScriptedHttp
        {
            Reply = _ =>
                PlayReply == ""
                    ? new()
                    : ServerFixture.CreateResponse(
                        $$$"""[{"id":{{{(int)WebProtocol.mainQuestPreview}}},{{{PlayReply}}}},{"id":{{{(int)WebProtocol.getJudgment}}},"result":{"judgementList":[]}}]"""
                    ),
        };
        DependencySetup.Connect(PlayerFixture.Tables, playerFixture.Player);
        TableSource.Current = new(TableFormat.Csv, folder.Path);
        SceneStack.Restart();
        SceneObject.Root.Add<SceneFixture.Driver>();
        SceneManager.Open(
            [
                new TestScene(GameDefine.ENUM_SCENE_MAIN),
                new TestScene(GameDefine.ENUM_SCENE_QUICK_PLAY),
                new TestScene(GameDefine.ENUM_SCENE_STORY_PLAYER),
            ],
            GameDefine.ENUM_SCENE_QUICK_PLAY
        );
        Await(static () => SceneManager.IsStarted && !InternalSceneTransition.IsFadeOut);
        Button.Object.Parent = GameHost.Current!.UiRoot;
        Button.OnClick(() => Events.Add("pressed"));
        WebTaskManager.ClearTasks();
    }

    public VL2ButtonDirection Button { get; } = Layout.Button("Press").Named("Press");
    public List<string> Events { get; } = [];
    public VL2UserManager Player => playerFixture.Player;
    public HeadlessWebUI UI => playerFixture.UI;
    public IReadOnlyCollection<string> Logged => playerFixture.LogMessages;

    /// <summary>The warnings in the log about rows of the script.</summary>
    public List<string> Warnings { get; } = [];

    /// <summary>
    /// The server's reply when a script starts a play. While this is empty, the server doesn't reply.
    /// </summary>
    public string PlayReply { get; set; } = "";

    /// <summary>The lines of the dialogues, in the format of the script files but without the first column.</summary>
    public string[] DialogLines { get; set; } = ["1,Prefabs/Scenario/TalkCharacter,0,3,N,smile,Poppy,Hello!,"];

    /// <summary>Index of the current row.</summary>
    public int CurrentRow { get; private set; }

    /// <summary>
    /// Plays a script that consists of these rows, in the format of the script files. Calls and the end of the script
    /// are added to <see cref="Events"/>.
    /// </summary>
    public ScenarioPlayer Play(params string[] rows) => Play(quest: null, rows);

    public ScenarioPlayer Play(MainQuestData? quest, params string[] rows)
    {
        Write("Scenario/Sequence/test_seq.csv", ["ACTION,PARAM_1,PARAM_2,PARAM_3", .. rows]);
        Write(
            "Scenario/Talk_cn/test_script.csv",
            [
                "TAB,KEY,CHAR_PREFAB,CHAR_PREFAB_INDEX,CHARACTER_ID,CHARACTER_AWAKEN,TENSION,NAME,CONTEXT,DIRECTION_PREFAB",
                .. DialogLines.Select(static line => "T," + line),
            ]
        );
        CurrentRow = -1;
        var story = quest == null ? ScenarioPlayer.Init() : ScenarioPlayer.Init(quest);
        story.AddCall("TELL", Tell);
        story.AddCall("HANG", static () => Hang());
        story.AddCall("FAIL", static () => Fail());
        story.AddCall("STOP", static () => Stop());
        story.AllSequenceEndEvent.Add(() => Events.Add("end"));
        story.OnSequenceCancelEvent.Add(() => Events.Add("left"));
        story.PreActionEverySequence += row => CurrentRow = row;
        story.PlayTalkSequence(ScriptName);
        return story;

        IEnumerator<object?> Tell()
        {
            Events.Add("called");
            yield break;
        }

        static IEnumerator<object?> Fail()
        {
            yield return null;
            throw new InvalidOperationException("no call");
        }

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

    public ScenarioFixture Advance(double seconds = 1)
    {
        // Tolerates rounding errors, which could cause another frame.
        for (double elapsed = 0; elapsed < seconds - 1e-6; elapsed += 1 / 60.0)
            playerFixture.Advance();
        return this;
    }

    /// <summary>Advances the game by one frame of this length.</summary>
    public void Step(double seconds) => playerFixture.Advance(seconds);

    /// <summary>
    /// Steps the game until the condition is true. Pauses between the frames after a while, because loading takes real
    /// time.
    /// </summary>
    public void Await(Func<bool> condition)
    {
        var deadline = DateTime.UtcNow.AddSeconds(20);
        for (int frames = 0; !condition(); frames++)
        {
            Assert.True(frames < 2000 || DateTime.UtcNow < deadline, string.Join('\n', Logged.TakeLast(20)));
            playerFixture.Advance();
            if (frames > 200)
                Thread.Sleep(1);
        }
    }

    public void Dispose()
    {
        ScenarioPlayer.DestroyInstance();
        SceneHost.CleanUp();
        SceneManager.Close();
        SceneStack.Restart();
        WebTaskManager.ClearTasks();
        VL2AudioPlayer.Cleanup();
        DependencySetup.Disconnect();
        TableSource.Current = previousTables;
        Platform.Http = previousHttp;
        playerFixture.Dispose();
        folder.Dispose();
    }
}
