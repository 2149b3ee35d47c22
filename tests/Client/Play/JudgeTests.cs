using Orrik.Host;
using static Velmora.VLScoreEvent;

namespace Velmora.Tests;

public class JudgeTests
{
    /// <summary>
    /// Tick 960 is at 10 seconds. The judgement windows of 30, 60 and 100 ms are around the time at which the note is
    /// heard, 33 ms later. After 150 ms, the note is missed. The expected results have the
    /// format of <see cref="TestPlay.Judgements"/>.
    /// </summary>
    [Theory]
    [InlineData(10_033, "7 3 1")]
    [InlineData(10_003, "7 3 1")]
    [InlineData(10_063, "7 3 1")]
    [InlineData(10_064, "7 2 1")]
    [InlineData(9_973, "7 2 1")]
    [InlineData(9_972, "7 1 1")]
    [InlineData(10_133, "7 1 1")]
    [InlineData(9_933, "7 1 1")]
    [InlineData(10_134, "7 0 0")]
    [InlineData(9_932, "7 0 0")]
    public void A_tap_is_judged_by_its_time_difference_to_the_note(int press, string expected)
    {
        using var play = new TestPlay("7:960").Play(900);
        play.Tap(press, 7);
        play.AdvanceTo(10_200);
        Assert.Equal(expected, play.Judgements);
    }

    /// <summary>At 20 frames per second, the game receives a press up to 50 ms late.</summary>
    [Theory]
    [InlineData(10_003)]
    [InlineData(10_040)]
    [InlineData(10_063)]
    public void A_press_is_judged_by_its_own_time_within_the_frame(int press)
    {
        using var play = new TestPlay("7:960", framesPerSecond: 20).Play(900);
        play.AdvanceTo(press - press % 50);
        int finger = Touches.Press(TestGear.GetHitPosition(7), Clock.FrameStartTime + press % 50 / 1000.0);
        Touches.Move(finger, TestGear.GetHitPosition(7) + System.Numerics.Vector2.One);
        play.AdvanceTo(10_200);
        Assert.Equal("7 3 1", play.Judgements);
    }

    [Fact]
    public void A_swipe_counts_even_if_it_ends_within_the_same_frame()
    {
        using var play = new TestPlay("7:960:10", framesPerSecond: 10).Play(900);
        play.AdvanceTo(10_000);
        int finger = Touches.Press(TestGear.GetHitPosition(7), Clock.FrameStartTime);
        Touches.Move(
            finger,
            TestGear.GetHitPosition(7) - new System.Numerics.Vector2(64, 0),
            Clock.FrameStartTime + 0.03
        );
        Touches.Release(finger);
        play.AdvanceTo(10_300);
        Assert.Equal("7 3 1", play.Judgements);
    }

