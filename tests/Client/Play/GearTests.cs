using Orrik.Host;
using Velmora.Data.Charts;
using static Velmora.VLScoreEvent;

namespace Velmora.Tests;

/// <summary>
/// Tests with the real playing field that the displayed lanes are also the ones that are touched and judged.
/// </summary>
public sealed class GearTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    readonly RealPlay play;

    public GearTests() => play = new();

    public void Dispose()
    {
        VLHostRenderer.DestroyRenderer(immediate: true);
        host.Dispose();
    }

    /// <summary>
    /// The changes are a number of lines, or super flicks that turn one side ("left" and "right") or both ("in" and
    /// "out").
    /// </summary>
    [Theory]
    [InlineData("2", "1 4")]
    [InlineData("4", "12 13 14 15")]
    [InlineData("6", "6 7 8 9 10 11")]
    [InlineData("2 left", "4 6 7 8")]
    [InlineData("6 right", "4 6 7 8")]
    [InlineData("6 left right", "1 4")]
    [InlineData("2 in", "12 13 14 15")]
    [InlineData("2 in out", "1 4")]
    [InlineData("4 left", "12 13 14 15")]
    [InlineData("6 mirror", "6 7 8 9 10 11")]
    [InlineData("6 mirror right", "4 6 7 8")]
    public void Displayed_lanes_are_the_ones_that_take_touches_and_notes(string changes, string lanes)
    {
        play.Open("", 6);
        var gear = play.Renderer.m_Gear;
        foreach (string change in changes.Split(' '))
        {
            if (int.TryParse(change, out int lines))
                gear.SetArbitaryLine(lines, 0);
            if (change == "left")
                gear.SuperFlick_LToggle(0);
            if (change == "right")
                gear.SuperFlick_RToggle(0);
            if (change is "in" or "out")
                gear.SuperFlick_CenterMode(change == "in", 0);
            if (change == "mirror")
                gear.SetFlip(true);
            Settle();
        }

        var tracks = new List<uint>();
        foreach (
            var area in gear.m_TouchUnit.Tracks.Where(static area =>
                area.IsMainTrack() && area.m_IsEnable && area.Width > 0
            )
        )
        {
            uint track = (uint)area.m_TrackIndex;
            tracks.Add(track);
            var lane = gear.GetCoordConverter_ByTrackIndex(track)!;
            Assert.True(lane.Object.WorldMatrix.M22 > 0.99f, $"The lanes of {track} are not upright.");
            var hitPoint = play.Renderer.m_InGameCamera.ToScreen(
                lane.GetHitAnchor(GetTrackOffsetByIndex(track)).WorldPosition
            );
            Assert.True(play.Renderer.GetTrackIdx(0, new(hitPoint.X, Screen.Height - hitPoint.Y), out int touched));
            Assert.Equal(track, (uint)touched);
            Assert.Contains(
                GetTrackSideByIndex(track),
                new[]
                {
                    gear.m_LeftGearState,
                    gear.m_RightGearState,
                    gear.m_CenterLeftGearState,
                    gear.m_CenterRightGearState,
                }
            );
        }
        Assert.Equal(lanes, string.Join(' ', tracks));
    }

    [Fact]
    public void Touch_areas_are_at_the_positions_of_the_playing_field()
    {
        foreach (int lines in (int[])[2, 4, 6])
        {
            play.Open("", lines);
            Settle();
            foreach (
                var area in play.Renderer.m_TouchUnit.Tracks.Where(static area => area.m_IsEnable && area.Width > 0)
            )
            {
                int index = area.IsMainTrack() ? area.m_TrackIndex : area.m_TrackIndex + 16;
                Assert.InRange(area.Object.X, PlayField.TouchX[index] - 2, PlayField.TouchX[index] + 2);
                Assert.InRange(area.Object.Y, PlayField.HitY - 2, PlayField.HitY + 2);
            }
        }
    }

    [Fact]
    public void Only_notes_within_the_drawing_distance_are_shown()
    {
        play.Open("7:200 7:309 7:312 8:150 4:100", 6).Play();
        play.Step();
        var positions = GetDrawnNotes()
            .ToDictionary(static note => note.DebugNoteEventTick, static note => note.Object.Position.Z);
        // The lane of the last note is not displayed, and a note is drawn when it is less than 310 ticks away.
        Assert.Equal([150u, 200u, 309u], positions.Keys.Order());
        Assert.InRange(positions[200], PlayField.LaneLength * 0.98f, PlayField.LaneLength);

        play.Renderer.SetNoteSpeed(2);
        play.Step();
        Assert.Equal([150u], GetDrawnNotes().Select(static note => note.DebugNoteEventTick));
    }

    [Fact]
    public void A_repeated_swing_appears_only_after_the_first_one_was_missed()
    {
        var chart = TestPlay.CreateChart("13:48:60 14:48:70 13:240:60 14:240:70", 4);
        foreach (int track in new[] { 13, 14 })
            chart.Tracks[track].Events[1].Data.Vel = ScoreDefine.RepeatedSwingVelocity;
        play.Player.Open(new() { Name = "test", Score = chart });
        Settle();
        play.Play();
        play.Step();
        Assert.Equal([48u, 48u], GetDrawnNotes().Select(static note => note.DebugNoteEventTick));
        // With one hand alone, the lanes don't change.
        play.PressAt(500 + ScoreSound.OutputLatencyMs, Key.R);
        play.Step();
        Assert.Equal([48u], GetDrawnNotes().Select(static note => note.DebugNoteEventTick));
        play.AdvanceTo(1000);
        Assert.Equal([240u, 240u], GetDrawnNotes().Select(static note => note.DebugNoteEventTick));
    }

    [Fact]
    public void All_visible_notes_are_drawn_even_if_the_pool_is_too_small()
    {
        play.Open(string.Join(' ', Enumerable.Range(0, 40).Select(static i => $"7:{100 + 2 * i}")), 6).Play();
        play.Step();
        Assert.Equal(40, GetDrawnNotes().Count());
    }

    [Theory]
    [InlineData("6:48:20", "W", "LeftForward")] // A super flick accepts every flick key of its hand.
    [InlineData("7:48:20", "W", "LeftForward")]
    [InlineData("7:48:20", "S", "LeftBackward")]
    [InlineData("7:48:10", "E", "LeftBackward")]
    public void Hitting_a_super_flick_turns_its_side_of_the_field(string notes, string key, string side)
    {
        play.Open(notes, 6).Play();
        play.PressAt(500, Enum.Parse<Key>(key));
        play.AdvanceTo(900);
        Assert.Equal(side, play.Renderer.m_Gear.m_LeftGearState.ToString());
    }

    [Theory]
    [InlineData("8:48", "F", 3)]
    [InlineData("8:48", "D", 0)]
    [InlineData("10:48:30", "I", 3)]
    [InlineData("11:48:10 9:144", "O", 3)]
    [InlineData("11:48:50", "L", 0)]
    public void Keys_hit_notes_on_the_lane_below_them(string notes, string key, int judgement)
    {
        play.Open(notes, 6).Play();
        play.PressAt(500, Enum.Parse<Key>(key));
        play.AdvanceTo(800);
        Assert.Equal(judgement, play.Scene.Judgements[0]);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(60)]
    [InlineData(144)]
    public void Holding_a_key_plays_long_notes_and_vibratos(int framesPerSecond)
    {
        play.FramesPerSecond = framesPerSecond;
        play.Open("6:48:0:96 11:48:9:96 9:192", 6).Play();
        play.Host.Step(0);
        play.PressAt(500, Key.S, Key.L);
        play.AdvanceTo(1530);
        play.Release(Key.S, Key.L);
        play.AdvanceTo(1700);
        Assert.DoesNotContain(0, play.Scene.Judgements);
        Assert.True(play.Player.m_CurCombo > 16);
    }

    /// <summary>Otherwise, large areas would flash too often.</summary>
    [Fact]
    public void Hits_are_small_directly_after_each_other_and_after_a_light_over_the_whole_stage()
    {
        const int firstTickAfterLight = 232;
        play.Config.IsAuto = true;
        play.Open("7:96 10:112 7:160 10:232 7:300", lines: 6).Play();
        var sizes = new List<bool>();
        foreach (int tick in (int[])[96, 112, 160, firstTickAfterLight, 300])
        {
            if (tick == firstTickAfterLight)
            {
                play.AdvanceTo(GetMs(tick) - 150);
                play.Renderer.LeaderSkillFX.PlayAnimation();
            }
            play.AdvanceTo(GetMs(tick) + 100);
            sizes.Add(play.Renderer.m_Coolbombs3D.Object.FindAllInChildren<HitBurst>()[^1].IsSmall);
        }
        Assert.Equal([false, true, false, true, false], sizes);

        static double GetMs(int tick) => tick * 500 / 48.0;
    }

    [Fact]
    public void A_slide_does_not_disturb_the_flick_of_the_other_hand()
    {
        play.Open("6:48:1:48 7:96:2:48 10:96:30", 6).Play();
        play.PressAt(500, Key.S);
        play.PressAt(960, Key.D); // While the slide changes its lane, both keys are held.
        play.PressAt(1000, Key.I);
        play.AdvanceTo(1600);
        Assert.DoesNotContain(0, play.Scene.Judgements);
    }

    [Theory]
    [InlineData("7:48", "D")]
    [InlineData("7:48:10", "E")]
    public void A_key_press_during_a_slow_frame_is_judged_by_its_own_time(string notes, string key)
    {
        play.Open(notes, 6).Play();
        play.AdvanceTo(520);
        Keys.Press(Enum.Parse<Key>(key), Clock.FrameStartTime + 0.01);
        play.FramesPerSecond = 7;
        play.Step();
        play.Step();
        Assert.Equal([3], play.Scene.Judgements);
    }

    /// <summary>The first note is missed. All others are played slightly early.</summary>
    [Theory]
    [InlineData("7:48 7:60 7:72 7:84", 125, "D")]
    [InlineData("7:48:10 7:64:50 7:80:10 7:96:50", 167, "E")]
    public void After_a_miss_the_next_presses_hit_their_own_notes(string notes, int intervalMs, string key)
    {
        play.FramesPerSecond = 30;
        play.Open(notes, 6).Play();
        for (int i = 1; i < 4; i++)
        {
            play.PressWithin(500 + ScoreSound.OutputLatencyMs - 15 + i * intervalMs, Enum.Parse<Key>(key));
            play.Release(Enum.Parse<Key>(key));
        }
        play.AdvanceTo(1500);
        Assert.Equal([0, 3, 3, 3], play.Scene.Judgements);
    }

    [Theory]
    [InlineData(7, 87)] // Turning takes longer on slow computers.
    [InlineData(60, 64)]
    public void The_first_note_after_a_swing_can_be_hit_while_its_lane_still_turns(int framesPerSecond, int tick)
    {
        play.FramesPerSecond = framesPerSecond;
        play.Open($"7:48:20 1:{tick}:10", 6).Play();
        foreach (int noteTick in (int[])[48, tick])
        {
            play.PressWithin(noteTick * 500 / 48.0 + ScoreSound.OutputLatencyMs, Key.E);
            play.Release(Key.E);
        }
        play.AdvanceTo(1300);
        Assert.Equal([3, 3], play.Scene.Judgements);
    }

    /// <summary>The keys of the first notes stay down until the lanes have changed.</summary>
    [Theory]
    [InlineData("8:48 7:64:20 1:102:10", 6, "F", "E", "E")]
    [InlineData("8:48 7:64:20 1:76", 6, "F", "E", "D")]
    [InlineData("12:48 15:48 13:64 14:64 13:80:60 14:80:70 1:128 4:128", 4, "D K", "F J", "R U", "D K")]
    public void Keys_that_stay_down_do_not_disturb_a_swing(string notes, int lines, params string[] keys)
    {
        play.Open(notes, lines).Play();
        var ticks = notes.Split(' ').Select(static note => int.Parse(note.Split(':')[1])).Distinct();
        foreach (var (tick, names) in ticks.Zip(keys))
        {
            var pressed = names.Split(' ').Select(Enum.Parse<Key>).ToArray();
            play.Release(pressed);
            play.PressAt(tick * 500 / 48.0 + ScoreSound.OutputLatencyMs, pressed);
        }
        play.AdvanceTo(1700);
        Assert.All(play.Scene.Judgements, static judgement => Assert.Equal(3, judgement));
        Assert.Equal(notes.Split(' ').Length, play.Scene.Judgements.Count);
    }

    [Fact]
    public void A_finger_that_rests_during_a_swing_does_not_play_the_next_note()
    {
        play.Open("7:48:20 1:56", 6).Play();
        Touches.Press(new(Screen.Width / 2 + PlayField.TouchX[8], Screen.Height / 2 + PlayField.HitY));
        play.PressAt(500 + ScoreSound.OutputLatencyMs, Key.E);
        play.AdvanceTo(1000);
        Assert.Equal([3, 0], play.Scene.Judgements);
    }

    [Fact]
    public void A_flick_counts_even_if_another_finger_of_the_hand_is_lifted()
    {
        play.Open("7:48:10", 6).Play();
        play.PressAt(300, Key.S);
        play.AdvanceTo(500);
        play.Release(Key.S);
        play.PressAt(500, Key.E);
        play.AdvanceTo(800);
        Assert.Equal([3], play.Scene.Judgements);
    }

    [Theory]
    [InlineData("7:48:0:96")]
    [InlineData("7:48:9:96")]
    public void A_held_key_continues_a_long_note_or_a_vibrato_after_a_pause(string notes)
    {
        play.Open(notes, 6).Play();
        play.PressAt(500, Key.D);
        play.Player.Pause();
        for (int i = 0; i < play.FramesPerSecond; i++)
            play.Step();
        play.Player.Resume();
        play.AdvanceTo(1700);
        Assert.DoesNotContain(0, play.Scene.Judgements);
    }

    [Fact]
    public void Pressed_keys_are_released_when_the_play_pauses()
    {
        play.Open("6:480", 6).Play();
        play.PressAt(100, Key.S);
        Assert.NotEmpty(Touches.All);
        play.Player.Pause();
        play.Step();
        play.Step();
        play.Step();
        Assert.Empty(Touches.All);
    }

    IEnumerable<VLNoteBase2> GetDrawnNotes() => play.Renderer.Object.FindAllInChildren<VLNoteBase2>();

    void Settle()
    {
        for (int i = 0; i < 20; i++)
            host.Step();
    }
}
