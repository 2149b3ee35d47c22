using Velmora.Data.Charts;
using static Velmora.VLScoreEvent;

namespace Velmora.Tests;

public class NoteListTests
{
    [Theory]
    [InlineData(0, 6, eNoteType.Single, eNoteDirection.Normal, 0, 0)]
    [InlineData(0, 7, eNoteType.SingleLong, eNoteDirection.Normal, 0, 0)]
    [InlineData(81, 6, eNoteType.LinkHead, eNoteDirection.Normal, 1, 8)]
    [InlineData(95, 6, eNoteType.LinkHead, eNoteDirection.Normal, 5, 9)]
    [InlineData(6, 6, eNoteType.LinkTail, eNoteDirection.Normal, 5, 0)]
    [InlineData(19, 6, eNoteType.Vibrato, eNoteDirection.Left, 0, 0)]
    [InlineData(60, 6, eNoteType.Single, eNoteDirection.LeftSuper2, 0, 0)]
    [InlineData(70, 6, eNoteType.Single, eNoteDirection.RightSuper2, 0, 0)]
    public void The_attribute_of_a_note_determines_its_kind(
        int attribute,
        int duration,
        eNoteType type,
        eNoteDirection direction,
        int pair,
        int group
    )
    {
        using var play = new TestPlay($"7:960:{attribute}:{duration}");
        var note = FindNote(play, 7, 960);
        Assert.Equal(
            (type, direction, pair, group),
            (note.NoteType, note.NoteDirection, note.LinePairIndex, note.GroupIndex)
        );
    }

    [Theory]
    [InlineData("1:480:1:48 1:528:2:48 0:576:2:48")]
    [InlineData("0:480:2:48 1:480:1:6 1:528:2:48 0:576:2:48")] // A part at the same tick as the first note.
    public void Successive_parts_are_linked_to_a_slide(string notes)
    {
        using var play = new TestPlay(notes, lines: 2);
        var head = FindNote(play, 1, 480);
        var last = FindNote(play, 0, 576);
        Assert.Equal((head, last), (last.FirstNote, head.LastNote));
        var pieces = new List<VLScoreEvent>();
        for (var part = head; part != null; part = part.NextNote)
            pieces.Add(part);
        Assert.Equal(notes.Split(' ').Length, pieces.Count);
        Assert.All(pieces.Skip(1).Zip(pieces), static pair => Assert.Equal(pair.Second, pair.First.PrevNote));
    }

    [Theory]
    [InlineData("1:0:1:48 1:48:2:48 1:100:2:48 1:200:1:48 1:248:2:48")] // A gap.
    [InlineData("1:0:1:48 1:48:4:48 1:200:1:48 1:248:2:48")] // The attribute of another slide.
    public void An_incomplete_slide_stops_the_linking_on_its_lanes(string notes)
    {
        using var play = new TestPlay(notes + " 7:200:1:48 7:248:2:48");
        Assert.Null(FindNote(play, 1, 200).NextNote);
        Assert.NotNull(FindNote(play, 7, 200).NextNote);
    }

    [Theory]
    [InlineData("1 4", "twins")]
    [InlineData("12 15", "twins")]
    [InlineData("1 10", "split")]
    [InlineData("1 7", "none")]
    public void Notes_at_the_same_tick_are_linked_as_twins(string tracks, string expected)
    {
        uint[] lanes = [.. tracks.Split(' ').Select(uint.Parse)];
        using var play = new TestPlay($"{lanes[0]}:960 {lanes[1]}:960");
        var first = FindNote(play, lanes[0], 960);
        var second = FindNote(play, lanes[1], 960);
        bool areTwins = first.TwinNote == second && second.TwinNote == first;
        bool areSplitTwins = first.TwinNoteAnother == second && second.TwinNoteAnother == first;
        string link = (areTwins, areSplitTwins) switch
        {
            (true, _) => "twins",
            (_, true) => "split",
            _ => "none",
        };
        Assert.Equal(expected, link);
    }

    /// <summary>Most players don't see the repeated swing.</summary>
    [Fact]
    public void A_note_is_not_linked_to_a_repeated_swing()
    {
        var chart = TestPlay.CreateChart("1:960 4:960:40");
        chart.Tracks[4].Events[0].Data.Vel = ScoreDefine.RepeatedSwingVelocity;
        using var play = new TestPlay(chart);
        Assert.Null(FindNote(play, 1, 960).TwinNote);
    }

    [Fact]
    public void Notes_of_a_group_are_numbered_across_lanes()
    {
        using var play = new TestPlay("7:0:80 8:10:80 7:20:90 10:30 7:40:90");
        Assert.Equal(
            [1, 2, 1, 0, 1],
            play.Score.Events.Where(static note => note.TrackIdx < 16)
                .Select(static note => ((VLScoreEvent)note).NumberInGroup)
        );
    }

    [Fact]
    public void A_super_flick_moves_to_the_displayed_lanes_until_the_next_attempt()
    {
        using var play = new TestPlay("7:960:70", lines: 2).Play(900);
        play.AdvanceTo(10_000);
        Assert.Equal((1u, eNoteSide.LeftForward), (FindNote(play, 1, 960).TrackIdx, FindNote(play, 1, 960).NoteSide));
        play.Player.Stop();
        play.Player.Reset();
        Assert.Equal(eNoteSide.LeftBackward, FindNote(play, 7, 960).NoteSide);
    }

    static VLScoreEvent FindNote(TestPlay play, uint track, uint tick) =>
        (VLScoreEvent)play.Score.Events.Single(note => note.TrackIdx == track && note.Tick == tick);
}
