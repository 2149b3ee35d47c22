using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The whole game, started as the program starts it, on a clock that tests move.</summary>
sealed class StartedGame : IDisposable
{
    readonly TestFolder tables = new();

    public StartedGame(int startScene = GameDefine.ENUM_SCENE_MAIN, bool texts = true, int height = 270)
    {
        (Machine.Preferences, Machine.Device, Machine.Resources, Machine.Sound) = (new MemoryPreferences(), Device, new MemoryResources(), new SilentSoundDevice());
        GameStateManager.Restart();
        GameSettingManager.Restart();
        StringAccessor.IsOpened = false;
        Directory.CreateDirectory(tables.File("String"));
        File.WriteAllText(tables.File("String/ui_strings_cn.csv"), "id,text_KR\n");
        if (texts) File.WriteAllText(tables.File("String/popup_strings_cn.csv"), "id,title_KR,text_KR,button_1,button_2\nTIMEOUT,Welcome back,,Start,\n");
        TableSource.Current = new(TableForm.Texts, tables.Path);
        VL2Settings.StartScene = startScene;
        Log.Sink = (_, text) => Logged.Add(text);
        Host = GameHost.ForTests(Startup.Begin, height * 16 / 9, height);
    }

    public GameHost Host { get; }
    public MemoryDevice Device { get; } = new();
    public List<string> Logged { get; } = [];
    public ManualClock Time => (ManualClock)Clock.Source;

    /// <summary>All that lives, from the root down.</summary>
    public static int Objects => Count(SceneObject.Root);

    /// <summary>Lets the scene open, or a popup come or go.</summary>
    public StartedGame Pass(double seconds = 3)
    {
        for (double passed = 0; passed < seconds; passed += 0.05) Host.Step(0.05);
        return this;
    }

    public void BeAway(double seconds)
    {
        Startup.Instance!.SetPause(true);
        Time.UtcNow += TimeSpan.FromSeconds(seconds);
        Startup.Instance.SetPause(false);
        Pass();
    }

    public void PressBack()
    {
        Keys.Press(Key.Escape);
        Keys.Release(Key.Escape);
        Pass();
    }

    public void Dispose()
    {
        Host.Dispose();
        Log.Sink = null;
        StringAccessor.IsOpened = false;
        TableSource.Current = null!;
        tables.Dispose();
    }

    static int Count(SceneObject top) => 1 + top.Children.Sum(Count);
}
