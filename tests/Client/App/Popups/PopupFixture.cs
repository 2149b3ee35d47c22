/*
 * Popups get a running scene, fixed texts and an event list, so that tests can compare the order
 * of openings and closings as one string. Popups made by CreatePopup write to the shared static
 * list TestPopup.Events, which the constructor points at the list of this fixture. A test shows
 * popups, calls Advance to run frames, and reads the result with TakeEvents. Dispose puts the
 * static texts back to empty ones for whoever comes next.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>A running game in which popups open, with a record of what happens to them.</summary>
sealed class PopupFixture : IDisposable
{
    public PopupFixture()
    {
        StringAccessor.Popup = new Strings();
        StringAccessor.IsOpened = true;
        TestPopup.Events = Events;
    }

    public List<string> Events { get; } = [];
    public List<string> Errors => Scenes.Errors;
    public SceneFixture Scenes { get; } = new(4, 36);
    /// <summary>
    /// Asked from the current scene each time, because a change of scene brings another track.
    /// </summary>
    public PopupTrack Track => Scenes.Current.ScenePopupTrack!;

    /// <summary>Returns the events since the last call, and clears them.</summary>
    public string TakeEvents()
    {
        string events = string.Join(", ", Events);
        Events.Clear();
        return events;
    }

    /// <summary>Runs frames for a number of seconds. By default, that is enough for a popup to open or close.</summary>
    public PopupFixture Advance(double seconds = 0.5)
    {
        // The small tolerance absorbs rounding: 0.5 seconds are 30 frames, but 30 sums of 1/60 may
        // end just below 0.5 and would then cause a 31st.
        for (double passed = 0; passed < seconds - 1e-6; passed += 1 / 60.0)
            Scenes.Host.Step();
        return this;
    }

    /// <summary>
    /// Already runs the frames for closing, so callers can take the events right after it.
    /// </summary>
    public void PressBack()
    {
        Keys.Press(Key.Escape);
        Keys.Release(Key.Escape);
        Advance();
    }

    /// <summary>
    /// The name has to be set before the popup opens, since its title and its events are made from
    /// it.
    /// </summary>
    public TestPopup CreatePopup(string name)
    {
        var popup = Popup.CreatePopup<TestPopup>();
        popup.Object.Name = name;
        return popup;
    }

    public void Dispose()
    {
        Scenes.Dispose();
        StringAccessor.IsOpened = false;
        StringAccessor.Popup = new NoStrings();
    }

    sealed class NoStrings : IPopupStringMapper
    {
        public IPopupString GetPopupString(string id) => new PopupTexts(id);

        public IPopupString? GetDefaultPopupString() => null;
    }

    /// <summary>
    /// ASK has all texts, ids that begin with REW get a title and text made from the id, and
    /// unknown ids get empty texts, not null.
    /// </summary>
    sealed class Strings : IPopupStringMapper
    {
        public IPopupString GetPopupString(string id) =>
            id switch
            {
                "DEFAULT_BUTTON_TEXT" => new PopupTexts(id, PositiveButtonText: "OK", NegativeButtonText: "Cancel"),
                "ASK" => new PopupTexts(id, "Sure?", @"One\nTwo", "Yes", "No"),
                ['R', 'E', 'W', ..] => new PopupTexts(id, $"Title of {id}", $"Text of {id}"),
                _ => new PopupTexts(id),
            };

        public IPopupString? GetDefaultPopupString() => GetPopupString("DEFAULT_BUTTON_TEXT");
    }

    sealed record PopupTexts(
        string Id,
        string Title = "",
        string Text = "",
        string PositiveButtonText = "",
        string NegativeButtonText = ""
    ) : IPopupString;
}

/// <summary>A popup that records when it opens and closes.</summary>
sealed class TestPopup : Popup
{
    /// <summary>
    /// Static, because popups are created by their type alone and can't be handed a list.
    /// </summary>
    public static List<string> Events { get; set; } = [];

    public bool Fails { get; set; }

    protected override void Build() => SetContent(PopupCard("info", Title(Object.Name)));

    protected override void OnOpen()
    {
        Events.Add($"{Object.Name} opens");
        // Fails after the event is recorded, so a broken popup still shows up as "opens" in the
        // list.
        if (Fails)
            throw new InvalidOperationException("no popup");
    }

    protected override void OnClose() => Events.Add($"{Object.Name} closes");
}
