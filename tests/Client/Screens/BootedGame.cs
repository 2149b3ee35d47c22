using System.Diagnostics;
using System.Text;
using System.Text.Json;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>
/// A game on its way from the logo to the lobby, with the real server. A test can change what the server says, and hold
/// it back.
/// </summary>
public sealed class BootedGame : IDisposable
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    readonly TestServer server = new(Repository.Made);
    readonly StartedGame game;

    public BootedGame()
    {
        game = new(server, GameDefine.ENUM_SCENE_SPLASH);
        Machine.Http = Line;
        Begin(); // once through: from now on the files are there
        Await(GameDefine.ENUM_SCENE_TITLE);
    }

    public MeddledLine Line { get; } = new();
    public MemoryDevice Device => game.Device;

    /// <summary>What stands on the screen to be read, the newest last.</summary>
    public static Popup[] Popups =>
        [.. WidgetScreen.Inst.CameraTrans.AllBelow<Popup>().Where(static popup => !popup.IsClosing)];
    public static NewCommonPopup Message => (NewCommonPopup)Assert.Single(Popups);

    /// <summary>Presses the button with these words on the newest popup.</summary>
    public static void Press(string words) => Popups[^1].Button(words).OnClickTrigger();

    /// <summary>Where the scene shows its popups.</summary>
    public static PopupTrack Track => ((SceneVL2)SceneManager.GetCurrentScene()!).ScenePopupTrack!;

    public static T Screen<T>()
        where T : SceneHostConfig => ((SceneHost)SceneManager.GetCurrentScene()!).GetSceneConfigComponent<T>()!;

    /// <summary>From the logo again, as a player without a past on this machine.</summary>
    public void Begin(bool forgetsAll = true)
    {
        Line.Reset();
        Machine.Publisher = new LocalPublisher();
        if (forgetsAll)
            Machine.Secrets = new MemoryPreferences();
        VL2Util.RestartGame(resetAllLocalData: forgetsAll, clearLocalCache: forgetsAll);
        game.Pass(0.1);
    }

    /// <summary>From the logo again, after a login whose keys are kept.</summary>
    public void BeginWithKeys()
    {
        Begin();
        Await(() => Line.Asked.Contains("authLogin") && ClientAuthInfo.Instance.ApiToken != "");
        Begin(forgetsAll: false);
    }

    /// <summary>
    /// The game's time nearly stands still while something real is on its way: a song must not end before a slow server
    /// has answered.
    /// </summary>
    public void Await(Func<bool> isSo) =>
        Await(isSo, static () => WebRequest2.webNetwork.IsActive || !OnDemandTextureLoader.Instance.IsIdle);

    /// <summary>
    /// Nothing is on its way any more: the idols' pictures are there, and the chat has told which channel she joined.
    /// </summary>
    public void AwaitSilence() =>
        Await(
            static () =>
                !WebRequest2.webNetwork.IsActive
                && OnDemandTextureLoader.Instance.IsIdle
                && VL2Util.User.ChatManager.DumpCurrentChat().Any(),
            static () => true
        );

    void Await(Func<bool> isSo, Func<bool> isBusy)
    {
        for (var waited = Stopwatch.StartNew(); !isSo(); Thread.Sleep(1))
        {
            Assert.True(
                GameProcess.Failure == null && waited.Elapsed < patience,
                $"{GameProcess.Failure ?? "Nothing comes."}\n{string.Join('\n', game.Logged.TakeLast(20))}"
            );
            game.Host.Step(isBusy() ? 0.001 : 1 / 60.0);
        }
    }

    public void Await(int sceneId) =>
        Await(() =>
            SceneManager.CurrentSceneId == sceneId && SceneManager.IsStarted && !InternalSceneTransition.IsFadeOut
        );

    public void AwaitMessage() => Await(static () => Popups.Length > 0);

    /// <summary>The title stands, and the player may go on.</summary>
    public void AwaitLogin()
    {
        Await(GameDefine.ENUM_SCENE_TITLE);
        Await(static () => LoginProcessor.Instance.IsLoginCompleted);
    }

    public void Pass(double seconds) => game.Pass(seconds);

    public void Touch()
    {
        Touches.Release(Touches.Press(new(960, 300)));
        game.Pass(0.1);
    }

    /// <summary>From the next login on the player is Lumi.</summary>
    public static void ChangePlayer() => Machine.Secrets.SetString("publisher_token", SampleAccount.Token);

    public void Dispose()
    {
        Machine.Publisher = new LocalPublisher();
        game.Dispose();
        server.Dispose();
        LoginProcessor.Restart();
    }
}

/// <summary>The net, with somebody in between.</summary>
public sealed class MeddledLine : IHttp
{
    readonly WebHttp http = new();

    /// <summary>The commands that were sent, the first of each batch.</summary>
    public List<string> Asked { get; } = [];

    /// <summary>
    /// Answers a command in the server's place, if it likes: with a text, or with none for a line that breaks.
    /// </summary>
    public Dictionary<string, string?> Answers { get; } = [];

    /// <summary>Answers of the server that wait until they are let go.</summary>
    public Dictionary<string, Func<bool>> Held { get; } = [];

    public void Reset()
    {
        Asked.Clear();
        Answers.Clear();
        Held.Clear();
    }

    public HttpReply Send(HttpRequest request)
    {
        if (request.Body is not [(byte)'{' or (byte)'[', ..] body)
            return http.Send(request);
        var json = JsonDocument.Parse(body).RootElement;
        var first = json.ValueKind == JsonValueKind.Array ? json[0] : json;
        var command = first.GetProperty("method").GetString()!.Split('.')[1];
        Asked.Add(command);

        var reply = new HttpReply();
        if (Answers.Remove(command, out var text)) // once
        {
            if (text == null)
                reply.Fail("The line broke.");
            else
            {
                text = text.StartsWith('{') ? $"{{\"id\":{first.GetProperty("id")},{text[1..]}" : text;
                reply.Answer(
                    200,
                    Encoding.UTF8.GetBytes(json.ValueKind == JsonValueKind.Array ? $"[{text}]" : text),
                    [new("P-ENABLE", "NO")]
                );
            }
            return reply;
        }
        var given = http.Send(request);
        if (!Held.TryGetValue(command, out var isFree))
            return given;
        RoutineTaskManager.AddTask(HandOn());
        return reply;

        IEnumerator<object?> HandOn()
        {
            yield return given;
            while (!isFree())
                yield return null;
            reply.Answer(given.Status, given.Bytes, given.Headers);
        }
    }
}
