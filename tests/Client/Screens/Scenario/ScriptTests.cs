/*
 * Plays short scripts, mostly written as rows joined by "|", and compares the recorded events, the
 * warnings and the state of ScenarioPlayer.Inst with what is expected. xUnit creates the class
 * anew for each case, so each one has its own fixture. Time passes only through Advance and Await.
 * Where a script must not end by itself, its last row waits for the message NOBODY, which is not
 * sent here.
 */
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>How scripts run, wait, fail and end.</summary>
public sealed class ScriptTests : IDisposable
{
    readonly ScenarioFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    // csharpier-ignore-start
    [Theory]
    [InlineData("", "end", "")]
    [InlineData("CALL,TELL", "called, end", "")]
    [InlineData("BREAK|CALL,TELL", "", "")]
    [InlineData("#CALL,TELL|CHECK_POINT,1", "end", "")]
    [InlineData("SING,1|call,TELL|CALL,TELL", "called, end", "***SEQ: Unknown action SING (test, row 2)|***SEQ: Unknown action call (test, row 3)")]
    [InlineData("CALL,NOBODY|CALL,TELL", "called, end", "Scenario Player : Cannot Call NOBODY (test, row 2)")]
    [InlineData("WAIT_FOR_SECOND,soon|WAIT_FOR_SECOND,NaN|WAIT_FOR_SECOND,-5|CALL,TELL", "called, end", "")]
    [InlineData("GO_SCENE,77|WAIT_FOR_SCENE,77|WAIT_FOR_SCENE,36|CALL,TELL", "called, end",
        "There is no scene 77 (test, row 2)|There is no scene 77 (test, row 3)")]
    [InlineData("GO_SCENE,4|WAIT_FOR_SCENE,4|CALL,TELL", "called, end", "")]
    [InlineData("CALL,FAIL|CALL,TELL", "called, end", "CALL failed: no call (test, row 2)")]
    [InlineData("CALL,STOP|CALL,TELL", "called, end", "")]
    [InlineData("SETUP_DUMMY_DECK,\"1,2,3\",TAP_NOTE|CALL,TELL", "called, end", "SETUP_DUMMY_DECK failed: Deck-length should be 4 (test, row 2)")]
    [InlineData("SETUP_DUMMY_DECK,\"1,2,3,4\",tap_note|CALL,TELL", "called, end", "SETUP_DUMMY_DECK failed: Leader type should be set (test, row 2)")]
    public void A_row_that_fails_does_not_stop_the_script(string rows, string expectedEvents, string expectedWarnings)
    {
        // Without RemoveEmptyEntries, the empty case would play one blank row instead of none.
        fixture.Play(rows.Split('|', StringSplitOptions.RemoveEmptyEntries));
        // Long enough for each script except the one with BREAK to end. The times "soon", NaN and
        // -5 must not hold up the rows after them, or "called" and "end" would be missing.
        fixture.Advance(4);
        Assert.Equal(expectedEvents, string.Join(", ", fixture.Events));
        Assert.Equal(expectedWarnings, string.Join('|', fixture.Warnings));
        // After "BREAK", the script exists until it is canceled.
        Assert.Equal(expectedEvents != "", ScenarioPlayer.Inst == null);
        // Only the script with BREAK is still there and adds "left". For the others Inst is
        // already null, and the events must stay as they were.
        ScenarioPlayer.Inst?.CancelSequence();
        fixture.Advance();
        Assert.Null(ScenarioPlayer.Inst);
        Assert.Equal(expectedEvents == "" ? "left" : expectedEvents, string.Join(", ", fixture.Events));
    }
    // csharpier-ignore-end

    [Fact]
    public void A_script_that_cannot_be_loaded_is_canceled()
    {
        fixture.Events.Clear();
        // Starts the player directly, because the script must have a name without files. The
        // handlers that record the end therefore have to be added here.
        var story = ScenarioPlayer.Init();
        story.AllSequenceEndEvent.Add(() => fixture.Events.Add("end"));
        story.OnSequenceCancelEvent.Add(() => fixture.Events.Add("left"));
        story.PlayTalkSequence("nothing");
        fixture.Advance();
        Assert.Equal(["left"], fixture.Events);
        // Canceling must also give back the input and close the loading indicator, or the player
        // would be stuck.
        Assert.False(ScenarioPlayer.IsOpen || InputLock.LockInputState || LoadingIndicator.IsOpen);
    }

    /// <summary>A message is discarded if the current row doesn't wait for it.</summary>
    [Fact]
    public void A_message_continues_the_row_that_waits_for_it()
    {
        var story = fixture.Play("WAIT_FOR_MESSAGE,FIRST", "WAIT_FOR_MESSAGE,SECOND", "CALL,TELL");
        fixture.Await(() => fixture.CurrentRow == 0);
        // Row 0 waits for FIRST, so this one is lost. If it were kept, row 1 would pass at once,
        // and the current row would be 2 instead of 1.
        story.SendScenarioMessage("SECOND");
        story.SendScenarioMessage("FIRST");
        fixture.Advance(0.1);
        Assert.Equal(1, fixture.CurrentRow);
        story.SendScenarioMessage("SECOND");
        fixture.Advance();
        Assert.Equal(["called", "end"], fixture.Events);
    }

