namespace Orrik.Host;

/// <summary>Arranges what changed since the last frame, innermost first. Without a change it does nothing.</summary>
static class Layouts
{
    /// <summary>An arrangement that still changes after so many turns never settles.</summary>
    const int MostTurns = 1000;

    static readonly List<Container> changed = [];
    static readonly PriorityQueue<Container, int> due = new();

    /// <summary>A child came, went, moved in the order or was switched.</summary>
    internal static void ChildrenChanged(SceneObject parent)
    {
        parent.Get<Container>()?.Changes();
        ScrollView.ContentsChanged(parent);
    }

    /// <summary>A widget has another size or pivot.</summary>
    internal static void Resized(Widget widget)
    {
        if (widget is Container container)
            container.TakeSize();
        if (widget.Object.Parent is { } parent)
            ChildrenChanged(parent);
    }

    internal static void Add(Container container) => changed.Add(container);

    internal static void Step()
    {
        if (changed.Count > 0)
            Settle(SceneObject.Root);
        if (Anchors.ApplyAll() && changed.Count > 0)
            Settle(SceneObject.Root);
        ScrollView.FollowContents();
    }

    /// <summary>Arranges all that changed on this object and below it.</summary>
    internal static void Settle(SceneObject top)
    {
        int turns = 0;
        do
        {
            for (int i = changed.Count - 1; i >= 0; i--)
            {
                var container = changed[i];
                if (container.Alive && top != SceneObject.Root && !container.Object.IsBelow(top))
                    continue;
                changed.RemoveAt(i);
                if (container.Alive)
                    due.Enqueue(container, -container.Object.Depth);
            }
            if (!due.TryDequeue(out var next, out _))
                return;
            next.ArrangeGuarded();
        } while (++turns < MostTurns + due.Count);
        Log.Warn($"The layout below {top} doesn't settle.");
        due.Clear();
    }
}
