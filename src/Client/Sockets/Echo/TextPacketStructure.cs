using System.Globalization;
using System.Text;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>
/// A frame is its length in four digits and that many ASCII characters. The game sends a command's word and its
/// arguments, with blanks between them; the server sends a message's number, "|" and its MessagePack in Base64, or a
/// plain text.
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
            throw new InvalidDataException("These bytes are no frame.");
        return digits.Length < HeaderLength ? 0 : HeaderLength + int.Parse(digits, CultureInfo.InvariantCulture);
    }

    public override byte[] Write(PacketBodyBase body)
    {
        var text = ((TextCommand)body).ToString();
        if (text.Length > MaxTextLength)
            throw new InvalidOperationException($"{body.GetType().Name} is too long for a frame.");
        return Encoding.ASCII.GetBytes($"{text.Length:0000}{text}");
    }

    /// <summary>0 for a plain text.</summary>
    public override int GetId(ReadOnlySpan<byte> frame)
    {
        var text = frame[HeaderLength..];
        int end = text.IndexOf(Separator);
        if (end < 0)
            return 0;
        return int.TryParse(text[..end], NumberStyles.None, CultureInfo.InvariantCulture, out int id)
            ? id
            : throw new InvalidDataException("A message came without its number.");
    }

    public override PacketBodyBase Read(ReadOnlyMemory<byte> frame, Type type)
    {
        CheckId(frame.Span, type);
        try
        {
            var text = GetText(frame.Span);
            return Deserialize(Convert.FromBase64String(text[(text.IndexOf((char)Separator) + 1)..]), type);
        }
        catch (FormatException error)
        {
            throw new InvalidDataException($"{type.Name} can't be read.", error);
        }
    }

    /// <summary>The text of a frame.</summary>
    public static string GetText(ReadOnlySpan<byte> frame) => Encoding.ASCII.GetString(frame[HeaderLength..]);
}

/// <summary>A command of the game: a word and its arguments.</summary>
public abstract class TextCommand(string name, params object[] arguments) : PacketBodyBase
{
    public sealed override string ToString() => $"{name} {string.Join(' ', arguments)}";
}

/// <summary>
/// What one game tells others through the server. As Base64 it is one argument, in whatever language it speaks.
/// </summary>
public abstract class CompoundPacket : PacketBodyBase
{
    public sealed override string ToString() =>
        $"{PacketDefinitionAttribute.GetId(GetType())}|{Convert.ToBase64String(PacketStructure.Serialize(this))}";
}
