/*
 * Calls members of the score player and the combo effect directly and checks what they return or
 * leave behind. The first test plays a chart through TestPlay, the second steps a player of its
 * own with dummy inputs until it ends, and the third attaches the effect to a bare host.
 */
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Tests members of the score player and the stage that the game itself does not use.</summary>
public sealed class SparePartsTests
{
    [Fact]
    public void The_score_player_finds_and_removes_notes()
    {
        // Tick 96 is reached after 1000 ms, so at 100 ms all four notes are still in ViewNotes.
        using var play = new TestPlay("7:96 8:144 7:192 10:240").Play().AdvanceTo(100);
        var notes = play.Player.ViewNotes;
        Assert.Equal(
            (192u, null),
            (play.Player.FindNextNoteInTrack(notes[0])!.Tick, play.Player.FindNextNoteInTrack(notes[1]))
        );

        var events = play.Score.Events;
        // FindEvent takes a position in Score.Events, not in ViewNotes.
        int first = events.ToList().IndexOf(notes[0]);
        Assert.Equal(notes[2], play.Score.FindEvent(first, 7, 192));
        Assert.Null(play.Score.FindEvent(first, 7, 96)); // Only later events are searched.
        Assert.Null(play.Score.FindEvent(first, 8, 192));

        notes[1].State = VLScoreEvent.eNoteState.Broken;
        play.Player.RemoveInactiveNotes(notes[1].LinePairIndex);
        Assert.Equal([96u, 192u, 240u], play.Player.ViewNotes.Select(static note => note.Tick));
    }

    [Fact]
    public void Without_touches_every_note_is_missed_and_the_song_still_ends()
    {
        var chart = TestPlay.CreateChart("7:96 8:144 10:240");
        // 400 ticks last about 4.2 s, or 417 steps of 10 ms, well below the limit of 1000 in the
        // loop.
        chart.PlayTick = 400;
        using var play = new TestPlay(chart);
        var player = new VLScorePlayer(
            new TestScore(),
            play.Config,
            play.Gear,
            play.Program,
            new VLDummyInputBase(),
            new VLDummyInputBase()
        )
        {
            m_JudgementList = TestJudgement.All,
        };
        player.Open(new() { Name = "test", Score = chart });
        player.Play(0);
        for (int i = 0; !player.End; i++)
        {
            // Fails the test instead of hanging if the song does not end.
            Assert.True(i < 1000);
            play.Host.Step(0.01);
            player.Update(mainLoop: true);
        }
        Assert.Equal(
            (0u, 3u),
            (player.m_AwesomePerfectCount + player.m_AwesomeCount + player.m_GoodCount, player.m_BreakCount)
        );
    }

    [Theory]
    [InlineData(new uint[] { 49 }, 0)]
    [InlineData(new uint[] { 49, 50, 50 }, 1)]
    [InlineData(new uint[] { 50, 51, 100 }, 2)]
    public void Every_fiftieth_combo_is_celebrated_once(uint[] combos, int cheers)
    {
        using var host = GameHost.CreateForTests();
        var effect = new IngameComboFX();
        host.UiRoot.With(effect);
        int count = 0;
        foreach (uint combo in combos)
        {
            // Stops the effect of the previous combo, so the flag below tells only about this one.
            // With 49, 50, 50 it is set once.
            effect.DisableAll();
            effect.UpdateFX(combo);
            if (effect.spriteFxRunning)
                count++;
        }
        Assert.Equal(cheers, count);
    }
}