    [Fact]
    public void The_calibration_shifts_all_judgement_windows()
    {
        using var play = new TestPlay("7:960");
        play.Player.Calibration = -50;
        play.Play(900).Tap(10_083, 7);
        Assert.Equal("7 3 1", play.Judgements);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    [InlineData(240)]
    public void A_flick_only_counts_in_its_own_direction(double rate)
    {
        foreach (var (attribute, side) in ((int, int)[])[(10, -1), (50, 1)])
        foreach (int direction in (int[])[-1, 1])
        {
            using var play = new TestPlay($"7:960:{attribute} 7:984:{attribute}", framesPerSecond: rate).Play(900);
            // Short movements of four frames, as the keyboard input creates them.
            for (double frame = 1000 / rate, start = 10_020 - 2 * frame; start < 10_300; start += 250)
            {
                int finger = play.Press(start, 7, -32 * direction);
                play.Move(start + 2 * frame, finger, 7, 32 * direction);
                play.Release(start + 4 * frame, finger);
            }
            play.AdvanceTo(10_700);
            Assert.Equal(direction == side ? "7 3 1, 7 3 2" : "7 0 0, 7 0 0", play.Judgements);
        }
    }

    [Fact]
    public void One_press_hits_only_one_note()
    {
        using var play = new TestPlay("7:960 7:966 10:960").Play(900);
        play.Press(10_033, 7);
        play.Press(10_034, 10);
        play.AdvanceTo(10_500);
        Assert.Equal("7 3 1, 10 3 2, 7 0 0", play.Judgements);
    }

    [Fact]
    public void Notes_on_hidden_lanes_do_not_change_the_combo()
    {
        using var play = new TestPlay("7:900 1:960 7:1000").Play(850);
        play.Tap(9_408, 7);
        play.AdvanceTo(10_300);
        Assert.Equal("7 3 1, 1 0 1", play.Judgements);
        Assert.Equal(0u, play.Player.m_BreakCount);
    }

    [Theory]
    [InlineData(2, new uint[] { 1, 4 })]
    [InlineData(4, new uint[] { 12, 13, 14, 15 })]
    [InlineData(6, new uint[] { 6, 7, 8, 9, 10, 11 })]
    public void Displayed_lanes_are_judged_even_if_they_are_mirrored(int lines, uint[] lanes)
    {
        foreach (bool flipped in (bool[])[false, true])
        {
            using var play = new TestPlay(
                string.Join(' ', lanes.Select(static (lane, i) => $"{lane}:{960 + 48 * i}")),
                lines
            ).Play(900);
            FlipNoteTrack = flipped;
            for (int i = 0; i < lanes.Length; i++)
            {
                uint mirrored = lanes[i] switch
                {
                    12 or 14 => lanes[i] + 1,
                    13 or 15 => lanes[i] - 1,
                    6 or 9 => lanes[i] + 2,
                    8 or 11 => lanes[i] - 2,
                    _ => lanes[i],
                };
                play.Tap(10_033 + 500 * i, flipped ? mirrored : lanes[i]);
            }
            Assert.Equal(string.Join(", ", lanes.Select(static (lane, i) => $"{lane} 3 {i + 1}")), play.Judgements);
            play.Player.Close();
            Assert.False(FlipNoteTrack);
        }
    }

    [Fact]
    public void A_super_flick_skips_earlier_notes_on_the_lanes_it_turns_away()
    {
        // The second note is on the lanes that turn away, the third one on those that appear.
        using var play = new TestPlay("7:960:20 8:958 1:1056").Play(900);
        int finger = play.Press(9_990, 7);
        play.Move(10_010, finger, 7, -60);
        play.Release(10_040, finger);
        play.Tap(11_033, 1);
        play.AdvanceTo(12_000);
        Assert.Equal("7 3 1, 1 3 2", play.Judgements);
    }

    [Fact]
    public void A_play_that_starts_later_skips_earlier_notes_but_not_the_final_one()
    {
        using var play = new TestPlay("7:96 7:480:0:200 10:960").Play(900);
        play.Tap(10_033, 10);
        play.AdvanceTo(11_000);
        Assert.Equal("10 3 1", play.Judgements);
        Assert.Equal(960u, play.Player.FinalNoteTick);
    }

    [Fact]
    public void Auto_play_hits_every_note_in_each_attempt()
    {
        const string notes = "7:96 10:96:10 7:192:0:96 9:384:1:48 10:432:2:48 11:480:2:24 7:600:9:96 7:768:40 7:800:30";
        foreach (double rate in (double[])[60, 144])
        {
            using var play = new TestPlay(notes, framesPerSecond: rate);
            play.Chart.PlayTick = 1000;
            play.Player.Close();
            play.Player.Open(new() { Score = play.Chart });
            play.Config.IsAuto = true;
            string? first = null;
            for (int i = 0; i < 2; i++)
            {
                play.Gear.Judgements.Clear();
                play.Play().AdvanceTo(20_000);
                Assert.True(play.Player.End);
                Assert.True(play.Gear.Judgements.TrueForAll(static hit => hit.Judgement == 3), play.Judgements);
                Assert.Equal(play.Player.m_MaxCombo, play.Player.m_AwesomePerfectCount);
                Assert.Equal((2u, 0u), (play.Player.m_FlickNoteCount, play.Player.m_BreakCount));
                first ??= play.Judgements;
                Assert.Equal(first, play.Judgements);
                play.Player.Reset();
            }
        }
    }

    [Fact]
    public void Auto_play_judges_with_the_same_distribution_as_the_player()
    {
        using var play = new TestPlay("");
        play.Player.CalcProbability(70, 20, 8, 2);
        Assert.Equal(
            [0, 0, 1, 1, 2, 2, 3, 3],
            ((int[])[0, 1, 2, 9, 10, 29, 30, 99]).Select(play.Player.CalculateJudgementByProbability)
        );
        play.Player.CalcProbability(0, 0, 0, 0);
        Assert.Equal(0, play.Player.CalculateJudgementByProbability(0));
    }
}
