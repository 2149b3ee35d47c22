namespace Velmora.Tests;

/// <summary>
/// Tests notes that are held. A beat takes half a second; a held note adds to the combo every eighth of a second.
/// </summary>
public class HoldTests
{
    const string Hold = "7:960:0:96";
    const string Vibrato = "7:960:9:96";
    const string Slide = "6:960:1:48 7:1008:2:48 8:1056:2:48";

    public static TheoryData<double> Rates => [60, 144, 1000];

    [Theory]
    [MemberData(nameof(Rates))]
    public void A_hold_of_two_beats_adds_nine_to_the_combo(double rate)
    {
        using var play = new TestPlay(Hold, framesPerSecond: rate).Play(900);
        play.Press(10_033, 7);
        play.AdvanceTo(12_000);
        Assert.Equal((9u, 0u), (play.Player.m_CurCombo, play.Player.m_BreakCount));
        Assert.True(play.Gear.Judgements.TrueForAll(static hit => hit.Judgement == 3));
    }

    [Theory]
    [InlineData(10_750, "break")] // Long before its end.
    [InlineData(10_850, "break")]
    [InlineData(10_920, "hit")] // Within the good window.
    [InlineData(11_050, "hit")]
    public void A_hold_may_be_released_shortly_before_its_end(int release, string expected)
    {
        using var play = new TestPlay(Hold).Play(900);
        play.Release(release, play.Press(10_033, 7));
        play.AdvanceTo(12_000);
        Assert.Equal(expected, play.Player.m_BreakCount == 0 ? "hit" : "break");
    }

    [Theory]
    [InlineData(0, "hit")]
    [InlineData(40, "hit")] // A gap between two fingers.
    [InlineData(-150, "hit")] // Both fingers touch for a while.
    [InlineData(-240, "break")] // The next lane is touched too early.
    [InlineData(500, "break")]
    public void A_slide_can_be_played_with_alternating_fingers(int gap, string expected)
    {
        foreach (double rate in Rates)
        {
            using var play = new TestPlay(Slide, framesPerSecond: rate).Play(900);
            int first = play.Press(10_033, 6);
            int second = ChangeFinger(play, first, 10_500, 7);
            int third = ChangeFinger(play, second, 11_000, 8);
            play.Release(11_490, third);
            play.AdvanceTo(12_500);
            Assert.Equal(expected, play.Player.m_BreakCount == 0 ? "hit" : "break");
            if (expected == "hit")
                Assert.Equal(13u, play.Player.m_CurCombo);
        }

        int ChangeFinger(TestPlay play, int finger, int ms, uint lane)
        {
            if (gap >= 0)
                play.Release(ms - gap / 2, finger);
            int next = play.Press(ms + gap / 2 + 20, lane);
            if (gap < 0)
                play.Release(ms - gap / 2 + 20, finger);
            return next;
        }
    }

    [Fact]
    public void A_slide_can_be_played_with_one_finger()
    {
        using var play = new TestPlay(Slide, framesPerSecond: 60).Play(900);
        int finger = play.Press(10_033, 6);
        play.Move(10_510, finger, 7);
        play.Move(11_010, finger, 8);
        play.AdvanceTo(12_500);
        Assert.Equal(0u, play.Player.m_BreakCount);
    }

    [Fact]
    public void A_slide_breaks_if_it_is_released_in_the_middle_of_a_lane()
    {
        using var play = new TestPlay(Slide).Play(900);
        play.Release(10_300, play.Press(10_033, 6));
        play.Press(10_510, 7);
        play.AdvanceTo(12_500);
        Assert.Equal(1u, play.Player.m_BreakCount);
        Assert.Equal((6u, 0), (play.Gear.Judgements[^1].Track, play.Gear.Judgements[^1].Judgement));
    }

    [Fact]
    public void The_end_of_a_hold_does_not_affect_the_next_flick()
    {
        using var play = new TestPlay("7:960:0:48 8:1008:10", framesPerSecond: 20).Play(900);
        play.Press(10_050, 7);
        int finger = play.Press(10_500, 8, 32); // The frame in which the hold ends.
        play.Move(10_550, finger, 8, -32);
        play.AdvanceTo(11_000);
        Assert.Equal((6u, 0u), (play.Player.m_CurCombo, play.Player.m_BreakCount));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(100)] // Late, but still a good hit.
    public void A_late_start_or_an_early_end_does_not_reduce_the_combo(int deviationMs)
    {
        foreach (string notes in (string[])[Hold, "7:960:1:96"])
        {
            using var play = new TestPlay(notes, framesPerSecond: 100).Play(900);
            play.Release(11_000 - deviationMs * 0.9, play.Press(10_030 + deviationMs, 7));
            play.AdvanceTo(12_000);
            Assert.Equal((9u, 0u), (play.Player.m_CurCombo, play.Player.m_BreakCount));
        }
    }

    /// <summary>When a slide breaks, or is never touched, its last part can't be hit any more.</summary>
    [Theory]
    [InlineData("6:960:1:48 7:1008:2:48", 0)]
    [InlineData("6:960:1:48 7:1008:2:12", 10_500)]
    public void The_final_note_is_reported_when_its_slide_breaks(string notes, int release)
    {
        var rules = new FinalNoteRecorder(new());
        using var play = new TestPlay(notes, prepare: program => program.AddFeature(rules)).Play(900);
        if (release > 0)
            play.Release(release, play.Press(10_033, 6));
        play.AdvanceTo(12_500);
        Assert.Equal([false], rules.AllComboValues);
        Assert.Equal(1u, play.Player.m_BreakCount);
    }

    sealed class FinalNoteRecorder(VLProgram program) : VLProgramFeatureBase(program)
    {
        public List<bool> AllComboValues { get; } = [];

        public override void OnFinalNoteJudged(bool allCombo) => AllComboValues.Add(allCombo);
    }

    [Theory]
    [InlineData(12, 0, "hit")]
    [InlineData(0, 0, "break")]
    [InlineData(12, 10_850, "hit")] // Released in its last fifth.
    [InlineData(12, 10_700, "break")]
    public void A_vibrato_requires_a_moving_finger(int offset, int release, string expected)
    {
        foreach (double rate in Rates)
        {
            using var play = new TestPlay(Vibrato, framesPerSecond: rate).Play(900);
            int finger = play.Press(10_033, 7, offset);
            for (double ms = 10_050, side = -offset; ms < 12_000; ms += 1000 / 60.0, side = -side)
            {
                if (release > 0 && ms > release)
                    play.Release(release + 20, finger);
                else
                    play.Move(ms, finger, 7, (float)side);
            }
            Assert.Equal(expected, play.Player.m_BreakCount == 0 ? "hit" : "break");
        }
    }
}
