/*
 * Arranges short scores and compares the resulting notes with ones worked out by hand. Most tests
 * put their lines behind a shared header, which sets tempo and key and declares the parts, so that
 * a section can use them right away. The notes of one part are then written as text, in which a
 * bar has 192 ticks and degree 1 of octave 4 in C major is pitch 60.
 */
using Velmora.Content.Songs;

namespace Velmora.Tests;

public class ScoreTests
{
    const string parts = """
        tempo 120
        key C major
        melody lead lead octave 4
        double low soft octave 4
        harmony pad pad octave 4
        bass bass subbass octave 2
        drums kick kick

        """;

    static Song Arrange(string text) => Arranger.Arrange(Score.Parse("test.txt", parts + text));

    /// <summary>Returns the notes of a part, each as "bar:tick+length=pitch".</summary>
    static string FormatNotes(Song song, string part) =>
        string.Join(
            ' ',
            song.Notes.Where(note => note.Part.Name == part)
                .Select(note => $"{note.Bar}:{note.Tick}+{note.Length}={note.Pitch}")
        );

    /// <summary>
    /// Four cells in a bar get 48 ticks each. In the first row, the dash holds the 1 for a second
    /// cell, which gives 96 ticks, and the dot is a rest.
    /// </summary>
    [Theory]
    [InlineData("1 - 3 .", "0:0+96=60 0:96+48=64")]
    [InlineData("5 - - - | - - 8 -", "0:0+288=67 1:96+96=72")] // The first note continues in the next bar.
    // Only the second of the joined notes is held.
    [InlineData("1 . . 3_5 | - . . .", "0:0+48=60 0:144+24=64 0:168+72=67")]
    [InlineData("0 #4 b7 1' 1, 8! . .", "0:0+24=59 0:24+24=66 0:48+24=70 0:72+24=72 0:96+24=48 0:120+24=72")]
    [InlineData("1 . . . fill 5 . . .", "0:0+48=60 1:0+48=67")]
    public void Melodies_are_written_in_scale_degrees(string row, string notes)
    {
        // The section has two bars, so a row for only one of them is filled up with a bar of
        // rests.
        bool hasTwoBars = row.Contains('|') || row.Contains("fill");
        var song = Arrange($"section verse 2\nlead {row}" + (hasTwoBars ? "" : " | . . . ."));
        Assert.Equal(notes, FormatNotes(song, "lead"));
    }

    [Theory]
    [InlineData("up 2", 62)]
    [InlineData("key A minor", 57)] // One octave lower, so that it remains singable.
    [InlineData("key F major", 65)]
    public void A_section_can_change_the_key(string word, int first) =>
        Assert.Equal(first, Arrange($"section verse 1 {word}\nlead 1").Notes.Single().Pitch);

    [Fact]
    public void A_section_like_another_inherits_what_it_does_not_change()
    {
        var song = Arrange(
            "section verse 2\nchords C | G\nkick x...x...\nlead 1 | 2\nlow with lead\nsection last 2 like verse up 12\nlead 3 | 5\nlead 1"
        );
        Assert.Equal("0:0+192=60 1:0+192=62 2:0+192=76 3:0+192=79", FormatNotes(song, "lead"));
        Assert.Equal(FormatNotes(song, "lead"), FormatNotes(song, "low"));
        // The row has two hits for one bar. It repeats in the second bar and is inherited by the
        // other section: 2 hits in 4 bars are 8.
        Assert.Equal(8, song.Notes.Count(note => note.Part.Name == "kick"));
        Assert.Equal(4, song.Bars);
        // At tempo 120, a bar of four beats lasts 2 seconds.
        Assert.Equal(8, song.Seconds);
    }

    [Fact]
    public void Each_chord_is_played_close_to_the_previous_one()
    {
        // The pad is struck once and held for both bars, yet plays three chords, because a change
        // of chord starts new notes. Numbers in the bass count from the root of the chord: 1 is 36
        // on C, but 41 on F.
        var song = Arrange("section verse 2\nchords C | F G\npad x--- ----\nbass 1.5. 1.0.");
        int[][] chords =
        [
            .. song
                .Notes.Where(note => note.Part.Name == "pad")
                .GroupBy(note => note.Start)
                .Select(chord => chord.Select(note => note.Pitch).Order().ToArray()),
        ];
        Assert.Equal(3, chords.Length);
        foreach (var (chord, nextChord) in chords.Zip(chords.Skip(1)))
        {
            // Both chords are sorted, so the lowest notes are compared with each other, then the
            // next. From F as 60 65 69 to G as 59 62 67 is 1 + 3 + 2 = 6, just within the limit.
            int movedSemitones = chord.Zip(nextChord).Sum(notes => Math.Abs(notes.First - notes.Second));
            Assert.True(movedSemitones <= 6);
        }

        // The last note leads to the next chord, C.
        Assert.Equal("0:0+48=36 0:96+48=43 1:0+48=41 1:96+48=35", FormatNotes(song, "bass"));
    }

    [Fact]
    public void A_second_voice_uses_notes_of_the_chord()
    {
        // The lead is 67 69 72 76. Below 69, the nearest note of the chord would be 67, but the
        // lower voice keeps more distance and takes 64.
        var song = Arrange("section verse 1\nchords C\nlead 5 6 8 10\nlow under lead");
        Assert.Equal("0:0+48=64 0:48+48=64 0:96+48=67 0:144+48=72", FormatNotes(song, "low"));
    }

    [Fact]
    public void Swing_delays_the_notes_between_eighths()
    {
        var song = Arranger.Arrange(
            Score.Parse("test.txt", parts + "swing 58\nsection verse 1\nkick xxxx............")
        );
        // The first of two sixteenths gets 58 percent of their 24 ticks, which is 13.92 and rounds
        // to 14. The second gets the remaining 10.
        Assert.Equal([0, 14, 24, 38], song.Notes.Select(note => note.Tick));
        Assert.Equal([14, 10, 14, 10], song.Notes.Select(note => note.Length));
    }

    /// <summary>
    /// Only the wrong word is quoted, and of a row of drums only the wrong character.
    /// </summary>
    [Theory]
    [InlineData("section verse 1\nchords H7", 9, "H7")]
    [InlineData("section verse 1\nlead 1 x", 9, "x")]
    [InlineData("section verse 1\ndrum x...", 9, "drum")]
    [InlineData("section verse 1\nkick x..y", 9, "y")]
    [InlineData("section verse 1 like chorus", 8, "chorus")]
    [InlineData("section verse one", 8, "one")]
    [InlineData("preview", 8, "preview")]
    public void Errors_name_the_line_and_the_invalid_word(string text, int line, string invalidWord)
    {
        var error = Assert.Throws<InvalidDataException>(() => Arrange(text));
        Assert.Contains($"test.txt, line {line}: '{invalidWord}'", error.Message);
    }
}
