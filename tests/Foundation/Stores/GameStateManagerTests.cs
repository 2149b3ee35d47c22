using System.Text;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class GameStateManagerTests
{
    const string Key = "State_content_";

    readonly MemoryPreferences preferences = new();

    public GameStateManagerTests()
    {
        Platform.Preferences = preferences;
        GameStateManager.Restart();
    }

    public sealed class ProgressState : PersistentState
    {
        public int Count { get; set; }
        public List<string> Names { get; set; } = [];
        public SerializableDictionary<int, bool> Flags = [];
    }

    public sealed class TextState : PersistentState
    {
        public string Text = "new";
    }

    public sealed class TemporaryState : GameState
    {
        public int Count;
    }

    static GameStateManager States => GameStateManager.Instance;

    static void RestartGame()
    {
        States.Close();
        GameStateManager.Restart();
    }

    [Fact]
    public void Persistent_states_survive_restarts_in_which_they_are_not_used()
    {
        var progress = States.GetState<ProgressState>();
        Assert.Same(progress, States.GetState<ProgressState>());
        progress.Count = 3;
        progress.Names = ["星", "\"b\""];
        progress.Flags[-2] = true;
        States.Bubble(new TextState { Text = "changed" });
        States.GetState<TemporaryState>().Count = 7;

        RestartGame();
        RestartGame();

        var restored = States.GetState<ProgressState>();
        Assert.NotSame(progress, restored);
        Assert.Equal(3, restored.Count);
        Assert.Equal(progress.Names, restored.Names);
        Assert.True(restored.Flags[-2]);
        Assert.Equal("changed", States.GetState<TextState>().Text);
        Assert.Equal(0, States.GetState<TemporaryState>().Count);
    }

    [Fact]
    public void States_are_written_at_most_once_per_frame()
    {
        using var host = GameHost.CreateForTests(static () => Template.Create<RoutineTaskManager>());
        host.Step();
        var progress = States.GetState<ProgressState>();
        for (progress.Count = 1; progress.Count < 100; progress.Count++)
            progress.Save();
        Assert.False(preferences.Has(Key));
        host.Step();
        host.Step();
        var written = preferences.GetString(Key);
        Assert.NotEmpty(written);

        progress.Count = 7;
        progress.Save();
        RestartGame(); // Saves without waiting for the end of the frame.
        Assert.Equal(7, States.GetState<ProgressState>().Count);
        var writtenAtRestart = preferences.GetString(Key);
        Assert.NotEqual(written, writtenAtRestart);
        host.Step();
        host.Step();
        Assert.Equal(writtenAtRestart, preferences.GetString(Key));
    }

    [Fact]
    public void A_cleared_state_starts_with_default_values()
    {
        States.GetState<TextState>().Text = "changed";
        RestartGame();
        States.ClearState<TextState>();
        RestartGame();
        Assert.Equal("new", States.GetState<TextState>().Text);
    }

    [Fact]
    public void States_are_stored_as_JSON_with_a_changed_first_byte()
    {
        States.GetState<TextState>();
        States.Save();

        byte[] bytes = Convert.FromBase64String(preferences.GetString(Key));
        Assert.NotEqual((byte)'{', bytes[0]);
        bytes[0] = (byte)'{';
        var stored = Json.Read<Dictionary<string, string>>(Encoding.UTF8.GetString(bytes))!;
        Assert.Equal("""{"Text":"new"}""", stored[nameof(TextState)]);
    }

    [Theory]
    [InlineData("this is no Base64!")]
    [InlineData("AAAA")]
    public void Unreadable_states_are_copied_before_they_are_overwritten(string text)
    {
        preferences.SetString(Key, text);
        States.GetState<ProgressState>().Count = 1;
        RestartGame();
        Assert.Equal(1, States.GetState<ProgressState>().Count);
        Assert.Equal(text, preferences.GetString(Key + "damaged"));
    }

    [Fact]
    public void A_state_that_no_longer_fits_its_class_is_reset()
    {
        var stored = new Preference();
        stored.AddData(nameof(ProgressState), """{"Count":"many"}""");
        stored.Save("State");
        Assert.Equal(0, States.GetState<ProgressState>().Count);
    }
}
