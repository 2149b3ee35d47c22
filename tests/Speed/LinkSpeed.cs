using System.Net;
using System.Net.Sockets;
using BenchmarkDotNet.Attributes;
using Orrik.Host;
using Velmora.Data;
using Velmora.Data.Packets;
using Velmora.Server;
using Velmora.Tests;

namespace Velmora.Speed;

/// <summary>Measures a chat message from one client to another over a local server. Target: less than 10 ms.</summary>
[InvocationCount(1), IterationCount(50), WarmupCount(10)]
public class ChatSpeed
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("speed-");
    GameServer server = null!;
    TestPeer speaker = null!;
    TestPeer listener = null!;

    [GlobalSetup]
    public void Start()
    {
        const int port = 39_400; // Higher than the ports that servers choose automatically.
        server = GameServer
            .Start(
                new()
                {
                    Content = folder.FullName,
                    Data = folder.FullName,
                    Tables = Repository.File("content/tables"),
                    ChatPort = port,
                },
                new FastClock()
            )
            .GetAwaiter()
            .GetResult();
        speaker = Connect("speaker");
        listener = Connect("listener");

        TestPeer Connect(string name)
        {
            using var store = new Store(Path.Combine(folder.FullName, "accounts.db"));
            var keys = Sessions.Login(store, name);
            using var login = new TestPeer(port);
            login.Send(new Login.CS.RequestLogin { Guid = (uint)keys.Guid, ApiToken = keys.Token });
            var chat = new TestPeer(port + 10); // The port after that of the login.
            chat.Send(
                new Frontend.CS.RegisterSession
                {
                    Guid = (uint)keys.Guid,
                    AuthCode = login.Receive<Login.SC.LoginResult>()!.CertCode,
                    Nation = (byte)ClientAuthInfo.NationType.CN,
                }
            );
            if (chat.Receive<Frontend.SC.ChannelInfo>() == null)
                throw new InvalidOperationException("The chat server has rejected the registration.");
            return chat;
        }
    }

    [Benchmark]
    public string? SendMessage()
    {
        speaker.Send(new Frontend.CS.GroupChat { Message = "Hello" });
        return listener.Receive<Frontend.SC.GroupChat>()!.Message;
    }

    [GlobalCleanup]
    public void Stop()
    {
        speaker.Dispose();
        listener.Dispose();
        server.DisposeAsync().AsTask().Wait();
        folder.Delete(recursive: true);
    }

    /// <summary>
    /// A clock that advances by ten seconds each time it is read, so that the limit on chat messages is never reached.
    /// </summary>
    sealed class FastClock : TimeProvider
    {
        DateTimeOffset now = DateTimeOffset.UnixEpoch.AddYears(56);

        public override DateTimeOffset GetUtcNow() => now += TimeSpan.FromSeconds(10);
    }
}

/// <summary>
/// Measures a chat session in the frames of the game. Target: a frame in which 100 messages arrive takes less than 1
/// ms, and a paused session costs nothing during a play.
/// </summary>
[MemoryDiagnoser, InvocationCount(1), IterationCount(50), WarmupCount(10)]
public class LinkSpeed
{
    const int MessageCount = 100;
    const int QuietFrames = 1_000;

    readonly VL2UserManager player = new();
    readonly TcpListener server = new(IPAddress.Loopback, 0);
    GameHost host = null!;
    FrontendServerSession session = null!;
    TestPeer serverSide = null!;
    int received;

    [GlobalSetup]
    public void Start()
    {
        host = GameHost.CreateForTests();
        var tables = new VL2DataManager();
        tables.Load(new(TableFormat.Csv, Repository.File("content/tables")));
        PlayerDependencySetup.Connect(player, tables);
        player.ChatManager.RegisterChatSubscriber(_ => received++);
        server.Start();
        session = new("127.0.0.1", (ushort)((IPEndPoint)server.LocalEndpoint).Port, player.ChatManager);
        session.TurnOn();
        host.Step();
        host.Step();
        serverSide = new(server.AcceptTcpClient());
        while (!session.Available)
            host.Step(0);
    }

    [IterationSetup(Target = nameof(ManyMessages))]
    public void SendMessages()
    {
        received = 0;
        for (int i = 0; i < MessageCount; i++)
            serverSide.Send(
                new Frontend.SC.GroupChat
                {
                    SenderGuid = 7,
                    SenderNick = "Mira",
                    Message = $"Line {i}",
                }
            );
        Thread.Sleep(50); // The messages have arrived now and wait for the next frame.
    }

    [Benchmark]
    public void ManyMessages()
    {
        host.Step();
        if (received != MessageCount)
            throw new InvalidOperationException($"{received} of {MessageCount} messages arrived.");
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
        serverSide.Dispose();
        server.Dispose();
        host.Dispose();
    }
}
