namespace Orrik.Host;

/// <summary>
/// Plays the clips of its object, one at a time. A clip that it doesn't have has length zero.
/// An object that is hidden meanwhile shows the clip's end when it comes back.
/// </summary>
public class ClipPlayer : Mover
{
    readonly List<(string Name, Clip Clip)> clips = [];
    readonly List<(string Name, Playback Play)> queue = [];
    readonly List<(string Text, string? Clip)> needs = [];
    readonly List<Clip> missing = [];
    Clip clip = new("");
    bool posing;
    bool hidden;
    int jumps;

    /// <summary>Starts when the object becomes active.</summary>
    public string? DefaultClip { get; set; }

    /// <summary>The name under which the running clip was started.</summary>
    public string? Current
    {
        get => IsPlaying ? field : null;
        private set;
    }

    /// <summary>Names of the clips, in the order in which they were added.</summary>
    public IEnumerable<string> Names => clips.Select(static entry => entry.Name);

    /// <summary>
    /// How fast the running clip moves: 0 holds it, below zero it runs backwards. Each play sets its own.
    /// </summary>
    public double Speed { get; set; } = 1;

    /// <summary>
    /// Where the clip stands, in seconds. Setting it tells of no event between, but the end still comes.
    /// </summary>
    public double Time
    {
        get => clip.Time;
        set
        {
            jumps++;
            clip.JumpTo(Math.Clamp(value, 0, clip.Length));
            clip.Pose();
        }
    }

    /// <summary>The same from 0 to 1.</summary>
    public double Share
    {
        get => clip.Length > 0 ? Time / clip.Length : 0;
        set => Time = value * clip.Length;
    }

    public void Add(Clip clip) => Add(clip.Name, clip);

    /// <summary>Adds it under another name; one that has this name goes.</summary>
    public void Add(string name, Clip clip)
    {
        Remove(name);
        clips.Add((name, clip));
    }

    public void Remove(string name) => clips.RemoveAll(entry => entry.Name == name);

    public bool Has(string clip) => Find(clip) != null;

    public double LengthOf(string clip) => Find(clip)?.Length ?? 0;

    public Clip? Find(string name)
    {
        foreach (var entry in clips)
            if (entry.Name == name)
                return entry.Clip;
        return null;
    }

    /// <summary>
    /// Names an event that somebody waits for, of one clip or of all: where a clip lacks it, it comes at the end.
    /// </summary>
    public void Needs(string text, string? clip = null) => needs.Add((text, clip));

    /// <summary>Plays the default clip, or the first one.</summary>
    public Playback Play() => Play(DefaultClip ?? (clips.Count > 0 ? clips[0].Name : ""));

    /// <summary>
    /// Plays it from its beginning. The answer ends once: through, or cut short by a stop, another clip, a hidden or
    /// destroyed object.
    /// </summary>
    /// <remarks>With a speed below zero it runs from its end to its beginning.</remarks>
    public Playback Play(string clip, double speed = 1)
    {
        var play = NewPlay();
        if (play.Done)
            return play;
        var waiting = queue.ToArray();
        queue.Clear();
        Start(clip, speed, play);
        foreach (var entry in waiting)
            entry.Play.End(completed: false);
        return play;
    }

    /// <summary>Plays it once the running clip and those queued before it are through.</summary>
    public Playback Queue(string clip)
    {
        if (!IsPlaying)
            return Play(clip);
        var play = NewPlay();
        if (!play.Done)
            queue.Add((clip, play));
        return play;
    }

    public override void Stop()
    {
        var waiting = queue.ToArray();
        queue.Clear();
        base.Stop();
        foreach (var entry in waiting)
            entry.Play.End(completed: false);
    }

    /// <summary>Back to the beginning of the clip; if it plays, it plays on from there.</summary>
    public void Rewind() => Time = 0;

    /// <summary>Stops, and shows the first moment of a clip.</summary>
    public void SnapToStart(string? clip = null) => Show(clip, 0);

    /// <summary>Brings the running clip to its end inside this call: all events that are left come.</summary>
    public void SnapToEnd()
    {
        if (Playing is { } play)
            RunForwards(play, clip.Length, ends: true);
    }

    /// <summary>
    /// Plays a clip through inside this call, with all its events; on an inactive object only its last moment is shown.
    /// </summary>
    public void SnapToEnd(string clip)
    {
        if (Object.ActiveInTree)
        {
            Play(clip);
            SnapToEnd();
        }
        else
            Show(clip, double.MaxValue);
    }

