/*
 * Tests how messages are turned into binary frames, read back, and cut out of a stream by
 * FrameReader. A frame begins with A1 B2 and a little-endian length of two bytes that counts the
 * whole frame, and the body follows after 12 bytes. Comparing frames written before and after
 * reading shows that no value is lost, without needing equality on the messages. Malformed data
 * must raise InvalidDataException.
 */
using Velmora.Data.Packets;

namespace Velmora.Tests;

public sealed class PacketTests
{
    static readonly BinaryPacketStructure structure = BinaryPacketStructure.Instance;

    /// <summary>
    /// The bodies are MessagePack arrays. For SongComplete, 94 opens four elements: two nulls (C0),
    /// CD 3039 for 12345 and 43 for 67. The completion handle stands before the body with its
    /// lowest byte first, so 7 is 07000000. The heartbeat is given in full: 0E is its length of 14
    /// bytes.
    /// </summary>
    [Theory]
    [InlineData("A1B20E00A4A983290000000791 00", typeof(Frontend.CS.Heartbeat))]
    [InlineData("94C0C0CD303943", typeof(PVP.CS.SongComplete))]
    [InlineData("07000000 93 00 00 CF FFFFFFFFFFFFFFFF", typeof(Login.SC.LoginResult))]
    [InlineData("02000000 92 C0 92 01 CD 01 2C", typeof(Frontend.CS.ReqUserStatus))]
    public void Messages_are_written_in_the_format_of_the_servers(string end, Type type)
    {
        PacketBodyBase[] messages =
        [
            new Frontend.CS.Heartbeat(),
            new PVP.CS.SongComplete { FinalScore = 12345, MaxCombo = 67 },
            new Login.SC.LoginResult { CertCode = ulong.MaxValue, CompletionHandle = 7 },
            new Frontend.CS.ReqUserStatus { GuidList = [1, 300], CompletionHandle = 2 },
        ];
        var frame = structure.Write(messages.Single(message => message.GetType() == type));
        Assert.EndsWith(end.Replace(" ", ""), Convert.ToHexString(frame));
        Assert.Equal(frame, structure.Write(structure.Read(frame, type)));
    }

    /// <summary>Uses new messages with default values.</summary>
    [Fact]
    public void Every_message_is_unchanged_after_writing_and_reading()
    {
        Type[] messageContainers =
        [
            typeof(Login.CS),
            typeof(Login.SC),
            typeof(Frontend.CS),
            typeof(Frontend.SC),
            typeof(Lobby.CS),
            typeof(Lobby.SC),
            typeof(PVP.CS),
            typeof(PVP.SC),
        ];
        // The types are found by reflection, so a message added to one of these containers is
        // tested without changing this list. Each needs a constructor without parameters.
        foreach (
            var type in messageContainers.SelectMany(static container =>
                PacketDefinitionAttribute.GetMessageTypes(container).Values
            )
        )
        {
            var frame = structure.Write((PacketBodyBase)Activator.CreateInstance(type)!);
            Assert.Equal(frame.Length, structure.GetLength(frame));
            Assert.Equal(frame, structure.Write(structure.Read(frame, type)));
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(17)]
    [InlineData(10_000)]
    public async Task Frames_are_read_completely_no_matter_how_their_bytes_arrive(int maxBytesPerRead)
    {
        // The texts include characters of several bytes, a frame far longer than the smaller read
        // sizes, and an empty message.
        var texts = new[] { "a", "你好 😀", new string('x', 9000), "" };
        var bytes = texts
            .SelectMany(static text => structure.Write(new Frontend.CS.GroupChat { Message = text }))
            .ToArray();
        // The extra byte begins a frame that never continues. The reader must then return null, as
        // at a normal end.
        var reader = new FrameReader(new SlowStream([.. bytes, 0xA1], maxBytesPerRead), structure);
        var received = new List<string?>();
        while (await reader.ReadAsync() is { } frame)
            received.Add(structure.Read<Frontend.CS.GroupChat>(frame).Message);
        Assert.Equal(texts, received);
    }

    /// <summary>
    /// The cases are a wrong first byte, a wrong second byte, a length of 7 that is shorter than
    /// the 12 bytes before a body, and a length of 65535 above the limit of 4096.
    /// </summary>
    [Theory]
    [InlineData("00")]
    [InlineData("A1B3")]
    [InlineData("A1B20700")]
    [InlineData("A1B2FFFF")]
    public async Task Invalid_frames_cause_an_exception(string bytes) =>
        await Assert.ThrowsAsync<InvalidDataException>(async () =>
            await new FrameReader(
                new MemoryStream(Convert.FromHexString(bytes)),
                structure,
                maxFrameLength: 4096
            ).ReadAsync()
        );

    [Fact]
    public void Truncated_messages_and_messages_of_another_type_are_rejected()
    {
        var frame = structure.Write(new Frontend.SC.GroupChat { SenderNick = "Mira", Message = "Hello" });
        // The length field still states the full size, though three bytes are gone.
        Assert.Throws<InvalidDataException>(() => structure.Read<Frontend.SC.GroupChat>(frame[..^3]));
        Assert.Throws<InvalidDataException>(() => structure.Read<Frontend.SC.PrivateChat>(frame));
        // The stated length of 12 is true, but no body follows.
        Assert.Throws<InvalidDataException>(() =>
            structure.Read<Login.SC.LoginResult>(new byte[] { 0xA1, 0xB2, 12, 0, 0, 0, 0, 0, 0, 0, 0, 1 })
        );
    }

    /// <summary>Returns only a few bytes per read, as a slow connection does.</summary>
    sealed class SlowStream(byte[] bytes, int maxBytesPerRead) : MemoryStream(bytes)
    {
        /// <summary>
        /// Only this overload is limited, so a reader that used another one would not be slowed. A
        /// result of 0 still marks the end of the stream.
        /// </summary>
        public override ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default) =>
            ValueTask.FromResult(Read(buffer.Span[..Math.Min(maxBytesPerRead, buffer.Length)]));
    }
}
