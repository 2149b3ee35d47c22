namespace Orrik.Host;

/// <summary>
/// Plays animation clips, one at a time. A clip that does not exist is treated as a clip of length 0. If the object is
/// hidden during a clip, the clip jumps to its end.
/// </summary>
public class AnimationPlayer : Animator
{
    readonly List<(string Name, Clip Clip)> clips = [];
    readonly List<(string Name, Playback Playback)> queue = [];
    readonly List<(string EventText, string? ClipName)> requiredEvents = [];
    readonly List<Clip> emptyClips = [];
    Clip currentClip = new("");
    bool isPosing;

    /// <summary>Whether the object was hidden while <see cref="isPosing"/> was true.</summary>
    bool wasHidden;

    /// <summary>
    /// How often a clip was started or the position was set, by which <see cref="RaiseEvents"/> notices changes by
    /// event handlers.
    /// </summary>
    int jumpCount;

    /// <summary>The clip that starts whenever the object becomes active, or null.</summary>
    public string? DefaultClip { get; set; }

    /// <summary>The name of the clip that is playing, or null.</summary>
    public string? Current
    {
        get => IsPlaying ? field : null;
        private set;
    }

    /// <summary>The names of all clips, in the order in which they were added.</summary>
    public IEnumerable<string> Names => clips.Select(static entry => entry.Name);

    /// <summary>
    /// The speed of the current clip: 0 holds it, and negative values play it backwards. Each call of
    /// <see cref="Play(string, double)"/> sets it.
    /// </summary>
    public double Speed { get; set; } = 1;

    /// <summary>
    /// The position in the clip, in seconds. Setting it skips the events in between, but the events at the end are
    /// still raised when the clip reaches it.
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

    /// <summary>The position in the clip, from 0 (start) to 1 (end).</summary>
    public double NormalizedTime
    {
        get => currentClip.Length > 0 ? Time / currentClip.Length : 0;
        set => Time = value * currentClip.Length;
    }

    /// <summary>Adds a clip under its own name. An existing clip of this name is replaced.</summary>
    public void Add(Clip clip) => Add(clip.Name, clip);

    /// <summary>Adds a clip under the given name. An existing clip of this name is replaced.</summary>
    public void Add(string name, Clip clip)
    {
        Remove(name);
        clips.Add((name, clip));
    }

    public void Remove(string name) => clips.RemoveAll(entry => entry.Name == name);

    public bool Contains(string clip) => Find(clip) != null;

    /// <summary>Returns the length of a clip in seconds, or 0 if it does not exist.</summary>
    public double GetLength(string clip) => Find(clip)?.Length ?? 0;

    /// <summary>Returns the clip of this name, or null.</summary>
    public Clip? Find(string name)
    {
        foreach (var entry in clips)
            if (entry.Name == name)
                return entry.Clip;
        return null;
    }

    /// <summary>
    /// Declares that something waits for an event. If a clip does not contain it, the event is raised at the end of the
    /// clip.
    /// </summary>
    /// <param name="clip">The clip that needs the event, or null for all clips.</param>
    public void RequireEvent(string text, string? clip = null) => requiredEvents.Add((text, clip));

    /// <summary>Plays the default clip or, if there is none, the first one.</summary>
    public Playback Play()
    {
        string firstClip = clips.Count > 0 ? clips[0].Name : "";
        return Play(DefaultClip ?? firstClip);
    }

    /// <summary>
    /// Plays a clip from the beginning and stops the current one. The returned playback ends when the clip is complete,
    /// or earlier if the player is stopped, another clip is played or the object is hidden or destroyed.
    /// </summary>
    /// <remarks>
    /// With a negative speed, the clip is played from its end to its beginning, without raising events.
    /// </remarks>
    public Playback Play(string clip, double speed = 1)
    {
        var playback = CreatePlayback();
        if (playback.IsDone)
            return playback;
        var waiting = queue.ToArray();
        queue.Clear();
        StartClip(clip, speed, playback);
        foreach (var entry in waiting)
            entry.Playback.End(completed: false);
        return playback;
    }

    /// <summary>Plays a clip after the current one and all clips that were queued before.</summary>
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
            entry.Playback.End(completed: false);
    }

    /// <summary>Jumps to the beginning of the clip. If the clip is playing, it continues from there.</summary>
    public void Rewind() => Time = 0;

    /// <summary>Stops and shows the beginning of a clip, or of the current one.</summary>
    public void SnapToStart(string? clip = null) => ShowAt(clip, 0);

    /// <summary>Completes the current clip immediately and raises all of its remaining events.</summary>
    public void SnapToEnd()
    {
        if (CurrentPlayback is { } playback)
            RunForwards(playback, currentClip.Length, reachesEnd: true);
    }

    /// <summary>
    /// Plays a clip completely within this call and raises all of its events. If the object is inactive, only the end
    /// of the clip is shown.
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
        {
            RunBackwards(time);
            return;
        }
        bool isAtEnd = time >= currentClip.Length - RunningAnimations.Tolerance;
        RunForwards(playback, time, reachesEnd: isAtEnd && !currentClip.Loops);
    }

    internal override void Interrupt(Playback playback)
    {
        queue.RemoveAll(entry => entry.Playback == playback);
        base.Interrupt(playback);
    }

    // A clip may hide its own object. Its events up to this moment are still raised, so ending it is postponed.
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
        isPosing = true;
        wasHidden = false;
        try
        {
            currentClip.Pose();
        }
        finally
        {
            isPosing = false;
        }
    }

    /// <summary>
    /// Raises all events since the last frame. A short clip may have been repeated several times since then. Returns
    /// false if <see cref="RaiseEvents"/> does.
    /// </summary>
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
    /// Raises the events before the given time. Returns false if a handler has ended the playback or changed its
    /// position. In this case, only the events of the same moment are still raised.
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
        string source = $"{this}, event '{clipEvent.Text}' of the clip '{currentClip.Name}'";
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

    /// <summary>
    /// Returns the clip of this name, or an empty one if it does not exist. Adds all required events that are missing.
    /// </summary>
    Clip PrepareClip(string name)
    {
        var preparedClip = Find(name) ?? emptyClips.Find(clip => clip.Name == name);
        if (preparedClip == null)
        {
            preparedClip = new(name);
            emptyClips.Add(preparedClip);
            Log.Warn($"{this} has no clip '{name}', so an empty one is played instead.");
        }
        foreach (var (text, clipName) in requiredEvents)
        {
            bool isRequired = clipName == null || clipName == name;
            if (!isRequired || preparedClip.HasEvent(text))
                continue;
            preparedClip.AtEnd(text);
            if (!emptyClips.Contains(preparedClip))
                Log.Warn($"{this}: the clip '{name}' has no event '{text}', so the event is raised at its end.");
        }
        return preparedClip;
    }
}
