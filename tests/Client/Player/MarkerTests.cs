using Orrik.Foundation;

namespace Velmora.Tests;

public sealed class MarkerTests : IDisposable
{
    public MarkerTests() => GameStateManager.Restart();

    public void Dispose() => GameStateManager.Restart();

    [Fact]
    public void A_flag_tells_only_changes_and_stays()
    {
        int told = 0;
        var marker = new Lantern();
        marker.SetOnChangeEvent(() => told++);
        marker.SetFlag(true);
        marker.SetFlag(true);
        Assert.Equal((1, true), (told, new Lantern().GetFlag()));
    }

    [Fact]
    public void Intros_come_again_once_they_are_forgotten()
    {
        GameStateManager.Instance.GetState<AdventureTalkPlayProcessor.AdventureIntroHolder>().Set(2, true);
        new AdventureTalkPlayProcessor().ClearState();
        Assert.False(GameStateManager.Instance.GetState<AdventureTalkPlayProcessor.AdventureIntroHolder>().Get(2));
    }

    sealed class Lantern : NewMaker.NewMarkerByFlag;
}
