namespace Orrik.Host;

partial class SceneObject
{
    static readonly List<SceneObject> pendingDestroys = [];
    static readonly List<(SceneObject Object, double Due)> delayedDestroys = [];

    /// <summary>
    /// Destroys the object and everything below it. Searches, layout and drawing ignore it from now on; the last
    /// callbacks of its components are called later in the frame.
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

    /// <summary>Destroys the object after a number of seconds of game time.</summary>
    public void Destroy(double seconds) => delayedDestroys.Add((this, Clock.Time + seconds));

    /// <summary>Destroys the object and calls the last callbacks of its components inside this call.</summary>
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

    /// <summary>
    /// Completes the destruction of all objects that were destroyed in this frame, including those that are destroyed
    /// by the last callbacks of others.
    /// </summary>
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

    /// <summary>Destroys all objects except those that survive a restart.</summary>
    internal static void DestroyAll(bool includeSurviving = false)
    {
        foreach (var child in Root.children.ToArray())
            if (includeSurviving || !child.SurvivesRestart)
                child.Destroy();
        delayedDestroys.RemoveAll(entry => !entry.Object.IsAlive);
        RunDestroys();
    }

    /// <summary>Destroys the whole scene and creates a new, empty one.</summary>
    internal static void Reset()
    {
        DestroyAll(includeSurviving: true);
        Root.MarkDestroyed();
        Root.CompleteDestroy();
        Root = CreateRoot();
    }
}