    protected override void Enabled()
    {
        if (!IsPlaying && DefaultClip != null)
            Play(DefaultClip);
    }

    internal override void Advance(Playback play, double seconds)
    {
        double to = clip.Time + seconds * Speed;
        if (Speed < 0)
            RunBackwards(to);
        else
            RunForwards(play, to, ends: !clip.Loops && to >= clip.Length - Motion.Hair);
    }

    internal override void Cut(Playback play)
    {
        queue.RemoveAll(entry => entry.Play == play);
        base.Cut(play);
    }

    // A clip that hides its own object still tells of what it has passed by then.
    internal override void Hidden(Playback play)
    {
        if (posing && play == Playing)
        {
            hidden = true;
            return;
        }
        if (play == Playing && !clip.Loops && Object.Alive)
        {
            clip.JumpTo(Speed < 0 ? 0 : clip.Length);
            Pose();
        }
        Cut(play);
    }

    void Start(string name, double speed, Playback play)
    {
        jumps++;
        clip = Prepare(name);
        Current = name;
        Speed = speed;
        clip.JumpTo(speed < 0 ? clip.Length : 0);
        Begin(play);
        if (Playing == play)
            clip.Pose();
    }

    void RunForwards(Playback play, double to, bool ends)
    {
        int laps = clip.Loops && !ends ? (int)Math.Min(to / clip.Length, int.MaxValue) : 0;
        clip.MoveTo(ends ? clip.Length : to - laps * clip.Length);
        Pose();
        if (TellAll(play, laps, ends) && ends)
            Finish();
        else if (hidden)
            Hidden(play);
    }

    void RunBackwards(double to)
    {
        bool ends = to <= Motion.Hair && !clip.Loops;
        if (clip.Loops)
            to -= Math.Floor(to / clip.Length) * clip.Length;
        clip.JumpTo(ends ? 0 : to);
        clip.Pose();
        if (ends)
            Finish();
    }

    void Pose()
    {
        (posing, hidden) = (true, false);
        try
        {
            clip.Pose();
        }
        finally
        {
            posing = false;
        }
    }

    bool TellAll(Playback play, int laps, bool ends)
    {
        for (; laps > 0; laps--)
        {
            if (!Tell(play, double.PositiveInfinity))
                return false;
            clip.NextLap();
        }
        return Tell(play, ends ? double.PositiveInfinity : clip.Time);
    }

    /// <summary>
    /// Tells of the events before a time. False when a handler cut the play short or moved it: then only what was due
    /// at the same moment came.
    /// </summary>
    bool Tell(Playback play, double before)
    {
        var running = clip;
        int seen = jumps;
        while (running.Take(before) is { } due)
        {
            if (!running.Loops && running[due.Start.Value].Second >= running.Length)
                play.ReachEnd();
            for (int i = due.Start.Value; i < due.End.Value && Object.Alive; i++)
                Tell(running[i]);
            if (!Object.Alive)
                Cut(play);
            if (play.Done || jumps != seen)
                return false;
        }
        return true;
    }

    void Tell(Clip.Event due)
    {
        string where = $"{this}, '{due.Text}' of '{clip.Name}'";
        if (due.Action != null)
            Log.Guard(due.Action, where);
        if (due.Text == null || due.Target is { Alive: false })
            return;
        foreach (var target in (due.Target ?? Object).GetAll<IAnimationEventTarget>().ToArray())
            Log.Guard(() => target.OnAnimationEventImpl(due.Text), where);
    }

    void Finish()
    {
        if (clip.Repeat == Repeat.Once)
            clip.JumpTo(0);
        Complete();
        if (IsPlaying || queue.Count == 0)
            return;
        var (name, play) = queue[0];
        queue.RemoveAt(0);
        Start(name, 1, play);
    }

    void Show(string? name, double time)
    {
        Stop();
        if (name != null)
            clip = Prepare(name);
        Time = time;
    }

    /// <summary>The clip, or one of length zero in its place, with all events that somebody waits for.</summary>
    Clip Prepare(string name)
    {
        var found = Find(name) ?? missing.Find(clip => clip.Name == name);
        if (found == null)
        {
            missing.Add(found = new(name));
            Log.Warn($"{this} has no clip '{name}'.");
        }
        foreach (var (text, of) in needs)
        {
            if (of != null && of != name || found.Tells(text))
                continue;
            found.AtEnd(text);
            if (!missing.Contains(found))
                Log.Warn($"{this}: the clip '{name}' lacks the event '{text}'; it comes at the end.");
        }
        return found;
    }
}
