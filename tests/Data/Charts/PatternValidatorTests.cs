/*
 * Checks the rules for notes in two places: VLPatternValidator, which reports each failure to a
 * callback, and B2Writer, which refuses to save a chart that can't be played. Both get charts that
 * CreateChart builds from short strings, so each case shows just the notes that matter. An empty
 * expected text means that the chart has to pass.
 */
using Velmora.Data.Charts;

namespace Velmora.Tests;

public class PatternValidatorTests
{
    // csharpier-ignore-start
    [Theory]
    [InlineData("1:0 4:0 6:48 12:96", "")]
    [InlineData("0:0", "CheckTwoLineNotCenter: Track 0 / Note 0 (Measure 0)")]
    [InlineData("8:192:20", "CheckSixLineNotCenter: Track 8 / Note 192 (Measure 1)")]
    [InlineData("7:192:20 13:0:60", "")]
    [InlineData("15:0:60", "CheckFourLineNotInside: Track 15 / Note 0 (Measure 0)")]
    [InlineData("6:0 6:0", "CheckSameTickNote: Track 6 / Note 0 (Measure 0)")]
    [InlineData("1:0:1:48 0:48:2:48 1:96:2:48", "")]
    [InlineData("0:0:2:48 1:0:1:48", "")]
    [InlineData("1:0:1:48 0:50:2:48", "CheckTwoLineLinkedNotes - No linked starting note: Track 999 / Note 50 (Measure 0)")]
    [InlineData("9:0:1:48 10:48:4:48", "CheckSixLineLinkedNotes - Invalid link group idx: Track 91011 / Note 48 (Measure 0)")]
    [InlineData("14:0:1:48 15:24 15:48:2:48", "CheckFourLineLinkedNotes - No linked starting note: Track 1415 / Note 48 (Measure 0)")]
    public void Invalid_notes_are_reported_with_their_track_and_position(string notes, string expected)
    {
        // A measure has 192 ticks, so a note at tick 192 is in measure 1. Linked notes must start
        // where the previous one ends: after "1:0:1:48" the next link is due at tick 48, so one at
        // 48 passes and one at 50 has no start.
        var score = CreateChart(2, notes);
        var failures = new List<string>();
        new VLPatternValidator(score, failures.Add).CheckNotes();
        // All failures are joined, so a second, unexpected one breaks the comparison as well.
        Assert.Equal(expected, string.Join('\n', failures));
    }
    // csharpier-ignore-end

    /// <summary>The second part of each note is its tick. 48 ticks last half a second.</summary>
    [Theory]
    [InlineData(2, "1:0 4:0 1:48:0:48 1:96:1:48 0:144:2:48 1:192:2:48 4:240", "")]
    [InlineData(2, "1:48:20 7:96 4:144 7:192:20 1:240 4:240", "")] // A swing to the other lanes and back.
    [InlineData(2, "1:48:70 4:48:60 12:96 15:96 13:144:60 14:144:70 1:192", "")] // A move to the center and back.
    [InlineData(6, "7:0 1:48", "The left side does not show this lane: Track 1 / Note 48 (Measure 0)")]
    [InlineData(2, "1:48:20 7:72", "The left side is still turning: Track 7 / Note 72 (Measure 0)")]
    [InlineData(
        2,
        "1:48:20 7:96 4:96",
        "Two notes at once are on different sets of lanes: Track 7 / Note 96 (Measure 0)"
    )]
    [InlineData(
        6,
        "7:48:70 10:48:60",
        "The sides can't move into or out of the center here: Track 7 / Note 48 (Measure 0)"
    )]
    [InlineData(6, "6:0:0:96 8:48", "The left finger is still down: Track 8 / Note 48 (Measure 0)")]
    [InlineData(6, "6:0 8:0", "The left finger is still down: Track 8 / Note 0 (Measure 0)")]
    [InlineData(6, "6:0:1:48 7:40:2:48", "A slide has a gap: Track 7 / Note 40 (Measure 0)")]
    [InlineData(6, "6:0:1:48 6:48:2:48", "A slide stays on its lane: Track 6 / Note 48 (Measure 0)")]
    [InlineData(6, "6:0:90", "The attribute 90 is unknown: Track 6 / Note 0 (Measure 0)")]
    public void Charts_are_written_only_if_they_are_playable(int laneCount, string notes, string expected)
    {
        // The lane count decides which lanes are shown at the start. After a swing at tick 48, a
        // note on the new lanes is too early at tick 72 but passes at tick 96, half a second after
        // the swing.
        var score = CreateChart(laneCount, notes);
        // A playable chart must not only be saved but also be accepted by the loader.
        if (expected == "")
            Assert.True(
                B2Loader.LoadFromMemory(B2Writer.SaveToMemory(score), 0, B2Writer.SaveToMemory(score).Length, out _)
            );
        else
            Assert.Equal(expected, Assert.Throws<InvalidDataException>(() => B2Writer.SaveToMemory(score)).Message);
    }

