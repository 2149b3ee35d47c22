using Velmora.Data.Charts;

namespace Velmora.Tests;

public class PatternValidatorTests
{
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
    public void Notes_that_no_play_can_judge_are_named(string notes, string expected)
    {
        var score = new MasterScore();
        foreach (string note in notes.Split(' '))
        {
            int[] parts = [.. note.Split(':').Select(int.Parse)];
            if (!score.Tracks.TryGetValue(parts[0], out var track)) score.Tracks[parts[0]] = track = new();
            track.Events.Add(new()
            {
                Tick = parts[1], Type = EventType.Note,
                Data = new() { Attr = (byte)parts.ElementAtOrDefault(2), Dur = (ushort)(parts.Length > 3 ? parts[3] : 6) },
            });
        }
        var failures = new List<string>();
        Assert.Equal(expected == "", VLPatternValidator.Validate(score, failures.Add));
        Assert.Equal(expected, string.Join('\n', failures));
    }
}
