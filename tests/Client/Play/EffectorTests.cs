using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Charts request effects on track 31, by their index in the list of the stage. In these tests, the index is the number
/// of the effect's type. A beat has 48 ticks and takes half a second.
/// </summary>
public sealed class EffectorTests : IDisposable
{
    const string Blink = "10";
    const string Big = "13";
    const string Small = "12";
    const string Double = "3";
    const string Lock4 = "17";
    const string MirrorAll = "20";
    const string Hidden = "22";

    readonly GameHost host = GameHost.CreateForTests();
    readonly RealPlay play = new();

    public EffectorTests() =>
        play.Renderer.SetEffectorSet([
            .. Enum.GetValues<EffectorType>().Select(static type => new EffectorSet { type = type }),
        ]);

    public void Dispose()
    {
        VLHostRenderer.DestroyRenderer(immediate: true);
        host.Dispose();
    }

    GlobalNoteScaleController Scale => play.Renderer.Object.Get<GlobalNoteScaleController>()!;

    [Fact]
    public void An_effect_replaces_the_last_one_of_its_category_and_ends_when_that_one_would_have_ended()
    {
        Play($"31:48:{Big}:192 31:144:{Small}:480");
        play.AdvanceTo(2450);
        Assert.Equal(0.75f, Scale.GetScale(), 0.05);
        play.AdvanceTo(3600); // The first effect ended at 2.5 s.
        Assert.Equal(1, Scale.GetScale());
    }

    [Fact]
    public void Two_effects_with_the_same_end_are_both_ended()
    {
        Play($"31:48:{Big}:96 31:50:{Double}:94");
        play.AdvanceTo(5600);
        Assert.Equal(1, Scale.GetScale());
        Assert.Equal(1, play.Renderer.GetRendererSpeed(), 0.01);
    }

    [Fact]
    public void The_speed_of_the_notes_doubles_within_two_seconds()
    {
        Play($"31:48:{Double}:960");
        play.AdvanceTo(1500);
        Assert.Equal(1.5f, play.Renderer.GetRendererSpeed(), 0.02);
        play.AdvanceTo(2600);
        Assert.Equal(2, play.Renderer.GetRendererSpeed());
    }

    [Fact]
    public void Blinking_starts_with_the_next_measure()
    {
        Play($"31:48:{Blink}:960");
        play.AdvanceTo(1900);
        Assert.Equal(0, NoteMaterial.Shared.Bias);
        play.AdvanceTo(3000); // The middle of the second measure.
        Assert.Equal(1, NoteMaterial.Shared.Bias, 0.01);
        play.AdvanceTo(4000);
        Assert.Equal(0, NoteMaterial.Shared.Bias, 0.01);
    }

    [Fact]
    public void A_locked_field_keeps_its_number_of_lines()
    {
        play.Config.IsAuto = true;
        Play($"31:24:{Lock4}:480 12:96:20");
        play.AdvanceTo(1400);
        Assert.Equal(VLScoreEvent.eNoteSide.CenterLeft, play.Renderer.m_Gear.m_CenterLeftGearState);
    }

    [Fact]
    public void A_mirrored_field_is_restored_when_the_play_closes()
    {
        Play($"31:24:{MirrorAll}:960 31:26:{Hidden}:960");
        play.AdvanceTo(600);
        Assert.True(VLScoreEvent.FlipNoteTrack);
        play.Player.Stop();
        play.Player.Close();
        play.Open("6:48", 6);
        Assert.False(VLScoreEvent.FlipNoteTrack);
        Assert.False(play.Renderer.m_TouchUnit.Flipped);
        Assert.InRange(
            play.Renderer.m_Gear.GetCoordConverter_ByTrackIndex(6)!.GetHitAnchor(-1).WorldPosition.X,
            -3.21f,
            -3.19f
        );
    }

    void Play(string events) => play.Open(events, 6).Play();
}
