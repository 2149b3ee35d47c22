using System.Globalization;
using System.Text;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>
/// The format of a text-based chat server. A frame consists of its length in four digits and that number of ASCII
/// characters. The game sends the name of a command and its arguments, separated by spaces. The server sends either
/// plain text, or the ID of a message, "|" and the MessagePack data of the message in Base64.
/// </summary>
public sealed class TextPacketStructure : PacketStructure
{
    const int HeaderLength = 4;
    const int MaxTextLength = 9999;
    const byte Separator = (byte)'|';

    public static TextPacketStructure Instance { get; } = new();

    public override int GetLength(ReadOnlySpan<byte> received)
    {
        var digits = received[..Math.Min(HeaderLength, received.Length)];
        if (digits.ContainsAnyExceptInRange((byte)'0', (byte)'9'))
            throw new InvalidDataException(
                "The data is not a frame, because it does not start with a length in digits."
            );
        return digits.Length < HeaderLength ? 0 : HeaderLength + int.Parse(digits, CultureInfo.InvariantCulture);
    }

    public override byte[] Write(PacketBodyBase body)
    {
        string text = ((TextCommand)body).ToString();
        if (text.Length > MaxTextLength)
            throw new InvalidOperationException(
                $"The text of {body.GetType().Name} has {text.Length} characters, but the limit is {MaxTextLength}."
            );
        return Encoding.ASCII.GetBytes($"{text.Length:0000}{text}");
    }

    /// <summary>Returns the ID of the message, or 0 for plain text.</summary>
    public override int GetId(ReadOnlySpan<byte> frame)
    {
        var text = frame[HeaderLength..];
        int end = text.IndexOf(Separator);
        if (end < 0)
            return 0;
        return int.TryParse(text[..end], NumberStyles.None, CultureInfo.InvariantCulture, out int id)
            ? id
            : throw new InvalidDataException("The message has no valid ID.");
    }

    public override PacketBodyBase Read(ReadOnlyMemory<byte> frame, Type type)
    {
        CheckId(frame.Span, type);
        try
        {
            string text = GetText(frame.Span);
            return Deserialize(Convert.FromBase64String(text[(text.IndexOf((char)Separator) + 1)..]), type);
        }
        catch (FormatException error)
        {
            throw new InvalidDataException($"The message {type.Name} does not contain valid Base64.", error);
        }
    }

    /// <summary>Returns the text of a frame, without its length.</summary>
    public static string GetText(ReadOnlySpan<byte> frame) => Encoding.ASCII.GetString(frame[HeaderLength..]);
}

/// <summary>A command that the game sends: a name and its arguments.</summary>
public abstract class TextCommand(string name, params object[] arguments) : PacketBodyBase
{
    public sealed override string ToString() => $"{name} {string.Join(' ', arguments)}";
}

/// <summary>
/// A message for other players, which the server forwards. It is sent as an argument of a command. Base64 permits any
/// characters in it.
/// </summary>
public abstract class CompoundPacket : PacketBodyBase
{
    public sealed override string ToString() =>
        $"{PacketDefinitionAttribute.GetId(GetType())}|{Convert.ToBase64String(PacketStructure.Serialize(this))}";
}
