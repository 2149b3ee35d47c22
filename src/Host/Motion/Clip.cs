namespace Orrik.Host;

/// <summary>What a clip does at its end: it goes back to its beginning, starts again, or stays.</summary>
public enum Repeat
{
    Once,
    Loop,
    Hold,
}

/// <summary>Hears the texts of the events that clips carry.</summary>
public interface IAnimationEventTarget
{
    void OnAnimationEventImpl(string text);
}

/// <summary>A movement in time: a length, tracks (a setter and a curve) and events. It belongs to one object.</summary>
/// <example><code>new Clip("Open", 0.3).Fade(card, 0, 1).Scale(card, 0.8f, 1, Ease.OutBack).AtEnd("Opened")</code></example>
public sealed partial class Clip(string name, double length = 0, Repeat repeat = Repeat.Once)
{
    readonly List<Event> events = [];
    int nextEvent; // the first event that has not been passed

    public string Name => name;
    public double Length { get; } = Math.Max(0, length);
    public Repeat Repeat { get; set; } = repeat;

    internal double Time { get; private set; }
    internal bool Loops => Repeat == Repeat.Loop && Length > 0;

    /// <summary>
    /// Tells a text to the <see cref="IAnimationEventTarget"/>s of the player's object, or of another one.
    /// </summary>
    public Clip At(double second, string text, SceneObject? target = null) => Insert(new(second, text, target, null));

    public Clip At(double second, Action action) => Insert(new(second, null, null, action));

    public Clip AtEnd(string text, SceneObject? target = null) => At(Length, text, target);

    public Clip AtEnd(Action action) => At(Length, action);

    internal bool HasEvent(string text)
    {
        foreach (var clipEvent in events)
            if (clipEvent.Text == text)
                return true;
        return false;
    }

    /// <summary>Sets the time without telling of the events between.</summary>
    internal void JumpTo(double time)
    {
        Time = time;
        nextEvent = 0;
        while (nextEvent < events.Count && events[nextEvent].Second < time)
            nextEvent++;
    }

    /// <summary>Moves on, past events that are then taken with <see cref="TakeEvents"/>.</summary>
    internal void MoveTo(double time) => Time = time;

    internal void Restart() => nextEvent = 0;

    /// <summary>Takes the next events of one moment, if they come before this time.</summary>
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
