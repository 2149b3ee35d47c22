using BenchmarkDotNet.Attributes;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using Velmora.Tests;

namespace Velmora.Speed;

/// <summary>
/// What the game does on its main thread with a reply of the server, for a player with 500 stars: less than 60 ms for
/// the login's, and less than 4 for the lobby's.
/// </summary>
public class ReplySpeed
{
    static readonly Action<WebRequest2> askForLogin = static request => LoginBatch.Add(request);
    static readonly Action<WebRequest2> askForLobby = LobbyBatch.Add;

    readonly VL2UserManager player = new();
    GameHost host = null!;
    byte[] login = [];
    byte[] lobby = [];
    byte[] next = [];

    [GlobalSetup]
    public void Make()
    {
        host = GameHost.ForTests(static () => Template.Create<RoutineTaskManager>());
        var tables = new VL2DataManager();
        tables.Load(new(TableForm.Texts, Repository.File("content/tables")));
        PlayerWiring.Wire(player, tables);
        WebResponseProcessor.vl2um = player;
        using (var account = new FullAccount())
            (login, lobby) = (account.Post(account.Write(askForLogin)), account.Post(account.Write(askForLobby)));
        Machine.Http = new ScriptedHttp { Reply = _ => Answer() };
        Login();
        if (player.CharacterManager.GetCharacterCount() < 500)
            throw new InvalidOperationException("The stars didn't come: there is nothing to measure.");
    }

    [GlobalCleanup]
    public void Clean() => host.Dispose();

    [Benchmark]
    public void Login() => Apply(askForLogin, login);

    [Benchmark]
    public void Lobby() => Apply(askForLobby, lobby);

    /// <summary>What the game asks on account of a reply, gets nothing.</summary>
    HttpReply Answer()
    {
        var answer = new HttpReply().Answer(200, next);
        next = [(byte)'[', (byte)']'];
        return answer;
    }

    void Apply(Action<WebRequest2> add, byte[] reply)
    {
        bool? isWell = null;
        next = reply;
        var request = new WebRequest2();
        add(request);
        request.Request(_ => isWell = true, () => isWell = false);
        while (isWell == null)
            host.Step(0.0001);
        if (isWell == false)
            throw new InvalidOperationException("The reply was refused.");
    }
}
