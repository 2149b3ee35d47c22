using System.Net;
using System.Net.Sockets;
using Orrik.Host;
using Velmora.Data.Packets;

namespace Velmora.Tests;

/// <summary>A session on a clock that is moved by hand, with a server that says only what the test wants.</summary>
public sealed class SessionTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();
    readonly TcpListener server = new(IPAddress.Loopback, 0);
    readonly List<string> warnings = [];
    readonly TestSession session;

    public SessionTests()
    {
        server.Start();
        session = new(((IPEndPoint)server.LocalEndpoint).Port) { RetryConnect = true };
        Log.Sink = (level, text) =>
        {
            if (level >= LogLevel.Warning)
                warnings.Add(text);
        };
    }

    public void Dispose()
    {
        session.TurnOff();
        server.Dispose();
        Log.Sink = null;
        host.Dispose();
    }

    [Fact]
    public void AServerThatIsNotThereIsTriedEverMoreRarely()
    {
        server.Stop();
        session.TurnOn();
        foreach (double seconds in (double[])[0.01, 0.5, 3, 5, 5, 10, 10, 15, 15, 30, 60, 60])
        {
            host.Step(seconds - 0.005);
            Assert.Equal(TcpSession.NetStatus.DISCONNECTED, session.Status);
            host.Step(0.01);
            Assert.Equal(TcpSession.NetStatus.CONNECTING, session.Status);
            Until(TcpSession.NetStatus.DISCONNECTED);
        }

        session.TurnOff();
        session.TurnOn();
        host.Step(0.02);
        Assert.Equal(TcpSession.NetStatus.CONNECTING, session.Status); // who comes back waits for nothing
    }

    [Fact]
    public void WithoutACodeNobodyWaitsForAnAnswer()
    {
        session.OnRequireExternalAuth = () => session.OnAuthComplete(0);
        session.TurnOn();
        session.Ask("early");
        host.Step(0.02);
        Assert.Equal(["early failed"], session.Told);
    }

    [Fact]
    public void ACodeThatIsRefusedIsAskedForAgainEverMoreRarely()
    {
        var asked = new List<double>();
        session.OnMakeAuthPacket = static () => new Frontend.CS.RegisterSession();
        session.AuthResultPacketType = typeof(Frontend.SC.WelcomeSession);
        session.OnRequireExternalAuth = () =>
        {
            asked.Add(Clock.RealTime);
            session.OnAuthComplete(7);
        };
        session.TurnOn();
        for (int i = 0; i < 1000 && asked.Count < 4; i++)
        {
            host.Step(0.1);
            if (session.Status != TcpSession.NetStatus.CONNECTING)
                continue;
            using var door = Accept();
            Until(TcpSession.NetStatus.CONNECTED);
            door.Say(
                new Frontend.SC.WelcomeSession
                {
                    CompletionHandle = door.Hear<Frontend.CS.RegisterSession>()!.CompletionHandle,
                    Result = AuthResultPacketBody.AuthResult.ERROR,
                }
            );
            Until(TcpSession.NetStatus.DISCONNECTED);
        }
        Assert.All(
            asked.Skip(1).Zip(asked, static (next, one) => next - one).Zip([3.5, 10, 20]),
            static gap => Assert.Equal(gap.Second, gap.First, 0.3)
        );
        Assert.DoesNotContain("registered", session.Told);
    }

    [Fact]
    public void WhatIsLostDuringAPauseComesBackAfterTheLastOne()
    {
        Connect().Dispose();
        session.Pause();
        session.Pause();
        Until(TcpSession.NetStatus.DISCONNECTED);
        host.Step(100);
        session.Unpause();
        host.Step(100);
        Assert.Equal(TcpSession.NetStatus.DISCONNECTED, session.Status);
        session.Unpause();
        host.Step(0.02);
        Assert.Equal(TcpSession.NetStatus.CONNECTING, session.Status);
    }

    [Fact]
    public void ASilentSessionIsKeptOpenOnceAMinute()
    {
        using var door = Connect();
        host.Step(60.01);
        Assert.NotNull(door.Hear<Frontend.CS.Heartbeat>());
    }

    [Fact]
    public void WhatComesAfterTheEndDoesNothing()
    {
        using var door = Connect();
        session.Told.Clear();
        door.Say(new Frontend.SC.GroupChat { Message = "late" });
        Thread.Sleep(50); // it has come, and waits for the next frame
        session.TurnOff();
        Idle();
        Assert.Equal(["lost"], session.Told);

        session.TurnOn();
        host.Step(0.02);
        Assert.Equal(TcpSession.NetStatus.CONNECTING, session.Status);
        session.TurnOff();
        Idle();
        Assert.Equal(["lost", "lost"], session.Told);
    }

    [Fact]
    public void WhoAsksHearsTheAnswerOrTheFailure()
    {
        session.Ask("while it is off");
        using var door = Connect();
        session.Ask("well");
        var question = door.Hear<Frontend.CS.ReqUserStatus>()!;
        door.Say(new Frontend.SC.ResUserStatus { CompletionHandle = question.CompletionHandle });
        door.Say(new Frontend.SC.ResUserStatus { CompletionHandle = question.CompletionHandle }); // nobody waits any more
        session.Ask("wrongly answered");
        door.Say(
            new Frontend.SC.ResAuthForLobby
            {
                CompletionHandle = door.Hear<Frontend.CS.ReqUserStatus>()!.CompletionHandle,
            }
        );
        Until(TcpSession.NetStatus.DISCONNECTED);
        Assert.Equal(["while it is off failed", "registered", "well", "wrongly answered failed", "lost"], session.Told);
    }

    [Fact]
    public void QuestionsFailInOrder()
    {
        var (told, sent) = (new List<string>(), new List<int>());
        var questions = new CompletionHandler(
            BinaryPacketStructure.Instance,
            question => sent.Add(question.CompletionHandle)
        );
        foreach (
            var (name, now) in (ReadOnlySpan<(string, bool)>)
                [("sent 1", true), ("waiting 1", false), ("sent 2", true), ("waiting 2", false), ("sent 3", true)]
        )
            questions.Ask(
                new Frontend.CS.ReqUserStatus(),
                now,
                typeof(Frontend.SC.ResUserStatus),
                _ => told.Add("answered"),
                () => told.Add(name)
            );
        questions.FailAll();
        questions.FailAll();
        questions.OnCompletion(
            sent[0],
            BinaryPacketStructure.Instance.Write(new Frontend.SC.ResUserStatus { CompletionHandle = sent[0] })
        );
        Assert.Equal([2, 4, 6], sent);
        Assert.Equal(["waiting 1", "waiting 2", "sent 1", "sent 2", "sent 3"], told);
    }

    [Fact]
    public void BytesThatAreNoFrameEndTheConnectionWithOneLine()
    {
        using var door = Connect();
        door.Say([1, 2, 3]);
        Until(TcpSession.NetStatus.DISCONNECTED);
        Assert.Single(warnings);
        host.Step(0.02);
        Assert.Equal(TcpSession.NetStatus.CONNECTING, session.Status);
    }

    [Fact]
    public void MessagesGoToAllWhoListenAndUnknownOnesAreNamedOnce()
    {
        using var door = Connect();
        var listener = new Listener();
        session.AttachPacketHandler(new(listener, typeof(Frontend.SC)));
        var unknown = BinaryPacketStructure.Instance.Write(new Frontend.SC.Heartbeat());
        unknown[11] = 250;
        door.Say(unknown);
        door.Say(unknown);
        door.Say(new Frontend.SC.GroupChat { Message = "hello" });
        Until(() => listener.Heard.Count > 0);
        Assert.Equal(["hello"], listener.Heard);
        Assert.Equal(["registered", "hello"], session.Told);
        Assert.Single(warnings, static text => text.Contains("250"));
    }

    Friend Connect()
    {
        session.TurnOn();
        host.Step(0.02);
        var door = Accept();
        Until(TcpSession.NetStatus.REGISTERED);
        return door;
    }

    Friend Accept() => new(server.AcceptTcpClient());

    void Until(TcpSession.NetStatus status) => Until(() => session.Status == status);

    /// <summary>The net takes its time, but the game's clock stands.</summary>
    void Until(Func<bool> isOver)
    {
        for (int i = 0; !isOver(); i++, Thread.Sleep(1))
        {
            Assert.True(i < 20_000, $"It stays {session.Status}.");
            host.Step(0);
        }
    }

    void Idle()
    {
        for (int i = 0; i < 30; i++, Thread.Sleep(1))
            host.Step(0);
    }

    sealed class Listener
    {
        public List<string?> Heard { get; } = [];

        void pfGroupChat(Frontend.SC.GroupChat body) => Heard.Add(body.Message);
    }

    sealed class TestSession(int port) : PacketHandledSession("Test", "127.0.0.1", (ushort)port, typeof(Frontend.SC))
    {
        public List<string?> Told { get; } = [];

        public void Ask(string name) =>
            GenericSendAndRecv<Frontend.SC.ResUserStatus>(
                new Frontend.CS.ReqUserStatus(),
                _ => Told.Add(name),
                () => Told.Add($"{name} failed")
            );

        protected override PacketBodyBase MakePingPacket() => new Frontend.CS.Heartbeat();

        protected override void OnRegistered() => Told.Add("registered");

        protected override void OnDisconnected() => Told.Add("lost");

        void pfGroupChat(Frontend.SC.GroupChat body) => Told.Add(body.Message);
    }
}
