/*
 * Tests the text protocol, first through a real chat session and then directly on
 * TextPacketStructure. A frame is four decimal digits with the length of its content, then the
 * content, in which a number and "|" may mark the ID. The chat test connects a player's session to
 * EchoServer over loopback, advances the player until the echoed line reaches the chat subscriber,
 * and then checks the frames that the server recorded.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Velmora.Data.Packets;

namespace Velmora.Tests;

public sealed class EchoTests
{
    static readonly TextPacketStructure structure = TextPacketStructure.Instance;

    [Fact]
    public void The_chat_works_with_a_text_based_server()
    {
        using var fixture = new PlayerFixture();
        using var server = new EchoServer();
        var lines = new List<ChatContextBase>();
        // These values are static, so they are reset before the asserts; a failed assert then does
        // not leave them set for later tests.
        ClientAuthInfo.Instance.Guid = 12345;
        VL2Util.tableDataManager = PlayerFixture.Tables;
        fixture.Player.User.SetNickName("Lumi");
        var chat = fixture.Player.ChatManager;
        chat.RegisterChatSubscriber(lines.Add);
        var session = new EchoServerSession("127.0.0.1", server.Port, fixture.Player.User, chat);
        session.TurnOn();
        StepUntil(() => session.Available);
        chat.Chat("你好");
        chat.PrivateChat(7, "Mira", "psst");
        // The server replies only after it has recorded three frames, so once the echo is here,
        // Received holds the entries 0 to 2 that are checked below.
        StepUntil(() => lines.OfType<ChattingContext>().Any());
        session.TurnOff();
        ClientAuthInfo.Instance.Guid = 0;
        VL2Util.tableDataManager = null;

        Assert.Equal("你好", Assert.Single(lines.OfType<ChattingContext>()).Message);
        // "nick 12345" has 10 characters, hence 0010. The other lengths depend on the encoded
        // message, so [4..] cuts them off.
        Assert.Equal("0010nick 12345", server.Received[0]);
        Assert.StartsWith("say 1|", server.Received[1][4..]);
        Assert.StartsWith("pvt 7 1|", server.Received[2][4..]);

        // The server needs real time and the session needs fixture time, so each turn provides
        // both. The limit makes a missing reply fail the test instead of looping forever.
        void StepUntil(Func<bool> condition)
        {
            for (int i = 0; !condition(); i++, Thread.Sleep(1))
            {
                Assert.True(i < 10_000, "The condition did not become true in time.");
                fixture.Advance(0.02);
            }
        }
    }

    /// <summary>
    /// The length includes its own four digits: 0004 gives 4 + 4 = 8.
    /// </summary>
    [Theory]
    [InlineData("0004ping", 0)] // Plain text has no ID.
    [InlineData("00042|ab", 2)]
    public void Frames_start_with_their_length_and_message_ID(string text, int id)
    {
        var bytes = Encoding.ASCII.GetBytes(text);
        Assert.Equal((8, id), (structure.GetLength(bytes), structure.GetId(bytes)));
    }

    [Fact]
    public void The_length_of_a_frame_is_known_before_its_message_has_arrived() =>
        Assert.Equal(8, structure.GetLength("0004"u8));

    /// <summary>
    /// The sum calls both methods, as either may throw: "0004a|bc" has a valid length and fails
    /// only at its ID.
    /// </summary>
    [Theory]
    [InlineData("000a")]
    [InlineData("x")]
    [InlineData("0004a|bc")]
    public void Frames_without_a_valid_length_or_ID_are_rejected(string text)
    {
        var bytes = Encoding.ASCII.GetBytes(text);
        Assert.Throws<InvalidDataException>(() => structure.GetLength(bytes) + structure.GetId(bytes));
    }

    /// <summary>
    /// The prefix is computed, as in "00061|AAAA" for six characters, so only the content can be at
    /// fault.
    /// </summary>
    [Fact]
    public void Invalid_messages_are_rejected()
    {
        // These messages are not Base64, not an array, and have a map in the place of a number.
        foreach (string text in (string[])["1|?", "1|AAAA", "2|kwCAAA=="])
            Assert.Throws<InvalidDataException>(() =>
                structure.Read<Echo.SC.Chat>(Encoding.ASCII.GetBytes($"{text.Length:0000}{text}"))
            );
    }

    /// <summary>Greets the client. Then repeats the first public message in the name of another player.</summary>
    sealed class EchoServer : IDisposable
    {
        /// <summary>
        /// Port 0 lets the system choose a free port, which is known only after Start.
        /// </summary>
        readonly TcpListener listener = new(IPAddress.Loopback, 0);

        public EchoServer()
        {
            listener.Start();
            _ = Serve();
        }

        public List<string> Received { get; } = [];
        public ushort Port => (ushort)((IPEndPoint)listener.LocalEndpoint).Port;

        public void Dispose() => listener.Dispose();

        async Task Serve()
        {
            using var client = await listener.AcceptTcpClientAsync();
            var stream = client.GetStream();
            await stream.WriteAsync("0007welcome"u8.ToArray());
            var reader = new FrameReader(stream, structure);
            while (await reader.ReadAsync() is { } frame)
            {
                Received.Add(Encoding.ASCII.GetString(frame));
                if (Received.Count < 3)
                    continue;
                // Dropping four digits and "say " leaves "1|...", which needs a new length before
                // it can be read as a frame.
                string content = Received[1]["0000say ".Length..];
                var message = structure.Read<Echo.SC.Chat>(Encoding.ASCII.GetBytes($"{content.Length:0000}{content}"));
                message.SenderGuid = 7;
                await stream.WriteAsync(Encoding.ASCII.GetBytes($"{message.ToString().Length:0000}{message}"));
            }
        }
    }
}