    [Fact]
    public void Charts_need_a_start_and_enough_time_at_the_end()
    {
        // This chart has a tempo but no tracks or instruments. The four lines show that the writer
        // collects its complaints instead of stopping at the first.
        var empty = Assert
            .Throws<InvalidDataException>(static () => B2Writer.SaveToMemory(new() { InitialTempo = 120 }))
            .Message;
        Assert.Equal(4, empty.Split('\n').Length);
        var truncated = CreateChart(2, "1:0");
        // The only lane note starts at tick 0 and lasts 6 ticks. Adding a measure of 192 ticks
        // gives the 198 in the message, and 190 falls short of it.
        truncated.PlayTick = 190;
        Assert.Contains(
            "before tick 198",
            Assert.Throws<InvalidDataException>(() => B2Writer.SaveToMemory(truncated)).Message
        );
    }

    /// <summary>
    /// Creates a chart from notes that are written as "track:tick", optionally followed by ":attribute" and
    /// ":duration".
    /// </summary>
    static MasterScore CreateChart(int laneCount, string notes)
    {
        // The latest note in the cases above ends at tick 246, so 1000 ticks leave enough time at
        // the end.
        var score = new MasterScore
        {
            InitialTempo = 120,
            PlayTick = 1000,
            PlayTime = 20,
        };
        score.Instruments[1] = new() { InsNo = 1, Name = "song.opus" };
        score.Tracks[16] = new();
        score
            .Tracks[16]
            .Events.Add(
                new()
                {
                    Type = EventType.Tempo,
                    Data = new() { Tempo = 120 },
                }
            );
        // This note at tick 0 starts the song, and its attribute holds the number of lanes.
        score
            .Tracks[16]
            .Events.Add(
                new()
                {
                    Type = EventType.Note,
                    Data = new()
                    {
                        Ins = 1,
                        Attr = (byte)laneCount,
                        Dur = 6,
                    },
                }
            );
        // At least one note is needed, because an empty string would yield one empty part that
        // int.Parse rejects.
        foreach (string note in notes.Split(' '))
        {
            int[] parts = [.. note.Split(':').Select(int.Parse)];
            if (!score.Tracks.TryGetValue(parts[0], out var track))
            {
                track = new();
                score.Tracks.Add(parts[0], track);
            }
            // Events keep the order of the string and are not sorted. A missing attribute becomes
            // 0 and a missing duration 6, so "13:0:60" is a note with attribute 60 that ends at
            // tick 6.
            track.Events.Add(
                new()
                {
                    Tick = parts[1],
                    Type = EventType.Note,
                    Data = new()
                    {
                        Attr = (byte)parts.ElementAtOrDefault(2),
                        Dur = (ushort)(parts.Length > 3 ? parts[3] : 6),
                    },
                }
            );
        }
        return score;
    }
}
