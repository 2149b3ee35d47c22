using System.IO.Hashing;
using System.Text;
using Orrik.Foundation;

namespace Velmora.Data.Charts;

/// <summary>
/// Reads and writes ".orrik" chart files: an unencrypted header with two masked key words, then the encrypted body.
/// Code books store each distinct instrument name and event once, so that a reference to it takes only a few bits.
/// </summary>
public static class B2File
{
    // The key words in the header are masked with two consecutive outputs of a generator that starts from these seeds.
    const ulong Seed0 = 0x6C8E9CF570932BD5;
    const ulong Seed1 = 0x1D8E4E27C47D124F;
    const int SkippedOutputs = 15;

    const int UnusedHeaderFields = 3;

    public static MasterScore Read(Stream file)
    {
        using var header = new BinaryReader(file, Encoding.ASCII, leaveOpen: true);
        for (int i = 0; i < UnusedHeaderFields; i++)
            header.ReadUInt32();
        var (key1, key2) = Mask(header.ReadUInt64(), header.ReadUInt64());
        using var body = new BinaryReader(new EncryptedStream(file, key1, key2), Encoding.ASCII, leaveOpen: true);
        return ReadBody(body);
    }

    public static void Write(Stream file, MasterScore score)
    {
        var plain = new MemoryStream();
        using (var body = new BinaryWriter(plain, Encoding.ASCII, leaveOpen: true))
            WriteBody(body, score);
        var content = plain.GetBuffer().AsSpan(0, (int)plain.Length);

        // The keys depend only on the content, so that the same chart always produces the same file.
        var hash = XxHash128.HashToUInt128(content);
        ulong key1 = (ulong)hash;
        ulong key2 = (ulong)(hash >> 64);
        var (maskedKey1, maskedKey2) = Mask(key1, key2);

        using var header = new BinaryWriter(file, Encoding.ASCII, leaveOpen: true);
        for (int i = 0; i < UnusedHeaderFields; i++)
            header.Write(0u);
        header.Write(maskedKey1);
        header.Write(maskedKey2);
        header.Flush();
        new EncryptedStream(file, key1, key2).Write(content);
    }

    /// <summary>Returns a tempo that was read from a file.</summary>
    /// <exception cref="InvalidDataException">
    /// The tempo is not a positive number, so no playing time could be calculated.
    /// </exception>
    internal static float ValidateTempo(float value) =>
        value > 0 && float.IsFinite(value)
            ? value
            : throw new InvalidDataException($"The chart has the tempo {value}, which is not a positive number.");

    static MasterScore ReadBody(BinaryReader reader)
    {
        reader.ReadUInt32(); // unused
        var score = new MasterScore
        {
            TicksPerMeasure = reader.ReadUInt16(),
            InitialTempo = ValidateTempo(reader.ReadSingle()),
            PlayTick = reader.ReadUInt32(),
            PlayTime = reader.ReadSingle(),
        };
        // With less than one tick per beat, no playing time could be calculated.
        if (score.TicksPerMeasure < ScoreDefine.BPM_DEF_NUM)
            throw new InvalidDataException($"The chart has only {score.TicksPerMeasure} ticks per measure.");
        ReadInstruments(reader, score.Instruments);
        ReadTracks(reader, score.Tracks);
        return score;
    }

    static void WriteBody(BinaryWriter writer, MasterScore score)
    {
        writer.Write(0u); // unused
        writer.Write(score.TicksPerMeasure);
        writer.Write(score.InitialTempo);
        writer.Write(score.PlayTick);
        writer.Write(score.PlayTime);
        WriteInstruments(writer, score.Instruments);
        WriteTracks(writer, score.Tracks);
    }

    static void ReadInstruments(BinaryReader reader, Dictionary<int, Instrument> instruments)
    {
        var nameBook = new B2InstrumentCodeBook();
        nameBook.Read(reader);
        int count = reader.ReadUInt16();
        reader.Require(count);
        foreach (string name in nameBook.ReadList(reader, count))
        {
            var instrument = new Instrument { InsNo = reader.ReadUInt16(), Streamed = reader.ReadByte() != 0 };
            instrument.Name = StringTokenizer.Merge(name, (int)reader.ReadVarUInt());
            instruments.Add(instrument.InsNo, instrument);
        }
    }

    static void WriteInstruments(BinaryWriter writer, Dictionary<int, Instrument> instruments)
    {
        var nameBook = new B2InstrumentCodeBook();
        var parts = instruments.Values.Select(static instrument => StringTokenizer.Tokenize(instrument.Name)).ToList();
        foreach (var part in parts)
            nameBook.Count(part.Token);
        nameBook.Write(writer);
        writer.Write(checked((ushort)parts.Count));
        nameBook.WriteList(writer, parts.Select(static part => part.Token));
        foreach (var (instrument, part) in instruments.Values.Zip(parts))
        {
            writer.Write(instrument.InsNo);
            writer.Write(instrument.Streamed);
            writer.WriteVarUInt((uint)part.Number);
        }
    }

    static void ReadTracks(BinaryReader reader, Dictionary<int, Track> tracks)
    {
        var eventBook = new B2EventCodeBook();
        eventBook.Read(reader);
        int trackCount = reader.ReadByte();
        for (int i = 0; i < trackCount; i++)
        {
            var track = new Track();
            tracks.Add(reader.ReadByte(), track);
            uint count = reader.ReadUInt32();
            reader.Require(count);
            // Equal events share an entry of the code book, so each of them gets a copy of its data.
            foreach (var (type, data) in eventBook.ReadList(reader, (int)count))
                track.Events.Add(
                    new()
                    {
                        Tick = checked((int)reader.ReadVarUInt()),
                        Type = type,
                        Data = data with { },
                    }
                );
        }
    }

    static void WriteTracks(BinaryWriter writer, Dictionary<int, Track> tracks)
    {
        var eventBook = new B2EventCodeBook();
        foreach (var track in tracks.Values)
        foreach (var chartEvent in track.Events)
            eventBook.Count(B2EventCodeBook.GetPayload(chartEvent));
        eventBook.Write(writer);
        writer.Write(checked((byte)tracks.Count));
        foreach (var (index, track) in tracks)
        {
            writer.Write(checked((byte)index));
            writer.Write(track.Events.Count);
            eventBook.WriteList(writer, track.Events.Select(B2EventCodeBook.GetPayload));
            foreach (var chartEvent in track.Events)
                writer.WriteVarUInt((uint)chartEvent.Tick);
        }
    }

    /// <summary>Masks two keys, or removes the mask from them.</summary>
    static (ulong, ulong) Mask(ulong key1, ulong key2)
    {
        var generator = new XSP();
        generator.Initialize(Seed0, Seed1);
        for (int i = 0; i < SkippedOutputs; i++)
            generator.Next();
        return (key1 ^ generator.Next(), key2 ^ generator.Next());
    }
}
