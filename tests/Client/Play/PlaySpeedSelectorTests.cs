using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class PlaySpeedSelectorTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();

    public void Dispose()
    {
        GameStateManager.Instance.ClearState<PersistentInGameSettings>();
        host.Dispose();
    }

    [Theory]
    [InlineData(500, 500, 1.5f, 10, "x 1.5")]
    [InlineData(500, 500, 2.25f, 10, "x 0.5")] // An unknown speed is replaced by the first one.
    [InlineData(500, 250, 4.75f, 19, "x 4.75")]
    [InlineData(500, 400, 1.3f, 51, "x 1.3")] // The steps don't reach the maximum speed exactly.
    public void The_selector_offers_the_configured_speeds_and_saves_the_selected_one(
        int minimum,
        int step,
        float stored,
        int count,
        string expected
    )
    {
        GameStateManager.Instance.GetState<PersistentInGameSettings>().NoteSpeed = stored;
        var selector = new PlaySpeedComponent { SpeedLabel = new(), Config = new SpeedConfig(minimum, step) };
        selector.Object.Parent = host.UiRoot;
        host.Step();
        host.Step();
        Assert.Equal(count, selector.Speeds.Count);
        Assert.Equal(expected, selector.SpeedLabel!.Text);

        float selected = selector.SelectedNoteSpeed;
        selector.OnNextButtonClick();
        Assert.Equal(
            selector.SelectedNoteSpeed,
            GameStateManager.Instance.GetState<PersistentInGameSettings>().NoteSpeed
        );
        selector.OnPrevButtonClick();
        Assert.Equal(selected, selector.SelectedNoteSpeed);
    }

    sealed class SpeedConfig(int minimum, int step) : IConfigMapper
    {
        public ConfigBase? GetConfigBase(string type) => null;

        public int GetConfigValue(string type, int defaultValue) =>
            type switch
            {
                "INGAME_PLAYSPEED_MIN" => minimum,
                "INGAME_PLAYSPEED_INTERVAL" => step,
                _ => defaultValue,
            };
    }
}
