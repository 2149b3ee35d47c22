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
        Machine.Preferences = preferences;
        GameStateManager.Restart();
    }

    public sealed class Seen : PersistentState
    {
        public int Count { get; set; }
        public List<string> Names { get; set; } = [];
        public SerializableDictionary<int, bool> Flags = [];
    }

    public sealed class Other : PersistentState
    {
        public string Text = "new";
    }

    public sealed class Passing : GameState
    {
        public int Count;
    }

    static GameStateManager States => GameStateManager.Instance;

    static void StartAgain()
    {
        States.Close();
        GameStateManager.Restart();
    }

    [Fact]
    public void AStateComesBackAfterAStartAlsoWhenNobodyAskedForItInBetween()
    {
        var seen = States.GetState<Seen>();
        Assert.Same(seen, States.GetState<Seen>());
        (seen.Count, seen.Names) = (3, ["星", "\"b\""]);
        seen.Flags[-2] = true;
        States.Bubble(new Other { Text = "changed" });
        States.GetState<Passing>().Count = 7;

        StartAgain();
        StartAgain();

        var back = States.GetState<Seen>();
        Assert.NotSame(seen, back);
        Assert.Equal(3, back.Count);
        Assert.Equal(seen.Names, back.Names);
        Assert.True(back.Flags[-2]);
        Assert.Equal("changed", States.GetState<Other>().Text);
        Assert.Equal(0, States.GetState<Passing>().Count);
    }

    [Fact]
    public void HoweverOftenItIsSavedItIsWrittenOnceAFrame()
    {
        using var host = GameHost.ForTests(static () => Template.Create<RoutineTaskManager>());
        host.Step();
        var seen = States.GetState<Seen>();
        for (seen.Count = 1; seen.Count < 100; seen.Count++)
            seen.Save();
        Assert.False(preferences.Has(Key));
        host.Step();
        host.Step();
        var written = preferences.GetString(Key);
        Assert.NotEmpty(written);

        seen.Count = 7;
        seen.Save();
        StartAgain(); // no frame comes after the last one
        Assert.Equal(7, States.GetState<Seen>().Count);
        Assert.NotEqual(written, written = preferences.GetString(Key));
        host.Step();
        host.Step();
        Assert.Equal(written, preferences.GetString(Key));
    }

    [Fact]
    public void AClearedStateIsGone()
    {
        States.GetState<Other>().Text = "changed";
        StartAgain();
        States.ClearState<Other>();
        StartAgain();
        Assert.Equal("new", States.GetState<Other>().Text);
    }

    [Fact]
    public void TheStoredTextIsAnObjectOfTextsWithOnlyItsFirstByteChanged()
    {
        States.GetState<Other>();
        States.Save();

        byte[] bytes = Convert.FromBase64String(preferences.GetString(Key));
        Assert.NotEqual((byte)'{', bytes[0]);
        bytes[0] = (byte)'{';
        var stored = Json.Read<Dictionary<string, string>>(Encoding.UTF8.GetString(bytes))!;
        Assert.Equal("""{"Text":"new"}""", stored[nameof(Other)]);
    }

    [Theory]
    [InlineData("this is no Base64!")]
    [InlineData("AAAA")]
    public void AnUnreadableStoreIsKeptAside(string text)
    {
        preferences.SetString(Key, text);
        States.GetState<Seen>().Count = 1;
        StartAgain();
        Assert.Equal(1, States.GetState<Seen>().Count);
        Assert.Equal(text, preferences.GetString(Key + "damaged"));
    }

    [Fact]
    public void ATextThatNoLongerFitsItsClassGivesANewObject()
    {
        var stored = new Preference();
        stored.AddData(nameof(Seen), """{"Count":"many"}""");
        stored.Save("State");
        Assert.Equal(0, States.GetState<Seen>().Count);
    }
}
