using System.Net;
using System.Net.Sockets;
using BenchmarkDotNet.Attributes;
using Orrik.Host;
using Velmora.Data;
using Velmora.Data.Packets;
using Velmora.Server;
using Velmora.Tests;

namespace Velmora.Speed;

/// <summary>A line of the chat from one client to another over the local server: less than 10 ms.</summary>
[InvocationCount(1), IterationCount(50), WarmupCount(10)]
public class ChatSpeed
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("speed-");
    GameServer server = null!;
    Friend speaker = null!;
    Friend listener = null!;

    [GlobalSetup]
    public void Start()
    {
        const int port = 39_400; // beyond those that servers choose by themselves
        Directory.CreateDirectory(Path.Combine(folder.FullName, "server/charts/higher_than_night"));
        File.WriteAllText(Path.Combine(folder.FullName, "server/charts/higher_than_night/easy.orrik"), "");
        server = GameServer
            .Start(
                new()
                {
                    Content = folder.FullName,
                    Data = folder.FullName,
                    Tables = Repository.File("content/tables"),
                    ChatPort = port,
                },
                new HastyClock()
            )
            .GetAwaiter()
            .GetResult();
        (speaker, listener) = (Enter("speaker"), Enter("listener"));

        Friend Enter(string name)
        {
            using var store = new Store(Path.Combine(folder.FullName, "accounts.db"));
            var keys = Sessions.Login(store, name);
            using var login = new Friend(port);
            login.Say(new Login.CS.RequestLogin { Guid = (uint)keys.Guid, ApiToken = keys.Token });
            var friend = new Friend(port + 10);
            friend.Say(
                new Frontend.CS.RegisterSession
                {
                    Guid = (uint)keys.Guid,
                    AuthCode = login.Hear<Login.SC.LoginResult>()!.CertCode,
                    Nation = 9,
                }
            );
            if (friend.Hear<Frontend.SC.ChannelInfo>() == null)
                throw new InvalidOperationException("The chat refuses.");
            return friend;
        }
    }

    [Benchmark]
    public string? Line()
    {
        speaker.Say(new Frontend.CS.GroupChat { Message = "Hello" });
        return listener.Hear<Frontend.SC.GroupChat>()!.Message;
    }

    [GlobalCleanup]
    public void Stop()
    {
        speaker.Dispose();
        listener.Dispose();
        server.DisposeAsync().AsTask().Wait();
        folder.Delete(recursive: true);
    }

    /// <summary>Nobody may say much in ten seconds: so they pass at each look.</summary>
    sealed class HastyClock : TimeProvider
    {
        DateTimeOffset now = DateTimeOffset.UnixEpoch.AddYears(56);

        public override DateTimeOffset GetUtcNow() => now += TimeSpan.FromSeconds(10);
    }
}

/// <summary>
/// A session in the game's frames: that in which 100 lines arrive takes less than 1 ms, and while it sleeps during a
/// play it costs nothing.
/// </summary>
[MemoryDiagnoser, InvocationCount(1), IterationCount(50), WarmupCount(10)]
public class LinkSpeed
{
    const int Many = 100;
    const int QuietFrames = 1_000;

    readonly VL2UserManager player = new();
    readonly TcpListener server = new(IPAddress.Loopback, 0);
    GameHost host = null!;
    FrontendServerSession session = null!;
    Friend door = null!;
    int heard;

    [GlobalSetup]
    public void Start()
    {
        host = GameHost.ForTests();
        var tables = new VL2DataManager();
        tables.Load(new(TableForm.Texts, Repository.File("content/tables")));
        PlayerWiring.Wire(player, tables);
        player.ChatManager.RegisterChatSubscriber(_ => heard++);
        server.Start();
        session = new("127.0.0.1", (ushort)((IPEndPoint)server.LocalEndpoint).Port, player.ChatManager);
        session.TurnOn();
        host.Step();
        host.Step();
        door = new(server.AcceptTcpClient());
        while (!session.Available)
            host.Step(0);
    }

    [IterationSetup(Target = nameof(ManyLines))]
    public void Say()
    {
        heard = 0;
        for (int i = 0; i < Many; i++)
            door.Say(
                new Frontend.SC.GroupChat
                {
                    SenderGuid = 7,
                    SenderNick = "Mira",
                    Message = $"Line {i}",
                }
            );
        Thread.Sleep(50); // they have come, and wait for the next frame
    }

    [Benchmark]
    public void ManyLines()
    {
        host.Step();
        if (heard != Many)
            throw new InvalidOperationException($"{heard} lines came.");
    }

    [IterationSetup(Target = nameof(QuietFrame))]
    public void Sleep() => session.Pause();

    [Benchmark(OperationsPerInvoke = QuietFrames)]
    public void QuietFrame()
    {
        for (int i = 0; i < QuietFrames; i++)
            host.Step();
    }

    [GlobalCleanup]
    public void Stop()
    {
        session.TurnOff();
        door.Dispose();
        server.Dispose();
        host.Dispose();
    }
}
