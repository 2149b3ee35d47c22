/*
 * Checks that markers and intro states are kept in GameStateManager, not in the objects that use
 * them. Restarting it before and after each test keeps flags from leaking between tests.
 */
using Orrik.Foundation;

namespace Velmora.Tests;

public sealed class MarkerTests : IDisposable
{
    public MarkerTests() => GameStateManager.Restart();

    public void Dispose() => GameStateManager.Restart();

    [Fact]
    public void A_flag_is_stored_and_reports_only_changes()
    {
        int changeCount = 0;
        var marker = new TestMarker();
        marker.SetOnChangeEvent(() => changeCount++);
        marker.SetFlag(true);
        marker.SetFlag(true);
        // The repeated value raised no second event, and a new marker object reads the stored
        // flag.
        Assert.Equal((1, true), (changeCount, new TestMarker().GetFlag()));
    }

    [Fact]
    public void Intros_are_repeated_after_their_state_was_cleared()
    {
        GameStateManager.Instance.GetState<AdventureTalkPlayProcessor.AdventureIntroHolder>().Set(2, true);
        new AdventureTalkPlayProcessor().ClearState();
        Assert.False(GameStateManager.Instance.GetState<AdventureTalkPlayProcessor.AdventureIntroHolder>().Get(2));
    }

    sealed class TestMarker : NewMaker.NewMarkerByFlag;
}
