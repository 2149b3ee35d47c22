/*
 * Checks that the reviews report a fault with its position and reason. Each case reads a sample
 * song or chart, replaces one piece of its text to cause a single kind of fault, parses the result
 * and looks for the expected message.
 */
using Velmora.Content.Charts;
using Velmora.Content.Songs;

namespace Velmora.Tests;

/// <summary>Tests the messages for authors of songs and charts.</summary>
public class ReviewTests
{
    /// <summary>
    /// In the first case, seven of the eight half beats of a bar become silent, which makes the
    /// pause of 3.5 beats.
    /// </summary>
    [Theory]
    [InlineData(
        "lead     8! - 8 6 8 - 10 9!",
        "lead     . . . . . . . 9!",
        "bar 17.1: the melody pauses for 3.5 beats; only in intro, break, end it may pause for more than 1"
    )]
    [InlineData("tempo    128", "tempo    200", "it lasts 58 s; songs last 60 to 100 s")]
    [InlineData("preview  chorus 8", "preview  break 4", "the melody of its preview has no accent, such as '8!'")]
    [InlineData(
        "bells    . . . . . . . . | . . . . . . . . | 7",
        "bells    5 - - - - - - - | . . . . . . . . | 7",
        "bar 1.1: the melody begins too early; players need two bars to find the beat"
    )]
    public void Faults_of_songs_are_reported_with_their_position(string oldText, string newText, string fault)
    {
        var text = File.ReadAllText(Repository.File("content/songs/saturn_sugar.txt"));
        // Replace changes nothing if the text is missing, so this shows that the sample was
        // edited, not that the review is broken.
        Assert.Contains(oldText, text);
        var score = Score.Parse("song", text.Replace(oldText, newText));
        Assert.Contains(
            fault,
            new SongReview(Arranger.Arrange(score)).FindFaults(Arranger.Arrange(score.CreatePreview()))
        );
    }

    /// <summary>
    /// New notes are inserted before the line of a later bar, which keeps the positions in
    /// ascending order.
    /// </summary>
    [Theory]
    [InlineData("lines 2", "lines 4", "it begins with 4 lanes; easy begins with 2")]
    [InlineData("\n5.1 ", "\n2.2.2 F\n5.1 ", "nothing sounds at 2.2.2")]
    [InlineData("\n5.1 ", "\n4.4 D<\n5.1 ", "easy has no flick, but here is one at 4.4")]
    [InlineData(
        "\n17.1 ",
        "\n16.4 D\n16.4.2 K\n17.1 ",
        "the beat before a chorus may only have notes of the melody, but there is another one at 16.4.2"
    )]
    public void Faults_of_charts_are_reported_with_their_position(string oldText, string newText, string fault)
    {
        var text = File.ReadAllText(Repository.File("content/charts/saturn_sugar/easy.txt"));
        Assert.Contains(oldText, text);
        var file = new ChartFile(
            "saturn_sugar",
            "easy",
            ChartText.Parse("saturn_sugar", "easy", text.Replace(oldText, newText)),
            new ChartFolder(Repository.Content).GetScore("saturn_sugar")
        );
        // The whole message must match, but the review may report other faults as well.
        Assert.Contains($"saturn_sugar/easy: {fault}", ChartReview.FindFaults([file]));
    }
}
