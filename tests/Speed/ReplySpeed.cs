using BenchmarkDotNet.Attributes;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using Velmora.Tests;

namespace Velmora.Speed;

/// <summary>
/// Measures how long the game processes a server's reply on its main thread, for a player with 500 stars. Target: less
/// than 60 ms for the login, and less than 4 ms for the lobby.
/// </summary>
public class ReplySpeed
{
    static readonly Action<WebRequest2> addLoginCommands = static request => LoginBatch.Add(request);
    static readonly Action<WebRequest2> addLobbyCommands = LobbyBatch.Add;

    readonly VL2UserManager player = new();
    GameHost host = null!;
    byte[] loginReply = [];
    byte[] lobbyReply = [];
    byte[] nextReply = [];

    [GlobalSetup]
    public void SetUp()
    {
        host = GameHost.CreateForTests(static () => Template.Create<RoutineTaskManager>());
        var tables = new VL2DataManager();
        tables.Load(new(TableFormat.Csv, Repository.File("content/tables")));
        PlayerDependencySetup.Connect(player, tables);
        WebResponseProcessor.vl2um = player;
        using (var account = new FullAccount())
        {
            loginReply = account.Post(account.CreateRequestBody(addLoginCommands));
            lobbyReply = account.Post(account.CreateRequestBody(addLobbyCommands));
        }
        Platform.Http = new ScriptedHttp { Reply = _ => CreateResponse() };
        Login();
        if (player.CharacterManager.GetCharacterCount() < FullAccount.Stars)
            throw new InvalidOperationException(
                "The reply did not contain all stars, so the measurement would be wrong."
            );
    }

    [GlobalCleanup]
    public void CleanUp() => host.Dispose();

    [Benchmark]
    public void Login() => Apply(addLoginCommands, loginReply);

    [Benchmark]
    public void Lobby() => Apply(addLobbyCommands, lobbyReply);

    /// <summary>
    /// Returns the prepared reply once, and empty replies to the requests that the game sends because of it.
    /// </summary>
    HttpResponse CreateResponse()
    {
        var response = new HttpResponse().Complete(200, nextReply);
        nextReply = "[]"u8.ToArray();
        return response;
    }

    void Apply(Action<WebRequest2> add, byte[] reply)
    {
        bool? succeeded = null;
        nextReply = reply;
        var request = new WebRequest2();
        add(request);
        request.Request(_ => succeeded = true, () => succeeded = false);
        while (succeeded == null)
            host.Step(0.0001);
        if (succeeded == false)
            throw new InvalidOperationException("The game has rejected the reply.");
    }
}
