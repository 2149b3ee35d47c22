namespace Orrik.Host;

/// <summary>Arranges the containers that have changed since the last frame, starting with the innermost ones.</summary>
static class Layouts
{
    /// <summary>
    /// A layout counts as endless and is stopped when it has arranged this many containers more than had changed before.
    /// </summary>
    const int MaxPasses = 1000;

    static readonly List<Container> changedContainers = [];
    static readonly PriorityQueue<Container, int> queue = new();

    /// <summary>
    /// Called when a child has been added, removed, moved among its siblings, activated, deactivated or resized.
    /// </summary>
    internal static void OnChildrenChanged(SceneObject parent)
    {
        parent.Get<Container>()?.Invalidate();
        ScrollView.OnContentsChanged(parent);
    }

    /// <summary>Called when the size or the pivot of a widget has changed.</summary>
    internal static void OnResized(Widget widget)
    {
        if (widget is Container container)
            container.StoreRequestedSize();
        if (widget.Object.Parent is { } parent)
            OnChildrenChanged(parent);
    }

    internal static void Add(Container container) => changedContainers.Add(container);

    /// <summary>Runs the layout of a frame.</summary>
    internal static void Step()
    {
        if (changedContainers.Count > 0)
            ArrangeNow(SceneObject.Root);
        if (Anchors.ApplyAll() && changedContainers.Count > 0)
            ArrangeNow(SceneObject.Root);
        ScrollView.FollowContents();
    }

    /// <summary>Arranges all changed containers on and below an object.</summary>
    internal static void ArrangeNow(SceneObject top)
    {
        int maxPasses = MaxPasses + changedContainers.Count;
        for (int pass = 0; pass < maxPasses; pass++)
        {
            for (int i = changedContainers.Count - 1; i >= 0; i--)
            {
                var container = changedContainers[i];
                if (container.IsAlive && top != SceneObject.Root && !container.Object.IsDescendantOf(top))
                    continue;
                changedContainers.RemoveAt(i);
                if (container.IsAlive)
                    queue.Enqueue(container, -container.Object.Depth);
            }
            if (!queue.TryDequeue(out var next, out _))
                return;
            next.TryArrange();
        }
        Log.Warn($"The layout below {top} was stopped, because its containers keep changing each other.");
        queue.Clear();
    }
}
