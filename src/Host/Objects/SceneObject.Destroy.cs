namespace Orrik.Host;

partial class SceneObject
{
    static readonly List<SceneObject> pendingDestroys = [];
    static readonly List<(SceneObject Object, double Due)> delayedDestroys = [];

    /// <summary>
    /// Gone at once for searches, layout and drawing; its last notices come with the frame's destroys.
    /// </summary>
    public void Destroy()
    {
        if (!IsAlive || this == Root)
            return;
        MarkDestroyed();
        RemoveFromParent();
        if (isBuilt)
            pendingDestroys.Add(this);
    }

    /// <summary>The same after so many seconds of the game's time.</summary>
    public void Destroy(double seconds) => delayedDestroys.Add((this, Clock.Time + seconds));

    /// <summary>Destroys it with all its notices inside this call.</summary>
    public void DestroyNow()
    {
        if (!IsAlive || this == Root)
            return;
        MarkDestroyed();
        RemoveFromParent();
        CompleteDestroy();
    }

    void MarkDestroyed()
    {
        IsAlive = false;
        foreach (var child in children)
            child.MarkDestroyed();
    }

    void CompleteDestroy()
    {
        Deactivate();
        DestroyComponents();
        parent = null;
    }

    void DestroyComponents()
    {
        foreach (var child in children)
            child.DestroyComponents();
        for (int i = components.Count - 1; i >= 0; i--)
            components[i].RunDestroyed();
        components.Clear();
        children.Clear();
    }

    /// <summary>The frame's destroys; what a last notice destroys goes with them.</summary>
    internal static void RunDestroys()
    {
        for (int i = delayedDestroys.Count - 1; i >= 0; i--)
        {
            if (delayedDestroys[i].Due > Clock.Time)
                continue;
            delayedDestroys[i].Object.Destroy();
            delayedDestroys.RemoveAt(i);
        }
        for (int i = 0; i < pendingDestroys.Count; i++)
            pendingDestroys[i].CompleteDestroy();
        pendingDestroys.Clear();
    }

    /// <summary>Destroys all but what stays over a restart.</summary>
    internal static void DestroyAll(bool includeSurviving = false)
    {
        foreach (var child in Root.children.ToArray())
            if (includeSurviving || !child.SurvivesRestart)
                child.Destroy();
        delayedDestroys.RemoveAll(entry => !entry.Object.IsAlive);
        RunDestroys();
    }

    /// <summary>Ends the whole world and leaves a fresh, empty one.</summary>
    internal static void Reset()
    {
        DestroyAll(includeSurviving: true);
        Root.MarkDestroyed();
        Root.CompleteDestroy();
        Root = CreateRoot();
    }
}
