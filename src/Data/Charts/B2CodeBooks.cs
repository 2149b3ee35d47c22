/*
 * Converts the entries of a chart file's two code books to bytes and back. When writing, B2File
 * counts the values, writes the book and then the lists that refer to it; when reading, it loads
 * the book before the lists. Events pass through GetPayload both when counted and when listed, so
 * that both passes use the same key. Each write method and its read method must agree on the order
 * and width of fields, because a mismatch shifts everything read afterwards.
 */
using System.Text;

namespace Velmora.Data.Charts;

/// <summary>Code book of the instrument names in a chart file, stored without their trailing numbers.</summary>
sealed class B2InstrumentCodeBook : CodeBook<string>
{
    protected override void WriteValue(BinaryWriter writer, string value)
    {
        // The length takes one byte, so a name of more than 255 characters throws an
        // OverflowException instead of storing a wrapped length.
        writer.Write(checked((byte)value.Length));
        writer.Write(Encoding.ASCII.GetBytes(value));
    }

    protected override string ReadValue(BinaryReader reader)
    {
        int length = reader.ReadByte();
        var bytes = reader.ReadBytes(length);
        // ReadBytes returns a shorter array at the end of the stream instead of throwing, so a
        // cut-off name is detected here.
        return bytes.Length == length ? Encoding.ASCII.GetString(bytes) : throw new EndOfStreamException();
    }
}

/// <summary>Code book of the event types and data in a chart file, stored without their ticks.</summary>
sealed class B2EventCodeBook : CodeBook<(EventType Type, EventData Data)>
{
    // The lower 12 bits of a note's first word are the instrument. Each upper bit says that a field has its default
    // value and is not stored.
    const int InsMask = 0x0FFF;
    const int DefaultVelFlag = 0x8000;
    const int DefaultPanFlag = 0x4000;
    const int DefaultAttrFlag = 0x2000;
    const int DefaultDurFlag = 0x1000;
    /// <summary>
    /// These defaults are part of the file format: a note that omits a field gets the value from
    /// here, so changing one changes the meaning of existing files.
    /// </summary>
    const byte DefaultVel = ScoreDefine.VOLUME_DEF_NUM;
    const byte DefaultPan = ScoreDefine.PAN_CENTER_NUM;
    const ushort DefaultDur = ScoreDefine.DUR_DEF_NUM;

    /// <summary>
    /// Returns the type and the data of an event without the fields that this type does not use, so that equivalent
    /// events share one entry.
    /// </summary>
    public static (EventType, EventData) GetPayload(Event source) =>
        (
            source.Type,
            source.Type switch
            {
                EventType.Note => source.Data with { Volume = 0, Tempo = 0, Beat = 0 },
                EventType.Volume => new() { Volume = source.Data.Volume },
                EventType.Tempo => new() { Tempo = source.Data.Tempo },
                EventType.Beat => new() { Beat = source.Data.Beat },
                _ => throw InvalidType(),
            }
        );

    protected override void WriteValue(BinaryWriter writer, (EventType Type, EventData Data) value)
    {
        var (type, data) = value;
        writer.Write((byte)type);
        // The type of each field selects the Write overload and thus the stored width, which must
        // match ReadValue: a byte, a float and a byte.
        switch (type)
        {
            case EventType.Volume:
                writer.Write(data.Volume);
                break;
            case EventType.Tempo:
                writer.Write(data.Tempo);
                break;
            case EventType.Beat:
                writer.Write(data.Beat);
                break;
            // Only notes arrive here from B2File, because GetPayload throws for unknown types.
            default:
                WriteNote(writer, data);
                break;
        }
    }

    protected override (EventType Type, EventData Data) ReadValue(BinaryReader reader)
    {
        // The cast accepts any byte; the switch below rejects undefined types.
        var type = (EventType)reader.ReadByte();
        return (
            type,
            type switch
            {
                EventType.Note => ReadNote(reader),
                EventType.Volume => new() { Volume = reader.ReadByte() },
                EventType.Tempo => new() { Tempo = B2File.ValidateTempo(reader.ReadSingle()) },
                EventType.Beat => new() { Beat = reader.ReadByte() },
                _ => throw InvalidType(),
            }
        );
    }

    static void WriteNote(BinaryWriter writer, EventData data)
    {
        // A larger number would spill into the flags: 0x1005 would be read as instrument 5 with
        // the default duration.
        if (data.Ins > InsMask)
            throw InvalidInstrument(data.Ins);
        // The cast keeps this word at two bytes. Instrument 5 with only its duration not at the
        // default gives 0xE005, followed by two bytes of duration; with all defaults it is 0xF005
        // and nothing follows.
        writer.Write(
            (ushort)(
                data.Ins
                | (data.Vel == DefaultVel ? DefaultVelFlag : 0)
                | (data.Pan == DefaultPan ? DefaultPanFlag : 0)
                | (data.Attr == 0 ? DefaultAttrFlag : 0)
                | (data.Dur == DefaultDur ? DefaultDurFlag : 0)
            )
        );
        if (data.Vel != DefaultVel)
            writer.Write(data.Vel);
        if (data.Pan != DefaultPan)
            writer.Write(data.Pan);
        if (data.Attr != 0)
            writer.Write(data.Attr);
        if (data.Dur != DefaultDur)
            writer.Write(data.Dur);
    }

    static EventData ReadNote(BinaryReader reader)
    {
        int firstWord = reader.ReadUInt16();
        int instrument = firstWord & InsMask;
        // Twelve bits can hold up to 4095, so the limit on instruments needs its own check.
        if (instrument >= ScoreDefine.SOUND_MAX_NUM)
            throw InvalidInstrument(instrument);
        // Initializers run in written order, so these lines must stay in the order in which
        // WriteNote stores the fields.
        return new()
        {
            Ins = (ushort)instrument,
            Vel = (firstWord & DefaultVelFlag) != 0 ? DefaultVel : reader.ReadByte(),
            Pan = (firstWord & DefaultPanFlag) != 0 ? DefaultPan : reader.ReadByte(),
            Attr = (firstWord & DefaultAttrFlag) != 0 ? (byte)0 : reader.ReadByte(),
            Dur = (firstWord & DefaultDurFlag) != 0 ? DefaultDur : reader.ReadUInt16(),
        };
    }

    static InvalidDataException InvalidInstrument(int instrument) =>
        new($"A note refers to instrument {instrument}, but the highest number is {ScoreDefine.SOUND_MAX_NUM - 1}.");

    static InvalidDataException InvalidType() => new("Invalid event type");
}
