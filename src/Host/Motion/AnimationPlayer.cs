namespace Orrik.Host;

/// <summary>
/// Plays the clips of its object, one at a time. A clip that it doesn't have has length zero.
/// An object that is hidden meanwhile shows the clip's end when it comes back.
/// </summary>
public class AnimationPlayer : Animator
{
    readonly List<(string Name, Clip Clip)> clips = [];
    readonly List<(string Name, Playback Play)> queue = [];
    readonly List<(string Text, string? Clip)> requiredEvents = [];
    readonly List<Clip> emptyClips = [];
    Clip currentClip = new("");
    bool isPosing;
    bool wasHidden;
    int jumpCount;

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
        get => currentClip.Time;
        set
        {
            jumpCount++;
            currentClip.JumpTo(Math.Clamp(value, 0, currentClip.Length));
            currentClip.Pose();
        }
    }

    /// <summary>The same from 0 to 1.</summary>
    public double NormalizedTime
    {
        get => currentClip.Length > 0 ? Time / currentClip.Length : 0;
        set => Time = value * currentClip.Length;
    }

    public void Add(Clip clip) => Add(clip.Name, clip);

    /// <summary>Adds it under another name; one that has this name goes.</summary>
    public void Add(string name, Clip clip)
    {
        Remove(name);
        clips.Add((name, clip));
    }

    public void Remove(string name) => clips.RemoveAll(entry => entry.Name == name);

    public bool Contains(string clip) => Find(clip) != null;

    public double GetLength(string clip) => Find(clip)?.Length ?? 0;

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
    public void RequireEvent(string text, string? clip = null) => requiredEvents.Add((text, clip));

    /// <summary>Plays the default clip, or the first one.</summary>
    public Playback Play() => Play(DefaultClip ?? (clips.Count > 0 ? clips[0].Name : ""));

    /// <summary>
    /// Plays it from its beginning. The answer ends once: through, or cut short by a stop, another clip, a hidden or
    /// destroyed object.
    /// </summary>
    /// <remarks>With a speed below zero it runs from its end to its beginning.</remarks>
    public Playback Play(string clip, double speed = 1)
    {
        var playback = CreatePlayback();
        if (playback.IsDone)
            return playback;
        var waiting = queue.ToArray();
        queue.Clear();
        StartClip(clip, speed, playback);
        foreach (var entry in waiting)
            entry.Play.End(completed: false);
        return playback;
    }

    /// <summary>Plays it once the running clip and those queued before it are through.</summary>
    public Playback Queue(string clip)
    {
        if (!IsPlaying)
            return Play(clip);
        var playback = CreatePlayback();
        if (!playback.IsDone)
            queue.Add((clip, playback));
        return playback;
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
    public void SnapToStart(string? clip = null) => ShowAt(clip, 0);

    /// <summary>Brings the running clip to its end inside this call: all events that are left come.</summary>
    public void SnapToEnd()
    {
        if (CurrentPlayback is { } playback)
            RunForwards(playback, currentClip.Length, reachesEnd: true);
    }

    /// <summary>
    /// Plays a clip through inside this call, with all its events; on an inactive object only its last moment is shown.
    /// </summary>
    public void SnapToEnd(string clip)
    {
        if (Object.ActiveInHierarchy)
        {
            Play(clip);
            SnapToEnd();
        }
        else
            ShowAt(clip, double.MaxValue);
    }

    protected override void Enabled()
    {
        if (!IsPlaying && DefaultClip != null)
            Play(DefaultClip);
    }

    internal override void Advance(Playback playback, double seconds)
    {
        double time = currentClip.Time + seconds * Speed;
        if (Speed < 0)
            RunBackwards(time);
        else
            RunForwards(
                playback,
                time,
                reachesEnd: !currentClip.Loops && time >= currentClip.Length - RunningAnimations.Tolerance
            );
    }

    internal override void Interrupt(Playback playback)
    {
        queue.RemoveAll(entry => entry.Play == playback);
        base.Interrupt(playback);
    }

    // A clip that hides its own object still tells of what it has passed by then.
    internal override void OnHidden(Playback playback)
    {
        if (isPosing && playback == CurrentPlayback)
        {
            wasHidden = true;
            return;
        }
        if (playback == CurrentPlayback && !currentClip.Loops && Object.IsAlive)
        {
            currentClip.JumpTo(Speed < 0 ? 0 : currentClip.Length);
            Pose();
        }
        Interrupt(playback);
    }

    void StartClip(string name, double speed, Playback playback)
    {
        jumpCount++;
        currentClip = PrepareClip(name);
        Current = name;
        Speed = speed;
        currentClip.JumpTo(speed < 0 ? currentClip.Length : 0);
        StartPlayback(playback);
        if (CurrentPlayback == playback)
            currentClip.Pose();
    }

    void RunForwards(Playback playback, double time, bool reachesEnd)
    {
        int repetitions = currentClip.Loops && !reachesEnd ? (int)Math.Min(time / currentClip.Length, int.MaxValue) : 0;
        currentClip.MoveTo(reachesEnd ? currentClip.Length : time - repetitions * currentClip.Length);
        Pose();
        if (RaiseAllEvents(playback, repetitions, reachesEnd) && reachesEnd)
            FinishClip();
        else if (wasHidden)
            OnHidden(playback);
    }

    void RunBackwards(double time)
    {
        bool reachesEnd = time <= RunningAnimations.Tolerance && !currentClip.Loops;
        if (currentClip.Loops)
            time -= Math.Floor(time / currentClip.Length) * currentClip.Length;
        currentClip.JumpTo(reachesEnd ? 0 : time);
        currentClip.Pose();
        if (reachesEnd)
            FinishClip();
    }

    void Pose()
    {
        (isPosing, wasHidden) = (true, false);
        try
        {
            currentClip.Pose();
        }
        finally
        {
            isPosing = false;
        }
    }

    bool RaiseAllEvents(Playback playback, int repetitions, bool reachesEnd)
    {
        for (; repetitions > 0; repetitions--)
        {
            if (!RaiseEvents(playback, double.PositiveInfinity))
                return false;
            currentClip.Restart();
        }
        return RaiseEvents(playback, reachesEnd ? double.PositiveInfinity : currentClip.Time);
    }

    /// <summary>
    /// Tells of the events before a time. False when a handler cut the play short or moved it: then only what was due
    /// at the same moment came.
    /// </summary>
    bool RaiseEvents(Playback playback, double before)
    {
        var clip = currentClip;
        int oldJumpCount = jumpCount;
        while (clip.TakeEvents(before) is { } events)
        {
            if (!clip.Loops && clip[events.Start.Value].Second >= clip.Length)
                playback.ReachEnd();
            for (int i = events.Start.Value; i < events.End.Value && Object.IsAlive; i++)
                RaiseEvent(clip[i]);
            if (!Object.IsAlive)
                Interrupt(playback);
            if (playback.IsDone || jumpCount != oldJumpCount)
                return false;
        }
        return true;
    }

    void RaiseEvent(Clip.Event clipEvent)
    {
        string source = $"{this}, '{clipEvent.Text}' of '{currentClip.Name}'";
        if (clipEvent.Action != null)
            Log.TryRun(clipEvent.Action, source);
        if (clipEvent.Text == null || clipEvent.Target is { IsAlive: false })
            return;
        foreach (var target in (clipEvent.Target ?? Object).GetAll<IAnimationEventTarget>().ToArray())
            Log.TryRun(() => target.OnAnimationEventImpl(clipEvent.Text), source);
    }

    void FinishClip()
    {
        if (currentClip.Repeat == Repeat.Once)
            currentClip.JumpTo(0);
        CompletePlayback();
        if (IsPlaying || queue.Count == 0)
            return;
        var (name, playback) = queue[0];
        queue.RemoveAt(0);
        StartClip(name, 1, playback);
    }

    void ShowAt(string? name, double time)
    {
        Stop();
        if (name != null)
            currentClip = PrepareClip(name);
        Time = time;
    }

    /// <summary>The clip, or one of length zero in its place, with all events that somebody waits for.</summary>
    Clip PrepareClip(string name)
    {
        var preparedClip = Find(name) ?? emptyClips.Find(clip => clip.Name == name);
        if (preparedClip == null)
        {
            emptyClips.Add(preparedClip = new(name));
            Log.Warn($"{this} has no clip '{name}'.");
        }
        foreach (var (text, clipName) in requiredEvents)
        {
            if (clipName != null && clipName != name || preparedClip.HasEvent(text))
                continue;
            preparedClip.AtEnd(text);
            if (!emptyClips.Contains(preparedClip))
                Log.Warn($"{this}: the clip '{name}' lacks the event '{text}'; it comes at the end.");
        }
        return preparedClip;
    }
}
