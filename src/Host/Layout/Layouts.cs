namespace Orrik.Host;

/// <summary>Arranges what changed since the last frame, innermost first. Without a change it does nothing.</summary>
static class Layouts
{
    /// <summary>An arrangement that still changes after so many turns never settles.</summary>
    const int MaxPasses = 1000;

    static readonly List<Container> changedContainers = [];
    static readonly PriorityQueue<Container, int> queue = new();

    /// <summary>A child came, went, moved in the order or was switched.</summary>
    internal static void ChildrenChanged(SceneObject parent)
    {
        parent.Get<Container>()?.Invalidate();
        ScrollView.ContentsChanged(parent);
    }

    /// <summary>A widget has another size or pivot.</summary>
    internal static void Resized(Widget widget)
    {
        if (widget is Container container)
            container.StoreRequestedSize();
        if (widget.Object.Parent is { } parent)
            ChildrenChanged(parent);
    }

    internal static void Add(Container container) => changedContainers.Add(container);

    internal static void Step()
    {
        if (changedContainers.Count > 0)
            ArrangeNow(SceneObject.Root);
        if (Anchors.ApplyAll() && changedContainers.Count > 0)
            ArrangeNow(SceneObject.Root);
        ScrollView.FollowContents();
    }

    /// <summary>Arranges all that changed on this object and below it.</summary>
    internal static void ArrangeNow(SceneObject top)
    {
        int passes = 0;
        do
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
        } while (++passes < MaxPasses + queue.Count);
        Log.Warn($"The layout below {top} doesn't settle.");
        queue.Clear();
    }
}
