using System.Diagnostics;
using Velmora.Data.Charts;

namespace Velmora.Tests;

public class ChartFileTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(3000)]
    public void What_is_written_is_read_again(int notes)
    {
        var score = Chart(notes);
        Assert.True(B2Loader.LoadFromMemory(FileOf(score), 0, FileOf(score).Length, out var read));
        AssertSame(score, read);
    }

    [Fact]
    public void A_chart_of_one_event_and_unnumbered_sounds_needs_no_codes()
    {
        var score = Chart(0);
        score.Instruments.Clear();
        score.Instruments[7] = new()
        {
            InsNo = 7,
            Name = "song.opus",
            Streamed = true,
        };
        score.Tracks.Clear();
        score.Tracks[3] = new();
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
        score.Tracks[9] = new();
        Assert.True(B2Loader.LoadFromMemory(FileOf(score), 0, FileOf(score).Length, out var read));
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
    public void Names_leave_their_number(string name, string token, int number)
    {
        Assert.Equal((token, number), StringTokenizer.Tokenize(name));
        Assert.Equal(name, StringTokenizer.Merge(token, number));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(1000)]
    public void Portions_of_any_size_give_the_same_bytes(int portion)
    {
        var bytes = new byte[20_000];
        new Random(1).NextBytes(bytes);
        var file = new MemoryStream();
        var writer = new EncryptedStream(file, 1, 2);
        for (int at = 0; at < bytes.Length; at += portion)
            writer.Write(bytes.AsSpan(at, Math.Min(portion, bytes.Length - at)));
        Assert.InRange(file.Length, bytes.Length + 100, 2 * bytes.Length);

        file.Position = 0;
        var read = new byte[bytes.Length];
        new EncryptedStream(file, 1, 2).ReadExactly(read);
        Assert.Equal(bytes, read);
    }

    [Fact]
    public void A_damaged_file_is_no_chart_and_leaves_no_trace()
    {
        var good = FileOf(Chart(200));
        var random = new Random(2);
        var time = Stopwatch.StartNew();
        for (int length = 0; length < good.Length; length += 13)
        {
            var cut = good[..length];
            Assert.False(B2Loader.LoadFromMemory(cut, 0, length, out var score));
            Assert.Null(score);
            Assert.All(cut, static value => Assert.Equal(0, value));
        }
        for (int i = 0; i < 300; i++)
        {
            // Scrambled with the right keys, so that the damage reaches every count.
            var changed = (byte[])good.Clone();
            changed[random.Next(28, changed.Length)] ^= (byte)(1 << random.Next(8));
            B2Loader.LoadFromMemory(changed, 0, changed.Length, out _);
        }
        Assert.InRange(time.ElapsedMilliseconds, 0, 5000);
    }

    [Fact]
    public void Equal_sounds_and_impossible_tempos_and_instruments_are_refused()
    {
        var twice = Chart(1);
        twice.Instruments[5] = twice.Instruments[1];
        var still = Chart(1);
        still.Tracks[16].Events[0].Data.Tempo = 0;
        var unknown = Chart(1);
        unknown
            .Tracks[16]
            .Events.Add(
                new()
                {
                    Type = EventType.Note,
                    Data = new() { Ins = ScoreDefine.SOUND_MAX_NUM },
                }
            );
        foreach (var score in (MasterScore[])[twice, still, unknown])
            Assert.False(B2Loader.LoadFromMemory(FileOf(score), 0, FileOf(score).Length, out _));
    }

    static MasterScore Chart(int notes)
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
            int track = random.Next(16);
            if (!score.Tracks.TryGetValue(track, out var events))
                score.Tracks[track] = events = new();
            events.Events.Add(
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

    static byte[] FileOf(MasterScore score)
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
        Assert.Equal(Events(expected), Events(actual));

        static IEnumerable<(int, int, EventType, EventData)> Events(MasterScore score) =>
            score.Tracks.SelectMany(static entry =>
                entry.Value.Events.Select(thing => (entry.Key, thing.Tick, thing.Type, thing.Data))
            );
    }
}
