using Orrik.Host;

namespace Velmora.Tests;

/// <summary>How a script runs, waits, fails and ends.</summary>
public sealed class ScriptTests : IDisposable
{
    readonly ScenarioWorld world = new();

    public void Dispose() => world.Dispose();
    // csharpier-ignore-start

    [Theory]
    [InlineData("", "end", "")]
    [InlineData("CALL,TELL", "called, end", "")]
    [InlineData("BREAK|CALL,TELL", "", "")]
    [InlineData("#CALL,TELL|CHECK_POINT,1", "end", "")]
    [InlineData("SING,1|call,TELL|CALL,TELL", "called, end", "***SEQ: Unknown action SING (test, row 2)|***SEQ: Unknown action call (test, row 3)")]
    [InlineData("CALL,NOBODY|CALL,TELL", "called, end", "Scenario Player : Cannot Call NOBODY (test, row 2)")]
    [InlineData("WAIT_FOR_SECOND,soon|WAIT_FOR_SECOND,NaN|WAIT_FOR_SECOND,-5|CALL,TELL", "called, end", "")]
    [InlineData("GO_SCENE,77|WAIT_FOR_SCENE,77|WAIT_FOR_SCENE,36|CALL,TELL", "called, end", "There is no scene 77 (test, row 2)|There is no scene 77 (test, row 3)")]
    [InlineData("GO_SCENE,4|WAIT_FOR_SCENE,4|CALL,TELL", "called, end", "")]
    [InlineData("CALL,FAIL|CALL,TELL", "called, end", "CALL failed: no call (test, row 2)")]
    [InlineData("CALL,STOP|CALL,TELL", "called, end", "")]
    [InlineData("SETUP_DUMMY_DECK,\"1,2,3\",TAP_NOTE|CALL,TELL", "called, end", "SETUP_DUMMY_DECK failed: Deck-length should be 4 (test, row 2)")]
    [InlineData("SETUP_DUMMY_DECK,\"1,2,3,4\",tap_note|CALL,TELL", "called, end", "SETUP_DUMMY_DECK failed: Leader type should be set (test, row 2)")]
    public void Each_row_does_its_part_and_none_holds_up_the_others(string rows, string told, string logged)
    {
        world.Play(rows.Split('|', StringSplitOptions.RemoveEmptyEntries));
        world.Pass(4);
        Assert.Equal(told, string.Join(", ", world.Told));
        Assert.Equal(logged, string.Join('|', world.Complaints));
        Assert.Equal(told != "", ScenarioPlayer.Inst == null); // who stopped at a "BREAK" waits to be ended
        ScenarioPlayer.Inst?.CancelSequence();
        world.Pass();
        Assert.Null(ScenarioPlayer.Inst);
        Assert.Equal(told == "" ? "left" : told, string.Join(", ", world.Told));
    }
    // csharpier-ignore-end

    [Fact]
    public void A_script_that_cannot_be_loaded_counts_as_left()
    {
        world.Told.Clear();
        var story = ScenarioPlayer.Init();
        story.AllSequenceEndEvent.Add(() => world.Told.Add("end"));
        story.OnSequenceCancelEvent.Add(() => world.Told.Add("left"));
        story.PlayTalkSequence("nothing");
        world.Pass();
        Assert.Equal(["left"], world.Told);
        Assert.False(ScenarioPlayer.IsOpen || InputLock.LockInputState || LoadingIndicator.IsOpen);
    }

    /// <summary>Messages go to who waits for them, and to nobody later.</summary>
    [Fact]
    public void A_message_releases_the_row_that_waits()
    {
        var story = world.Play("WAIT_FOR_MESSAGE,FIRST", "WAIT_FOR_MESSAGE,SECOND", "CALL,TELL");
        world.Until(() => world.Row == 0);
        story.SendScenarioMessage("SECOND");
        story.SendScenarioMessage("FIRST");
        world.Pass(0.1);
        Assert.Equal(1, world.Row);
        story.SendScenarioMessage("SECOND");
        world.Pass();
        Assert.Equal(["called", "end"], world.Told);
    }

    /// <summary>
    /// A finger that was down before counts only when it stays. Times in seconds; negative for one that never leaves.
    /// </summary>
    [Theory]
    [InlineData(-0.1, -1, 0.28)]
    [InlineData(-0.1, 0.1, -1)]
    [InlineData(0.2, 0.3, 0.33)]
    [InlineData(0.2, -1, 0.48)]
    public void A_click_is_a_tap_or_a_short_hold(double press, double release, double over)
    {
        int finger = press < 0 ? Touches.Press(default) : 0;
        world.Pass(0.1);
        world.Play("WAIT_FOR_CLICK", "WAIT_FOR_MESSAGE,NOBODY");
        world.Until(() => world.Row == 0);
        double start = Clock.Time;
        while (world.Row == 0 && Clock.Time < start + 1)
        {
            double now = Clock.Time - start;
            if (finger == 0 && now >= press)
                finger = Touches.Press(default);
            if (release >= 0 && now >= release)
                Touches.Release(finger);
            world.Pass(1 / 60.0);
        }
        Assert.Equal(over < 0 ? 1 : over, Clock.Time - start, 0.035);
    }

    [Theory]
    [InlineData("CALL,TELL|UNLOAD_PREFAB,a|WAIT_FOR_SECOND,5", "end")]
    [InlineData("CALL,TELL|HIDE_AND_DESTROY_BACKGROUND|CALL,TELL", "called, end")]
    public void A_part_is_skipped_up_to_the_end_of_its_backdrop(string rows, string told)
    {
        var story = world.Play(["WAIT_FOR_CLICK", .. rows.Split('|')]);
        world.Pass(0.1);
        story.SkipUntilEnd();
        world.Pass(2);
        Assert.Equal(told, string.Join(", ", world.Told));
    }

    /// <summary>The next script is begun by the end of the last one, and keeps its player.</summary>
    [Fact]
    public void A_story_can_follow_a_story()
    {
        var first = world.Play("WAIT_FOR_MESSAGE,GO", "CALL,TELL");
        first.AllSequenceEndEvent.Add(() => world.Play("WAIT_FOR_MESSAGE,GO", "CALL,TELL"));
        world.Until(() => world.Row == 0);
        first.SendScenarioMessage("GO");
        world.Until(() => !first.Alive);
        world.Pass();
        Assert.True(ScenarioPlayer.IsOpen);
        ScenarioPlayer.Inst!.SendScenarioMessage("GO");
        world.Pass();
        Assert.Equal(["called", "end", "called", "end"], world.Told);
        Assert.Null(ScenarioPlayer.Inst);
    }

    [Theory]
    [InlineData("", "5,1,135,107 TapNote False")]
    [InlineData("\" 1, 2,x,4\",NONE_NOTE", "1,2,0,4 None True")]
    public void A_deck_lasts_as_long_as_its_script(string cells, string deck)
    {
        var own = Deck();
        world.Play($"SETUP_DUMMY_DECK,{cells}", "WAIT_FOR_MESSAGE,NOBODY");
        world.Pass(0.1);
        Assert.Equal(deck, Deck());
        ScenarioPlayer.Inst!.CancelSequence();
        world.Pass();
        Assert.Equal(own, Deck());

        string Deck()
        {
            var deck = world.Player.DeckManager.CreateDummyDeck();
            return $"{string.Join(',', deck.Select(static slot => slot?.CharacterData?.CharacterBase?.Id ?? 0))} {deck.LeaderType} {deck.Any(static slot => slot?.CharacterData is { UserCharacter.Level: 60 })}";
        }
    }
}
