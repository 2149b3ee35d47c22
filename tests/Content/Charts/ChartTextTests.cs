/*
 * Checks how chart text becomes notes and how a chart turns back into text. The note and error
 * cases go through FormatNotes, which parses the text, builds the chart against the shared score
 * and prints its tracks as one line, so that a single expected string covers lanes, ticks, kinds
 * and durations. The last two tests call ChartText.Write and B2Writer themselves, because they
 * check what happens after parsing and building.
 */
using Velmora.Content.Charts;
using Velmora.Content.Songs;
using Velmora.Data.Charts;

namespace Velmora.Tests;

public class ChartTextTests
{
    /// <summary>
    /// Swing 60 puts every second step at 60% of a pair of 24 ticks, so 1.1.2 falls on tick 14
    /// instead of 12. Changing it changes the expected ticks below.
    /// </summary>
    static readonly Score song = Score.Parse(
        "song",
        "tempo 120\nswing 60\ndrums kick kick\nsection all 30\nkick x...x...x...x..."
    );

    /// <summary>Returns the notes of a chart, each as "track:tick" or "track:tick:kind:duration".</summary>
    static string FormatNotes(string text)
    {
        // Faults found by Parse and by Build both surface here, which the error cases rely on. The
        // sort is stable, so notes with the same tick and track keep the order of their events, as
        // in "22:192 22:192:1:6".
        var chart = ChartBuilder.Build(ChartText.Parse("song", "song/hard", text), song);
        return string.Join(
            ' ',
            chart
                .Tracks.Where(static track => track.Key != 16) // The track that starts the music.
                .SelectMany(static track => track.Value.Events.Select(note => (Track: track.Key, Note: note)))
                .OrderBy(static entry => entry.Note.Tick)
                .ThenBy(static entry => entry.Track)
                .Select(static entry =>
                    $"{entry.Track}:{entry.Note.Tick}{FormatKind(entry.Note.Data.Attr, entry.Note.Data.Dur)}"
                )
        );

        // Kind and duration, unless it is a normal note.
        static string FormatKind(int kind, int duration) => (kind, duration) == (0, 6) ? "" : $":{kind}:{duration}";
    }

    /// <summary>
    /// A beat has 48 ticks and a bar 192, so 10.1 is tick 9 * 192 = 1728. A length counts beats:
    /// K~2 lasts 96 ticks. The lane of a key depends on the swings before it, separately for each
    /// side. With two lanes, D starts on track 1, the first D&lt;&lt; moves it to track 7, and the
    /// second one, itself on track 7, brings it back to track 1 at tick 384, while L stays on track
    /// 11.
    /// </summary>
    [Theory]
    [InlineData("lines 6\n1.1 D K", "7:0 10:0")]
    [InlineData("lines 2\n1.1 D K", "1:0 4:0")]
    [InlineData("lines 4\n1.1 S\n1.2 D\n1.3 F J\n1.4 L", "12:0 12:48 13:96 14:96 15:144")]
    [InlineData("lines 6\n# a comment\n1.2 S=1\n1.4 J<\n2.1 F^ L>", "6:48:0:48 9:144:10:6 8:192:30:6 11:192:50:6")]
    [InlineData("lines 6\n10.1 S=1-D=1-F", "6:1728:1:48 7:1776:2:48 8:1824:2:6")]
    [InlineData("lines 2\n1.1 K~2", "4:0:9:96")]
    [InlineData("lines 2\n1.1 D<< K>>\n1.3 S\n2.1 D<<\n3.1 D L", "1:0:20:6 4:0:40:6 6:96 7:192:20:6 1:384 11:384")]
    [InlineData("lines 2\n1.1 D>> K<<\n2.1 F<< J>>\n3.1 D", "1:0:70:6 4:0:60:6 13:192:60:6 14:192:70:6 1:384")]
    [InlineData("lines 2\n1.1.2 D\n1.1.3 D=0.25", "1:14 1:24:0:14")] // The swing of the song moves these notes.
    [InlineData("lines 2\n1.1 star2=8 ClipBlink=2", "18:0:108:6 31:0:10:96")]
    [InlineData("lines 2\n1.1 lesson=2 guideD=hold\n1.2 lesson=0 guideK=off", "21:0:2:6 22:0:11:6 21:48 23:48:101:6")]
    [InlineData("lines 6\n1.1 guideF=tap guideL=shake", "22:0:2:6 23:0:72:6")]
    // Each guide appears on the lane that its key has at that moment.
    [InlineData(
        "lines 2\n1.1 D>> K<<\n2.1 guideD=tap guideF=tap guideJ=tap guideL=tap\n2.3 D<< K>>\n4.1 guideK=left",
        "1:0:70:6 4:0:60:6 22:192 22:192:1:6 23:192 23:192:1:6 12:288:60:6 15:288:70:6 23:576:51:6"
    )]
    // Players who miss a swing get another one on their lanes after a bar, before the longest pause.
    [InlineData(
        "lines 2\n1.1 D>> K<<\n2.1 D\n2.3 D\n4.1 D",
        "1:0:70:6 4:0:60:6 12:192 1:288:70:6 4:288:60:6 12:288 12:576"
    )]
    // If they miss that one, too, there is another one a bar later, and then every four bars.
    [InlineData(
        "lines 2\n1.1 D>> K<<\n9.1 D",
        "1:0:70:6 4:0:60:6 1:192:70:6 4:192:60:6 1:384:70:6 4:384:60:6 1:1152:70:6 4:1152:60:6 12:1536"
    )]
    public void Keys_become_notes_on_the_lanes_that_are_visible_at_that_time(string text, string notes) =>
        Assert.Equal(notes, FormatNotes(text));

