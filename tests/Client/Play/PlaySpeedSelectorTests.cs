using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class PlaySpeedSelectorTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();

    public void Dispose()
    {
        GameStateManager.Instance.ClearState<PersistentInGameSettings>();
        host.Dispose();
    }

    [Theory]
    [InlineData(500, 500, 1.5f, 10, "x 1.5")]
    [InlineData(500, 500, 2.25f, 10, "x 0.5")] // unknown speeds become the first
    [InlineData(500, 400, 1.3f, 51, "x 1.3")] // steps that never meet the greatest speed
    public void Offers_the_speeds_of_the_settings_and_remembers_the_choice(
        int least,
        int step,
        float stored,
        int count,
        string shown
    )
    {
        GameStateManager.Instance.GetState<PersistentInGameSettings>().NoteSpeed = stored;
        var selector = new PlaySpeedComponent { SpeedLabel = new(), Config = new Bounds(least, step) };
        selector.Object.Parent = host.Ui;
        host.Step();
        host.Step();
        Assert.Equal(count, selector.Speeds.Count);
        Assert.Equal(shown, selector.SpeedLabel!.Text);

        float chosen = selector.SelectedNoteSpeed;
        selector.OnNextButtonClick();
        Assert.Equal(
            selector.SelectedNoteSpeed,
            GameStateManager.Instance.GetState<PersistentInGameSettings>().NoteSpeed
        );
        selector.OnPrevButtonClick();
        Assert.Equal(chosen, selector.SelectedNoteSpeed);
    }

    sealed class Bounds(int least, int step) : IConfigMapper
    {
        public ConfigBase? GetConfigBase(string type) => null;

        public int GetConfigValue(string type, int usual) =>
            type switch
            {
                "INGAME_PLAYSPEED_MIN" => least,
                "INGAME_PLAYSPEED_INTERVAL" => step,
                _ => usual,
            };
    }
}
