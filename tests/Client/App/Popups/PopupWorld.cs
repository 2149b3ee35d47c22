/*
 * Gives popup tests a running scene, a fixed set of popup strings and a log of open and close
 * calls. The constructor fills the static StringAccessor and points TestPopup.Told at its own
 * list, so popups report to the latest instance. A test makes popups, lets frames run with Pass
 * and reads the log with Tells, which also empties it. Because these hooks are static, two
 * instances must not be in use at once.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>A scene on which popups open, and what they tell.</summary>
sealed class PopupWorld : IDisposable
{
    readonly SceneWorld world = new(4, 36);

    public PopupWorld()
    {
        StringAccessor.Popup = new Strings();
        StringAccessor.IsOpened = true;
        TestPopup.Told = Told;
    }

    public List<string> Told { get; } = [];
    public List<string> Errors => world.Errors;
    public SceneWorld Scenes => world;
    public PopupTrack Track => world.Current.ScenePopupTrack!;

    /// <summary>What has been told since the last question.</summary>
    public string Tells()
    {
        string told = string.Join(", ", Told);
        Told.Clear();
        return told;
    }

    /// <summary>As long as a popup needs to come or go.</summary>
    public PopupWorld Pass(double seconds = 0.5)
    {
        // Each step counts as 1/60 second. The small margin absorbs the rounding error of the sum,
        // so 0.5 gives exactly 30 steps and not 31.
        for (double passed = 0; passed < seconds - 1e-6; passed += 1 / 60.0)
            world.Host.Step();
        return this;
    }

    public void PressBack()
    {
        Keys.Press(Key.Escape);
        Keys.Release(Key.Escape);
        Pass();
    }

    public TestPopup Make(string name)
    {
        var popup = Popup.CreatePopup<TestPopup>();
        popup.Object.Name = name;
        return popup;
    }

    public void Dispose()
    {
        world.Dispose();
        StringAccessor.IsOpened = false;
        // Lookups after the test still get an object, with the ID and empty texts, instead of the
        // strings above.
        StringAccessor.Popup = new NoStrings();
    }

    sealed class NoStrings : IPopupStringMapper
    {
        public IPopupString GetPopupString(string id) => new PopupWords(id);

        public IPopupString? GetDefaultPopupString() => null;
    }

    sealed class Strings : IPopupStringMapper
    {
        /// <summary>
        /// The list pattern tests the first three characters, so "REWARD_GET" gets "Title of
        /// REWARD_GET". The text of "ASK" is a verbatim string: it holds a backslash and an n, not
        /// a line break.
        /// </summary>
        public IPopupString GetPopupString(string id) =>
            id switch
            {
                "DEFAULT_BUTTON_TEXT" => new PopupWords(id, PositiveButtonText: "OK", NegativeButtonText: "Cancel"),
                "ASK" => new PopupWords(id, "Sure?", @"One\nTwo", "Yes", "No"),
                ['R', 'E', 'W', ..] => new PopupWords(id, $"Title of {id}", $"Text of {id}"),
                _ => new PopupWords(id),
            };

        public IPopupString? GetDefaultPopupString() => GetPopupString("DEFAULT_BUTTON_TEXT");
    }

    sealed record PopupWords(
        string Id,
        string Title = "",
        string Text = "",
        string PositiveButtonText = "",
        string NegativeButtonText = ""
    ) : IPopupString;
}

/// <summary>Tells what happens to it.</summary>
sealed class TestPopup : Popup
{
    public static List<string> Told { get; set; } = [];

    public bool Fails { get; set; }

    protected override void Build() => Dress(PopupCard("info", Title(Object.Name)));

    protected override void OnOpen()
    {
        // Recorded before the throw, so a popup that fails to open still appears in the log.
        Told.Add($"{Object.Name} opens");
        if (Fails)
            throw new InvalidOperationException("no popup");
    }

    protected override void OnClose() => Told.Add($"{Object.Name} closes");
}