    /// <summary>
    /// A touch that began before the row only counts if it is held long enough. Times are in seconds. Negative times
    /// mean that the touch began before or never ends.
    /// </summary>
    [Theory]
    [InlineData(-0.1, -1, 0.28)]
    [InlineData(-0.1, 0.1, -1)]
    [InlineData(0.2, 0.3, 0.33)]
    [InlineData(0.2, -1, 0.48)]
    public void A_click_is_a_tap_or_a_short_hold(double press, double release, double expectedEnd)
    {
        // A negative time presses before the script starts. The value 0 means that no finger is
        // down yet.
        int finger = press < 0 ? Touches.Press(default) : 0;
        fixture.Advance(0.1);
        fixture.Play("WAIT_FOR_CLICK", "WAIT_FOR_MESSAGE,NOBODY");
        fixture.Await(() => fixture.CurrentRow == 0);
        double start = Clock.Time;
        // Gives up after one second, which is the result when the row is still waiting. An
        // expected end of -1 stands for that.
        while (fixture.CurrentRow == 0 && Clock.Time < start + 1)
        {
            double elapsed = Clock.Time - start;
            if (finger == 0 && elapsed >= press)
                finger = Touches.Press(default);
            if (release >= 0 && elapsed >= release)
                Touches.Release(finger);
            fixture.Advance(1 / 60.0);
        }
        // A tap counts when it is released: pressed at 0.2 and released at 0.3, it ends the row
        // near 0.33. A hold counts after about 0.28 seconds, so a press at 0.2 ends it at 0.48.
        // For a touch from before the row, the 0.28 seconds start with the row. The tolerance is
        // about two frames.
        Assert.Equal(expectedEnd < 0 ? 1 : expectedEnd, Clock.Time - start, 0.035);
    }

    /// <summary>
    /// Without a row that removes the background, skipping passes over everything, including the
    /// call and the wait of five seconds. In the second case the skipping stops at the removal, so
    /// only the second call runs and "called" appears once.
    /// </summary>
    [Theory]
    [InlineData("CALL,TELL|UNLOAD_PREFAB,a|WAIT_FOR_SECOND,5", "end")]
    [InlineData("CALL,TELL|HIDE_AND_DESTROY_BACKGROUND|CALL,TELL", "called, end")]
    public void Skipping_a_part_ends_where_the_background_is_removed(string rows, string expectedEvents)
    {
        var story = fixture.Play(["WAIT_FOR_CLICK", .. rows.Split('|')]);
        fixture.Advance(0.1);
        story.SkipUntilEnd();
        fixture.Advance(2);
        Assert.Equal(expectedEvents, string.Join(", ", fixture.Events));
    }

    /// <summary>
    /// The handler for the end of a script starts the next one, which is not affected by the end of the first.
    /// </summary>
    [Fact]
    public void The_end_of_a_story_can_start_the_next_one()
    {
        var first = fixture.Play("WAIT_FOR_MESSAGE,GO", "CALL,TELL");
        // The second script doesn't get this handler, so the chain stops after two.
        first.AllSequenceEndEvent.Add(() => fixture.Play("WAIT_FOR_MESSAGE,GO", "CALL,TELL"));
        fixture.Await(() => fixture.CurrentRow == 0);
        first.SendScenarioMessage("GO");
        // Waits for the first script itself, since Inst may already be the second one.
        fixture.Await(() => !first.IsAlive);
        fixture.Advance();
        Assert.True(ScenarioPlayer.IsOpen);
        ScenarioPlayer.Inst!.SendScenarioMessage("GO");
        fixture.Advance();
        Assert.Equal(["called", "end", "called", "end"], fixture.Events);
        Assert.Null(ScenarioPlayer.Inst);
    }

    /// <summary>
    /// The cells are the ids, the type of the leader and an optional INITIAL. Spaces around an id
    /// are ignored, and "x" counts as 0. Given ids yield characters of level 60 unless INITIAL is
    /// set, and without cells a default deck is used.
    /// </summary>
    [Theory]
    [InlineData("", "5,1,135,107 TapNote False")]
    [InlineData("\" 1, 2,x,4\",NONE_NOTE", "1,2,0,4 None True")]
    [InlineData("\"1,6,146,352\",TAP_NOTE,INITIAL", "1,6,146,352 TapNote False")]
    public void The_deck_of_a_script_is_removed_at_its_end(string cells, string expectedDeck)
    {
        // Taken before the script starts, as the measure for the deck after its end.
        var ownDeck = DescribeDeck();
        fixture.Play($"SETUP_DUMMY_DECK,{cells}", "WAIT_FOR_MESSAGE,NOBODY");
        fixture.Advance(0.1);
        Assert.Equal(expectedDeck, DescribeDeck());
        ScenarioPlayer.Inst!.CancelSequence();
        fixture.Advance();
        Assert.Equal(ownDeck, DescribeDeck());

        string DescribeDeck()
        {
            // Asks the manager anew on each call, so the text follows the deck as the script sets
            // and removes it. An empty slot is written as 0, and the flag tells whether any
            // character has level 60.
            var deck = fixture.Player.DeckManager.CreateDummyDeck();
            var ids = deck.Select(static slot => slot?.CharacterData?.CharacterBase?.Id ?? 0);
            bool hasMaxLevel = deck.Any(static slot => slot?.CharacterData is { UserCharacter.Level: 60 });
            return $"{string.Join(',', ids)} {deck.LeaderType} {hasMaxLevel}";
        }
    }
}
