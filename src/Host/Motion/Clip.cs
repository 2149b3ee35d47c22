namespace Orrik.Host;

/// <summary>
/// What a clip does at its end: return to its beginning (without showing it), start again, or stay at the end.
/// </summary>
public enum Repeat
{
    Once,
    Loop,
    Hold,
}

/// <summary>Receives the named events of clips.</summary>
public interface IAnimationEventTarget
{
    void OnAnimationEventImpl(string text);
}

/// <summary>
/// An animation with a length in seconds, tracks that change properties of objects, and events. Can only be played by
/// one object.
/// </summary>
/// <example><code>new Clip("Open", 0.3).Fade(card, 0, 1).Scale(card, 0.8f, 1, Ease.OutBack).AtEnd("Opened")</code></example>
public sealed partial class Clip(string name, double length = 0, Repeat repeat = Repeat.Once)
{
    readonly List<Event> events = [];

    // The index of the first event that has not been raised yet.
    int nextEvent;

    public string Name => name;
    public double Length { get; } = Math.Max(0, length);
    public Repeat Repeat { get; set; } = repeat;

    /// <summary>The current position in seconds.</summary>
    internal double Time { get; private set; }
    internal bool Loops => Repeat == Repeat.Loop && Length > 0;

    /// <summary>
    /// Adds a named event. It is sent to all components of the player's object that implement
    /// <see cref="IAnimationEventTarget"/>, or to those of another object.
    /// </summary>
    public Clip At(double second, string text, SceneObject? target = null) => Insert(new(second, text, target, null));

    /// <summary>Adds an event that runs an action.</summary>
    public Clip At(double second, Action action) => Insert(new(second, null, null, action));

    /// <summary>Adds a named event at the end of the clip.</summary>
    public Clip AtEnd(string text, SceneObject? target = null) => At(Length, text, target);

    /// <summary>Adds an event at the end of the clip that runs an action.</summary>
    public Clip AtEnd(Action action) => At(Length, action);

    internal bool HasEvent(string text)
    {
        foreach (var clipEvent in events)
            if (clipEvent.Text == text)
                return true;
        return false;
    }

    /// <summary>Sets the time and skips the events in between.</summary>
    internal void JumpTo(double time)
    {
        Time = time;
        nextEvent = 0;
        while (nextEvent < events.Count && events[nextEvent].Second < time)
            nextEvent++;
    }

    /// <summary>Sets the time. The events in between are not skipped: <see cref="TakeEvents"/> returns them.</summary>
    internal void MoveTo(double time) => Time = time;

    /// <summary>Starts the events from the beginning again, for the next repetition.</summary>
    internal void Restart() => nextEvent = 0;

    /// <summary>
    /// Returns the next events if they lie before this time, or null. All events of the same moment are returned
    /// together.
    /// </summary>
    internal Range? TakeEvents(double before)
    {
        if (nextEvent >= events.Count || events[nextEvent].Second >= before)
            return null;
        int first = nextEvent;
        while (nextEvent < events.Count && events[nextEvent].Second == events[first].Second)
            nextEvent++;
        return first..nextEvent;
    }

    internal Event this[int index] => events[index];

    Clip Insert(Event newEvent)
    {
        newEvent = newEvent with { Second = Math.Clamp(newEvent.Second, 0, Length) };
        int index = events.Count;
        while (index > 0 && events[index - 1].Second > newEvent.Second)
            index--;
        events.Insert(index, newEvent);
        if (index < nextEvent)
            nextEvent++;
        return this;
    }

    internal readonly record struct Event(double Second, string? Text, SceneObject? Target, Action? Action);
}
