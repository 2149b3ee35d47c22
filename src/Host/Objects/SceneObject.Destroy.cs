namespace Orrik.Host;

partial class SceneObject
{
    static readonly List<SceneObject> doomed = [];
    static readonly List<(SceneObject Object, double Due)> timed = [];

    /// <summary>
    /// Gone at once for searches, layout and drawing; its last notices come with the frame's destroys.
    /// </summary>
    public void Destroy()
    {
        if (!Alive || this == Root)
            return;
        MarkDead();
        Unlink();
        if (built)
            doomed.Add(this);
    }

    /// <summary>The same after so many seconds of the game's time.</summary>
    public void Destroy(double seconds) => timed.Add((this, Clock.Time + seconds));

    /// <summary>Destroys it with all its notices inside this call.</summary>
    public void DestroyNow()
    {
        if (!Alive || this == Root)
            return;
        MarkDead();
        Unlink();
        Bury();
    }

    void MarkDead()
    {
        Alive = false;
        foreach (var child in children)
            child.MarkDead();
    }

    void Bury()
    {
        SwitchOff();
        Finish();
        parent = null;
    }

    void Finish()
    {
        foreach (var child in children)
            child.Finish();
        for (int i = components.Count - 1; i >= 0; i--)
            components[i].RunDestroyed();
        components.Clear();
        children.Clear();
    }

    /// <summary>The frame's destroys; what a last notice destroys goes with them.</summary>
    internal static void RunDestroys()
    {
        for (int i = timed.Count - 1; i >= 0; i--)
        {
            if (timed[i].Due > Clock.Time)
                continue;
            timed[i].Object.Destroy();
            timed.RemoveAt(i);
        }
        for (int i = 0; i < doomed.Count; i++)
            doomed[i].Bury();
        doomed.Clear();
    }

    /// <summary>Destroys all but what stays over a restart.</summary>
    internal static void DestroyAll(bool evenThoseThatStay = false)
    {
        foreach (var child in Root.children.ToArray())
            if (evenThoseThatStay || !child.Stays)
                child.Destroy();
        timed.RemoveAll(entry => !entry.Object.Alive);
        RunDestroys();
    }

    /// <summary>Ends the whole world and leaves a fresh, empty one.</summary>
    internal static void Reset()
    {
        DestroyAll(evenThoseThatStay: true);
        Root.MarkDead();
        Root.Bury();
        Root = NewRoot();
    }
}
