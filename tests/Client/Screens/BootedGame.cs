using System.Diagnostics;
using System.Text;
using System.Text.Json;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>
/// A game that starts with the first logo and uses the real server. Tests can replace or delay the replies of the
/// server.
/// </summary>
public sealed class BootedGame : IDisposable
{
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(60);

    readonly TestServer server = new(Repository.GeneratedContent);
    readonly StartedGame game;

    public BootedGame()
    {
        game = new(server, GameDefine.ENUM_SCENE_SPLASH);
        Platform.Http = Http;
        // Completes one start, so that all files are downloaded for the tests.
        Restart();
        Await(GameDefine.ENUM_SCENE_TITLE);
    }

    public InterceptingHttpClient Http { get; } = new();
    public MemoryDevice Device => game.Device;

    /// <summary>The open popups, the newest last.</summary>
    public static Popup[] Popups =>
        [.. WidgetScreen.Inst.CameraTrans.FindAllInChildren<Popup>().Where(static popup => !popup.IsClosing)];
    public static NewCommonPopup Message => (NewCommonPopup)Assert.Single(Popups);

    /// <summary>Presses the button with this text on the newest popup.</summary>
    public static void Press(string text) => Popups[^1].FindButton(text).OnClickTrigger();

    /// <summary>The popup track of the current scene.</summary>
    public static PopupTrack Track => ((SceneVL2)SceneManager.GetCurrentScene()!).ScenePopupTrack!;

    public static T GetConfig<T>()
        where T : SceneHostConfig => ((SceneHost)SceneManager.GetCurrentScene()!).GetSceneConfigComponent<T>()!;

    /// <summary>
    /// Restarts the game with the first logo. By default, this device has no stored login or settings.
    /// </summary>
    public void Restart(bool resetsDevice = true)
    {
        Http.Reset();
        Platform.Publisher = new LocalPublisher();
        if (resetsDevice)
            Platform.Secrets = new MemoryPreferences();
        VL2Util.RestartGame(resetAllLocalData: resetsDevice, clearLocalCache: resetsDevice);
        game.Advance(0.1);
    }

    /// <summary>Restarts the game with the first logo and the stored token of a previous login.</summary>
    public void RestartWithToken()
    {
        Restart();
        Await(() => Http.SentCommands.Contains("authLogin") && ClientAuthInfo.Instance.ApiToken != "");
        Restart(resetsDevice: false);
    }

    /// <summary>
    /// Waits for a condition. While requests or downloads are running, the game's time nearly stands still, so that a
    /// slow server doesn't change the result.
    /// </summary>
    public void Await(Func<bool> condition) =>
        Await(condition, static () => WebRequest2.webNetwork.IsActive || !OnDemandTextureLoader.Instance.IsIdle);

    /// <summary>Waits until all requests and downloads are complete and the player has joined a chat channel.</summary>
    public void AwaitIdle() =>
        Await(
            static () =>
                !WebRequest2.webNetwork.IsActive
                && OnDemandTextureLoader.Instance.IsIdle
                && VL2Util.User.ChatManager.DumpCurrentChat().Any(),
            static () => true
        );

    void Await(Func<bool> condition, Func<bool> isBusy)
    {
        for (var stopwatch = Stopwatch.StartNew(); !condition(); Thread.Sleep(1))
        {
            Assert.True(
                GameProcess.FatalError == null && stopwatch.Elapsed < timeout,
                $"{GameProcess.FatalError ?? "The expected state was not reached in time."}\n{string.Join('\n', game.Logged.TakeLast(20))}"
            );
            game.Step(isBusy() ? 0.001 : 1 / 60.0);
        }
    }

    public void Await(int sceneId) =>
        Await(() =>
            SceneManager.CurrentSceneId == sceneId && SceneManager.IsStarted && !InternalSceneTransition.IsFadeOut
        );

    public void AwaitMessage() => Await(static () => Popups.Length > 0);

    /// <summary>Waits until the title is open and the login is complete.</summary>
    public void AwaitLogin()
    {
        Await(GameDefine.ENUM_SCENE_TITLE);
        Await(static () => LoginProcessor.Instance.IsLoginCompleted);
    }

    public void Advance(double seconds) => game.Advance(seconds);

    public void Touch()
    {
        Touches.Release(Touches.Press(new(960, 300)));
        game.Advance(0.1);
    }

    /// <summary>Logs in to the account of the sample player Lumi from the next login on.</summary>
    public static void UseSampleAccount() => Platform.Secrets.SetString("publisher_token", SampleAccount.Token);

    public void Dispose()
    {
        Platform.Publisher = new LocalPublisher();
        game.Dispose();
        server.Dispose();
        LoginProcessor.Restart();
    }
}

/// <summary>An HTTP client that can replace or delay the replies of the server.</summary>
public sealed class InterceptingHttpClient : IHttpClient
{
    readonly SynchronousHttpClient http = new();

    /// <summary>The names of the sent commands. Only contains the first command of each request.</summary>
    public List<string> SentCommands { get; } = [];

    /// <summary>
    /// Replies by commands that are used once instead of those of the server: the reply as JSON, an error code, or null
    /// for a broken connection.
    /// </summary>
    public Dictionary<string, string?> Replies { get; } = [];

    /// <summary>Conditions that delay the replies to commands until they are true.</summary>
    public Dictionary<string, Func<bool>> DelayedReplies { get; } = [];

    public void Reset()
    {
        SentCommands.Clear();
        Replies.Clear();
        DelayedReplies.Clear();
    }

    public HttpResponse Send(HttpRequest request)
    {
        if (request.Body is not [(byte)'{' or (byte)'[', ..] body)
            return http.Send(request);
        var json = JsonDocument.Parse(body).RootElement;
        var firstCommand = json.ValueKind == JsonValueKind.Array ? json[0] : json;
        var command = firstCommand.GetProperty("method").GetString()!.Split('.')[1];
        SentCommands.Add(command);

        var reply = new HttpResponse();
        if (Replies.Remove(command, out var text))
        {
            if (text == null)
                reply.Fail("The connection was lost.");
            else
            {
                var id = firstCommand.GetProperty("id");
                text = text switch
                {
                    ['{', ..] => $$"""{"id":{{id}},{{text[1..]}}""",
                    ['[', ..] => text, // Unreadable.
                    _ => $$$"""{"id":{{{id}}},"error":{"code":"{{{text}}}","message":"No."}}""",
                };
                reply.Complete(
                    200,
                    Encoding.UTF8.GetBytes(json.ValueKind == JsonValueKind.Array ? $"[{text}]" : text),
                    [new("P-ENABLE", "NO")]
                );
            }
            return reply;
        }
        var serverReply = http.Send(request);
        if (!DelayedReplies.TryGetValue(command, out var isReleased))
            return serverReply;
        RoutineTaskManager.AddTask(DelayReply());
        return reply;

        IEnumerator<object?> DelayReply()
        {
            yield return serverReply;
            while (!isReleased())
                yield return null;
            reply.Complete(serverReply.Status, serverReply.Bytes, serverReply.Headers);
        }
    }
}