    /// <summary>
    /// The messages are compared in part, and only some cases include the line number. A slide
    /// needs a length on each part before the last, so D-F=1 fails although S=1-D=1-F is accepted
    /// above.
    /// </summary>
    [Theory]
    [InlineData("1.1 D", "song/hard: The number of lanes at the start is missing")]
    [InlineData("lines 3", "line 1: '3' is not a valid number of lanes")]
    [InlineData("lines 2\n9.5 D", "line 2: '9.5' is not a valid position")]
    [InlineData("lines 2\n1.1 D Q", "line 2: 'Q' is not a valid note")]
    [InlineData("lines 2\n1.1 D=0.3", "'D=0.3' is not a valid note")]
    [InlineData("lines 2\n1.1 D=1-", "'D=1-' is not a valid note")]
    [InlineData("lines 2\n1.1 D-F=1", "'D-F=1' is not a valid note")]
    [InlineData("lines 2\n1.1 star5=1", "'star5=1' is not a valid note")]
    [InlineData("lines 2\n1.1 lesson=8", "'lesson=8' is not a valid note")]
    [InlineData("lines 2\n1.1 guideX=tap", "'guideX=tap' is not a valid note")]
    public void Errors_name_the_line_and_the_invalid_text(string text, string message) =>
        Assert.Contains(message, Assert.Throws<InvalidDataException>(() => FormatNotes(text)).Message);

    [Fact]
    public void Writing_a_chart_restores_its_text()
    {
        // The text must already have the layout that Write produces: positions padded to eight
        // columns, an empty line before each heading and a line break at the end.
        const string text =
            "lines 6\n\n# verse\n1.1     D=1 K\n1.2.3   S~0.75\n\n# chorus\n2.1     D<< K>> star1=3 ClipBlink=1.5 lesson=2 guideK=stepback\n2.3     D=0.5-S=1-D L>\n";
        // Write gets the headings separately, keyed by step. A bar has 16 steps, so "chorus" at
        // step 16 lands before 2.1.
        Assert.Equal(
            text,
            ChartText.Write(
                ChartText.Parse("song", "song", text),
                new Dictionary<int, string> { [0] = "verse", [16] = "chorus" }
            )
        );
    }

    [Fact]
    public void Unplayable_charts_are_rejected()
    {
        // D is held from tick 0 to 96, but S begins at 48. Build has to accept this, as only
        // saving is expected to throw.
        var chart = ChartBuilder.Build(ChartText.Parse("song", "song", "lines 6\n1.1 D=2\n1.2 S"), song);
        Assert.Contains(
            "finger is still down",
            Assert.Throws<InvalidDataException>(() => B2Writer.SaveToMemory(chart)).Message
        );
    }
}
