/*
 * Tests how a session connects, registers, handles requests and messages, and recovers from
 * losses. Each test drives the session through host.Step, which advances the simulated clock,
 * while a loopback listener supplies the other end as a TestPeer. Network traffic takes real time,
 * so WaitUntil and StepFrames run frames with a step of 0 and sleep in between, which keeps
 * reconnection delays from elapsing unnoticed. TestSession writes its callbacks to one Events
 * list, so the tests can check their order as well as their number.
 */
using System.Net;
using System.Net.Sockets;
using Orrik.Host;
using Velmora.Data.Packets;

namespace Velmora.Tests;

/// <summary>Tests a session with a simulated clock and a server that is controlled by the test.</summary>
public sealed class SessionTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    readonly TcpListener server = new(IPAddress.Loopback, 0);
    readonly List<string> warnings = [];
    readonly TestSession session;

    public SessionTests()
    {
        server.Start();
        // The port is chosen by the system at Start, so the session can only be created after it.
        // RetryConnect is needed by the tests that expect a new attempt after a loss.
        session = new(((IPEndPoint)server.LocalEndpoint).Port) { RetryConnect = true };
        // The sink is static and is therefore removed again in Dispose. Lower levels are left out,
        // so that tests can count the warnings.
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

    /// <summary>
    /// Each delay is checked from both sides. For 3 seconds, the session is still disconnected
    /// after 2.995 and connecting after 3.005.
    /// </summary>
    [Fact]
    public void Connection_attempts_to_an_unavailable_server_become_less_frequent()
    {
        // Nothing listens on the port from here on, so each attempt fails.
        server.Stop();
        session.TurnOn();
        foreach (double seconds in (double[])[0.01, 0.5, 3, 5, 5, 10, 10, 15, 15, 30, 60, 60])
        {
            host.Step(seconds - 0.005);
            Assert.Equal(TcpSession.NetStatus.DISCONNECTED, session.Status);
            host.Step(0.01);
            Assert.Equal(TcpSession.NetStatus.CONNECTING, session.Status);
            // The clock stands still while the attempt fails, so the next delay is measured from
            // this moment.
            WaitUntil(TcpSession.NetStatus.DISCONNECTED);
        }

        session.TurnOff();
        session.TurnOn();
        host.Step(0.02);
        Assert.Equal(TcpSession.NetStatus.CONNECTING, session.Status); // The delays start again from the shortest.
    }

    /// <summary>
    /// The code 0 stands for a failed authentication. The request is made before the first frame,
    /// so it is still waiting when that answer arrives.
    /// </summary>
    [Fact]
    public void Pending_requests_fail_if_there_is_no_code()
    {
        session.OnRequireExternalAuth = () => session.OnAuthComplete(0);
        session.TurnOn();
        session.Request("early");
        host.Step(0.02);
        Assert.Equal(["early failed"], session.Events);
    }

    [Fact]
    public void Requests_for_a_new_code_become_less_frequent_if_the_server_rejects_them()
    {
        var requestTimes = new List<double>();
        session.OnMakeAuthPacket = static () => new Frontend.CS.RegisterSession();
        session.AuthResultPacketType = typeof(Frontend.SC.WelcomeSession);
        session.OnRequireExternalAuth = () =>
        {
            requestTimes.Add(Clock.RealTime);
            session.OnAuthComplete(7);
        };
        session.TurnOn();
        // The four requests span about 3.5 + 10 + 20 = 33.5 simulated seconds; 1000 steps of 0.1
        // allow for 100.
        for (int i = 0; i < 1000 && requestTimes.Count < 4; i++)
        {
            host.Step(0.1);
            if (session.Status != TcpSession.NetStatus.CONNECTING)
                continue;
            using var peer = Accept();
            // The session stays in this status until the peer answers, so polling cannot miss it.
            WaitUntil(TcpSession.NetStatus.CONNECTED);
            peer.Send(
                new Frontend.SC.WelcomeSession
                {
                    CompletionHandle = peer.Receive<Frontend.CS.RegisterSession>()!.CompletionHandle,
                    Result = AuthResultPacketBody.AuthResult.ERROR,
                }
            );
            WaitUntil(TcpSession.NetStatus.DISCONNECTED);
        }
        // Pairs each time with the one before it, then each gap with its expected length. The
        // tolerance of 0.3 covers the steps of 0.1, in which the clock moves.
        Assert.All(
            requestTimes.Skip(1).Zip(requestTimes, static (next, previous) => next - previous).Zip([3.5, 10, 20]),
            static interval => Assert.Equal(interval.Second, interval.First, 0.3)
        );
        Assert.DoesNotContain("registered", session.Events);
    }

    [Fact]
    public void A_connection_lost_during_a_pause_is_restored_when_all_pauses_have_ended()
    {
        // The peer hangs up before the pauses, but the session only notices in a later frame, when
        // it is already paused.
        Connect().Dispose();
        session.Pause();
        session.Pause();
        WaitUntil(TcpSession.NetStatus.DISCONNECTED);
        // 100 seconds exceed the longest reconnection delay of 60, so only the pause can be
        // holding the session back. Pauses are counted: after the first Unpause, one is still in
        // force.
        host.Step(100);
        session.Unpause();
        host.Step(100);
        Assert.Equal(TcpSession.NetStatus.DISCONNECTED, session.Status);
        session.Unpause();
        host.Step(0.02);
        Assert.Equal(TcpSession.NetStatus.CONNECTING, session.Status);
    }

    [Fact]
    public void A_session_sends_a_heartbeat_every_minute()
    {
        using var peer = Connect();
        host.Step(60.01);
        Assert.NotNull(peer.Receive<Frontend.CS.Heartbeat>());
    }

    [Fact]
    public void Messages_that_arrive_after_the_session_was_turned_off_are_ignored()
    {
        using var peer = Connect();
        session.Events.Clear();
        peer.Send(new Frontend.SC.GroupChat { Message = "late" });
        Thread.Sleep(50); // The message has arrived, but is only handled in the next frame.
        session.TurnOff();
        StepFrames();
        // The missing "late" shows that the message was dropped, although it had arrived before
        // TurnOff.
        Assert.Equal(["lost"], session.Events);

        session.TurnOn();
        host.Step(0.02);
        Assert.Equal(TcpSession.NetStatus.CONNECTING, session.Status);
        // Turning the session off during an attempt also reports "lost", and the attempt must not
        // lead to "registered" afterwards.
        session.TurnOff();
        StepFrames();
        Assert.Equal(["lost", "lost"], session.Events);
    }

    [Fact]
    public void A_request_reports_either_its_reply_or_its_failure()
    {
        session.Request("while it is off");
        using var peer = Connect();
        session.Request("well");
        // Receive blocks without running frames, so this also requires that a registered session
        // sends a request at once.
        var request = peer.Receive<Frontend.CS.ReqUserStatus>()!;
        peer.Send(new Frontend.SC.ResUserStatus { CompletionHandle = request.CompletionHandle });
        // The request has been completed, so the second reply is ignored.
        peer.Send(new Frontend.SC.ResUserStatus { CompletionHandle = request.CompletionHandle });
        // A reply of another type with the right handle fails the request and ends the connection.
        session.Request("wrongly answered");
        peer.Send(
            new Frontend.SC.ResAuthForLobby
            {
                CompletionHandle = peer.Receive<Frontend.CS.ReqUserStatus>()!.CompletionHandle,
            }
        );
        WaitUntil(TcpSession.NetStatus.DISCONNECTED);
        Assert.Equal(
            ["while it is off failed", "registered", "well", "wrongly answered failed", "lost"],
            session.Events
        );
    }

    /// <summary>
    /// Handles are given out in order, starting at 2, whether or not a request can be sent: "sent
    /// 1" gets 2, "waiting 1" gets 3 and "sent 2" gets 4.
    /// </summary>
    [Fact]
    public void Requests_fail_in_order_and_unsent_ones_first()
    {
        var events = new List<string>();
        var sent = new List<int>();
        var requests = new CompletionHandler(
            BinaryPacketStructure.Instance,
            request => sent.Add(request.CompletionHandle)
        );
        foreach (
            var (name, isReady) in (ReadOnlySpan<(string, bool)>)
                [("sent 1", true), ("waiting 1", false), ("sent 2", true), ("waiting 2", false), ("sent 3", true)]
        )
            requests.SendRequest(
                new Frontend.CS.ReqUserStatus(),
                isReady,
                typeof(Frontend.SC.ResUserStatus),
                _ => events.Add("answered"),
                () => events.Add(name)
            );
        requests.FailAll();
        // The second call must not report any failure again, and the reply after it must not add
        // "answered", because the request with handle 2 is already settled.
        requests.FailAll();
        requests.OnCompletion(
            sent[0],
            BinaryPacketStructure.Instance.Write(new Frontend.SC.ResUserStatus { CompletionHandle = sent[0] })
        );
        Assert.Equal([2, 4, 6], sent); // The waiting requests have the numbers between them.
        Assert.Equal(["waiting 1", "waiting 2", "sent 1", "sent 2", "sent 3"], events);
    }

    [Fact]
    public void Invalid_data_ends_the_connection_with_a_single_warning()
    {
        using var peer = Connect();
        // The peer stays open, so it is the data that ends the connection and not a hang-up.
        peer.Send([1, 2, 3]);
        WaitUntil(TcpSession.NetStatus.DISCONNECTED);
        Assert.Single(warnings);
        host.Step(0.02);
        Assert.Equal(TcpSession.NetStatus.CONNECTING, session.Status);
    }

    [Fact]
    public void All_handlers_receive_messages_and_unknown_ones_are_logged_once()
    {
        using var peer = Connect();
        var listener = new Listener();
        session.AttachPacketHandler(new(listener, typeof(Frontend.SC)));
        var unknown = BinaryPacketStructure.Instance.Write(new Frontend.SC.Heartbeat());
        unknown[11] = 250; // This byte contains the ID of the message.
        peer.Send(unknown);
        peer.Send(unknown);
        peer.Send(new Frontend.SC.GroupChat { Message = "hello" });
        // TCP keeps the order, so once "hello" has arrived, both unknown messages have been
        // handled, and without ending the connection.
        WaitUntil(() => listener.Messages.Count > 0);
        Assert.Equal(["hello"], listener.Messages);
        Assert.Equal(["registered", "hello"], session.Events);
        Assert.Single(warnings, static text => text.Contains("250"));
    }

    /// <summary>
    /// Returns a peer whose session is registered; the caller disposes it. The step of 0.02 passes
    /// the first delay of 0.01. It must come before Accept, which blocks without running frames and
    /// would otherwise wait for an attempt that never starts.
    /// </summary>
    TestPeer Connect()
    {
        session.TurnOn();
        host.Step(0.02);
        var peer = Accept();
        WaitUntil(TcpSession.NetStatus.REGISTERED);
        return peer;
    }

    TestPeer Accept() => new(server.AcceptTcpClient());

    void WaitUntil(TcpSession.NetStatus status) => WaitUntil(() => session.Status == status);

    /// <summary>Waits in real time, because of the network. The simulated clock does not advance.</summary>
    void WaitUntil(Func<bool> condition)
    {
        for (int i = 0; !condition(); i++, Thread.Sleep(1))
        {
            Assert.True(i < 20_000, $"The condition did not become true in time. The session is {session.Status}.");
            host.Step(0);
        }
    }

    /// <summary>
    /// Used where a test expects that nothing more happens, so there is no condition to wait for.
    /// The sleeps give background work time to show up.
    /// </summary>
    void StepFrames()
    {
        for (int i = 0; i < 30; i++, Thread.Sleep(1))
            host.Step(0);
    }

    sealed class Listener
    {
        public List<string?> Messages { get; } = [];

        /// <summary>
        /// Reached through the handler that is built from the listener and typeof(Frontend.SC), not
        /// by a direct call.
        /// </summary>
        void pfGroupChat(Frontend.SC.GroupChat body) => Messages.Add(body.Message);
    }

    sealed class TestSession(int port) : PacketHandledSession("Test", "127.0.0.1", (ushort)port, typeof(Frontend.SC))
    {
        public List<string?> Events { get; } = [];

        /// <summary>
        /// Adds the bare name for a reply and "name failed" for a failure, so a request that
        /// reported both would show up as an extra entry.
        /// </summary>
        public void Request(string name) =>
            GenericSendAndRecv<Frontend.SC.ResUserStatus>(
                new Frontend.CS.ReqUserStatus(),
                _ => Events.Add(name),
                () => Events.Add($"{name} failed")
            );

        protected override PacketBodyBase CreatePingPacket() => new Frontend.CS.Heartbeat();

        protected override void OnRegistered() => Events.Add("registered");

        protected override void OnDisconnected() => Events.Add("lost");

        void pfGroupChat(Frontend.SC.GroupChat body) => Events.Add(body.Message);
    }
}
