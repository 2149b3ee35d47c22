namespace Orrik.Host;

partial class SceneObject
{
    /// <summary>The first component of this class or interface on the object itself.</summary>
    public T? Get<T>()
        where T : class
    {
        foreach (var component in components)
            if (component is T found)
                return found;
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var component in components)
            if (type.IsInstanceOfType(component))
                return component;
        return null;
    }

    /// <summary>The component of this class, added where there is none.</summary>
    public T GetOrAdd<T>()
        where T : Component, new() => Get<T>() ?? Add<T>();

    public IEnumerable<T> GetAll<T>()
        where T : class => components.OfType<T>();

    /// <summary>The first one on this object or below it, in tree order.</summary>
    public T? FindInChildren<T>(bool includeInactive = false)
        where T : class
    {
        if (Get<T>() is { } own && (includeInactive || ActiveInHierarchy))
            return own;
        foreach (var child in children)
            if (child.FindInChildren<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    /// <summary>All on this object and below it, in tree order.</summary>
    public List<T> FindAllInChildren<T>(bool includeInactive = false)
        where T : class
    {
        var found = new List<T>();
        CollectComponents(found, includeInactive);
        return found;
    }

    /// <summary>The nearest one on this object or above it.</summary>
    public T? FindInParents<T>()
        where T : class
    {
        for (var current = this; current != null; current = current.parent)
            if (current.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>A child by its name or by a path ("List/Row/Title"), active or not.</summary>
    public SceneObject? FindChild(string path)
    {
        var current = this;
        foreach (string name in path.Split('/'))
            if ((current = current.children.Find(child => child.Name == name)) == null)
                return null;
        return current;
    }

    /// <summary>An active object anywhere, by its name or by the end of its path ("A/B/C").</summary>
    public static SceneObject? Find(string path)
    {
        int slash = path.IndexOf('/');
        return Root.FindActiveBelow(slash < 0 ? path : path[..slash], slash < 0 ? null : path[(slash + 1)..]);
    }

    SceneObject? FindActiveBelow(string name, string? childPath)
    {
        foreach (var child in children)
        {
            if (!child.ActiveInHierarchy)
                continue;
            if (
                child.Name == name
                && (childPath == null ? child : child.FindChild(childPath)) is { ActiveInHierarchy: true } here
            )
                return here;
            if (child.FindActiveBelow(name, childPath) is { } found)
                return found;
        }
        return null;
    }

    void CollectComponents<T>(List<T> found, bool includeInactive)
        where T : class
    {
        if (!includeInactive && !ActiveInHierarchy)
            return;
        foreach (var component in components)
            if (component is T match)
                found.Add(match);
        foreach (var child in children)
            child.CollectComponents(found, includeInactive);
    }
}
