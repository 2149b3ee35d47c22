/*
 * Writes charts to memory, loads them with B2Loader and checks that they come back unchanged, or
 * that damaged and invalid ones are rejected. CreateChart builds a repeatable chart, WriteFile
 * turns it into bytes and AssertSame compares what was read with what was written. Some tests
 * spoil the chart before it is written, others spoil the bytes afterwards. Two more tests cover
 * the splitting of file names into a text and a number, and the encrypted stream.
 */
using Velmora.Data.Charts;

namespace Velmora.Tests;

public class ChartFileTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(3000)]
    public void Charts_are_unchanged_after_writing_and_reading(int notes)
    {
        var score = CreateChart(notes);
        // The chart is written once for the bytes and once for their length, so writing must give
        // the same length both times.
        Assert.True(B2Loader.LoadFromMemory(WriteFile(score), 0, WriteFile(score).Length, out var read));
        AssertSame(score, read);
    }

    [Fact]
    public void Charts_with_a_single_distinct_event_and_unnumbered_sounds_can_be_read()
    {
        var score = CreateChart(0);
        score.Instruments.Clear();
        // The name has no number at its end, so it is the case for which the tokenizer returns -1.
        score.Instruments[7] = new()
        {
            InsNo = 7,
            Name = "song.opus",
            Streamed = true,
        };
        score.Tracks.Clear();
        score.Tracks[3] = new();
        // Five beats at ticks 0 to 400 differ only in their tick. Type and data are the same,
        // which leaves a single distinct event.
        for (int tick = 0; tick < 500; tick += 100)
            score
                .Tracks[3]
                .Events.Add(
                    new()
                    {
                        Tick = tick,
                        Type = EventType.Beat,
                        Data = new() { Beat = 4 },
                    }
                );
        // A track without events must not disturb the reader. AssertSame compares events only, so
        // it doesn't matter whether this track comes back.
        score.Tracks[9] = new();
        Assert.True(B2Loader.LoadFromMemory(WriteFile(score), 0, WriteFile(score).Length, out var read));
        AssertSame(score, read);
    }

    [Theory]
    [InlineData("kick_12.wav", "kick_.wav", 12)]
    [InlineData("kick_0105.wav", "kick_010.wav", 5)]
    [InlineData("kick_100.wav", "kick_.wav", 100)]
    [InlineData("kick_00.wav", "kick_00.wav", -1)]
    [InlineData("12.wav", "12.wav", -1)]
    [InlineData("song.opus", "song.opus", -1)]
    [InlineData("a99999999999.wav", "a99999999999.wav", -1)]
    public void File_names_are_split_into_a_name_and_a_number(string name, string token, int number)
    {
        // The number is -1 if nothing can be split off, as when the name is only digits or the
        // number is too large for an int. Zeros that the number would lose stay in the text:
        // "kick_0105.wav" gives "kick_010.wav" and 5, and Merge puts the 5 back before the
        // extension.
        Assert.Equal((token, number), StringTokenizer.Tokenize(name));
        Assert.Equal(name, StringTokenizer.Merge(token, number));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(1000)]
    public void Encrypted_streams_can_be_written_in_parts_of_any_size(int partSize)
    {
        var bytes = new byte[20_000];
        // The fixed seed gives the same bytes in each run, so a failure can be repeated.
        new Random(1).NextBytes(bytes);
        var file = new MemoryStream();
        var writer = new EncryptedStream(file, 1, 2);
        // The last part may be shorter. With parts of 7 bytes, 2857 parts cover 19,999 bytes and
        // one byte is left.
        for (int position = 0; position < bytes.Length; position += partSize)
            writer.Write(bytes.AsSpan(position, Math.Min(partSize, bytes.Length - position)));
        // The stream adds bytes of its own, so the file must be longer than the data, but at most
        // twice as long.
        Assert.InRange(file.Length, bytes.Length + 100, 2 * bytes.Length);

        file.Position = 0;
        var read = new byte[bytes.Length];
        // Reading needs a new stream with the same two numbers as the writer, from the start of
        // the file.
        new EncryptedStream(file, 1, 2).ReadExactly(read);
        Assert.Equal(bytes, read);
    }

    [Fact]
    public void Damaged_charts_are_rejected_quickly_and_erased_from_memory()
    {
        var validFile = WriteFile(CreateChart(200));
        var random = new Random(2);
        var start = ProcessorTime.Now;
        for (int length = 0; length < validFile.Length; length += 13)
        {
            // The range makes a copy. The loader overwrites the array it rejects with zeros, and
            // the valid file is still needed for the next lengths and for the loop below.
            var truncated = validFile[..length];
            Assert.False(B2Loader.LoadFromMemory(truncated, 0, length, out var score));
            Assert.Null(score);
            Assert.All(truncated, static value => Assert.Equal(0, value));
        }
        for (int i = 0; i < 300; i++)
        {
            // The keys in the header stay valid, so the damage reaches all counts in the body.
            var damaged = (byte[])validFile.Clone();
            // Flips exactly one bit. The mask is never zero, so the byte always changes.
            damaged[random.Next(28, damaged.Length)] ^= (byte)(1 << random.Next(8));
            // The result is ignored, because a flipped bit may still give a readable chart. The
            // loader must only return without an exception and in time.
            B2Loader.LoadFromMemory(damaged, 0, damaged.Length, out _);
        }
        // The limit covers both loops. A damaged count that made the loader work through a huge
        // number of entries would exceed it.
        Assert.InRange((ProcessorTime.Now - start).TotalSeconds, 0, 5);
    }

    [Fact]
    public void Charts_with_duplicate_instruments_or_invalid_tempos_or_instruments_are_rejected()
    {
        var duplicateInstrument = CreateChart(1);
        // The same object is now under the keys 1 and 5, so two entries share the number 1 and the
        // name.
        duplicateInstrument.Instruments[5] = duplicateInstrument.Instruments[1];
        var invalidTempo = CreateChart(1);
        // CreateChart adds the tempo first, so it is event 0 of track 16.
        invalidTempo.Tracks[16].Events[0].Data.Tempo = 0;
        var invalidInstrument = CreateChart(1);
        invalidInstrument
            .Tracks[16]
            .Events.Add(
                new()
                {
                    Type = EventType.Note,
                    Data = new() { Ins = ScoreDefine.SOUND_MAX_NUM },
                }
            );
        // Writing must succeed for all three charts, because it is the loader that has to reject
        // them.
        foreach (var score in (MasterScore[])[duplicateInstrument, invalidTempo, invalidInstrument])
            Assert.False(B2Loader.LoadFromMemory(WriteFile(score), 0, WriteFile(score).Length, out _));
    }

    [Fact]
    public void Charts_with_invalid_event_types_are_rejected()
    {
        var score = CreateChart(1);
        score.Tracks[16].Events[0].Type = (EventType)5;
        // An unknown type already fails while writing, so no file ever reaches the loader.
        var error = Assert.Throws<InvalidDataException>(() => WriteFile(score));
        Assert.Equal("Invalid event type", error.Message);
    }

    /// <summary>
    /// The count of notes is also the seed, so the same count gives the same chart. Track 16 gets
    /// the tempo and volume, even if there are no notes.
    /// </summary>
    static MasterScore CreateChart(int notes)
    {
        var random = new Random(notes);
        var score = new MasterScore
        {
            InitialTempo = 128,
            PlayTick = 100_000,
            PlayTime = 120.5f,
        };
        score.Instruments[1] = new()
        {
            InsNo = 1,
            Name = "song_01.opus",
            Streamed = true,
        };
        score.Instruments[2] = new() { InsNo = 2, Name = "kick_7.wav" };
        score.Instruments[3] = new() { InsNo = 3, Name = "kick_12.wav" };
        score.Tracks[16] = new();
        score
            .Tracks[16]
            .Events.Add(
                new()
                {
                    Type = EventType.Tempo,
                    Data = new() { Tempo = 128 },
                }
            );
        score
            .Tracks[16]
            .Events.Add(
                new()
                {
                    Type = EventType.Volume,
                    Data = new() { Volume = 100 },
                }
            );
        for (int i = 0; i < notes; i++)
        {
            // Gives 0 to 15, so notes never land on track 16, whose first event other tests
            // change.
            int trackIndex = random.Next(16);
            if (!score.Tracks.TryGetValue(trackIndex, out var track))
            {
                track = new();
                score.Tracks.Add(trackIndex, track);
            }
            // Ticks rise by 24 with each note, so the events of every track are in order. Velocity
            // is 0 or 127, the attribute a multiple of ten up to 70, and the duration 0, 6 or 12.
            track.Events.Add(
                new()
                {
                    Tick = i * 24,
                    Type = EventType.Note,
                    Data = new()
                    {
                        Ins = 2,
                        Vel = (byte)(random.Next(2) * 127),
                        Pan = 64,
                        Attr = (byte)(random.Next(8) * 10),
                        Dur = (ushort)(random.Next(3) * 6),
                    },
                }
            );
        }
        return score;
    }

    static byte[] WriteFile(MasterScore score)
    {
        var file = new MemoryStream();
        B2File.Write(file, score);
        return file.ToArray();
    }

    static void AssertSame(MasterScore expected, MasterScore actual)
    {
        Assert.Equal(
            (expected.TicksPerMeasure, expected.InitialTempo, expected.PlayTick, expected.PlayTime),
            (actual.TicksPerMeasure, actual.InitialTempo, actual.PlayTick, actual.PlayTime)
        );
        Assert.Equal(
            expected.Instruments.Select(static entry => (entry.Key, entry.Value.Name, entry.Value.Streamed)),
            actual.Instruments.Select(static entry => (entry.Key, entry.Value.Name, entry.Value.Streamed))
        );
        // Events are compared as one flat sequence with the key of their track, so a note on the
        // wrong track or in the wrong order fails.
        Assert.Equal(GetEvents(expected), GetEvents(actual));

        static IEnumerable<(int, int, EventType, EventData)> GetEvents(MasterScore score) =>
            score.Tracks.SelectMany(static entry =>
                entry.Value.Events.Select(chartEvent => (entry.Key, chartEvent.Tick, chartEvent.Type, chartEvent.Data))
            );
    }
}
